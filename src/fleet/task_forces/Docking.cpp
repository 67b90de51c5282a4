#include "fleet/task_forces/Docking.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <span>

#include "app/CAsh.h"
#include "fleet/combat/PlanetDefences.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Log.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"

using namespace quorvex_helpers;

namespace {

// In the ship's own system, of the race's and its allies' planets that have what is wanted: one that the ship is at,
// else the nearest.
u32 FindNearestBase(const CRace& race, u32 shipId, const std::function<bool(const PLANET_DEF&)>& hasIt) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const STAR_DEF* star = FindStar(GetSystemInSubSector(ship.sector, ship.subSector));
  if (!star || star->sector != ship.sector || star->subSector != ship.subSector) return 0;
  u32 best = 0;
  double bestDistance = std::numeric_limits<i32>::max();
  for (const u32 planetId : PlanetsOf(*star)) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    if (!planet || planet->owner < 0 || !hasIt(*planet)) continue;
    if (planet->owner != race.raceId && race.GetRelation(planet->owner) != Relation::Alliance) continue;
    if (ship.planetId == planetId || pAsh->IsShipInOrbit(planetId, shipId, true)) return planetId;
    const double distance = GetObjectDistance(shipId, planet->planetObjectId);
    if (distance >= bestDistance) continue;
    best = planetId;
    bestDistance = i32(distance);
  }
  return best;
}

bool IsAtEnemyColony(u32 shipId) {
  const int owner = int(FindObject(shipId)->owner);
  return std::ranges::any_of(FindPlanetsAtShip(shipId), [owner](u32 planetId) {
    const int other = FindPlanet(planetId)->owner;
    return other >= 0 && AreFighting(owner, other);
  });
}

// Nobody breaks off a siege for the sake of upgrades.
bool NeedsDock(u32 shipId) {
  return ShipNeedsRepair(shipId) || CheckIfShipNeedsFighters(shipId) > 0 ||
         (ShipNeedsRefit(shipId) && !IsAtEnemyColony(shipId));
}

}  // namespace

u32 CheckIfOrderToDock(CRace& race, u32 tfId) {
  if (tfId == 0) {
    WriteLog(logs::errors, "Error in CheckIfOrderToDock() - taskforceId==0", true);
    return 0;
  }
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  const OBJ_DEF* lead = taskForce && taskForce->shipCount ? FindLiveObject(taskForce->ships[0]) : nullptr;
  if (!lead || lead->parentId > 0) return 0;
  for (const u32 shipId : ShipsOf(*taskForce)) {
    const OBJ_DEF* ship = FindLiveObject(shipId);
    if (!ship) continue;
    if (NeedsDock(shipId)) {
      if (lead->planetId) return lead->planetId;
      return FindNearestBase(race, taskForce->ships[0], [](const PLANET_DEF& planet) {
        return planet.orbitalLevel[Orbital::Starbase] != 0 || planet.orbitalLevel[Orbital::Shipyards] != 0;
      });
    }
    if (ship->planetId && AreDefencesOutdated(*ship, int(ship->owner))) return lead->planetId;
  }
  return 0;
}

u32 CheckIfOrderToResupplySoldiers(CRace& race, u32 tfId) {
  if (tfId == 0) {
    WriteLog(logs::errors, "Error in CheckIfOrderToResupplySoldiers() - taskforceId==0", true);
    return 0;
  }
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (!taskForce || taskForce->shipCount == 0 || !FindLiveObject(taskForce->ships[0])) return 0;
  u64 capacity = 0, troops = 0;
  for (const u32 shipId : ShipsOf(*taskForce)) {
    const OBJ_DEF* ship = FindLiveObject(shipId);
    if (!ship) continue;
    for (int slot = 0; slot < specialSlots; ++slot) {
      if (ship->specialKind[slot] == Special::TroopPods && IsWorking(ship->specialStatus[slot]))
        capacity += troopsPerPod;
    }
    troops += ship->soldiers;
  }
  if (troops >= capacity) return 0;
  // Those of allies train nobody for it.
  return FindNearestBase(race, taskForce->ships[0], [&race](const PLANET_DEF& planet) {
    return planet.owner == race.raceId && planet.defenceLevel[Defence::Barracks] != 0;
  });
}
