#include "fleet/planets/Colony.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "fleet/combat/PlanetDefences.h"
#include "fleet/invasion/Footholds.h"
#include "fleet/planets/ColonyTransfer.h"
#include "fleet/task_forces/Missions.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Random.h"
#include "foundation/Signals.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/colonies/Pollution.h"
#include "race/research/TechFigures.h"

namespace {

void StopWorks(PLANET_DEF& planet) {
  planet.facilityBuildState = {};
  planet.facilityBuildProgress = {};
  planet.orbitalBuildState = {};
  planet.orbitalBuildProgress = {};
  planet.defenceBuildState = {};
  planet.defenceBuildProgress = {};
  planet.shipQueueActive = {};
  planet.shipQueueDesign = {};
  planet.shipQueueCount = {};
  planet.shipQueueProgress = {};
  planet.shipQueueRush = {};
  // It costs money, and the new owner hasn't chosen it.
  if (planet.environmentPolicy == EcologyPolicy::Terraform) planet.environmentPolicy = EcologyPolicy::Maintain;
}

void SetColonyFigures(PLANET_DEF& planet, u32 planetId, const CRace& race) {
  const RACE& details = race.Details();
  if (planet.populationRace != race.raceId) planet.population = 0;  // others don't change their race with their ruler
  planet.owner = planet.populationRace = race.raceId;
  planet.morale = u32(race.GetMoraleBase(race.raceId));
  planet.colonyTally = 0;
  planet.facilityLevel[Facility::Settlement] = outpostLevel;
  planet.facilityIntegrity[Facility::Settlement] = f32(governmentBuildings[outpostLevel].structure);
  planet.workforcePercent = u32(race.GetWorkforcePercent(planetId));
  planet.farmerPercent = details.farmers;
  planet.workerPercent = details.workers;
  planet.scientistPercent = details.scientists;
  MarkSurveyed(planet, race.raceId);
}

bool CanBeSentToColonise(u32 taskForceId) {
  const TASKFORCE_DEF& taskForce = *FindTaskForce(taskForceId);
  return taskForce.order == Order::None && !IsStationary(taskForce.tfType) &&
         !TaskForceHandle(taskForceId).IsRefitting() &&
         HasShipThat(taskForce, [](const OBJ_DEF& ship) { return HasWorking(ship, Special::ColonyPods); });
}

}  // namespace

ColonyObstacle FindColonyObstacle(const CRace& race, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (planet && planet->owner != -1) return ColonyObstacle::Owned;
  return race.CanLivePlanet(planetId) ? ColonyObstacle::None : ColonyObstacle::Uninhabitable;
}

namespace quorvex_helpers {

void ResetColony(int race, u32 planetId, bool destroy) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  StopWorks(*planet);
  const ByOrbital<u32*> objects = {&planet->stationObjectId, &planet->shipyardObjectId, &planet->stargateObjectId};
  for (const Orbital k : allOrbitals) {
    if (planet->orbitalLevel[k] == 0) continue;
    const bool live = FindLiveObject(*objects[k]);
    if (destroy) {
      const u32 object = *objects[k];
      planet->orbitalLevel[k] = 0;
      planet->orbitalCompleted[k] = 0;
      *objects[k] = 0;
      if (live) pAsh->DestroyShip(object, 0, true);
    } else if (live) {
      const u32 object = *objects[k];
      const int oldOwner = int(FindObject(object)->owner);
      HandOverObject(object, race);
      InitObjectSignals().shipOwnerChanged.Emit(object, oldOwner, race);
    }
  }
}

void RemoveAllTroops(u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  std::fill_n(planet->troops, raceSlots, 0);
  std::fill_n(planet->previousTroops, raceSlots, 0);
  ClearTreatment(*planet);
}

u32 FindColoniseOrder(int race, u32 planetId) {
  auto colonisers = TaskForcesSentTo(race, Order::Colonize, planetId);
  return colonisers.empty() ? 0 : colonisers.front();
}

bool CancelColoniseOrders(int race, u32 planetId) {
  if (!IsRaceSlot(race) || !pAsh->races[race] || !FindPlanet(planetId)) return false;
  for (const u32 id : TaskForcesSentTo(race, Order::Colonize, planetId))
    SetTaskForceOrder(id, 0, pAsh->races[race], Order::Stop, 0u);
  return true;
}

u32 FindColoniseTaskForce(int race, u32 planetId, bool nearest) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const STAR_DEF* star = planet ? FindStar(planet->starId) : nullptr;
  if (!star) return 0;
  const GalaxyPoint place = PlanetCentre(planetId);
  u32 best = 0;
  float leastTime = 0;
  for (const u32 id : TaskForcesOf(race)) {
    if (!CanBeSentToColonise(id) || !GetTaskForceExtension(id).IsInSupplyRange(int(star->sector), int(star->subSector)))
      continue;
    if (!nearest) return id;
    const float time = pAsh->GetTaskforceTravelTime(id, place.x, place.y);
    if (best && time >= leastTime) continue;
    best = id;
    leastTime = time;
  }
  return best;
}

}  // namespace quorvex_helpers

bool CAsh::ColonizePlanet(u32 planetId, int race) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner != -1 || !IsRaceSlot(race) || !races[race]) return false;
  quorvex_helpers::ResetColony(race, planetId, true);
  SetColonyFigures(*planet, planetId, *races[race]);
  quorvex_helpers::RemoveAllTroops(planetId);
  races[race]->AddColony(planetId);

  const GalaxyCell cell = CellOfStar(planet->starId);
  CreateShip(colonyDesigns[race], planetId, int(cell.sector), int(cell.subSector), 0, 0, DesignBranch::Invasion, 0, 0,
             TargetKind::None, nullptr);
  for (const Defence kind : armedDefences) {
    if (planet->defenceLevel[kind]) quorvex_helpers::RefitPlanetDefences(planetId, race, kind);
  }
  SetSystemPresenceFlags(planet->starId, race);
  ReviewTroopsOn(planetId, -1);
  return true;
}

u32 DrawCapacity(u32 size) {
  return (u32(GameRand()) % 3 + 6 * size - 5) * 1000000;
}

u32 InitPlanetPollution(u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  planet->pollution = planet->climate == Climate::GasGiant ? 0
                      : planet->climate == Climate::Toxic  ? u32(RandomInt(heavyPollution + 1, mostPollution - 1))
                                                           : u32(RandomInt(1, 99998));
  return planet->pollution;
}

void SetClimateFlags(PLANET_DEF& planet) {
  const Climate climate = planet.climate;
  planet.climateFlagA =
      climate == Climate::Metallic || climate == Climate::Barren || climate == Climate::Desert ? 0 : 1;
  planet.climateFlagB = HasOceans(climate) ? 0 : climate == Climate::Toxic ? 1 : -1;
}

void RerollPlanetForClimate(u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  planet->maxPopulation = DrawCapacity(planet->size);
  planet->ringKind = 0;
  if (planet->mineralRichness == 0) planet->mineralRichness = 1;
  SetClimateFlags(*planet);
  InitPlanetPollution(planetId);
}
