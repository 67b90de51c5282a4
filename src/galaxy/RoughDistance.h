// Map distances without their roots, for who asks about thousands of pairs.
#pragma once

#include "galaxy/GalaxyGrid.h"

inline double SquaredMapDistance(GalaxyPoint a, GalaxyPoint b) {
  const double dx = double(b.x) - a.x, dy = (double(b.y) - a.y) / mapAspect;
  return dx * dx + dy * dy;
}

// True only where MapDistance is more than that.
inline bool IsSurelyFarther(GalaxyPoint a, GalaxyPoint b, double distance) {
  return SquaredMapDistance(a, b) > (distance + 1) * (distance + 1);
}
