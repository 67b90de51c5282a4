// How a transmission begins and ends.
#include "ai/talks/Talk.h"

#include "ai/DealOutcome.h"
#include "ai/OpenOptions.h"
#include "ai/talks/Exchange.h"
#include "app/CAsh.h"
#include "foundation/MessageLink.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Contact.h"
#include "race/diplomacy/ToleranceModifiers.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

namespace talks {

namespace {

bool StillMakesSense(const CRace& caller, DiplomaticOption matter) {
  const CRace& player = GetPlayer();
  if (matter == DiplomaticOption::DemandSystem &&
      !player.CheckForAnyAvailableSystems(u32(caller.proposalSystem[player.raceId]), player.raceId)) {
    return false;
  }
  return IsOptionAvailableAtRelation(matter, caller.GetRelation(player.raceId)) &&
         IsThirdRaceOptionSensible(caller.raceId, player.raceId, matter);
}

}  // namespace

CRace& GetPartner() {
  return *pAsh->races[diplomacyContext.partnerRaceId];
}

bool IsTranslated() {
  return HasUniversalTranslator(GetPlayer().raceId, diplomacyContext.partnerRaceId, false);
}

bool CanTalkTo(int race) {
  const CRace* other = FindRace(race);
  return other && !other->IsPlayer() && !other->DefeatCheck();
}

std::optional<int> TakePendingCall() {
  const int player = GetPlayerId();
  for (const u32 id : GetRaceList()) {
    CRace& caller = *pAsh->races[id];
    if (caller.IsPlayer() || !caller.wantsPlayerDialog[player] || GetPlayer().DefeatCheck()) continue;
    caller.wantsPlayerDialog[player] = 0;
    if (StillMakesSense(caller, caller.GetPendingDialogKind(player))) return caller.raceId;
  }
  return std::nullopt;
}

void SetGreeted(bool greeted) {
  for (const auto& [own, other] : {std::pair{&GetPartner(), &GetPlayer()}, {&GetPlayer(), &GetPartner()}}) {
    own->diplomacyScreenFlags[other->raceId] = greeted;
    if (greeted) own->lastDialogTurn[other->raceId] = i32(gameState.turn);
  }
}

void Open(int race, bool raceInitiated) {
  DiplomacyContext& talk = diplomacyContext;
  talk = {};
  talk.partnerRaceId = race;
  talk.raceInitiated = raceInitiated;
  talk.RepulsiveContactFlag = GetPartner().Has(Ability::Repulsive) || GetPlayer().Has(Ability::Repulsive);
  SetGreeted(false);
  if (raceInitiated) {
    talk.page = TalkPage::IncomingCall;
    talk.speechKind = SpeechKind::Request;
    return;
  }
  const Reply answer = GetPartner().RespondToProposal(GetPlayer().raceId, DiplomaticOption::OpenCommunications,
                                                      talk.PendingAiDialogOption, 0, 0);
  const bool taken = answer == Reply::ConnectionEstablished;
  if (taken) SetGreeted(true);
  Say(answer, taken ? TalkPage::Tone : TalkPage::Closing);
}

bool CanCloseTransmission() {
  const DiplomacyContext& talk = diplomacyContext;
  return !talk.raceInitiated || (talk.page != TalkPage::IncomingCall && talk.page != TalkPage::Greeted);
}

bool CanWalkAway() {
  const DiplomacyContext& talk = diplomacyContext;
  return !talk.raceInitiated && !GetPlayer().HasAgreement(talk.partnerRaceId, Agreement::Surrender);
}

void EndFirstContact() {
  CRace &player = GetPlayer(), &partner = GetPartner();
  partner.MakeContact(player.raceId);
  player.MakeContact(partner.raceId);
  MeetAs(partner, player.raceId, Relation::Neutral);
  MeetAs(player, partner.raceId, Relation::Neutral);
  pAsh->RequestEncounterVideo(partner.raceId);  // whoever called himself has been seen before
  AddDiplomaticTurnMessage(partner.raceId, DiplomaticMessage::FirstContact, {}, {},
                           MakeRaceLink(Screen::Relations, partner.raceId));
  if (player.IsAtWarWith(partner.raceId)) {
    AddDiplomaticTurnMessage(partner.raceId, DiplomaticMessage::NeutralDeclaresWar, {}, {});
  }
  FireRaceEvent("OnEndCommunicationFirstContact", {{"race", quorvex_helpers::RaceIdToScriptValue(partner.raceId)}});
}

void BreakOff() {
  CRace &player = GetPlayer(), &partner = GetPartner();
  if (!player.firstContactPending[partner.raceId]) return;
  constexpr float offence = -1;
  constexpr int turns = 5;
  AddToleranceModifier(partner, player.raceId, offence, turns);
  AddToleranceModifier(player, partner.raceId, offence, turns);
  EndFirstContact();
}

bool SettleSurrender() {
  const int player = GetPlayer().raceId, partner = diplomacyContext.partnerRaceId;
  if (!GetPlayer().HasAgreement(partner, Agreement::Surrender)) return false;
  if (GetPlayer().GetAgreementTerms(partner, Agreement::Surrender) == 1) {
    pAsh->TransferAllColonies(player, partner);
    pAsh->OnPlayerDefeated();
    return true;
  }
  pAsh->TransferAllColonies(partner, player);
  pAsh->DefeatRace(partner);
  return false;
}

}  // namespace talks
