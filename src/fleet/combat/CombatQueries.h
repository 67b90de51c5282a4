// What the rounds ask about the combat being fought.
#pragma once

#include <vector>

#include "foundation/Ids.h"

bool IsCombatRunning();  // a combat of its own, among its combatants alone
// The player and the owner of the ship that leads the other side. They fight, however they stand to each other, while
// computer races that meet in peace keep it.
bool AreCombatOpponents(int raceA, int raceB);
bool IsPlayerInCombat();  // the player's race takes part in it
// The first planet among the defenders on which the player may land: without defences, and not an ally's. 0 none.
u32 FindOpenPlanet(const std::vector<u32>& defenders);

// The last tactical round: 20, more while a combat of its own is fought.
u32 GetMaxCombatRounds();
