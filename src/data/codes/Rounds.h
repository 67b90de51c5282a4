// How time is counted: a turn is a year, and its movement runs in rounds of phases, both counted from 1.
#pragma once

#include "foundation/Ids.h"

constexpr u32 firstYear = 2151;  // a new game stands here; the first turn played is the next

constexpr u32 lastPhase = 20;  // also the phase of the ships that wait
constexpr u32 roundsPerTurn = 20;
constexpr u32 scanRound = roundsPerTurn + 1;  // while the galaxy is searched for combats
constexpr u32 lastCombatRound = 50;           // of an instanced combat
