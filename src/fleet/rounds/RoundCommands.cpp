#include "fleet/rounds/RoundCommands.h"

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/movement/ShipMovement.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/SectorState.h"
#include "race/CRace.h"

namespace {

OBJ_DEF* FindCommandedShip(u32 shipId) {
  return tactical.tacticalPaused ? FindLiveObject(shipId) : nullptr;
}

// The rounds may return without anybody having acted, at the end of a combat or within the search for the next one.
// They must not count as waiting then.
void RunOn() {
  EndPause();
  pAsh->RunTacticalRound();
}

bool OrderRetreat(u32 shipId) {
  if (!GetObjectExtension(shipId).CanTakeMoveOrders()) return false;
  if (quorvex_helpers::HasFighterBay(shipId)) CRace::RecallFighters(shipId);
  GetObjectExtension(shipId).SetReady();
  return true;
}

void SetMoveTarget(OBJ_DEF& ship, GalaxyPoint point) {
  const GalaxyCell cell = CellOfPoint(point.x, point.y);
  ship.moveTargetX = point.x;
  ship.moveTargetY = point.y;
  ship.moveModeAtStart = 0;
  ship.targetSector = cell.sector;
  ship.targetSubSector = cell.subSector;
  ship.order = ShipAction::Idle;
  ClearActionTarget(ship);
}

}  // namespace

GalaxyPoint GetHalfSize(const OBJ_DEF& object) {
  return {(i32(object.width) - 1) / (2 * viewPixelsPerUnit), (i32(object.height) - 1) / (2 * viewPixelsPerUnit)};
}

void OrderMoveTo(OBJ_DEF& acting, GalaxyPoint target, bool wholeTaskForce) {
  SetMoveTarget(acting, target);
  const TASKFORCE_DEF* taskForce = wholeTaskForce ? FindTaskForce(acting.taskForceId) : nullptr;
  if (!taskForce) return;
  for (OBJ_DEF& ship : LiveShipsOf(*taskForce)) {
    if (!IsInHyperspace(ship)) SetMoveTarget(ship, target);
  }
}

bool IsActionBeingShown() {
  return combatAction.weaponFireSlot >= 0 || combatAction.shipMoveActive || combatAction.launchFightersActive ||
         combatAction.decloakActive || sectorState.focusPauseActive;
}

void ResumeTacticalRound() {
  combatAction.actionMode = ActionMode::None;
  combatAction.commandPanelPage = 0;
  RunOn();
}

void SkipTacticalCombatToEnd() {
  tacticalMode = TacticalMode::SkipToEnd;
  tactical.tacticalManualMode = 0;
  tactical.tacticalResume = 1;
  tactical.tacticalPausedSaved = 0;  // an action that is being shown does not come back for orders
  if (!tactical.tacticalPaused) return;
  CancelActionMode();
  combatAction.commandPanelPage = 0;
  pAsh->ExecuteShipTurn(tactical.selectedObject, false);  // who waits for orders still has its turn
}

void TakeCommand() {
  tacticalMode = TacticalMode::Normal;
  tactical.tacticalManualMode = 1;
  tactical.tacticalResume = 0;
}

void CommandWait(u32 shipId) {
  OBJ_DEF* ship = FindCommandedShip(shipId);
  if (!ship) return;
  combatAction.actionMode = ActionMode::None;
  ship->postponed = 1;
  RunOn();
}

void TurnToTaskForce(u32 taskForceId) {
  if (!FindCommandedShip(tactical.selectedObject)) return;
  gameState.focusTaskForce = taskForceId;
  PostponeTurn(tactical.selectedObject);
  ResumeTacticalRound();
}

void CommandRetreat(u32 shipId) {
  if (!FindCommandedShip(shipId) || !IsInstancedCombatOn() || !OrderRetreat(shipId)) return;
  combatAction.actionMode = ActionMode::None;
  RunOn();
}

void CommandRetreatAll() {
  if (!tactical.tacticalPaused || !IsInstancedCombatOn()) return;
  bool ordered = false;
  for (const u32 id : std::vector(tactical.tacticalShipOrder)) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (ship && ship->owner == pAsh->playerRaceId && OrderRetreat(id)) ordered = true;
  }
  if (ordered) RunOn();
}

void CommandFighters(u32 shipId) {
  const OBJ_DEF* ship = FindCommandedShip(shipId);
  if (!ship || !quorvex_helpers::HasFighterBay(shipId)) return;
  if (ship->fighters) {
    pAsh->SectorBeginLaunchFighters(shipId, true);
  } else {
    CRace::RecallFighters(shipId);
  }
}

void CommandEndRound() {
  if (!tactical.tacticalPaused) return;
  const OBJ_DEF* ship = FindLiveObject(tactical.selectedObject);
  const bool isFree =
      ship && ship->order == ShipAction::Idle && !ship->actionTarget && ship->actionTargetKind == TargetKind::None;
  if (isFree && pAsh->ExecuteMoveOrder(tactical.selectedObject)) {
    tactical.endRoundMovePending = true;
  } else {
    ResumeTacticalRound();
  }
}

void CommandTurnToward(GalaxyPoint cell) {
  const u32 shipId = tactical.selectedObject;
  OBJ_DEF* ship = FindCommandedShip(shipId);
  if (!ship) return;
  const u32 need = pAsh->GetTurnCostToward(shipId, cell.x, cell.y);
  const u32 steps = pAsh->GetAffordableTurnSteps(shipId, need, ship->movementPoints);
  SpendMovement(*ship, pAsh->GetTurnStepsCost(shipId, steps));
  // The end of an earlier step would be a free move.
  ship->moveStartX = ship->positionX;
  ship->moveStartY = ship->positionY;
  SetPauseAside();
  pAsh->BeginShipMoveAnimation(shipId, steps, cell.x, cell.y);
}

void CommandMoveCentreTo(GalaxyPoint centre, bool wholeTaskForce) {
  OBJ_DEF* ship = FindCommandedShip(tactical.selectedObject);
  if (!ship || (!IsShipClass(ship->shipType) && ship->shipType != ShipType::Squadron)) return;
  const GalaxyPoint half = GetHalfSize(*ship);
  OrderMoveTo(*ship, KeepInGalaxy(*ship, {centre.x - half.x, centre.y - half.y}), wholeTaskForce);
  pAsh->ExecuteMoveOrder(tactical.selectedObject);
}

void ToggleActionMode(ActionMode mode) {
  if (tactical.tacticalPaused && combatAction.actionMode == mode) {
    CancelActionMode();
  } else if (tactical.tacticalPaused) {
    combatAction.actionMode = mode;
  }
  if (mode == ActionMode::Attack && combatAction.actionMode == mode) sectorState.attackModeLatch = true;
}

void CancelActionMode() {
  if (!tactical.tacticalPaused) return;
  combatAction.actionMode = ActionMode::None;
  sectorState.attackModeLatch = false;
}
