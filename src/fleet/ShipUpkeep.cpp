// Repairs and upgrades at a planet with a starbase or shipyards.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/CellFactors.h"
#include "fleet/Designs.h"
#include "fleet/PlanetActions.h"
#include "fleet/PlanetDefences.h"
#include "fleet/ShipPlacement.h"
#include "fleet/ShipQueries.h"
#include "fleet/TaskForceHandle.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "race/CRace.h"
#include "race/Relations.h"
#include "race/TechFigures.h"

namespace {

constexpr u32 troopPods = 3, shields = 8, soldiersPerPod = 5000;

bool OffersService(u32 planetId, int race) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && planet->owner >= 0 && (planet->orbitalLevel[0] || planet->orbitalLevel[1]) &&
         quorvex_helpers::AreAllied(race, planet->owner);
}

// True when something was broken.
bool MendSlots(const u32 (&fitted)[8], u32 (&state)[8]) {
  bool mended = false;
  for (int slot = 0; slot < 8; ++slot) {
    if (!fitted[slot] || (state[slot] != 1 && state[slot] != 2)) continue;
    state[slot] = 0;
    mended = true;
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
  Upgrade(u32 shipId, CRace& race)
      : id_(shipId), ship_(*FindObject(shipId)), race_(race), taskForce_(*FindTaskForce(ship_.taskForceId)) {}

  void Run() {
    if (ship_.planetId && quorvex_helpers::ArePlanetDefencesOutdated(ship_.planetId)) {
      quorvex_helpers::UpgradePlanetDefences(ship_.planetId, race_.raceId);
      taskForce_.upgradedFlag = 1;
    }
    Refit();
    RaiseCore();
    RaiseWeapons();
    RaiseSpecials();
    RestockFighters();
    LimitSoldiers();
    DeriveFigures();
    if (IsRefitting()) taskForce_.upgradedFlag = 0;
  }

 private:
  bool IsRefitting() const { return TaskForceHandle(ship_.taskForceId).IsRefitting(); }

  void Refit() {
    if (!IsRefitting()) return;
    taskForce_.refitFlag = 1;
    GetObjectExtension(id_).ProcessRefitStep();
    if (IsRefitting()) taskForce_.refitFlag = 0;
  }

  bool Raise(u32& level, i32 known) {
    if (known <= i32(level)) return false;
    level = u32(known);
    taskForce_.upgradedFlag = 1;
    return true;
  }

  void RaiseCore() {
    static constexpr int fields[8] = {2, 2, 1, 0, 0, 4, 2, 2};
    for (int slot = 0; slot < 8; ++slot) {
      ship_.coreState[slot] = 0;
      const u32 tech = ship_.coreComponent[slot];
      if (tech) Raise(ship_.coreLevel[slot], race_.GetTechLevel(fields[slot], int(tech)));
    }
  }

  void RaiseWeapons() {
    for (int slot = 0; slot < 8; ++slot) {
      const u32 weapon = ship_.weaponComponent[slot];
      if (!weapon) continue;
      ship_.weaponState[slot] = 0;
      Raise(ship_.weaponLevel[slot], race_.GetWeaponsTechLevel(int(weapon)));
      ship_.weaponRange[slot] = u32(quorvex_helpers::GetWeaponMountValue(weapon, ship_.weaponMount[slot]));
    }
  }

  void RaiseSpecials() {
    for (int slot = 0; slot < 8; ++slot) {
      const u32 special = ship_.specialKind[slot];
      if (!special) continue;
      if (ship_.specialStatus[slot]) taskForce_.refitFlag = 1;
      ship_.specialStatus[slot] = 0;
      Raise(ship_.specialLevel[slot], race_.GetComponentTechLevel(int(special)));
      if (special == shields)
        ship_.shieldFacingMax = u32(GetComponentCapacity(ship_.shipType, ship_.specialLevel[slot]));
    }
  }

  // Launched squadrons come back as fighters aboard.
  void RestockFighters() {
    for (int slot = 0; slot < 8; ++slot) {
      const u32 squadronId = ship_.squadronIds[slot];
      const OBJ_DEF* squadron = FindLiveObject(squadronId);
      if (squadron && IsEqualGuid(squadron->guid, ship_.squadronGuids[slot])) pAsh->DestroyShip(squadronId, 0, true);
    }
    const i32 missing = quorvex_helpers::CheckIfShipNeedsFighters(id_);
    if (missing <= 0) return;
    ship_.fighters += u32(missing);
    GetTaskForceExtension(ship_.taskForceId).fighterSupplyPlanet = ship_.actionTarget;
  }

  void LimitSoldiers() {
    const u32 pods = u32(std::ranges::count(ship_.specialKind, troopPods));
    ship_.soldiers = std::min(ship_.soldiers, pods * soldiersPerPod);
  }

  i32 Stat(int field, int slot, int stat) const {
    return quorvex_helpers::GetTechMiscStat(field, int(ship_.coreComponent[slot]), race_.raceId, stat,
                                            int(ship_.shipType), int(ship_.coreLevel[slot]));
  }

  void DeriveFigures() {
    const u32 shield = IsSlowingCell(ship_.sector, ship_.subSector) ? ship_.shieldFacingMax / 2 : ship_.shieldFacingMax;
    std::ranges::fill(ship_.shieldFacing, shield);
    if (ship_.coreComponent[2]) {
      ship_.armourPercent = u32(Stat(1, 2, 1));
      ship_.selfRepairPercent = u32(Stat(1, 2, 2));
    }
    if (ship_.coreComponent[3]) {
      ship_.movementPointsMax =
          pAsh->GetShipMovementPoints(ship_.coreComponent[3], ship_.coreLevel[3], race_.raceId, ship_.shipType, 0, true,
                                      int(pAsh->GetCellMovementPercent(ship_.sector, ship_.subSector)), false);
      ship_.initiative = u32(Stat(0, 3, 4));
    }
    if (ship_.coreComponent[4]) ship_.powerCapacity = ship_.power = pAsh->GetShipPowerAvailable(id_, race_.raceId);
    if (ship_.coreComponent[1]) {
      ship_.scanRange = pAsh->GetShipSensorRange(id_, race_.raceId);
      ship_.scanStrength = u32(Stat(2, 1, 2) + (ship_.shipType == 5 ? 2 : ship_.shipType == 7 ? 5 : 0));
    }
    ship_.experience = race_.Has(AbilityWarrior) ? 2 : 1;
    GetObjectExtension(id_).OnPositionChanged(ship_.positionX, ship_.positionY);
  }

  u32 id_;
  OBJ_DEF& ship_;
  CRace& race_;
  TASKFORCE_DEF& taskForce_;
};

}  // namespace

void RepairAtTarget(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  ship.order = 0;
  if (ship.owner < raceSlots && !OffersService(ship.actionTarget, ship.owner)) return;
  bool mended = MendSlots(ship.coreComponent, ship.coreState);
  mended |= MendSlots(ship.weaponComponent, ship.weaponState);
  mended |= MendSlots(ship.specialKind, ship.specialStatus);
  if (ship.coreComponent[2]) mended |= MendHull(ship);
  if (TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId); taskForce && mended) taskForce->repairedFlag = 1;
}

void UpgradeAtTarget(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  ship.order = 0;
  CRace* race = ship.owner < raceSlots ? pAsh->races[ship.owner] : nullptr;
  if (race && (ship.planetId || OffersService(ship.actionTarget, ship.owner))) Upgrade(shipId, *race).Run();
}
