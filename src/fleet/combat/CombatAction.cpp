#include "fleet/combat/CombatAction.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/combat/CombatRules.h"
#include "fleet/combat/WeaponShot.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/Guid.h"
#include "foundation/Log.h"
#include "galaxy/Cues.h"
#include "galaxy/Door.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/SectorState.h"

CombatAction combatAction;

static void EnterStep(FireStep step) {
  combatAction.weaponFireStep = step;
  combatAction.weaponFireTimer = 0;
  combatAction.sectorAnimTime = 0;
}

void BeginCombatAction(FireStep step) {
  combatAction.weaponFireSlot = 0;
  EnterStep(step);
}

void EndCombatAction() {
  combatAction.weaponFireSlot = -1;
  combatAction.weaponFireStep = FireStep::NotBegun;
  combatAction.shotAwaitsDecloak = false;
  combatAction.actionMode = ActionMode::None;  // a command counts for one action
  sectorState.attackModeLatch = false;
}

namespace {

void AddPlace(std::vector<SubSector>& places, u32 objectId) {
  const SubSector place = GetObjectSubSector(objectId);
  if (std::ranges::find(places, place) == places.end()) places.push_back(place);
}

Shot MakeShot(bool animate) {
  Shot shot{tactical.selectedObject,
            combatAction.weaponFireSlot,
            {combatAction.actionTargetId, combatAction.actionTargetKind},
            {},
            animate};
  AddPlace(shot.places, shot.shipId);
  if (shot.target.kind != TargetKind::Object) return shot;
  AddPlace(shot.places, shot.target.id);
  const OBJ_DEF* target = FindObject(shot.target.id);
  if (target && target->planetId) shot.target = {target->planetId, TargetKind::Planet};
  return shot;
}

void AddPopup(const Shot& shot) {
  if (!shot.animate || shot.target.kind == TargetKind::Star) return;
  const PLANET_DEF* planet = shot.target.kind == TargetKind::Planet ? FindPlanet(shot.target.id) : nullptr;
  WeaponDamagePopup popup;
  popup.shieldDamage = combatAction.shotShieldAbsorbed;
  popup.preArmourDamage = combatAction.shotDamage;
  popup.hullDamage = combatAction.shotHullDamage;
  popup.targetId = shot.target.id;
  popup.targetKind = planet && planet->planetObjectId ? TargetKind::Planet : TargetKind::Object;
  combatAction.weaponDamagePopups.push_back(popup);
}

// Shows the flight, then the impact, which leads on to the damage. Each takes at least a step of its own.
void ShowShot(const Shot& shot) {
  const TargetKind kind = shot.target.kind;
  const OBJ_DEF& ship = shot.Ship();
  if (combatAction.weaponFireStep == FireStep::Flight) {
    const bool shieldHit = MeetsShield(shot);
    if (!GetDoor().DrawWeaponFire(shot.Number(), int(combatAction.shotDamage), shot.target.id, kind, shieldHit)) return;
    if (shieldHit) PlayCue("cmbShieldHit");
    const WeaponSound sound = combatAction.lastShotHit ? WeaponSound::Hit : WeaponSound::Miss;
    GetDoorSignals().weaponSounded.Emit(ship.weaponMount[shot.slot], sound, ship.weaponComponent[shot.slot]);
    EnterStep(FireStep::Impact);
    return;
  }
  const bool shieldHit = MeetsShield(shot);
  const bool isOver =
      ship.shipType != ShipType::Missile
          ? GetDoor().DrawWeaponFire(shot.Number(), int(combatAction.shotDamage), shot.target.id, kind, shieldHit)
          : (!combatAction.shotDamage && !shieldHit) || GetDoor().DrawMissileStrike(shot.target.id, kind, shieldHit);
  if (isOver) EnterStep(FireStep::Damage);
}

// A squadron or a missile is several craft in one object: each destroying shot takes one. True when some are left.
bool LosesOneCraft(OBJ_DEF& target) {
  u32 left = 0;
  if (target.shipType == ShipType::Squadron) {
    target.fighters -= std::min(target.fighters, 1u);
    left = target.fighters;
    target.weaponShots[0] = target.weaponShotsPerLoad[0] = u8(std::min(left, 255u));
  } else if (target.shipType == ShipType::Missile) {
    target.weaponShotsPerLoad[0] -= std::min<u8>(target.weaponShotsPerLoad[0], 1);
    target.weaponShots[0] -= std::min<u8>(target.weaponShots[0], 1);
    left = target.weaponShots[0];
  }
  if (left) target.sectionStructure[0] = target.sectionStructureMax;
  return left != 0;
}

// What the shot leaves of its target. True when the attack is over with it.
bool SettleTarget(CAsh& game, const Shot& shot) {
  if (combatAction.weaponFireStep != FireStep::Done) return false;
  if (shot.target.kind == TargetKind::Planet) {
    const PLANET_DEF* planet = FindPlanet(shot.target.id);
    if (!planet || !planet->planetObjectId || planet->population) return false;
    EndCombatAction();
    DestroyColony(shot);
    return true;
  }
  if (shot.target.kind != TargetKind::Object || !IsObjectDestroyed(shot.target.id)) return false;
  if (shot.animate) {
    // Many missiles are shot down, each with a hit that was heard. Only a lost ship sounds like one.
    if (FindObject(shot.target.id)->shipType != ShipType::Missile) PlayCue("cmbShipDestroyed");
    GetDoorSignals().shipExploded.Emit(shot.target.id);
  }
  if (LosesOneCraft(*FindObject(shot.target.id))) return false;
  EndCombatAction();
  game.DestroyShip(shot.target.id, shot.shipId, false);
  return true;
}

void FinishSlot(CAsh& game, const Shot& shot, bool hasFailed) {
  const GUID shooter = shot.Ship().guid;
  const bool isSpent = combatAction.weaponFireStep == FireStep::Done && shot.Ship().shipType == ShipType::Missile;
  if (!SettleTarget(game, shot)) {
    if (hasFailed || !CanFire(shot.shipId, shot.Number(), shot.target)) combatAction.weaponFireSlot = shot.slot + 1;
    combatAction.weaponFireStep = FireStep::NotBegun;
    if (combatAction.weaponFireSlot == weaponSlots) EndCombatAction();
  }
  if (!isSpent) return;
  EndCombatAction();
  if (FindSameObject(shot.shipId, shooter)) game.DestroyShip(shot.shipId, 0, true);
}

void Attack(CAsh& game, const Shot& shot) {
  if (shot.target.kind == TargetKind::Object && !FindLiveObject(shot.target.id)) return EndCombatAction();
  if (combatAction.weaponFireStep == FireStep::Fire) {
    const FireResult result = FireWeapon(shot);
    if (result == FireResult::waits) return;
    if (result == FireResult::impossible) return FinishSlot(game, shot, true);
    if (result == FireResult::fired) {
      EnterStep(!shot.animate                               ? FireStep::Damage
                : shot.Ship().shipType == ShipType::Missile ? FireStep::Impact
                                                            : FireStep::Flight);
    }
  }
  if (combatAction.weaponFireStep == FireStep::Flight || combatAction.weaponFireStep == FireStep::Impact) {
    return ShowShot(shot);
  }
  if (combatAction.weaponFireStep == FireStep::Damage) {
    const OBJ_DEF* target = shot.target.kind == TargetKind::Object ? FindObject(shot.target.id) : nullptr;
    const GUID guid = target ? target->guid : GUID{}, shooter = shot.Ship().guid;
    if (target && !DamageObject(shot)) return;
    if (shot.target.kind == TargetKind::Planet) DamagePlanet(shot);
    // A script that has heard of the shot may have destroyed either.
    if (!FindSameObject(shot.shipId, shooter)) return EndCombatAction();
    SpendShot(shot);
    if (target && !FindSameObject(shot.target.id, guid)) return EndCombatAction();
    combatAction.weaponFireStep = FireStep::Done;
    AddPopup(shot);
  }
  FinishSlot(game, shot, false);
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
  if (combatAction.weaponFireStep == FireStep::Flight) {
    const int shuttles = quorvex_helpers::FindComponentSlot(shot.shipId, Special::AssaultShuttles);
    const bool showsShuttles = shot.animate && !quorvex_helpers::CanUseTransporters(shot.shipId) && shuttles >= 0 &&
                               IsWorking(shot.Ship().specialStatus[shuttles]) && FindLiveObject(shot.target.id);
    if (showsShuttles) {
      const int count = std::max(1, (CountBoarders(shot) + 49) / 50);
      if (!GetDoor().DrawBoardingShuttles(shot.target.id, shot.target.kind, count)) return;
    }
    EnterStep(FireStep::Done);
    return;
  }
  FireRaceEvent("OnBoardingComplete");
  EndCombatAction();
  combatAction.commandPanelPage = 0;
}

}  // namespace

u32 CAsh::SectorSelections(bool animate, bool instant) {
  if (!instant && (combatAction.shipMoveActive || combatAction.decloakActive)) return 1;
  if (combatAction.weaponFireSlot < 0 || combatAction.weaponFireSlot >= weaponSlots ||
      !FindLiveObject(tactical.selectedObject)) {
    EndCombatAction();
    return 1;
  }
  const Shot shot = MakeShot(animate);
  if (combatAction.weaponFireStep == FireStep::NotBegun) combatAction.weaponFireStep = FireStep::Fire;
  switch (combatAction.actionMode) {
    case ActionMode::Attack:
      Attack(*this, shot);
      break;
    case ActionMode::Raid:
    case ActionMode::Capture:
    case ActionMode::Board:
      CompleteBoarding(shot);
      break;
    case ActionMode::Bombard:
      WriteLog(logs::errors, "ERROR: case bombard_pressed is no longer used", true);
      [[fallthrough]];
    default:
      EndCombatAction();
  }
  return 1;
}
