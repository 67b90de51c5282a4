// Questions about planets and systems that concern races but no particular one of them, or one given by number.
#pragma once

#include "data/Records.h"

// The race when it owns a planet there, else -1. For race -1: the one owner, -1 none, -2 several.
int GetSystemOwner(int race, u32 systemId);
float GetPlanetValue(u32 planetId);
void AddPlanetAttacker(PLANET_DEF& planet, u32 objectId);
