// The plans of conquest: whom a race wants to take colonies from, and which of them its fleets go for in a war.
#pragma once

#include "ai/SituationPlan.h"

// Chooses war targets.
struct Plan_WarStrategy_Offensive {
  static void Process(BaseSituationPlan& plan, const Situation& situation);
};

// Pursues conquest.
struct Plan_BaseGoal_Conquer {
  static void Process(BaseSituationPlan& plan, const Situation& situation);
};
