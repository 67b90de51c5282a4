#include "fleet/CombatAction.h"

#include <algorithm>

#include "app/CAsh.h"
#include "combat_fx/Destruction.h"
#include "combat_fx/WeaponEffects.h"
#include "fleet/CombatRules.h"
#include "fleet/ShipQueries.h"
#include "fleet/WeaponShot.h"
#include "foundation/Guid.h"
#include "foundation/Log.h"
#include "game/GameServices.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "game/Places.h"
#include "race/RaceEvents.h"
#include "screens/sector/SectorState.h"
#include "screens/sector/WeaponSounds.h"

CombatAction combatAction;

void EndCombatAction() {
  combatAction.weaponFireSlot = -1;
  combatAction.weaponFireStep = combatAction.weaponFireDelay = 0;
}

namespace {

enum Step : u32 { notBegun = 0, fire = 11, fireShown = 12, impactShown = 13, damage = 14, done = 15 };
constexpr u32 slotDone = 8;
constexpr u32 missile = 8, squadron = 10, assaultShuttles = 42;

CombatAction& action = combatAction;

void EnterStep(u32 step) {
  action.weaponFireStep = step;
  action.weaponFireTimer = 0;
  action.sectorAnimTime = 0;
}

void AddPlace(std::vector<SubSector>& places, u32 objectId) {
  const SubSector place = GetObjectSubSector(objectId);
  if (std::ranges::find(places, place) == places.end()) places.push_back(place);
}

Shot MakeShot(bool animate) {
  Shot shot{
      tactical.selectedObject, action.weaponFireSlot, {action.actionTargetId, action.actionTargetKind}, {}, animate};
  AddPlace(shot.places, shot.shipId);
  if (shot.target.kind != 3) return shot;
  AddPlace(shot.places, shot.target.id);
  const OBJ_DEF* target = FindObject(shot.target.id);
  if (target && target->planetId) shot.target = {target->planetId, 2};
  return shot;
}

void AddPopup(const Shot& shot) {
  if (!shot.animate || shot.target.kind == 1) return;
  const PLANET_DEF* planet = shot.target.kind == 2 ? FindPlanet(shot.target.id) : nullptr;
  WeaponDamagePopup popup;
  popup.shieldDamage = action.shotShieldAbsorbed;
  popup.preArmourDamage = action.shotDamage;
  popup.hullDamage = action.shotHullDamage;
  popup.targetId = shot.target.id;
  popup.targetKind = planet && planet->planetObjectId ? 2 : 3;
  action.weaponDamagePopups.push_back(popup);
}

// Shows the flight and the impact. False while the picture runs.
bool ShowShot(const Shot& shot) {
  const int kind = int(shot.target.kind);
  const OBJ_DEF& ship = shot.Ship();
  if (action.weaponFireStep == fireShown) {
    const bool shieldHit = MeetsShield(shot);
    if (!DrawWeaponFire(shot.slot, int(action.shotDamage), shot.target.id, kind, shieldHit)) return false;
    std::string cue;
    if (shieldHit) PlayCue("cmbShieldHit");
    PlayCue(MakeWeaponSoundName(int(ship.weaponMount[shot.slot]), action.lastShotHit ? 1 : 2, cue,
                                ship.weaponComponent[shot.slot]));
    EnterStep(impactShown);
    return false;
  }
  const bool shieldHit = MeetsShield(shot);
  const bool isOver = ship.shipType != missile
                          ? DrawWeaponFire(shot.slot, int(action.shotDamage), shot.target.id, kind, shieldHit) != 0
                          : (!action.shotDamage && !shieldHit) || DrawMissileStrike(shot.target.id, kind, shieldHit);
  if (isOver) EnterStep(damage);
  return false;
}

// A squadron or a missile is several craft in one object: each destroying shot takes one. True when some are left.
bool LosesOneCraft(OBJ_DEF& target) {
  u32 left = 0;
  if (target.shipType == squadron) {
    target.fighters -= std::min(target.fighters, 1u);
    left = target.fighters;
    target.weaponShots[0] = target.weaponShotsPerLoad[0] = u8(std::min(left, 255u));
  } else if (target.shipType == missile) {
    target.weaponShotsPerLoad[0] -= std::min<u8>(target.weaponShotsPerLoad[0], 1);
    target.weaponShots[0] -= std::min<u8>(target.weaponShots[0], 1);
    left = target.weaponShots[0];
  }
  if (left) target.sectionStructure[0] = target.sectionStructureMax;
  return left != 0;
}

// What the shot leaves of its target. True when the attack is over with it.
bool SettleTarget(CAsh& game, const Shot& shot) {
  if (action.weaponFireStep != done) return false;
  if (shot.target.kind == 2) {
    const PLANET_DEF* planet = FindPlanet(shot.target.id);
    if (!planet || !planet->planetObjectId || planet->population) return false;
    EndCombatAction();
    DestroyColony(shot);
    return true;
  }
  if (shot.target.kind != 3 || !IsObjectDestroyed(shot.target.id)) return false;
  if (shot.animate) {
    PlayCue("cmbShipDestroyed");
    CreateShipExplosion(shot.target.id);
  }
  if (LosesOneCraft(*FindObject(shot.target.id))) return false;
  EndCombatAction();
  game.DestroyShip(shot.target.id, shot.shipId, false);
  return true;
}

void FinishSlot(CAsh& game, const Shot& shot) {
  const GUID shooter = shot.Ship().guid;
  const bool isSpent = action.weaponFireStep == done && shot.Ship().shipType == missile;
  if (!SettleTarget(game, shot)) {
    action.weaponFireDelay = 0;
    if (!CanFire(shot)) action.weaponFireSlot = shot.slot < 7 ? shot.slot + 1 : -1;
    action.weaponFireStep = notBegun;
  }
  if (!isSpent) return;
  EndCombatAction();
  const OBJ_DEF* ship = FindLiveObject(shot.shipId);
  if (ship && IsEqualGuid(ship->guid, shooter)) game.DestroyShip(shot.shipId, 0, true);
}

void Attack(CAsh& game, const Shot& shot) {
  if (shot.target.kind == 3 && !FindLiveObject(shot.target.id)) return EndCombatAction();
  if (action.weaponFireStep == fire) {
    const FireResult result = FireWeapon(shot);
    if (result == FireResult::waits) return;
    action.weaponFireDelay = slotDone;
    if (result == FireResult::fired) {
      EnterStep(!shot.animate ? damage : shot.Ship().shipType == missile ? impactShown : fireShown);
    }
  }
  if (action.weaponFireStep == fireShown || action.weaponFireStep == impactShown) {
    if (!ShowShot(shot)) return;
  }
  if (action.weaponFireStep == damage) {
    if (shot.target.kind == 3 && !DamageObject(shot)) return;
    if (shot.target.kind == 2) DamagePlanet(shot);
    SpendShot(shot);
    action.weaponFireStep = done;
    AddPopup(shot);
  }
  FinishSlot(game, shot);
}

int CountBoarders(const Shot& shot) {
  i64 sum = 0;
  const auto& groups = GetObjectExtension(shot.target.id).boardingParties;
  const auto group = groups.find(int(shot.Ship().owner));
  if (group == groups.end()) return 0;
  for (const BoardingRecord& party : group->second.parties) sum += party.shipId == shot.shipId ? party.amount : 0;
  return int(std::clamp<i64>(sum, 0, 255 * 50));
}

void CompleteBoarding(const Shot& shot) {
  if (action.weaponFireStep == fireShown) {
    const int shuttles = quorvex_helpers::FindComponentSlot(shot.shipId, assaultShuttles);
    const bool showsShuttles = shot.animate && !quorvex_helpers::CanUseTransporters(shot.shipId) && shuttles >= 0 &&
                               !shot.Ship().specialStatus[shuttles] && FindLiveObject(shot.target.id);
    if (showsShuttles) {
      ++action.weaponFireDelay;
      const int count = std::max(1, (CountBoarders(shot) + 49) / 50);
      if (!DrawBombFire(shot.target.id, int(shot.target.kind), false, count, 8)) return;
    }
    EnterStep(done);
    return;
  }
  FireRaceEvent("OnBoardingComplete", {});
  EndCombatAction();
  action.actionMode = action.commandPanelPage = 0;
  sectorState.attackModeLatch = false;
}

}  // namespace

u32 CAsh::SectorSelections(bool animate, bool instant) {
  if (!instant && (action.shipMoveActive || action.decloakActive)) return 1;
  if (action.weaponFireSlot < 0 || action.weaponFireSlot > 7 || !FindLiveObject(tactical.selectedObject)) {
    EndCombatAction();
    return 1;
  }
  const Shot shot = MakeShot(animate);
  if (action.weaponFireStep == notBegun) action.weaponFireStep = fire;
  switch (action.actionMode) {
    case 30:
      Attack(*this, shot);
      break;
    case 33:
    case 37:
    case 60:
      CompleteBoarding(shot);
      break;
    case 34:
      WriteLog("Logs/errorlog.txt", "ERROR: case bombard_pressed is no longer used", true);
      [[fallthrough]];
    default:
      EndCombatAction();
  }
  return 1;
}
