#pragma once

#include "data/codes/Climate.h"
#include "foundation/Ids.h"

struct PLANET_DEF;

Climate GetPlanetHabitabilityClass(u32 planetId, int race);  // the climate that terraforming leads to
// The same once the planet has that climate.
Climate GetClimateAfter(Climate climate, const PLANET_DEF& planet, int race);
