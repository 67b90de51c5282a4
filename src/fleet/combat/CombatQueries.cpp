#include "fleet/combat/CombatQueries.h"

#include "fleet/rounds/TacticalRound.h"
#include "foundation/Signals.h"
#include "game/Races.h"

bool IsCombatRunning() {
  return !tactical.savedShipOrder.empty();
}

bool AreCombatOpponents(int raceA, int raceB) {
  if (!IsCombatRunning() || (raceA != GetPlayerId() && raceB != GetPlayerId()) || raceA == raceB) return false;
  const auto [attacker, defender] = tactical.combatLeaders;
  return (raceA == attacker && raceB == defender) || (raceA == defender && raceB == attacker);
}

bool IsPlayerInCombat() {
  return InitViewSignals().playerInvolvedQuery.CallFirstSlot().value;
}

bool IsInstancedCombatOn() {
  return InitViewSignals().instancedCombatQuery.CallFirstSlot().value;
}
