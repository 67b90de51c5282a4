#include "fleet/combat/WeaponShot.h"

#include <algorithm>
#include <span>
#include <utility>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/CombatRules.h"
#include "fleet/combat/WeaponRolls.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/ships/Decloak.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/Guid.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/colonies/ColonyQueries.h"
#include "race/diplomacy/Contact.h"
#include "race/diplomacy/Incidents.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechParts.h"

namespace {

void RollShot(const Shot& shot) {
  const OBJ_DEF& ship = shot.Ship();
  const WeaponTech weapon = ship.weaponComponent[shot.slot];
  const Mount mount = ship.weaponMount[shot.slot];
  const int level = int(ship.weaponLevel[shot.slot]);
  const TargetKind kind = shot.target.kind;
  int hits = 0;
  if (IsDeveloperSwitchOn(DeveloperSwitch::AutoHit)) {
    hits = IsGuided(GetWeaponRecord(weapon).type) ? ship.weaponShots[shot.slot] : 1;
    combatAction.lastShotHit = true;
  } else {
    combatAction.lastShotHit =
        RollVolleyHits(shot.shipId, weapon, mount, level, shot.Number(), shot.target.id, kind, hits);
  }
  combatAction.shotDamage = combatAction.lastShotHit
                                ? u32(std::max(0, RollVolleyDamage(shot.shipId, weapon, shot.Number(), mount, level,
                                                                   shot.target.id, kind, hits)))
                                : 0;
  combatAction.shotPierces = kind == TargetKind::Object && RollShieldPiercing(shot.shipId, shot.Number());
}

// The object that is fired at; a planet's own for a planet.
u32 GetTargetObject(const Shot& shot) {
  if (shot.target.kind == TargetKind::Object) return shot.target.id;
  return shot.target.kind == TargetKind::Planet ? GetPlanetObjectId(shot.target.id) : 0;
}

void RememberClash(const Shot& shot, u32 attacker, u32 defender) {
  if (HaveRacesClashedThisTurn(int(attacker), int(defender)) || turnHistory[attacker].empty()) return;
  TurnHistoryRecord& record = turnHistory[attacker].back();
  (shot.target.kind == TargetKind::Planet ? record.coloniesAttacked : record.shipsAttacked)[defender] = 1;
}

// Asked for colonies without weapons, which engage nobody: whether the race hasn't fired at it yet this year.
bool IsFirstAttackOn(const PLANET_DEF& planet, u32 race) {
  const std::span<const u32> attackers(planet.attackers, planet.attackerCount);
  return std::ranges::none_of(attackers, [race](u32 id) { return u32(quorvex_helpers::GetObjectOwner(id)) == race; });
}

void ReportOpeningFire(const OBJ_DEF& ship, const OBJ_DEF& target) {
  const bool ours = ship.owner == pAsh->playerRaceId;
  if (!ours && target.owner != pAsh->playerRaceId) return;
  const std::string other = quorvex_helpers::GetRacePluralName(int(ours ? target.owner : ship.owner));
  const auto link = MakeSectorLink(Screen::GalaxyMap, int(ship.sector), int(ship.subSector));
  if (const u32 star = quorvex_helpers::GetSystemInSubSector(ship.sector, ship.subSector)) {
    AddTurnMessage(MessageCategory::Military, link,
                   ours ? TurnMessageId::WeOpenedFireInSystem : TurnMessageId::TheyOpenedFireInSystem, other,
                   quorvex_helpers::GetSystemName(star));
  } else {
    AddTurnMessage(MessageCategory::Military, link,
                   ours ? TurnMessageId::WeOpenedFireInSector : TurnMessageId::TheyOpenedFireInSector, other,
                   ToString(ship.sector), ToString(ship.subSector));
  }
}

}  // namespace

OBJ_DEF& Shot::Ship() const {
  return *FindObject(shipId);
}

bool IsEssential(u32 shipId) {
  return GetObjectExtension(shipId).IsImmortal();
}

bool FireShieldWeakness(const Shot& shot) {
  const GUID target = FindObject(shot.target.id)->guid, shooter = shot.Ship().guid;
  FireRaceEvent("OnShieldWeaknessCreated", {{"guid", GuidToString(target)}});
  return FindSameObject(shot.target.id, target) && FindSameObject(shot.shipId, shooter);
}

bool CanFire(u32 shipId, WeaponNumber weapon, ActionTarget target) {
  const auto [id, kind] = target;
  return pAsh->WeaponAllowsTargetKind(shipId, weapon, kind, id) && pAsh->ShipHasUsableWeapon(shipId, weapon, false) &&
         pAsh->IsTargetInWeaponArc(shipId, weapon, id, kind) &&
         pAsh->GetWeaponTargetDistance(shipId, weapon, id, kind) >= 0 &&
         pAsh->CanWeaponEngageTarget(shipId, weapon, id, kind);
}

bool CanFireAt(u32 shipId, ActionTarget target) {
  return std::ranges::any_of(allWeaponNumbers, [&](WeaponNumber weapon) { return CanFire(shipId, weapon, target); });
}

