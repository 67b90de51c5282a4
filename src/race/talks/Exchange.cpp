#include "race/talks/Exchange.h"

#include <algorithm>

#include "app/CAsh.h"
#include "game/Places.h"
#include "game/PlanetQueries.h"
#include "game/turn/TurnMessages.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Incidents.h"

using namespace quorvex_helpers;

namespace talks {

namespace {

using O = DiplomaticOption;

// Whose deed a message tells. A treaty and its end are always told as the partner's.
enum class Doer { Proposer, Addressee };
// What it names beside the partner, in the order of the message numbers from TurnMessageId::Deal on.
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
                                        {O::MakePeaceWith, Doer::Addressee, Subject::Race},
                                        {O::DeclareWarOn, Doer::Addressee, Subject::Race},
                                        {O::BreakAllianceWith, Doer::Addressee, Subject::Race},
                                        {O::StopHelping, Doer::Addressee, Subject::Race},
                                        {O::DemandReparations, Doer::Addressee},
                                        {O::DemandTribute, Doer::Addressee, Subject::Tribute},
                                        {O::DemandTech, Doer::Addressee, Subject::Tech},
                                        {O::RemoveShips, Doer::Addressee, Subject::Place},
                                        {O::LiftBlockade, Doer::Addressee},
                                        {O::LiftBlockadeOn, Doer::Addressee, Subject::Planet},
                                        {O::LiftEmbargo, Doer::Addressee},
                                        {O::LiftEmbargoOn, Doer::Addressee, Subject::Race},
                                        {O::DemandSystem, Doer::Addressee, Subject::System},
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
      return GetRaceName(deal.race);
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

DealSide GetSide(bool playerDid) {
  return playerDid ? DealSide::WeDid : DealSide::TheyDid;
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

void TellDeal(const DiplomacyDeal& deal, bool playerProposed, const Telling& telling) {
  const auto row = std::ranges::find(dealMessages, deal.optionType, &DealMessage::option);
  const bool listed = row != std::end(dealMessages);
  const Subject subject = listed ? row->subject : Subject::Nothing;
  const bool playerDid =
      listed ? playerProposed == (row->doer == Doer::Proposer) : playerProposed && IsThreat(deal.optionType);
  const bool plain = telling.plainNumber || subject == Subject::Tribute;
  const bool singular = telling.singular.value_or(subject == Subject::Race);
  const int partner = diplomacyContext.partnerRaceId;
  AddDealTurnMessage(partner, deal.optionType, nullptr, MessageAfter(TurnMessageId::Deal, plain ? 0 : u32(subject)),
                     GetSide(playerDid), singular ? GetRaceName(partner) : GetRacePluralName(partner),
                     subject == Subject::Race && !singular ? GetRacePluralName(deal.race) : NameSubject(subject, deal));
}

void TellSequel(DiplomaticOption sequel, bool playerDid) {
  if (sequel == O::None) return;
  const int partner = diplomacyContext.partnerRaceId;
  AddDealTurnMessage(partner, sequel, nullptr, TurnMessageId::Deal, GetSide(playerDid), GetRacePluralName(partner));
}

void ActOnThirdRace(const DiplomacyDeal& deal, CRace& race) {
  CRace* third = deal.race >= 0 && deal.race < raceSlots ? pAsh->races[deal.race] : nullptr;
  if (!third || third == &race) return;
  if (deal.optionType == O::StopHelping) return EndAid(deal, race, *third);
  const auto effect = std::ranges::find(thirdRaceEffects, deal.optionType, &ThirdRaceEffect::demand);
  if (effect != std::end(thirdRaceEffects)) ApplyPact(effect->pact, deal, race, *third, effect->incident);
}

}  // namespace talks
