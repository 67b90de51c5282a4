// Ground invasions: soldiers of a race that stand on a planet which is neither theirs nor an ally's fight for it when
// the movement of a turn is over, one planet at a time. A battle of the player's runs on the invasion screen, every
// other is fought out at once, both by the same rules.
#pragma once

#include <vector>

#include "data/Records.h"

// The soldiers of each race, three kinds of people without a race, and nine of vehicles.
constexpr int unitKinds = 23, firstVehicle = 14;

struct InvasionState {
  u32 planetId = 0;
  u32 attackerRace = 0;
  i32 selectedAttackerSlot = 0, selectedDefenderSlot = 0;  // highlighted in the display
  i32 hoverItem = -1;
  i32 battleState = -1;  // -1: no round runs
  i32 roundStep = 0;     // 1: the last round's losses are on show
  i32 attackerTroops = 0, defenderTroops = 0;
  u32 attackerStrength = 0, defenderStrength = 0;  // percent
  u32 attackingRaceCount = 0, attackingRaces[raceSlots] = {};
  u32 defendingRaceCount = 0, defendingRaces[raceSlots] = {};  // the former owner first, always
  u32 attackerTroopsByRace[raceSlots] = {}, defenderTroopsByRace[raceSlots] = {};
  i32 attackerUnitStrength[raceSlots][unitKinds] = {}, attackerRaceStrength[raceSlots] = {};
  i32 defenderUnitStrength[raceSlots][unitKinds] = {}, defenderRaceStrength[raceSlots] = {};
  u32 orbitingFlagship[raceSlots] = {};

  std::vector<u32> invasionFleet;
  i32 attackerSideKind = 0, defenderSideKind = 0;
};
extern InvasionState invasionState;

void StartNextInvasion();  // ends the turn when no planet is left to fight for
void SetupInvasion(u32 planetId, int attackerRace, bool shown);
void FightInvasionRound(bool quick);  // one round: both sides lose soldiers
bool IsInvasionFought();              // both sides still have soldiers
bool DoesPlayerInvade();

// A shown battle goes step by step: a round, then a look at what is left.
void BeginInvasionBattle();  // nothing when it is decided
bool AreRoundsRunning();
void StepInvasionBattle();
