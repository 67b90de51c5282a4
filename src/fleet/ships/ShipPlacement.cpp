#include "fleet/ships/ShipPlacement.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Log.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/SpatialIndex.h"

namespace {

constexpr u32 placed = 1, launched = 2;

// Whether two stretches share more than an end. A point inside a stretch counts.
bool Overlap(i32 a1, i32 a2, i32 b1, i32 b2) {
  return (a1 <= b1 && a2 >= b2) || (a1 >= b1 && a2 <= b2) || (a1 < b2 && a2 > b1);
}

GalaxyPoint SizeOf(const OBJ_DEF& object) {
  return {i32(object.width) / viewPixelsPerUnit, i32(object.height) / viewPixelsPerUnit};
}

// 0, 1, -1, 2, -2 ...
i32 Alternate(i32 step) {
  return step % 2 ? (step + 1) / 2 : -step / 2;
}

// Half of what one picture is wider than the other, in galaxy units.
i32 HalfDifference(i32 outer, i32 inner) {
  return (outer - inner) / 2 / viewPixelsPerUnit;
}

// The point of a square of half-side k around the start that lies toward the aim.
GalaxyPoint PointToward(GalaxyPoint from, i32 dx, i32 dy, i32 k) {
  const i32 width = std::abs(dx), height = std::abs(dy);
  const auto part = [k](i32 shorter, i32 longer) { return i32(16.0 * k * shorter / longer) / 16; };
  const i32 signX = dx < 0 ? -1 : 1, signY = dy < 0 ? -1 : 1;
  if (height > width) return {from.x + signX * part(width, height), from.y + signY * k};
  return {from.x + signX * k, from.y + signY * part(height, width)};
}

GalaxyPoint AimOf(u32 targetId, TargetKind targetKind) {
  if (targetKind == TargetKind::Star) return CellCentre(CellOfStar(targetId));
  if (targetKind == TargetKind::Planet) return PlanetCentre(targetId);
  const OBJ_DEF* target = targetKind == TargetKind::Object ? FindObject(targetId) : nullptr;
  return target ? CentreOf(*target) : GalaxyPoint{};
}

// Where the missile's corner is when it has reached its target.
GalaxyPoint MissileGoal(const OBJ_DEF& craft, u32 targetId, TargetKind targetKind) {
  GalaxyPoint corner;
  i32 width = 0, height = 0;
  if (const OBJ_DEF* target = targetKind == TargetKind::Object ? FindObject(targetId) : nullptr) {
    corner = PositionOf(*target);
    width = i32(target->width);
    height = i32(target->height);
  } else if (const PLANET_DEF* planet = targetKind == TargetKind::Planet ? FindPlanet(targetId) : nullptr) {
    corner = PlanetPictureCorner(targetId);
    const PlanetPicture picture = PlanetImageMetrics(planet->size);
    width = picture.width;
    height = picture.height;
  } else if (targetKind == TargetKind::Star) {
    const GalaxyPoint origin = CellOrigin(CellOfStar(targetId));
    corner = {origin.x + 591, origin.y + 306};
    width = height = 544;
  }
  return {corner.x + HalfDifference(width, i32(craft.width)), corner.y + HalfDifference(height, i32(craft.height))};
}

// Ten places beside a carrier, by the way it looks.
struct LaunchRow {
  i32 widths, heights;  // counted from the far edge
  GalaxyPoint places[10];
};

const LaunchRow& GetLaunchRow(u32 facing) {
  static constexpr LaunchRow rows[] = {
      {0, 0, {{-3, 2}, {-2, 0}, {-2, 4}, {-1, 1}, {-1, 3}, {-3, 8}, {-2, 6}, {-2, 10}, {-1, 7}, {-1, 9}}},
      {0, 0, {{8, -3}, {10, -2}, {6, -2}, {9, -1}, {7, -1}, {3, -3}, {5, -2}, {1, -2}, {4, -1}, {2, -1}}},
      {1, 0, {{3, 2}, {2, 0}, {2, 4}, {1, 1}, {1, 3}, {3, 8}, {2, 6}, {2, 10}, {1, 7}, {1, 9}}},
      {0, 1, {{8, 3}, {10, 2}, {6, 2}, {9, 1}, {7, 1}, {3, 3}, {5, 2}, {1, 2}, {4, 1}, {2, 1}}},
  };
  return rows[facing >= 3 && facing <= 5 ? 1 : facing >= 6 && facing <= 10 ? 2 : facing >= 11 && facing <= 13 ? 3 : 0];
}

bool FindFighterPoint(u32 carrierId, ShipType shipType, GalaxyPoint& point) {
  const OBJ_DEF* carrier = FindObject(carrierId);
  if (!carrier) return false;
  const LaunchRow& row = GetLaunchRow(carrier->facing);
  const GalaxyPoint size = SizeOf(*carrier);
  for (const GalaxyPoint& place : row.places) {
    point = {carrier->positionX + place.x + row.widths * size.x, carrier->positionY + place.y + row.heights * size.y};
    if (IsLaunchPointFree(point.x, point.y, shipType)) return true;
  }
  return false;
}

}  // namespace

bool IsAreaFree(i32 x1, i32 y1, i32 x2, i32 y2) {
  static std::vector<u32> near;
  near.clear();
  FindObjectsInArea(near, f32(x1 - 1), f32(y1 - 1), f32(x2 - x1 + 2), f32(y2 - y1 + 2));
  return std::ranges::none_of(near, [=](u32 id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (!object) return false;
    const GalaxyPoint at = PositionOf(*object), size = SizeOf(*object);
    return Overlap(at.x, at.x + size.x, x1, x2) && Overlap(at.y, at.y + size.y, y1, y2);
  });
}

