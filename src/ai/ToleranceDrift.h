// How tolerance between races moves by itself: with their tastes, their grievances and their common enemies.
#pragma once

void DriftTolerance(int race, int otherRace);
