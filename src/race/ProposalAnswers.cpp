// How a race answers what another one proposes. An answer is a line of the dialogue, or a code for what it wants in
// return, and is remembered for the rest of the turn.
#include "race/ProposalAnswers.h"

#include <algorithm>
#include <initializer_list>

#include "ai/DialogOption.h"
#include "ai/Diplomacy.h"
#include "ai/DiplomacyOptionTable.h"
#include "data/RaceTables.h"
#include "data/Technologies.h"
#include "foundation/Random.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "race/CRace.h"
#include "race/ColonyQueries.h"
#include "race/RaceMoney.h"
#include "race/TechFigures.h"

namespace {

enum Answer {
  noAnswer = 0,
  greetingAnswered = 5,
  wantsMoney = 31,
  wantsSystem,
  wantsTech,
  wantsSmallTribute,
  wantsTribute
};

constexpr int patienceCaps[8] = {4, 4, 6, 5, 4, 3, 2, 2};  // by relation

bool IsSlot(int race) {
  return race >= 0 && race < raceSlots;
}

bool Among(int kind, std::initializer_list<int> kinds) {
  return std::find(kinds.begin(), kinds.end(), kind) != kinds.end();
}

// Percent that the proposer's knowledge of others and its nature add.
double GetPersuasion(int proposer) {
  double bonus = IsSlot(proposer) ? quorvex_helpers::GetTechMiscStat(3, 4, proposer, 8) +
                                        quorvex_helpers::GetTechMiscStat(2, UniversalTranslatorTechIndex, proposer, 1)
                                  : 0;
  if (!IsSlot(proposer) || HasAbility(proposer, AbilityDevious)) return bonus + 20;
  return HasAbility(proposer, AbilityTelepathic) ? bonus + 10 : bonus;
}

}  // namespace

bool CRace::ConsumePatience(int otherRace) {
  if (!IsSlot(otherRace)) return false;
  u8& left = patience[otherRace];
  const bool any = left > 0;
  outOfPatience[otherRace] = !any;
  if (any) --left;
  left = static_cast<u8>(std::min<int>(left, patienceCaps[relation[otherRace]]));
  return any;
}

void CRace::RestorePatience(int otherRace) {
  if (IsSlot(otherRace)) SetPatience(otherRace, patience[otherRace] + 1);
}

void CRace::SetPatience(int otherRace, i32 value) {
  if (!IsSlot(otherRace)) return;
  patience[otherRace] = static_cast<u8>(std::clamp(value, 0, patienceCaps[relation[otherRace]]));
  outOfPatience[otherRace] = patience[otherRace] == 0;
}

f32 CRace::GetDialogAcceptanceChance(int proposer, int matter, int optionKind, int value) const {
  const DiplomacyOptionTable& table = DiplomacyOptionTable::Get();
  AiDialogOption option;
  FindOptionByType(optionKind, option);
  double attitude = table.GetRelationAcceptance(GetRelation(proposer)), interest = 0, penalty = 0;
  if (option.IsComplete()) {
    attitude *= table.GetAcceptanceFactor(option);
    interest = ScoreOptionForRace(raceId, proposer, option);
    if (option.concernsThirdRace) penalty = table.GetThirdRaceRelationWeight(GetRelation(value), option);
  }
  const double will = interest + attitude;
  const double greeting = table.GetGreetingWeight(matter, static_cast<int>(Details().philosophy));
  const double goodwill = IsSlot(proposer) ? std::clamp(tolerance[proposer], -10, 10) : 0;
  const double judged = will + will * (greeting + goodwill) * 0.01;
  return static_cast<f32>(std::clamp(judged + judged * GetPersuasion(proposer) * 0.01 - penalty, 0.0, 100.0));
}

