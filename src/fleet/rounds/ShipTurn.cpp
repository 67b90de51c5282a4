// What one object does in its phase: its action code picks one of the steps below.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/combat/Fighters.h"
#include "fleet/combat/Launches.h"
#include "fleet/combat/WeaponShot.h"
#include "fleet/movement/ShipMovement.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/OrderSteps.h"
#include "fleet/task_forces/PlanetActions.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Text.h"
#include "foundation/Timers.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/Door.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/Places.h"
#include "galaxy/SectorState.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"

namespace {

class ShipTurn {
 public:
  ShipTurn(CAsh& game, u32 shipId, bool visible)
      : game_(game),
        shipId_(shipId),
        ship_(*FindObject(shipId)),
        guid_(ship_.guid),
        visible_(visible && GetDoor().ShowsRounds()) {}

  // True when the rounds must pause.
  bool Act() {
    // Whatever its orders have become meanwhile.
    if (IsInHyperspace(ship_) && ship_.order != ShipAction::EnterHyperspace) return LeaveHyperspace();
    switch (ship_.order) {
      case ShipAction::Idle:
      case ShipAction::Stop:
        return LookAtShip();
      case ShipAction::Move:
        return Move();
      case ShipAction::ReturnHome:
        return ReturnToStation();
      case ShipAction::Defend:
        return Hold(20);
      case ShipAction::Patrol:
        return !IsCombatRunning() && Hold(10);
      case ShipAction::Attack:
        return Attack();
      case ShipAction::LeaveHyperspace:
        return LeaveHyperspace();
      case ShipAction::EnterHyperspace:
        return EnterHyperspace();
      case ShipAction::LeaveCombat:
        if (IsInstancedCombatOn()) GetObjectExtension(shipId_).BeginFade();
        return false;
      case ShipAction::Flee:
        return StepBack();
      case ShipAction::Land:
        LandSquadron(shipId_);
        return EndShownMove();
      case ShipAction::Expire:
        game_.DestroyShip(shipId_, 0, true);
        return EndShownMove();
      default:
        return !IsCombatRunning() || ship_.order == ShipAction::LoadTroops || ship_.order == ShipAction::UnloadTroops
                   ? ActAtPlanet()
                   : false;
    }
  }

 private:
  bool ActAtPlanet() {
    switch (ship_.order) {
      case ShipAction::Survey:
        return LookAfter(SurveyTarget(shipId_));
      case ShipAction::Colonize:
        return LookAfter(ColoniseTarget(shipId_));
      case ShipAction::Dig:
        return LookAfter(DigOnTarget(shipId_));
      case ShipAction::ResupplyTroops:
        TrainTroopsAtTarget(shipId_);
        return false;
      case ShipAction::LoadTroops:
        TakeGarrisonTroops(shipId_);
        return false;
      case ShipAction::UnloadTroops:
        UnloadGarrisonTroops(shipId_);
        return false;
      case ShipAction::Repair:
        RepairAtTarget(shipId_);
        return false;
      case ShipAction::Refit:
        UpgradeAtTarget(shipId_);
        return false;
      default:
        return false;
    }
  }

  // A script that hears of its arrival may destroy it, and give its record to a new ship.
  bool IsGone() const { return !FindSameObject(shipId_, guid_); }

  // Empty when the ship has just been destroyed.
  const TASKFORCE_DEF& TaskForce() const {
    static const TASKFORCE_DEF none{};
    const TASKFORCE_DEF* taskForce = FindTaskForce(ship_.taskForceId);
    return taskForce ? *taskForce : none;
  }

  bool LookAtShip() {
    if (!visible_ || !IsDeveloperSwitchOn(DeveloperSwitch::CameraFocus)) return false;
    game_.FocusSectorCamera(tactical.cameraFocusTarget, tactical.cameraFocusKind, 0);
    sectorState.focusPauseActive = 1;
    sectorState.focusPauseFrames = 0;
    return true;
  }

  bool LookAfter(ActionResult result) { return result == ActionResult::worthSeeing && LookAtShip(); }

