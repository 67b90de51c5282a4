#include "ai/InOrbitEvents.h"

#include "fleet/task_forces/TaskForces.h"
#include "galaxy/GameState.h"

void FireInOrbitEvents() {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (!ship || !IsShipClass(ship->shipType)) continue;
    for (const u32 planetId : quorvex_helpers::FindPlanetsAtShip(id)) {
      // Scripts may destroy the ship or renumber its task force.
      if (!FindLiveObject(id)) break;
      quorvex_helpers::FireTaskForceInOrbitEvent(FindObject(id)->taskForceId, planetId);
    }
  }
}
