#include "fleet/combat/ClearTargets.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

namespace {

// Whoever fights such a target chooses anew, and missiles on their way to it are lost.
template <class Test>
void CallOffFights(Test isMeant) {
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    if (!taskForce.engaged || taskForce.engagedTargetKind != TargetKind::Object) continue;
    if (!isMeant(int(taskForce.owner), taskForce.engagedTargetId)) continue;
    quorvex_helpers::DisengageTaskForce(id, false);
    for (OBJ_DEF& ship : LiveShipsOf(taskForce)) {
      if (!IsInHyperspace(ship)) ClearActionTarget(ship);
    }
  }
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    OBJ_DEF* missile = FindLiveObject(id);
    if (!missile || missile->shipType != ShipType::Missile || missile->actionTargetKind == TargetKind::Star) continue;
    const bool isForColony = missile->actionTargetKind == TargetKind::Planet;
    const u32 targetId = isForColony ? GetPlanetObjectId(missile->actionTarget) : missile->actionTarget;
    if (isMeant(int(missile->owner), targetId)) missile->order = ShipAction::Expire;
  }
}

}  // namespace

void CallOffAttackers(u32 objectId) {
  std::ranges::fill(FindObject(objectId)->provocation, 0);
  CallOffFights([objectId](int, u32 targetId) { return targetId == objectId; });
}

void EndFightsWith(int race, int other) {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (int(FindObject(id)->owner) == race) FindObject(id)->provocation[other] = 0;
  }
  CallOffFights([=](int attacker, u32 targetId) {
    return attacker == race && quorvex_helpers::GetObjectOwner(targetId) == other;
  });
}

// The end of hostilities between two races, as far as their ships and soldiers are concerned.
void CAsh::ClearHostileTargets(int raceA, int raceB) {
  if (raceB < 0 || raceB >= maxOwners) return;
  EndFightsWith(raceA, raceB);  // or they would go on as long as anybody else is there to fight
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    OBJ_DEF* object = FindObject(id);
    if (int(object->owner) != raceA) continue;
    // Planets stay: whoever has no goal counts as arrived. In hyperspace no way out is found without one.
    const OBJ_DEF* target = object->actionTargetKind == TargetKind::Object ? FindObject(object->actionTarget) : nullptr;
    if (target && int(target->owner) == raceB && !IsInHyperspace(*object)) ClearActionTarget(*object);
    if (object->shipType == ShipType::Missile && object->order != ShipAction::Free) DestroyShip(id, 0, true);
  }
  const CRace* other = FindRace(raceB);
  if (!IsRaceSlot(raceA) || !other) return;
  CallBackTroops(raceA, ColoniesOf(*other));
  CallOffAttacks(raceA, ColoniesOf(*other));
}
