#include "fleet/task_forces/Landings.h"

#include <algorithm>
#include <initializer_list>

#include "app/CAsh.h"
#include "fleet/invasion/Troops.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/Missions.h"
#include "fleet/task_forces/OrderCompletion.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/colonies/PlanetThreats.h"
#include "race/diplomacy/Relations.h"

namespace {

// Who bombards a planet aims at the object that stands for it.
u32 GetTargetPlanet(const TASKFORCE_DEF& taskForce) {
  if (taskForce.targetKind == TargetKind::Planet) return taskForce.targetId;
  const OBJ_DEF* object = taskForce.targetKind == TargetKind::Object ? FindLiveObject(taskForce.targetId) : nullptr;
  return object ? object->planetId : 0;
}

// Where its soldiers are to land, 0 nowhere.
u32 GetLandingPlanet(const TASKFORCE_DEF& taskForce) {
  const bool invades = taskForce.order == Order::InvadePlanet || IsAwaitingLanding(taskForce);
  return invades && taskForce.targetKind == TargetKind::Planet ? taskForce.targetId : 0;
}

// This year, to land there.
bool HasArrived(u32 taskForceId, u32 planetId) {
  const TaskForceExtension& arrival = GetTaskForceExtension(taskForceId);
  return arrival.arrivalTurn == gameState.turn && arrival.arrivalPlanet == planetId;
}

// Relations may have changed since the order was given.
bool MayLand(int race, int owner) {
  const bool isPlayersAlly = race == GetPlayerId() && quorvex_helpers::AreAllied(race, owner);
  return owner >= 0 && !isPlayersAlly && !quorvex_helpers::HasArmistice(race, owner);
}

// A combat for something else in the system may have drawn them away since they arrived. Who was stopped on the way
// has the same aim, but stays where it is. So do those whose order has ended there with the loss of their lead ship.
// Computer races have given the order anew by now.
void LandWhoWasMoved(int race, u32 planetId) {
  const auto isInSystem = [system = CellOfPlanet(planetId)](const OBJ_DEF& ship) {
    return GalaxyCell{ship.sector, ship.subSector} == system;
  };
  for (const u32 id : TaskForcesOf(race)) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    if (HasArrived(id, planetId) && GetLandingPlanet(taskForce) == planetId && HasShipThat(taskForce, isInSystem))
      quorvex_helpers::LandTroops(planetId, id);
  }
}

// Whoever still has soldiers aboard gets new orders.
void EndWaiting(int race, u32 planetId) {
  for (const u32 id : TaskForcesOf(race)) {
    const bool waits = IsAimedAt(*FindTaskForce(id), planetId) && IsAwaitingLanding(*FindTaskForce(id));
    if (waits && TaskForceHandle(id).HasTroopsAboard()) ReportAwaitingOrders(id);
  }
  FindPlanet(planetId)->pendingTroops[race] = 0;
}

// Whoever has one of these orders for one of the planets only goes there.
void CallOffOrders(int race, std::span<const u32> planets, std::initializer_list<Order> orders) {
  for (const u32 id : TaskForcesOf(race)) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    if (std::ranges::find(orders, taskForce.order) == orders.end()) continue;
    const u32 planetId = GetTargetPlanet(taskForce);
    if (std::ranges::find(planets, planetId) == planets.end()) continue;
    const GalaxyCell cell = CellOfStar(FindPlanet(planetId)->starId);
    SetTaskForceMoveOrder(id, cell.sector, cell.subSector);
  }
}

}  // namespace

void AwaitLanding(u32 taskForceId) {
  const TASKFORCE_DEF& taskForce = *FindTaskForce(taskForceId);
  const u32 troops = CountGroundTroops(nullptr, TaskForceHandle(taskForceId).GetShipIds(), false, {});
  if (PLANET_DEF* planet = FindPlanet(taskForce.targetId)) planet->pendingTroops[taskForce.owner] += troops;
  TaskForceExtension& arrival = GetTaskForceExtension(taskForceId);
  arrival.arrivalPlanet = taskForce.targetId;
  arrival.arrivalTurn = gameState.turn;
  SetTaskForceOrder(taskForceId, 0, FindRace(int(taskForce.owner)), Order::Stop, 0);
  if (!troops) ReportAwaitingOrders(taskForceId);  // it has lost its transports on the way
}

bool IsAwaitingLanding(const TASKFORCE_DEF& taskForce) {
  const PLANET_DEF* planet = taskForce.targetKind == TargetKind::Planet ? FindPlanet(taskForce.targetId) : nullptr;
  return planet && taskForce.order == Order::None && taskForce.owner < raceSlots &&
         planet->pendingTroops[taskForce.owner];
}

bool LandsElsewhere(u32 taskForceId, u32 planetId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  const u32 target = taskForce ? GetLandingPlanet(*taskForce) : 0;
  return target && target != planetId;
}

bool IsSentElsewhere(u32 taskForceId, u32 planetId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!taskForce || !planet) return false;
  // Computer races have their next orders by the time at which those who have arrived land.
  if (taskForce->owner < raceSlots && planet->pendingTroops[taskForce->owner] && HasArrived(taskForceId, planetId))
    return false;
  switch (taskForce->order) {
    case Order::MoveToSector:
    case Order::Patrol:
    case Order::SurveyStar:
      return GalaxyCell{taskForce->targetSector, taskForce->targetSubSector} != CellOfPlanet(planetId);
    case Order::AttackColony:
    case Order::DestroyColony:
    case Order::Colonize:
    case Order::SurveyPlanet:
    case Order::Dig:
    case Order::Orbit:
    case Order::LoadTroops:
    case Order::UnloadTroops:
      return GetTargetPlanet(*taskForce) != planetId;
    default:
      return LandsElsewhere(taskForceId, planetId);
  }
}

void LandWaitingTroops(int race, u32 planetId) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (!planet.pendingTroops[race]) return;
  // Where nobody lives any more they would wait on the ground for ever.
  if (MayLand(race, planet.owner) && quorvex_helpers::LandTroopsAtPlanet(race, planetId))
    LandWhoWasMoved(race, planetId);
  EndWaiting(race, planetId);
}

void KeepTroopsAboard(u32 planetId, const std::vector<u32>& taskForces) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  for (const u32 id : taskForces) {
    if (GetLandingPlanet(*FindTaskForce(id)) != planetId || !TaskForceHandle(id).HasTroopsAboard()) continue;
    SetTaskForceOrder(id, 0, &GetPlayer(), Order::Stop, 0);
    ReportAwaitingOrders(id);
  }
  planet->pendingTroops[GetPlayerId()] = 0;
}

void CallBackTroops(int race, std::span<const u32> planets) {
  for (const u32 planetId : planets) {
    quorvex_helpers::WithdrawTroops(race, planetId);
    if (FindPlanet(planetId)->pendingTroops[race]) EndWaiting(race, planetId);
  }
  CallOffOrders(race, planets, {Order::InvadePlanet, Order::UnloadTroops});
}

void CallOffAttacks(int race, std::span<const u32> planets) {
  CallOffOrders(race, planets, {Order::AttackColony, Order::DestroyColony});
}

bool MayUnloadTroops(int race, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner < 0) return false;
  if (quorvex_helpers::AreAllied(race, planet->owner)) return true;
  return !quorvex_helpers::HasArmistice(race, planet->owner) && !quorvex_helpers::IsPlanetDefended(planetId, true);
}
