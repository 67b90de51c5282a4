// What a people can be good at. Templates and the prices of race customisation know the aptitudes by these names.
#pragma once

#include "data/Records.h"
#include "data/rows/SetupRows.h"

struct Aptitude {
  const char* name;
  RaceText caption;
  u32 RACE::*value;
};

inline constexpr Aptitude aptitudes[] = {{"Farming", RaceText::Farming, &RACE::farmingAptitude},
                                         {"Industry", RaceText::Industry, &RACE::industryAptitude},
                                         {"Trade", RaceText::Trade, &RACE::tradeAptitude},
                                         {"Research", RaceText::Research, &RACE::researchAptitude},
                                         {"BoardingCombat", RaceText::BoardingCombat, &RACE::boardingCombat},
                                         {"GroundCombat", RaceText::GroundCombat, &RACE::groundCombat},
                                         {"Morale", RaceText::Morale, &RACE::morale},
                                         {"Finance", RaceText::Finance, &RACE::finance},
                                         {"ShipAttack", RaceText::ShipAttack, &RACE::shipAttack},
                                         {"ShipDefense", RaceText::ShipDefense, &RACE::shipDefense}};
