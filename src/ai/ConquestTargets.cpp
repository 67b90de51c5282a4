#include "ai/ConquestTargets.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <span>

#include "app/CAsh.h"
#include "fleet/movement/GalaxyGrid.h"
#include "fleet/selection/RecordFilters.h"
#include "fleet/task_forces/SupplyRange.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/PlanetQueries.h"
#include "race/CRace.h"

namespace {

using Colonies = std::vector<const OBJ_DEF*>;

Colonies FindColonies(int race) {
  Colonies colonies;
  const CRace& owner = *pAsh->races[race];
  for (const u32 planetId : std::span(owner.colonies, owner.colonyCount)) {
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
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
    if (int(taskForce.owner) != race || IsStationary(taskForce.tfType)) continue;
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

// The tests search the galaxy, so only those planets are tested that lie nearest.
ColonyTargetRecord FindNearestPair(Colonies targets, const PlanetFilter& isTarget, Colonies bases,
                                   const PlanetFilter& isBase) {
  const auto drop = [](Colonies& colonies, u32 planetId) {
    std::erase_if(colonies, [planetId](const OBJ_DEF* colony) { return colony->planetId == planetId; });
  };
  for (;;) {
    const ColonyTargetRecord nearest = FindNearestPair(targets, bases);
    if (!nearest.target) return nearest;
    if (!isTarget(nearest.target)) {
      drop(targets, nearest.target);
    } else if (!isBase(nearest.base)) {
      drop(bases, nearest.base);
    } else {
      return nearest;
    }
  }
}

}  // namespace

ColonyTargetRecord ChooseConquestColony(int ownRace, int otherRace) {
  const Colonies targets = FindColoniesInReach(otherRace, ownRace);
  if (targets.empty()) return {};
  const Colonies bases = FindColonies(ownRace);
  const PlanetFilter any = [](u32) { return true; };
  const PlanetFilter isSafe = planet_filters::IsDefendedAtRatio(0.5f);
  const PlanetFilter isOutlying = [&](u32 planetId) {
    return pAsh->races[ownRace]->CheckForAnyAvailableSystems(FindPlanet(planetId)->starId, otherRace);
  };
  // Without a safe base any will do, and without an outlying target one beside the capital.
  for (const PlanetFilter& isBase : {isSafe, any}) {
    for (const PlanetFilter& isTarget : {isOutlying, any}) {
      const ColonyTargetRecord nearest = FindNearestPair(targets, isTarget, bases, isBase);
      if (nearest.target) return nearest;
    }
  }
  return {};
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
