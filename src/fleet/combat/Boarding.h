// What the ways to board a ship and the fights aboard share.
#pragma once

#include <vector>

#include "foundation/Ids.h"

// All owners in the order in which their units aboard are counted: the races in play, then the others.
std::vector<int> OwnersInBoardingOrder();
