#include "fleet/task_forces/Landings.h"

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
#include "race/diplomacy/Relations.h"

namespace {

// The player may have got an ally there since he gave the order.
bool MayLand(int race, int owner) {
  return owner >= 0 && !(race == GetPlayerId() && quorvex_helpers::AreAllied(race, owner));
}

}  // namespace

void AwaitLanding(u32 taskForceId) {
  const TASKFORCE_DEF& taskForce = *FindTaskForce(taskForceId);
  const u32 troops = CountGroundTroops(nullptr, TaskForceHandle(taskForceId).GetShipIds(), false, {});
  if (PLANET_DEF* planet = FindPlanet(taskForce.targetId)) planet->pendingTroops[taskForce.owner] += troops;
  SetTaskForceOrder(taskForceId, 0, FindRace(int(taskForce.owner)), Order::Stop, 0);
  if (!troops) ReportAwaitingOrders(taskForceId);  // it has lost its transports on the way
}

bool IsAwaitingLanding(const TASKFORCE_DEF& taskForce) {
  const PLANET_DEF* planet = taskForce.targetKind == TargetKind::Planet ? FindPlanet(taskForce.targetId) : nullptr;
  return planet && taskForce.order == Order::None && taskForce.owner < raceSlots &&
         planet->pendingTroops[taskForce.owner];
}

void LandWaitingTroops(int race, u32 planetId) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (!planet.pendingTroops[race]) return;
  // Where nobody lives any more they would wait on the ground for ever.
  if (MayLand(race, planet.owner)) quorvex_helpers::LandTroopsAtPlanet(race, planetId);
  for (const u32 id : TaskForcesOf(race)) {
    const bool waits = IsAimedAt(*FindTaskForce(id), planetId) && IsAwaitingLanding(*FindTaskForce(id));
    if (waits && TaskForceHandle(id).HasTroopsAboard()) ReportAwaitingOrders(id);
  }
  planet.pendingTroops[race] = 0;
}

void KeepTroopsAboard(u32 planetId, const std::vector<u32>& taskForces) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  for (const u32 id : taskForces) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    const bool invades = taskForce.order == Order::InvadePlanet || IsAwaitingLanding(taskForce);
    if (!invades || !IsAimedAt(taskForce, planetId) || !TaskForceHandle(id).HasTroopsAboard()) continue;
    SetTaskForceOrder(id, 0, &GetPlayer(), Order::Stop, 0);
    ReportAwaitingOrders(id);
  }
  planet->pendingTroops[GetPlayerId()] = 0;
}

void CallOffInvasions(int race, int otherRace) {
  for (const u32 id : TaskForcesOf(race)) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    const PLANET_DEF* planet = taskForce.order == Order::InvadePlanet ? FindPlanet(taskForce.targetId) : nullptr;
    if (!planet || planet->owner != otherRace) continue;
    const GalaxyCell cell = CellOfStar(planet->starId);
    SetTaskForceMoveOrder(id, cell.sector, cell.subSector);
  }
}
