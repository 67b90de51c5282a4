#include "galaxy/CellFactors.h"

#include <algorithm>

#include "app/CAsh.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"

namespace {

StarType StarTypeAt(u32 sector, u32 subSector) {
  const STAR_DEF* star = FindStar(quorvex_helpers::GetSystemInSubSector(sector, subSector));
  return star ? star->starType : StarType::None;
}

}  // namespace

bool IsSlowingCell(u32 sector, u32 subSector) {
  const int cell = GetCellIndex(sector, subSector);
  return cell >= 0 && pAsh->nebulaCellFlags[cell];
}

u32 CAsh::GetCellCommunicationPercent(u32 sector, u32 subSector) {
  const StarType type = StarTypeAt(sector, subSector);
  return type == StarType::BlackHole ? 75 : type == StarType::NeutronStar ? 50 : 100;
}

u32 CAsh::GetCellMovementPercent(u32 sector, u32 subSector) {
  return StarTypeAt(sector, subSector) == StarType::BlackHole ? 50 : 100;
}

u32 CAsh::GetCellSensorPercent(u32 sector, u32 subSector) {
  const StarType type = StarTypeAt(sector, subSector);
  const u32 percent = type == StarType::BlackHole ? 75 : type == StarType::NeutronStar ? 50 : 100;
  return IsSlowingCell(sector, subSector) ? std::min(percent, 50u) : percent;
}
