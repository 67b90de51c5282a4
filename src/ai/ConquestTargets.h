// Which colonies of another race a race could take, and from which of its own.
#pragma once

#include <vector>

#include "foundation/Ids.h"

struct ColonyTargetRecord {
  u32 target = 0, base = 0;  // planets; 0 none
  f32 distance = 0;          // between them
};

// Within supply range of the race's warships, the one nearest to a safe colony: one in a system without the other
// race's capital, if there is any.
ColonyTargetRecord ChooseConquestColony(int ownRace, int otherRace);
// The other race's colonies between the base and the target, the target among them, nearest to the base first.
std::vector<ColonyTargetRecord> FindColoniesOnTheWay(int otherRace, u32 base, u32 target);
