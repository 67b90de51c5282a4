// Whom a computer player talks to in its turn, and about what.
#include "ai/turn/AiDialogue.h"

#include <string>
#include <vector>

#include "ai/BaseAdvisor.h"
#include "ai/CandidateOptions.h"
#include "ai/DealOutcome.h"
#include "ai/Grievances.h"
#include "ai/OpenOptions.h"
#include "ai/ValidateOption.h"
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Contact.h"
#include "race/diplomacy/Relations.h"

namespace {

// Draws candidates by weight until one may be raised; those that may not are dropped with their likes.
AiDialogOption ChooseOption(int own, int other, DialogCandidates candidates, bool& accepted) {
  AiDialogOption option;
  accepted = false;
  while (!candidates.empty()) {
    std::vector<double> weights;
    for (const auto& candidate : candidates) weights.push_back(candidate.first);
    const std::optional<std::size_t> drawn = PickWeightIndex(weights);
    if (!drawn) break;
    option = candidates[*drawn].second;
    accepted = ValidateDialogOption(own, other, option);
    if (accepted) break;
    std::erase_if(candidates, [&](const auto& candidate) { return candidate.second == option; });
  }
  return option;
}

// What the option is about: a third race, a colony, a system or a technology.
int GetOfferedValue(const CRace& race, int otherRace, DiplomaticOption optionKind) {
  switch (optionKind) {
    case DiplomaticOption::MakePeaceWith:
    case DiplomaticOption::EmbargoRace:
    case DiplomaticOption::DeclareWarOn:
    case DiplomaticOption::BreakAllianceWith:
    case DiplomaticOption::StopHelping:
    case DiplomaticOption::LiftEmbargoOn:
      return race.proposalRace[otherRace];
    case DiplomaticOption::AttackColony:
    case DiplomaticOption::DefendColony:
    case DiplomaticOption::BlockadeColony:
    case DiplomaticOption::LiftBlockadeOn:
      return race.proposalColony[otherRace];
    case DiplomaticOption::DemandSystem:
      return race.proposalSystem[otherRace];
    case DiplomaticOption::DemandTech:
    case DiplomaticOption::OfferTech:
      return int(race.proposalTech[otherRace][0]);
    default:
      return 0;
  }
}

void RaiseOption(CRace& race, int otherRace, const AiDialogOption& option) {
  const DiplomaticOption kind = option.optionType;
  const std::shared_ptr<Advice> advice = race.advisor ? race.advisor->GetAdvice(otherRace) : nullptr;
  if (advice && advice->optionType == kind) advice->actedTurn = i32(gameState.turn);
  WriteLog(logs::diplomacy,
           FormatString("%1% vs %2% dialog : %3%; Relation: %4%", quorvex_helpers::GetRacePluralName(race.raceId),
                        quorvex_helpers::GetRacePluralName(otherRace), GetOptionText(option),
                        raceRelationNames[race.relation[otherRace]]),
           true);
  CRace& other = *race.raceRegistry[otherRace];
  race.dialogHistory[otherRace].push_back({kind, gameState.turn, 1});
  other.dialogHistory[race.raceId].push_back({kind, gameState.turn, 0});
  if (other.IsPlayer()) {
    race.wantsPlayerDialog[otherRace] = 1;
    race.pendingPlayerDialog = kind;
    return;
  }
  const Reply line = other.RespondToProposal(race.raceId, kind, DiplomaticOption::FriendlyGreeting,
                                             GetOfferedValue(race, otherRace, kind), 0);
  pAsh->Diplomacy(
      {line, race.proposalColony[otherRace], race.proposalRace[otherRace], race.proposalTributePercent[otherRace],
       race.proposalSystem[otherRace], kind, race.GetProposalTechPair(otherRace), race.GetProposalPlace(otherRace)},
      race.raceId, otherRace);
  race.lastDialogTurn[otherRace] = i32(gameState.turn);
}

}  // namespace

void HoldDialogues(CRace& race) {
  for (int other = 0; other < raceSlots; ++other) {
    if (race.raceRegistry[other] && other != race.playerRaceId) race.HoldAiDialogue(other);
  }
  race.HoldAiDialogue(race.playerRaceId);  // always the last
}

void CRace::HoldAiDialogue(int otherRace) {
  if (GetRelation(otherRace) == Relation::Unknown || otherRace == raceId || !raceRegistry[otherRace]) return;
  if (!IsRaceListed(raceId) || !IsRaceListed(otherRace)) return;  // either may have surrendered this turn
  const float voteRatio = GetVoteRatio(raceId);
  const bool canTalk = CanHoldDialogue(raceId, otherRace, otherRace == playerRaceId);
  UrgentMatterList matters;
  BuildUrgentMatters(raceId, matters);
  std::vector<AiDialogOption> options;
  BuildDialogOptionList(raceId, otherRace, canTalk, options);
  if (advisor && relation[otherRace] > Relation::NoContact) {
    advisor->AssessSituation(raceId, otherRace, options);
  }
  DialogCandidates candidates;
  BuildCandidateOptions(raceId, otherRace, voteRatio, matters, options, candidates,
                        !IsDeveloperSwitchOn(DeveloperSwitch::DiplomacyAntiAnnoy));
  bool accepted = false;
  const AiDialogOption option = ChooseOption(raceId, otherRace, std::move(candidates), accepted);
  if (option.optionType == DiplomaticOption::FirstContact) {
    MakeFirstContact(otherRace, raceId);
  } else if (accepted) {
    RaiseOption(*this, otherRace, option);
  }
}
