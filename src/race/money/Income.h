#pragma once

#include "foundation/Ids.h"

i32 GetPlanetUpkeep(u32 planetId);
