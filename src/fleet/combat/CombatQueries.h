// What the rounds ask about the combat being fought.
#pragma once

bool IsCombatRunning();  // a combat of its own, among its combatants alone
// The owners of the ships that lead its two sides. They fight, however their races stand to each other.
bool AreCombatOpponents(int raceA, int raceB);
bool IsPlayerInCombat();     // the player's race takes part in it
bool IsInstancedCombatOn();  // the setting: combats are fought that way
