#pragma once

#include "foundation/Ids.h"

// A new task force of one ship; 0 when the table is full. The caller writes the ship's own taskForceId.
u32 CreateTaskforce(u32 shipId, u32 homePlanet);
