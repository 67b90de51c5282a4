#include "ai/ObjectsNearCell.h"

#include <algorithm>

#include "fleet/movement/GalaxyGrid.h"
#include "game/GameState.h"

NearObjects PeekObjectsNearCell(int sector, int subSector, float radius) {
  const GalaxyPoint centre = CellCentre({u32(sector), u32(subSector)});
  const float halfWidth = radius * subSectorWidth, halfHeight = radius * subSectorHeight;
  const float left = float(centre.x) - halfWidth, top = float(centre.y) - halfHeight;
  NearObjects near = GetObjectGrid().Query(left, top, 2 * halfWidth, 2 * halfHeight);
  // Those that only reach over the left or the upper edge stand in the sub-sector before it.
  const auto others = std::ranges::remove_if(near, [left, top](u32 id) {
    const OBJ_DEF& object = *FindObject(id);
    return float(object.positionX) < left || float(object.positionY) < top;
  });
  near.EndAt(others.begin());
  return near;
}

void QueryObjectsNearCell(int sector, int subSector, float radius, std::vector<u32>& out) {
  NearObjects near = PeekObjectsNearCell(sector, subSector, radius);
  out.assign(near.begin(), near.end());
  std::ranges::sort(out);
}
