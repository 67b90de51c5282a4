// Repairs and upgrades at a planet with a starbase or shipyards.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/combat/PlanetDefences.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/ships/ShipFigures.h"
#include "fleet/task_forces/PlanetActions.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "galaxy/CellFactors.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"
#include "race/research/TechFigures.h"

namespace {

bool OffersService(u32 planetId, int race) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && planet->owner >= 0 &&
         (planet->orbitalLevel[Orbital::Starbase] || planet->orbitalLevel[Orbital::Shipyards]) &&
         quorvex_helpers::AreAllied(race, planet->owner);
}

// True when something was broken.
bool Mend(ComponentState& state) {
  if (!IsBroken(state)) return false;
  state = ComponentState::Working;
  return true;
}

bool MendComponents(OBJ_DEF& ship) {
  if (IsBroken(ship.coreState[CoreSlot::Sensors])) SettleVisibility();
  bool mended = false;
  for (const CoreSlot slot : allCoreSlots) {
    if (ship.coreComponent[slot]) mended |= Mend(ship.coreState[slot]);
  }
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (ship.weaponComponent[slot] != WeaponTech::None) mended |= Mend(ship.weaponState[slot]);
    if (ship.specialKind[slot] != Special::None) mended |= Mend(ship.specialStatus[slot]);
  }
  return mended;
}

bool MendHull(OBJ_DEF& ship) {
  bool mended = false;
  for (int section = 0; section < 8; ++section) {
    if (i32(ship.sectionStructure[section]) >= i32(ship.sectionStructureMax)) continue;
    ship.sectionStructure[section] = ship.sectionStructureMax;
    ship.sectionWeakness[section] = 0;
    mended = true;
  }
  return mended;
}

// One ship's upgrade to what its race knows today.
class Upgrade {
 public:
  Upgrade(u32 shipId, CRace& race) : id_(shipId), ship_(*FindObject(shipId)), race_(race) {}

  void Run() {
    if (ship_.planetId && quorvex_helpers::ArePlanetDefencesOutdated(ship_.planetId)) {
      quorvex_helpers::UpgradePlanetDefences(ship_.planetId, race_.raceId);
      TaskForce().upgradedFlag = 1;
    }
    Refit();
    RaiseCore();
    RaiseWeapons();
    RaiseSpecials();
    RestockFighters();
    LimitSoldiers();
    DeriveFigures();
    if (IsRefitting()) TaskForce().upgradedFlag = 0;
  }

 private:
  // Looked up each time: calling the squadrons home renumbers task forces.
  TASKFORCE_DEF& TaskForce() const { return *FindTaskForce(ship_.taskForceId); }

  bool IsRefitting() const { return TaskForceHandle(ship_.taskForceId).IsRefitting(); }

  void Refit() {
    if (!IsRefitting()) return;
    TaskForce().refitFlag = 1;
    GetObjectExtension(id_).ProcessRefitStep();
    if (IsRefitting()) TaskForce().refitFlag = 0;
  }

  bool Raise(u32& level, i32 known) {
    if (known <= i32(level)) return false;
    level = u32(known);
    TaskForce().upgradedFlag = 1;
    return true;
  }

  i32 GetKnownLevel(CoreSlot slot, int tech) const {
    switch (GetCoreField(slot)) {
      case ResearchField::Propulsion:
        return race_.GetPropulsionTechLevel(tech);
      case ResearchField::Armor:
        return race_.GetArmorTechLevel(tech);
      case ResearchField::Electronics:
        return race_.GetElectronicsTechLevel(tech);
      default:
        return race_.GetConstructionTechLevel(tech);
    }
  }

  void RaiseCore() {
    for (const CoreSlot slot : allCoreSlots) {
      ship_.coreState[slot] = ComponentState::Working;
      const u32 tech = ship_.coreComponent[slot];
      if (tech) Raise(ship_.coreLevel[slot], GetKnownLevel(slot, int(tech)));
    }
  }

  void RaiseWeapons() {
    for (int slot = 0; slot < weaponSlots; ++slot) {
      const WeaponTech weapon = ship_.weaponComponent[slot];
      if (weapon == WeaponTech::None) continue;
      ship_.weaponState[slot] = ComponentState::Working;
      Raise(ship_.weaponLevel[slot], race_.GetWeaponsTechLevel(TechnologyOf(weapon).tech));
      ship_.weaponRange[slot] = u32(quorvex_helpers::GetWeaponRange(weapon, ship_.weaponMount[slot]));
    }
  }

