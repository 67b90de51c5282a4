#include "fleet/combat/Fighters.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Log.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"

void LandSquadron(u32 squadronId) {
  OBJ_DEF* squadron = FindLiveObject(squadronId);
  if (!squadron) return;
  OBJ_DEF* carrier = FindSameObject(squadron->parentId, squadron->parentGuid);
  if (!carrier) {
    squadron->order = ShipAction::Idle;
    return;
  }
  carrier->fighters += squadron->fighters;
  if (const u32 capacity = quorvex_helpers::GetFighterCapacity(squadron->parentId)) {
    carrier->fighters = std::min(carrier->fighters, capacity);
  }
  pAsh->DestroyShip(squadronId, 0, true);
}

void LandIdleSquadrons() {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* squadron = FindLiveObject(id);
    if (!squadron || squadron->shipType != ShipType::Squadron) continue;
    const TASKFORCE_DEF* taskForce = FindTaskForce(squadron->taskForceId);
    const bool fights = taskForce && taskForce->engaged;
    if (!fights && FindSameObject(squadron->parentId, squadron->parentGuid)) LandSquadron(id);
  }
}

void ReleaseSquadrons(OBJ_DEF& carrier) {
  const i32 roundsLeft = i32(GetMaxCombatRounds()) + 1 - i32(tactical.tacticalRound);
  for (int slot = 0; slot < specialSlots; ++slot) {
    OBJ_DEF* squadron = FindSameObject(carrier.squadronIds[slot], carrier.squadronGuids[slot]);
    if (!squadron) continue;
    squadron->parentId = 0;
    squadron->parentGuid = {};
    squadron->roundsToLive = u8(std::clamp(roundsLeft, 1, 255));
    carrier.squadronIds[slot] = 0;
    carrier.squadronGuids[slot] = {};
  }
}

void CRace::RecallFighters(u32 carrierId) {
  const OBJ_DEF* carrier = FindLiveObject(carrierId);
  if (!carrier) return;
  for (int slot = 0; slot < specialSlots; ++slot) {
    const OBJ_DEF* squadron = FindSameObject(carrier->squadronIds[slot], carrier->squadronGuids[slot]);
    if (!squadron) continue;
    const u32 taskForceId = squadron->taskForceId;
    const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
    if (!taskForce) {
      WriteLog(logs::errors, "Error CRace:RecallFighters() encountered taskforceId = 0", true);
      continue;
    }
    if (taskForce->owner != carrier->owner) continue;
    quorvex_helpers::DisengageTaskForce(taskForceId, false);
    if (taskForce->owner < raceSlots && StopTaskForceShips(taskForceId)) SetTaskForceRecallOrder(taskForceId);
  }
}
