// A planet's weapons, which sit in the object that stands for it. Kind 0 is the missile defence, 1 the beam defence.
#pragma once

#include "data/Records.h"

namespace quorvex_helpers {

void RefitPlanetDefences(u32 planetId, int race, int defenceKind);
void UpgradePlanetDefences(u32 planetId, int race);
bool ArePlanetDefencesOutdated(u32 planetId, int race = -1);  // -1: the owner

}  // namespace quorvex_helpers
