// What the estimates of travel times rest on.
#pragma once

#include "data/Records.h"

// Units a turn for each point of a task force's speed. Its range rests on it as well.
u32 GetTravelFactor(int race);
// Units a turn, where nothing slows it. Only for the task force of a race.
double TravelSpeed(const TASKFORCE_DEF& taskForce);
