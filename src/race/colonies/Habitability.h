#pragma once

#include "data/codes/Climate.h"
#include "foundation/Ids.h"

Climate GetPlanetHabitabilityClass(u32 planetId, int race);  // the climate that terraforming leads to
