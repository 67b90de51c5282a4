// From a task force to its ships and back, and what the ships of one do together.
#pragma once

#include <algorithm>
#include <ranges>
#include <span>
#include <vector>

#include "data/Records.h"
#include "galaxy/GameState.h"

// Points into the record: copy it before a call that can destroy a ship or hand one over.
inline std::span<const u32> ShipsOf(const TASKFORCE_DEF& taskForce) {
  return {taskForce.ships, std::min(taskForce.shipCount, maxShipsPerTaskForce)};
}

// The records of those that live.
inline auto LiveShipsOf(const TASKFORCE_DEF& taskForce) {
  return ShipsOf(taskForce) | std::views::transform(FindLiveObject) |
         std::views::filter([](const OBJ_DEF* ship) { return ship != nullptr; }) |
         std::views::transform([](OBJ_DEF* ship) -> OBJ_DEF& { return *ship; });
}

// 0 when the ship is gone or belongs to none.
u32 TaskForceOf(u32 shipId);
// 0 as well when it is another race's: scripts give ships away.
u32 TaskForceOf(u32 shipId, int race);

// Whether the record of one of its live ships passes the test.
template <class Test>
bool HasShipThat(const TASKFORCE_DEF& taskForce, Test test) {
  return std::ranges::any_of(LiveShipsOf(taskForce), test);
}

inline bool HasOrder(const TASKFORCE_DEF& taskForce) {
  return taskForce.order != Order::None && taskForce.order != Order::Stop;
}
// Who has nowhere to go, or only to a dock or on patrol, fights whatever enemy he meets. Others may pass him by.
inline bool IsOnGuard(const TASKFORCE_DEF& taskForce) {
  return taskForce.order == Order::None || (taskForce.order >= Order::Dock && taskForce.order <= Order::PatrolDone);
}
bool HasArms(const TASKFORCE_DEF& taskForce);
bool HasLockedShip(u32 taskForceId);
bool HasLockedShip(const TASKFORCE_DEF& taskForce);

bool AnyShipBeingRefit(const std::vector<u32>& ships);
bool AnyShipRefittingAt(const std::vector<u32>& ships, u32 orbitalId);
void CancelTaskForceRefits(const std::vector<u32>& ships, u32& total);  // each refit pays its rest back itself
void LoadTroopsAtPlanet(const std::vector<u32>& ships, u32 planetId);
// Soldiers of a ship stay on the planet, as if they had been there since the year began.
void JoinGarrison(OBJ_DEF& ship, u32 soldiers, PLANET_DEF& planet);
void UnloadTroopsAtPlanet(const std::vector<u32>& ships, u32 planetId);
