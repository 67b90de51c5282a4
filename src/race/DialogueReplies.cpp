// What a computer player says in the player's transmission: its greeting, its lines and its answers to his wishes.
#include <algorithm>
#include <set>

#include "ai/DialogOption.h"
#include "ai/DiplomacyOptionTable.h"
#include "data/TextTables.h"
#include "foundation/Random.h"
#include "game/GameState.h"
#include "race/CRace.h"
#include "race/ColonyQueries.h"
#include "race/ProposalAnswers.h"
#include "race/RaceMoney.h"
#include "race/Relations.h"
#include "screens/diplomacy/DiplomacyContext.h"

namespace {

bool IsSlot(int race) {
  return race >= 0 && race < raceSlots;
}

// Block of five lines of each reply kind; -1: the kind has none.
constexpr int replyBlocks[69] = {0,  9,  1,  10, 2,  11, 3,  12, 4,  13, 5,  17, 6,  18, 7,  19, 8,  20,
                                 27, -1, 37, 31, 32, 38, 34, 35, 36, 39, 40, -1, 44, 45, 46, 47, -1, -1,
                                 -1, -1, -1, -1, 14, 21, 15, 22, 16, 23, 24, 26, 25, 28, 29, 30, 33, 41,
                                 42, 43, -1, -1, -1, 48, 49, 50, 51, 52, 53, 54, 55, 56, 57};

}  // namespace

int PickReplyVariant(int replyKind, int fallback) {
  if (replyKind < 0 || replyKind > 68 || replyBlocks[replyKind] < 0) return 0;
  const int block = replyBlocks[replyKind];
  const int count = proposalCounts[block];
  if (count == 0) return fallback;
  const int variant = GameRand() % count;
  return variant > 4 ? fallback : 5 * block + 1 + variant;
}

int CRace::GetPendingDialogKind(int race) const {
  return IsSlot(race) && firstContactPending[race] ? 999 : pendingPlayerDialog;
}

int CRace::GetGreetingKind(int race, bool answered) const {
  const int status = GetRelation(race);
  if (IsSlot(race)) {
    if (!transmissionOpen[race]) return greetingVariant[race] ? 9 : 8;
    if (firstContactPending[race]) {
      return status == RelationNeutral ? 6 : quorvex_helpers::AreHostile(raceId, race) ? 7 : 5;
    }
    if (outOfPatience[race] && !answered) return 10;
  }
  if (status == RelationUnknown) return 0;
  return (answered ? 3 : 1) + (status >= RelationNeutral);
}

int CRace::PickOptionReplyLine(int race, int optionKind, int value) {
  if (!IsSlot(race) || optionKind < 0 || optionKind >= 70) return 0;
  AiDialogOption option;
  FindOptionByType(optionKind, option);
  const int line = DiplomacyOptionTable::Get().PickRandomLine(option);
  dialogAnswers[race][optionKind] = line;
  if (option.concernsThirdRace) counterOfferTerms[optionKind][0] = static_cast<u32>(value);
  return line;
}

// A system is given away when it is worth no more than the race's average colony and lies apart from the others.
bool CRace::CanSpareSystem(u32 systemId, int receiver) const {
  const STAR_DEF* star = FindStar(systemId);
  if (!star || colonyCount == 0) return false;
  u64 worth = 0, allWorth = 0;
  for (u32 i = 0; i < star->planetCount; ++i) {
    const PLANET_DEF* planet = FindPlanet(star->planetIds[i]);
    if (!planet || planet->owner != raceId) continue;
    if (planet->populationRace == receiver) break;
    worth += GetPlanetWorth(star->planetIds[i]);
  }
  std::set<u32> systemIds;
  for (u32 i = 0; i < colonyCount; ++i) {
    allWorth += GetPlanetWorth(colonies[i]);
    if (const PLANET_DEF* planet = FindPlanet(colonies[i])) systemIds.insert(planet->starId);
  }
  const f32 spacing = GetTotalColonySystemSpacing() / static_cast<f32>(std::max<std::size_t>(systemIds.size(), 1));
  return worth <= allWorth / colonyCount && spacing > GetNearestColonySystemDistance(systemId);
}

int CRace::AnswerPlayerResponse(int race, int optionKind, int choice, int value) {
  if (!IsSlot(race) || !raceTable[race] || optionKind < 0 || optionKind >= 70) return 0;
  const int status = relation[race];
  int bonus = status == RelationAlliance ? 50 : status == RelationFriendly ? 25 : status == RelationNeutral ? 10 : 0;
  bonus += tolerance[race] >= 0 ? bonus / 2 : -(bonus / 2);
  const int roll = choice >= 2 ? RandomInt(0, 100) : 0;

  int answer = 0;
  switch (choice) {
    case 0:
      answer = RandomInt(7, 8);
      break;
    case 1:
      answer = RandomInt(9, 10);
      break;
    case 2:
      if (!HasUrgentMatters(raceId) && roll < bonus + 20 && quorvex_helpers::GetRaceIncome(race) > 0) {
        counterOfferTerms[optionKind][0] = static_cast<u32>(RandomInt(35, 95));
        counterOfferTerms[optionKind][1] = 0;
        answer = 21;
      }
      break;
    case 3:
      if (roll < bonus + 10) answer = 22;
      break;
    case 4:
      if (roll < bonus + 50 && CanSpareSystem(static_cast<u32>(std::max(diplomacyContext.selectedSystemId, 0)), race))
        answer = 23;
      break;
    case 5: {
      const bool weaker = GetCouncilVotes() < raceTable[race]->GetCouncilVotes();
      if (!HasUrgentMatters(raceId) && weaker && roll < bonus - value + 40) answer = value == 5 ? 24 : 25;
      break;
    }
    default:
      break;
  }
  if (answer == 0) {
    AiDialogOption option;
    FindOptionByType(optionKind, option);
    answer = DiplomacyOptionTable::Get().PickRandomLineOrDefault(option);
  }
  return dialogAnswers[race][optionKind] = answer;
}
