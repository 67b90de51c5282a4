#include "screens/galaxy_map/ShipChecks.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/objects/Visibility.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/colonies/PlanetThreats.h"
#include "race/diplomacy/Relations.h"
#include "screens/galaxy_map/MapState.h"

namespace galaxyMapView {

bool CanPlayerSee(const OBJ_DEF& ship) {
  const int player = GetPlayerId(), owner = int(ship.owner);
  return view.showAllTaskforces || IsSeenBy(ship, player) || quorvex_helpers::AreAllied(owner, player);
}

bool IsOwnTaskForce(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  return taskForce && (view.showAllTaskforces || taskForce->owner == pAsh->playerRaceId);
}

std::vector<u32> GetShips(u32 taskForceId) {
  std::vector<u32> ships = TaskForceHandle(taskForceId).GetShipIds();
  std::erase_if(ships, [](u32 id) { return !FindLiveObject(id); });
  return ships;
}

std::function<u32()> FollowTaskForce(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  const OBJ_DEF* lead = taskForce ? FindLiveObject(taskForce->ships[0]) : nullptr;
  if (!lead) return [] { return 0u; };
  return [shipId = taskForce->ships[0], guid = lead->guid, owner = lead->owner] {
    const OBJ_DEF* ship = FindSameObject(shipId, guid);
    return ship && ship->owner == owner ? ship->taskForceId : 0;
  };
}

TroopRoom CountTroopsAt(u32 taskForceId, u32 planetId) {
  TroopRoom room;
  for (const u32 shipId : GetShips(taskForceId)) {
    if (planetId && !IsAtPlanet(shipId, planetId)) continue;
    const OBJ_DEF& ship = *FindObject(shipId);
    room.aboard += ship.soldiers;
    room.capacity += GetTroopCapacity(ship);
  }
  return room;
}

bool IsOpenForTroops(u32 planetId, int race) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return false;
  if (quorvex_helpers::AreAllied(race, planet->owner)) return quorvex_helpers::FindThreatsToPlanet(planetId) == 0;
  return MayUnloadTroops(race, planetId);
}

}  // namespace galaxyMapView
