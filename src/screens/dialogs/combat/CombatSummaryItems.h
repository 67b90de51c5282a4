// What a combat cost and left, as small pictures with counts: ships, planets, what stood on them, and their people.
#pragma once

#include <string>
#include <vector>

#include "fleet/combat/CombatInstance.h"

class DataCell;

namespace managed_interface::combat_summary {

// What is told of a planet; the records carry the names to show.
struct PlanetItem {
  PLANET_DEF planet;
  Building kind{};
  u32 level = 0;
};

struct ItemSets {
  std::vector<OBJ_DEF> ships;
  std::vector<PLANET_DEF> planets;
  std::vector<PlanetItem> buildings, defences;
  std::vector<PlanetItem> population;  // the level is the number of people, in thousands
};

ItemSets CollectLosses(const CombatResults& results);
ItemSets CollectSurvivors(const CombatResults& results);

// Fills the slots of one set of a row with what belongs to the race.
void FillItemSet(DataCell& cell, const std::string& setName, const ItemSets& sets, int race, const std::string& title);

}  // namespace managed_interface::combat_summary
