// Accidents at the building sites, of which the player is told.
#pragma once

#include "foundation/Ids.h"

// One accident a race's update, and one in ten turns at most. Both live as long as the program.
extern u32 lastAccidentTurn;
extern bool accidentThisTurn;
