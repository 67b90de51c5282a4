// What comes of an answer between two computer players.
#include <algorithm>
#include <iterator>
#include <optional>
#include <utility>

#include "ai/Diplomacy.h"
#include "app/CAsh.h"
#include "foundation/Log.h"
#include "race/CRace.h"
#include "race/Relations.h"

namespace {

// What an agreement is recorded with: a number, or a particular of the deal.
struct Terms {
  enum Source { number, colony, thirdRace, addressee, tribute } source = number;
  int value = 0;  // the number, or the sign of the tribute
};

constexpr Terms Number(int value) {
  return {Terms::number, value};
}
constexpr Terms theColony = {Terms::colony}, theThirdRace = {Terms::thirdRace}, theAddressee = {Terms::addressee};
constexpr Terms paysTribute = {Terms::tribute, -1}, getsTribute = {Terms::tribute, 1};

constexpr std::optional<DiplomaticOption> optionOfDeal;

// One meaning of an answer. Its five wordings are the lines from firstLine on.
struct Outcome {
  Reply firstLine;
  std::optional<DiplomaticOption> option;  // recorded on both sides
  int value;
  Incident incident;                    // of a tribute: the small one, whatever the deal's percentage
  float tolerance;                      // gained by both over eight turns
  Terms addresseeTerms, proposerTerms;  // of the race that answers, and of the one that asked
};

constexpr Outcome outcomes[] = {
    {Reply::Refusal, DiplomaticOption::None, 0, Incident::None, -0.5f, {}, {}},
    {Reply::FirmRefusal, DiplomaticOption::None, 0, Incident::None, -0.5f, {}, {}},
    {Reply::TradeTreatyAccepted, DiplomaticOption::TradeTreaty, 1, Incident::None, 3, {}, {}},
    {Reply::NonAggressionAccepted, DiplomaticOption::NonAggression, 1, Incident::None, 3, {}, {}},
    {Reply::FreeTradeAccepted, DiplomaticOption::FreeTrade, 1, Incident::None, 2, {}, {}},
    {Reply::FreeTravelAccepted, DiplomaticOption::FreeTravel, 1, Incident::None, 2, {}, {}},
    {Reply::ArmisticeAccepted, DiplomaticOption::Armistice, 1, Incident::None, 2, {}, {}},
    {Reply::PeaceAccepted, DiplomaticOption::Peace, 1, Incident::None, 2, {}, {}},
    {Reply::IntelligenceSharingAccepted,
     DiplomaticOption::IntelligenceSharing,
     1,
     Incident::IntelligenceSharing,
     0,
     {},
     {}},
    {Reply::ResearchSharingAccepted, DiplomaticOption::ResearchSharing, 1, Incident::ResearchSharing, 0, {}, {}},
    {Reply::TradeTreatyEnded, DiplomaticOption::CancelTradeTreaty, 0, Incident::TradeTreatyCancelled, 0, {}, {}},
    {Reply::TradeTreatyEndsAll, DiplomaticOption::CancelAllTreaties, 0, Incident::AllTreatiesCancelled, 0, {}, {}},
    {Reply::NonAggressionEnded, DiplomaticOption::CancelNonAggression, 0, Incident::NonAggressionCancelled, 0, {}, {}},
    {Reply::NonAggressionEndsInWar, DiplomaticOption::WarInResponse, 1, Incident::WarDeclared, 0, {}, {}},
    {Reply::FreeTradeEnded, DiplomaticOption::CancelFreeTrade, 0, Incident::FreeTradeCancelled, 0, {}, {}},
    {Reply::FreeTradeEndsAll, DiplomaticOption::CancelAllTreaties, 0, Incident::AllTreatiesCancelled, 0, {}, {}},
    {Reply::FreeTravelEnded, DiplomaticOption::CancelFreeTravel, 0, Incident::FreeTravelCancelled, 0, {}, {}},
    {Reply::FreeTravelEndsAll, DiplomaticOption::CancelAllTreaties, 0, Incident::AllTreatiesCancelled, 0, {}, {}},
    {Reply::ArmisticeEnded, DiplomaticOption::WarInResponse, 1, Incident::WarDeclared, 0, {}, {}},
    {Reply::PeaceEnded, DiplomaticOption::WarInResponse, 1, Incident::WarDeclared, 0, {}, {}},
    {Reply::AllianceEnded, DiplomaticOption::CancelAlliance, 0, Incident::AllianceCancelled, 0, {}, {}},
    {Reply::AllianceEndsInWar, DiplomaticOption::WarInResponse, 1, Incident::WarDeclared, 0, {}, {}},
    {Reply::IntelligenceSharingEnded,
     DiplomaticOption::CancelIntelligenceSharing,
     0,
     Incident::IntelligenceSharingCancelled,
     0,
     {},
     {}},
    {Reply::IntelligenceSharingEndsAlliance,
     DiplomaticOption::CancelAlliance,
     0,
     Incident::AllianceCancelled,
     0,
     {},
     {}},
    {Reply::ResearchSharingEnded,
     DiplomaticOption::CancelResearchSharing,
     0,
     Incident::ResearchSharingCancelled,
     0,
     {},
     {}},
    {Reply::ResearchSharingEndsAlliance, DiplomaticOption::CancelAlliance, 0, Incident::AllianceCancelled, 0, {}, {}},
    {Reply::TributeEnded, DiplomaticOption::CancelTribute, 0, Incident::TributeCancelled, 0, {}, {}},
    {Reply::TributeEndsInWar, DiplomaticOption::WarInResponse, 1, Incident::WarDeclared, 0, {}, {}},
    {Reply::MonetaryAidGranted, DiplomaticOption::RequestMonetaryAid, 1, Incident::MonetaryAid, 0, Number(-10),
     Number(10)},
    {Reply::SuppliesGranted, DiplomaticOption::RequestSupplies, 1, Incident::SuppliesAid, 0, Number(-1), Number(1)},
    {Reply::MonetaryAidEnded, DiplomaticOption::CancelMonetaryAid, 0, Incident::MonetaryAidCancelled, 0, {}, {}},
    {Reply::SuppliesEnded, DiplomaticOption::CancelSupplies, 0, Incident::SuppliesAidCancelled, 0, {}, {}},
    {Reply::AttackAgreed, optionOfDeal, 1, Incident::HelpAgreed, 0, theColony, theColony},
    {Reply::AttackRefused, DiplomaticOption::None, 0, Incident::None, -0.5f, {}, {}},
    {Reply::DefenceAgreed, optionOfDeal, 1, Incident::HelpAgreed, 0, theColony, theColony},
    {Reply::DefenceRefused, DiplomaticOption::None, 0, Incident::None, -0.5f, {}, {}},
    {Reply::BlockadeAgreed, optionOfDeal, 1, Incident::HelpAgreed, 0, theColony, theColony},
    {Reply::BlockadeRefused, DiplomaticOption::None, 0, Incident::None, -0.5f, {}, {}},
    {Reply::EmbargoAgreed, DiplomaticOption::EmbargoRace, 1, Incident::EmbargoAgreed, 0, theThirdRace, theThirdRace},
    {Reply::EmbargoRefused, DiplomaticOption::None, 0, Incident::None, -0.5f, {}, {}},
    {Reply::MakesPeace, DiplomaticOption::MakePeaceWith, 1, Incident::MakePeaceAgreed, 0, theThirdRace, theThirdRace},
    {Reply::DeclaresWar, DiplomaticOption::DeclareWarOn, 1, Incident::DeclareWarAgreed, 0, theThirdRace, theThirdRace},
    {Reply::BreaksAlliance, DiplomaticOption::BreakAllianceWith, 1, Incident::BreakAllianceAgreed, 0, theThirdRace,
     theThirdRace},
    {Reply::StopsHelping, DiplomaticOption::StopHelping, 1, Incident::StopHelpingAgreed, 0, theThirdRace, theThirdRace},
    {Reply::PaysTribute, DiplomaticOption::DemandTribute, 1, Incident::SmallTribute, 0, paysTribute, getsTribute},
    {Reply::LiftsBlockade, DiplomaticOption::LiftBlockade, 0, Incident::BlockadeLifted, 0, theColony, theColony},
    {Reply::LiftsEmbargo, DiplomaticOption::LiftEmbargo, 0, Incident::EmbargoLifted, 0, Number(-1), Number(-1)},
    {Reply::Surrenders, DiplomaticOption::DemandSurrender, 1, Incident::Surrender, 0, Number(1), {}},
    {Reply::TakesMonetaryAid, DiplomaticOption::OfferMonetaryAid, 1, Incident::MonetaryAid, 0, Number(1), Number(-1)},
    {Reply::TakesSupplies, DiplomaticOption::OfferSupplies, 1, Incident::SuppliesAid, 0, Number(1), Number(-1)},
    {Reply::EmbargoBorne, DiplomaticOption::ImposeEmbargo, 1, Incident::EmbargoImposed, 0, theAddressee, theAddressee},
    {Reply::EmbargoMeansWar, DiplomaticOption::WarInResponse, 1, Incident::WarDeclared, 0, {}, {}},
    {Reply::WarAccepted, DiplomaticOption::DeclareWar, 1, Incident::WarDeclared, 0, {}, {}},
    {Reply::MercyGranted, DiplomaticOption::BegForMercy, 1, Incident::MercyGranted, 0, {}, Number(1)},
    {Reply::MercyRefused, DiplomaticOption::None, 0, Incident::MercyRefused, 0, {}, {}},
    {Reply::SurrenderAccepted, DiplomaticOption::Surrender, 1, Incident::Surrender, 0, {}, Number(1)},
    // Threats: the first answer defies, the second one heeds.
    {Reply::ContinuesTrespassing, DiplomaticOption::StopTrespassing, 1, Incident::TrespassingThreatDefied, 0, {}, {}},
    {Reply::StopsTrespassing,
     DiplomaticOption::StopTrespassing,
     1,
     Incident::TrespassingThreatHeeded,
     0,
     {},
     Number(1)},
    {Reply::ContinuesAttacksOnShips,
     DiplomaticOption::StopAttacksOnShips,
     1,
     Incident::ShipAttackThreatDefied,
     0,
     {},
     {}},
    {Reply::StopsAttacksOnShips,
     DiplomaticOption::StopAttacksOnShips,
     1,
     Incident::ShipAttackThreatHeeded,
     0,
     {},
     Number(1)},
    {Reply::ContinuesAttacksOnColonies,
     DiplomaticOption::StopAttacksOnColonies,
     1,
     Incident::ColonyAttackThreatDefied,
     0,
     {},
     {}},
    {Reply::StopsAttacksOnColonies,
     DiplomaticOption::StopAttacksOnColonies,
     1,
     Incident::ColonyAttackThreatHeeded,
     0,
     {},
     Number(1)},
    {Reply::ContinuesEspionage, DiplomaticOption::StopEspionage, 1, Incident::EspionageThreatDefied, 0, {}, {}},
    {Reply::StopsEspionage, DiplomaticOption::StopEspionage, 1, Incident::EspionageThreatHeeded, 0, {}, Number(1)},
    {Reply::ContinuesSabotage, DiplomaticOption::StopSabotage, 1, Incident::SabotageThreatDefied, 0, {}, {}},
    {Reply::StopsSabotage, DiplomaticOption::StopSabotage, 1, Incident::SabotageThreatHeeded, 0, {}, Number(1)},
    {Reply::ContinuesBioWeapons, DiplomaticOption::StopBioWeapons, 1, Incident::BioWeaponThreatDefied, 0, {}, {}},
    {Reply::StopsBioWeapons, DiplomaticOption::StopBioWeapons, 1, Incident::BioWeaponThreatHeeded, 0, {}, Number(1)},
    {Reply::ContinuesHostilities, DiplomaticOption::StopHostilities, 1, Incident::HostilityThreatDefied, 0, {}, {}},
    {Reply::StopsHostilities, DiplomaticOption::StopHostilities, 1, Incident::HostilityThreatHeeded, 0, {}, Number(1)},
    {Reply::ContinuesExpansion, DiplomaticOption::StopExpansion, 1, Incident::ExpansionThreatDefied, 0, {}, {}},
    {Reply::StopsExpansion, DiplomaticOption::StopExpansion, 1, Incident::ExpansionThreatHeeded, 0, {}, Number(1)},
    {Reply::LiftsEmbargoOn, DiplomaticOption::LiftEmbargoOn, 0, Incident::EmbargoOnOtherLifted, 0, Number(-1),
     Number(-1)},
    {Reply::LiftsBlockadeOn, DiplomaticOption::LiftBlockadeOn, 0, Incident::BlockadeOnOtherLifted, 0, theColony,
     theColony}};

int Resolve(const Terms& terms, const DiplomacyDeal& deal, int addressee) {
  switch (terms.source) {
    case Terms::colony:
      return deal.colony;
    case Terms::thirdRace:
      return deal.race;
    case Terms::addressee:
      return addressee;
    case Terms::tribute:
      return terms.value * deal.tributePercent;
    default:
      return terms.value;
  }
}

void ApplyIncidents(CRace& addressee, CRace& proposer, Incident incident) {
  addressee.ApplyRelationIncident(proposer.raceId, incident);
  proposer.ApplyRelationIncident(addressee.raceId, incident);
}

void ApplyBoth(CRace& raceA, CRace& raceB, DiplomaticOption option, int value, int terms) {
  raceA.ApplyProposal(option, raceB.raceId, value, terms);
  raceB.ApplyProposal(option, raceA.raceId, value, terms);
}

void ApplyOutcome(const Outcome& outcome, const DiplomacyDeal& deal, CRace& addressee, CRace& proposer) {
  const DiplomaticOption option = outcome.option.value_or(deal.optionType);
  if (option != DiplomaticOption::None) {
    const int value = outcome.value;
    addressee.ApplyProposal(option, proposer.raceId, value, Resolve(outcome.addresseeTerms, deal, addressee.raceId));
    proposer.ApplyProposal(option, addressee.raceId, value, Resolve(outcome.proposerTerms, deal, addressee.raceId));
  }
  if (outcome.incident == Incident::SmallTribute) {
    ApplyIncidents(addressee, proposer,
                   deal.tributePercent == smallTributePercent ? Incident::SmallTribute : Incident::LargeTribute);
  } else if (outcome.incident != Incident::None) {
    ApplyIncidents(addressee, proposer, outcome.incident);
  }
  if (outcome.tolerance != 0) {
    AddToleranceModifier(addressee, proposer.raceId, outcome.tolerance, 8);
    AddToleranceModifier(proposer, addressee.raceId, outcome.tolerance, 8);
  }
}

void MakeAlliance(CRace& addressee, CRace& proposer) {
  addressee.ApplyProposal(DiplomaticOption::Alliance, proposer.raceId, 1, 0);
  addressee.previousTolerance[proposer.raceId] = addressee.tolerance[proposer.raceId];
  addressee.tolerance[proposer.raceId] += 10;
  addressee.toleranceChanged[proposer.raceId] = 1;
  proposer.ApplyProposal(DiplomaticOption::Alliance, addressee.raceId, 1, 0);
  proposer.ApplyRelationIncident(addressee.raceId, Incident::Alliance);
}

// The giver keeps the technology under its terms, the receiver under the details.
void HandOverTech(DiplomaticOption option, const DiplomacyDeal& deal, CRace& giver, CRace& receiver) {
  const ResearchField field = deal.tech.field;
  const int tech = deal.tech.tech;
  if (!receiver.MakeTechAvailable(tech, field)) {
    WriteLog("Logs/errorlog.txt", "CAsh::Diplomacy Selection, failed in setting new Tech. Already open!", true);
  }
  giver.ApplyProposal(option, receiver.raceId, 1, ToNumber(field), tech);
  receiver.ApplyProposal(option, giver.raceId, 1, 0, 0, ToNumber(field), tech);
}

void HandOverSystem(DiplomaticOption option, const DiplomacyDeal& deal, CRace& giver, CRace& receiver) {
  giver.ApplyProposal(option, receiver.raceId, 1, deal.system, 1);
  receiver.ApplyProposal(option, giver.raceId, 1, deal.system, 0);
  ApplyIncidents(giver, receiver, Incident::SystemGiven);
  pAsh->TransferSystemColonies(static_cast<u32>(deal.system), giver.raceId, receiver.raceId);
}

void Surrender(int loser, int winner) {
  pAsh->TransferAllColonies(loser, winner);
  pAsh->DefeatRace(loser);
}

void SetEmbargo(CRace& race, CRace& thirdRace, bool imposed) {
  const DiplomaticOption option = imposed ? DiplomaticOption::ImposeEmbargo : DiplomaticOption::LiftEmbargo;
  const Incident incident = imposed ? Incident::EmbargoImposed : Incident::EmbargoLifted;
  const int terms = imposed ? thirdRace.raceId : -1;
  for (auto [own, other] : {std::pair{&race, &thirdRace}, std::pair{&thirdRace, &race}}) {
    own->ApplyProposal(option, other->raceId, imposed ? 1 : 0, terms);
    own->ApplyRelationIncident(other->raceId, incident);
  }
}

}  // namespace

