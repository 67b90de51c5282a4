#include "race/diplomacy/WarDeclaration.h"

#include "galaxy/GameState.h"
#include "race/CRace.h"

static void TurnAgainst(CRace& race, int enemy) {
  constexpr int dislike = 20;
  race.ApplyProposal(DiplomaticOption::DeclareWar, enemy, 1, 0);
  race.previousTolerance[enemy] = race.tolerance[enemy];
  race.tolerance[enemy] -= dislike;
  race.toleranceChanged[enemy] = 1;
}

void GoToWar(CRace& player, CRace& enemy) {
  TurnAgainst(enemy, player.raceId);
  TurnAgainst(player, enemy.raceId);
}

bool CanDeclareWar(const CRace& player, int otherRace) {
  const Relation relation = player.GetRelation(otherRace);
  return IsInContact(relation) && relation < Relation::AtWar && gameState.councilWinnerRace == -1;
}
