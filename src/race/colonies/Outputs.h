#pragma once

#include "data/Records.h"

class CRace;

// The people that count for goods and taxes: large colonies give less for each head.
u32 GetEffectivePopulation(u32 population);

// The owner exterminates a conquered people: they produce nothing.
bool IsUnderExtermination(const PLANET_DEF& planet);

// Who works and as what in the coming year. It depends on how the colony is run.
void AssignWorkforce(const CRace& race, u32 planetId);
