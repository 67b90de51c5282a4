// What the council tells about a voter and about a candidate.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "screens/diplomacy/council/CouncilScreen.h"

using quorvex_helpers::GetRaceName;

namespace galacticAllianceView {

namespace {

std::string Figure(double value) {
  return quorvex_helpers::FormatNumber(1, value);
}

std::string FormatVotes(CouncilText text, u64 votes) {
  return FormatString(councilText[text], Figure(double(votes)), Figure(GetVoteShare(votes)));
}

std::string FormatChance(const std::string& name, const WeightedList<int>& outlook, int choice) {
  return FormatString("`|%1%: %2%%", name, Figure(WeightedChancePercent(outlook, choice)));
}

void AppendVoteOutlook(const CouncilSession& session, const WeightedList<int>& outlook, std::string& text) {
  for (const Candidate& candidate : session.GetCandidates()) {
    if (candidate.race >= 0) text += FormatChance(GetRaceName(candidate.race), outlook, candidate.race);
  }
}

bool ShowsOutlook(const CouncilSession& session, int race) {
  const int player = GetPlayerId(), previous = session.GetPreviousVoter();
  if (race == player) return false;
  return race == session.GetCurrentVoter() ||
         (GetCouncilVote(race) < 0 && (previous == player || previous <= race) && !session.IsSessionComplete());
}

}  // namespace

std::string BuildRaceTooltip(const CouncilSession& session, int race) {
  std::string text = GetRaceName(race) + "`" + FormatVotes(CouncilText::Votes, pAsh->races[race]->GetCouncilVotes());
  if (!ShowsOutlook(session, race)) return text;
  WeightedList<int> outlook = session.BuildVoteOutlook(race);
  const auto abstaining = outlook.back();
  outlook.push_back(abstaining);  // the outlook is more doubtful than the race
  text += std::string("``") + councilText[CouncilText::Outlook];
  AppendVoteOutlook(session, outlook, text);
  return text + FormatChance(councilText[CouncilText::Abstain], outlook, abstention);
}

std::string BuildCandidateTooltip(const CouncilSession& session, int slot, bool withProjection) {
  const int player = GetPlayerId();
  const Candidate& candidate = session.GetCandidates()[slot];
  std::string text;
  if (candidate.race != player) {
    text = FormatString(councilText[CouncilText::Relationship],
                        raceRelationNames[pAsh->races[candidate.race]->GetRelation(player)]) +
           "`";
  }
  text += FormatVotes(CouncilText::TotalVotes, candidate.tally);
  for (int race = 0; race < raceSlots; ++race) {
    if (!IsCouncilMember(race) || race == session.GetCurrentVoter()) continue;
    if (race == candidate.race || GetCouncilVote(race) == candidate.race)
      text += FormatString("`|%1%: %2%", GetRaceName(race), Figure(pAsh->races[race]->GetCouncilVotes()));
  }
  if (withProjection && GetCouncilVote(player) == nobody)
    text += "``" + FormatVotes(CouncilText::ProjectedVotes, session.GetProjectedVotes(candidate.race));
  return text;
}

}  // namespace galacticAllianceView
