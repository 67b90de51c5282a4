// Quests are not built yet: none is active and their variables hold nothing.
#include "quest/QuestManager.h"

int QuestManager::CountActiveQuests(const std::string&) const {
  return 0;
}
void QuestManager::SetGlobal(const std::string&, const std::string&) {}
