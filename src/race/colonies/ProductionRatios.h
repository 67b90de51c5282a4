#pragma once

#include "data/Records.h"

// What a colony's facility of a kind is worth in percent: its level's figure, less when it is damaged, never less than
// without any facility.
f32 GetFacilityFactor(const PLANET_DEF& planet, Facility kind);
