#include "ai/talks/Exchange.h"

#include <algorithm>

#include "app/CAsh.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Incidents.h"
#include "race/news/TurnMessages.h"

using namespace quorvex_helpers;

namespace talks {

namespace {

using O = DiplomaticOption;

// Whose deed a message tells. A treaty and its end are always told as the partner's. A player who was pressed hears
// that he has "agreed to Human demands".
enum class Doer { Proposer, Addressee, PressedAddressee };
// What it names beside the partner.
enum class Subject { Nothing, Planet, Race, Tech, Place, System, Tribute };

struct DealMessage {
  O option;
  Doer doer;
  Subject subject = Subject::Nothing;
};

constexpr DealMessage dealMessages[] = {{O::CancelTribute, Doer::Proposer},
                                        {O::CancelMonetaryAid, Doer::Proposer},
                                        {O::CancelSupplies, Doer::Proposer},
                                        {O::RequestMonetaryAid, Doer::Addressee},
                                        {O::RequestSupplies, Doer::Addressee},
                                        {O::AttackColony, Doer::Addressee, Subject::Planet},
                                        {O::DefendColony, Doer::Addressee, Subject::Planet},
                                        {O::BlockadeColony, Doer::Addressee, Subject::Planet},
                                        {O::EmbargoRace, Doer::Addressee, Subject::Race},
                                        {O::MakePeaceWith, Doer::PressedAddressee, Subject::Race},
                                        {O::DeclareWarOn, Doer::PressedAddressee, Subject::Race},
                                        {O::BreakAllianceWith, Doer::PressedAddressee, Subject::Race},
                                        {O::StopHelping, Doer::PressedAddressee, Subject::Race},
                                        {O::DemandReparations, Doer::PressedAddressee},
                                        {O::DemandTribute, Doer::PressedAddressee, Subject::Tribute},
                                        {O::DemandTech, Doer::PressedAddressee, Subject::Tech},
                                        {O::RemoveShips, Doer::PressedAddressee, Subject::Place},
                                        {O::LiftBlockade, Doer::PressedAddressee},
                                        {O::LiftBlockadeOn, Doer::PressedAddressee, Subject::Planet},
                                        {O::LiftEmbargo, Doer::PressedAddressee},
                                        {O::LiftEmbargoOn, Doer::PressedAddressee, Subject::Race},
                                        {O::DemandSystem, Doer::PressedAddressee, Subject::System},
                                        {O::DemandSurrender, Doer::Addressee},
                                        {O::OfferTribute, Doer::Proposer, Subject::Tribute},
                                        {O::OfferSystem, Doer::Proposer, Subject::System},
                                        {O::OfferTech, Doer::Proposer, Subject::Tech},
                                        {O::OfferMonetaryAid, Doer::Proposer},
                                        {O::OfferSupplies, Doer::Proposer},
                                        {O::ImposeEmbargo, Doer::Proposer},
                                        {O::BegForMercy, Doer::Proposer},
                                        {O::DeclareWar, Doer::Proposer},
                                        {O::Surrender, Doer::Proposer}};

std::string NameSubject(Subject subject, const DiplomacyDeal& deal) {
  switch (subject) {
    case Subject::Planet:
      return GetPlanetName(u32(deal.colony));
    case Subject::Race:
      return GetRacePluralName(deal.race);
    case Subject::Tech:
      return GetDealTechName(deal.tech);
    case Subject::Place:
      return GetSubSectorName(deal.location.first, deal.location.second);
    case Subject::System:
      return GetSystemName(u32(deal.system));
    case Subject::Tribute:
      return ToString(deal.tributePercent);
    default:
      return "";
  }
}

// The partner's demands and pleas are called by his race, as in "Human demands".
void Tell(O option, bool playerDid, bool namesDemands, const std::string& subject = "") {
  const int partner = diplomacyContext.partnerRaceId;
  AddDealTurnMessage(partner, option, nullptr, TurnMessageId::Deal, playerDid ? DealSide::WeDid : DealSide::TheyDid,
                     namesDemands ? GetRaceName(partner) : GetRacePluralName(partner), subject);
}

// What follows between the race that agreed and the one that the deal is about.
struct ThirdRaceEffect {
  O demand;
  Pact pact;
  Incident incident = Incident::None;
};

constexpr ThirdRaceEffect thirdRaceEffects[] = {
    {O::MakePeaceWith, {O::Peace, 1}},
    {O::DeclareWarOn, {O::DeclareWar, 1}},
    {O::BreakAllianceWith, {O::CancelAlliance, 0}},
    {O::EmbargoRace, {O::ImposeEmbargo, 1, {Terms::thirdRace}, {Terms::thirdRace}}, Incident::EmbargoImposed},
    {O::LiftEmbargoOn, {O::LiftEmbargo, 0, Number(-1), Number(-1)}, Incident::EmbargoLifted}};

void EndAid(const DiplomacyDeal& deal, CRace& giver, CRace& receiver) {
  for (const auto& [aid, end] :
       {std::pair{Agreement::MonetaryAid, O::CancelMonetaryAid}, {Agreement::SuppliesAid, O::CancelSupplies}}) {
    if (giver.GetAgreementTerms(receiver.raceId, aid) < 0) {
      ApplyPact({end, 0}, deal, giver, receiver, GetOptionIncident(end));
    }
  }
}

}  // namespace

void Say(Reply line, TalkPage next) {
  diplomacyContext.speechKind = next == TalkPage::CounterOffer ? SpeechKind::CounterOffer : SpeechKind::Answer;
  diplomacyContext.speechLineId = ToNumber(line);
  diplomacyContext.page = next;
}

void TellDeal(const DiplomacyDeal& deal, bool playerProposed) {
  const auto row = std::ranges::find(dealMessages, deal.optionType, &DealMessage::option);
  const bool listed = row != std::end(dealMessages);
  const bool playerDid =
      listed ? playerProposed == (row->doer == Doer::Proposer) : playerProposed && IsThreat(deal.optionType);
  const bool pressed = playerDid && listed && row->doer == Doer::PressedAddressee;
  Tell(deal.optionType, playerDid, pressed, listed ? NameSubject(row->subject, deal) : "");
}

void TellSequel(DiplomaticOption sequel, bool playerDid) {
  if (sequel != O::None) Tell(sequel, playerDid, playerDid && sequel == O::RefuseMercy);
}

void ActOnThirdRace(const DiplomacyDeal& deal, CRace& race) {
  CRace* third = FindRace(deal.race);
  if (!third || third == &race) return;
  if (deal.optionType == O::StopHelping) return EndAid(deal, race, *third);
  const auto effect = std::ranges::find(thirdRaceEffects, deal.optionType, &ThirdRaceEffect::demand);
  if (effect != std::end(thirdRaceEffects)) ApplyPact(effect->pact, deal, race, *third, effect->incident);
}

}  // namespace talks
