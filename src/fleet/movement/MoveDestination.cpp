// Where a moving ship's next step leads. Task forces keep together: followers trail their lead ship, it waits for
// stragglers, and fighters stay near their carrier.
#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/movement/ShipMovement.h"
#include "fleet/movement/Stargates.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "galaxy/Arms.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"

namespace {

MoveResult HeadFor(OBJ_DEF& ship, GalaxyCell cell, GalaxyPoint point, MoveResult result) {
  point = KeepInGalaxy(ship, point);
  ship.targetSector = cell.sector;
  ship.targetSubSector = cell.subSector;
  ship.moveTargetX = point.x;
  ship.moveTargetY = point.y;
  return result;
}

MoveResult Follow(OBJ_DEF& ship, const OBJ_DEF& leader, GalaxyPoint point) {
  return HeadFor(ship, {leader.sector, leader.subSector}, point, MoveResult::FollowsShip);
}

// A step's end is kept in the fields named for its start.
GalaxyPoint StepEnd(const OBJ_DEF& ship) {
  return {ship.moveStartX, ship.moveStartY};
}

// The place nearest to where the ship already is in the box around a planet's picture.
i32 ClampBeside(i32 own, i32 corner, i32 pictureSize, i32 shipSize) {
  const i32 half = pictureSize / 2 - shipSize / 2;
  return own > corner ? std::min(own, corner + (half + 128) / viewPixelsPerUnit)
                      : std::max(own, corner + (half - 128) / viewPixelsPerUnit);
}

GalaxyPoint BesidePlanet(const OBJ_DEF& ship, GalaxyPoint corner, u32 planetSize) {
  const PlanetPicture picture = PlanetImageMetrics(planetSize);
  return {ClampBeside(ship.positionX, corner.x, picture.width, i32(ship.width)),
          ClampBeside(ship.positionY, corner.y, picture.height, i32(ship.height))};
}

// So that both pictures have the same middle.
GalaxyPoint Centred(GalaxyPoint corner, i32 width, i32 height, const OBJ_DEF& ship) {
  return {corner.x + (width - i32(ship.width)) / 2 / viewPixelsPerUnit,
          corner.y + (height - i32(ship.height)) / 2 / viewPixelsPerUnit};
}

MoveResult HeadForPlanet(OBJ_DEF& ship, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return MoveResult::NoMove;
  const PlanetPicture picture = PlanetImageMetrics(planet->size);
  const GalaxyPoint corner = PlanetPictureCorner(planetId);
  const GalaxyPoint point = ship.shipType == ShipType::Missile ? Centred(corner, picture.width, picture.height, ship)
                                                               : BesidePlanet(ship, corner, planet->size);
  return HeadFor(ship, CellOfStar(planet->starId), point, MoveResult::TowardTarget);
}

MoveResult HeadForObject(OBJ_DEF& ship, u32 targetId) {
  const OBJ_DEF* target = FindObject(targetId);
  if (!target) return MoveResult::NoMove;
  GalaxyPoint point = StepEnd(*target);
  if (ship.shipType == ShipType::Missile || (ship.shipType == ShipType::Squadron && ship.parentId == targetId)) {
    point = Centred(PositionOf(*target), i32(target->width), i32(target->height), ship);
  }
  if (const PLANET_DEF* planet = target->shipType == ShipType::Planet ? FindPlanet(target->planetId) : nullptr) {
    point = BesidePlanet(ship, point, planet->size);
  }
  return HeadFor(ship, {target->sector, target->subSector}, point, MoveResult::TowardTarget);
}

// Nothing when the ship may go for the target itself.
std::optional<MoveResult> KeepFormation(OBJ_DEF& ship, u32 shipId, const TASKFORCE_DEF& taskForce) {
  const u32 leadId = taskForce.ships[0];
  const OBJ_DEF* lead = FindLiveObject(leadId);
  if (!lead) return std::nullopt;
  const auto staysBehind = [&](u32 id) {
    return taskForce.engaged && !IsCombatRunning() && !quorvex_helpers::IsObjectArmed(id);
  };
  if (leadId != shipId) {
    if (taskForce.engaged) {
      if (staysBehind(leadId)) return std::nullopt;
      if (quorvex_helpers::GetObjectDistance(shipId, leadId) <= MovementPointsPerRound(leadId)) return std::nullopt;
      return Follow(ship, *lead, StepEnd(*lead));
    }
    if (lead->order == ShipAction::Idle) return std::nullopt;
    return HeadFor(ship, {lead->targetSector, lead->targetSubSector}, {lead->moveTargetX, lead->moveTargetY},
                   MoveResult::FollowsShip);
  }
  for (const u32 id : ShipsOf(taskForce)) {
    const OBJ_DEF* other = FindLiveObject(id);
    if (id == shipId || !other || IsInHyperspace(*other) || staysBehind(id)) continue;
    if (quorvex_helpers::GetObjectDistance(shipId, id) > 3.0 * MovementPointsPerRound(shipId)) {
      return HeadFor(ship, {ship.sector, ship.subSector}, PositionOf(ship), MoveResult::StaysPut);
    }
  }
  return std::nullopt;
}

std::optional<MoveResult> StayWithCarrier(OBJ_DEF& squadron, u32 squadronId, u32 targetId, TargetKind kind) {
  const OBJ_DEF* carrier = FindSameObject(squadron.parentId, squadron.parentGuid);
  if (squadron.shipType != ShipType::Squadron || !carrier) return std::nullopt;
  if (kind == TargetKind::Object && targetId == squadron.parentId) return std::nullopt;
  const double reach = MovementPointsPerRound(squadronId) / 2.0;
  if (quorvex_helpers::GetObjectDistance(squadronId, squadron.parentId) <= reach) return std::nullopt;
  return Follow(squadron, *carrier, StepEnd(*carrier));
}

}  // namespace

