// What the rules of movement and engagement answer about one ship.
#pragma once

enum class HyperspaceRoute { None, Link, Stargates };  // Link: the system's own

// Where its next step leads.
enum class MoveResult { NoMove, StaysPut, TowardTarget, TowardDeparture, FollowsShip };

constexpr bool IsOnItsWay(MoveResult result) {
  return result >= MoveResult::TowardTarget;
}

enum class EngageResult { Impossible, AlreadyEngaged, EngagedNow };

enum class AnimationState { Over = 1, Running };
