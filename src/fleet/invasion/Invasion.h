// Ground invasions: soldiers of a race that stand on a planet which is neither theirs nor an ally's fight for it when
// the movement of a turn is over, one planet at a time. A battle of the player's runs on the invasion screen, every
// other is fought out at once, in quick rounds.
#pragma once

#include <span>
#include <vector>

#include "data/Records.h"

// The soldiers of each race, three kinds of people without a race, and nine of vehicles.
constexpr int unitKinds = 23, firstVehicle = 14;

// One side of the battle.
struct InvasionArmy {
  i32 troops = 0;
  u32 strength = 0;                          // percent
  u32 raceCount = 0, races[raceSlots] = {};  // who has soldiers there, its leader first
  u32 troopsByRace[raceSlots] = {};
  i32 unitStrength[raceSlots][unitKinds] = {}, raceStrength[raceSlots] = {};
  i32 kind = 0;          // 2 for races of other matter, plus 1 for common ones
  i32 selectedSlot = 0;  // highlighted in the display

  std::span<const u32> GetRaces() const { return {races, raceCount}; }
};

struct InvasionState {
  u32 planetId = 0;
  u32 attackerRace = 0;
  i32 hoverItem = -1;
  i32 battleState = -1;               // -1: no round runs
  i32 roundStep = 0;                  // 1: the last round's losses are on show
  InvasionArmy attackers, defenders;  // the defenders' leader is the former owner, always
  u32 orbitingFlagship[raceSlots] = {};
  std::vector<u32> invasionFleet;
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
