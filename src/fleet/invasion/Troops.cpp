#include "fleet/invasion/Troops.h"

#include <algorithm>
#include <set>
#include <utility>

#include "app/CAsh.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/OrderCompletion.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/MessageLink.h"
#include "foundation/Numbers.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/colonies/PlanetThreats.h"
#include "race/diplomacy/Relations.h"
#include "race/news/TurnMessages.h"

namespace {

bool IsOnSide(int race, int other) {
  return other < raceSlots && pAsh->races[other] && quorvex_helpers::AreAllied(race, other);
}

u32 SumSide(const u32 (&troops)[raceSlots], int race) {
  u64 sum = 0;
  for (int other = 0; other < raceSlots; ++other) {
    if (other == race || IsOnSide(race, other)) sum += troops[other];
  }
  return u32(std::min<u64>(sum, 0xffffffff));
}

// When an ally lands there: only to fight an enemy of its own, and the player's soldiers wait for his order.
bool ComesAlong(int race, int owner) {
  return race != GetPlayerId() && quorvex_helpers::AreFighting(race, owner);
}

void ReportLost(u32 soldiers, u32 planetId) {
  AddTurnMessage(MessageCategory::Military, MakePlanetLink(Screen::Planet, planetId), TurnMessageId::SoldiersLeftBehind,
                 quorvex_helpers::FormatNumber(1, soldiers), quorvex_helpers::GetPlanetName(planetId));
}

u32 Land(PLANET_DEF& planet, OBJ_DEF& ship) {
  const u32 landed = ship.soldiers;
  planet.troops[ship.owner] += landed;
  ship.soldiers = 0;
  return landed;
}

}  // namespace

namespace quorvex_helpers {

u32 SumAlliedTroops(u32 planetId, int race) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && IsRaceSlot(race) ? SumSide(planet->troops, race) : 0;
}

u32 SumAlliedTroopsBefore(u32 planetId, int race) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && IsRaceSlot(race) ? SumSide(planet->previousTroops, race) : 0;
}

u32 LandTroops(u32 planetId, u32 taskForceId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!planet || !taskForce || taskForce->owner >= raceSlots) return 0;
  u32 landed = 0;
  for (OBJ_DEF& ship : LiveShipsOf(*taskForce)) {
    if (ship.owner < raceSlots) landed += Land(*planet, ship);
  }
  return landed;
}

bool LandTroopsAtPlanet(int race, u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !IsRaceSlot(race) || IsPlanetDefended(planetId, true)) return false;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    OBJ_DEF* ship = FindLiveObject(id);
    if (!ship || !ship->soldiers || !IsOnSide(race, int(ship->owner))) continue;
    const bool isWilling = int(ship->owner) == race ? !IsSentElsewhere(ship->taskForceId, planetId)
                                                    : ComesAlong(int(ship->owner), planet->owner);
    if (isWilling && pAsh->IsShipInOrbit(planetId, id, true)) Land(*planet, *ship);
  }
  return true;
}

void WithdrawTroops(int race, u32 planetId) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !IsRaceSlot(race)) return;
  u32 left = std::exchange(planet->troops[race], 0);
  std::set<u32> boarded;
  for (u32 id = 1; id <= gameState.objectCount && left; ++id) {
    OBJ_DEF* ship = FindLiveObject(id);
    if (!ship || int(ship->owner) != race || !IsShipClass(ship->shipType)) continue;
    if (GalaxyCell{ship->sector, ship->subSector} != CellOfPlanet(planetId)) continue;
    const u32 capacity = GetTroopCapacity(*ship);
    const u32 boarding = std::min(left, capacity - std::min(capacity, ship->soldiers));
    ship->soldiers += boarding;
    left -= boarding;
    if (boarding) boarded.insert(ship->taskForceId);
  }
  if (left && race == GetPlayerId()) ReportLost(left, planetId);
  for (const u32 id : boarded) {
    const TASKFORCE_DEF* taskForce = FindTaskForce(id);
    if (taskForce && taskForce->order == Order::None && !IsAwaitingLanding(*taskForce)) ReportAwaitingOrders(id);
  }
}

void WithdrawAllTroops(u32 planetId) {
  for (int race = 0; race < raceSlots; ++race) WithdrawTroops(race, planetId);
}

}  // namespace quorvex_helpers