MoveResult CAsh::SetMoveDestination(u32 shipId, u32 targetId, TargetKind kind) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || kind == TargetKind::None) return MoveResult::NoMove;
  if (ship->movementPointsMax == 0 || ship->movementPoints == 0) return MoveResult::StaysPut;

  const GalaxyCell own{ship->sector, ship->subSector};
  const u32 starId = quorvex_helpers::GetSystemInSubSector(own.sector, own.subSector);
  if (const HyperspaceRoute route = GetHyperspaceRoute(shipId, starId); route != HyperspaceRoute::None) {
    const GalaxyPoint departure = route == HyperspaceRoute::Stargates
                                      ? StargatePoint(FindFriendlyStargatePlanet(starId, ship->owner))
                                      : CellCentre(own);
    return HeadFor(*ship, own, departure, MoveResult::TowardDeparture);
  }
  if (const TASKFORCE_DEF* taskForce = FindTaskForce(ship->taskForceId)) {
    if (const auto result = KeepFormation(*ship, shipId, *taskForce)) return *result;
  }
  if (const auto result = StayWithCarrier(*ship, shipId, targetId, kind)) return *result;

  const GalaxyCell place{ship->actionParamA, ship->actionParamB};
  switch (kind) {
    case TargetKind::Star:
      if (!FindStar(targetId)) return MoveResult::NoMove;
      return HeadFor(*ship, CellOfStar(targetId), CellCentre(CellOfStar(targetId)), MoveResult::TowardTarget);
    case TargetKind::Planet:
      return HeadForPlanet(*ship, targetId);
    case TargetKind::Object:
      return HeadForObject(*ship, targetId);
    case TargetKind::Place:
      return place.IsValid() ? HeadFor(*ship, place, SamePlaceIn(place, *ship), MoveResult::TowardTarget)
                             : MoveResult::NoMove;
    case TargetKind::Orbit: {
      if (!place.IsValid()) return MoveResult::NoMove;
      const GalaxyPoint origin = CellOrigin(place), orbit = GetOrbitOffset(0, ship->actionParamC);
      return HeadFor(*ship, place, {origin.x + orbit.x + 17, origin.y + orbit.y + 2}, MoveResult::TowardTarget);
    }
    default:
      return MoveResult::TowardTarget;
  }
}

MoveResult CAsh::PlaceOrbitalMove(u32 shipId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || ship->shipType == ShipType::Missile || ship->owner >= raceSlots) return MoveResult::NoMove;
  if (ship->movementPointsMax == 0 || ship->movementPoints == 0) return MoveResult::StaysPut;
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship->taskForceId);
  const PLANET_DEF* planet = taskForce ? FindPlanet(taskForce->orbitPlanet) : nullptr;
  if (!planet) return MoveResult::NoMove;
  return HeadFor(*ship, CellOfStar(planet->starId), PlanetPictureCorner(taskForce->orbitPlanet),
                 MoveResult::TowardTarget);
}
