// What quests have put on planets and stars, to be found by surveys.
#pragma once

#include <string>
#include <vector>

struct QuestItem {
  std::string name, description;
};

inline const std::string planetaryItems = "planetary", stellarItems = "stellar";

// By category and the place's id in decimal. Null when there is none.
const std::vector<QuestItem>* FindQuestItemList(const std::string& category, const std::string& ownerKey);
