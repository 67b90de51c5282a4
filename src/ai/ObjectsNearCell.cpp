#include "ai/ObjectsNearCell.h"

#include <algorithm>

#include "fleet/movement/GalaxyGrid.h"
#include "game/objects/ObjectGrid.h"

std::span<u32> PeekObjectsNearCell(int sector, int subSector, float radius) {
  const GalaxyPoint centre = CellCentre({static_cast<u32>(sector), static_cast<u32>(subSector)});
  const float halfWidth = radius * subSectorWidth, halfHeight = radius * subSectorHeight;
  return GetObjectGrid().Query(static_cast<float>(centre.x) - halfWidth, static_cast<float>(centre.y) - halfHeight,
                               2 * halfWidth, 2 * halfHeight);
}

void QueryObjectsNearCell(int sector, int subSector, float radius, std::vector<u32>& out) {
  const std::span<u32> near = PeekObjectsNearCell(sector, subSector, radius);
  out.assign(near.begin(), near.end());
  std::ranges::sort(out);
}
