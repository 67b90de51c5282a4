// Which ways through hyperspace a race may use.
#pragma once

#include "foundation/Ids.h"

// The first planet of the system with a stargate that the race may use, 0 none.
u32 FindFriendlyStargatePlanet(u32 starId, int race);
// The system at the other end of this one's link, 0 when there is none or the race doesn't know this system.
u32 FindLinkedStar(u32 starId, int race);
