// Task forces by what they are for.
#pragma once

#include <algorithm>
#include <ranges>
#include <vector>

#include "fleet/task_forces/TaskForceShips.h"
#include "galaxy/Races.h"

std::vector<u32> FindTaskForces(int race, TaskForceType mission);

inline bool IsAimedAt(const TASKFORCE_DEF& taskForce, u32 planetId) {
  return taskForce.targetKind == TargetKind::Planet && taskForce.targetId == planetId;
}

// The race's task forces that have that order for the planet.
inline auto TaskForcesSentTo(int race, Order order, u32 planetId) {
  return TaskForcesOf(race) | std::views::filter([=](u32 id) {
           const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
           return taskForce.order == order && IsAimedAt(taskForce, planetId);
         });
}

template <class Predicate>
u32 CountShips(const TASKFORCE_DEF& taskForce, Predicate matches) {
  return u32(std::ranges::count_if(LiveShipsOf(taskForce), matches));
}
