// Task forces carry out their order as a short script of steps. Each step gives their ships an action for the rounds.
#pragma once

#include <vector>

#include "data/Records.h"

// The action of an order in that step; Idle ends its script.
ShipAction GetStepAction(Order order, u32 step);

// The system around it that one of the player's task forces surveys by itself while it has no order, 0 none.
u32 FindSystemToSurvey(const TASKFORCE_DEF& taskForce);

// What the ships of this ship's task force do next. 1: they got new actions; 0: they go on; -1: the ship can't act.
int UpdateTaskforceAction(u32 shipId);

// One task force for each ship. The ids, the given one first.
std::vector<u32> SplitTaskforce(u32 taskForceId);