LaunchPoint PlaceShipInSubSector(u32 shipId, int sector, int subSector, i32 x, i32 y) {
  const OBJ_DEF* ship = FindObject(shipId);
  const GalaxyPoint size = ship ? SizeOf(*ship) : GalaxyPoint{};
  const GalaxyPoint origin = CellOrigin({u32(sector), u32(subSector)});
  const i32 right = origin.x + subSectorWidth - 1 - size.x, bottom = origin.y + subSectorHeight - 1 - size.y;
  for (i32 column = 0; column <= 2 * subSectorWidth; ++column) {
    const i32 left = x + Alternate(column);
    if (left < origin.x || left > right) continue;
    for (i32 row = 0; row <= 2 * subSectorHeight; ++row) {
      const i32 top = y + Alternate(row);
      if (top < origin.y || top > bottom) continue;
      if (IsAreaFree(left, top, left + size.x, top + size.y)) return {u32(left), placed, u32(top)};
    }
  }
  static bool reported = false;
  if (!reported) WriteLog(logs::errors, "Failed to place new ship in sector, no room", true);
  reported = true;
  return {u32(std::clamp(x, origin.x, std::max(origin.x, right))), placed,
          u32(std::clamp(y, origin.y, std::max(origin.y, bottom)))};
}

bool IsLaunchPointFree(i32 x, i32 y, ShipType shipType) {
  if (shipType != ShipType::Missile && shipType != ShipType::Squadron) return true;
  if (x < 0 || y < 0 || x >= galaxyWidth || y >= galaxyHeight) return false;
  static std::vector<u32> near;
  near.clear();
  FindObjectsInArea(near, f32(x - 2), f32(y - 2), 4, 4);
  return std::ranges::none_of(near, [x, y](u32 id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (!object) return false;
    const i32 dx = x - object->positionX, dy = y - object->positionY;
    if (object->shipType == ShipType::Mine) return dx >= 0 && dx <= 1 && dy >= 0 && dy <= 1;
    return (object->shipType == ShipType::Missile || object->shipType == ShipType::Squadron) && dx == 0 && dy == 0;
  });
}

bool CanLaunchFighter(u32 carrierId, ShipType shipType) {
  GalaxyPoint point;
  return FindFighterPoint(carrierId, shipType, point);
}

LaunchPoint GetFighterLaunchPoint(u32 newShipId, u32 carrierId) {
  const OBJ_DEF* craft = FindObject(newShipId);
  GalaxyPoint point;
  if (!craft || !FindFighterPoint(carrierId, craft->shipType, point)) return {0, launched, 0};
  return {u32(point.x), launched, u32(point.y)};
}

bool CanLaunchMissile(u32 launcherId, ShipType shipType, u32 targetId, TargetKind targetKind) {
  const OBJ_DEF* launcher = FindObject(launcherId);
  if (!launcher) return false;
  const GalaxyPoint centre = CentreOf(*launcher), aim = AimOf(targetId, targetKind);
  const i32 dx = aim.x - centre.x, dy = aim.y - centre.y;
  if (dx == 0 && dy == 0) return IsLaunchPointFree(0, 0, shipType);
  for (i32 k = std::min(std::max(std::abs(dx), std::abs(dy)), 5); k >= 0; --k) {
    const GalaxyPoint point = PointToward(centre, dx, dy, k);
    if (IsLaunchPointFree(point.x, point.y, shipType)) return true;
  }
  return false;
}

LaunchPoint GetMissileLaunchPoint(u32 newShipId, u32 launcherId, u32 targetId, TargetKind targetKind) {
  const OBJ_DEF* craft = FindObject(newShipId);
  const OBJ_DEF* launcher = FindObject(launcherId);
  if (!craft || !launcher) return {0, launched, 0};
  const GalaxyPoint from = PositionOf(*launcher), goal = MissileGoal(*craft, targetId, targetKind);
  const i32 dx = goal.x - from.x, dy = goal.y - from.y;
  GalaxyPoint point = from;
  if (dx != 0 && dy != 0) {
    for (i32 k = 3; k >= 0; --k) {
      point = PointToward(from, dx, dy, k);
      if (IsLaunchPointFree(point.x, point.y, ShipType::Missile)) break;
    }
  }
  return {u32(point.x), launched, u32(point.y)};
}

bool IsShipInPlanetOrbit(u32 planetId, u32 shipId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const OBJ_DEF* ship = FindObject(shipId);
  if (!planet || !ship || GalaxyCell{ship->sector, ship->subSector} != CellOfStar(planet->starId)) return false;
  const bool canOrbit = IsShipOrProbe(ship->shipType) || ship->shipType == ShipType::Station;
  if (ship->order < ShipAction::Idle || !canOrbit || IsInHyperspace(*ship)) return false;
  const GalaxyPoint centre = PlanetCentre(planetId);
  return std::hypot(double(centre.x) - ship->positionX, double(centre.y) - ship->positionY) < 64;
}

bool CAsh::IsShipInOrbit(u32 planetId, u32 shipId, bool wholeTaskForce) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const OBJ_DEF* ship = FindObject(shipId);
  if (!planet || !ship || GalaxyCell{ship->sector, ship->subSector} != CellOfStar(planet->starId)) return false;
  const TASKFORCE_DEF* taskForce = wholeTaskForce ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce) return !wholeTaskForce && IsShipInPlanetOrbit(planetId, shipId);
  return std::ranges::any_of(ShipsOf(*taskForce), [planetId](u32 id) { return IsShipInPlanetOrbit(planetId, id); });
}
