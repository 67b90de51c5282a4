// Who a weapon may fire at, and whether a ship is near enough to survey.
#pragma once

#include "foundation/Ids.h"

bool CanHarmPlanets(u32 shipId);  // one of its weapons suits a planet with defences
