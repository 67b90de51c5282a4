#include "fleet/CombatQueries.h"

#include "foundation/Signals.h"

bool IsCombatRunning() {
  return std::get<CombatActiveQuery>(InitViewSignals()).CallFirstSlot().value;
}

bool IsPlayerInCombat() {
  return std::get<PlayerInvolvedQuery>(InitViewSignals()).CallFirstSlot().value;
}

bool IsInstancedCombatOn() {
  return std::get<instancedCombatQuery>(InitViewSignals()).CallFirstSlot().value;
}
