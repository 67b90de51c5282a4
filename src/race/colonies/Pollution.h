// How dirty a colony becomes.
#pragma once

#include "foundation/Ids.h"

class CRace;

// A year's pollution is added, and what the planet cleans away taken off.
void AccumulatePollution(CRace& race, u32 planetId);
