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

f32 SquaredDistance(const OBJ_DEF& a, const OBJ_DEF& b) {
  const f32 distance = f32(MapDistance(PositionOf(a), PositionOf(b)));
  return distance * distance;
}

void SortByDistance(std::vector<ColonyTargetRecord>& records) {
  std::ranges::stable_sort(records, {}, &ColonyTargetRecord::distance);
}

std::vector<u32> FindBases(int race) {
  std::vector<u32> colonies(ColoniesOf(race).begin(), ColoniesOf(race).end());
  std::erase_if(colonies, [](u32 planetId) { return !FindPlanetObject(planetId); });
  std::vector<u32> safe;
  std::ranges::copy_if(colonies, std::back_inserter(safe), planet_filters::IsDefendedAtRatio(0.5f));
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
  std::vector<ColonyTargetRecord> records;
  const std::vector<u32> bases = FindBases(ownRace);
  const SupplyRangeMap reach = FindReach(ownRace);
  for (const u32 planetId : ColoniesOf(otherRace)) {
    const OBJ_DEF* object = FindPlanetObject(planetId);
    if (!object || bases.empty()) continue;
    const int cell = GetCellIndex(object->sector, object->subSector);
    if (cell < 0 || !reach[std::size_t(cell / 100)][std::size_t(cell % 100)]) continue;
    ColonyTargetRecord nearest;
    for (const u32 base : bases) {
      const f32 distance = SquaredDistance(*object, *FindPlanetObject(base));
      if (!nearest.target || distance < nearest.distance) nearest = {planetId, base, distance};
    }
    records.push_back(nearest);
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
  const f32 whole = SquaredDistance(*start, *end);
  for (const u32 planetId : ColoniesOf(otherRace)) {
    const OBJ_DEF* object = FindPlanetObject(planetId);
    if (!object) continue;
    const f32 way = SquaredDistance(*object, *start);
    if (way <= whole && SquaredDistance(*object, *end) < whole) records.push_back({planetId, base, way});
  }
  SortByDistance(records);
  return records;
}
