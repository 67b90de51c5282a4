// A move that is shown: the ship turns step by step, then glides or jumps to the end of its step. Without a view to
// show it in, the move is over at once.
#include <algorithm>
#include <cstdlib>
#include <set>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/Fighters.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Timers.h"
#include "galaxy/Door.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/SectorState.h"

namespace {

void AdvancePicture(OBJ_DEF& ship) {
  ship.spriteA = ship.spriteA + 1 < ship.spriteFrames ? ship.spriteA + 1 : 0;
}

void LogMissingPicture(const char* message) {
  static std::set<std::string> logged;
  if (logged.insert(message).second) WriteLog(logs::errors, message, true);
}

void FinishMoveAtOnce(CAsh& game, u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  while (!game.TurnShipToward(shipId, combatAction.shipMoveDestX, combatAction.shipMoveDestY, false)) {
  }
  game.SetShipPosition(shipId, ship.moveStartX, ship.moveStartY);
  game.FireArriveAtSector(shipId);
  combatAction.shipMoveMode = MovePhase::Idle;
  combatAction.shipMoveActive = 0;
  if (ship.order == ShipAction::Land) LandSquadron(shipId);
  if (ship.order == ShipAction::EnterHyperspace) ship.locked = 1;
}

}  // namespace

bool CAsh::BeginShipMoveAnimation(u32 shipId, u32 turnSteps, i32 x, i32 y) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || PositionOf(*ship) == GalaxyPoint{x, y}) return false;
  sectorState.sectorTurnBudget = i32(turnSteps);
  combatAction.sectorAnimTime = 0;
  combatAction.shipMoveActive = 1;
  combatAction.shipMoveCounter = 0;
  combatAction.shipMoveDestX = x;
  combatAction.shipMoveDestY = y;
  combatAction.shipMoveObject = shipId;
  if (ship->shipType == ShipType::Missile) {
    combatAction.shipMoveMode = MovePhase::Glide;
  } else if (!JumpsNext(*ship)) {
    combatAction.shipMoveMode = MovePhase::Start;
  } else {
    if (!(PositionOf(*ship) == GalaxyPoint{ship->moveStartX, ship->moveStartY}))
      combatAction.shipMoveMode = MovePhase::Jump;
    SetJumpsNext(*ship, false);
  }
  tactical.sectorShipMayMove = 0;
  if (!door->ShowsRounds()) FinishMoveAtOnce(*this, shipId);
  return true;
}

bool CAsh::TurnShipToward(u32 shipId, i32 x, i32 y, bool timed) {
  i32& budget = sectorState.sectorTurnBudget;
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship || budget <= 0 || ship->shipType == ShipType::Missile || ship->shipType == ShipType::Station ||
      ship->shipType == ShipType::Planet)
    return true;
  const std::optional<u32> heading = HeadingToward(PositionOf(*ship), {x, y});
  if (!heading) return true;
  const u32 up = (*heading - ship->facing) % 16, down = (ship->facing - *heading) % 16;
  if (up == 0) {
    budget = 0;
    return true;
  }
  AdvancePicture(*ship);
  if (!timed || AdvanceByElapsedTime(&combatAction.sectorAnimTime, 50) > 0) {
    ship->facing = (ship->facing + (up < down ? 1 : 15)) % 16;
    --budget;
  }
  return budget <= 0;
}

AnimationState CAsh::AnimateJump(u32 shipId) {
  constexpr float jumpSeconds = 0.5f;
  static float remaining = jumpSeconds;  // kept between jumps
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || ship->shipType == ShipType::Missile) return AnimationState::Over;
  remaining -= float(frameSeconds);
  if (remaining <= FloatEpsilon) {
    remaining = jumpSeconds;
    return AnimationState::Over;
  }
  AdvancePicture(*ship);
  if (!GetDoor().DrawMovingShip(shipId, 0, 0, 1 - remaining / jumpSeconds, false)) {
    LogMissingPicture("AnimateJump() failed to blit ship object");
  }
  return AnimationState::Running;
}

AnimationState CAsh::AnimateMovement(u32 shipId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return AnimationState::Over;
  const i32 dx = ship->moveStartX - ship->positionX, dy = ship->moveStartY - ship->positionY;
  const i32 length = std::max(std::abs(dx), std::abs(dy));
  if (length == 0) return AnimationState::Over;
  const i32 glided = AdvanceByElapsedTime(&combatAction.sectorAnimTime, length, i32(combatAction.shipMoveCounter), 20);
  combatAction.shipMoveCounter = u32(glided);
  AdvancePicture(*ship);
  const i32 pixels = glided * viewPixelsPerUnit;
  if (IsShipInView(shipId) && !GetDoor().DrawMovingShip(shipId, pixels * dx / length, pixels * dy / length, 0, true)) {
    LogMissingPicture("AnimateMovement() failed to blit ship object");
  }
  return glided >= length ? AnimationState::Over : AnimationState::Running;
}
