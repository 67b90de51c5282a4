// What a technology takes of a ship design: space, power and money.
#pragma once

#include "data/Records.h"

// The space, power and cost of a technology in a ship design; 0 for what cannot be built in. With askUses they answer 1
// or 0: does this technology's figure grow with the hull. count 0 means the race's level.
u32 GetTechSpace(Technology technology, ShipType hullClass, int race, int count, float reduction);
u32 GetTechPower(Technology technology, u32 percent, Mount mount = Mount::Regular, bool askUses = false, u32 count = 1);
u32 GetTechCost(Technology technology, ShipType hullClass, bool askUses = false);
