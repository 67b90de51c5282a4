#include "fleet/combat/CombatQueries.h"

#include "foundation/Signals.h"

bool IsCombatRunning() {
  return InitViewSignals().combatActiveQuery.CallFirstSlot().value;
}

bool IsPlayerInCombat() {
  return InitViewSignals().playerInvolvedQuery.CallFirstSlot().value;
}

bool IsInstancedCombatOn() {
  return InitViewSignals().instancedCombatQuery.CallFirstSlot().value;
}
