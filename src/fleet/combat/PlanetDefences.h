// A planet's weapons, which sit in the object that stands for it.
#pragma once

#include "data/Records.h"

namespace quorvex_helpers {

void RefitPlanetDefences(u32 planetId, int race, Defence defence);
void UpgradePlanetDefences(u32 planetId, int race);
bool ArePlanetDefencesOutdated(u32 planetId, int race = -1);  // -1: the owner

}  // namespace quorvex_helpers

// Whether the race has a better weapon than one that a planet's object carries.
bool AreDefencesOutdated(const OBJ_DEF& object, int race);
// Which of the first two weapon slots of a planet's object belongs to that defence.
int GetDefenceSlot(const OBJ_DEF& object, Defence defence);
