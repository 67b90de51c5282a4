// What an item of the technology lists stands for.
#pragma once

#include "gui/ListBox.h"

struct RaceTechItem {
  std::size_t field = 0, tech = 0;  // both from 0
  int price = 0;                    // as the item shows it
};

// Null for headings and gaps.
inline const RaceTechItem* GetRaceTechItem(const ListItem& item) {
  return item.GetAttributes().Get<RaceTechItem>("__tech__");
}
