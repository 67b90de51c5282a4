#pragma once

#include "data/Records.h"

class CAsh;

// One of the nine worlds of the solar home system, as long as nobody has changed its climate.
bool IsSolarWorld(const PLANET_DEF& planet);
void ReleaseBuildingPictures(CAsh& game);
