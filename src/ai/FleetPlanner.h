// Gathers a computer player's forces for one target: idle task forces rally, troops are fetched, ships are ordered for
// what is still missing, and single ships join the task forces that wait.
#pragma once

#include <vector>

#include "data/Records.h"

// Which ships and task forces serve a target, by the order that it calls for.
struct ForceKind {
  DesignBranch branch;
  TaskForceType mission;

  bool HasBranch(const OBJ_DEF& ship) const;  // attackers defend as well
  bool HasMission(const TASKFORCE_DEF& taskForce) const;
  bool Fits(const TASKFORCE_DEF& taskForce) const;  // by its mission and its first ship
};
ForceKind GetForceKind(Order order);
TaskForceType MissionCodeForOrder(Order order);

// It waits, returns home or rallies.
bool IsIdle(const TASKFORCE_DEF& taskForce);
// An idle task force of the race could defend the colony within ten turns.
bool CanSendDefenders(int race, u32 planetId);

struct TargetForceRequest {
  ByShipClass<f32> composition;  // the share of the need still wanted from each ship type
  f32 attackNeed, troopNeed;
  Order targetOrder;
  u32 rallyPlanet;
  int race;
  u32 targetObject;
  u32 priority;
  const std::vector<u32>& excludedShips;  // their task forces stay
  ByShipClass<f32> classAllowance;        // a type without any gets no new ships
};

// The task forces that rally for such targets.
std::vector<u32> AssignForcesToTarget(TargetForceRequest request);
