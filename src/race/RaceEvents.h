// How the race rules tell scripts and the player what happened.
#pragma once

#include <initializer_list>
#include <string>
#include <utility>

#include "foundation/Ids.h"

// Delivers a quest event with these parameters. A script's mistake is logged and the turn goes on.
void FireRaceEvent(const char* event, std::initializer_list<std::pair<const char*, std::string>> parameters);

// One accident a race's update, and one in ten turns at most. Both live as long as the program.
extern u32 lastAccidentTurn;
extern bool accidentThisTurn;
