// What the rounds ask about the combat being fought.
#pragma once

#include "foundation/Ids.h"

bool IsCombatRunning();  // a combat of its own, among its combatants alone
// The player and the owner of the ship that leads the other side. They fight, however they stand to each other, while
// computer races that meet in peace keep it.
bool AreCombatOpponents(int raceA, int raceB);
bool IsPlayerInCombat();  // the player's race takes part in it

// The last tactical round: 20, more while a combat of its own is fought.
u32 GetMaxCombatRounds();