  void RaiseSpecials() {
    ship_.shieldFacingMax = 0;  // a refit may have taken the generator out
    for (int slot = 0; slot < specialSlots; ++slot) {
      const Special special = ship_.specialKind[slot];
      if (special == Special::None) continue;
      if (!IsWorking(ship_.specialStatus[slot])) TaskForce().refitFlag = 1;
      ship_.specialStatus[slot] = ComponentState::Working;
      Raise(ship_.specialLevel[slot], race_.GetComponentTechLevel(special));
      if (special == Special::Shields)
        ship_.shieldFacingMax = u32(GetComponentCapacity(ship_.shipType, ship_.specialLevel[slot]));
    }
  }

  // Launched squadrons come back as fighters aboard.
  void RestockFighters() {
    for (int slot = 0; slot < specialSlots; ++slot) {
      const u32 squadronId = ship_.squadronIds[slot];
      if (FindSameObject(squadronId, ship_.squadronGuids[slot])) pAsh->DestroyShip(squadronId, 0, true);
    }
    const i32 missing = quorvex_helpers::CheckIfShipNeedsFighters(id_);
    if (missing <= 0) return;
    ship_.fighters += u32(missing);
    GetTaskForceExtension(ship_.taskForceId).fighterSupplyPlanet = ship_.actionTarget;
  }

  void LimitSoldiers() { ship_.soldiers = std::min(ship_.soldiers, GetTroopCapacity(ship_)); }

  i32 Stat(CoreSlot slot, TechStat stat) const {
    return quorvex_helpers::GetTechMiscStat(TechnologyIn(ship_.coreComponent, slot), race_.raceId, stat, ship_.shipType,
                                            int(ship_.coreLevel[slot]));
  }

  void DeriveFigures() {
    const u32 shield = IsSlowingCell(ship_.sector, ship_.subSector) ? ship_.shieldFacingMax / 2 : ship_.shieldFacingMax;
    std::ranges::fill(ship_.shieldFacing, shield);
    if (ship_.coreComponent[CoreSlot::Armor]) {
      ship_.armourPercent = u32(Stat(CoreSlot::Armor, TechStat::Absorption));
      ship_.selfRepairPercent = u32(Stat(CoreSlot::Armor, TechStat::SelfRepair));
    }
    if (ship_.coreComponent[CoreSlot::Engine]) {
      ship_.movementPointsMax = pAsh->GetShipMovementPoints(
          ship_.coreComponent[CoreSlot::Engine], ship_.coreLevel[CoreSlot::Engine], race_.raceId, ship_.shipType,
          ComponentState::Working, true, int(pAsh->GetCellMovementPercent(ship_.sector, ship_.subSector)), false);
      ship_.initiative = u32(Stat(CoreSlot::Engine, TechStat::Initiative));
      NoteInitiative(ship_);
    }
    if (ship_.coreComponent[CoreSlot::Generator])
      ship_.powerCapacity = ship_.power = pAsh->GetShipPowerAvailable(id_, race_.raceId);
    if (ship_.coreComponent[CoreSlot::Sensors]) {
      ship_.scanRange = pAsh->GetShipSensorRange(id_, race_.raceId);
      ship_.scanStrength =
          u32(Stat(CoreSlot::Sensors, TechStat::SensorStrength) + (ship_.shipType == ShipType::Station  ? 2
                                                                   : ship_.shipType == ShipType::Planet ? 5
                                                                                                        : 0));
    }
    ship_.experience = race_.Has(Ability::Warrior) ? Experience::Elite : Experience::Veteran;
    GetObjectExtension(id_).OnPositionChanged(ship_.positionX, ship_.positionY);
  }

  u32 id_;
  OBJ_DEF& ship_;
  CRace& race_;
};

}  // namespace

void RepairAtTarget(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  ship.order = ShipAction::Idle;
  if (ship.owner < raceSlots && !OffersService(ship.actionTarget, ship.owner)) return;
  bool mended = MendComponents(ship);
  if (ship.coreComponent[CoreSlot::Armor]) mended |= MendHull(ship);
  if (TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId); taskForce && mended) taskForce->repairedFlag = 1;
}

void UpgradeAtTarget(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  ship.order = ShipAction::Idle;
  CRace* race = FindRace(int(ship.owner));
  if (race && (ship.planetId || OffersService(ship.actionTarget, ship.owner))) Upgrade(shipId, *race).Run();
}
