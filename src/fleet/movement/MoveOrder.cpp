// The move that the player orders with a click: it costs engine power as well, and the ship says why it stays.
#include <cstdlib>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "fleet/movement/ShipMovement.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/rounds/ViewPoint.h"
#include "galaxy/CommandLines.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "race/research/TechParts.h"

namespace {

bool Refuse(CommandMessage message) {
  PostCommandMessage({}, {}, message, int(tactical.tacticalRound), CommandStyle::Normal);
  return false;
}

class MoveOrder {
 public:
  MoveOrder(CAsh& game, u32 shipId)
      : game_(game),
        shipId_(shipId),
        ship_(*FindObject(shipId)),
        from_(PositionOf(ship_)),
        target_{ship_.moveTargetX, ship_.moveTargetY},
        end_(target_),
        length_(i32(MapDistance(from_, target_))),
        turnCost_(i32(game.GetTurnCostToward(shipId, target_.x, target_.y))),
        turnSteps_(game.GetAffordableTurnSteps(shipId, u32(turnCost_), ship_.movementPoints)) {}

  bool Run() {
    const i32 points = i32(ship_.movementPoints);
    if (points < turnCost_ + length_ && points > turnCost_) StopOnWay(points - turnCost_);
    const bool jumps = JumpsNext(ship_) && i32(ship_.movementPointsMax) >= length_;
    return points >= length_ + turnCost_ || jumps ? Move() : Turn();
  }

 private:
  bool StopOnWay(double reach) {
    const auto stop = FindStopOnWay(StraightWay(from_, target_), reach, true);
    if (!stop) return false;
    end_ = stop->point;
    length_ = i32(stop->distance);
    if (stop->besideWay) {
      const u32 cost = game_.GetTurnCostToward(shipId_, end_.x, end_.y);
      turnSteps_ = game_.GetAffordableTurnSteps(shipId_, cost, ship_.movementPoints);
    }
    return true;
  }

  bool Move() {
    const i32 power =
        i32(GetTechPower(TechnologyIn(ship_.coreComponent, CoreSlot::Engine), listHulls[ship_.shipType].power));
    if (i32(ship_.power) < power) return Refuse(CommandMessage::NotEnoughPower);
    if (end_ == target_ && !game_.SectorCanPlaceObject(end_.x, end_.y) && !StopOnWay(length_)) end_ = from_;
    EndStepAt(ship_, end_);
    if (!JumpsNext(ship_)) {
      SpendMovement(ship_, length_ + turnCost_);
      ship_.moveDistance = length_;
    }
    ship_.power -= u32(power);
    return Begin(end_ == from_ ? target_ : end_);
  }

  bool Turn() {
    const u32 price = game_.GetTurnStepsCost(shipId_, turnSteps_);
    if (price == 0) {
      GetDoorSignals().moveRefused.Emit();
      return Refuse(CommandMessage::NotEnoughMoves);
    }
    EndStepAt(ship_, from_);
    SpendMovement(ship_, price);
    return Begin(target_);
  }

  bool Begin(GalaxyPoint facing) {
    SetPauseAside();
    return game_.BeginShipMoveAnimation(shipId_, turnSteps_, facing.x, facing.y);
  }

  CAsh& game_;
  u32 shipId_;
  OBJ_DEF& ship_;
  GalaxyPoint from_, target_, end_;
  i32 length_, turnCost_;
  u32 turnSteps_;
};

GalaxyPoint CellUnderPoint(i32 x, i32 y) {
  return GetUnitUnder(x, y);
}

}  // namespace

bool CAsh::ExecuteMoveOrder(u32 shipId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || (!IsShipClass(ship->shipType) && ship->shipType != ShipType::Squadron)) return false;
  if (PositionOf(*ship) == GalaxyPoint{ship->moveTargetX, ship->moveTargetY}) return false;
  return MoveOrder(*this, shipId).Run();
}

u32 CAsh::GetMoveCostToCursor(i32 x, i32 y, u32 id, TargetKind kind) {
  const GalaxyPoint cell = CellUnderPoint(x, y);
  if (kind == TargetKind::Planet) return u32(MapDistance(PlanetCentre(id), cell));
  const OBJ_DEF* ship = FindObject(id);
  if (!ship) return 0;
  const double distance = MapDistance(PositionOf(*ship), cell);
  return u32(JumpsNext(*ship) ? distance : GetTurnCostToward(id, cell.x, cell.y) + distance);
}

bool CAsh::CanReachCursorCell(u32 shipId, i32 x, i32 y) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  const GalaxyPoint cell = CellUnderPoint(x, y);
  const u32 length = u32(MapDistance(PositionOf(*ship), cell));
  const u32 need = length + GetTurnCostToward(shipId, cell.x, cell.y);
  if (need == 0) return false;
  if (ship->movementPoints && ship->movementPoints >= need) return true;
  const OBJ_DEF* acting = FindObject(tactical.selectedObject);
  return acting && JumpsNext(*acting) && ship->movementPointsMax >= length;
}
