// The player puts something to the partner, who answers or names a price.
#include "ai/talks/Exchange.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/Incidents.h"
#include "race/diplomacy/Relations.h"

namespace talks {

namespace {

using O = DiplomaticOption;

// What the partner is told beside the option.
std::pair<int, int> GetAskedValues(const DiplomacyDeal& deal) {
  if (deal.optionType == O::LiftEmbargoOn) return {deal.race, 0};
  if (deal.optionType == O::LiftBlockade) return {0, 0};
  switch (GetAgreedPact(deal.optionType).addressee.source) {
    case Terms::colony:
      return {deal.colony, 0};
    case Terms::thirdRace:
      return {deal.race, 0};
    case Terms::tribute:
      return {deal.tributePercent, 0};
    case Terms::system:
      return {deal.system, 0};
    case Terms::tech:
      return {ToNumber(deal.tech.field), deal.tech.tech};
    case Terms::place:
      return {deal.location.first, deal.location.second};
    default:
      return {0, 0};
  }
}

Reply AskPartner(int value, int value2) {
  const DiplomacyContext& talk = diplomacyContext;
  return GetPartner().RespondToProposal(GetPlayer().raceId, talk.proposal, talk.PendingAiDialogOption, value, value2);
}

bool MayNamePrice(TalkPage page) {
  using enum TalkPage;
  return page == Treaties || page == PeaceWith || page == WarOn || page == BreakWith || page == StopHelping ||
         page == LiftEmbargoOn;
}

// What is only announced can't be refused.
Incident GetRefusalIncident(const DiplomacyContext& talk) {
  using enum TalkPage;
  if (talk.page == Cancellations || talk.page == Declarations || talk.page == Threats) return Incident::None;
  return talk.proposal == O::DemandTribute ? Incident::TributeRefused : Incident::ProposalRefused;
}

// Whoever stops helping a race also ends an alliance with it.
void ActOnDeal(const DiplomacyDeal& deal, CRace& partner) {
  if (deal.optionType == O::StopHelping && quorvex_helpers::AreAllied(partner.raceId, deal.race)) {
    DiplomacyDeal alliance = deal;
    alliance.optionType = O::BreakAllianceWith;
    ActOnThirdRace(alliance, partner);
  }
  ActOnThirdRace(deal, partner);
}

void CarryOut(const Outcome& outcome, const DiplomacyDeal& deal) {
  CRace &player = GetPlayer(), &partner = GetPartner();
  if (outcome.incident == Incident::ProposalRefused) {
    return ApplyIncidents(partner, player, GetRefusalIncident(diplomacyContext));
  }
  TellDeal(deal, true);
  TellSequel(outcome.sequel, false);
  ApplyPact(outcome.pact, deal, partner, player, GetIncident(outcome, deal));
  ActOnDeal(deal, partner);
}

void PayPrice(Reply price) {
  CRace &player = GetPlayer(), &partner = GetPartner();
  DiplomacyDeal gift = GetPlayersDeal();
  Incident thanks = Incident::None;
  switch (price) {
    case Reply::WantsMoney: {
      const i64 amount = GetCounterOfferAmount(player.raceId);
      partner.AdjustTreasury(amount);
      return player.AdjustTreasury(-amount);
    }
    case Reply::WantsSystem:
      gift.optionType = O::OfferSystem;
      gift.system = i32(GetCounterOfferSystem());
      thanks = Incident::SystemGiven;
      break;
    case Reply::WantsTech:
      gift.optionType = O::OfferTech;
      gift.tech = GetCounterOfferTech();
      thanks = Incident::TechGiven;
      break;
    case Reply::WantsSmallTribute:
    case Reply::WantsLargeTribute:
      gift.optionType = O::OfferTribute;
      gift.tributePercent = price == Reply::WantsSmallTribute ? smallTributePercent : largeTributePercent;
      thanks = GetTributeIncident(gift.tributePercent);
      break;
    default:
      return;
  }
  TellDeal(gift, true);
  ApplyPact(GetAgreedPact(gift.optionType), gift, partner, player, Incident::None,
            "__reply3_sweetenDealResearchCounter ");
  partner.ApplyRelationIncident(player.raceId, thanks);
}

}  // namespace

DiplomacyDeal GetPlayersDeal() {
  const DiplomacyContext& talk = diplomacyContext;
  return {.replyLine = Reply::None,
          .colony = talk.proposal == O::LiftBlockade ? -1 : talk.selectedPlanetId,
          .race = talk.thirdRace,
          .tributePercent = 0,
          .system = talk.selectedSystemId,
          .optionType = talk.proposal,
          .tech = talk.selectedTech,
          .location = {talk.selectedSector, talk.selectedSubSector}};
}

void Propose(int tributePercent) {
  DiplomacyDeal deal = GetPlayersDeal();
  deal.tributePercent = tributePercent;
  const auto [value, value2] = GetAskedValues(deal);
  TakeAnswer(deal, AskPartner(value, value2));
}

void TakeAnswer(const DiplomacyDeal& deal, Reply answer) {
  if (IsCounterOffer(answer) && MayNamePrice(diplomacyContext.page)) return Say(answer, TalkPage::CounterOffer);
  if (const Outcome* outcome = FindOutcome(answer)) CarryOut(*outcome, deal);
  Say(answer, FirstWording(answer) == Reply::Surrenders ? TalkPage::Closing : TalkPage::Main);
}

void AnswerCounterOffer(bool agree) {
  DiplomacyContext& talk = diplomacyContext;
  if (!agree) {
    talk.speechKind = SpeechKind::Silent;
    talk.page = TalkPage::Main;
    return;
  }
  CRace &player = GetPlayer(), &partner = GetPartner();
  const DiplomacyDeal deal = GetPlayersDeal();
  const Pact pact = GetAgreedPact(deal.optionType);
  const Incident incident = GetOptionIncident(deal.optionType);
  ApplyIncidents(partner, player, incident);
  TellDeal(deal, true);
  ApplyPact(pact, deal, partner, player, pact.addressee.source == Terms::thirdRace ? incident : Incident::None);
  ActOnDeal(deal, partner);
  PayPrice(AskPartner(-1, -1));
  Say(partner.PickOptionReplyLine(partner.raceId, deal.optionType, deal.race), TalkPage::Main);
}

void AnswerOwnSurrender(bool yes) {
  DiplomacyContext& talk = diplomacyContext;
  if (!yes) {
    talk.page = TalkPage::Main;
    return;
  }
  talk.proposal = O::Surrender;
  const Reply answer = AskPartner(0, 0);
  if (FirstWording(answer) == Reply::SurrenderAccepted) {
    CRace &player = GetPlayer(), &partner = GetPartner();
    const DiplomacyDeal deal = GetPlayersDeal();
    TellDeal(deal, true);
    ApplyPact(GetAgreedPact(O::Surrender), deal, partner, player);
    for (const auto& [own, other] : {std::pair{&partner, player.raceId}, {&player, partner.raceId}}) {
      own->previousTolerance[other] = own->tolerance[other];
      own->toleranceChanged[other] = 1;
    }
  }
  Say(answer, TalkPage::Closing);
}

}  // namespace talks
