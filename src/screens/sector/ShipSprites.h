// Pictures of single ships in the sector view, for the rules that move them.
#pragma once

#include "foundation/Ids.h"

// Draws the object shifted by view pixels from where it stands. A jump progress above 0 and below 1 fades it into
// hyperspace. False when there is no picture for it.
bool DrawMovingShip(u32 shipId, i32 offsetX, i32 offsetY, float jumpProgress, bool thrust);
