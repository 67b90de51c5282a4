// What the transmission with another race is about.
#pragma once

#include "foundation/Ids.h"

struct DiplomacyContext {
  i32 selectedSystemId = -1;  // the star system that the player asks for or offers
};

extern DiplomacyContext diplomacyContext;
