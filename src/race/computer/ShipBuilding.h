#pragma once

#include "data/Records.h"

const SHIP_DESIGN& GetRaceDesign(int race, ShipType type, DesignBranch slot);
// 1 to 4 by size for an armed design, else 0.
int GetDesignCommandPoints(const SHIP_DESIGN& design);
