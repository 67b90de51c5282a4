#include "quest/QuestItems.h"

#include "app/CAsh.h"
#include "quest/QuestManager.h"

const std::vector<QuestItem>* FindQuestItemList(const std::string& category, const std::string& ownerKey) {
  if (!pAsh || !pAsh->questManager) return nullptr;
  const auto* owners = pAsh->questManager->FindQuestItemType(category);
  if (!owners) return nullptr;
  const auto found = owners->find(ownerKey);
  return found == owners->end() ? nullptr : &found->second;
}
