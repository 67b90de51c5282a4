// Who defends a planet, and who threatens it.
#pragma once

#include <vector>

#include "foundation/Ids.h"

namespace quorvex_helpers {

// Barracks, shipyards and a stargate alone do not defend.
bool IsPlanetDefended(u32 planetId, bool countAllies);

// 0 when nothing hostile is near or the planet is defended, else 1; a list gets all that threaten it.
int FindThreatsToPlanet(u32 planetId, std::vector<u32>* threats = nullptr);

}  // namespace quorvex_helpers
