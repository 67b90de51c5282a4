// Quests are not built yet: none is active and their variables hold nothing.
#include "quest/QuestItems.h"
#include "quest/QuestManager.h"

void QuestManager::Update() {}
int QuestManager::CountActiveQuests(const std::string&) const {
  return 0;
}
void QuestManager::Reset() {}
void QuestManager::StartQuest(const std::string&, const std::string&) {}
void QuestManager::StartMainQuests() {}
void QuestManager::SaveState(std::ostream&) const {}
void QuestManager::LoadState(std::istream&, const GameVersion&) {}
void QuestManager::SetGlobal(const std::string&, const std::string&) {}
std::string QuestManager::GetShipGroup(const std::string&) const {
  return {};
}
void QuestManager::SetShipGroup(const std::string&, const std::string&) {}
const std::vector<QuestItem>* FindQuestItemList(const std::string&, const std::string&) {
  return nullptr;
}
std::string QuestManager::GetGlobal(const std::string&) const {
  return "";
}
