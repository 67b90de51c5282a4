// Task forces by what they are for.
#pragma once

#include <algorithm>
#include <vector>

#include "fleet/task_forces/TaskForceShips.h"

std::vector<u32> FindTaskForces(int race, TaskForceType mission);

template <class Predicate>
u32 CountShips(const TASKFORCE_DEF& taskForce, Predicate matches) {
  return u32(std::ranges::count_if(LiveShipsOf(taskForce), matches));
}
