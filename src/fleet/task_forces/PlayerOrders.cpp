#include "fleet/task_forces/PlayerOrders.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/NewTaskForce.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"

namespace {

// The computer would move the troops back otherwise.
void HoldSupply(const OBJ_DEF& ship, u32 turns) {
  if (FindTaskForce(ship.taskForceId)) {
    GetTaskForceExtension(ship.taskForceId).troopTransferTurn = gameState.turn + turns;
  }
}

}  // namespace

bool IsAtPlanet(u32 shipId, u32 planetId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return false;
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship->taskForceId);
  if (IsOrbital(ship->shipType) && taskForce && taskForce->orbitPlanet == planetId) return true;
  return ship->planetId == planetId || pAsh->IsShipInOrbit(planetId, shipId, true);
}

void MoveTroops(u32 taskForceId, u32 planetId, bool unloads) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!taskForce || !planet || taskForce->owner >= raceSlots) return;
  if (taskForce->order == Order::LoadTroops || taskForce->order == Order::UnloadTroops) {
    SetTaskForceOrder(taskForceId, 0, pAsh->races[taskForce->owner], Order::Stop, 0);
  }
  u32& planetTroops = planet->troops[taskForce->owner];
  for (const u32 shipId : TaskForceHandle(taskForceId).GetShipIds()) {
    if (!IsAtPlanet(shipId, planetId)) continue;
    OBJ_DEF& ship = *FindObject(shipId);
    const u32 capacity = GetTroopCapacity(ship);
    if (unloads ? ship.soldiers == 0 : ship.soldiers >= capacity) continue;
    if (unloads) {
      const u32 moved = std::min(ship.soldiers, troopsPerPod);
      ship.soldiers -= moved;
      planetTroops += moved;
    } else {
      const u32 moved = std::min({capacity - ship.soldiers, troopsPerPod, planetTroops});
      ship.soldiers += moved;
      planetTroops -= moved;
    }
    HoldSupply(ship, unloads ? 5 : 1);
    return;
  }
}

bool SplitShip(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  const TASKFORCE_DEF& source = *FindTaskForce(ship.taskForceId);
  if (source.shipCount < 2 || gameState.taskForceCount >= u32(maxTaskForces)) return false;
  const u32 homePlanet = source.orbitPlanet, turnsOutOfSupply = source.turnsOutOfSupply,
            troopTransferTurn = GetTaskForceExtension(ship.taskForceId).troopTransferTurn;
  RemoveShipFromTaskForce(shipId);
  const u32 created = CreateTaskforce(shipId, homePlanet);
  ship.taskForceId = created;
  FindTaskForce(created)->tfType = TaskForceType::Ships;
  // It is as far from its supplies as before, and soldiers whom the player has put ashore stay there as long.
  FindTaskForce(created)->turnsOutOfSupply = turnsOutOfSupply;
  GetTaskForceExtension(created).troopTransferTurn = troopTransferTurn;
  SetTaskForceOrder(created, 0, FindRace(int(ship.owner)), Order::Stop, 0);
  return true;
}

bool JoinTaskForce(u32 shipId, u32 targetId) {
  const TASKFORCE_DEF* target = FindTaskForce(targetId);
  const OBJ_DEF* lead = target && target->shipCount ? FindLiveObject(target->ships[0]) : nullptr;
  return lead && IsShipClass(lead->shipType) && quorvex_helpers::MoveShipToTaskForce(shipId, targetId);
}
