// What becomes of a planet, and of the soldiers on it, when a ground battle is over.
#pragma once

#include <span>

#include "data/Records.h"

void ResolveInvasion();
// Shares out what is left of a side by what each race brought; the last of the list takes the rest.
void ShareSurvivors(i32 survivors, std::span<const u32> races, u32 (&troopsByRace)[raceSlots]);
