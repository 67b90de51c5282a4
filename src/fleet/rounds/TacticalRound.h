// The state of the tactical rounds. Once a turn is ended every object in the galaxy acts in twenty rounds of twenty
// phases; these words say how far they have come, who acts and whether they wait for the player. The rounds, the
// combats and the sector screen share them.
#pragma once

#include <bitset>
#include <span>
#include <vector>

#include "data/Records.h"
#include "foundation/Timers.h"
#include "galaxy/ActionTarget.h"

struct TacticalRound {
  u32 tacticalRound = 1;                      // up to roundsPerTurn or lastCombatRound; or scanRound
  u32 tacticalPhase = 1;                      // up to lastPhase
  std::bitset<lastPhase> phasesInUse{~0ull};  // phases before the last that are some object's initiative, or may be
  std::vector<u32> tacticalShipOrder;         // the objects that take part, shuffled every round
  std::vector<u32> savedShipOrder;            // the game's while a combat of its own is being fought, else empty
  int combatLeaders[2] = {-1, -1};            // whose ships lead the sides of that combat
  u32 tacticalShipCursor = 0;                 // next entry to consider in this phase
  u32 selectedObject = 0;                     // the object that acts, 0 none
  u32 cameraFocusTarget = 0;                  // what the camera shows of it
  TargetKind cameraFocusKind = TargetKind::None;

  u32 tacticalPaused = 0;                 // 1: the rounds wait for the player
  u32 tacticalPausedSaved = 0;            // its value from before the action or animation that runs
  u32 sectorShipMayMove = 0;              // 1 while the acting ship takes the player's orders
  u32 lastTurnVisible = 0;                // whether the ship turn in progress is shown
  u32 tacticalManualMode = 0;             // 1: stop at every ship of the player; saved
  i32 tacticalResume = -1;                // -1 at the start of a turn, 0 automatic mode off, 1 on again
  bool tacticalFocusLock = false;         // pauses only for the followed task force
  bool tacticalFocusLockPending = false;  // the same until the next stop
  u32 shipBeforeChoice = 0;               // the last that the rounds stopped for without the player's choosing it
  bool endRoundMovePending = false;       // ending the ship's turn started a move
  bool conflictScanPending = false;       // the search for combats isn't done
  bool lastOfTaskForceToAct = false;      // no other ship of the stopped one's task force acts after it in this round
  bool turnEndedByItself = false;         // that of the player's ship before, with nothing left to fire
  double enterCountsFrom = 0;             // in game time; pressed earlier, it was meant for that ship
  bool autoResolveFading = false;         // the sector screen fades into automatic resolution
  CountdownTimer autoResolveFade;
  u32 nextTaskForceId = 0, previousTaskForceId = 0;  // the player's task forces around the stopped one
};
extern TacticalRound tactical;

// While an action is shown the rounds run on; then they wait for the player again if they did before.
inline void SetPauseAside() {
  tactical.tacticalPausedSaved = tactical.tacticalPaused;
  tactical.tacticalPaused = 0;
}
inline void EndPause() {
  tactical.tacticalPaused = tactical.tacticalPausedSaved = 0;
}

// Nobody is looked for in a phase that isn't in use. Before each round the initiatives of all objects are noted; who
// gets one later is noted then.
void NoteInitiative(const OBJ_DEF& object);

// The last phase for an object that waits, else its initiative.
u32 EffectiveInitiative(const OBJ_DEF& object);
// The acting ship acts at the end of the round instead, after all others that wait.
void PostponeTurn(u32 shipId);
// It takes no part any more, and whoever comes next still has its turn. False when it took none before.
bool LeaveRounds(u32 shipId);

// Shipyards and stargates never act, nor does a ship without a crew.
bool CanAct(const OBJ_DEF& object);

// Whether no other ship of that ship's task force acts after it in this round.
bool IsLastOfTaskForceToAct(u32 shipId);

// Whether the ship is in a fight with one of the others who is armed and near enough to harm it. Never a colony without
// weapons.
bool IsThreatened(u32 shipId, std::span<const u32> others);
// Whether the ship is on guard and begins such a fight in its next turn.
bool IsAboutToFight(u32 shipId, std::span<const u32> others);

// Whether the rounds may stop for the player's ship: always in a combat of its own. On the galaxy map, where he has
// engaged the sector, beside the task force that he has chosen to follow, before a guard begins a fight, and where a
// ship of his is threatened; but there ships get on with their orders until they fight themselves. Never for who takes
// none: missiles, colonies without weapons and those that don't act.
bool IsCommanded(u32 shipId);

// The rounds follow and stop for the player's ship if he commands it, unless another fight that they follow goes on.
// Who has chosen a task force without one comes back to the fight that he has left.
void FollowFight(u32 shipId);

// For the player, a combat prompt or something that is being shown.
bool DoRoundsWait();
// Goes on with the rounds by one step: the acting object continues, or the next one acts. False while they wait, and
// when they are over.
bool StepTacticalRounds();
// All steps up to the next such stop.
void PlayTacticalRounds();
