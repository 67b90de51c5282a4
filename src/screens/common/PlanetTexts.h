// Words about a planet that several screens use.
#pragma once

#include <string>

#include "foundation/Ids.h"

class CRace;
struct PLANET_DEF;

// What earlier peoples have left there, and whether somebody has dug for it.
std::string DescribeSite(const PLANET_DEF& planet);

// Whether the race's crops would grow there without a farm.
const char* DescribeSoil(const CRace& race, const PLANET_DEF& planet);

// How many of the race can live there in the end, and whether only once it has been terraformed.
u32 GetCapacityInTheEnd(const CRace& race, u32 planetId);  // in thousands
std::string DescribeCapacity(const CRace& race, u32 planetId);
bool IsCapacityOfTerraforming(const CRace& race, u32 planetId);
