#include "ai/talks/Outcomes.h"

#include <algorithm>

#include "app/CAsh.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/money/RaceMoney.h"

namespace talks {

namespace {

using O = DiplomaticOption;
using I = Incident;
using R = Reply;

constexpr Pact Begin(O option, Terms addressee = {}, Terms proposer = {}) {
  return {option, 1, addressee, proposer};
}
constexpr Pact End(O option, Terms terms = {}) {
  return {option, 0, terms, terms};
}
constexpr Pact About(O option, Terms::Source subject) {
  return Begin(option, {subject}, {subject});
}
constexpr Pact Demand(O option, Terms::Source what) {
  return Begin(option, Gives(what), Gets(what));
}
constexpr Pact Offer(O option, Terms::Source what) {
  return Begin(option, Gets(what), Gives(what));
}
constexpr Pact Heeded(O threat) {
  return Begin(threat, {}, Number(1));
}
constexpr Pact war = Begin(O::WarInResponse), noTreaties = End(O::CancelAllTreaties);

// Of the rows of one option, the one in which the addressee gives in stands first.
constexpr Outcome outcomes[] = {
    {R::Refusal, {}, I::ProposalRefused},
    {R::FirmRefusal, {}, I::ProposalRefused},

    {R::TradeTreatyAccepted, Begin(O::TradeTreaty), I::TradeTreaty},
    {R::FreeTradeAccepted, Begin(O::FreeTrade), I::FreeTrade},
    {R::FreeTravelAccepted, Begin(O::FreeTravel), I::FreeTravel},
    {R::IntelligenceSharingAccepted, Begin(O::IntelligenceSharing), I::IntelligenceSharing},
    {R::ResearchSharingAccepted, Begin(O::ResearchSharing), I::ResearchSharing},
    {R::ArmisticeAccepted, Begin(O::Armistice), I::Armistice},
    {R::PeaceAccepted, Begin(O::Peace), I::Peace},
    {R::NonAggressionAccepted, Begin(O::NonAggression), I::NonAggression},
    {R::AllianceAccepted, Begin(O::Alliance), I::Alliance},

    {R::TradeTreatyEnded, End(O::CancelTradeTreaty), I::TradeTreatyCancelled},
    {R::TradeTreatyEndsAll, noTreaties, I::AllTreatiesCancelled, O::CancelAllTreaties},
    {R::FreeTradeEnded, End(O::CancelFreeTrade), I::FreeTradeCancelled},
    {R::FreeTradeEndsAll, noTreaties, I::AllTreatiesCancelled, O::CancelAllTreaties},
    {R::FreeTravelEnded, End(O::CancelFreeTravel), I::FreeTravelCancelled},
    {R::FreeTravelEndsAll, noTreaties, I::AllTreatiesCancelled, O::CancelAllTreaties},
    {R::AllianceEnded, End(O::CancelAlliance), I::AllianceCancelled},
    {R::AllianceEndsInWar, war, I::WarDeclared, O::WarInResponse},
    {R::IntelligenceSharingEnded, End(O::CancelIntelligenceSharing), I::IntelligenceSharingCancelled},
    {R::IntelligenceSharingEndsAlliance, End(O::CancelAlliance), I::AllianceCancelled, O::CancelAllTreaties},
    {R::ResearchSharingEnded, End(O::CancelResearchSharing), I::ResearchSharingCancelled},
    {R::ResearchSharingEndsAlliance, End(O::CancelAlliance), I::AllianceCancelled, O::CancelAlliance},
    {R::ArmisticeEnded, Begin(O::CancelArmistice), I::WarDeclared},
    {R::PeaceEnded, war, I::WarDeclared, O::WarInResponse},
    {R::NonAggressionEnded, End(O::CancelNonAggression), I::NonAggressionCancelled},
    {R::NonAggressionEndsInWar, war, I::WarDeclared, O::WarInResponse},
    {R::TributeEnded, End(O::CancelTribute), I::TributeCancelled},
    {R::TributeEndsInWar, war, I::WarDeclared, O::WarInResponse},
    {R::MonetaryAidEnded, End(O::CancelMonetaryAid), I::MonetaryAidCancelled},
    {R::SuppliesEnded, End(O::CancelSupplies), I::SuppliesAidCancelled},

    {R::MonetaryAidGranted, Begin(O::RequestMonetaryAid, Number(-monetaryAidPercent), Number(monetaryAidPercent)),
     I::MonetaryAid},
    {R::SuppliesGranted, Begin(O::RequestSupplies, Number(-1), Number(1)), I::SuppliesAid},
    {R::AttackAgreed, About(O::AttackColony, Terms::colony), I::HelpAgreed},
    {R::AttackRefused, {}, I::ProposalRefused},
    {R::DefenceAgreed, About(O::DefendColony, Terms::colony), I::HelpAgreed},
    {R::DefenceRefused, {}, I::ProposalRefused},
    {R::BlockadeAgreed, About(O::BlockadeColony, Terms::colony), I::HelpAgreed},
    {R::BlockadeRefused, {}, I::ProposalRefused},
    {R::EmbargoAgreed, About(O::EmbargoRace, Terms::thirdRace), I::EmbargoAgreed},

    {R::MakesPeace, About(O::MakePeaceWith, Terms::thirdRace), I::MakePeaceAgreed},
    {R::DeclaresWar, About(O::DeclareWarOn, Terms::thirdRace), I::DeclareWarAgreed},
    {R::BreaksAlliance, About(O::BreakAllianceWith, Terms::thirdRace), I::BreakAllianceAgreed},
    {R::StopsHelping, About(O::StopHelping, Terms::thirdRace), I::StopHelpingAgreed},
    {R::PaysReparations, Begin(O::DemandReparations, Number(-1), Number(1)), I::Reparations},
    {R::PaysTribute, Demand(O::DemandTribute, Terms::tribute), I::SmallTribute},
    {R::GivesTech, Demand(O::DemandTech, Terms::tech), I::TechGiven},
    {R::RemovesShips, Demand(O::RemoveShips, Terms::place), I::ShipsRemoved},
    {R::LiftsBlockade, End(O::LiftBlockade, {Terms::colony}), I::BlockadeLifted},
    {R::LiftsBlockadeOn, End(O::LiftBlockadeOn, {Terms::colony}), I::BlockadeOnOtherLifted},
    {R::LiftsEmbargo, End(O::LiftEmbargo, Number(-1)), I::EmbargoLifted},
    {R::LiftsEmbargoOn, End(O::LiftEmbargoOn, Number(-1)), I::EmbargoOnOtherLifted},
    {R::GivesSystem, Demand(O::DemandSystem, Terms::system), I::SystemGiven},
    {R::Surrenders, Begin(O::DemandSurrender, Number(1)), I::Surrender},

    {R::TakesTribute, Offer(O::OfferTribute, Terms::tribute), I::SmallTribute},
    {R::TakesSystem, Offer(O::OfferSystem, Terms::system), I::SystemGiven},
    {R::TakesTech, Offer(O::OfferTech, Terms::tech), I::TechGiven},
    {R::TakesMonetaryAid, Begin(O::OfferMonetaryAid, Number(monetaryAidPercent), Number(-monetaryAidPercent)),
     I::MonetaryAid},
    {R::TakesSupplies, Begin(O::OfferSupplies, Number(1), Number(-1)), I::SuppliesAid},

    {R::EmbargoBorne, About(O::ImposeEmbargo, Terms::addressee), I::EmbargoImposed},
    {R::EmbargoMeansWar, war, I::WarDeclared, O::WarInResponse},
    {R::WarAccepted, Begin(O::DeclareWar), I::WarDeclared, O::WarInResponse},
    {R::MercyGranted, Begin(O::BegForMercy, {}, Number(1)), I::MercyGranted, O::GrantMercy},
    {R::MercyRefused, {}, I::MercyRefused, O::RefuseMercy},
    {R::SurrenderAccepted, Begin(O::Surrender, {}, Number(1)), I::Surrender},

    {R::StopsTrespassing, Heeded(O::StopTrespassing), I::TrespassingThreatHeeded},
    {R::ContinuesTrespassing, Begin(O::StopTrespassing), I::TrespassingThreatDefied},
    {R::StopsAttacksOnShips, Heeded(O::StopAttacksOnShips), I::ShipAttackThreatHeeded},
    {R::ContinuesAttacksOnShips, Begin(O::StopAttacksOnShips), I::ShipAttackThreatDefied},
    {R::StopsAttacksOnColonies, Heeded(O::StopAttacksOnColonies), I::ColonyAttackThreatHeeded},
    {R::ContinuesAttacksOnColonies, Begin(O::StopAttacksOnColonies), I::ColonyAttackThreatDefied},
    {R::StopsEspionage, Heeded(O::StopEspionage), I::EspionageThreatHeeded},
    {R::ContinuesEspionage, Begin(O::StopEspionage), I::EspionageThreatDefied},
    {R::StopsSabotage, Heeded(O::StopSabotage), I::SabotageThreatHeeded},
    {R::ContinuesSabotage, Begin(O::StopSabotage), I::SabotageThreatDefied},
    {R::StopsBioWeapons, Heeded(O::StopBioWeapons), I::BioWeaponThreatHeeded},
    {R::ContinuesBioWeapons, Begin(O::StopBioWeapons), I::BioWeaponThreatDefied},
    {R::StopsHostilities, Heeded(O::StopHostilities), I::HostilityThreatHeeded},
    {R::ContinuesHostilities, Begin(O::StopHostilities), I::HostilityThreatDefied},
    {R::StopsExpansion, Heeded(O::StopExpansion), I::ExpansionThreatHeeded},
    {R::ContinuesExpansion, Begin(O::StopExpansion), I::ExpansionThreatDefied}};

void Record(const Pact& pact, const Terms& terms, const DiplomacyDeal& deal, int addressee, CRace& race, int other) {
  const auto record = [&](int amount, int detail = 0, int detail2 = 0, int detail3 = 0) {
    race.ApplyProposal(pact.option, other, pact.value, amount, detail, detail2, detail3);
  };
  const bool gives = terms.value < 0;
  const int field = ToNumber(deal.tech.field);
  switch (terms.source) {
    case Terms::number:
      return record(terms.value);
    case Terms::colony:
      return record(deal.colony);
    case Terms::thirdRace:
      return record(deal.race);
    case Terms::addressee:
      return record(addressee);
    case Terms::tribute:
      return record(terms.value * deal.tributePercent);
    case Terms::system:
      return record(deal.system, gives);
    case Terms::tech:
      return gives ? record(field, deal.tech.tech) : record(0, 0, field, deal.tech.tech);
    case Terms::place:
      return record(int(deal.location.first), int(deal.location.second), gives);
  }
}

}  // namespace

const Outcome* FindOutcome(Reply line) {
  const auto found = std::ranges::find(outcomes, FirstWording(line), &Outcome::firstLine);
  return found == std::end(outcomes) ? nullptr : found;
}

Incident GetIncident(const Outcome& outcome, const DiplomacyDeal& deal) {
  return outcome.incident == Incident::SmallTribute ? GetTributeIncident(deal.tributePercent) : outcome.incident;
}

Pact GetAgreedPact(DiplomaticOption option) {
  const auto found = std::ranges::find(outcomes, option, [](const Outcome& row) { return row.pact.option; });
  return found == std::end(outcomes) ? Begin(option) : found->pact;
}

void ApplyPact(const Pact& pact, const DiplomacyDeal& deal, CRace& addressee, CRace& proposer, Incident incident,
               const char* step) {
  const Terms::Source subject = pact.addressee.source;
  const bool demanded = pact.addressee.value < 0;
  CRace &giver = demanded ? addressee : proposer, &receiver = demanded ? proposer : addressee;
  if (subject == Terms::tech) GrantTech(receiver, deal.tech, step);
  if (pact.option != DiplomaticOption::None) {
    Record(pact, pact.addressee, deal, addressee.raceId, addressee, proposer.raceId);
    Record(pact, pact.proposer, deal, addressee.raceId, proposer, addressee.raceId);
  }
  // It binds both, even when a third race has asked for it.
  if (pact.option == DiplomaticOption::Peace)
    proposer.dialogHistory[addressee.raceId].push_back({pact.option, gameState.turn, 1});
  ApplyIncidents(addressee, proposer, incident);
  if (subject == Terms::system) {
    pAsh->TransferSystemColonies(u32(deal.system), giver.raceId, receiver.raceId);
  }
}

void ApplyIncidents(CRace& first, CRace& second, Incident incident) {
  if (incident == Incident::None) return;
  first.ApplyRelationIncident(second.raceId, incident);
  second.ApplyRelationIncident(first.raceId, incident);
}

Incident GetTributeIncident(int percent) {
  return percent == smallTributePercent ? Incident::SmallTribute : Incident::LargeTribute;
}

void GrantTech(CRace& race, Technology tech, const char* step) {
  if (IsResearchField(tech.field) && race.MakeTechAvailable(tech.tech, tech.field)) return;
  WriteLog(logs::errors, FormatString("CAsh::Diplomacy Selection, %1%failed in setting new Tech. Already open!", step),
           true);
}

}  // namespace talks
