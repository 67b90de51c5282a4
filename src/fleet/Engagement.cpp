// Which object a ship attacks, and how task forces come to fight one and stop again.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/CombatQueries.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/ShipQueries.h"
#include "fleet/TacticalRound.h"
#include "fleet/TaskForceHandle.h"
#include "fleet/TaskForces.h"
#include "game/GameState.h"
#include "game/SpatialIndex.h"
#include "race/CRace.h"
#include "race/Relations.h"

namespace {

constexpr u32 orderAttack = 18, orderReturnToCarrier = 27;

struct Candidate {
  u32 id;
  i32 distance;  // at least 1
  double worth;  // what it has fired at us, by distance
};

bool IsManned(const OBJ_DEF& object) {
  return object.crew > 0 || !NeedsCrew(object.shipType);
}

bool IsUnarmedPlanet(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  return object && object->shipType == 7 && !quorvex_helpers::HasUsableWeapons(objectId);
}

bool IsHostile(u32 shipId, const OBJ_DEF& ship, u32 otherId, const OBJ_DEF& other) {
  if (quorvex_helpers::GetRelationStatus(ship.owner, other.owner, shipId, otherId) < RelationHostile) return false;
  const CRace* race = ship.owner < raceSlots && other.owner < raceSlots ? pAsh->races[ship.owner] : nullptr;
  return !race || !race->HasAgreement(other.owner, AgreementArmistice);
}

i32 AttackReach(const OBJ_DEF& ship) {
  return std::min(i32(ship.scanRange), IsCombatRunning() && IsInstancedCombatOn() ? 1215 : 200);
}

// Most ships have nobody near them; the index tells that without a look at everybody.
bool IsAnyoneNear(const OBJ_DEF& ship, i32 reach) {
  std::vector<u32> near;
  FindObjectsInArea(near, float(ship.positionX - reach), float(ship.positionY - reach), float(2 * reach + 1),
                    float(2 * reach + 1));
  return std::any_of(near.begin(), near.end(), [&](u32 id) {
    const OBJ_DEF* other = FindLiveObject(id);
    return other && other->owner != ship.owner;
  });
}

std::vector<Candidate> FindCandidates(u32 shipId, const OBJ_DEF& ship, u32 currentTarget) {
  std::vector<Candidate> candidates;
  const i32 reach = AttackReach(ship);
  if (!IsAnyoneNear(ship, reach)) return candidates;
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  const bool attacksPlanets = taskForce && taskForce->order == orderAttack;
  for (const u32 id : tactical.tacticalShipOrder) {
    const OBJ_DEF* other = FindLiveObject(id);
    if (!other || other->locked || other->owner == ship.owner || !IsManned(*other)) continue;
    if (ship.owner >= maxOwners || other->visibility[ship.owner] <= 0) continue;
    const double distance = std::max(1.0, MapDistance(PositionOf(ship), PositionOf(*other)));
    if (distance > reach) continue;
    const i32 provocation = other->provocation[ship.owner];
    const bool headsForUs = other->shipType == 8 && other->actionTargetKind == 3 && other->actionTarget == shipId;
    if (!IsHostile(shipId, ship, id, *other) && !provocation && id != currentTarget && !headsForUs) continue;
    if (!attacksPlanets && IsUnarmedPlanet(id)) continue;
    candidates.push_back({id, i32(distance), provocation / distance});
  }
  return candidates;
}

bool IsInWeaponRange(const OBJ_DEF& ship, i32 distance) {
  for (int i = 0; i < 8; ++i) {
    if (ship.weaponComponent[i] && i32(ship.weaponRange[i]) >= distance) return true;
  }
  return false;
}

// Takes the most dangerous candidate that one of the ship's weapons may fire at.
Candidate TakeBest(CAsh& game, u32 shipId, std::vector<Candidate>& candidates) {
  std::size_t best = 0;
  for (std::size_t i = 1; i < candidates.size(); ++i) {
    if (candidates[i].worth > candidates[best].worth && game.CanAnyWeaponEngage(shipId, candidates[i].id)) best = i;
  }
  const Candidate taken = candidates[best];
  candidates[best] = candidates.back();
  candidates.pop_back();
  return taken;
}

ActionTarget KeepMissileTarget(u32 targetId, u32 kind) {
  if (kind == 1 || kind == 2) return {targetId, kind};
  const OBJ_DEF* target = kind == 3 ? FindLiveObject(targetId) : nullptr;
  return target && !target->locked ? ActionTarget{targetId, 3} : ActionTarget{};
}

// The rounds follow and stop for a task force of the player that has come into a fight.
void FollowFight(CAsh& game, u32 shipId, u32 targetId) {
  const OBJ_DEF* target = FindObject(targetId);
  const u32 involved = target->owner == game.playerRaceId ? targetId : shipId;
  const OBJ_DEF* ship = FindObject(involved);
  const u32 taskForceId = ship->taskForceId;
  const bool isPlayers = ship->owner == game.playerRaceId;
  if (isPlayers && gameState.focusTaskForce == 0) {
    gameState.focusTaskForce = taskForceId;
    tactical.tacticalManualMode = 1;
  } else if (isPlayers && gameState.focusTaskForce == taskForceId) {
    if (tactical.tacticalResume != 1) tactical.tacticalManualMode = 1;
  } else if (!tactical.tacticalManualMode) {
    const TASKFORCE_DEF* focus = FindTaskForce(gameState.focusTaskForce);
    if ((focus && focus->engaged) || !game.IsFocusInContact(taskForceId)) return;
    gameState.focusTaskForce = taskForceId;
    if (tactical.tacticalResume != 1) tactical.tacticalManualMode = 1;
  }
}

}  // namespace

