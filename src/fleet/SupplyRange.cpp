#include "fleet/SupplyRange.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "fleet/TaskForceHandle.h"
#include "fleet/TaskForces.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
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

// On a map of square sub-sectors.
void MarkDisc(SupplyRangeMap& map, GalaxyCell centre, u32 range) {
  const i32 column = i32(CellColumn(centre)), row = i32(CellRow(centre));
  const i32 reach = i32(std::min<u32>(range / subSectorWidth, cellColumns));
  const double squared = double(range) * range / (double(subSectorWidth) * subSectorWidth);
  for (i32 y = std::max(0, row - reach); y <= std::min(cellRows - 1, row + reach); ++y) {
    for (i32 x = std::max(0, column - reach); x <= std::min(cellColumns - 1, column + reach); ++x) {
      if ((x - column) * (x - column) + (y - row) * (y - row) > squared) continue;
      map[std::size_t(y / 10 * 3 + x / 10)].set(std::size_t(y % 10 * 10 + x % 10));
    }
  }
}

void RebuildMap(u32 taskForceId, SupplySources& sources) {
  TaskForceHandle handle(taskForceId);
  if (!handle.record) return;
  if (handle.record->shipCount == 0) {
    handle.extension->supplyRange = {};
    return;
  }
  const u32 range = quorvex_helpers::GetTaskForceStrength(taskForceId, false);
  handle.extension->supplyRange = sources.GetRangeMap(handle.record->owner, range);
}

}  // namespace

bool SupplySources::IsThreatened(u32 planetId) {
  if (threatened_.empty()) threatened_.resize(pAsh->planetCount + 1);
  std::optional<bool>& answer = threatened_[planetId];
  if (!answer) answer = quorvex_helpers::FindThreatsToPlanet(planetId) != 0;
  return *answer;
}

bool SupplySources::Supplies(u32 planetId, u32 owner) {
  return MaySupply(owner, planetTable[planetId - 1].owner) && (owner >= u32(raceSlots) || !IsThreatened(planetId));
}

const std::vector<GalaxyCell>& SupplySources::GetCells(u32 owner) {
  std::optional<std::vector<GalaxyCell>>& cells = cells_[std::min<u32>(owner, maxOwners - 1)];
  if (cells) return *cells;
  cells.emplace();
  u32 lastStar = 0;  // the planets of a star stand in a row and reach equally far
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    const u32 star = planetTable[id - 1].starId;
    if (star == lastStar || !Supplies(id, owner)) continue;
    const GalaxyCell cell = CellOfStar(star);
    if (!cell.IsValid()) continue;
    cells->push_back(cell);
    lastStar = star;
  }
  return *cells;
}

u32 SupplySources::GetDistance(u32 owner, GalaxyCell from) {
  double least = double(outOfReach) * outOfReach;
  const GalaxyPoint start = CellOrigin(from);
  for (const GalaxyCell cell : GetCells(owner)) {
    const GalaxyPoint point = CellOrigin(cell);
    const double dx = point.x - start.x, dy = (point.y - start.y) / mapAspect;
    least = std::min(least, dx * dx + dy * dy);
  }
  return u32(std::sqrt(least));
}

const SupplyRangeMap& SupplySources::GetRangeMap(u32 owner, u32 range) {
  const auto [entry, isNew] = maps_.try_emplace({owner, range});
  if (isNew) {
    for (const GalaxyCell cell : GetCells(owner)) MarkDisc(entry->second, cell, range);
  }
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