  bool EndShownMove() {
    combatAction.shipMoveMode = MovePhase::Idle;
    combatAction.shipMoveActive = 0;
    sectorState.focusPauseActive = 0;
    return false;
  }

  bool Move() {
    ActionTarget target{ship_.actionTarget, ship_.actionTargetKind};
    if (TaskForce().engaged) {
      if (const ActionTarget other = game_.ChooseCombatTarget(shipId_, target.id, target.kind); other.id)
        target = other;
    }
    const MoveResult way = game_.SetMoveDestination(shipId_, target.id, target.kind);
    if (way == MoveResult::NoMove) ship_.order = ShipAction::Idle;
    if (!IsOnItsWay(way)) return false;
    if (game_.StepShipMove(shipId_, visible_) && !IsGone()) EndMove();
    return true;
  }

  // Arrived: a jump through hyperspace may follow, a recalled squadron lands, and who fights keeps moving.
  void EndMove() {
    if (ship_.order != ShipAction::Move) return;
    const u32 starId = quorvex_helpers::GetSystemInSubSector(ship_.sector, ship_.subSector);
    if (game_.GetHyperspaceRoute(shipId_, starId) != HyperspaceRoute::None) {
      ship_.order = ShipAction::EnterHyperspace;
      ship_.actionState = 0;
      if (combatAction.shipMoveActive) return;  // locked at the end of the animation
      ship_.locked = 1;
      GetObjectExtension(shipId_).UpdateScanCoverage(ship_.positionX, ship_.positionY, false);
    } else if (TaskForce().order == Order::RecallFighters) {
      ship_.order = ShipAction::Land;
    } else if (!TaskForce().engaged) {
      ship_.order = ShipAction::Idle;
    }
  }

  bool ReturnToStation() {
    const MoveResult way = game_.PlaceOrbitalMove(shipId_);
    if (way == MoveResult::NoMove) ship_.order = ShipAction::Idle;
    if (!IsOnItsWay(way)) return false;
    if (game_.StepShipMove(shipId_, visible_) && !IsGone() && !TaskForce().engaged) ship_.order = ShipAction::Idle;
    return true;
  }

  bool Hold(u32 phases) {
    if (ship_.actionState < phases) {
      ++ship_.actionState;
    } else {
      ship_.order = ShipAction::Idle;
    }
    return LookAtShip();
  }

  // The task force goes together, so whoever is there waits for the others.
  bool EnterHyperspace() {
    if (i32(++ship_.actionState) < 0) return false;
    const TASKFORCE_DEF& taskForce = TaskForce();
    const auto isOnItsWay = [](const OBJ_DEF& ship) { return !IsInHyperspace(ship) && ship.order == ShipAction::Move; };
    if (HasShipThat(taskForce, isOnItsWay)) return false;
    for (OBJ_DEF& other : LiveShipsOf(taskForce)) {
      if (IsInHyperspace(other)) other.order = ShipAction::LeaveHyperspace;
    }
    return false;
  }

  bool LeaveHyperspace() {
    if (game_.HyperspaceArrival(shipId_)) return CompleteArrival();
    Report(TurnMessageId::HyperspaceExitMissed);
    if (game_.HyperspaceReturn(shipId_)) return CompleteArrival();
    Report(TurnMessageId::LostInHyperspace);
    game_.DestroyShip(shipId_, 0, false);
    return false;
  }

  void Report(TurnMessageId message) {
    if (ship_.owner != game_.playerRaceId) return;
    AddTurnMessage(MessageCategory::Military, {}, message, ReadText(TaskForce().identifier),
                   ReadText(TaskForce().name));
  }

  bool CompleteArrival() {
    if (IsGone()) return false;
    ship_.order = ShipAction::Move;
    ship_.locked = 0;
    GetObjectExtension(shipId_).UpdateScanCoverage(ship_.positionX, ship_.positionY, false);
    game_.StepShipMove(shipId_, visible_);
    return true;
  }

