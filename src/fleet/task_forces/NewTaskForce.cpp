#include "fleet/task_forces/NewTaskForce.h"

#include "app/CAsh.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"

namespace {

// Kinds of task forces that single objects form by themselves, by ship type.
TaskForceType GetTaskForceType(ShipType shipType) {
  switch (shipType) {
    case ShipType::Shipyard:
      return TaskForceType::Shipyards;
    case ShipType::Station:
      return TaskForceType::Starbase;
    case ShipType::Stargate:
      return TaskForceType::Stargate;
    case ShipType::Planet:
      return TaskForceType::Planet;
    case ShipType::Missile:
      return TaskForceType::Missile;
    default:
      return TaskForceType::Ships;
  }
}

}  // namespace

u32 CreateTaskforce(u32 shipId, u32 homePlanet) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || gameState.taskForceCount >= u32(maxTaskForces)) return 0;
  const u32 id = ++gameState.taskForceCount;
  TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
  std::string identifier = ReadText(taskForce.identifier);
  taskForce = {};
  CopyText(taskForce.identifier, identifier);
  const PLANET_DEF* planet = ship->shipType == ShipType::Planet ? FindPlanet(ship->planetId) : nullptr;
  CopyText(taskForce.name, planet ? ReadText(planet->name) : ReadText(ship->name));
  taskForce.tfType = GetTaskForceType(ship->shipType);
  taskForce.reserved132 = 255;
  taskForce.owner = ship->owner;
  taskForce.shipCount = 1;
  taskForce.ships[0] = shipId;
  taskForce.orbitPlanet = homePlanet;
  taskForce.lastSupplyTurn = gameState.turn - 1;
  taskForce.speed = quorvex_helpers::GetTaskForceMinSpeed(id);
  TaskForceHandle(id).RebuildSupplyRangeMap();
  return id;
}
