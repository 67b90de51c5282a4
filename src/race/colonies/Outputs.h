#pragma once

#include "data/Records.h"

// The people that count for goods and taxes: large colonies give less for each head.
u32 GetEffectivePopulation(u32 population);

// The owner exterminates a conquered people: they produce nothing.
bool IsUnderExtermination(const PLANET_DEF& planet);
