#include "fleet/combat/CombatQueries.h"

#include "fleet/rounds/TacticalRound.h"
#include "foundation/Signals.h"

bool IsCombatRunning() {
  return !tactical.savedShipOrder.empty();
}

bool IsPlayerInCombat() {
  return InitViewSignals().playerInvolvedQuery.CallFirstSlot().value;
}

bool IsInstancedCombatOn() {
  return InitViewSignals().instancedCombatQuery.CallFirstSlot().value;
}
