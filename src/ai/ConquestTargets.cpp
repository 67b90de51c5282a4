#include "ai/ConquestTargets.h"

#include <algorithm>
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

std::span<const u32> ColoniesOf(int race) {
  const CRace& owner = *pAsh->races[race];
  return {owner.colonies, owner.colonyCount};
}

f32 SquaredDistance(GalaxyPoint a, GalaxyPoint b) {
  const f32 distance = f32(MapDistance(a, b));
  return distance * distance;
}

void SortByDistance(std::vector<ColonyTargetRecord>& records) {
  std::ranges::stable_sort(records, {}, &ColonyTargetRecord::distance);
}

struct Base {
  u32 planetId;
  GalaxyPoint place;
};

std::vector<Base> FindBases(int race) {
  std::vector<Base> colonies, safe;
  for (const u32 planetId : ColoniesOf(race)) {
    if (const OBJ_DEF* object = FindPlanetObject(planetId)) colonies.push_back({planetId, PositionOf(*object)});
  }
  const auto isSafe = planet_filters::IsDefendedAtRatio(0.5f);
  std::ranges::copy_if(colonies, std::back_inserter(safe), isSafe, &Base::planetId);
  return safe.empty() ? colonies : safe;
}

// Where its warships are in supply.
SupplyRangeMap FindReach(int race) {
  SupplyRangeMap reach;
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
    const OBJ_DEF* lead = int(taskForce.owner) == race ? FindLiveObject(taskForce.ships[0]) : nullptr;
    if (!lead || !IsShipClass(lead->shipType) || lead->designSlot == DesignBranch::Exploration) continue;
    const SupplyRangeMap& range = GetTaskForceExtension(id).supplyRange;
    for (std::size_t sector = 0; sector < reach.size(); ++sector) reach[sector] |= range[sector];
  }
  return reach;
}

}  // namespace

std::vector<ColonyTargetRecord> FindColonyTargets(int otherRace, int ownRace) {
  std::vector<const OBJ_DEF*> colonies;
  const SupplyRangeMap reach = FindReach(ownRace);
  for (const u32 planetId : ColoniesOf(otherRace)) {
    const OBJ_DEF* object = FindPlanetObject(planetId);
    const int cell = object ? GetCellIndex(object->sector, object->subSector) : -1;
    if (cell >= 0 && reach[std::size_t(cell / 100)][std::size_t(cell % 100)]) colonies.push_back(object);
  }
  std::vector<ColonyTargetRecord> records;
  if (colonies.empty()) return records;
  const std::vector<Base> bases = FindBases(ownRace);
  for (const OBJ_DEF* colony : colonies) {
    ColonyTargetRecord nearest;
    for (const auto& [base, place] : bases) {
      const f32 distance = SquaredDistance(PositionOf(*colony), place);
      if (!nearest.target || distance < nearest.distance) nearest = {colony->planetId, base, distance};
    }
    if (nearest.target) records.push_back(nearest);
  }
  SortByDistance(records);
  return records;
}

ColonyTargetRecord ChooseConquestColony(int ownRace, int otherRace) {
  const std::vector<ColonyTargetRecord> records = FindColonyTargets(otherRace, ownRace);
  const CRace& own = *pAsh->races[ownRace];
  const auto outlying = std::ranges::find_if(records, [&](const ColonyTargetRecord& record) {
    return own.CheckForAnyAvailableSystems(FindPlanet(record.target)->starId, otherRace);
  });
  if (outlying != records.end()) return *outlying;
  return records.empty() ? ColonyTargetRecord{} : records.front();
}

std::vector<ColonyTargetRecord> FindColoniesOnTheWay(int otherRace, u32 base, u32 target) {
  std::vector<ColonyTargetRecord> records;
  const OBJ_DEF *start = FindPlanetObject(base), *end = FindPlanetObject(target);
  if (!start || !end) return records;
  const GalaxyPoint from = PositionOf(*start), to = PositionOf(*end);
  const f32 whole = SquaredDistance(from, to);
  for (const u32 planetId : ColoniesOf(otherRace)) {
    const OBJ_DEF* object = FindPlanetObject(planetId);
    if (!object) continue;
    const f32 way = SquaredDistance(PositionOf(*object), from);
    if (way <= whole && SquaredDistance(PositionOf(*object), to) < whole) records.push_back({planetId, base, way});
  }
  SortByDistance(records);
  return records;
}
