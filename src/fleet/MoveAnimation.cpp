// A move that is shown: the ship turns step by step, then glides or jumps to the end of its step. Without a view to
// show it in, the move is over at once.
#include <algorithm>
#include <cstdlib>
#include <set>

#include "app/CAsh.h"
#include "fleet/CombatAction.h"
#include "fleet/Fighters.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/TacticalRound.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Timers.h"
#include "game/GameState.h"
#include "screens/sector/SectorState.h"
#include "screens/sector/ShipSprites.h"

namespace {

enum MoveStep { stepIdle = 0, stepJump = 1, stepStart = 2, stepGlide = 4 };

void AdvancePicture(OBJ_DEF& ship) {
  ship.spriteA = ship.spriteA + 1 < ship.spriteFrames ? ship.spriteA + 1 : 0;
}

void LogMissingPicture(const char* message) {
  static std::set<std::string> logged;
  if (logged.insert(message).second) WriteLog("Logs/errorlog.txt", message, true);
}

void FinishMoveAtOnce(CAsh& game, u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  while (!game.TurnShipToward(shipId, combatAction.shipMoveDestX, combatAction.shipMoveDestY, false)) {
  }
  game.SetShipPosition(shipId, ship.moveStartX, ship.moveStartY);
  game.FireArriveAtSector(shipId);
  combatAction.shipMoveMode = stepIdle;
  combatAction.shipMoveActive = 0;
  if (ship.order == 20) LandSquadron(shipId);
  if (ship.order == 22) ship.locked = 1;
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
  if (ship->shipType == 8) {
    combatAction.shipMoveMode = stepGlide;
  } else if (!ship->abilityFlag) {
    combatAction.shipMoveMode = stepStart;
  } else {
    if (!(PositionOf(*ship) == GalaxyPoint{ship->moveStartX, ship->moveStartY})) combatAction.shipMoveMode = stepJump;
    ship->abilityFlag = 0;
  }
  tactical.sectorShipMayMove = 0;
  if (!sectorCamera) FinishMoveAtOnce(*this, shipId);
  return true;
}

bool CAsh::TurnShipToward(u32 shipId, i32 x, i32 y, bool timed) {
  i32& budget = sectorState.sectorTurnBudget;
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship || budget <= 0 || ship->shipType == 8 || ship->shipType == 5 || ship->shipType == 7) return true;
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

u32 CAsh::AnimateJump(u32 shipId) {
  constexpr float jumpSeconds = 0.5f;
  static float remaining = jumpSeconds;  // kept between jumps
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || ship->shipType == 8) return 1;
  remaining -= float(frameSeconds);
  if (remaining <= FloatEpsilon) {
    remaining = jumpSeconds;
    return 1;
  }
  AdvancePicture(*ship);
  if (!DrawMovingShip(shipId, 0, 0, 1 - remaining / jumpSeconds, false)) {
    LogMissingPicture("AnimateJump() failed to blit ship object");
  }
  return 2;
}

u32 CAsh::AnimateMovement(u32 shipId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return 1;
  const i32 dx = ship->moveStartX - ship->positionX, dy = ship->moveStartY - ship->positionY;
  const i32 length = std::max(std::abs(dx), std::abs(dy));
  if (length == 0) return 1;
  const i32 glided = AdvanceByElapsedTime(&combatAction.sectorAnimTime, length, i32(combatAction.shipMoveCounter), 20);
  combatAction.shipMoveCounter = u32(glided);
  AdvancePicture(*ship);
  const i32 pixels = glided * viewPixelsPerUnit;
  if (IsShipInView(shipId) && !DrawMovingShip(shipId, pixels * dx / length, pixels * dy / length, 0, true)) {
    LogMissingPicture("AnimateMovement() failed to blit ship object");
  }
  return glided >= length ? 1 : 2;
}
