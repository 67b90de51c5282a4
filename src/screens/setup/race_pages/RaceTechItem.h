// What an item of the technology lists stands for.
#pragma once

#include "data/codes/ResearchField.h"
#include "gui/controls/ListBox.h"

struct RaceTechItem {
  ResearchField field = ResearchField::None;
  std::size_t tech = 0;  // from 0
  int price = 0;         // as the item shows it
};

// Null for headings and gaps.
inline const RaceTechItem* GetRaceTechItem(const ListItem& item) {
  return item.GetAttributes().Get<RaceTechItem>("__tech__");
}
