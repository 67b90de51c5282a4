// Words about a planet that several screens use.
#pragma once

#include <string>

#include "foundation/Ids.h"

class CRace;
struct PLANET_DEF;

// What earlier peoples have left there, and whether somebody has dug for it.
std::string DescribeSite(const PLANET_DEF& planet);

// As many of the race as its capacity tells can live there only once it has been terraformed.
bool IsCapacityOfTerraforming(const CRace& race, u32 planetId);
