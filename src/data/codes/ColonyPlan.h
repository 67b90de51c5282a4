// What the governor of one of the player's colonies develops it into. Saved as it stands.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class ColonyPlan : u32 { None, Trade, Entertainment, Agricultural, Industrial, Research, Generic };

inline constexpr auto allColonyPlans = CodesFromTo<ColonyPlan::None, ColonyPlan::Generic>();

constexpr bool HasGovernor(ColonyPlan plan) {
  return plan >= ColonyPlan::Trade && plan <= ColonyPlan::Generic;
}
