// The partner's lines with their placeholders filled in, and the mood in which he says them.
#include <algorithm>

#include "ai/talks/Exchange.h"
#include "data/texts/TextTables.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"

using namespace quorvex_helpers;

namespace talks {

namespace {

using O = DiplomaticOption;

// A "%" goes with the character after it, whether that means something or not.
template <class Meaning>
std::string Expand(const std::string& line, Meaning meaning) {
  const std::wstring text = Utf8ToWide(line);
  std::wstring result;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '%') {
      result += text[i];
    } else if (++i < text.size()) {
      result += Utf8ToWide(meaning(text[i]));
    }
  }
  return WideToUtf8(result);
}

std::string NameSystem(i32 system) {
  return FindStar(u32(system)) ? GetSystemName(u32(system)) : "";
}

std::string NamePercent(int percent) {
  return percent != 0 ? ToString(percent) + "%" : "";
}

std::string NamePlace(u32 sector, u32 subSector) {
  const u32 system = GetSystemInSubSector(sector, subSector);
  return system ? GetSystemName(system) : GetSubSectorName(sector, subSector);
}

std::string NameInAnswer(wchar_t code, const DiplomacyDeal& deal) {
  switch (code) {
    case '1':
      return ToString(gameState.turn);
    case '2':
      return GetRaceName(GetPlayer().raceId);
    case '3':
      return GetRaceName(GetPartner().raceId);
    case '4':
      return GetPlayer().governmentName;
    case '5':
      return GetPartner().governmentName;
    case '6':
      return deal.colony > 0 ? GetPlanetName(u32(deal.colony)) : "";
    case '7':
      return deal.race >= 0 ? GetRaceName(deal.race) : "";
    case '8':
      return GetDealTechName(deal.tech);
    case '9':
      return NameSystem(deal.system);
    default:
      return "";
  }
}

std::string NameInProposal(wchar_t code) {
  DiplomacyDeal deal = GetPartnersDeal();
  deal.colony = GetPartner().proposalColony[GetPlayer().raceId];
  if (code == 'q') return NamePlace(deal.location.first, deal.location.second);
  return code == 't' ? NamePercent(deal.tributePercent) : NameInAnswer(code, deal);
}

std::string NameInCounterOffer(wchar_t code) {
  const Reply line = Reply(diplomacyContext.speechLineId);
  if (code == 'm') {
    const bool money = line == Reply::AddsMoney || line == Reply::WantsMoney;
    const CRace& payer = line == Reply::AddsMoney ? GetPartner() : GetPlayer();
    return FormatNumber(moneyUnit, money ? double(GetCounterOfferAmount(payer.raceId)) : 0);
  }
  if (code == '8' && line == Reply::WantsTech) return GetDealTechName(GetCounterOfferTech());
  if (code == '9' && line == Reply::WantsSystem) return NameSystem(i32(GetCounterOfferSystem()));
  if (code == 't' && line == Reply::WantsSmallTribute) return NamePercent(smallTributePercent);
  if (code == 't' && line == Reply::WantsLargeTribute) return NamePercent(largeTributePercent);
  return "";
}

std::string GetGreetingText() {
  constexpr int linesPerRace = ToNumber(Greeting::OutOfPatience);
  const DiplomacyContext& talk = diplomacyContext;
  if (talk.speechLineId < 1 || talk.speechLineId > linesPerRace) return "";
  const char* line = greetings[std::size_t(linesPerRace * talk.partnerRaceId + talk.speechLineId)];
  return IsTranslated() ? FormatString(line, GetRacePluralName(GetPlayer().raceId)) : GarbleUntranslatedText(line);
}

// The Ruzoruvs take their time, also in the lines that all races share, but not within the names filled in.
template <class Meaning>
std::string SpeakAsPartner(const std::string& line, Meaning meaning) {
  if (diplomacyContext.partnerRaceId != ruzoruvRace) return Expand(line, meaning);
  std::string slow;
  for (std::size_t i = 0; i < line.size(); ++i) {
    slow += line[i];
    const bool pauses = (line[i] == '.' || line[i] == ',') && (i + 1 == line.size() || line[i + 1] == ' ');
    if (pauses && !slow.ends_with("...")) slow.replace(slow.size() - 1, 1, "...");
  }
  return Expand(slow, meaning);
}

// Runs of answers, by the first wording of their first and their last meaning.
struct Replies {
  Reply first, last;
};
constexpr Replies agreeable[] = {
    {Reply::AddsMoney, Reply::ResearchSharingAccepted}, {Reply::MonetaryAidGranted, Reply::SuppliesGranted},
    {Reply::AttackAgreed, Reply::AttackAgreed},         {Reply::DefenceAgreed, Reply::DefenceAgreed},
    {Reply::BlockadeAgreed, Reply::BlockadeAgreed},     {Reply::EmbargoAgreed, Reply::EmbargoAgreed},
    {Reply::MakesPeace, Reply::TakesSupplies},          {Reply::MercyGranted, Reply::MercyGranted},
    {Reply::LiftsEmbargoOn, Reply::LiftsBlockadeOn}};

