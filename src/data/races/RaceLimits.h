// What a race's definition may hold. Templates and saves pass the same gate, so a game that starts also loads.
#pragma once

#include "data/Records.h"

constexpr i32 highestSavedLevel = 99;  // of a technology or a ship's part

// A code that names nothing becomes the first of its family, such an ability an empty slot. A figure is cut to what the
// rules can reckon with. True when there was something to mend.
bool MendRaceDetails(RACE& race);
