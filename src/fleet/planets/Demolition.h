// Pulling a colony's buildings down. Half the price of an undamaged level comes back.
#pragma once

#include "data/codes/Building.h"

// A facility or a defence loses one level, an orbital all. True: it was the settlement, and the colony is abandoned.
bool DestroyBuildingLevel(u32 planetId, Building kind);
