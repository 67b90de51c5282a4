// Plays a ship's move in the sector view, a step each frame: it turns, glides or jumps, and arrives.
#include <set>

#include "app/CAsh.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/Fighters.h"
#include "galaxy/Cues.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"

namespace {

void EnterPhase(MovePhase phase) {
  combatAction.shipMoveMode = phase;
  combatAction.shipMoveCounter = 0;
  combatAction.sectorAnimTime = 0;
}

void Arrive(CAsh& game, u32 shipId) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const GalaxyPoint goal{ship.moveStartX, ship.moveStartY};
  if (PositionOf(ship) == goal) return;
  game.SetShipPosition(shipId, goal.x, goal.y);
  game.FireArriveAtSector(shipId);
}

void Settle(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  if (ship.shipType != ShipType::Squadron) GetDoorSignals().cueStopped.Emit("cmbShipMoving");
  EnterPhase(MovePhase::Idle);
  combatAction.shipMoveActive = 0;
  if (ship.order == ShipAction::EnterHyperspace) ship.locked = 1;
  if (ship.order == ShipAction::Land) LandSquadron(shipId);
}

}  // namespace

int CAsh::SectorMoveSelections() {
  const u32 id = combatAction.shipMoveObject;
  const OBJ_DEF* ship = FindLiveObject(id);
  if (!ship) {
    GetDoorSignals().cueStopped.Emit("cmbShipMoving");
    EnterPhase(MovePhase::Idle);
    combatAction.shipMoveActive = 0;
    return 1;
  }
  const GalaxyPoint goal{ship->moveStartX, ship->moveStartY};
  switch (combatAction.shipMoveMode) {
    case MovePhase::Jump:
      if (AnimateJump(id) == AnimationState::Running) return 1;
      Arrive(*this, id);
      EnterPhase(MovePhase::Settle);
      return 1;
    case MovePhase::Idle:
    case MovePhase::Start:
      if (ship->shipType != ShipType::Squadron) PlayCue("cmbShipMoving");
      EnterPhase(ship->shipType == ShipType::Missile ? MovePhase::Glide : MovePhase::Turn);
      return SectorMoveSelections();
    case MovePhase::Turn:
      if (!TurnShipToward(id, combatAction.shipMoveDestX, combatAction.shipMoveDestY, true)) return 1;
      EnterPhase(PositionOf(*ship) == goal ? MovePhase::Arrived : MovePhase::Glide);
      return 1;
    case MovePhase::Glide:
      if (AnimateMovement(id) == AnimationState::Running) return 1;
      Arrive(*this, id);
      EnterPhase(MovePhase::Arrived);
      return 1;
    default:
      Settle(id);
      return 1;
  }
}
