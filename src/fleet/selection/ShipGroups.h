// What lists of ships have in common: owners, task forces, and who would fight whom among them.
#pragma once

#include <map>
#include <vector>

#include "data/Records.h"

struct Engagement {
  u32 leadShip = 0;
  std::vector<u32> attackingShips, defendingShips;
  std::vector<u32> planetTargets, probeTargets;
};

namespace quorvex_helpers {

std::map<int, std::vector<u32>> GroupShipsByOwner(const std::vector<u32>& ships);
std::vector<u32> ObjectIdsToShipIds(const std::map<int, std::vector<u32>>& groups);
std::vector<int> GetShipOwnerRaces(const std::vector<u32>& ships);    // ascending, each once
std::vector<u32> GetShipTaskForceIds(const std::vector<u32>& ships);  // ascending, each once
std::vector<u32> ExpandToTaskForceShips(const std::vector<u32>& ships);

// What this race would fight about among the listed ships, with each other race; these come in a random order.
std::vector<std::pair<int, Engagement>> FindEngagements(const std::vector<u32>& ships, int race, bool notEngaged);

}  // namespace quorvex_helpers
