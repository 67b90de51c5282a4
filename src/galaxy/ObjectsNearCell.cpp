#include "galaxy/ObjectsNearCell.h"

#include <algorithm>

#include "galaxy/GalaxyGrid.h"

NearObjects PeekObjectsNearCell(int sector, int subSector, float radius) {
  const GalaxyPoint centre = CellCentre({u32(sector), u32(subSector)});
  const float halfWidth = radius * subSectorWidth, halfHeight = radius * subSectorHeight;
  return GetObjectGrid().QueryCorners(float(centre.x) - halfWidth, float(centre.y) - halfHeight, 2 * halfWidth,
                                      2 * halfHeight);
}

void QueryObjectsNearCell(int sector, int subSector, float radius, std::vector<u32>& out) {
  NearObjects near = PeekObjectsNearCell(sector, subSector, radius);
  out.assign(near.begin(), near.end());
  std::ranges::sort(out);
}
