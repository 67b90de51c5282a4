// Cheap stand-ins for MapDistance, for who asks about thousands of pairs. None of them decides otherwise than it would.
#pragma once

#include <cmath>

#include "fleet/movement/GalaxyGrid.h"

inline double SquaredMapDistance(GalaxyPoint a, GalaxyPoint b) {
  const double dx = double(b.x) - a.x, dy = (double(b.y) - a.y) * (1 / mapAspect);
  return dx * dx + dy * dy;
}

// True only where MapDistance is more than that.
inline bool IsSurelyFarther(GalaxyPoint a, GalaxyPoint b, double distance) {
  return SquaredMapDistance(a, b) > (distance + 1) * (distance + 1);
}

// Far more than the root of SquaredMapDistance can differ from MapDistance, or an amount reckoned from the one from
// that reckoned from the other.
constexpr double distanceDoubt = 1e-4;

// MapDistance without its fraction.
inline i64 WholeMapDistance(GalaxyPoint a, GalaxyPoint b) {
  const double rough = std::sqrt(SquaredMapDistance(a, b));
  return i64(i64(rough - distanceDoubt) == i64(rough + distanceDoubt) ? rough : MapDistance(a, b));
}
