#pragma once

#include "data/Records.h"

// 1 to 4 by size for an armed design, else 0.
int GetDesignCommandPoints(const SHIP_DESIGN& design);
