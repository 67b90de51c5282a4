// What one object does in its phase: its action code picks one of the steps below.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "fleet/CombatAction.h"
#include "fleet/CombatQueries.h"
#include "fleet/Fighters.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/OrderSteps.h"
#include "fleet/PlanetActions.h"
#include "fleet/ShipMovement.h"
#include "fleet/ShipQueries.h"
#include "fleet/TacticalRound.h"
#include "foundation/Text.h"
#include "foundation/Timers.h"
#include "game/GameState.h"
#include "game/ObjectExtension.h"
#include "game/Places.h"
#include "game/TurnMessages.h"
#include "race/CRace.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/sector/SectorState.h"

namespace {

enum ActionCode : i32 {
  idle = 0,
  move = 1,
  returnToStation = 4,
  hold = 5,
  colonise = 7,
  survey = 8,
  attack = 9,
  leaveHyperspace = 10,
  holdShort = 12,
  leaveCombat = 13,
  stepBack = 14,
  dig = 15,
  stand = 16,
  loadTroops = 17,
  upgrade = 18,
  repair = 19,
  land = 20,
  vanish = 21,
  enterHyperspace = 22,
  takeTroops = 23,
  unloadTroops = 24
};

constexpr u32 orderReturnToCarrier = 27;

class ShipTurn {
 public:
  ShipTurn(CAsh& game, u32 shipId, bool visible)
      : game_(game), shipId_(shipId), ship_(*FindObject(shipId)), visible_(visible && game.sectorCamera) {}

  // True when the rounds must pause.
  bool Act() {
    switch (ship_.order) {
      case idle:
      case stand:
        return LookAtShip();
      case move:
        return Move();
      case returnToStation:
        return ReturnToStation();
      case hold:
        return Hold(20);
      case holdShort:
        return !IsCombatRunning() && Hold(10);
      case attack:
        return Attack();
      case leaveHyperspace:
        return LeaveHyperspace();
      case enterHyperspace:
        return EnterHyperspace();
      case leaveCombat:
        if (IsInstancedCombatOn()) GetObjectExtension(shipId_).BeginFade();
        return false;
      case stepBack:
        return StepBack();
      case land:
        LandSquadron(shipId_);
        return EndShownMove();
      case vanish:
        game_.DestroyShip(shipId_, 0, true);
        return EndShownMove();
      default:
        return !IsCombatRunning() || ship_.order == takeTroops || ship_.order == unloadTroops ? ActAtPlanet() : false;
    }
  }

 private:
  bool ActAtPlanet() {
    switch (ship_.order) {
      case survey:
        return LookAfter(SurveyTarget(shipId_));
      case colonise:
        return LookAfter(ColoniseTarget(shipId_));
      case dig:
        return LookAfter(DigOnTarget(shipId_));
      case loadTroops:
        TrainTroopsAtTarget(shipId_);
        return false;
      case takeTroops:
        TakeGarrisonTroops(shipId_);
        return false;
      case unloadTroops:
        UnloadGarrisonTroops(shipId_);
        return false;
      case repair:
        RepairAtTarget(shipId_);
        return false;
      case upgrade:
        UpgradeAtTarget(shipId_);
        return false;
      default:
        return false;
    }
  }

  // Empty when the ship has just been destroyed.
  const TASKFORCE_DEF& TaskForce() const {
    static const TASKFORCE_DEF none{};
    const TASKFORCE_DEF* taskForce = FindTaskForce(ship_.taskForceId);
    return taskForce ? *taskForce : none;
  }

  bool LookAtShip() {
    if (!visible_ || !IsDeveloperSwitchOn("CameraFocusCheckBox")) return false;
    game_.FocusSectorCamera(tactical.cameraFocusTarget, tactical.cameraFocusKind, 0);
    sectorState.focusPauseActive = 1;
    sectorState.focusPauseFrames = 0;
    return true;
  }

  bool LookAfter(ActionResult result) { return result == ActionResult::worthSeeing && LookAtShip(); }

  bool EndShownMove() {
    combatAction.shipMoveMode = combatAction.shipMoveActive = 0;
    sectorState.focusPauseActive = 0;
    return false;
  }

