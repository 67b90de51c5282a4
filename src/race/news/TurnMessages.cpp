#include "race/news/TurnMessages.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Events.h"
#include "foundation/GameSettings.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/RaceNames.h"
#include "race/research/TechFigures.h"

std::map<MessageCategory, std::vector<TurnMessage>> TurnMessages;
std::map<MessageCategory, std::vector<OfficeLine>> officeLines;

namespace {

struct PriorityRow {
  TurnMessageId id;
  MessagePriority priority;
};
constexpr PriorityRow priorities[] = {
    {TurnMessageId::SystemExplored, MessagePriority::Low},
    {TurnMessageId::PlanetSurveyed, MessagePriority::Low},
    {TurnMessageId::SystemSurveyed, MessagePriority::Low},
    {TurnMessageId::Resupplied, MessagePriority::Low},
    {TurnMessageId::OutOfSupplies, MessagePriority::Low},
    {TurnMessageId::Upgraded, MessagePriority::Low},
    {TurnMessageId::MinorNotice, MessagePriority::Low},
    {TurnMessageId::ShipBuilt, MessagePriority::Notable},
    {TurnMessageId::AwaitsOrders, MessagePriority::Notable},
    {TurnMessageId::ArrivedAtDestination, MessagePriority::Notable},
    {TurnMessageId::TreasuryNegative, MessagePriority::Urgent},
    {TurnMessageId::TreasuryNewLow, MessagePriority::Urgent},
    {TurnMessageId::UrgentNotice, MessagePriority::Urgent},
};

std::string FormatLine(const std::string& text) {
  return FormatString(">> %1%", text);
}

// Taunts and warnings reach only those who understand each other.
bool NeedsTranslator(DiplomaticMessage messageId) {
  constexpr DiplomaticMessage ids[] = {DiplomaticMessage::AllyWarns, DiplomaticMessage::FriendWarns,
                                       DiplomaticMessage::NeutralWarns, DiplomaticMessage::HostileAtBrinkOfWar,
                                       DiplomaticMessage::EnemyProclaimsVictory};
  return std::find(std::begin(ids), std::end(ids), messageId) != std::end(ids);
}

std::string GetRelationName(std::optional<Relation> relation) {
  return relation ? raceRelationNames[*relation] : "";
}

}  // namespace

std::optional<MessageCategory> FindMessageCategory(const std::string& name) {
  for (const MessageCategory category : allMessageCategories) {
    if (name == messageCategoryNames[category]) return category;
  }
  return {};
}

MessagePriority GetTurnMessagePriority(TurnMessageId messageId) {
  const auto* found = std::find_if(std::begin(priorities), std::end(priorities),
                                   [&](const PriorityRow& entry) { return entry.id == messageId; });
  return found != std::end(priorities) ? found->priority : MessagePriority::Usual;
}

const char* GetTurnMessageTemplate(TurnMessageId messageId) {
  return TurnMessageTexts[messageId].text;
}

const char* GetDealMessageTemplate(DiplomaticOption dealKind, DealSide variant) {
  if (dealKind == DiplomaticOption::None) return "";
  return DiplomaticDealTexts[std::size_t(2 * ToNumber(dealKind) + ToNumber(variant))].text;
}

void StoreTurnMessage(MessageCategory category, TurnMessageId messageId, const std::string& line,
                      std::shared_ptr<MessageLink> link) {
  TurnMessages[category].push_back({messageId, FormatLine(line), std::move(link)});
}

void DropTurnMessage(MessageCategory category, TurnMessageId messageId, const std::string& line) {
  std::erase_if(TurnMessages[category], [&, text = FormatLine(line)](const TurnMessage& message) {
    return message.id == messageId && message.text == text;
  });
}

void StoreDealMessage(int race, TurnMessageId messageId, const std::string& line, std::shared_ptr<MessageLink> link) {
  StoreTurnMessage(MessageCategory::Diplomacy, messageId, line,
                   link ? std::move(link) : MakeRaceLink(Screen::Relations, race));
}

void AddDiplomaticTurnMessage(int race, DiplomaticMessage messageId, std::optional<Relation> oldRelation,
                              std::optional<Relation> newRelation, std::shared_ptr<MessageLink> link) {
  if (NeedsTranslator(messageId) && !HasUniversalTranslator(GetPlayerId(), race, false)) return;
  const std::string line =
      FormatLine(FormatString(DiplomaticMessageTexts[messageId].text, quorvex_helpers::GetRacePluralName(race),
                              GetRelationName(oldRelation), GetRelationName(newRelation)));
  std::vector<TurnMessage>& messages = TurnMessages[MessageCategory::Diplomacy];
  const bool known = std::any_of(messages.begin(), messages.end(), [&](const TurnMessage& message) {
    return message.id == TurnMessageId::Diplomatic && message.text == line;
  });
  if (!known)
    messages.push_back(
        {TurnMessageId::Diplomatic, line, link ? std::move(link) : MakeRaceLink(Screen::Relations, race)});
}

void LinkToPlaceOf(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  const auto relink = [&](const auto& linesByCategory) {
    for (const auto& [category, lines] : linesByCategory) {
      for (const auto& line : lines) {
        if (!line.link || line.link->type != LinkType::Ship || line.link->shipId != shipId) continue;
        *line.link = *MakeSectorLink(Screen::GalaxyMap, int(ship->sector), int(ship->subSector));
      }
    }
  };
  relink(TurnMessages);
  relink(officeLines);
}

int CAsh::FillOfficeCategory(MessageCategory category, bool& urgentSeen) {
  const bool showLow = preferences->GetBool("Preference_DisplayLowPriorityTurnMsg");
  const bool messagesHold = !preferences->GetBool("Preference_AutoEndUntilClick");
  std::vector<TurnMessage> messages = std::move(TurnMessages[category]);
  TurnMessages[category].clear();
  std::stable_sort(messages.begin(), messages.end(), [](const TurnMessage& a, const TurnMessage& b) {
    return GetTurnMessagePriority(a.id) > GetTurnMessagePriority(b.id);
  });

  officeLines[category].clear();
  int count = 0;
  for (const TurnMessage& message : messages) {
    const MessagePriority priority = GetTurnMessagePriority(message.id);
    if (priority == MessagePriority::Low && !showLow) continue;
    officeLines[category].push_back({message.text, priority, message.link});
    ++count;
    if (priority > MessagePriority::Low && messagesHold) gameState.autoEndBlocked = true;
    if (priority == MessagePriority::Urgent) urgentSeen = true;
  }
  return count;
}

void CAsh::ShowLastTurnEvents() {
  int count = 0;
  bool urgentSeen = false;
  for (const MessageCategory category : allMessageCategories) count += FillOfficeCategory(category, urgentSeen);
  GetDoorSignals().officeLinesChanged.Emit();
  const bool wanted = count > 0 && (urgentSeen || preferences->GetBool("Preference_DisplayLTEOnNextTurn"));
  GetDoorSignals().officeWanted.Emit(wanted || !eventManager->GetListeners("OnOfficeView").listeners.empty());
  gameState.lastTurnEventsPending = false;
}
