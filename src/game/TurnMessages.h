// What the turn tells the player: lines by category, kept until the office window has shown them.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "foundation/MessageLink.h"
#include "foundation/Text.h"

struct TurnMessage {
  u32 id;
  std::string text;
  std::shared_ptr<MessageLink> link;  // empty: the line is not clickable
};

// "Colony", "Diplomacy", "Discovery", "Generic" and "Military", in order of posting.
extern std::map<std::string, std::vector<TurnMessage>> TurnMessages;

// The categories in the order in which the office window fills its sections.
inline constexpr const char* turnMessageCategories[] = {"Colony", "Diplomacy", "Discovery", "Generic", "Military"};

int GetTurnMessagePriority(int messageId);  // 1 low .. 5 urgent

const char* GetTurnMessageTemplate(int messageId);
const char* GetDealMessageTemplate(int dealKind, int variant);
void StoreTurnMessage(const std::string& category, int messageId, const std::string& line,
                      std::shared_ptr<MessageLink> link);
void StoreDealMessage(int race, int messageId, const std::string& line, std::shared_ptr<MessageLink> link);

template <typename... Texts>
void AddTurnMessage(const std::string& category, std::shared_ptr<MessageLink> link, int messageId,
                    const Texts&... texts) {
  StoreTurnMessage(category, messageId, FormatString(GetTurnMessageTemplate(messageId), texts...), std::move(link));
}

// A change of relations with a race; a relation below 0 is none. The same line is stored once.
void AddDiplomaticTurnMessage(int race, int messageId, int oldRelation, int newRelation,
                              std::shared_ptr<MessageLink> link = {});

template <typename... Texts>
void AddDealTurnMessage(int race, int dealKind, std::shared_ptr<MessageLink> link, int messageId, int variant,
                        const Texts&... texts) {
  StoreDealMessage(race, messageId, FormatString(GetDealMessageTemplate(dealKind, variant), texts...), std::move(link));
}