FireResult FireWeapon(const Shot& shot) {
  // Dropping the cloak raises the shields, which may take the power that the shot was tested with.
  const bool hasDecloaked = std::exchange(combatAction.shotAwaitsDecloak, false);
  if (!hasDecloaked && !CanFire(shot.shipId, shot.Number(), shot.target)) return FireResult::impossible;
  const int cloakSlot = hasDecloaked ? -1 : quorvex_helpers::FindComponentSlot(shot.shipId, Special::Cloak);
  if (cloakSlot >= 0 && pAsh->SectorInitiateDecloak(shot.shipId, u32(cloakSlot), shot.animate)) {
    combatAction.shotAwaitsDecloak = true;
    return FireResult::waits;
  }
  DropStealth(shot.shipId);

  const OBJ_DEF& ship = shot.Ship();
  const WeaponTech weapon = ship.weaponComponent[shot.slot];
  const Mount mount = ship.weaponMount[shot.slot];
  if (GetWeaponRecord(weapon).type == WeaponType::Projectile && ship.shipType != ShipType::Missile) {
    if (!pAsh->LaunchMissile(shot.shipId, weapon, ship.weaponShots[shot.slot], mount, int(ship.weaponLevel[shot.slot]),
                             shot.target.id, shot.target.kind, shot.animate)) {
      return FireResult::impossible;
    }
    if (shot.animate) GetDoorSignals().weaponSounded.Emit(mount, WeaponSound::Fire, weapon);
    if (shot.target.kind != TargetKind::Star) ApplyOpeningFire(shot);
    shot.Ship().weaponShots[shot.slot] = 0;
    combatAction.shotDamage = 0;
    return FireResult::launched;
  }
  RollShot(shot);
  if (shot.animate) {
    const WeaponSound impact = combatAction.lastShotHit ? WeaponSound::Hit : WeaponSound::Miss;
    GetDoorSignals().weaponSounded.Emit(mount, ship.shipType != ShipType::Missile ? WeaponSound::Fire : impact, weapon);
  }
  return FireResult::fired;
}

bool MeetsShield(const Shot& shot) {
  const OBJ_DEF* target = shot.target.kind == TargetKind::Object ? FindObject(shot.target.id) : nullptr;
  if (!target || combatAction.shotPierces) return false;
  return i32(target->shieldFacing[GetShieldFacing(
             GetStruckShieldSide(shot.shipId, shot.target.id, TargetKind::Object))]) > 0;
}

void SpendShot(const Shot& shot) {
  OBJ_DEF& ship = shot.Ship();
  const u32 power = GetTechPower(TechnologyOf(ship.weaponComponent[shot.slot]), listHulls[ship.shipType].power,
                                 ship.weaponMount[shot.slot], false, ship.weaponShots[shot.slot]);
  ship.power -= std::min(ship.power, power);
  ship.weaponShots[shot.slot] = 0;
}

bool HaveRacesClashedThisTurn(int raceA, int raceB) {
  const auto attacked = [](int attacker, int defender) {
    if (turnHistory[attacker].empty()) return false;
    const TurnHistoryRecord& record = turnHistory[attacker].back();
    return record.shipsAttacked[defender] || record.coloniesAttacked[defender];
  };
  return IsRaceSlot(raceA) && IsRaceSlot(raceB) && (attacked(raceA, raceB) || attacked(raceB, raceA));
}

void ApplyOpeningFire(const Shot& shot) {
  const u32 targetObject = GetTargetObject(shot);
  const OBJ_DEF* target = FindLiveObject(targetObject);
  const OBJ_DEF& ship = shot.Ship();
  if (!target) return;
  const u32 attacker = ship.owner, defender = target->owner;
  const bool majors = attacker < raceSlots && defender < raceSlots && pAsh->races[attacker] && pAsh->races[defender];
  if (majors) {
    const Incident incident =
        shot.target.kind == TargetKind::Planet ? Incident::PlanetAttacked : GetAttackIncident(target->shipType);
    CRace &own = *pAsh->races[attacker], &other = *pAsh->races[defender];
    other.ApplyRelationIncident(int(attacker), incident);
    own.ApplyRelationIncident(int(defender), incident);
    if (own.firstContactPending[defender] || other.firstContactPending[attacker]) {
      MakeFirstContact(int(defender), int(attacker));
    }
  }
  const EngageResult reaction = pAsh->EngageTarget(targetObject, shot.shipId);
  if (!majors) return;
  // Ships without arms engage nobody, however often they are fired at.
  const bool isDefenceless =
      reaction == EngageResult::Impossible && (IsShipClass(target->shipType) || IsOrbital(target->shipType));
  const bool isFirstShot = reaction == EngageResult::EngagedNow ||
                           (isDefenceless && !HaveRacesClashedThisTurn(int(attacker), int(defender)));
  RememberClash(shot, attacker, defender);
  bool opensFire = isFirstShot && target->shipType != ShipType::Probe;
  if (shot.target.kind == TargetKind::Planet) {
    PLANET_DEF& planet = *FindPlanet(shot.target.id);
    opensFire |= reaction == EngageResult::Impossible && IsFirstAttackOn(planet, attacker);
    AddPlanetAttacker(planet, shot.shipId);
  }
  if (opensFire) ReportOpeningFire(ship, *target);
}
