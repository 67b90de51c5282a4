// What a race knows of the galaxy, who is where, and where its scouts and colony ships should go next.
#include <algorithm>
#include <cmath>
#include <limits>

#include "ai/ObjectsNearCell.h"
#include "app/CAsh.h"
#include "fleet/movement/GalaxyGrid.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Random.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/objects/ObjectExtension.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "race/research/TechFigures.h"

namespace {

bool IsSystem(u32 systemId) {
  return systemId >= 1 && systemId <= pAsh->starCount && systemId <= 300;
}

bool IsSupplied(u32 tfId, const STAR_DEF& star) {
  return GetTaskForceExtension(tfId).IsInSupplyRange(int(star.sector), int(star.subSector));
}

bool HasOrder(int race, Order order, u32 planetId) {
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
    if (int(taskForce.owner) == race && taskForce.order == order && taskForce.targetKind == TargetKind::Planet &&
        taskForce.targetId == planetId) {
      return true;
    }
  }
  return false;
}

}  // namespace

i32 CRace::GetPresenceAt(int race, int sector, int subSector) const {
  const int cell = GetCellIndex(u32(sector), u32(subSector));
  if (race >= raceSlots || cell < 0) return race < 0 ? race : 0;
  if (race >= 0) return presence[cell][race] != 0;
  i32 found = race;
  int count = 0;
  for (int other = 0; other < raceSlots; ++other) {
    if (!presence[cell][other]) continue;
    found = other;
    ++count;
  }
  return count > 1 ? -2 : found;
}

bool CRace::IsPresentHostile(int sector, int subSector) const {
  const i32 race = GetPresenceAt(-1, sector, subSector);
  return race >= 0 && relation[race] >= Relation::Hostile;
}

u32 CRace::IsSystemExplored(u32 systemId) const {
  return IsSystem(systemId) ? systems[systemId - 1].explored : 1;
}

void CRace::MarkSystemExplored(u32 systemId) {
  if (!IsSystem(systemId)) return;
  systems[systemId - 1].known = systems[systemId - 1].explored = 1;
  const u32 linked = FindStar(systemId) ? FindStar(systemId)->linkedStar : 0;
  if (IsSystem(linked)) systems[linked - 1].known = systems[linked - 1].explored = 1;
}

bool CRace::HasExploredAllSystems() const {
  return std::all_of(systems, systems + std::min<u32>(systemCount, 300),
                     [](const SystemKnowledge& system) { return system.explored != 0; });
}

bool CRace::CanSeePlanetDetails(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return !planet || planet->climate == Climate::GasGiant || planet->surveyLevel[raceId] >= 6 ||
         IsSystemExplored(planet->starId);
}

void CRace::ClearLookupMap() {
  engageSectors.clear();
}

bool CRace::IsInCommunicationRange(int cellPercent, int x, int y, bool includeMoving) const {
  i32 range = quorvex_helpers::GetTechMiscStat(Tech::InterstellarCom, raceId, TechStat::ComRangeInUnits);
  if (cellPercent < 100) {
    const double factor =
        (quorvex_helpers::GetTechMiscStat(Tech::InterstellarCom, raceId, TechStat::ComInAnomalies) + 100) *
        cellPercent / 10000.0;
    if (factor < 1) range = i32(range * factor);
  }
  const GalaxyCell cell = CellOfPoint(x, y);
  for (u32 i = 0; i < colonyCount; ++i) {
    const PLANET_DEF* planet = FindPlanet(colonies[i]);
    if (!planet) continue;
    if (CellOfStar(planet->starId) == cell) return true;
    const OBJ_DEF* object = FindLiveObject(planet->planetObjectId);
    if (object && i32(MapDistance({x, y}, PositionOf(*object))) <= range) return true;
  }
  if (!cell.IsValid()) return false;
  return std::ranges::any_of(PeekObjectsNearCell(int(cell.sector), int(cell.subSector), 0.5f), [&](u32 id) {
    const OBJ_DEF* object = FindLiveObject(id);
    return object && int(object->owner) == raceId && (includeMoving || !GetObjectExtension(id).IsMovingToOtherSector());
  });
}

u32 CRace::FindUnsurveyedPlanet(u32 systemId) {
  const STAR_DEF* star = FindStar(systemId);
  if (!star || !IsSystem(systemId) || IsSystemExplored(systemId)) return 0;
  for (u32 i = 0; i < star->planetCount; ++i) {
    const PLANET_DEF* planet = FindPlanet(star->planetIds[i]);
    if (planet && planet->climate != Climate::GasGiant && planet->surveyLevel[raceId] < 6) return star->planetIds[i];
  }
  if (star->planetCount > 0) systems[systemId - 1].explored = 1;
  return 0;
}

bool CRace::HasUnclaimedUnexploredSystem() const {
  return std::any_of(systems, systems + std::min<u32>(systemCount, 300), [](const SystemKnowledge& system) {
    return !system.explored && (system.explorationOrderTurn == 0 || gameState.turn - system.explorationOrderTurn > 10);
  });
}

u32 CRace::FindPlanetToSurvey(u32 tfId) const {
  std::vector<u32> candidates;
  for (u32 planetId = 1; planetId <= pAsh->planetCount; ++planetId) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    const STAR_DEF* star = planet && planet->specialId != Find::None ? FindStar(planet->starId) : nullptr;
    if (!star || planet->specialSurveyProgress[raceId] != 0 || !CanSeePlanetDetails(planetId)) continue;
    if (IsPresentHostile(int(star->sector), int(star->subSector))) continue;
    if (IsSupplied(tfId, *star) && !HasOrder(raceId, Order::Dig, planetId)) candidates.push_back(planetId);
  }
  return candidates.empty() ? 0 : candidates[RandomInt(1, int(candidates.size())) - 1];
}

u32 CRace::FindColonisationTarget(u32 tfId, u32 minWorth) const {
  std::vector<std::pair<u32, u32>> candidates;  // worth, planet
  for (u32 systemId = 1; systemId <= systemCount; ++systemId) {
    const STAR_DEF* star = FindStar(systemId);
    if (!star || !IsSupplied(tfId, *star) || IsPresentHostile(int(star->sector), int(star->subSector))) continue;
    const int owner = GetSystemOwner(-1, systemId);
    if (owner != -1 && owner != raceId) continue;
    for (u32 i = 0; i < star->planetCount; ++i) {
      const u32 planetId = star->planetIds[i];
      const PLANET_DEF* planet = FindPlanet(planetId);
      if (!planet || planet->owner != -1 || !CanSeePlanetDetails(planetId) || !CanLivePlanet(planetId)) continue;
      const u32 worth = GetPlanetWorth(planetId);
      if (worth >= minWorth && !HasOrder(raceId, Order::Colonize, planetId)) candidates.emplace_back(worth, planetId);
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
    if (!IsSupplied(tfId, *star) || IsPresentHostile(int(star->sector), int(star->subSector))) continue;
    const double distance = MapDistance(PositionOf(*ship), CellOrigin({star->sector, star->subSector}));
    if (distance >= bestDistance) continue;
    best = systemId;
    bestDistance = distance;
  }
  return best;
}