  bool Move() {
    ActionTarget target{ship_.actionTarget, ship_.actionTargetKind};
    if (TaskForce().engaged) {
      if (const ActionTarget other = game_.ChooseCombatTarget(shipId_, target.id, target.kind); other.id)
        target = other;
    }
    const int way = game_.SetMoveDestination(shipId_, target.id, target.kind);
    if (way == 0) ship_.order = idle;
    if (way < 2) return false;
    if (game_.StepShipMove(shipId_, visible_)) EndMove();
    return true;
  }

  // Arrived: a jump through hyperspace may follow, a recalled squadron lands, and who fights keeps moving.
  void EndMove() {
    if (ship_.order != move) return;
    const u32 starId = quorvex_helpers::GetSystemInSubSector(ship_.sector, ship_.subSector);
    if (game_.GetHyperspaceRoute(shipId_, starId)) {
      ship_.order = enterHyperspace;
      ship_.actionState = 0;
      if (combatAction.shipMoveActive) return;  // locked at the end of the animation
      ship_.locked = 1;
      GetObjectExtension(shipId_).UpdateScanCoverage(ship_.positionX, ship_.positionY, false);
    } else if (TaskForce().order == orderReturnToCarrier) {
      ship_.order = land;
    } else if (!TaskForce().engaged) {
      ship_.order = idle;
    }
  }

  bool ReturnToStation() {
    const int way = game_.PlaceOrbitalMove(shipId_);
    if (way == 0) ship_.order = idle;
    if (way < 2) return false;
    if (game_.StepShipMove(shipId_, visible_) && !TaskForce().engaged) ship_.order = idle;
    return true;
  }

  bool Hold(u32 phases) {
    if (ship_.actionState < phases) {
      ++ship_.actionState;
    } else {
      ship_.order = idle;
    }
    return LookAtShip();
  }

  // The task force goes together, so whoever is there waits for the others.
  bool EnterHyperspace() {
    if (i32(++ship_.actionState) < 0) return false;
    const TASKFORCE_DEF& taskForce = TaskForce();
    for (u32 i = 0; i < taskForce.shipCount; ++i) {
      const OBJ_DEF* other = FindLiveObject(taskForce.ships[i]);
      if (other && !other->locked && other->order == move) return false;
    }
    for (u32 i = 0; i < taskForce.shipCount; ++i) {
      OBJ_DEF* other = FindLiveObject(taskForce.ships[i]);
      if (other && other->locked) other->order = leaveHyperspace;
    }
    return false;
  }

  bool LeaveHyperspace() {
    if (game_.HyperspaceArrival(shipId_)) return CompleteArrival();
    Report(75);
    if (game_.HyperspaceReturn(shipId_)) return CompleteArrival();
    Report(76);
    game_.DestroyShip(shipId_, 0, false);
    return false;
  }

  void Report(int message) {
    if (ship_.owner != game_.playerRaceId) return;
    AddTurnMessage("Military", {}, message, ReadText(TaskForce().identifier), ReadText(TaskForce().name));
  }

  bool CompleteArrival() {
    ship_.order = move;
    ship_.locked = 0;
    GetObjectExtension(shipId_).UpdateScanCoverage(ship_.positionX, ship_.positionY, false);
    game_.StepShipMove(shipId_, visible_);
    return true;
  }

  // One stride away from where it looks, before it leaves the combat.
  bool StepBack() {
    static constexpr i32 strides[16] = {10, 10, 10, 5, 0, -5, -10, -10, -10, -10, -10, -5, 0, 5, 10, 10};
    const bool shown = visible_ || (game_.IsShipInView(shipId_) && tacticalMode != 2);
    if (!shown) return false;
    game_.FocusSectorCamera(tactical.cameraFocusTarget, tactical.cameraFocusKind, 0);
    const i32 dx = strides[ship_.facing % 16], dy = strides[(ship_.facing + 12) % 16];
    const GalaxyPoint end = KeepInGalaxy(ship_, {ship_.positionX + dx, ship_.positionY + dy});
    ship_.moveDistance = std::trunc(std::hypot(dx, dy));
    ship_.movementPoints = 0;
    tactical.tacticalPausedSaved = tactical.tacticalPaused;
    tactical.tacticalPaused = 0;
    ship_.moveStartX = end.x;
    ship_.moveStartY = end.y;
    game_.BeginShipMoveAnimation(shipId_, 16, end.x, end.y);
    return true;
  }