VideoMood GetAnswerMood(Reply line) {
  if (line <= Reply::None || ToNumber(line) >= int(responses.Size())) return VideoMood::Unmoved;
  const Reply meaning = FirstWording(line);
  bool calm = std::ranges::any_of(agreeable, [&](Replies run) { return meaning >= run.first && meaning <= run.last; });
  if (line < Reply::Settled) calm = ToNumber(line) % 2 == 1;  // a yes and a no in turn
  if (line >= Reply::Settled && line < Reply::Disappointed) calm = true;
  if (meaning >= Reply::ContinuesTrespassing && meaning <= Reply::StopsExpansion) {
    const Outcome& threat = *FindOutcome(line);
    calm = threat.pact.proposer.value == 1;  // heeded
  }
  return calm ? VideoMood::Talk : VideoMood::Angry;
}

VideoMood GetProposalMood(O option) {
  if (option == O::FirstContactWaits || option == O::FirstContact) return VideoMood::Talk;
  if (!IsTabledOption(option)) return VideoMood::Unmoved;
  constexpr O harsh[] = {O::ImposeEmbargo, O::DeclareWar, O::ProudGreeting, O::WarInResponse, O::RefuseMercy};
  const bool cancels = option <= O::CancelAlliance && ToNumber(option) % 2 == 0;
  const bool demands = option >= O::MakePeaceWith && option <= O::LiftEmbargo;
  const bool angry = cancels || demands || IsThreat(option) || std::ranges::count(harsh, option);
  return angry ? VideoMood::Angry : VideoMood::Talk;
}

}  // namespace

std::string GetDealTechName(Technology tech) {
  const bool traded = tech.tech > 0 && tech.field >= ResearchField::Propulsion && tech.field < ResearchField::Weapons;
  const TECHFIELD* record = traded ? GetTechMiscName(tech.tech, tech.field) : nullptr;
  return record ? ReadText(record->name) : "";
}

i64 GetCounterOfferAmount(int payer) {
  const i64 percent = GetPartner().GetCounterOfferTerms(diplomacyContext.proposal).second;
  return std::max(GetRaceIncome(payer), 1) * percent / 100;
}

Technology GetCounterOfferTech() {
  const auto [field, tech] = GetPartner().GetCounterOfferTerms(diplomacyContext.proposal);
  return {ResearchField(field), int(tech)};
}

u32 GetCounterOfferSystem() {
  return GetPartner().GetCounterOfferTerms(diplomacyContext.proposal).second;
}

void NoteProposalSubjects() {
  DiplomacyContext& talk = diplomacyContext;
  // On the pages that pick a price, the same fields hold the player's pick.
  const bool onProposal = talk.page == TalkPage::PartnersProposal || talk.page == TalkPage::Closing;
  if (talk.speechKind != SpeechKind::Proposal || !onProposal) return;
  const DiplomacyDeal deal = GetPartnersDeal();
  Expand(proposals[std::size_t(talk.speechLineId)], [&](wchar_t code) {
    if (code == '6') {
      const PLANET_DEF* planet = FindPlanet(u32(deal.colony));
      talk.selectedPlanetId = deal.colony;
      talk.selectedSystemId = planet ? i32(planet->starId) : 0;
    }
    if (code == '7') talk.thirdRace = deal.race;
    if (code == '8' && deal.tech.tech != 0) talk.selectedTech = deal.tech;
    if (code == '9') talk.selectedSystemId = deal.system;
    return "";
  });
}

std::string GarbleUntranslatedText(const std::string& text) {
  std::wstring garbled = Utf8ToWide(text);
  for (wchar_t& letter : garbled) {
    if (letter != ' ' && letter != '.') letter += 3;
  }
  return WideToUtf8(garbled);
}

std::string GetSpeechText() {
  const DiplomacyContext& talk = diplomacyContext;
  switch (talk.speechKind) {
    case SpeechKind::NotOpen:
      return diplomacyMiscText[DiplomacyText::CommunicationsNotOpen];
    case SpeechKind::Request:
      return diplomacyMiscText[DiplomacyText::RequestCommunications];
    case SpeechKind::Greeting:
      return GetGreetingText();
    case SpeechKind::Proposal:
      return SpeakAsPartner(proposals[std::size_t(talk.speechLineId)], NameInProposal);
    case SpeechKind::Answer:
      return SpeakAsPartner(responses[Reply(talk.speechLineId)],
                            [](wchar_t code) { return NameInAnswer(code, GetPlayersDeal()); });
    case SpeechKind::CounterOffer:
      return SpeakAsPartner(responses[Reply(talk.speechLineId)], NameInCounterOffer);
    default:
      return "";
  }
}

VideoMood GetPartnerMood() {
  const DiplomacyContext& talk = diplomacyContext;
  return talk.speechKind == SpeechKind::Answer ? GetAnswerMood(Reply(talk.speechLineId))
                                               : GetProposalMood(talk.proposal);
}

std::optional<float> GetGreetingChance() {
  const O tone = diplomacyContext.PendingAiDialogOption;
  if (tone == O::None) return std::nullopt;
  return GetPartner().GetDialogAcceptanceChance(GetPlayer().raceId, tone, O::None, -1);
}

}  // namespace talks
