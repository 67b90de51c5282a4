// How long and how hard an object fights: the one figure behind odds, computer players' plans and the choice of
// combats. What is unarmed has 0.
#pragma once

#include <functional>
#include <vector>

#include "data/Records.h"

namespace quorvex_helpers {

float GetObjectStrength(u32 objectId, bool optionA = false, bool optionB = false);  // the options change nothing
float GetDesignStrength(const SHIP_DESIGN& design);
u32 GetTroopStrength(u32 sourceShip, bool defending, bool ownCrew, int opposingMix);  // percent of one boarding unit

}  // namespace quorvex_helpers

float SumStrength(const std::vector<u32>& ships);
u32 CountGroundTroops(u32* count, const std::vector<u32>& objects, bool carried,
                      const std::function<bool(u32)>& filter);
