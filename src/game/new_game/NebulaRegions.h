// Where the nebulae of the three galaxy layouts lie.
#pragma once

#include <vector>

#include "foundation/Ids.h"

enum NebulaColour : i32 { BlueNebula, RedNebula, PurpleNebula, GreenNebula };

struct NebulaRegion {
  i32 sector, firstSubSector, lastSubSector;
  i32 kind;  // 1..4
  i32 colour;
};

// The order of the regions is fixed: saves keep their index.
std::vector<std::vector<NebulaRegion>> MakeNebulaLayouts();
