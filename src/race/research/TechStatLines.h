// A technology's figures in words, as every screen that explains a technology shows them.
#pragma once

#include <string>
#include <vector>

#include "data/Records.h"

namespace quorvex_helpers {

// With the prices of a race, or the usual ones.
std::vector<std::string> GetTechStatLines(Technology technology, int level, ShipType hullClass = ShipType::Scout,
                                          int race = -1);
// Only what the level itself brings; nothing for a technology that stays the same.
std::vector<std::string> GetTechLevelLines(Technology technology, int level);
std::vector<std::string> GetRaceTechStatLines(Technology technology, int race, ShipType hullClass = ShipType::Scout);

}  // namespace quorvex_helpers
