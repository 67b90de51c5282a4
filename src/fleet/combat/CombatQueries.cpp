#include "fleet/combat/CombatQueries.h"

#include "data/Records.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Signals.h"
#include "galaxy/Races.h"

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

u32 GetMaxCombatRounds() {
  const auto [rounds, empty] = InitViewSignals().maxRoundQuery.CallFirstSlot();
  const bool fighting = InitViewSignals().combatActiveQuery.CallFirstSlot().value;
  return fighting && !empty ? u32(rounds) : roundsPerTurn;
}
