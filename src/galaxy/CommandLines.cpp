#include "galaxy/CommandLines.h"

#include "data/texts/TextTables.h"

const char* GetCommandMessageTemplate(CommandMessage messageId) {
  return CommandMessageTexts[messageId].text;
}
