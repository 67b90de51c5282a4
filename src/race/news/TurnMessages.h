// What the turn tells the player: lines by category, kept until the office window has shown them.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/codes/DiplomaticMessage.h"
#include "data/codes/DiplomaticOption.h"
#include "data/codes/Relation.h"
#include "data/codes/TurnMessageId.h"
#include "foundation/MessageLink.h"
#include "foundation/Text.h"

struct TurnMessage {
  TurnMessageId id;
  std::string text;
  std::shared_ptr<MessageLink> link;  // empty: the line is not clickable
};

// In the order in which the office window fills its sections. A script and the window's layout go by the names.
enum class MessageCategory : u8 { Colony, Diplomacy, Discovery, Generic, Military };
inline constexpr auto allMessageCategories = CodesFromTo<MessageCategory::Colony, MessageCategory::Military>();
inline constexpr auto messageCategoryNames =
    ListAllCodes<CodeArray<MessageCategory, const char*, allMessageCategories.size()>>(
        "Colony", "Diplomacy", "Discovery", "Generic", "Military");
std::optional<MessageCategory> FindMessageCategory(const std::string& name);

// In order of posting.
extern std::map<MessageCategory, std::vector<TurnMessage>> TurnMessages;

// What the office window shows of the last turn, by category. Saved without the priorities.
struct OfficeLine {
  std::string text;
  MessagePriority priority;
  std::shared_ptr<MessageLink> link;
};
extern std::map<MessageCategory, std::vector<OfficeLine>> officeLines;

MessagePriority GetTurnMessagePriority(TurnMessageId messageId);

const char* GetTurnMessageTemplate(TurnMessageId messageId);
const char* GetDealMessageTemplate(DiplomaticOption dealKind, DealSide variant);
void StoreTurnMessage(MessageCategory category, TurnMessageId messageId, const std::string& line,
                      std::shared_ptr<MessageLink> link);
void DropTurnMessage(MessageCategory category, TurnMessageId messageId, const std::string& line);
void StoreDealMessage(int race, TurnMessageId messageId, const std::string& line, std::shared_ptr<MessageLink> link);

template <typename... Texts>
void AddTurnMessage(MessageCategory category, std::shared_ptr<MessageLink> link, TurnMessageId messageId,
                    const Texts&... texts) {
  StoreTurnMessage(category, messageId, FormatString(GetTurnMessageTemplate(messageId), texts...), std::move(link));
}

// Takes back a line that the turn has made untrue.
template <typename... Texts>
void RemoveTurnMessage(MessageCategory category, TurnMessageId messageId, const Texts&... texts) {
  DropTurnMessage(category, messageId, FormatString(GetTurnMessageTemplate(messageId), texts...));
}

// Lines that lead to the ship lead to its place from now on. Call it before the ship's id can be another's.
void LinkToPlaceOf(u32 shipId);

// A change of relations with a race. The same line is stored once.
void AddDiplomaticTurnMessage(int race, DiplomaticMessage messageId, std::optional<Relation> oldRelation,
                              std::optional<Relation> newRelation, std::shared_ptr<MessageLink> link = {});

template <typename... Texts>
void AddDealTurnMessage(int race, DiplomaticOption dealKind, std::shared_ptr<MessageLink> link, TurnMessageId messageId,
                        DealSide variant, const Texts&... texts) {
  StoreDealMessage(race, messageId, FormatString(GetDealMessageTemplate(dealKind, variant), texts...), std::move(link));
}
