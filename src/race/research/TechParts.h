// What a technology takes of a ship design: space, power and money.
#pragma once

#include "data/Records.h"

// Whether a figure of the technology's record is a share of what the hull has; fixed ones are the same in every hull.
bool GrowsWithHull(Technology technology, bool fixed);

// The space, power and cost of a technology in a ship design; 0 for what cannot be built in. For the space, count 0
// means the race's level.
u32 GetTechSpace(Technology technology, ShipType hullClass, int race, int count, float reduction);
u32 GetTechPower(Technology technology, u32 percent, Mount mount = Mount::Regular, u32 count = 1);
u32 GetTechCost(Technology technology, ShipType hullClass);
