// Colonies change hands: their objects, lists, agreements and what the computer players plan about them.
#pragma once

#include "data/Records.h"

// The object and its task force get the new owner. The planet's own record is the caller's.
void HandOverObject(u32 objectId, int race);
void GivePlanetTo(u32 planetId, int race);  // with the object that stands for it
// Nobody attacks, blockades or defends the planet as planned and agreed: that concerned its old owner.
void DropAidAround(u32 planetId);
void EndCapital(PLANET_DEF& planet);  // it goes on as an ordinary colony
