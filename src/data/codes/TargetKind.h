// What the id beside it names, in an order, an action or a shot. Saved as it stands.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class TargetKind : u32 {
  None,
  Star,
  Planet,
  Object,
  RallyPoint = 7,  // the planet at which a computer race's task force gathers for a need
  Place = 50,      // a sub-sector; there is no id
  Orbit = 52       // an orbit of a sub-sector
};
