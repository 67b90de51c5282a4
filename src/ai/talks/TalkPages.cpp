// What the player can say on each page. Nothing here changes the game: the same state gives the same rows.
#include <algorithm>

#include "ai/DiplomacyOptionTable.h"
#include "ai/talks/Exchange.h"
#include "app/CAsh.h"
#include "data/DiplomacyMenus.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"

namespace talks {

namespace {

using O = DiplomaticOption;
using Rows = std::vector<TalkRow>;

constexpr std::pair<TalkPage, DialogMenu> listPages[] = {
    {TalkPage::Treaties, DialogMenu::Treaty},   {TalkPage::Cancellations, DialogMenu::CancelTreaty},
    {TalkPage::Requests, DialogMenu::Requests}, {TalkPage::Demands, DialogMenu::Demands},
    {TalkPage::Offers, DialogMenu::Offers},     {TalkPage::Declarations, DialogMenu::Declarations},
    {TalkPage::Threats, DialogMenu::Threats}};  // in the order of OptionGroup

Relation GetRelation() {
  return GetPlayer().GetRelation(diplomacyContext.partnerRaceId);
}

bool IsInForce(Agreement type) {
  return GetPlayer().HasAgreement(diplomacyContext.partnerRaceId, type);
}

bool CanGetTech(const CRace& receiver, const CRace& giver) {
  return !IsInForce(Agreement::GiveTech) && receiver.CheckForAnyAvailableTechs(giver.raceId);
}

TalkRow MakeCancelRow() {
  return {diplomacyMiscText[DiplomacyText::Cancel], TalkRow::cancel};
}

// --- Third races

bool CanName(TalkPage page, int race) {
  const CRace &player = GetPlayer(), &partner = GetPartner();
  if (page == TalkPage::LiftEmbargoOn) return partner.IsEmbargoedBy(race, false);
  if (race == player.raceId || race == partner.raceId || !IsInContact(partner.GetRelation(race))) return false;
  switch (page) {
    case TalkPage::PeaceWith:
      return partner.IsAtWarWith(race);
    case TalkPage::WarOn:
      return !partner.IsAtWarWith(race);
    case TalkPage::BreakWith:
      return quorvex_helpers::AreAllied(partner.raceId, race);
    case TalkPage::StopHelping:
      return partner.GivesMonetaryAidTo(race) || partner.SuppliesRace(race);
    default:
      return !partner.IsEmbargoedBy(race, true) && player.GetRelation(race) != Relation::Unknown;
  }
}

Rows ListRaces(TalkPage page) {
  Rows rows;
  ForEachRace([&](const CRace& race) {
    const int id = race.raceId;
    if (CanName(page, id)) rows.push_back({quorvex_helpers::GetRacePluralName(id), TalkRow::choice, id});
  });
  return rows;
}

// --- The seven lists

// Once the council has elected a leader, nobody makes war or peace.
bool IsBarredByCouncil(DialogMenu menu, Agreement type) {
  if (gameState.councilWinnerRace < 0) return false;
  if (menu == DialogMenu::Treaty) return type >= Agreement::Armistice && type <= Agreement::Alliance;
  if (menu == DialogMenu::CancelTreaty) return type == Agreement::Alliance;
  return (type >= Agreement::MakePeace && type <= Agreement::BreakAlliance) || type == Agreement::DeclareWar;
}

// Whether the relation and the treaties allow the row.
bool IsRowOpen(DialogMenu menu, u32 index) {
  const DiplomacyMenuRow& row = diplomacyMenus[menu][index];
  const Agreement type = row.agreementType;
  if (!row.availableAt[GetRelation()] || IsBarredByCouncil(menu, type)) return false;
  if (menu == DialogMenu::CancelTreaty) {
    return IsInForce(type) && GetPlayer().GetAgreementTerms(diplomacyContext.partnerRaceId, type) <= 0;
  }
  if (diplomacyContext.RepulsiveContactFlag &&
      !DiplomacyOptionTable::Get().IsMenuRowAllowedForRepulsive(menu, GetRelation(), int(index))) {
    return false;
  }
  return menu == DialogMenu::Requests || menu == DialogMenu::Demands || !IsInForce(type);
}

// Whether there is something to talk about.
bool HasCause(DialogMenu menu, Agreement type) {
  const CRace &player = GetPlayer(), &partner = GetPartner();
  const auto anyRace = [](TalkPage page) { return !ListRaces(page).empty(); };
  switch (type) {
    case Agreement::Embargo:
      if (menu == DialogMenu::Requests) return anyRace(TalkPage::EmbargoOn);
      if (menu != DialogMenu::Demands) return true;
      return GetRelation() == Relation::Hostile ? player.HasEmbargoAgainstSelf(partner.raceId, true)
                                                : anyRace(TalkPage::LiftEmbargoOn);
    case Agreement::MakePeace:
      return anyRace(TalkPage::PeaceWith);
    case Agreement::DeclareWarOn:
      return anyRace(TalkPage::WarOn);
    case Agreement::BreakAlliance:
      return anyRace(TalkPage::BreakWith);
    case Agreement::StopHelping:
      return anyRace(TalkPage::StopHelping);
    case Agreement::GiveTech:
      return menu == DialogMenu::Offers ? CanGetTech(partner, player) : CanGetTech(player, partner);
    case Agreement::StopTrespassing:
      return player.FindShipsNearColonies(partner.raceId);
    case Agreement::StopAttacksOnShips:
      return player.HasHistoryFlagA(partner.raceId);
    case Agreement::StopAttacksOnColonies:
      return player.HasHistoryFlagB(partner.raceId);
    case Agreement::StopExpansion:
      return player.HasHistoryGrowth(partner.raceId);
    default:
      return menu == DialogMenu::CancelTreaty || !IsInForce(type);
  }
}

// A row that leads to the small map needs a place there.
bool LeadsSomewhere(O option) {
  const std::optional<TalkPage> picker = FindPicker(option);
  return !picker || !IsMapPage(*picker) || HasPlaceToPick(*picker, option);
}

bool IsRowOffered(DialogMenu menu, u32 index) {
  const DiplomacyMenuRow& row = diplomacyMenus[menu][index];
  return IsRowOpen(menu, index) && HasCause(menu, row.agreementType) && LeadsSomewhere(row.optionType);
}

Rows ListMenu(DialogMenu menu) {
  Rows rows;
  for (u32 i = 0; i < diplomacyMenus[menu].size(); ++i) {
    if (!IsRowOffered(menu, i)) continue;
    const DiplomacyMenuRow& row = diplomacyMenus[menu][i];
    rows.push_back({ReadText(row.text), TalkRow::choice, int(i), GetDiplomacyOptionDescription(menu, i)});
  }
  return rows;
}

// --- The steps of the conversation

template <class Kind, class Test>
Rows ListSteps(const DiplomacyMenu& table, Test isShown) {
  Rows rows;
  for (int i = 0; i < int(table.size()); ++i) {
    if (isShown(Kind(i))) rows.push_back({ReadText(table[i].text), TalkRow::choice, i});
  }
  return rows;
}

bool CanRespond(ProposalResponse response) {
  constexpr O takeOrLeave[] = {O::DemandSurrender, O::DemandReparations, O::DemandTribute, O::DemandSystem,
                               O::LiftEmbargo,     O::OfferTribute,      O::OfferSystem,   O::BegForMercy,
                               O::EmbargoRace,     O::OfferTech,         O::OfferSupplies, O::OfferMonetaryAid,
                               O::LiftEmbargoOn,   O::LiftBlockadeOn};
  constexpr O cheap[] = {O::MakePeaceWith, O::DeclareWarOn, O::BreakAllianceWith, O::StopHelping};
  const O proposal = diplomacyContext.proposal;
  if (response <= ProposalResponse::Refuse) return true;
  if (std::ranges::count(takeOrLeave, proposal)) return false;
  if (response == ProposalResponse::AskForMoney) return true;
  if (response == ProposalResponse::AskForTech) return CanGetTech(GetPlayer(), GetPartner());
  if (std::ranges::count(cheap, proposal)) return false;
  if (response == ProposalResponse::AskForTribute) return !IsInForce(Agreement::Tribute);
  return !IsInForce(Agreement::SurrenderSystem) && HasPlaceToPick(TalkPage::SystemWanted, proposal);
}

Rows ListResponses() {
  Rows rows = ListSteps<ProposalResponse>(pc_proposalReplies, CanRespond);
  // His yes costs him every treaty with the third race.
  if (diplomacyContext.proposal == O::EmbargoRace) {
    AiDialogOption embargo;
    FindOptionByType(O::ImposeEmbargo, embargo);
    rows.front().description = GetDiplomacyOptionDescription(embargo.menu, embargo.rowIndex);
  }
  return rows;
}

Rows ListGroups() {
  const DiplomacyContext& talk = diplomacyContext;
  const bool curt = talk.speechKind == SpeechKind::Greeting && talk.speechLineId >= ToNumber(Greeting::NotAvailable) &&
                    talk.speechLineId <= ToNumber(Greeting::OutOfPatience);
  return ListSteps<OptionGroup>(pc_mainProposal, [&](OptionGroup group) {
    return curt ? group == OptionGroup::Threat : IsOptionGroupAvailable(group);
  });
}

// --- Pickers

Rows ListTechs(const CRace& receiver, const CRace& giver) {
  constexpr int perPage = 8;
  if (!receiver.CheckForAnyAvailableTechs(giver.raceId)) return {};
  const std::vector<Technology> techs = receiver.ListofAvailableTechs(giver.raceId);
  const int count = int(techs.size()), first = perPage * diplomacyContext.listPage;
  Rows rows;
  for (int i = first; i < std::min(count, first + perPage); ++i) {
    rows.push_back({.text = GetDealTechName(techs[i]), .tech = techs[i]});
  }
  if (count > first + perPage) rows.push_back({diplomacyMiscText[DiplomacyText::NextPage], TalkRow::nextPage});
  if (first > 0) rows.push_back({diplomacyMiscText[DiplomacyText::PreviousPage], TalkRow::previousPage});
  return rows;
}

DiplomacyText GetMapHint() {
  const DiplomacyContext& talk = diplomacyContext;
  if (talk.page == TalkPage::Sector) return DiplomacyText::SelectSector;
  if (talk.page == TalkPage::Colony) {
    return IsSystemPicked() ? DiplomacyText::SelectValidPlanet : DiplomacyText::ChooseValidSystem;
  }
  return HasPlaceToPick(talk.page, talk.proposal) ? DiplomacyText::ChooseSystem : DiplomacyText::NoSystems;
}

// The pages that end with "Cancel", without that row.
Rows ListChoices(TalkPage page) {
  if (const DialogMenu menu = GetPageMenu(page); menu != DialogMenu::None) return ListMenu(menu);
  if (IsMapPage(page)) return {{diplomacyMiscText[GetMapHint()], TalkRow::hint}};
  switch (page) {
    case TalkPage::TributeWanted:
    case TalkPage::TributeOffered:
      return {{ReadText(pc_tribute[0].text), TalkRow::choice, smallTributePercent},
              {ReadText(pc_tribute[1].text), TalkRow::choice, largeTributePercent}};
    case TalkPage::TechWanted:
      return ListTechs(GetPlayer(), GetPartner());
    case TalkPage::TechOffered:
      return ListTechs(GetPartner(), GetPlayer());
    default:
      return ListRaces(page);
  }
}

}  // namespace

DialogMenu GetPageMenu(TalkPage page) {
  const auto found = std::ranges::find(listPages, page, &std::pair<TalkPage, DialogMenu>::first);
  return found == std::end(listPages) ? DialogMenu::None : found->second;
}

TalkPage GetGroupPage(OptionGroup group) {
  return listPages[ToNumber(group)].first;
}

bool IsOptionGroupAvailable(OptionGroup group) {
  if (group == OptionGroup::End) return true;
  const DialogMenu menu = GetPageMenu(GetGroupPage(group));
  for (u32 i = 0; i < diplomacyMenus[menu].size(); ++i) {
    if (IsRowOffered(menu, i)) return true;
  }
  return false;
}

std::string GetDiplomacyOptionDescription(DialogMenu menu, u32 row) {
  const auto tables = ListAllCodes<CodeArray<DialogMenu, const TextFields*, allDialogMenus.size() + 1>>(
      nullptr, &pc_treaty_tooltips, &pc_cancelTreaty_tooltips, &pc_requests_tooltips, &pc_demands_tooltips,
      &pc_offers_tooltips, &pc_declarations_tooltips, &pc_threats_tooltips);
  return tables[menu] ? (*tables[menu])[row] : "";
}

std::vector<TalkRow> GetRows() {
  const TalkPage page = diplomacyContext.page;
  switch (page) {
    case TalkPage::Closing:
    case TalkPage::FirstContact:
      return {{diplomacyMiscText[DiplomacyText::EndCommunication]}};
    case TalkPage::Greeted:
      return {{diplomacyMiscText[DiplomacyText::Continue]}};
    case TalkPage::IncomingCall:  // a caller is heard at any relation, for there is no other way on
      return ListSteps<int>(pc_openCommunications, [](int row) {
        return CanCloseTransmission() ? pc_openCommunications[row].availableAt[GetRelation()] != 0 : row == 0;
      });
    case TalkPage::Tone:
      return ListSteps<int>(pc_openCommunicationsTone,
                            [](int row) { return pc_openCommunicationsTone[row].availableAt[GetRelation()]; });
    case TalkPage::PartnersProposal:
      return ListResponses();
    case TalkPage::CounterOffer:
      return ListSteps<ProposalResponse>(pc_counterProposalReplies, [](ProposalResponse) { return true; });
    case TalkPage::Main:
      return ListGroups();
    default:
      Rows rows = ListChoices(page);
      rows.push_back(MakeCancelRow());
      return rows;
  }
}

}  // namespace talks
