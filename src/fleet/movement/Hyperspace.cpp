// Ways through hyperspace, by stargates or along a system's link, and how a ship comes out of it.
#include "app/CAsh.h"
#include "fleet/movement/ShipMovement.h"
#include "fleet/movement/Stargates.h"
#include "foundation/Log.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"

namespace {

struct Destination {
  GalaxyCell cell;
  GalaxyPoint point;
};

std::optional<Destination> FindDestination(const OBJ_DEF& ship) {
  const u32 id = ship.actionTarget;
  const GalaxyCell place{ship.actionParamA, ship.actionParamB};
  switch (ship.actionTargetKind) {
    case TargetKind::Star: {
      const GalaxyCell cell = CellOfStar(id);
      const GalaxyPoint origin = CellOrigin(cell);
      if (!cell.IsValid()) return std::nullopt;
      return Destination{cell, {origin.x + 591, origin.y + 306}};
    }
    case TargetKind::Planet:
      if (const PLANET_DEF* planet = FindPlanet(id))
        return Destination{CellOfStar(planet->starId), PlanetPictureCorner(id)};
      return std::nullopt;
    case TargetKind::Object:
      if (const OBJ_DEF* object = FindObject(id)) {
        return Destination{{object->sector, object->subSector}, PositionOf(*object)};
      }
      return std::nullopt;
    case TargetKind::Place:
      if (place.IsValid()) return Destination{place, SamePlaceIn(place, ship)};
      return std::nullopt;
    case TargetKind::Orbit: {
      if (!place.IsValid()) return std::nullopt;
      const GalaxyPoint origin = CellOrigin(place), orbit = GetOrbitOffset(0, ship.actionParamC);
      return Destination{place, {origin.x + orbit.x + 17, origin.y + orbit.y + 2}};
    }
    default:
      return std::nullopt;
  }
}

// Puts the ship at the point where it comes out and sends it to a free place on the left of it.
void LeaveHyperspace(CAsh& game, u32 shipId, GalaxyPoint arrival) {
  OBJ_DEF* ship = FindObject(shipId);
  arrival = KeepInGalaxy(*ship, arrival);
  for (i32 distance = 20; distance < 200; ++distance) {
    if (!game.SectorCanPlaceObject(arrival.x - distance, arrival.y)) continue;
    ship->moveTargetX = arrival.x - distance;
    ship->moveTargetY = arrival.y;
    ship->moveDistance = distance;
    break;
  }
  game.SetShipPosition(shipId, arrival.x, arrival.y);
}

bool LogMissingShip(u32 shipId) {
  if (shipId == 0) WriteLog(logs::errors, "CAsh::HyperspaceArrival() non-valid shipId argument", true);
  return FindLiveObject(shipId) == nullptr;
}

}  // namespace

HyperspaceRoute CAsh::GetHyperspaceRoute(u32 shipId, u32 starId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !FindStar(starId) || ship->shipType == ShipType::Missile || ship->owner >= raceSlots)
    return HyperspaceRoute::None;
  const std::optional<Destination> destination = FindDestination(*ship);
  if (!destination || destination->cell == GalaxyCell{ship->sector, ship->subSector}) return HyperspaceRoute::None;

  const GalaxyPoint start = PositionOf(*ship);
  const auto isShorter = [&](GalaxyPoint entry, GalaxyPoint exit) {
    return MapDistance(start, entry) + MapDistance(exit, destination->point) < MapDistance(start, destination->point);
  };
  if (const u32 from = FindFriendlyStargatePlanet(starId, ship->owner)) {
    const u32 to = FindFriendlyStargatePlanet(
        quorvex_helpers::GetSystemInSubSector(destination->cell.sector, destination->cell.subSector), ship->owner);
    if (to)
      return isShorter(StargatePoint(from), StargatePoint(to)) ? HyperspaceRoute::Stargates : HyperspaceRoute::None;
  }
  const u32 linked = FindLinkedStar(starId, ship->owner);
  return linked && isShorter(CellCentre(CellOfStar(starId)), CellCentre(CellOfStar(linked))) ? HyperspaceRoute::Link
                                                                                             : HyperspaceRoute::None;
}

bool CAsh::HyperspaceArrival(u32 shipId) {
  if (LogMissingShip(shipId)) return false;
  OBJ_DEF* ship = FindObject(shipId);
  const u32 starId = quorvex_helpers::GetSystemInSubSector(ship->sector, ship->subSector);
  GalaxyPoint arrival;
  switch (GetHyperspaceRoute(shipId, starId)) {
    case HyperspaceRoute::Link:
      arrival = CellCentre(CellOfStar(FindLinkedStar(starId, ship->owner)));
      break;
    case HyperspaceRoute::Stargates: {
      const GalaxyCell cell = FindDestination(*ship)->cell;
      arrival = StargatePoint(
          FindFriendlyStargatePlanet(quorvex_helpers::GetSystemInSubSector(cell.sector, cell.subSector), ship->owner));
      break;
    }
    default:
      return false;
  }
  LeaveHyperspace(*this, shipId, arrival);
  ship->moveStartX = ship->positionX;
  ship->moveStartY = ship->positionY;
  FireArriveAtSector(shipId);
  return true;
}

bool CAsh::HyperspaceReturn(u32 shipId) {
  if (LogMissingShip(shipId)) return false;
  const OBJ_DEF* ship = FindObject(shipId);
  const u32 gate =
      FindFriendlyStargatePlanet(quorvex_helpers::GetSystemInSubSector(ship->sector, ship->subSector), ship->owner);
  // Who has lost his target on the way finds back without a gate.
  if (!gate && FindDestination(*ship)) return false;
  LeaveHyperspace(*this, shipId, gate ? StargatePoint(gate) : PositionOf(*ship));
  FireArriveAtSector(shipId);
  return true;
}
