#include "ai/Battlefield.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/CAsh.h"
#include "fleet/movement/ObjectPlacement.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Log.h"
#include "foundation/Signals.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/SectorState.h"

namespace {

constexpr double attackRange = 80, defenceRange = 10;

// A ship's way to a point, measured on the map of square sub-sectors.
struct Way {
  double x, y, length;

  Way(const OBJ_DEF& ship, GalaxyPoint to) {
    x = to.x - (ship.positionX + ship.width / 32.0);
    y = (to.y - (ship.positionY + ship.height / 32.0)) / mapAspect;
    length = std::hypot(x, y);
  }

  GalaxyPoint After(const OBJ_DEF& ship, double distance) const {
    return {ship.positionX + i32(x / length * distance), ship.positionY + i32(y / length * distance * mapAspect)};
  }
};

void TurnToward(u32 shipId, GalaxyPoint point) {
  constexpr i32 headings = 16;
  sectorState.sectorTurnBudget = headings;
  for (int step = 0; step <= headings && !pAsh->TurnShipToward(shipId, point.x, point.y, false); ++step) {
  }
}

// The farthest free place on the way; the ship's own when there is none.
GalaxyPoint FindPlaceOnWay(u32 shipId, const Way& way, double distance) {
  constexpr u32 usualRadius = 48;  // most find room within it
  const OBJ_DEF& ship = *FindObject(shipId);
  const u32 acting = std::exchange(tactical.selectedObject, shipId);
  const GalaxyPoint from = PositionOf(ship);
  GalaxyPoint place = from;
  const FreePlaces places(from, way.After(ship, distance), usualRadius);
  for (double left = distance; left > 0; left -= 1) {
    const GalaxyPoint spot = way.After(ship, left);
    const bool isFree = places.IsFree(spot);
    const GalaxyPoint beside = isFree ? spot : places.FindBeside(from, spot, u32(std::max(16.0, distance - left)));
    if (!isFree && beside == spot) continue;
    place = beside;
    break;
  }
  tactical.selectedObject = acting;
  return place;
}

void Place(u32 shipId, GalaxyPoint point) {
  pAsh->SetShipPosition(shipId, point.x, point.y);
  OBJ_DEF& ship = *FindObject(shipId);
  const GalaxyCell cell = CellOfPoint(ship.positionX, ship.positionY);
  ship.targetSector = cell.sector;
  ship.targetSubSector = cell.subSector;
  ship.moveStartX = ship.moveTargetX = ship.positionX;
  ship.moveStartY = ship.moveTargetY = ship.positionY;
  pAsh->FireArriveAtSector(shipId);
}

}  // namespace

CBattlefield::CBattlefield() {
  InitViewSignals().combatBegin.Connect(
      this, [this](const auto& attackers, const auto& defenders, const SubSector& place, unsigned, unsigned target) {
        OnBegin(attackers, defenders, place, target);
      });
}

CBattlefield::~CBattlefield() {
  InitViewSignals().combatBegin.Disconnect(this);
}

void CBattlefield::OnBegin(const std::vector<u32>& attackers, const std::vector<u32>& defenders, const SubSector& place,
                           u32 targetShip) {
  FindTarget(defenders, place, targetShip);
  if (!FindLiveObject(targetShipId)) return;
  retreatLeft = retreatUp = -1;
  const bool dangerous = CanFightBack(defenders);
  for (const u32 id : attackers) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (!ship || !IsShipOrProbe(ship->shipType)) continue;
    MoveIntoRange(id, attackRange, dangerous);
    TurnToward(id, CentreOf(*FindObject(targetShipId)));
  }
  for (const u32 id : defenders) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (!ship || !IsShipClass(ship->shipType)) continue;
    MoveIntoRange(id, defenceRange, false);
    if (const auto enemy = FindNearestShip(attackers, id)) TurnToward(id, CentreOf(*FindObject(*enemy)));
  }
}

// The attacked ship, or one that stands for it where the combat is.
void CBattlefield::FindTarget(const std::vector<u32>& defenders, const SubSector& place, u32 targetShip) {
  targetShipId = targetShip;
  const OBJ_DEF* target = FindObject(targetShip);
  const auto isHere = [&place](u32 id) { return FindLiveObject(id) && GetObjectSubSector(id) == place; };
  if (!target || isHere(targetShip)) return;
  for (const auto& ships : {TaskForceHandle(target->taskForceId).GetShipIds(), defenders}) {
    const auto found = std::ranges::find_if(ships, isHere);
    if (found == ships.end()) continue;
    targetShipId = *found;
    return;
  }
  WriteLog(logs::critical, "Error CBattlefield::OnBegin() failed to find a targetShipId in the same sector", true);
}

bool CBattlefield::CanFightBack(const std::vector<u32>& defenders) const {
  const OBJ_DEF& target = *FindObject(targetShipId);
  if (target.shipType != ShipType::Planet) return target.shipType < ShipType::Planet;
  return quorvex_helpers::HasUsableWeapons(targetShipId) || std::ranges::any_of(defenders, [](u32 id) {
           return FindLiveObject(id) && IsShipClass(FindObject(id)->shipType);
         });
}

void CBattlefield::MoveIntoRange(u32 shipId, double range, bool mayBackAway) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const GalaxyPoint centre = CentreOf(*FindObject(targetShipId)), before = PositionOf(ship);
  Way way(ship, centre);
  if (way.length == 0) return;
  if (mayBackAway && way.length < range) {
    BackAway(shipId, range - way.length);
    way = Way(ship, centre);
  }
  const GalaxyPoint start = PositionOf(ship), place = FindPlaceOnWay(shipId, way, way.length - range);
  Place(shipId, place == start ? before : place);
}

void CBattlefield::BackAway(u32 shipId, double distance) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const GalaxyPoint centre = CentreOf(*FindObject(targetShipId));
  if (retreatLeft == -1) {
    retreatLeft = centre.x > ship.positionX;
    retreatUp = centre.y > ship.positionY;
  }
  const i32 steps = i32(distance * 10);
  const i32 x = std::clamp(ship.positionX + (retreatLeft ? -steps : steps), 1, galaxyWidth - 1);
  const i32 y = std::clamp(ship.positionY + (retreatUp ? -steps : steps), 1, galaxyHeight - 1);
  pAsh->SetShipPosition(shipId, x, y);
}
