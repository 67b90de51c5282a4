// The partner has called with a matter: he announces it, or the player agrees, refuses or asks for something in return.
#include <algorithm>

#include "ai/talks/DialogueReplies.h"
#include "ai/talks/Exchange.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/Incidents.h"

namespace talks {

namespace {

using O = DiplomaticOption;

constexpr O cancellations[] = {
    O::CancelTradeTreaty,     O::CancelFreeTrade, O::CancelFreeTravel,  O::CancelIntelligenceSharing,
    O::CancelResearchSharing, O::CancelArmistice, O::CancelPeace,       O::CancelNonAggression,
    O::CancelAlliance,        O::CancelTribute,   O::CancelMonetaryAid, O::CancelSupplies};

// Nothing for a matter that waits for the player's answer.
std::optional<Pact> FindAnnouncement(O option) {
  if (std::ranges::count(cancellations, option)) return Pact{option, 0};
  if (option == O::ImposeEmbargo || option == O::DeclareWar || option == O::Surrender || IsThreat(option)) {
    return GetAgreedPact(option);
  }
  return std::nullopt;
}

void CarryOutProposal(bool forMoney = false) {
  CRace &player = GetPlayer(), &partner = GetPartner();
  const DiplomacyDeal deal = GetPartnersDeal();
  const O option = deal.optionType;
  const bool mercy = option == O::BegForMercy;
  const Incident incident = mercy ? Incident::MercyGranted : GetOptionIncident(option);
  Pact pact = GetAgreedPact(option);
  if (option == O::OfferSupplies) pact = {option, 1, Number(10), Number(-10)};

  if (forMoney) ApplyIncidents(partner, player, incident);
  TellDeal(deal, false);
  if (mercy) TellSequel(O::GrantMercy, true);
  const bool felt = !forMoney || pact.addressee.source == Terms::thirdRace;
  ApplyPact(pact, deal, player, partner, felt ? incident : Incident::None);
  ActOnThirdRace(deal, player);
}

Reply AskPartner(ProposalResponse response, int value = 0) {
  return GetPartner().AnswerPlayerResponse(GetPlayer().raceId, diplomacyContext.proposal, response, value);
}

void Conclude(ProposalResponse response) {
  Say(AskPartner(response), TalkPage::Closing);
}

void Refuse() {
  const O option = diplomacyContext.proposal;
  Incident incident = option == O::DemandTribute ? Incident::TributeRefused : Incident::ProposalRefused;
  if (option == O::BegForMercy) {
    TellDeal(GetPartnersDeal(), false);
    TellSequel(O::RefuseMercy, true);
    incident = Incident::MercyRefused;
  }
  ApplyIncidents(GetPartner(), GetPlayer(), incident);
  Conclude(ProposalResponse::Refuse);
}

DiplomacyDeal GetWish(O option) {
  DiplomacyDeal wish = GetPlayersDeal();
  wish.optionType = option;
  return wish;
}

}  // namespace

DiplomacyDeal GetPartnersDeal() {
  const CRace& partner = GetPartner();
  const int player = GetPlayer().raceId;
  const O option = diplomacyContext.proposal;
  return {.replyLine = Reply::None,
          .colony = option == O::LiftBlockade ? 0 : partner.proposalColony[player],
          .race = partner.proposalRace[player],
          .tributePercent = partner.proposalTributePercent[player],
          .system = partner.proposalSystem[player],
          .optionType = option,
          .tech = partner.GetProposalTechPair(player),
          .location = partner.GetProposalPlace(player)};
}

void HearMatter() {
  DiplomacyContext& talk = diplomacyContext;
  CRace &player = GetPlayer(), &partner = GetPartner();
  talk.proposal = partner.GetPendingDialogKind(player.raceId);
  talk.speechKind = SpeechKind::Proposal;
  talk.speechLineId = PickReplyVariant(talk.proposal, 0);
  const std::optional<Pact> announced = FindAnnouncement(talk.proposal);
  talk.page = announced ? TalkPage::Closing : TalkPage::PartnersProposal;
  if (!announced) return;
  const DiplomacyDeal deal = GetPartnersDeal();
  TellDeal(deal, false);
  ApplyPact(*announced, deal, player, partner,
            talk.proposal == O::Surrender ? Incident::None : GetOptionIncident(talk.proposal));
}

TalkStep Respond(ProposalResponse response) {
  DiplomacyContext& talk = diplomacyContext;
  switch (response) {
    case ProposalResponse::Agree:
      if (talk.proposal == O::DemandSurrender) return TalkStep::AskDemandedSurrender;
      CarryOutProposal();
      Conclude(response);
      break;
    case ProposalResponse::Refuse:
      Refuse();
      break;
    case ProposalResponse::AskForMoney: {
      const Reply answer = AskPartner(response);
      Say(answer, answer == Reply::AddsMoney ? TalkPage::CounterOffer : TalkPage::Closing);
      break;
    }
    case ProposalResponse::AskForTech:
      talk.page = TalkPage::TechWanted;
      talk.selectedTech = {};
      talk.listPage = 0;
      break;
    case ProposalResponse::AskForSystem:
      talk.page = TalkPage::SystemWanted;
      talk.selectedSystemId = talk.selectedPlanetId = -1;
      break;
    case ProposalResponse::AskForTribute:
      talk.page = TalkPage::TributeWanted;
      break;
  }
  return TalkStep::GoOn;
}

void AgreeToSurrender() {
  CarryOutProposal();
  Conclude(ProposalResponse::Agree);
}

void AnswerSweetenedDeal(bool agree) {
  if (agree) {
    // First the sum that was named: the proposal may change the income that it is a share of.
    const i64 amount = GetCounterOfferAmount(GetPartner().raceId);
    CarryOutProposal(/*forMoney=*/true);
    GetPartner().AdjustTreasury(-amount);
    GetPlayer().AdjustTreasury(amount);
  }
  Conclude(agree ? ProposalResponse::Agree : ProposalResponse::Refuse);
}

void AskTributeInReturn(int percent) {
  const Reply answer = AskPartner(ProposalResponse::AskForTribute, percent);
  if (answer == Reply::AddsSmallTribute || answer == Reply::AddsLargeTribute) {
    DiplomacyDeal wish = GetWish(O::DemandTribute);
    wish.tributePercent = percent;
    TellDeal(wish, true);
    CarryOutProposal();
    ApplyPact(GetAgreedPact(O::DemandTribute), wish, GetPartner(), GetPlayer());
    GetPlayer().ApplyRelationIncident(GetPartner().raceId, GetTributeIncident(percent));
  }
  Say(answer, TalkPage::Closing);
}

void AskTechInReturn() {
  const Reply answer = AskPartner(ProposalResponse::AskForTech);
  if (answer == Reply::AddsTech) {
    CRace &player = GetPlayer(), &partner = GetPartner();
    const DiplomacyDeal wish = GetWish(O::DemandTech);
    TellDeal(wish, true);
    CarryOutProposal();
    // One agreement holds both directions of a swap.
    const Technology got = wish.tech;
    const Technology given = diplomacyContext.proposal == O::DemandTech ? GetPartnersDeal().tech : Technology{};
    partner.ApplyProposal(O::DemandTech, player.raceId, 1, ToNumber(got.field), got.tech, ToNumber(given.field),
                          given.tech);
    player.ApplyProposal(O::DemandTech, partner.raceId, 1, ToNumber(given.field), given.tech, ToNumber(got.field),
                         got.tech);
    player.ApplyRelationIncident(partner.raceId, Incident::TechGiven);
    GrantTech(player, got);
  }
  Say(answer, TalkPage::Closing);
}

void AskSystemInReturn() {
  const Reply answer = AskPartner(ProposalResponse::AskForSystem);
  if (answer == Reply::AddsSystem) {
    CRace &player = GetPlayer(), &partner = GetPartner();
    const DiplomacyDeal wish = GetWish(O::DemandSystem);
    const Pact pact = GetAgreedPact(O::DemandSystem);
    TellDeal(wish, true);
    ApplyPact(pact, wish, partner, player, Incident::SystemGiven);
    CarryOutProposal();
    ApplyPact(pact, wish, partner, player);  // the proposal may have ended every agreement
    player.ApplyRelationIncident(partner.raceId, Incident::SystemGiven);
  }
  Say(answer, TalkPage::Closing);
}

}  // namespace talks
