// The frames and buttons of the bar at the bottom, and the controls of the whole combat at the top right. What stands
// in the frames is drawn by panels/.
#pragma once

#include "screens/sector/SectorSpace.h"

void SectorDrawControls(const SectorPointer& pointer);