  // One stride away from where it looks, before it leaves the combat.
  bool StepBack() {
    static constexpr i32 strides[16] = {10, 10, 10, 5, 0, -5, -10, -10, -10, -10, -10, -5, 0, 5, 10, 10};
    const bool shown = visible_ || (game_.IsShipInView(shipId_) && tacticalMode != TacticalMode::SkipToEnd);
    if (!shown) return false;
    game_.FocusSectorCamera(tactical.cameraFocusTarget, tactical.cameraFocusKind, 0);
    const i32 dx = strides[ship_.facing % 16], dy = strides[(ship_.facing + 12) % 16];
    const GalaxyPoint end = KeepInGalaxy(ship_, {ship_.positionX + dx, ship_.positionY + dy});
    ship_.moveDistance = std::trunc(std::hypot(dx, dy));
    ship_.movementPoints = 0;
    SetPauseAside();
    ship_.moveStartX = end.x;
    ship_.moveStartY = end.y;
    game_.BeginShipMoveAnimation(shipId_, 16, end.x, end.y);
    return true;
  }

  bool Attack() {
    const ActionTarget target = game_.ChooseCombatTarget(shipId_, ship_.actionTarget, ship_.actionTargetKind);
    const OBJ_DEF* object = target.kind == TargetKind::Object ? FindLiveObject(target.id) : nullptr;
    if (!target.id) return TaskForce().engaged;
    if (object && Board(target.id, *object)) return true;
    if (object && !object->planetId && quorvex_helpers::HasFighterBay(shipId_)) {
      game_.SectorBeginLaunchFighters(shipId_, true);
      if (IsUnseen()) FinishFighterLaunch();
    }
    if (!CanFireAt(shipId_, target)) return TaskForce().engaged;

    combatAction.actionMode = ActionMode::Attack;
    BeginAction(target, FireStep::NotBegun);
    if (IsUnseen()) {
      FireUnseen();
    } else {
      ShowAttack(target);
    }
    return true;
  }

  bool IsUnseen() const {
    return !visible_ && (tacticalMode == TacticalMode::SkipToEnd || !game_.IsShipInView(shipId_));
  }

  void BeginAction(ActionTarget target, FireStep step) {
    combatAction.actionTargetId = target.id;
    combatAction.actionTargetKind = target.kind;
    BeginCombatAction(step);
  }

  bool Board(u32 targetId, const OBJ_DEF& target) {
    if (!quorvex_helpers::CanShipBoard(shipId_)) return false;
    if (!IsShipOrProbe(target.shipType) && target.shipType != ShipType::Station) return false;
    if (!game_.BoardShip(targetId, shipId_, true)) return false;
    SetPauseAside();
    combatAction.actionMode = ActionMode::Board;
    BeginAction({targetId, TargetKind::Object}, FireStep::Flight);
    if (!GetDoor().ShowsRounds()) FireUnseen();
    return true;
  }

  void FireUnseen() {
    for (int step = 0; step < 1000 && combatAction.weaponFireSlot >= 0; ++step) game_.SectorSelections(false, true);
    if (combatAction.weaponFireSlot >= 0) EndCombatAction();
  }

  void ShowAttack(ActionTarget target) {
    game_.FocusSectorCamera(shipId_, TargetKind::Object, 0);
    if (!IsTargetInWindow(target)) game_.FocusSectorCamera(target.id, target.kind, 0);
  }

  CAsh& game_;
  u32 shipId_;
  OBJ_DEF& ship_;
  GUID guid_;
  bool visible_;
};

}  // namespace

bool CAsh::ExecuteShipTurn(u32 shipId, bool visible) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || (ship->owner >= raceSlots && GetDoor().IsModalDialogueShown())) return false;
  tactical.lastTurnVisible = visible;
  tactical.sectorShipMayMove = 0;
  EndPause();
  if (UpdateTaskforceAction(shipId) == -1) return false;
  const TASKFORCE_DEF* taskForce = FindLiveObject(shipId) ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce) return false;
  if (!taskForce->engaged && quorvex_helpers::HasFighterBay(shipId)) {
    CRace::RecallFighters(shipId);
  }
  return ShipTurn(*this, shipId, visible).Act();
}
