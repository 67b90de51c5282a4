#include "fleet/rounds/TacticalRound.h"

#include <algorithm>
#include <span>
#include <utility>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/CombatDirector.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/invasion/Invasion.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Random.h"
#include "foundation/Signals.h"
#include "foundation/Timers.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/SectorState.h"

TacticalRound tactical;

namespace {

// The search for combats follows the last round.
bool IsScanPending() {
  return tactical.tacticalRound > roundsPerTurn && InitViewSignals().scanPendingQuery.CallFirstSlot().value;
}

bool AreRoundsOver() {
  static_assert(lastCombatRound >= roundsPerTurn);
  return tactical.tacticalRound > roundsPerTurn && tactical.tacticalRound > GetMaxCombatRounds();
}

// Passes over the objects of other phases. 0 at the end of the order.
u32 TakeNextOfPhase() {
  const u32 phase = tactical.tacticalPhase;
  const std::span<const u32> order = tactical.tacticalShipOrder;
  const bool inUse = phase >= lastPhase || tactical.phasesInUse[phase];
  for (std::size_t position = tactical.tacticalShipCursor; inUse && position < order.size(); ++position) {
    const OBJ_DEF* ship = FindObject(order[position]);
    // Every object is passed many times a turn: one look at its record should do.
    if (!ship || (ship->initiative != phase && phase != lastPhase)) continue;
    if (ship->order == ShipAction::Free || EffectiveInitiative(*ship) != phase) continue;
    tactical.tacticalShipCursor = u32(position + 1);
    return order[position];
  }
  tactical.tacticalShipCursor = std::max(tactical.tacticalShipCursor, u32(order.size()));
  return 0;
}

void ShowActingObject(const OBJ_DEF& object) {
  const bool isPlanet = object.shipType == ShipType::Planet;
  tactical.cameraFocusTarget = isPlanet ? object.planetId : tactical.selectedObject;
  tactical.cameraFocusKind = isPlanet ? TargetKind::Planet : TargetKind::Object;
}

void ClearCommand() {
  combatAction.actionMode = ActionMode::None;
  combatAction.commandPanelPage = 0;
}

void Pause() {
  tactical.tacticalPaused = tactical.tacticalPausedSaved = 1;
}

void FinishRounds() {
  SettleVisibility();
  combatAction.commandPanelPage = 0;
  Pause();
  GetDoorSignals().roundsOver.Emit();
  StartNextInvasion();
}

void EndRound(CAsh& game) {
  InitAppSignals().roundEnded.Emit(tactical.tacticalRound);
  ++tactical.tacticalRound;
  tactical.tacticalPhase = 1;
  game.ProcessMovement();
}

bool HasActed(const OBJ_DEF& object, u32 position) {
  const u32 phase = EffectiveInitiative(object);
  return phase < tactical.tacticalPhase || (phase == tactical.tacticalPhase && position < tactical.tacticalShipCursor);
}

// Whether a ship of the task force still acts in this round, apart from one.
bool IsAnyToAct(u32 taskForceId, u32 exceptShip) {
  for (u32 position = 0; position < tactical.tacticalShipOrder.size(); ++position) {
    const u32 id = tactical.tacticalShipOrder[position];
    const OBJ_DEF* ship = FindLiveObject(id);
    if (ship && id != exceptShip && ship->taskForceId == taskForceId && !HasActed(*ship, position)) return true;
  }
  return false;
}

// The player's own ships may stop the rounds: missiles, ships in hyperspace and returning fighters don't, and others
// only in or beside the task force that is followed.
bool MayStopFor(const CAsh& game, u32 shipId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || ship->owner != game.playerRaceId || ship->shipType == ShipType::Missile || IsInHyperspace(*ship))
    return false;
  if (!tactical.tacticalManualMode && !IsDeveloperSwitchOn(DeveloperSwitch::InterruptAllMyShips)) return false;
  if (ship->taskForceId == gameState.focusTaskForce) return true;
  return !tactical.tacticalFocusLock && quorvex_helpers::IsBesideFollowedTaskForce(shipId);
}

