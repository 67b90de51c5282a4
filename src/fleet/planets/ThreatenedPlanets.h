#pragma once

#include <optional>
#include <vector>

#include "foundation/Ids.h"

// Which planets lie undefended with somebody hostile near. It looks at each planet once and remembers the answer: make
// one for a pass in which nothing moves, and keep none.
class ThreatenedPlanets {
 public:
  bool Contains(u32 planetId);

 private:
  std::vector<std::optional<bool>> answers_;  // by planet id
};
