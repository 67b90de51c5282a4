#include "fleet/combat/CombatQueries.h"

#include "fleet/rounds/TacticalRound.h"
#include "foundation/Signals.h"

bool IsCombatRunning() {
  return !tactical.savedShipOrder.empty();
}

bool AreCombatOpponents(int raceA, int raceB) {
  return IsCombatRunning() && InitViewSignals().opponentsQuery.CallFirstSlot(raceA, raceB).value;
}

bool IsPlayerInCombat() {
  return InitViewSignals().playerInvolvedQuery.CallFirstSlot().value;
}

bool IsInstancedCombatOn() {
  return InitViewSignals().instancedCombatQuery.CallFirstSlot().value;
}