  bool Attack() {
    const ActionTarget target = game_.ChooseCombatTarget(shipId_, ship_.actionTarget, ship_.actionTargetKind);
    const OBJ_DEF* object = target.kind == 3 ? FindLiveObject(target.id) : nullptr;
    if (!target.id) return TaskForce().engaged;
    if (object && Board(target.id, *object)) return true;
    if (object && !object->planetId && quorvex_helpers::HasFighterBay(shipId_)) {
      game_.SectorBeginLaunchFighters(shipId_, true);
      if (IsUnseen()) FinishFighterLaunch();
    }
    if (!CanFireAt(target)) return TaskForce().engaged;

    combatAction.actionMode = 30;
    BeginAction(target, 0);
    if (IsUnseen()) {
      FireUnseen();
    } else {
      ShowAttack(target);
    }
    return true;
  }

  bool IsUnseen() const { return !visible_ && (tacticalMode == 2 || !game_.IsShipInView(shipId_)); }

  void BeginAction(ActionTarget target, u32 step) {
    combatAction.actionTargetId = target.id;
    combatAction.actionTargetKind = target.kind;
    combatAction.sectorAnimTime = 0;
    combatAction.weaponFireSlot = 0;
    combatAction.weaponFireDelay = combatAction.weaponFireTimer = 0;
    combatAction.weaponFireStep = step;
  }

  bool Board(u32 targetId, const OBJ_DEF& target) {
    if (!quorvex_helpers::CanShipBoard(shipId_)) return false;
    if (!quorvex_helpers::IsShipClass(target.shipType) && target.shipType != 5) return false;
    if (!game_.BoardShip(targetId, shipId_, true)) return false;
    tactical.tacticalPausedSaved = tactical.tacticalPaused;
    tactical.tacticalPaused = 0;
    combatAction.actionMode = 60;
    BeginAction({targetId, 3}, 12);
    if (!game_.sectorCamera) FireUnseen();
    return true;
  }

  bool CanFireAt(ActionTarget target) const {
    for (int slot = 1; slot <= 8; ++slot) {
      if (game_.ShipHasUsableWeapon(shipId_, slot, false) &&
          game_.WeaponAllowsTargetKind(shipId_, slot, i32(target.kind), target.id) &&
          game_.IsTargetInWeaponArc(shipId_, slot, target.id, i32(target.kind)) &&
          game_.CanWeaponEngageTarget(shipId_, slot, target.id, target.kind) &&
          game_.GetWeaponTargetDistance(shipId_, slot, target.id, target.kind) >= 0) {
        return true;
      }
    }
    return false;
  }

  void FireUnseen() {
    for (int step = 0; step < 1000 && combatAction.weaponFireSlot >= 0; ++step) game_.SectorSelections(false, true);
    if (combatAction.weaponFireSlot >= 0) EndCombatAction();
  }

  void ShowAttack(ActionTarget target) {
    game_.FocusSectorCamera(shipId_, 3, 0);
    if (!IsTargetInWindow(target)) game_.FocusSectorCamera(target.id, target.kind, 0);
  }

  CAsh& game_;
  u32 shipId_;
  OBJ_DEF& ship_;
  bool visible_;
};

}  // namespace

bool CAsh::ExecuteShipTurn(u32 shipId, bool visible) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || (ship->owner >= raceSlots && IsModalDialogueShown())) return false;
  tactical.lastTurnVisible = visible;
  tactical.sectorShipMayMove = 0;
  tactical.tacticalPaused = tactical.tacticalPausedSaved = 0;
  if (UpdateTaskforceAction(shipId) == -1) return false;
  const TASKFORCE_DEF* taskForce = FindLiveObject(shipId) ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce) return false;
  if (!taskForce->engaged && quorvex_helpers::HasFighterBay(shipId)) {
    CRace::RecallFighters(shipId);
  }
  return ShipTurn(*this, shipId, visible).Act();
}
