// Fighter squadrons and their carriers. Recalling them is an order of their race.
#pragma once

#include "foundation/Ids.h"

// The squadron goes aboard its carrier and is no object any more. One whose carrier is gone goes idle.
void LandSquadron(u32 squadronId);