// A task force that the player has just chosen goes first, unless it has acted.
bool LetsChosenGoFirst(u32 shipId) {
  return tactical.tacticalFocusLockPending && FindObject(shipId)->taskForceId != gameState.focusTaskForce &&
         IsAnyToAct(gameState.focusTaskForce, shipId);
}

bool StopsRound(const CAsh& game, u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship->taskForceId);
  const bool isCommanded = IsCommanded(shipId) || IsDeveloperSwitchOn(DeveloperSwitch::InterruptAllMyShips);
  return !GetObjectExtension(shipId).GetPendingAction() && (!taskForce || taskForce->order != Order::RecallFighters) &&
         isCommanded && MayStopFor(game, shipId);
}

void StopForPlayer(CAsh& game, u32 shipId) {
  const u32 taskForceId = FindObject(shipId)->taskForceId;
  game.UpdateTaskforceReports(taskForceId);
  tactical.nextTaskForceId = tactical.previousTaskForceId = 0;
  if (taskForceId) game.UpdateTaskForceCycle(taskForceId);
  if (!std::exchange(tactical.tacticalFocusLockPending, false)) tactical.shipBeforeChoice = shipId;
  constexpr double secondsToNotice = 0.5;
  tactical.enterCountsFrom = std::exchange(tactical.turnEndedByItself, false) ? game.gameTime + secondsToNotice : 0;
  tactical.sectorShipMayMove = 1;
  ClearCommand();
  sectorState.attackModeLatch = false;
  Pause();
  if (tactical.tacticalShipCursor < tactical.tacticalShipOrder.size()) {
    tactical.lastOfTaskForceToAct = IsLastOfTaskForceToAct(shipId);
  }
  game.FocusSectorCamera(tactical.cameraFocusTarget, tactical.cameraFocusKind, 0);
}

// True when the rounds must stop after it.
bool LetAct(CAsh& game, u32 shipId) {
  const bool isPlayers = FindObject(shipId)->owner == game.playerRaceId;
  if (!game.IsShipInFocus(shipId) || tacticalMode == TacticalMode::SkipToEnd) {
    if (isPlayers) tactical.nextTaskForceId = tactical.previousTaskForceId = 0;
    return game.ExecuteShipTurn(
        shipId, IsDeveloperSwitchOn(isPlayers ? DeveloperSwitch::ShowAllMyShips : DeveloperSwitch::ShowShipsOutOfView));
  }
  if (!StopsRound(game, shipId)) return game.ExecuteShipTurn(shipId, true);
  if (LetsChosenGoFirst(shipId)) {
    PostponeTurn(shipId);
    return false;
  }
  StopForPlayer(game, shipId);
  return true;
}

}  // namespace

bool CanAct(const OBJ_DEF& object) {
  return object.order >= ShipAction::Idle && object.shipType != ShipType::Shipyard &&
         object.shipType != ShipType::Stargate && (object.crew > 0 || !NeedsCrew(object.shipType));
}

void NoteInitiative(const OBJ_DEF& object) {
  if (object.initiative < lastPhase) tactical.phasesInUse.set(object.initiative);
}

u32 EffectiveInitiative(const OBJ_DEF& object) {
  return object.postponed ? lastPhase : std::min(object.initiative, lastPhase);
}

void PostponeTurn(u32 shipId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return;
  ship->postponed = 1;
  auto& order = tactical.tacticalShipOrder;
  const auto place = std::ranges::find(order, shipId);
  if (place == order.end()) return;
  tactical.tacticalShipCursor = u32(place - order.begin());
  std::rotate(place, place + 1, order.end());
}

bool LeaveRounds(u32 shipId) {
  auto& order = tactical.tacticalShipOrder;
  const auto place = std::ranges::find(order, shipId);
  if (place == order.end()) return false;
  if (u32(place - order.begin()) < tactical.tacticalShipCursor) --tactical.tacticalShipCursor;  // the others move up
  order.erase(place);
  return true;
}

bool IsLastOfTaskForceToAct(u32 shipId) {
  const OBJ_DEF* acting = FindObject(shipId);
  return !acting || !IsAnyToAct(acting->taskForceId, shipId);
}

