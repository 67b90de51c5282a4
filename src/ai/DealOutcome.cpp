#include "ai/DealOutcome.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "ai/talks/Outcomes.h"
#include "app/CAsh.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "race/news/TurnMessages.h"

using namespace talks;

namespace {

// Where computer races among themselves don't do as they do with the player.
constexpr Outcome amongComputers[] = {
    {Reply::ArmisticeEnded, {DiplomaticOption::WarInResponse, 1}, Incident::WarDeclared},
    {Reply::EmbargoRefused, {}, Incident::ProposalRefused},
    {Reply::PaysReparations, {}, Incident::None},
    {Reply::TakesTribute, {}, Incident::None},
    {Reply::TakesMonetaryAid, {DiplomaticOption::OfferMonetaryAid, 1, Number(1), Number(-1)}, Incident::MonetaryAid}};

// The player reads of what others have talked a race into as of its own deeds. Of strangers he hears when they meet.
void TellPlayer(const CRace& doer, const CRace& other, DiplomaticOption deed) {
  if (!other.IsPlayer() || !IsInContact(other.GetRelation(doer.raceId))) return;
  AddDealTurnMessage(doer.raceId, deed, nullptr, TurnMessageId::Deal, DealSide::TheyDid,
                     quorvex_helpers::GetRacePluralName(doer.raceId));
}

void Act(CRace& race, CRace& thirdRace, DiplomaticOption deed, int value) {
  TellPlayer(race, thirdRace, deed);
  race.ApplyProposal(deed, thirdRace.raceId, value, 0);
  thirdRace.ApplyProposal(deed, race.raceId, value, 0);
}

void SurrenderTo(int loser, int winner) {
  pAsh->TransferAllColonies(loser, winner);
  pAsh->DefeatRace(loser);
}

void SetEmbargo(CRace& race, CRace& thirdRace, bool imposed) {
  const DiplomaticOption option = imposed ? DiplomaticOption::ImposeEmbargo : DiplomaticOption::LiftEmbargo;
  const Incident incident = imposed ? Incident::EmbargoImposed : Incident::EmbargoLifted;
  const int terms = imposed ? thirdRace.raceId : -1;
  TellPlayer(race, thirdRace, option);
  for (auto [own, other] : {std::pair{&race, &thirdRace}, std::pair{&thirdRace, &race}}) {
    own->ApplyProposal(option, other->raceId, imposed ? 1 : 0, terms);
    own->ApplyRelationIncident(other->raceId, incident);
  }
}

}  // namespace

void FollowThirdRaceDemand(DiplomaticOption optionType, int race, int thirdRace) {
  if (race == thirdRace || !IsRaceSlot(thirdRace) || !pAsh->races[thirdRace]) return;
  CRace &own = *pAsh->races[race], &third = *pAsh->races[thirdRace];
  switch (optionType) {
    case DiplomaticOption::MakePeaceWith:
      // The player makes his own peace. ApplyPact also notes that both have to keep theirs.
      if (own.IsAtWarWith(thirdRace) && !third.IsPlayer())
        ApplyPact(GetAgreedPact(DiplomaticOption::Peace), {}, own, third);
      break;
    case DiplomaticOption::EmbargoRace:
    case DiplomaticOption::LiftEmbargoOn:
      SetEmbargo(own, third, optionType == DiplomaticOption::EmbargoRace);
      break;
    case DiplomaticOption::DeclareWarOn:
      if (!own.IsAtWarWith(thirdRace)) Act(own, third, DiplomaticOption::DeclareWar, 1);
      break;
    case DiplomaticOption::BreakAllianceWith:
    case DiplomaticOption::StopHelping:
      if (quorvex_helpers::AreAllied(race, thirdRace)) Act(own, third, DiplomaticOption::CancelAlliance, 0);
      if (optionType == DiplomaticOption::BreakAllianceWith) break;
      if (own.GivesMonetaryAidTo(thirdRace)) Act(own, third, DiplomaticOption::CancelMonetaryAid, 0);
      if (own.SuppliesRace(thirdRace)) Act(own, third, DiplomaticOption::CancelSupplies, 0);
      break;
    default:
      break;
  }
}

void CAsh::Diplomacy(const DiplomacyDeal& deal, int proposerId, int addresseeId) {
  CRace &proposer = *races[proposerId], &addressee = *races[addresseeId];
  const Reply firstLine = FirstWording(deal.replyLine);
  const auto special = std::ranges::find(amongComputers, firstLine, &Outcome::firstLine);
  const Outcome* outcome = special != std::end(amongComputers) ? special : FindOutcome(firstLine);
  if (!outcome) return;
  ApplyPact(outcome->pact, deal, addressee, proposer, GetIncident(*outcome, deal));
  FollowThirdRaceDemand(outcome->pact.option, addresseeId, deal.race);
  if (firstLine == Reply::Surrenders) SurrenderTo(addresseeId, proposerId);
  if (firstLine == Reply::SurrenderAccepted) SurrenderTo(proposerId, addresseeId);
}