void AddToleranceModifier(CRace& race, int otherRace, float change, int turns) {
  if (otherRace < 0 || otherRace >= raceSlots) return;
  race.previousTolerance[otherRace] = race.tolerance[otherRace];
  if (otherRace == race.raceId) return;
  race.toleranceChanged[otherRace] = 1;
  race.toleranceModifiers.Add(static_cast<u32>(otherRace), change, turns);
}

void FollowThirdRaceDemand(DiplomaticOption optionType, int race, int thirdRace) {
  if (race == thirdRace || thirdRace < 0 || thirdRace >= raceSlots || !pAsh->races[thirdRace]) return;
  CRace &own = *pAsh->races[race], &third = *pAsh->races[thirdRace];
  switch (optionType) {
    case DiplomaticOption::MakePeaceWith:
      // The player makes his own peace.
      if (own.IsAtWarWith(thirdRace) && !third.IsPlayer()) ApplyBoth(own, third, DiplomaticOption::Peace, 1, 0);
      break;
    case DiplomaticOption::EmbargoRace:
    case DiplomaticOption::LiftEmbargoOn:
      SetEmbargo(own, third, optionType == DiplomaticOption::EmbargoRace);
      break;
    case DiplomaticOption::DeclareWarOn:
      if (!own.IsAtWarWith(thirdRace)) ApplyBoth(own, third, DiplomaticOption::DeclareWar, 1, 0);
      break;
    case DiplomaticOption::BreakAllianceWith:
    case DiplomaticOption::StopHelping:
      if (quorvex_helpers::AreAllied(race, thirdRace)) ApplyBoth(own, third, DiplomaticOption::CancelAlliance, 0, 0);
      if (optionType == DiplomaticOption::BreakAllianceWith) break;
      if (own.GivesMonetaryAidTo(thirdRace)) ApplyBoth(own, third, DiplomaticOption::CancelMonetaryAid, 0, 0);
      if (own.SuppliesRace(thirdRace)) ApplyBoth(own, third, DiplomaticOption::CancelSupplies, 0, 0);
      break;
    default:
      break;
  }
}