ActionTarget CAsh::ChooseCombatTarget(u32 shipId, u32 targetId, u32 targetKind) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || (IsInstancedCombatOn() && !IsCombatRunning()) || IsUnarmedPlanet(shipId)) return {};
  if (ship->shipType == 8) return KeepMissileTarget(targetId, targetKind);

  std::vector<Candidate> candidates = FindCandidates(shipId, *ship, targetKind == 3 ? targetId : 0);
  if (candidates.empty()) return {0, 3};
  const Candidate first = TakeBest(*this, shipId, candidates);
  Candidate next = first;
  while (!IsInWeaponRange(*ship, next.distance)) {
    if (candidates.empty()) return {first.id, 3};  // out of reach: close in on the worst
    next = TakeBest(*this, shipId, candidates);
  }
  return {next.id, 3};
}

int CAsh::EngageTarget(u32 shipId, u32 targetId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const OBJ_DEF* target = FindLiveObject(targetId);
  TASKFORCE_DEF* taskForce = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce || !target || ship->shipType == 8 || ship->owner == target->owner || IsUnarmedPlanet(shipId)) return 0;
  int result = 1;
  if (!taskForce->engaged) {
    taskForce->engaged = 1;
    taskForce->engagedTargetId = targetId;
    taskForce->engagedTargetKind = 3;
    InitTaskforceIndex().Refile(ship->taskForceId);
    for (u32 i = 0; i < taskForce->shipCount; ++i) {
      OBJ_DEF* member = FindLiveObject(taskForce->ships[i]);
      if (!member) continue;
      member->order = 0;
      member->actionTarget = targetId;
      member->actionTargetKind = 3;
    }
    result = 2;
  }
  FollowFight(*this, shipId, targetId);
  return result;
}

int CAsh::CheckTaskforceEngagement(u32 shipId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const TASKFORCE_DEF* taskForce = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce) return 0;
  const bool peace = IsInstancedCombatOn() && !IsCombatRunning();
  if (peace || (ship->shipType == 10 && taskForce->order == orderReturnToCarrier)) {
    quorvex_helpers::DisengageTaskForce(ship->taskForceId, false);
    return 0;
  }
  if (ship->shipType == 8) return 0;
  if (taskForce->engaged) {
    if (!ChooseCombatTarget(shipId, ship->actionTarget, ship->actionTargetKind).id) {
      quorvex_helpers::DisengageTaskForce(ship->taskForceId, false);
    }
    return 0;
  }
  const u32 targetId = ChooseCombatTarget(shipId, 0, 0).id;
  const OBJ_DEF* target = FindObject(targetId);
  if (!target) return 0;
  const CRace* race = ship->owner < raceSlots && target->owner < raceSlots ? races[ship->owner] : nullptr;
  if (race && race->GetEncounterReaction(shipId, targetId) != 17) return 0;
  return EngageTarget(shipId, targetId);
}

bool CAsh::CanAnyWeaponEngage(u32 shipId, u32 targetId) {
  for (int slot = 1; slot <= 8; ++slot) {
    if (CanWeaponEngageTarget(shipId, slot, targetId, 3) && ShipHasUsableWeapon(shipId, slot, true)) return true;
  }
  return false;
}
