// What a people can be good at. Templates and the prices of race customisation know the aptitudes by these names.
#pragma once

#include "data/Records.h"

struct Aptitude {
  const char* name;
  u32 RACE::*value;
};

inline constexpr Aptitude aptitudes[] = {{"Farming", &RACE::farmingAptitude},
                                         {"Industry", &RACE::industryAptitude},
                                         {"Trade", &RACE::tradeAptitude},
                                         {"Research", &RACE::researchAptitude},
                                         {"BoardingCombat", &RACE::boardingCombat},
                                         {"GroundCombat", &RACE::groundCombat},
                                         {"Morale", &RACE::morale},
                                         {"Finance", &RACE::finance},
                                         {"ShipAttack", &RACE::shipAttack},
                                         {"ShipDefense", &RACE::shipDefense}};
