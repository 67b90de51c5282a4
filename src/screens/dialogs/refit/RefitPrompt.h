// Opens the window in which ships are chosen for a refit; selectAll: all of them are at first.
#pragma once

#include <vector>

#include "foundation/Ids.h"

namespace quorvex_helpers {
void ShowRefitForTaskForce(u32 taskForceId, bool selectAll = false);
void ShowRefitForShips(const std::vector<u32>& ships, bool selectAll = true);
}  // namespace quorvex_helpers
