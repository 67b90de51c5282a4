// How a race answers what another one proposes. An answer is a line of the dialogue, or a code for what it wants in
// return, and is remembered for the rest of the turn.
#include <algorithm>
#include <initializer_list>

#include "ai/CandidateOptions.h"
#include "ai/DiplomacyOptionTable.h"
#include "ai/FleetPlanner.h"
#include "ai/ValidateOption.h"
#include "ai/talks/DialogueReplies.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "race/diplomacy/Agreements.h"
#include "race/diplomacy/DialogOption.h"
#include "race/diplomacy/Relations.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"

namespace {

bool Among(DiplomaticOption kind, std::initializer_list<DiplomaticOption> kinds) {
  return std::find(kinds.begin(), kinds.end(), kind) != kinds.end();
}

// Percent that the proposer's knowledge of others and its nature add.
double GetPersuasion(int proposer) {
  double bonus = IsRaceSlot(proposer)
                     ? quorvex_helpers::GetTechMiscStat(Tech::Xenobiology, proposer, TechStat::Diplomacy) +
                           quorvex_helpers::GetTechMiscStat(Tech::UniversalTranslator, proposer, TechStat::First)
                     : 0;
  if (!IsRaceSlot(proposer) || HasAbility(proposer, Ability::Devious)) return bonus + 20;
  return HasAbility(proposer, Ability::Telepathic) ? bonus + 10 : bonus;
}

// Its ships can't keep a promise to attack that race before it declares war, and an embargo would end these treaties.
bool IsBoundToPeaceWith(const CRace& race, int otherRace) {
  return quorvex_helpers::AreAllied(race.raceId, otherRace) || HasPeaceTreaty(race, otherRace) ||
         race.HasAgreement(otherRace, Agreement::Armistice);
}

// The agreement lasts for the year in which the war begins.
bool HasJustGoneToWar(const CRace& race, int otherRace) {
  return race.HasAgreement(otherRace, Agreement::DeclareWar);
}

// What a race must want before it even considers the option.
bool IsOpenToOption(const CRace& race, int proposer, DiplomaticOption optionKind, int value) {
  switch (optionKind) {
    case DiplomaticOption::Peace:
      return !HasJustGoneToWar(race, proposer) && race.PrefersPeaceWith(proposer);
    case DiplomaticOption::Armistice:
      if (HasJustGoneToWar(race, proposer)) return false;
      [[fallthrough]];
    case DiplomaticOption::BegForMercy:  // nothing else stops a war once the council has a leader
      return gameState.councilWinnerRace >= 0 || race.PrefersPeaceWith(proposer);
    case DiplomaticOption::NonAggression:
      return race.IsPeaceAcceptable(proposer, 3, false);
    case DiplomaticOption::Alliance:
      return race.IsPeaceAcceptable(proposer, 3, true);
    case DiplomaticOption::MakePeaceWith:
      return !HasJustGoneToWar(race, value) && race.PrefersPeaceWith(value);
    case DiplomaticOption::AttackColony: {
      const PLANET_DEF* planet = FindPlanet(u32(value));
      return planet && IsInContact(race.GetRelation(planet->owner)) && !IsBoundToPeaceWith(race, planet->owner) &&
             (race.IsAtWarWith(planet->owner) || race.CheckIfWarIsAGoodIdea(planet->owner));
    }
    case DiplomaticOption::DefendColony:
      return CanSendDefenders(race.raceId, u32(value));
    case DiplomaticOption::BlockadeColony: {  // ships of others let traders pass
      const PLANET_DEF* planet = FindPlanet(u32(value));
      return planet && quorvex_helpers::AreHostile(race.raceId, planet->owner) &&
             !IsBoundToPeaceWith(race, planet->owner);
    }
    case DiplomaticOption::EmbargoRace:  // an embargo would end a war
      return IsInContact(race.GetRelation(value)) && !IsBoundToPeaceWith(race, value) && !race.IsAtWarWith(value);
    case DiplomaticOption::DeclareWarOn:
      return IsInContact(race.GetRelation(value)) && !MustKeepPeace(race, value) && race.CheckIfWarIsAGoodIdea(value);
    case DiplomaticOption::DemandTribute:
      return HasFewerVotes(race, proposer);
    case DiplomaticOption::DemandSystem:
      return HasFewerVotes(race, proposer) && CanSpareSystem(race, u32(value), proposer);
    default:
      return true;
  }
}

// Peace includes an armistice.
bool HasAskedForTreaty(const CRace& race, int otherRace, DiplomaticOption treaty) {
  return std::ranges::any_of(race.dialogHistory[otherRace], [treaty](const DialogueRecord& record) {
    const bool covers = record.optionType == treaty ||
                        (treaty == DiplomaticOption::Armistice && record.optionType == DiplomaticOption::Peace);
    return covers && record.raisedByThisRace && record.turn == gameState.turn;
  });
}

bool InsistsOnTreaty(const CRace& race, int proposer, DiplomaticOption optionKind) {
  switch (optionKind) {
    case DiplomaticOption::CancelTradeTreaty:
    case DiplomaticOption::CancelFreeTrade:
    case DiplomaticOption::CancelFreeTravel:
      return race.HasSeveralTreaties(proposer);
    case DiplomaticOption::CancelResearchSharing:
      return race.GetRelation(proposer) == Relation::Alliance && gameState.councilWinnerRace < 0;
    case DiplomaticOption::CancelNonAggression:
    case DiplomaticOption::CancelAlliance:
    case DiplomaticOption::CancelTribute:
      return race.CheckIfWarIsAGoodIdea(proposer);
    default:
      return false;
  }
}

// None when there is nothing to ask for.
Reply MakeCounterOffer(CRace& race, const AiDialogOption& option, int proposer) {
  u32(&terms)[2] = race.counterOfferTerms[option.optionType];
  switch (race.PickSweetenedDealKind(option, proposer)) {
    case Sweetener::Money:
      terms[0] = u32(RandomInt(35, 95));
      terms[1] = 0;
      return i64{terms[0]} * quorvex_helpers::GetRaceIncome(proposer) > 0 ? Reply::WantsMoney : Reply::None;
    case Sweetener::System:
      terms[0] = race.PickSweetenedDealSystem(proposer);
      terms[1] = 0;
      return Reply::WantsSystem;
    case Sweetener::Tech: {
      const auto [field, tech] = race.PickSweetenedDealTech(proposer);
      terms[0] = tech;
      terms[1] = ToNumber(field);
      return Reply::WantsTech;
    }
    case Sweetener::SmallTribute:
      return Reply::WantsSmallTribute;
    case Sweetener::LargeTribute:
      return Reply::WantsLargeTribute;
    default:
      return Reply::None;
  }
}

Reply DecideAnswer(CRace& race, int proposer, DiplomaticOption optionKind, DiplomaticOption matter, int value,
                   int value2) {
  const DiplomacyOptionTable& table = DiplomacyOptionTable::Get();
  AiDialogOption option;
  FindOptionByType(optionKind, option);
  const auto accept = [&] { return table.PickRandomLine(option); };
  const auto refuse = [&] { return table.PickRandomLineOrDefault(option); };

  if (optionKind == DiplomaticOption::RemoveShips) {
    const u32 system = quorvex_helpers::GetSystemInSubSector(u32(value), u32(value2));
    if (system && GetSystemOwner(race.raceId, system) == race.raceId) return refuse();
  }
  const bool isDemand = optionKind == DiplomaticOption::ImposeEmbargo || IsThreat(optionKind);
  if (isDemand && !race.CheckIfWarIsAGoodIdea(proposer)) return accept();
  if (option.menu == DialogMenu::Treaty && proposer == race.playerRaceId && !HasJustGoneToWar(race, proposer) &&
      HasAskedForTreaty(race, proposer, optionKind))
    return accept();
  if (!IsOpenToOption(race, proposer, optionKind, value)) {
    // The first wording says that it has no ships to spare.
    return optionKind == DiplomaticOption::DefendColony ? Reply::DefenceRefused : refuse();
  }
  if (Among(optionKind, {DiplomaticOption::OfferTribute, DiplomaticOption::OfferSystem, DiplomaticOption::OfferTech,
                         DiplomaticOption::OfferMonetaryAid, DiplomaticOption::OfferSupplies}))
    return accept();

  const f32 chance = race.GetDialogAcceptanceChance(proposer, matter, optionKind, value);
  const double roll = RandomPercent();
  if (chance > roll) return accept();
  if (option.menu == DialogMenu::CancelTreaty) return InsistsOnTreaty(race, proposer, optionKind) ? refuse() : accept();
  const bool negotiable = option.menu == DialogMenu::Treaty ||
                          Among(optionKind, {DiplomaticOption::DeclareWarOn, DiplomaticOption::BreakAllianceWith,
                                             DiplomaticOption::StopHelping});
  if (negotiable && proposer == race.playerRaceId && roll < chance + 10) {
    if (const Reply wish = MakeCounterOffer(race, option, proposer); wish != Reply::None) return wish;
  }
  return refuse();
}

}  // namespace

