// What the estimates of travel times rest on.
#pragma once

#include "data/Records.h"

// Units a turn, where nothing slows it. Only for the task force of a race.
double TravelSpeed(const TASKFORCE_DEF& taskForce);
