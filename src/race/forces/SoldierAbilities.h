// What a race's abilities add to the strength of its soldiers, in percent. Of several only the first counts.
#pragma once

#include <string>

#include "foundation/Ids.h"

inline constexpr int parasiticStrength = 20, warriorStrength = 30, fanaticalStrength = 10;

class CRace;

struct SoldierBonus {
  i32 strength = 0;
  std::string reason = {};
};
// On the ground, where a mission can give the player's soldiers more than fanaticism does.
SoldierBonus GetSoldierBonus(const CRace& race);
