// How dirty a colony becomes.
#pragma once

#include "foundation/Ids.h"

class CRace;

// Above the first two it harms people, and badly; at the last a planet turns toxic.
constexpr u32 harmlessPollution = 99999, heavyPollution = 999999, mostPollution = 9999999;

// At the end of the coming year, as the colony is run now.
u32 GetComingPollution(const CRace& race, u32 planetId);

// Adds what the colony makes in a year, or takes off what it cleans away.
void AccumulatePollution(CRace& race, u32 planetId);
