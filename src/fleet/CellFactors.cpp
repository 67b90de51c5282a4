#include "fleet/CellFactors.h"

#include <algorithm>

#include "app/CAsh.h"
#include "game/GameState.h"
#include "game/Places.h"

namespace {

constexpr u32 blackHole = 8, neutronStar = 9;

u32 StarTypeAt(u32 sector, u32 subSector) {
  const STAR_DEF* star = FindStar(quorvex_helpers::GetSystemInSubSector(sector, subSector));
  return star ? star->starType : 0;
}

}  // namespace

bool IsSlowingCell(u32 sector, u32 subSector) {
  const int cell = GetCellIndex(sector, subSector);
  return cell >= 0 && pAsh->nebulaCellFlags[cell];
}

u32 CAsh::GetCellCommunicationPercent(u32 sector, u32 subSector) {
  const u32 type = StarTypeAt(sector, subSector);
  return type == blackHole ? 75 : type == neutronStar ? 50 : 100;
}

u32 CAsh::GetCellMovementPercent(u32 sector, u32 subSector) {
  return StarTypeAt(sector, subSector) == blackHole ? 50 : 100;
}

u32 CAsh::GetCellSensorPercent(u32 sector, u32 subSector) {
  const u32 type = StarTypeAt(sector, subSector);
  const u32 percent = type == blackHole ? 75 : type == neutronStar ? 50 : 100;
  return IsSlowingCell(sector, subSector) ? std::min(percent, 50u) : percent;
}
