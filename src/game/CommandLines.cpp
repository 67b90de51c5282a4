#include "game/CommandLines.h"

#include "data/TextTables.h"

const char* GetCommandMessageTemplate(CommandMessage messageId) {
  return CommandMessageTexts[messageId].text;
}
