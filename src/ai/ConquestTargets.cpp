#include "ai/ConquestTargets.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

#include "app/CAsh.h"
#include "fleet/selection/RecordFilters.h"
#include "fleet/task_forces/SupplyRange.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

namespace {

using Colonies = std::vector<const OBJ_DEF*>;

Colonies FindColonies(int race) {
  Colonies colonies;
  for (const u32 planetId : ColoniesOf(*pAsh->races[race])) {
    if (const OBJ_DEF* object = FindPlanetObject(planetId)) colonies.push_back(object);
  }
  return colonies;
}

f32 DistanceBetween(const OBJ_DEF& a, const OBJ_DEF& b) {
  return f32(MapDistance(PositionOf(a), PositionOf(b)));
}

// Where its warships are in supply.
SupplyRangeMap FindReach(int race) {
  SupplyRangeMap reach;
  for (const u32 id : TaskForcesOf(race)) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    if (IsStationary(taskForce.tfType)) continue;
    const OBJ_DEF* lead = FindLiveObject(taskForce.ships[0]);
    if (!lead || !IsShipClass(lead->shipType) || lead->designSlot == DesignBranch::Exploration) continue;
    const SupplyRangeMap& range = GetTaskForceExtension(id).supplyRange;
    for (std::size_t sector = 0; sector < reach.size(); ++sector) reach[sector] |= range[sector];
  }
  return reach;
}

Colonies FindColoniesInReach(int otherRace, int ownRace) {
  Colonies colonies = FindColonies(otherRace);
  const SupplyRangeMap reach = FindReach(ownRace);
  std::erase_if(colonies, [&reach](const OBJ_DEF* colony) {
    const int cell = GetCellIndex(colony->sector, colony->subSector);
    return cell < 0 || !reach[std::size_t(cell / 100)][std::size_t(cell % 100)];
  });
  return colonies;
}

ColonyTargetRecord FindNearestPair(const Colonies& targets, const Colonies& bases) {
  ColonyTargetRecord nearest{0, 0, std::numeric_limits<f32>::max()};
  for (const OBJ_DEF* target : targets) {
    for (const OBJ_DEF* base : bases) {
      if (f32(std::abs(target->positionX - base->positionX)) >= nearest.distance) continue;
      const f32 distance = DistanceBetween(*target, *base);
      if (distance < nearest.distance) nearest = {target->planetId, base->planetId, distance};
    }
  }
  return nearest;
}

}  // namespace

ColonyTargetRecord ChooseConquestColony(int ownRace, int otherRace) {
  Colonies targets = FindColoniesInReach(otherRace, ownRace);
  const auto isBesideCapital = [&](const OBJ_DEF* colony) {
    return !pAsh->races[ownRace]->CheckForAnyAvailableSystems(FindPlanet(colony->planetId)->starId, otherRace);
  };
  if (!std::ranges::all_of(targets, isBesideCapital)) std::erase_if(targets, isBesideCapital);

  // Whether a base is safe takes a search of the galaxy, so only those are asked that lie nearest.
  const auto isSafe = planet_filters::IsDefendedAtRatio(0.5f);
  const Colonies all = FindColonies(ownRace);
  for (Colonies bases = all; !targets.empty() && !bases.empty();) {
    const ColonyTargetRecord nearest = FindNearestPair(targets, bases);
    if (isSafe(nearest.base)) return nearest;
    std::erase_if(bases, [&nearest](const OBJ_DEF* base) { return base->planetId == nearest.base; });
  }
  return FindNearestPair(targets, all);
}

std::vector<ColonyTargetRecord> FindColoniesOnTheWay(int otherRace, u32 base, u32 target) {
  std::vector<ColonyTargetRecord> records;
  const OBJ_DEF *start = FindPlanetObject(base), *end = FindPlanetObject(target);
  if (!start || !end) return records;
  const f32 whole = DistanceBetween(*start, *end);
  for (const OBJ_DEF* colony : FindColonies(otherRace)) {
    const f32 way = DistanceBetween(*colony, *start);
    if (way <= whole && DistanceBetween(*colony, *end) < whole) records.push_back({colony->planetId, base, way});
  }
  std::ranges::stable_sort(records, {}, &ColonyTargetRecord::distance);
  return records;
}
