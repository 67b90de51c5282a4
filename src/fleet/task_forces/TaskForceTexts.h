// What the player reads about a task force: its name, and where its order leads it.
#pragma once

#include <string>

#include "data/Records.h"

std::string DescribeTravelTime(u32 turns);

namespace quorvex_helpers {

std::string GetTaskForceName(u32 shipId);
std::string DescribeTaskForce(const TASKFORCE_DEF& taskForce);
std::string GetTaskForceTargetText(const TASKFORCE_DEF& taskForce, u32 taskForceId);

}  // namespace quorvex_helpers
