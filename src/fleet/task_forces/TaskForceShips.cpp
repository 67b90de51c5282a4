#include "fleet/task_forces/TaskForceShips.h"

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/objects/ObjectExtension.h"
#include "galaxy/Arms.h"

u32 TaskForceOf(u32 shipId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  return ship && FindTaskForce(ship->taskForceId) ? ship->taskForceId : 0;
}

u32 TaskForceOf(u32 shipId, int race) {
  const u32 taskForceId = TaskForceOf(shipId);
  return taskForceId && int(FindTaskForce(taskForceId)->owner) == race ? taskForceId : 0;
}

bool HasArms(const TASKFORCE_DEF& taskForce) {
  return std::ranges::any_of(ShipsOf(taskForce), quorvex_helpers::IsObjectArmed);
}

bool HasLockedShip(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  return taskForce && HasLockedShip(*taskForce);
}

bool HasLockedShip(const TASKFORCE_DEF& taskForce) {
  return HasShipThat(taskForce, IsInHyperspace);
}

bool AnyShipBeingRefit(const std::vector<u32>& ships) {
  return std::ranges::any_of(ships, [](u32 id) { return FindObject(id) && GetObjectExtension(id).IsRefitPending(); });
}

bool AnyShipRefittingAt(const std::vector<u32>& ships, u32 orbitalId) {
  return std::ranges::any_of(ships, [orbitalId](u32 id) {
    return AnyShipBeingRefit({id}) && GetObjectExtension(id).GetRefitAtOrbital() == orbitalId;
  });
}

void CancelTaskForceRefits(const std::vector<u32>& ships, u32& total) {
  for (const u32 id : ships) {
    if (FindObject(id)) total += u32(std::max(0, GetObjectExtension(id).CancelRefit()));
  }
}

void LoadTroopsAtPlanet(const std::vector<u32>& ships, u32 planetId) {
  for (const u32 id : ships) {
    if (FindLiveObject(id)) GetObjectExtension(id).LoadTroops(planetId);
  }
}

void JoinGarrison(OBJ_DEF& ship, u32 soldiers, PLANET_DEF& planet) {
  planet.troops[ship.owner] += soldiers;
  planet.previousTroops[ship.owner] += soldiers;
  ship.soldiers -= soldiers;
}

void UnloadTroopsAtPlanet(const std::vector<u32>& ships, u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  for (const u32 id : ships) {
    OBJ_DEF* ship = FindLiveObject(id);
    if (!ship || !ship->soldiers || ship->owner >= raceSlots) continue;
    if (ship->planetId != planetId && !pAsh->IsShipInOrbit(planetId, id, false)) continue;
    JoinGarrison(*ship, ship->soldiers, *planet);
  }
}
