#include "fleet/task_forces/TaskForces.h"

#include <algorithm>
#include <limits>

#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "fleet/combat/Fighters.h"
#include "fleet/designs/Designs.h"
#include "fleet/movement/TravelTime.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/NewTaskForce.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Log.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/research/TechFigures.h"

namespace {

// The last task force takes the freed id, with all that is kept about it.
void TakeOverId(u32 last, u32 freed) {
  std::swap(taskForceTable[last - 1], taskForceTable[freed - 1]);
  SwapTaskForceExtensions(last, freed);
  if (gameState.focusTaskForce == last) gameState.focusTaskForce = freed;
  const TASKFORCE_DEF& moved = *FindTaskForce(freed);
  for (const u32 id : ShipsOf(moved)) {
    if (OBJ_DEF* ship = FindObject(id)) ship->taskForceId = freed;
  }
  if (CRace* race = FindRace(int(moved.owner)); race && race->tactician) race->tactician->ReplaceTaskForce(last, freed);
  GetTaskForceSignals().renumbered.Emit(last, freed);
}

}  // namespace

namespace quorvex_helpers {

void DeleteTaskforce(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce) {
    WriteLog(logs::errors, "Error in DeleteTaskforce() :: tforceId > nTaskforces", true);
    return;
  }
  GetTaskForceSignals().deleted.Emit(taskForceId);
  if (FindRace(int(taskForce->owner))) NotifyTaskForceDeleted(taskForceId, int(taskForce->owner));
  const std::string name = ReadText(taskForce->identifier);
  const u32 last = gameState.taskForceCount;
  if (gameState.focusTaskForce == taskForceId) {
    gameState.focusTaskForce = 0;
    tactical.tacticalFocusLockPending = false;  // nobody is left to wait for
  }
  if (taskForceId != last) TakeOverId(last, taskForceId);
  --gameState.taskForceCount;
  if (taskForceId != last) InitTaskforceIndex().Refile(taskForceId);
  OnTaskForceRemoved(last);
  // Only now that the table is whole again: a listener may create or destroy ships.
  FireRaceEvent("OnTFDestroyed", {{"taskForceName", name}});
}

void ChangeShipOwner(u32 shipId, int newOwner) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || newOwner < 0 || newOwner >= maxOwners || int(ship->owner) == newOwner) return;
  if (gameState.taskForceCount >= u32(maxTaskForces)) return;
  const int oldOwner = int(ship->owner);
  const u32 oldId = ship->taskForceId;
  const GUID guid = ship->guid;
  GetObjectExtension(shipId).ChangeOwner(newOwner);
  RemoveShipFromTaskForce(shipId);
  ship->owner = u32(newOwner);
  ship->taskForceId = CreateTaskforce(shipId, 0);
  if (const TASKFORCE_DEF* old = FindTaskForce(oldId); old && old->shipCount == 0) DeleteTaskforce(oldId);
  // A script that hears of the task force's end may have destroyed the ship or given it to somebody else.
  if (!FindSameObject(shipId, guid) || int(ship->owner) != newOwner) return;
  ReleaseSquadrons(*ship);  // they stay with those who sent them out
  pAsh->SettleShipRecords(shipId);
  InitObjectSignals().shipOwnerChanged.Emit(shipId, oldOwner, newOwner);
}

bool MoveShipToTaskForce(u32 shipId, u32 taskForceId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const TASKFORCE_DEF* target = FindTaskForce(taskForceId);
  if (!ship || !target || ship->taskForceId == taskForceId || target->shipCount >= std::size(target->ships))
    return false;
  if (ship->owner != target->owner) return false;  // a script may have given one of them away
  const u32 oldId = ship->taskForceId;
  const TASKFORCE_DEF* old = FindTaskForce(oldId);
  RemoveShipFromTaskForce(shipId);
  AddShipToTaskForce(shipId, taskForceId);
  if (old && old->shipCount == 0) DeleteTaskforce(oldId);
  return true;
}

void DisengageTaskForce(u32 taskForceId, bool force) {
  TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce || (!taskForce->engaged && !force)) return;
  if (taskForce->engaged) {
    taskForce->engaged = 0;
    InitTaskforceIndex().Refile(taskForceId);
  }
  taskForce->engagedTargetKind = TargetKind::None;
  taskForce->engagedTargetId = taskForce->orderStep = 0;
  for (OBJ_DEF& ship : LiveShipsOf(*taskForce)) {
    if (!IsInHyperspace(ship)) ship.order = ShipAction::Idle;
  }
}

