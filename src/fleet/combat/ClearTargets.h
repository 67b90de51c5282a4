// The end of a fight whose cause is gone.
#pragma once

#include "foundation/Ids.h"

// For an object that changes hands: whoever fires at it chooses anew, as he may be a friend of the one who has it now.
void CallOffAttackers(u32 objectId);
// The race's ships leave the other one's alone, and what they have fired at those is forgotten.
void EndFightsWith(int race, int other);
