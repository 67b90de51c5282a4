// Where a race's scouts and colony ships should go next.
#include <algorithm>
#include <limits>

#include "app/CAsh.h"
#include "fleet/planets/Colony.h"
#include "fleet/task_forces/Missions.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Random.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "race/diplomacy/Agreements.h"

namespace {

// Within its supplies, where no enemy is alone, and where the race may have ships.
bool MaySend(const CRace& race, u32 tfId, const STAR_DEF& star) {
  const int sector = int(star.sector), subSector = int(star.subSector);
  return GetTaskForceExtension(tfId).IsInSupplyRange(sector, subSector) && !race.IsPresentHostile(sector, subSector) &&
         !HasPromisedToLeave(race, {star.sector, star.subSector});
}

}  // namespace

u32 CRace::FindPlanetToSurvey(u32 tfId) const {
  std::vector<u32> candidates;
  for (u32 planetId = 1; planetId <= pAsh->planetCount; ++planetId) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    const STAR_DEF* star = planet && planet->specialId != Find::None ? FindStar(planet->starId) : nullptr;
    if (!star || planet->specialSurveyProgress[raceId] != 0 || !CanSeePlanetDetails(planetId)) continue;
    if (MaySend(*this, tfId, *star) && TaskForcesSentTo(raceId, Order::Dig, planetId).empty())
      candidates.push_back(planetId);
  }
  return candidates.empty() ? 0 : candidates[RandomInt(1, int(candidates.size())) - 1];
}

u32 CRace::FindColonisationTarget(u32 tfId, u32 minWorth) const {
  std::vector<std::pair<u32, u32>> candidates;  // worth, planet
  for (u32 systemId = 1; systemId <= systemCount; ++systemId) {
    const STAR_DEF* star = FindStar(systemId);
    if (!star || !MaySend(*this, tfId, *star)) continue;
    const int owner = GetSystemOwner(-1, systemId);
    if (owner != -1 && owner != raceId) continue;
    for (const u32 planetId : PlanetsOf(*star)) {
      if (!CanSeePlanetDetails(planetId) || FindColonyObstacle(*this, planetId) != ColonyObstacle::None) continue;
      const u32 worth = GetPlanetWorth(planetId);
      if (worth >= minWorth && TaskForcesSentTo(raceId, Order::Colonize, planetId).empty())
        candidates.emplace_back(worth, planetId);
    }
  }
  std::stable_sort(candidates.begin(), candidates.end(), [](auto& a, auto& b) { return a.first > b.first; });
  if (candidates.size() < 2) return candidates.empty() ? 0 : candidates[0].second;
  return candidates[RandomInt(1, int(std::min<std::size_t>(candidates.size(), 3))) - 1].second;
}

u32 CRace::FindSystemToExplore(u32 tfId) const {
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  const OBJ_DEF* ship = taskForce && taskForce->shipCount ? FindLiveObject(taskForce->ships[0]) : nullptr;
  u32 best = 0;
  double bestDistance = std::numeric_limits<double>::max();
  for (u32 systemId = 1; ship && systemId <= std::min<u32>(systemCount, 300); ++systemId) {
    const SystemKnowledge& system = systems[systemId - 1];
    const STAR_DEF* star = FindStar(systemId);
    if (!star || system.explored) continue;
    if (system.explorationOrderTurn != 0 && gameState.turn - system.explorationOrderTurn < 11) continue;
    if (!MaySend(*this, tfId, *star)) continue;
    const double distance = MapDistance(PositionOf(*ship), CellOrigin({star->sector, star->subSector}));
    if (distance >= bestDistance) continue;
    best = systemId;
    bestDistance = distance;
  }
  return best;
}
