// The lines of the sector screen's command-and-control list: what happens in a combat, round by round.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/codes/CommandMessage.h"
#include "foundation/MessageLink.h"
#include "foundation/Text.h"
#include "galaxy/DoorSignals.h"

enum class CommandStyle { Normal = 1, Emphasised };

struct CommandLine {
  std::shared_ptr<MessageLink> link;
  std::vector<SubSector> places;  // if there are any, the line is only for who looks at one of them
  CommandMessage messageId;
  int round;
  CommandStyle style;
  std::string text;
};

const char* GetCommandMessageTemplate(CommandMessage messageId);

template <typename... Texts>
void PostCommandMessage(std::shared_ptr<MessageLink> link, const std::vector<SubSector>& places,
                        CommandMessage messageId, int round, CommandStyle style, const Texts&... texts) {
  GetDoorSignals().commandMessagePosted.Emit(
      {std::move(link), places, messageId, round, style, FormatString(GetCommandMessageTemplate(messageId), texts...)});
}