u32 GetTaskForceMinSpeed(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce || taskForce->tfType == TaskForceType::Planet) return 0;
  std::optional<u32> slowest;
  for (const OBJ_DEF& ship : LiveShipsOf(*taskForce)) {
    slowest = std::min(slowest.value_or(ship.movementPointsMax), ship.movementPointsMax);
  }
  return slowest.value_or(0);
}

u32 GetSupplyRange(u32 taskForceId, bool turnsOnly) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce) return 0;
  const int race = GetTechRace(taskForce->owner);
  i64 supplies = 0, size = 0;
  for (const u32 id : ShipsOf(*taskForce)) {
    const OBJ_DEF* ship = FindObject(id);
    if (!ship) continue;
    size += listHulls[ship->shipType].size;
    for (int slot = 0; slot < specialSlots; ++slot) {
      if (ship->specialKind[slot] == Special::SupplyBays) {
        supplies +=
            GetTechMiscStat(Tech::SupplyBays, race, TechStat::First, ship->shipType, int(ship->specialLevel[slot]));
      }
    }
  }
  if (size == 0) return 0;
  const i64 turns = GetTechMiscStat(Tech::Logistics, race, TechStat::SupplyTurns) + supplies / size;
  if (turnsOnly) return u32(std::max<i64>(0, turns));
  const i64 range = turns * GetTravelFactor(race) * std::max(1u, taskForce->speed);
  return u32(std::clamp<i64>(range, 0, 0xffffffff));
}

bool IsBesideFollowedTaskForce(u32 shipId) {
  const OBJ_DEF* object = FindObject(shipId);
  const TASKFORCE_DEF* focus = FindTaskForce(gameState.focusTaskForce);
  return object && focus && HasShipThat(*focus, [object](const OBJ_DEF& ship) {
           return !IsInHyperspace(ship) && ship.sector == object->sector && ship.subSector == object->subSector;
         });
}

std::set<u32> FindPlanetsAtShip(u32 shipId) {
  std::set<u32> planets;
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const STAR_DEF* star = ship ? FindStar(GetSystemInSubSector(ship->sector, ship->subSector)) : nullptr;
  if (!star) return planets;
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship->taskForceId);
  for (const u32 planetId : PlanetsOf(*star)) {
    if (!FindPlanet(planetId)) continue;
    const bool isHome = IsOrbital(ship->shipType) && taskForce && taskForce->orbitPlanet == planetId;
    if (isHome || pAsh->IsShipInOrbit(planetId, shipId, false)) planets.insert(planetId);
  }
  return planets;
}

std::optional<u32> FindNearestRefitSite(u32 taskForceId, const std::function<bool(u32)>& filter) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  const OBJ_DEF* lead = taskForce && taskForce->shipCount ? FindLiveObject(taskForce->ships[0]) : nullptr;
  if (!lead) return std::nullopt;
  if (lead->shipType == ShipType::Station) return taskForce->ships[0];
  std::optional<u32> nearest;
  double shortest = std::numeric_limits<double>::max();
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (!object || object->owner != lead->owner || object->sector != lead->sector ||
        object->subSector != lead->subSector ||
        (object->shipType != ShipType::Shipyard && object->shipType != ShipType::Station))
      continue;
    if (filter && !filter(id)) continue;
    const double distance = MapDistance(PositionOf(*lead), PositionOf(*object));
    if (distance >= shortest) continue;
    shortest = distance;
    nearest = id;
  }
  return nearest;
}

void FireTaskForceInOrbitEvent(u32 taskForceId, u32 planetId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!taskForce || !planet) return;
  FireRaceEvent("OnTFInOrbit", {{"name", ReadText(taskForce->name)},
                                {"planetName", GetPlanetName(planetId)},
                                {"TFId", ToString(taskForceId)},
                                {"race", RaceIdToScriptValue(int(taskForce->owner))},
                                {"systemName", GetSystemName(planet->starId)}});
}

}  // namespace quorvex_helpers
