#pragma once

#include "foundation/Ids.h"

struct PLANET_DEF;

i32 GetPlanetUpkeep(u32 planetId);

// What a year of terraforming costs, and what the planet pays for it this year.
i32 TerraformingPrice(const PLANET_DEF& planet);
i32 TerraformingCost(const PLANET_DEF& planet);
