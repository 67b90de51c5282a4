// How tolerance between races moves by itself: with their tastes, their grievances and their common enemies.
#pragma once

#include "data/codes/Relation.h"

void DriftTolerance(int race, int otherRace);
