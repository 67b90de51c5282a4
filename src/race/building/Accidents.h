#pragma once

#include "foundation/Ids.h"

// The year of the last accident at a building site. There is one in ten years at most.
extern u32 lastAccidentTurn;
