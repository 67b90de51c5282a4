// From the sector view to the galaxy.
#pragma once

#include "galaxy/GalaxyGrid.h"
#include "galaxy/SectorState.h"

// The galaxy unit under a point of the view. What a wide zoom shows left of the view's corner and above it has negative
// points.
inline GalaxyPoint GetUnitUnder(i32 x, i32 y) {
  const auto toUnits = [](i32 pixels) {
    return (pixels < 0 ? pixels - viewPixelsPerUnit + 1 : pixels) / viewPixelsPerUnit;
  };
  return {sectorState.scrollX + toUnits(x), sectorState.scrollY + toUnits(y)};
}
