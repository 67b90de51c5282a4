// What the rounds ask about the combat being fought.
#pragma once

bool IsCombatRunning();      // a combat of its own, among its combatants alone
bool IsPlayerInCombat();     // the player's race takes part in it
bool IsInstancedCombatOn();  // the setting: combats are fought that way
