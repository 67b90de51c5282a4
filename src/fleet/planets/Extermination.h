#pragma once

#include "foundation/Ids.h"

class CRace;

// When nobody is left of a people that is exterminated. True when the race gave the planet up.
bool SettleExtermination(CRace& race, u32 planetId);
