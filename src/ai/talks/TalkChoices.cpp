// Where the row that the player has chosen leads.
#include <algorithm>

#include "ai/talks/Exchange.h"
#include "data/DiplomacyMenus.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

namespace talks {

namespace {

using O = DiplomaticOption;

// Options that need a second choice before the partner is asked.
constexpr std::pair<O, TalkPage> pickers[] = {
    {O::MakePeaceWith, TalkPage::PeaceWith},     {O::DeclareWarOn, TalkPage::WarOn},
    {O::BreakAllianceWith, TalkPage::BreakWith}, {O::StopHelping, TalkPage::StopHelping},
    {O::DemandTribute, TalkPage::TributeWanted}, {O::DemandTech, TalkPage::TechWanted},
    {O::RemoveShips, TalkPage::Sector},          {O::LiftBlockadeOn, TalkPage::Colony},
    {O::LiftEmbargoOn, TalkPage::LiftEmbargoOn}, {O::DemandSystem, TalkPage::SystemWanted},
    {O::OfferTribute, TalkPage::TributeOffered}, {O::OfferSystem, TalkPage::SystemOffered},
    {O::OfferTech, TalkPage::TechOffered},       {O::EmbargoRace, TalkPage::EmbargoOn},
    {O::BlockadeColony, TalkPage::Colony},       {O::AttackColony, TalkPage::Colony},
    {O::DefendColony, TalkPage::Colony}};

// The rows of pc_openCommunicationsTone; the one after them ends the talk.
constexpr std::pair<O, Incident> tones[] = {{O::FriendlyGreeting, Incident::FriendlyGreeting},
                                            {O::WaryGreeting, Incident::WaryGreeting},
                                            {O::ProudGreeting, Incident::ProudGreeting}};

void Greet(Greeting line, TalkPage next) {
  DiplomacyContext& talk = diplomacyContext;
  talk.speechKind = SpeechKind::Greeting;
  talk.speechLineId = ToNumber(line);
  talk.page = line >= Greeting::NotAvailable || !IsTranslated() ? TalkPage::Closing : next;
}

TalkStep TakeCall() {
  const int player = GetPlayer().raceId;
  diplomacyContext.PendingAiDialogOption = O::WaryGreeting;
  const Greeting line = GetPartner().GetGreetingKind(player, true);
  SetGreeted(true);
  const bool first = GetPartner().GetPendingDialogKind(player) == O::FirstContactWaits;
  Greet(line, first ? TalkPage::FirstContact : TalkPage::Greeted);
  return line < Greeting::NotAvailable ? TalkStep::EnvoyAppears : TalkStep::GoOn;
}

TalkStep DeclineCall() {
  diplomacyContext.speechKind = SpeechKind::Silent;
  if (GetPartner().GetPendingDialogKind(GetPlayer().raceId) == O::FirstContactWaits) {
    ApplyIncidents(GetPartner(), GetPlayer(), Incident::FirstContactCutShort);
    EndFirstContact();
  }
  return TalkStep::Close;
}

TalkStep ChooseTone(std::size_t row) {
  if (row >= std::size(tones)) {
    BreakOff();
    return TalkStep::Close;
  }
  CRace& partner = GetPartner();
  const int player = GetPlayer().raceId;
  partner.ConsumePatience(player);
  diplomacyContext.PendingAiDialogOption = tones[row].first;
  partner.ApplyRelationIncident(player, tones[row].second);
  const Greeting line = partner.GetGreetingKind(player, false);
  if (line >= Greeting::FirstFriendly && line <= Greeting::FirstHostile) EndFirstContact();
  Greet(line, TalkPage::Main);
  return line == Greeting::NotAvailable || line == Greeting::NoLongerSpeaking ? TalkStep::GoOn : TalkStep::EnvoyAppears;
}

TalkStep LeaveFirstContact() {
  if (IsTranslated()) ApplyIncidents(GetPartner(), GetPlayer(), Incident::WarWeariness);
  EndFirstContact();
  diplomacyContext.page = TalkPage::Closing;
  return TalkStep::Close;
}

TalkStep EndTalk() {
  // A caller whose greeting nobody could translate has been met all the same.
  if (diplomacyContext.raceInitiated && GetPlayer().firstContactPending[GetPartner().raceId]) EndFirstContact();
  return TalkStep::Close;
}

TalkStep ChooseGroup(OptionGroup group) {
  diplomacyContext.speechKind = SpeechKind::Silent;
  if (group == OptionGroup::End) return TalkStep::Close;
  diplomacyContext.page = GetGroupPage(group);
  return TalkStep::GoOn;
}

TalkStep ChooseOption(O option) {
  if (option == O::Surrender) return TalkStep::AskOwnSurrender;
  DiplomacyContext& talk = diplomacyContext;
  talk.proposal = option;
  talk.selectedSystemId = talk.selectedPlanetId = talk.selectedSector = talk.selectedSubSector = talk.thirdRace = -1;
  talk.selectedTech = {};
  talk.listPage = 0;
  if (const std::optional<TalkPage> picker = FindPicker(option)) {
    talk.speechKind = SpeechKind::Silent;
    talk.page = *picker;
  } else {
    Propose();
  }
  return TalkStep::GoOn;
}

// In a call of the partner's, a tribute or a technology is the price of the player's yes.
void ChooseSubject(const TalkRow& row) {
  DiplomacyContext& talk = diplomacyContext;
  switch (talk.page) {
    case TalkPage::TributeWanted:
    case TalkPage::TributeOffered:
      return talk.raceInitiated ? AskTributeInReturn(row.kind) : Propose(row.kind);
    case TalkPage::TechWanted:
    case TalkPage::TechOffered:
      talk.selectedTech = row.tech;
      return talk.raceInitiated ? AskTechInReturn() : Propose();
    case TalkPage::CounterOffer: {
      const bool agree = ProposalResponse(row.kind) == ProposalResponse::Agree;
      talk.raceInitiated ? AnswerSweetenedDeal(agree) : AnswerCounterOffer(agree);
      talk.thirdRace = -1;
      return;
    }
    default:
      talk.thirdRace = row.kind;
      return Propose();
  }
}

TalkStep ChooseOnPage(const TalkRow& row) {
  const TalkPage page = diplomacyContext.page;
  if (const DialogMenu menu = GetPageMenu(page); menu != DialogMenu::None) {
    return ChooseOption(diplomacyMenus[menu][row.kind].optionType);
  }
  switch (page) {
    case TalkPage::Closing:
      return EndTalk();
    case TalkPage::FirstContact:
      return LeaveFirstContact();
    case TalkPage::IncomingCall:
      return row.kind == 0 ? TakeCall() : DeclineCall();
    case TalkPage::Tone:
      return ChooseTone(std::size_t(row.kind));
    case TalkPage::Greeted:
      HearMatter();
      return TalkStep::GoOn;
    case TalkPage::PartnersProposal:
      return Respond(ProposalResponse(row.kind));
    case TalkPage::Main:
      return ChooseGroup(OptionGroup(row.kind));
    default:
      ChooseSubject(row);
      return TalkStep::GoOn;
  }
}

TalkStep Follow(const TalkRow& row) {
  DiplomacyContext& talk = diplomacyContext;
  switch (row.action) {
    case TalkRow::choice:
      return ChooseOnPage(row);
    case TalkRow::cancel:
      talk.page = talk.raceInitiated ? TalkPage::PartnersProposal : TalkPage::Main;
      if (talk.selectedSystemId > 0) talk.selectedSystemId = talk.selectedSector = talk.selectedSubSector = -1;
      break;
    case TalkRow::nextPage:
      ++talk.listPage;
      break;
    case TalkRow::previousPage:
      --talk.listPage;
      break;
    case TalkRow::hint:
      break;
  }
  return TalkStep::GoOn;
}

}  // namespace

std::optional<TalkPage> FindPicker(DiplomaticOption option) {
  const auto picker = std::ranges::find(pickers, option, &std::pair<O, TalkPage>::first);
  return picker == std::end(pickers) ? std::nullopt : std::optional(picker->second);
}

TalkStep Choose(std::optional<int> row) {
  const std::vector<TalkRow> rows = GetRows();
  const bool hit = row && std::size_t(*row) < rows.size();
  if (diplomacyContext.page == TalkPage::Main && GetPartner().outOfPatience[GetPlayer().raceId]) {
    Greet(Greeting::OutOfPatience, TalkPage::Closing);
    return hit && OptionGroup(rows[*row].kind) == OptionGroup::End ? TalkStep::Close : TalkStep::GoOn;
  }
  if (!hit) return TalkStep::GoOn;
  const TalkStep step = Follow(rows[*row]);
  NoteProposalSubjects();
  return step;
}

}  // namespace talks