f32 CRace::GetDialogAcceptanceChance(int proposer, DiplomaticOption matter, DiplomaticOption optionKind,
                                     int value) const {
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
  const double greeting = table.GetGreetingWeight(matter, Details().philosophy);
  const double goodwill = IsRaceSlot(proposer) ? std::clamp(tolerance[proposer], -10, 10) : 0;
  const double judged = will + will * (greeting + goodwill) * 0.01;
  return f32(std::clamp(judged + judged * GetPersuasion(proposer) * 0.01 - penalty, 0.0, 100.0));
}

Reply CRace::RespondToProposal(int proposer, DiplomaticOption optionKind, DiplomaticOption matter, int value,
                               int value2) {
  if (!IsRaceSlot(proposer) || !IsTabledOption(optionKind)) return Reply::None;
  const bool hadPatience = ConsumePatience(proposer);
  const auto spareDetour = [&] {
    if (hadPatience) RestorePatience(proposer);
  };
  Reply& stored = dialogAnswers[proposer][optionKind];
  // Since then he may have given that system away, or all his others.
  if (stored == Reply::WantsSystem && !CheckForAnyAvailableSystems(counterOfferTerms[optionKind][0], proposer))
    stored = Reply::None;
  const bool asksAgain = stored != Reply::None;
  if (asksAgain &&
      Among(optionKind,
            {DiplomaticOption::TradeTreaty, DiplomaticOption::FreeTrade, DiplomaticOption::FreeTravel,
             DiplomaticOption::IntelligenceSharing, DiplomaticOption::ResearchSharing, DiplomaticOption::Armistice,
             DiplomaticOption::Peace, DiplomaticOption::NonAggression, DiplomaticOption::Alliance,
             DiplomaticOption::DemandSurrender, DiplomaticOption::DemandReparations, DiplomaticOption::DemandTribute,
             DiplomaticOption::LiftBlockade, DiplomaticOption::LiftEmbargo, DiplomaticOption::RequestMonetaryAid,
             DiplomaticOption::RequestSupplies}))
    return stored;
  const bool withoutRace = Among(optionKind, {DiplomaticOption::DeclareWarOn, DiplomaticOption::BreakAllianceWith,
                                              DiplomaticOption::StopHelping}) &&
                           value < 0 && value2 < 0;
  if (asksAgain && (optionKind == DiplomaticOption::OpenCommunications || withoutRace)) {
    spareDetour();
    return stored;
  }
  if (optionKind == DiplomaticOption::OpenCommunications) {
    spareDetour();
    return stored = Reply::ConnectionEstablished;
  }
  if (IsGreeting(optionKind)) return Reply::None;
  return stored = DecideAnswer(*this, proposer, optionKind, matter, value, value2);
}
