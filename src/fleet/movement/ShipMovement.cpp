// Movement over the galaxy's grid, paid with movement points for the way and for the turns.
#include "fleet/movement/ShipMovement.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/designs/Designs.h"
#include "fleet/movement/ObjectPlacement.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Numbers.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/Door.h"
#include "galaxy/GameState.h"
#include "galaxy/SectorState.h"
#include "race/CRace.h"

namespace {

u32 TurnStepCost(const OBJ_DEF& ship) {
  const u32 engine = ship.coreComponent[CoreSlot::Engine];
  if (GetTechRecord(TechnologyOf(CoreSlot::Engine, engine)).componentKind != ComponentKind::Engine) return 0;
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  return quorvex_helpers::GetTurnStepCost(engine, ship.shipType, taskForce && taskForce->engaged);
}

// A ship's next step. It ends where the ship stands until a better place is found.
class StepMaker {
 public:
  StepMaker(CAsh& game, u32 shipId)
      : game_(game),
        shipId_(shipId),
        ship_(*FindObject(shipId)),
        way_(PositionOf(ship_), {ship_.moveTargetX, ship_.moveTargetY}) {
    EndStepAt(ship_, way_.from);
    if (IsMissile()) return;
    turnCost_ = game.GetTurnCostToward(shipId, way_.to.x, way_.to.y);
    turnSteps_ = game.GetAffordableTurnSteps(shipId, turnCost_, ship_.movementPoints);
    turnStepsCost_ = game.GetTurnStepsCost(shipId, turnSteps_);
  }

  bool ReachesTarget() const { return ship_.movementPoints >= turnCost_ + way_.length; }
  // A slow ship never gets through a crowd that a faster one reaches over.
  bool IsBlockedNearTarget() const { return way_.length < 2 * blockedReach_; }

  void MoveWhole() {
    const double whole = std::trunc(way_.length);
    ship_.moveDistance = whole;
    if (IsMissile()) {
      EndStepAt(ship_, way_.PointAt(way_.length + 1));  // through its target
    } else if (game_.SectorCanPlaceObject(way_.to.x, way_.to.y)) {
      EndStepAt(ship_, way_.to);
    } else {
      StopOnWay(whole);
    }
    SpendMovement(ship_, turnStepsCost_ + ship_.moveDistance);
  }

  // Returns whether it was a jump.
  bool MovePart() {
    if (JumpsNext(ship_)) {
      const double reach = std::min<double>(ship_.movementPoints, std::trunc(way_.length));
      if (const auto stop = FindStopOnWay(way_, reach, false)) EndStepAt(ship_, stop->point);
      ship_.moveDistance = 0;
      return true;
    }
    if (ship_.movementPoints > turnCost_) {
      const u32 points = ship_.movementPoints;
      const double reach = double(points) - turnStepsCost_;
      ship_.moveDistance = reach;
      StopOnWay(reach);
      SpendMovement(ship_, turnStepsCost_ + ship_.moveDistance);
      // Nothing is free up to there, so a shorter step would find no place either. Who fights does something else next,
      // and the player may send his ship elsewhere.
      const bool stuck = GalaxyPoint{ship_.moveStartX, ship_.moveStartY} == way_.from;
      const TASKFORCE_DEF* taskForce = FindTaskForce(ship_.taskForceId);
      if (stuck) blockedReach_ = points < MovementPointsPerRound(shipId_) ? reach : std::max(reach, leastReach);
      if (stuck && taskForce && !taskForce->engaged && ship_.owner != game_.playerRaceId) ship_.movementPoints = 0;
    } else {
      ship_.movementPoints = 0;  // only turns
    }
    return false;
  }

  void Show(bool whole) {
    SetPauseAside();
    const bool follow = whole && IsMissile();
    game_.FocusSectorCamera(follow ? ship_.actionTarget : shipId_, follow ? ship_.actionTargetKind : TargetKind::Object,
                            0);
    const GalaxyPoint facing = FacingPoint();
    game_.BeginShipMoveAnimation(shipId_, turnSteps_, facing.x, facing.y);
  }

  void ApplyUnseen(bool jump) {
    const GalaxyPoint facing = FacingPoint(), end{ship_.moveStartX, ship_.moveStartY};
    if (jump) {
      SetJumpsNext(ship_, false);
    } else {
      sectorState.sectorTurnBudget = i32(turnSteps_);
      while (!game_.TurnShipToward(shipId_, facing.x, facing.y, false)) {
      }
    }
    game_.SetShipPosition(shipId_, end.x, end.y);
    game_.FireArriveAtSector(shipId_);
  }

 private:
  bool IsMissile() const { return ship_.shipType == ShipType::Missile; }

  GalaxyPoint FacingPoint() const {
    const GalaxyPoint end{ship_.moveStartX, ship_.moveStartY};
    return end == way_.from ? way_.to : end;
  }

  void StopOnWay(double reach) {
    const auto stop = FindStopOnWay(way_, reach, true);
    if (!stop) return;
    EndStepAt(ship_, stop->point);
    ship_.moveDistance = stop->distance;
    if (!stop->besideWay || IsMissile()) return;
    turnSteps_ = game_.GetAffordableTurnSteps(shipId_, game_.GetTurnCostToward(shipId_, stop->point.x, stop->point.y),
                                              ship_.movementPoints);
  }

  // Whoever has a whole round's points counts as going so far, or the slowest would never dock at a crowded planet.
  static constexpr double leastReach = 28;

