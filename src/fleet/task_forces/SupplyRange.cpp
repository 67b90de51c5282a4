#include "fleet/task_forces/SupplyRange.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"

namespace {

constexpr u32 outOfReach = 999999;

bool MaySupply(u32 owner, int planetOwner) {
  if (planetOwner < 0) return false;
  if (owner >= u32(raceSlots) || int(owner) == planetOwner) return true;
  const CRace* race = planetOwner < raceSlots ? pAsh->races[owner] : nullptr;
  if (!race) return false;
  return race->relation[planetOwner] == Relation::Alliance ||
         race->GetAgreementTerms(planetOwner, Agreement::SuppliesAid) > 0;
}

// Discs around the centres, on a map of square sub-sectors. From the discs' upper and lower ends to their middles they
// grow wider.
SupplyRangeMap MarkDiscs(const std::vector<MapPlace>& centres, u32 range) {
  const i32 reach = i32(std::min<u32>(range / subSectorWidth, cellColumns));
  const double squared = double(range) * range / (double(subSectorWidth) * subSectorWidth);
  u64 chords[cellRows] = {}, rows[cellRows] = {};  // a bit for each column
  for (const auto& [column, row] : centres) chords[row] |= u64{1} << column;
  for (i32 dy = reach, half = 0; dy >= 0; --dy) {
    for (; half < reach && (half + 1) * (half + 1) + dy * dy <= squared; ++half) {
      for (u64& chord : chords) chord |= chord << 1 | chord >> 1;
    }
    for (i32 row = 0; row + dy < cellRows; ++row) {
      rows[row] |= chords[row + dy];
      rows[row + dy] |= chords[row];
    }
  }
  SupplyRangeMap map;
  for (std::size_t y = 0; y < cellRows; ++y) {
    for (std::size_t x = 0; x < cellColumns; x += 10) {
      map[y / 10 * 3 + x / 10] |= std::bitset<100>(rows[y] >> x & 0x3ff) << y % 10 * 10;
    }
  }
  return map;
}

void RebuildMap(u32 taskForceId, SupplySources& sources) {
  TaskForceHandle handle(taskForceId);
  if (!handle.record) return;
  // Nobody asks whether a missile is supplied.
  if (handle.record->shipCount == 0 || handle.record->tfType == TaskForceType::Missile) {
    handle.extension->supplyRange = {};
    return;
  }
  const u32 range = quorvex_helpers::GetSupplyRange(taskForceId, false);
  handle.extension->supplyRange = sources.GetRangeMap(handle.record->owner, range);
}

}  // namespace

bool SupplySources::Supplies(u32 planetId, u32 owner) {
  return MaySupply(owner, planetTable[planetId - 1].owner) &&
         (owner >= u32(raceSlots) || !threatened_.Contains(planetId));
}

const std::vector<MapPlace>& SupplySources::GetPlaces(u32 owner) {
  std::optional<std::vector<MapPlace>>& places = places_[std::min<u32>(owner, maxOwners - 1)];
  if (places) return *places;
  places.emplace();
  bool refuses[raceSlots];
  for (int race = 0; race < raceSlots; ++race) refuses[race] = !MaySupply(owner, race);
  u32 lastStar = 0;  // the planets of a star stand in a row and reach equally far
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    const int planetOwner = planetTable[id - 1].owner;
    if (planetOwner < 0 || (planetOwner < raceSlots && refuses[planetOwner])) continue;
    const u32 star = planetTable[id - 1].starId;
    if (star == lastStar || !Supplies(id, owner)) continue;
    const GalaxyCell cell = CellOfStar(star);
    if (!cell.IsValid()) continue;
    places->push_back({i32(CellColumn(cell)), i32(CellRow(cell))});
    lastStar = star;
  }
  return *places;
}

u32 SupplySources::GetDistance(u32 owner, GalaxyCell from) {
  const std::vector<MapPlace>& places = GetPlaces(owner);
  if (places.empty()) return outOfReach;
  i32 least = cellColumns * cellColumns * 2;
  for (const auto& [column, row] : places) {
    const i32 dx = column - i32(CellColumn(from)), dy = row - i32(CellRow(from));
    least = std::min(least, dx * dx + dy * dy);
  }
  return u32(subSectorWidth * std::sqrt(least));
}

const SupplyRangeMap& SupplySources::GetRangeMap(u32 owner, u32 range) {
  const auto [entry, isNew] = maps_.try_emplace({owner, range});
  if (isNew) entry->second = MarkDiscs(GetPlaces(owner), range);
  return entry->second;
}

void TaskForceHandle::RebuildSupplyRangeMap() {
  SupplySources sources;
  RebuildMap(tfId, sources);
}

void RebuildSupplyRangeMaps(std::optional<u32> owner) {
  SupplySources sources;
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    if (!owner || taskForceTable[id - 1].owner == *owner) RebuildMap(id, sources);
  }
}
