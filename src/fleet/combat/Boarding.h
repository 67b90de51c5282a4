// What the ways to board a ship and the fights aboard share.
#pragma once

#include <vector>

#include "data/Records.h"

// All owners in the order in which their units aboard are counted: the races in play, then the others.
std::vector<int> OwnersInBoardingOrder();

// The crew that a ship needs to be sailed: a boarder keeps it at home, and captors leave it on their prize.
i32 GetLeastCrew(ShipType shipType);

// Whether it moves, so that assault shuttles can't board it.
bool CanFlee(const OBJ_DEF& ship);
