// Fighter squadrons and their carriers. Recalling them is an order of their race.
#pragma once

#include "data/Records.h"

// The squadron goes aboard its carrier and is no object any more. One whose carrier is gone goes idle.
void LandSquadron(u32 squadronId);

// At the year's end all but those that fight go aboard: no fighter is fast enough to follow a carrier that flies on.
void LandIdleSquadrons();

// They fly on without a carrier, to the end of the turn.
void ReleaseSquadrons(OBJ_DEF& carrier);
