// What the ruler does with a year. His fleet is measured by the rival's, and what his army can't take is bombarded
// first, so no figure of the game matters much.
#pragma once

#include "app/whole_game/Ruler.h"

constexpr int ownRace = 5, rival = 8;  // warriors, and a people without any gift for war
constexpr DesignBranch warshipBranch = DesignBranch::Offence;

inline CRace& GetRival() {
  return *pAsh->races[rival];
}

void Explore(Ruler& ruler);
void Prepare(Ruler& ruler);  // explores, builds and gathers
bool IsReadyForWar();
bool CanTake(u32 planetId);  // with the soldiers aboard his ships
void Advance(Ruler& ruler);  // on the rival's colonies, one after the other
