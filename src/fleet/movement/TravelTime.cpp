// How long a task force needs from one point of the galaxy to another. Only estimates; nothing is changed.
#include "fleet/movement/TravelTime.h"

#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/movement/ShipMovement.h"
#include "fleet/movement/Stargates.h"
#include "fleet/ships/ShipFigures.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "race/research/TechFigures.h"

u32 GetTravelFactor(int race) {
  return HasJumpingShips(race) ? 40 : 20;
}

double TravelSpeed(const TASKFORCE_DEF& taskForce) {
  return double(taskForce.speed) * GetTravelFactor(int(taskForce.owner)) * GetGlobalSpeedFactor();
}

namespace {

void Count(int* counter) {
  if (counter) ++*counter;
}

// Half speed near a black hole, less of it the better the engine copes.
double BlackHoleFactor(const OBJ_DEF& ship) {
  const i32 handling = quorvex_helpers::GetTechMiscStat(TechnologyIn(ship.coreComponent, CoreSlot::Engine), ship.owner,
                                                        TechStat::SpeedInAnomalies, ship.shipType);
  return (handling + 100) * 0.5 / 100;
}

struct Way {
  const TASKFORCE_DEF& taskForce;
  const OBJ_DEF& ship;
  GalaxyPoint start, end;
  double speed;
  double Direct() const { return MapDistance(start, end) / speed + 1; }
};

std::optional<float> TimeThroughStargates(const Way& way, u32 startStar, u32 endStar) {
  const u32 from = FindFriendlyStargatePlanet(startStar, way.taskForce.owner);
  const u32 to = FindFriendlyStargatePlanet(endStar, way.taskForce.owner);
  if (!from || !to) return std::nullopt;
  const OBJ_DEF* gate = FindLiveObject(FindPlanet(to)->stargateObjectId);
  const double legs =
      MapDistance(way.start, StargatePoint(from)) + MapDistance(StargatePoint(to), gate ? PositionOf(*gate) : way.end);
  return float(std::min(way.Direct(), legs / way.speed + 0.1));
}

std::optional<float> TimeAlongLink(const Way& way, u32 startStar) {
  const u32 linked = FindLinkedStar(startStar, way.taskForce.owner);
  if (!linked) return std::nullopt;
  const double legs =
      MapDistance(way.start, CellCentre(CellOfStar(startStar))) + MapDistance(CellCentre(CellOfStar(linked)), way.end);
  return float(std::min(way.Direct(), legs / way.speed + 0.1));
}

float TimeStepByStep(const Way& way, const TaskForceExtension& extension, int* outsideSupply, int* slowed) {
  double total = 0, x = way.start.x, y = way.start.y;
  for (;;) {
    double step = way.speed;
    const GalaxyCell cell = CellOfPoint(i32(x), i32(y));
    if (!extension.IsInSupplyRange(cell.sector, cell.subSector)) {
      step /= 2;
      Count(outsideSupply);
    }
    const STAR_DEF* star = FindStar(quorvex_helpers::GetSystemInSubSector(cell.sector, cell.subSector));
    if (star && star->starType == StarType::BlackHole) {
      if (const double factor = BlackHoleFactor(way.ship); factor < 1) {
        step *= factor;
        Count(slowed);
      }
    }
    const double dx = way.end.x - x, dy = (way.end.y - y) / mapAspect, left = std::hypot(dx, dy);
    if (step >= left || total > 999) return float(step > 1 ? total + left / step : total);
    x += std::trunc(dx / left * step);
    y += std::trunc(dy / left * step * mapAspect);
    total += 1;
  }
}

}  // namespace

float CAsh::ComputeTravelTime(u32 taskForceId, u32 shipId, i32 x, i32 y, std::optional<i32> startX,
                              std::optional<i32> startY, int* outsideSupply, int* slowed) {
  if (outsideSupply) *outsideSupply = 0;
  if (slowed) *slowed = 0;
  const TaskForceHandle handle(taskForceId);
  const OBJ_DEF* ship = FindObject(shipId);
  if (!handle.record || !ship || handle.record->owner >= raceSlots) return 0;
  const Way way{*handle.record,
                *ship,
                {startX.value_or(ship->positionX), startY.value_or(ship->positionY)},
                {x, y},
                TravelSpeed(*handle.record)};
  if (way.speed <= 0) return endlessTravel;

  const u32 startStar = quorvex_helpers::GetSystemInSubSector(ship->sector, ship->subSector);
  const GalaxyCell endCell = CellOfPoint(x, y);
  const u32 endStar = quorvex_helpers::GetSystemInSubSector(endCell.sector, endCell.subSector);
  if (const auto time = TimeThroughStargates(way, startStar, endStar)) return *time;
  if (const auto time = TimeAlongLink(way, startStar)) return *time;
  return TimeStepByStep(way, *handle.extension, outsideSupply, slowed);
}

float CAsh::GetTaskforceTravelTime(u32 taskForceId, i32 x, i32 y, std::optional<i32> startX, std::optional<i32> startY,
                                   int* outsideSupply, int* slowed) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  const OBJ_DEF* ship = taskForce && taskForce->shipCount ? FindObject(taskForce->ships[0]) : nullptr;
  if (!ship) return 0;
  if (startX.value_or(ship->positionX) == x && startY.value_or(ship->positionY) == y) return 0;
  return ComputeTravelTime(taskForceId, taskForce->ships[0], x, y, startX, startY, outsideSupply, slowed);
}

u32 CAsh::GetTaskforceETA(u32 taskForceId, u32 fromSector, u32 fromSubSector, u32 toSector, u32 toSubSector,
                          int* outsideSupply, int* slowed) {
  const GalaxyCell from{fromSector, fromSubSector}, to{toSector, toSubSector};
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce || from == to || !to.IsValid()) return 0;
  for (const u32 id : ShipsOf(*taskForce)) {
    const OBJ_DEF* ship = FindObject(id);
    if (!ship || IsInHyperspace(*ship) || GalaxyCell{ship->sector, ship->subSector} != from) continue;
    // The near edge of the sub-sector, seen from the ship.
    const GalaxyPoint origin = CellOrigin(to);
    GalaxyPoint target = PositionOf(*ship);
    if (CellColumn(from) != CellColumn(to)) target.x = origin.x > ship->positionX ? origin.x + 64 : origin.x + 1152;
    if (CellRow(from) != CellRow(to)) target.y = origin.y > ship->positionY ? origin.y + 34 : origin.y + 645;
    const float turns = ComputeTravelTime(taskForceId, id, target.x, target.y, {}, {}, outsideSupply, slowed);
    return u32(std::ceil(turns));
  }
  return 0;
}
