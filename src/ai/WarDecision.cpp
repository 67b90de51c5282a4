// Whether a race would rather fight another or live in peace with it.
#include "ai/WarDecision.h"

#include "ai/BaseAdvisor.h"
#include "ai/DiplomacyOptionTable.h"
#include "ai/Grievances.h"
#include "app/CAsh.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

namespace {

// Place by council votes among the races in play, 0 for the race with most.
int GetCouncilRank(int race) {
  int rank = 0;
  const u32 votes = FindRace(race) ? FindRace(race)->GetCouncilVotes() : 0;
  ForEachRace([&](const CRace& other) { rank += other.GetCouncilVotes() > votes; });
  return rank;
}

bool PlansWar(const CRace& race, int other) {
  return race.advisor && race.advisor->HasWarIntentAgainst(other);
}

}  // namespace

int CountWars(const CRace& race) {
  int wars = 0;
  for (int other = 0; other < raceSlots; ++other) {
    if (!FindRace(other) || other == race.raceId) continue;
    const bool fights = race.IsAtWarWith(other) && !race.HasAgreement(other, Agreement::Armistice);
    wars += fights || PlansWar(race, other);
  }
  return wars;
}

bool HasUrgentMatters(int race) {
  UrgentMatterList matters;
  BuildUrgentMatters(race, matters);
  return !matters.empty();
}

bool CRace::CheckIfWarIsAGoodIdea(int race, bool ignoreWar) const {
  if (gameState.councilWinnerRace >= 0) return false;
  if (!IsRaceSlot(race) || !raceRegistry[race]) {
    WriteLog(logs::errors, FormatString("CheckIfWarIsAGoodIdea - invalid raceId: %1%", ToString(race)), true);
    return false;
  }
  if (IsAtWarWith(race) && !ignoreWar) return false;
  const int added = PlansWar(*this, race) ? 0 : 1;
  return CountWars(*this) + added < 4 && !HasUrgentMatters(raceId);
}

bool CRace::PrefersPeaceWith(int race) const {
  if (gameState.councilWinnerRace >= 0) return false;
  if (IsRaceSlot(race) && tolerance[race] > 0) return true;
  return !CheckIfWarIsAGoodIdea(race, true);
}

bool CRace::WouldMakePeace(int otherRace) const {
  return IsPeaceAcceptable(otherRace, 3, false);
}

bool CRace::IsPeaceAcceptable(int otherRace, int threshold, bool strict) const {
  if (gameState.councilWinnerRace >= 0 || !IsRaceSlot(otherRace) || !raceRegistry[otherRace]) return false;
  if (strict ? tolerance[otherRace] < 10 : tolerance[otherRace] <= threshold) return false;

  const int rank = GetCouncilRank(otherRace);
  const int disposition = DiplomacyOptionTable::Get().GetRaceDisposition(raceId, otherRace, !pAsh->IsClassicScenario());
  double reasons = 0, objections = disposition < 0 ? 0.75 : 0;
  if (rank * 2 < int(pAsh->raceCount) && rank > GetCouncilRank(raceId)) reasons += 0.5;
  if (HasUrgentMatters(raceId)) reasons += 1;
  for (int other = 0; other < raceSlots; ++other) {
    if (raceRegistry[other] && IsAtWarWith(other) && raceRegistry[otherRace]->IsAtWarWith(other)) reasons += 0.25;
  }
  if (disposition > 0) reasons += 0.75;
  if (relation[otherRace] < Relation::Neutral) reasons += 0.5;

  ControversyList controversies;
  BuildControversies(raceId, otherRace, controversies);
  objections += 0.25 * double(controversies.size());
  return reasons >= objections;
}
