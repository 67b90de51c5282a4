// What a colony builds in a year.
#pragma once

#include "foundation/Ids.h"

class CRace;

void BuildColony(CRace& race, u32 planetId, f32 workRatio, i32 shipRatio);
