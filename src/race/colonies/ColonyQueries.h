// Questions about planets and systems that concern races but no particular one of them, or one given by number.
#pragma once

#include "data/Records.h"

class CRace;

// The race when it owns a planet there, else -1. For race -1: the one owner, -1 none, -2 several.
int GetSystemOwner(int race, u32 systemId);
Climate GetPlanetHabitabilityClass(u32 planetId, int race);  // the climate that terraforming leads to
float GetPlanetValue(u32 planetId);
void AddPlanetAttacker(PLANET_DEF& planet, u32 objectId);

// Growth and workforce limit of people of that home climate, percent.
int GetClimateGrowth(Climate homeClimate, Climate climate);

// The planet where the task force should be repaired, refitted or rearmed, or take on troops; 0 none.
u32 CheckIfOrderToDock(CRace& race, u32 tfId);
u32 CheckIfOrderToResupplySoldiers(CRace& race, u32 tfId);
