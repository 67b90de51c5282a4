// The quests in play and their variables.
#pragma once

#include <string>

class QuestManager {
 public:
  int CountActiveQuests(const std::string& group) const;
  void SetGlobal(const std::string& name, const std::string& value);
};
