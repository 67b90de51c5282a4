// How proposals are put and answered in the player's transmission. For this folder only.
#pragma once

#include "ai/talks/Outcomes.h"
#include "ai/talks/Talk.h"

namespace talks {

// --- Talk.cpp

void SetGreeted(bool greeted);  // on both sides

// --- TalkChoices.cpp and TalkPlaces.cpp

// The page with the second choice that an option needs before the partner is asked.
std::optional<TalkPage> FindPicker(DiplomaticOption option);
bool HasPlaceToPick(TalkPage page, DiplomaticOption option);  // on a map page that this option would open

// --- Exchange.cpp

void Say(Reply line, TalkPage next);

// In the year's messages: a deal, and what somebody did about it.
void TellDeal(const DiplomacyDeal& deal, bool playerProposed);
void TellSequel(DiplomaticOption sequel, bool playerDid);
// What the race that agreed to a demand about a third one does to it. Nothing for other deals.
void ActOnThirdRace(const DiplomacyDeal& deal, CRace& race);

// --- PlayerProposals.cpp

DiplomacyDeal GetPlayersDeal();  // the proposal under discussion, with what the player has picked for it
void Propose(int tributePercent = 0);
void TakeAnswer(const DiplomacyDeal& deal, Reply answer);
void AnswerCounterOffer(bool agree);

// --- PartnerProposals.cpp

DiplomacyDeal GetPartnersDeal();
void HearMatter();
TalkStep Respond(ProposalResponse response);
void AnswerSweetenedDeal(bool agree);
void AskTributeInReturn(int percent);
void AskTechInReturn();
void AskSystemInReturn();

// --- Speech.cpp

// Keeps what the partner's proposal names, so that his answer can name it again.
void NoteProposalSubjects();
// The money of a counter-offer: the partner's percentage of the payer's income.
i64 GetCounterOfferAmount(int payer);
Technology GetCounterOfferTech();
u32 GetCounterOfferSystem();
std::string GetDealTechName(Technology tech);

}  // namespace talks
