// The plans that answer attacks, and those that turn liking and dislike into treaties.
#pragma once

#include "ai/SituationPlan.h"

// Answers colony attacks.
struct Plan_ColoniesUnderAttack_Generic {
  static void Process(BaseSituationPlan& plan, const Situation& situation);
};

// Answers colony attacks with war.
struct Plan_ColoniesUnderAttack_Aggressive {
  static void Process(BaseSituationPlan& plan, const Situation& situation);
};

// Answers ship attacks.
struct Plan_AttackingShips_Generic {
  static void Process(BaseSituationPlan& plan, const Situation& situation);
};

// Threatens a hostile race.
struct Plan_HostileLowTolerance_Aggressive {
  static void Process(BaseSituationPlan& plan, const Situation& situation);
};

// Seeks an alliance.
struct Plan_FriendlyHighTolerance_Generic {
  static void Process(BaseSituationPlan& plan, const Situation& situation);
};

// Seeks the end of a war.
struct Plan_WarHighTolerance_Generic {
  static void Process(BaseSituationPlan& plan, const Situation& situation);
};

// Leaves an alliance.
struct Plan_AllianceLowTolerance_Generic {
  static void Process(BaseSituationPlan& plan, const Situation& situation);
};
