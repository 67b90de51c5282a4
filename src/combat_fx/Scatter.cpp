#include "combat_fx/Scatter.h"

#include <cmath>

const std::array<Vector2, 360> degreeTable = [] {
  std::array<Vector2, 360> table;
  for (std::size_t degree = 0; degree < table.size(); ++degree) {
    const float angle = float(degree) * radiansPerDegree;
    table[degree] = {std::cos(angle), std::sin(angle)};
  }
  return table;
}();