int CRace::RespondToProposal(int proposer, int optionKind, int matter, int value, int value2) {
  if (!IsSlot(proposer) || optionKind < 0 || optionKind >= 70) return noAnswer;
  const bool hadPatience = ConsumePatience(proposer);
  const auto spareDetour = [&] {
    if (hadPatience) RestorePatience(proposer);
  };
  i32& stored = dialogAnswers[proposer][optionKind];
  const bool asksAgain = stored != 0;
  if (asksAgain && Among(optionKind, {1, 3, 5, 7, 9, 11, 13, 15, 17, 21, 22, 23, 26, 27, 42, 44})) return stored;
  const bool withoutRace = Among(optionKind, {50, 51, 52}) && value < 0 && value2 < 0;
  if (asksAgain && (optionKind == 35 || withoutRace)) {
    spareDetour();
    return stored;
  }
  if (optionKind == 35) {
    spareDetour();
    return stored = greetingAnswered;
  }
  if (optionKind >= 36 && optionKind <= 38) return noAnswer;
  return stored = DecideAnswer(proposer, optionKind, matter, value, value2);
}

int CRace::DecideAnswer(int proposer, int optionKind, int matter, int value, int value2) {
  const DiplomacyOptionTable& table = DiplomacyOptionTable::Get();
  AiDialogOption option;
  FindOptionByType(optionKind, option);
  const auto accept = [&] { return table.PickRandomLine(option); };
  const auto refuse = [&] { return table.PickRandomLineOrDefault(option); };

  if (optionKind == 25) {
    const u32 system = quorvex_helpers::GetSystemInSubSector(static_cast<u32>(value), static_cast<u32>(value2));
    if (system && GetSystemOwner(raceId, system) == raceId) return refuse();
  }
  const bool isDemand = optionKind == 31 || (optionKind >= 60 && optionKind <= 67);
  if (isDemand && !CheckIfWarIsAGoodIdea(proposer)) return accept();
  if (!IsOpenToOption(proposer, optionKind, value)) return refuse();
  if (Among(optionKind, {28, 29, 54, 55, 56})) return accept();

  const f32 chance = GetDialogAcceptanceChance(proposer, matter, optionKind, value);
  const double roll = RandomPercent();
  if (chance > roll) return accept();
  if (option.menu == MenuCancelTreaty) return InsistsOnTreaty(proposer, optionKind) ? refuse() : accept();
  const bool negotiable = option.menu == MenuTreaty || Among(optionKind, {50, 51, 52});
  if (negotiable && proposer == playerRaceId && roll < chance + 10) {
    if (const int wish = MakeCounterOffer(option, proposer)) return wish;
  }
  return refuse();
}

// What a race must want before it even considers the option.
bool CRace::IsOpenToOption(int proposer, int optionKind, int value) const {
  switch (optionKind) {
    case 13:
      return PrefersPeaceWith(proposer);
    case 15:
      return IsPeaceAcceptable(proposer, 3, false);
    case 17:
      return IsPeaceAcceptable(proposer, 3, true);
    case 19:
      return PrefersPeaceWith(value);
    case 46: {
      const PLANET_DEF* planet = FindPlanet(static_cast<u32>(value));
      return planet && CheckIfWarIsAGoodIdea(planet->owner);
    }
    case 50:
      return CheckIfWarIsAGoodIdea(value);
    default:
      return true;
  }
}

bool CRace::InsistsOnTreaty(int proposer, int optionKind) const {
  switch (optionKind) {
    case 2:
    case 4:
    case 6:
      return HasSeveralTreaties(proposer);
    case 10:
      return GetRelation(proposer) == RelationAlliance && gameState.councilWinnerRace < 0;
    case 16:
    case 18:
    case 41:
      return CheckIfWarIsAGoodIdea(proposer);
    default:
      return false;
  }
}

// 0 when there is nothing to ask for.
int CRace::MakeCounterOffer(const AiDialogOption& option, int proposer) {
  u32(&terms)[2] = counterOfferTerms[option.optionType];
  switch (PickSweetenedDealKind(option, proposer)) {
    case 0:
      terms[0] = static_cast<u32>(RandomInt(35, 95));
      terms[1] = 0;
      return i64{terms[0]} * quorvex_helpers::GetRaceIncome(proposer) > 0 ? wantsMoney : noAnswer;
    case 1:
      terms[0] = PickSweetenedDealSystem(proposer);
      terms[1] = 0;
      return wantsSystem;
    case 2: {
      const auto [field, tech] = PickSweetenedDealTech(proposer);
      terms[0] = tech;
      terms[1] = field;
      return wantsTech;
    }
    case 3:
      return wantsSmallTribute;
    case 4:
      return wantsTribute;
    default:
      return noAnswer;
  }
}
