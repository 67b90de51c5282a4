// What becomes of a planet, and of the soldiers on it, when a ground battle is over.
#pragma once

#include "foundation/Ids.h"

void ResolveInvasion();
void GivePlanetTo(u32 planetId, int race);  // with the object that stands for it