void CAsh::Diplomacy(const DiplomacyDeal& deal, int proposerId, int addresseeId) {
  CRace &proposer = *races[proposerId], &addressee = *races[addresseeId];
  const Reply firstLine = FirstWording(deal.replyLine);
  switch (firstLine) {
    case Reply::AllianceAccepted:
      return MakeAlliance(addressee, proposer);
    case Reply::GivesTech:
      HandOverTech(DiplomaticOption::DemandTech, deal, addressee, proposer);
      return ApplyIncidents(addressee, proposer, Incident::TechGiven);
    case Reply::RemovesShips: {
      const int sector = static_cast<int>(deal.location.first), subSector = static_cast<int>(deal.location.second);
      addressee.ApplyProposal(DiplomaticOption::RemoveShips, proposerId, 1, sector, subSector, 1);
      proposer.ApplyProposal(DiplomaticOption::RemoveShips, addresseeId, 1, sector, subSector);
      return ApplyIncidents(addressee, proposer, Incident::ShipsRemoved);
    }
    case Reply::GivesSystem:
      return HandOverSystem(DiplomaticOption::DemandSystem, deal, addressee, proposer);
    case Reply::TakesSystem:
      return HandOverSystem(DiplomaticOption::OfferSystem, deal, proposer, addressee);
    case Reply::TakesTech:
      HandOverTech(DiplomaticOption::OfferTech, deal, proposer, addressee);
      return ApplyIncidents(addressee, proposer, Incident::TechGiven);
    default:
      break;
  }
  const Outcome* outcome = std::find_if(std::begin(outcomes), std::end(outcomes),
                                        [&](const Outcome& candidate) { return candidate.firstLine == firstLine; });
  if (outcome == std::end(outcomes)) return;
  ApplyOutcome(*outcome, deal, addressee, proposer);
  if (outcome->addresseeTerms.source == Terms::thirdRace || firstLine == Reply::LiftsEmbargoOn) {
    FollowThirdRaceDemand(*outcome->option, addresseeId, deal.race);
  }
  if (firstLine == Reply::Surrenders) Surrender(addresseeId, proposerId);
  if (firstLine == Reply::SurrenderAccepted) Surrender(proposerId, addresseeId);
}
