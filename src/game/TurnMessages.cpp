#include "game/TurnMessages.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/TextTables.h"
#include "foundation/Events.h"
#include "foundation/GameSettings.h"
#include "game/GameState.h"
#include "race/RaceNames.h"
#include "race/TechFigures.h"
#include "screens/dialogs/InGameWindows.h"

std::map<std::string, std::vector<TurnMessage>> TurnMessages;

namespace {

constexpr int relationsScreen = 28;
constexpr u32 diplomaticMessage = 98;

struct MessagePriority {
  int id, priority;
};
constexpr MessagePriority priorities[] = {
    {39, 1}, {40, 1}, {41, 1}, {68, 1}, {69, 1}, {72, 1}, {96, 1}, {12, 3}, {42, 3}, {91, 3}, {94, 5}, {95, 5}, {97, 5},
};
constexpr int usualPriority = 2, urgentPriority = 5;

std::string FormatLine(const std::string& text) {
  return FormatString(">> %1%", text);
}

// Taunts and warnings reach only those who understand each other.
bool NeedsTranslator(int messageId) {
  constexpr int ids[] = {2, 7, 14, 20, 25};
  return std::find(std::begin(ids), std::end(ids), messageId) != std::end(ids);
}

std::string GetRelationName(int relation) {
  return relation < 0 ? "" : raceRelationNames[std::size_t(relation)];
}

}  // namespace

int GetTurnMessagePriority(int messageId) {
  const auto* found = std::find_if(std::begin(priorities), std::end(priorities),
                                   [&](const MessagePriority& entry) { return entry.id == messageId; });
  return found != std::end(priorities) ? found->priority : usualPriority;
}

const char* GetTurnMessageTemplate(int messageId) {
  return messageId < 0 ? "" : TurnMessageTexts[std::size_t(messageId)].text;
}

const char* GetDealMessageTemplate(int dealKind, int variant) {
  return dealKind < 0 || variant < 0 || variant > 1 ? ""
                                                    : DiplomaticDealTexts[std::size_t(2 * dealKind + variant)].text;
}

void StoreTurnMessage(const std::string& category, int messageId, const std::string& line,
                      std::shared_ptr<MessageLink> link) {
  TurnMessages[category].push_back({u32(messageId), FormatLine(line), std::move(link)});
}

void StoreDealMessage(int race, int messageId, const std::string& line, std::shared_ptr<MessageLink> link) {
  StoreTurnMessage("Diplomacy", messageId, line, link ? std::move(link) : MakeRaceLink(relationsScreen, race));
}

void AddDiplomaticTurnMessage(int race, int messageId, int oldRelation, int newRelation,
                              std::shared_ptr<MessageLink> link) {
  if (messageId < 0) return;
  if (NeedsTranslator(messageId) && !HasUniversalTranslator(int(pAsh->playerRaceId), race, false)) return;
  const std::string line = FormatLine(FormatString(DiplomaticMessageTexts[std::size_t(messageId)].text,
                                                   quorvex_helpers::GetRacePluralName(race),
                                                   GetRelationName(oldRelation), GetRelationName(newRelation)));
  std::vector<TurnMessage>& messages = TurnMessages["Diplomacy"];
  const bool known = std::any_of(messages.begin(), messages.end(), [&](const TurnMessage& message) {
    return message.id == diplomaticMessage && message.text == line;
  });
  if (!known)
    messages.push_back({diplomaticMessage, line, link ? std::move(link) : MakeRaceLink(relationsScreen, race)});
}

int CAsh::FillOfficeCategory(const std::string& category, bool& urgentSeen) {
  const bool showLow = preferences->GetBool("Preference_DisplayLowPriorityTurnMsg");
  const bool messagesHold = !preferences->GetBool("Preference_AutoEndUntilClick");
  std::vector<TurnMessage> messages = std::move(TurnMessages[category]);
  TurnMessages[category].clear();
  std::stable_sort(messages.begin(), messages.end(), [](const TurnMessage& a, const TurnMessage& b) {
    return GetTurnMessagePriority(int(a.id)) > GetTurnMessagePriority(int(b.id));
  });

  ClearOfficeSection(category);
  int count = 0;
  for (const TurnMessage& message : messages) {
    const int priority = GetTurnMessagePriority(int(message.id));
    if (priority == 1 && !showLow) continue;
    AddOfficeLine(category, message.text, priority, message.link);
    ++count;
    if (priority > 1 && messagesHold) gameState.autoEndBlocked = true;
    if (priority == urgentPriority) urgentSeen = true;
  }
  return count;
}

void CAsh::ShowLastTurnEvents() {
  int count = 0;
  bool urgentSeen = false;
  for (const char* category : turnMessageCategories) count += FillOfficeCategory(category, urgentSeen);
  LayOutOfficeSections();
  const bool wanted = count > 0 && (urgentSeen || preferences->GetBool("Preference_DisplayLTEOnNextTurn"));
  SetOfficeWindowVisible(wanted || !eventManager->GetListeners("OnOfficeView").listeners.empty());
  gameState.lastTurnEventsPending = false;
}
