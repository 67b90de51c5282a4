// Whom a computer player talks to in its turn, and about what.
#include <string>
#include <vector>

#include "ai/BaseAdvisor.h"
#include "ai/Diplomacy.h"
#include "app/CAsh.h"
#include "data/TextTables.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/Relations.h"
#include "screens/dialogs/InGameWindows.h"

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

}  // namespace

void CRace::HoldDialogues() {
  for (int other = 0; other < raceSlots; ++other) {
    if (raceTable[other] && other != playerRaceId) HoldAiDialogue(other);
  }
  HoldAiDialogue(playerRaceId);  // always the last
}

void CRace::HoldAiDialogue(int otherRace) {
  if (GetRelation(otherRace) == RelationUnknown || otherRace == raceId || !raceTable[otherRace]) return;
  const float voteRatio = GetVoteShare(raceId);
  const bool canTalk = CanHoldDialogue(raceId, otherRace, otherRace == playerRaceId);
  UrgentMatterList matters;
  BuildUrgentMatters(raceId, matters);
  ControversyList controversies;
  BuildControversies(raceId, otherRace, controversies);
  std::vector<AiDialogOption> options;
  BuildDialogOptionList(raceId, otherRace, canTalk, options);
  if (advisor && relation[otherRace] > RelationNoContact) {
    advisor->AssessSituation(raceId, otherRace, controversies, options);
  }
  DialogCandidates candidates;
  BuildCandidateOptions(raceId, otherRace, voteRatio, matters, controversies, options, candidates,
                        !IsDeveloperSwitchOn("DiplomacyAntiAnnoyCheckBox"));
  bool accepted = false;
  const AiDialogOption option = ChooseOption(raceId, otherRace, std::move(candidates), accepted);
  if (option.optionType == firstContactOption) {
    MakeFirstContact(otherRace, raceId);
  } else if (accepted) {
    RaiseOption(otherRace, option);
  }
}

void CRace::RaiseOption(int otherRace, const AiDialogOption& option) {
  const int kind = option.optionType;
  const std::shared_ptr<Advice> advice = advisor ? advisor->GetAdvice(otherRace) : nullptr;
  if (advice && advice->optionType == kind) advice->actedTurn = static_cast<i32>(gameState.turn);
  WriteLog("Logs/diplomacy.txt",
           FormatString("%1% vs %2% dialog : %3%; Relation: %4%", quorvex_helpers::GetRacePluralName(raceId),
                        quorvex_helpers::GetRacePluralName(otherRace), GetOptionText(option),
                        raceRelationNames[relation[otherRace]]),
           true);
  CRace& other = *raceTable[otherRace];
  dialogHistory[otherRace].push_back({static_cast<u32>(kind), gameState.turn, 1});
  other.dialogHistory[raceId].push_back({static_cast<u32>(kind), gameState.turn, 0});
  if (other.IsPlayer()) {
    wantsPlayerDialog[otherRace] = 1;
    pendingPlayerDialog = kind;
    return;
  }
  const int line = other.RespondToProposal(raceId, kind, 36, GetOfferedValue(otherRace, kind), 0);
  pAsh->Diplomacy(
      {static_cast<u32>(line), proposalColony[otherRace], proposalRace[otherRace], proposalTributePercent[otherRace],
       proposalSystem[otherRace], kind, GetProposalTechPair(otherRace), GetProposalSecondTechPair(otherRace)},
      raceId, otherRace);
  lastDialogTurn[otherRace] = static_cast<i32>(gameState.turn);
}

// What the option is about: a third race, a colony or a technology.
int CRace::GetOfferedValue(int otherRace, int optionKind) const {
  switch (optionKind) {
    case 19:
    case 49:
    case 50:
    case 51:
    case 52:
    case 68:
      return proposalRace[otherRace];
    case 46:
    case 47:
    case 48:
    case 69:
      return proposalColony[otherRace];
    case 53:
    case 54:
      return static_cast<int>(proposalTech[otherRace][0]);
    default:
      return 0;
  }
}