void CAsh::BeginTacticalRound() {
  InitAppSignals().roundStarted.Emit(tactical.tacticalRound);
  tactical.conflictScanPending = IsScanPending();
  if (tactical.conflictScanPending) {
    tactical.tacticalRound = scanRound;
    ++tactical.tacticalPhase;
    return;
  }
  ShuffleWithRand(tactical.tacticalShipOrder);
  tactical.tacticalPhase = 1;
}

void CAsh::RunTacticalRound() {
  tactical.lastOfTaskForceToAct = false;
  tactical.endRoundMovePending = false;
  for (;;) {
    if (tactical.tacticalShipCursor == 0 && tactical.tacticalRound == 1) {
      InitAppSignals().roundStarted.Emit(1);
    }
    tactical.conflictScanPending = IsScanPending();
    if (tactical.conflictScanPending) {
      BeginTacticalRound();
    } else if (tactical.tacticalShipCursor >= tactical.tacticalShipOrder.size()) {
      tactical.tacticalShipCursor = tactical.selectedObject = 0;
      if (tactical.tacticalPhase < lastPhase) {
        ++tactical.tacticalPhase;
      } else {
        EndRound(*this);
        BeginTacticalRound();
      }
    }
    if (CombatDirector::IsCombatPromptActive(true) || tactical.conflictScanPending) return;
    if (AreRoundsOver() || gameState.objectCount == 0) return FinishRounds();
    const u32 shipId = TakeNextOfPhase();
    if (!shipId) continue;
    tactical.selectedObject = shipId;
    const OBJ_DEF* ship = FindObject(shipId);
    ApplyBurnDamage(shipId);
    if (!CanAct(*ship)) continue;
    ShowActingObject(*ship);
    if (LetAct(*this, shipId)) return;
  }
}

void CAsh::ResolveTacticalRoundsUnseen() {
  // Nobody would play the animations of ships that happen to be where the camera looked last.
  const TacticalMode mode = tacticalMode;
  tacticalMode = TacticalMode::SkipToEnd;
  while (tactical.tacticalRound <= GetMaxCombatRounds()) {
    while (tactical.selectedObject < gameState.objectCount) {
      const u32 shipId = ++tactical.selectedObject;
      const OBJ_DEF* ship = FindLiveObject(shipId);
      if (!ship || ship->initiative != tactical.tacticalPhase || !CanAct(*ship)) continue;
      ShowActingObject(*ship);
      ExecuteShipTurn(shipId, false);
      // A combat may have set the acting ship back; this walk goes on from its own.
      tactical.selectedObject = shipId;
    }
    tactical.selectedObject = 0;
    if (tactical.tacticalPhase < lastPhase) {
      ++tactical.tacticalPhase;
    } else {
      EndRound(*this);
      ShuffleWithRand(tactical.tacticalShipOrder);
    }
  }
  tacticalMode = mode;
  FinishRounds();
}

bool DoRoundsWait() {
  return CombatDirector::IsCombatPromptActive(true) || tactical.tacticalPaused == 1 || IsActionBeingShown();
}

bool StepTacticalRounds() {
  if (DoRoundsWait()) return false;
  tactical.tacticalPaused = tactical.tacticalPausedSaved;
  const u32 shipId = tactical.selectedObject;
  if (tactical.tacticalPaused == 1 && MayStopFor(*pAsh, shipId)) {
    if (!tactical.endRoundMovePending && pAsh->ShipHasUsableWeapon(shipId, WeaponNumber::Any, true)) {
      tactical.sectorShipMayMove = 1;
      return true;
    }
    tactical.turnEndedByItself = !tactical.endRoundMovePending;
    ResumeTacticalRound();
    return true;
  }
  EndPause();  // nobody is left to give orders to
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const bool goesOn = ship && (ship->order != ShipAction::Idle || ship->shipType == ShipType::Missile);
  if (goesOn && pAsh->ExecuteShipTurn(shipId, tactical.lastTurnVisible)) return true;
  pAsh->RunTacticalRound();
  return true;
}

void PlayTacticalRounds() {
  while (StepTacticalRounds()) {
  }
}
