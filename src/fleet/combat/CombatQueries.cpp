#include "fleet/combat/CombatQueries.h"

#include "data/Records.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/selection/ShipDataSource.h"
#include "fleet/selection/ShipFilters.h"
#include "foundation/Signals.h"
#include "galaxy/GameState.h"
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

u32 FindOpenPlanet(const std::vector<u32>& defenders) {
  const std::vector<u32> open = ShipDataSource(defenders)
                                    .Where(ship_filters::IsOfType(ShipType::Planet))
                                    .WhereNot(ship_filters::IsArmed())
                                    .WhereNot(ship_filters::OwnerHasRelation(GetPlayerId(), Relation::Alliance))
                                    .Execute();
  return open.empty() ? 0 : FindObject(open.front())->planetId;
}

u32 GetMaxCombatRounds() {
  const auto [rounds, empty] = InitViewSignals().maxRoundQuery.CallFirstSlot();
  const bool fighting = InitViewSignals().combatActiveQuery.CallFirstSlot().value;
  return fighting && !empty ? u32(rounds) : roundsPerTurn;
}
