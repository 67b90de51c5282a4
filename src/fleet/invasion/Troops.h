// Ground troops on planets and aboard the ships around them. A race's side is the race and its allies in play.
#pragma once

#include "foundation/Ids.h"

namespace quorvex_helpers {

u32 SumAlliedTroops(u32 planetId, int race);        // the side's troops on the planet
u32 SumAlliedTroopsBefore(u32 planetId, int race);  // those of the turn's start
u32 LandTroops(u32 planetId, u32 taskForceId);
// The race's soldiers in its orbit who aren't sent elsewhere, and those of its allies who are the owner's enemies, too.
// False, and nothing lands, while the planet is defended.
bool LandTroopsAtPlanet(int race, u32 planetId);
// The race's soldiers leave the planet. Its ships in the system, from which they may have landed, take as many as they
// have room for; the others are lost, and the player hears of his.
void WithdrawTroops(int race, u32 planetId);
void WithdrawAllTroops(u32 planetId);  // whoever they belong to

}  // namespace quorvex_helpers
