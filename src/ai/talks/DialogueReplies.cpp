// What a computer player says in the player's transmission: its greeting, its lines and its answers to his wishes.
#include "ai/talks/DialogueReplies.h"

#include <algorithm>
#include <set>

#include "ai/DiplomacyOptionTable.h"
#include "ai/WarDecision.h"
#include "data/texts/TextTables.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/DialogOption.h"
#include "race/diplomacy/DiplomacyContext.h"
#include "race/diplomacy/Relations.h"
#include "race/money/RaceMoney.h"

namespace {

// Block of five lines of `proposals`, by the number of the option; -1: it has none.
constexpr auto replyBlocks = ListAllCodes<ByOption<int>>(
    -1, 0, 9, 1, 10, 2, 11, 3, 12, 4, 13, 5, 17, 6, 18, 7, 19, 8, 20, 27, -1, 37, 31, 32, 38, 34, 35, 36, 39, 40, -1,
    44, 45, 46, 47, -1, -1, -1, -1, -1, -1, 14, 21, 15, 22, 16, 23, 24, 26, 25, 28, 29, 30, 33, 41, 42, 43, -1, -1, -1,
    48, 49, 50, 51, 52, 53, 54, 55, 56, 57);

}  // namespace

int PickReplyVariant(DiplomaticOption option, int fallback) {
  if (!IsTabledOption(option) || replyBlocks[option] < 0) return 0;
  const int block = replyBlocks[option];
  const int count = proposalCounts[block];
  if (count == 0) return fallback;
  const int variant = GameRand() % count;
  return variant > 4 ? fallback : 5 * block + 1 + variant;
}

bool HasFewerVotes(const CRace& race, int otherRace) {
  const CRace* other = FindRace(otherRace);
  return other && race.GetCouncilVotes() < other->GetCouncilVotes();
}

bool CanSpareSystem(const CRace& race, u32 systemId, int receiver) {
  const STAR_DEF* star = FindStar(systemId);
  if (!star || race.colonyCount == 0) return false;
  u64 worth = 0, allWorth = 0;
  for (const u32 id : PlanetsOf(*star)) {
    const PLANET_DEF* planet = FindPlanet(id);
    if (!planet || planet->owner != race.raceId) continue;
    if (planet->populationRace == receiver) break;
    worth += race.GetPlanetWorth(id);
  }
  std::set<u32> systemIds;
  for (const u32 id : ColoniesOf(race)) {
    allWorth += race.GetPlanetWorth(id);
    if (const PLANET_DEF* planet = FindPlanet(id)) systemIds.insert(planet->starId);
  }
  const f32 spacing = race.GetTotalColonySystemSpacing() / f32(std::max<std::size_t>(systemIds.size(), 1));
  return worth <= allWorth / race.colonyCount && spacing > race.GetNearestColonySystemDistance(systemId);
}

DiplomaticOption CRace::GetPendingDialogKind(int race) const {
  return IsRaceSlot(race) && firstContactPending[race] ? DiplomaticOption::FirstContactWaits : pendingPlayerDialog;
}

Greeting CRace::GetGreetingKind(int race, bool answered) const {
  const Relation status = GetRelation(race);
  if (IsRaceSlot(race)) {
    if (!transmissionOpen[race]) return greetingVariant[race] ? Greeting::NoLongerSpeaking : Greeting::NotAvailable;
    if (firstContactPending[race]) {
      return status == Relation::Neutral                 ? Greeting::FirstNeutral
             : quorvex_helpers::AreHostile(raceId, race) ? Greeting::FirstHostile
                                                         : Greeting::FirstFriendly;
    }
    if (outOfPatience[race] && !answered) return Greeting::OutOfPatience;
  }
  if (status == Relation::Unknown) return Greeting::None;
  if (status >= Relation::Neutral) return answered ? Greeting::CoolAnswer : Greeting::Cool;
  return answered ? Greeting::WarmAnswer : Greeting::Warm;
}

Reply CRace::PickOptionReplyLine(int race, DiplomaticOption optionKind, int value) {
  if (!IsRaceSlot(race) || !IsTabledOption(optionKind)) return Reply::None;
  AiDialogOption option;
  FindOptionByType(optionKind, option);
  const Reply line = DiplomacyOptionTable::Get().PickRandomLine(option);
  dialogAnswers[race][optionKind] = line;
  if (option.concernsThirdRace) counterOfferTerms[optionKind][0] = u32(value);
  return line;
}

Reply CRace::AnswerPlayerResponse(int race, DiplomaticOption optionKind, ProposalResponse choice, int value) {
  if (!IsRaceSlot(race) || !raceRegistry[race] || !IsTabledOption(optionKind)) return Reply::None;
  const Relation status = relation[race];
  int bonus = status == Relation::Alliance   ? 50
              : status == Relation::Friendly ? 25
              : status == Relation::Neutral  ? 10
                                             : 0;
  bonus += tolerance[race] >= 0 ? bonus / 2 : -(bonus / 2);
  const int roll = choice >= ProposalResponse::AskForMoney ? RandomInt(0, 100) : 0;

  Reply answer = Reply::None;
  switch (choice) {
    case ProposalResponse::Agree:
      answer = Wording(Reply::Settled, RandomInt(0, 1));
      break;
    case ProposalResponse::Refuse:
      answer = Wording(Reply::Disappointed, RandomInt(0, 1));
      break;
    case ProposalResponse::AskForMoney:
      if (!HasUrgentMatters(raceId) && roll < bonus + 20 && quorvex_helpers::GetRaceIncome(race) > 0) {
        counterOfferTerms[optionKind][0] = u32(RandomInt(35, 95));
        counterOfferTerms[optionKind][1] = 0;
        answer = Reply::AddsMoney;
      }
      break;
    case ProposalResponse::AskForTech:
      if (roll < bonus + 10) answer = Reply::AddsTech;
      break;
    case ProposalResponse::AskForSystem:
      if (HasFewerVotes(*this, race) && roll < bonus + 50 &&
          CanSpareSystem(*this, u32(std::max(diplomacyContext.selectedSystemId, 0)), race))
        answer = Reply::AddsSystem;
      break;
    case ProposalResponse::AskForTribute:
      if (!HasUrgentMatters(raceId) && HasFewerVotes(*this, race) && roll < bonus - value + 40)
        answer = value == smallTributePercent ? Reply::AddsSmallTribute : Reply::AddsLargeTribute;
      break;
    default:
      break;
  }
  // The option's own refusals answer a proposal of the player's; here he has only asked for something in return.
  return answer == Reply::None ? DiplomacyOptionTable::Get().PickRandomLineOrDefault({}) : answer;
}
