// Plays a ship's move in the sector view, a step each frame: it turns, glides or jumps, and arrives.
#include <set>

#include "app/CAsh.h"
#include "engine/SoundManager.h"
#include "fleet/CombatAction.h"
#include "fleet/Fighters.h"
#include "fleet/GalaxyGrid.h"
#include "foundation/Log.h"
#include "game/GameServices.h"
#include "game/GameState.h"

namespace {

constexpr u32 missile = 8, squadron = 10;
constexpr i32 land = 20, enterHyperspace = 22;
enum MovePhase : u32 { idle, jump, start, turn, glide, arrived, settle };

void EnterPhase(u32 phase) {
  combatAction.shipMoveMode = phase;
  combatAction.shipMoveCounter = 0;
  combatAction.sectorAnimTime = 0;
}

// A picture that can't be shown counts as finished.
bool IsPictureOver(u32 answer) {
  static bool logged = false;
  if (answer == 0 && !logged) {
    WriteLog("Logs/errorlog.txt", "Failed SectorMoveSelections", true);
    logged = true;
  }
  return answer != 2;
}

void Arrive(CAsh& game, u32 shipId) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const GalaxyPoint goal{ship.moveStartX, ship.moveStartY};
  if (PositionOf(ship) == goal) return;
  game.SetShipPosition(shipId, goal.x, goal.y);
  game.FireArriveAtSector(shipId);
}

void Settle(CAsh& game, u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  if (ship.shipType != squadron && game.soundManager)
    game.soundManager->StopSound(*game.soundSettings, "cmbShipMoving");
  EnterPhase(idle);
  combatAction.shipMoveActive = 0;
  if (ship.order == enterHyperspace) ship.locked = 1;
  if (ship.order == land) LandSquadron(shipId);
}

}  // namespace

int CAsh::SectorMoveSelections() {
  const u32 id = combatAction.shipMoveObject;
  const OBJ_DEF* ship = FindLiveObject(id);
  if (!ship) {
    EnterPhase(idle);
    combatAction.shipMoveActive = 0;
    return 1;
  }
  const GalaxyPoint goal{ship->moveStartX, ship->moveStartY};
  switch (combatAction.shipMoveMode) {
    case jump:
      if (!IsPictureOver(AnimateJump(id))) return 1;
      Arrive(*this, id);
      EnterPhase(settle);
      return 1;
    case idle:
    case start:
      if (ship->shipType != squadron) PlayCue("cmbShipMoving");
      EnterPhase(ship->shipType == missile ? glide : turn);
      return 1;
    case turn:
      if (!TurnShipToward(id, combatAction.shipMoveDestX, combatAction.shipMoveDestY, true)) return 1;
      EnterPhase(PositionOf(*ship) == goal ? arrived : glide);
      return 1;
    case glide:
      if (!IsPictureOver(AnimateMovement(id))) return 1;
      Arrive(*this, id);
      EnterPhase(arrived);
      return 1;
    default:
      Settle(*this, id);
      return 1;
  }
}
