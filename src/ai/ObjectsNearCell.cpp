#include "ai/ObjectsNearCell.h"

#include "fleet/movement/GalaxyGrid.h"
#include "game/objects/SpatialIndex.h"

void QueryObjectsNearCell(int sector, int subSector, float radius, std::vector<u32>& out) {
  out.clear();
  const GalaxyPoint centre = CellCentre({static_cast<u32>(sector), static_cast<u32>(subSector)});
  const float halfWidth = radius * subSectorWidth, halfHeight = radius * subSectorHeight;
  FindObjectsInArea(out, static_cast<float>(centre.x) - halfWidth, static_cast<float>(centre.y) - halfHeight,
                    2 * halfWidth, 2 * halfHeight);
}
