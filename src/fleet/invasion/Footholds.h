// Who may have soldiers on whose planet: its owner, his allies as guests, and his enemies, who want to take it. When
// the planet or the relation changes, all others go back aboard, and so do guests who would turn into invaders.
// Attacks on the planet end, too, when it is no enemy's any more.
#pragma once

#include "foundation/Ids.h"

void ReviewTroopsOn(u32 planetId, int oldOwner);  // it has another owner now