  CAsh& game_;
  u32 shipId_;
  OBJ_DEF& ship_;
  const StraightWay way_;
  u32 turnCost_ = 0, turnSteps_ = 0, turnStepsCost_ = 0;
  double blockedReach_ = 0;  // how far it could have gone, had there been a free place
};

bool IsViewChanging() {
  return tactical.autoResolveFading && tactical.autoResolveFade.remaining <= FloatEpsilon;
}

bool HasCrystalJumpDrives(int race) {
  const CRace* owner = FindRace(race);
  return owner && owner->IsPlayer() && owner->storyLineSpecials[StoryBonus::CrystalJumpDrives];
}

}  // namespace

bool HasJumpingShips(int race) {
  return HasAbility(race, Ability::Transient) || HasCrystalJumpDrives(race);
}

bool JumpsInRound(const OBJ_DEF& ship) {
  if (HasAbility(int(ship.artRace), Ability::Transient)) return true;
  if (!HasCrystalJumpDrives(int(ship.owner)) || IsCombatRunning()) return false;
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  return !taskForce || !taskForce->engaged;
}

std::optional<WayStop> FindStopOnWay(const StraightWay& way, double distance, bool besideToo) {
  if (distance <= 0) return std::nullopt;
  const GalaxyPoint farthest = way.PointAt(distance);
  if (pAsh->SectorCanPlaceObject(farthest.x, farthest.y)) return WayStop{farthest, distance, false};
  const FreePlaces places(way.from, farthest, besideToo ? 0 : 1);
  for (; distance > 0; distance -= 1) {
    const GalaxyPoint point = way.PointAt(distance);
    if (places.IsFree(point)) return WayStop{point, distance, false};
    if (!besideToo) continue;
    const GalaxyPoint beside = places.FindBeside(way.from, point, 0);
    if (!(beside == point)) return WayStop{beside, distance, true};
  }
  return std::nullopt;
}

void SpendMovement(OBJ_DEF& ship, double points) {
  ship.movementPoints -= std::min(ship.movementPoints, u32(std::max(0.0, points)));
}

void EndStepAt(OBJ_DEF& ship, GalaxyPoint point) {
  point = KeepInGalaxy(ship, point);
  ship.moveStartX = point.x;
  ship.moveStartY = point.y;
}

u32 MovementPointsPerRound(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return 0;
  return pAsh->GetShipMovementPoints(ship->coreComponent[CoreSlot::Engine], ship->coreLevel[CoreSlot::Engine],
                                     ship->owner, ship->shipType, ship->coreState[CoreSlot::Engine], true,
                                     pAsh->GetCellMovementPercent(ship->sector, ship->subSector), true);
}

bool IsTargetInWindow(ActionTarget target) {
  GalaxyPoint centre = CellCentre(CellOfStar(target.id));
  if (target.kind == TargetKind::Planet) centre = PlanetCentre(target.id);
  if (const OBJ_DEF* object = target.kind == TargetKind::Object ? FindObject(target.id) : nullptr)
    centre = CentreOf(*object);
  const i32 x = centre.x - sectorState.scrollX, y = centre.y - sectorState.scrollY;
  return x >= 1 && x <= 39 && y >= 1 && y <= 21;
}

GalaxyPoint SamePlaceIn(GalaxyCell cell, const OBJ_DEF& ship) {
  const GalaxyPoint origin = CellOrigin(cell);
  i32 x = ship.positionX % subSectorWidth, y = ship.positionY % subSectorHeight;
  x += x < 64 ? 64 : x > 1152 ? -64 : 0;
  y += y < 34 ? 34 : y > 612 ? -34 : 0;
  return {origin.x + x, origin.y + y};
}

u32 CAsh::GetTurnCostToward(u32 shipId, i32 x, i32 y) {
  const OBJ_DEF* ship = FindObject(shipId);
  const auto heading = ship ? HeadingToward(PositionOf(*ship), {x, y}) : std::nullopt;
  if (!heading) return 0;
  const u32 up = (*heading - ship->facing) % 16, down = (ship->facing - *heading) % 16;
  return std::min(up, down) * TurnStepCost(*ship);
}

u32 CAsh::GetTurnStepsCost(u32 shipId, u32 steps) {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship ? steps * TurnStepCost(*ship) : 0;
}

u32 CAsh::GetAffordableTurnSteps(u32 shipId, u32 turnCost, u32 points) {
  const OBJ_DEF* ship = FindObject(shipId);
  const u32 cost = ship ? TurnStepCost(*ship) : 0;
  return cost ? std::min(turnCost, points) / cost : 16;
}

bool CAsh::StepShipMove(u32 shipId, bool show) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return true;
  show = show && door->ShowsRounds() && !IsViewChanging();
  if (PositionOf(*ship) == GalaxyPoint{ship->moveTargetX, ship->moveTargetY} &&
      ship->moveMode == ship->moveModeAtStart) {
    if (IsDeveloperSwitchOn(DeveloperSwitch::CameraFocus)) FocusSectorCamera(shipId, TargetKind::Object, 0);
    return true;
  }
  StepMaker step(*this, shipId);
  const bool whole = step.ReachesTarget();
  bool jump = false;
  if (whole) {
    step.MoveWhole();
  } else {
    jump = step.MovePart();
  }
  if (show && (whole || IsShipInView(shipId))) {
    step.Show(whole);
  } else {
    step.ApplyUnseen(jump);
  }
  return whole || step.IsBlockedNearTarget();
}
