#include "race/colonies/PlanetThreats.h"

#include <algorithm>

#include "galaxy/Arms.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/ObjectGrid.h"
#include "galaxy/Places.h"
#include "race/diplomacy/Relations.h"

namespace {

// Live ships nearer to the planet's object than the distance, of the owners that are wanted, in no fixed order.
template <class Wanted>
std::vector<u32> FindShipsNear(const PLANET_DEF& planet, int distance, Wanted isWantedOwner) {
  const OBJ_DEF* centre = FindLiveObject(planet.planetObjectId);
  std::vector<u32> ships;
  if (!centre) return ships;
  for (const u32 id : GetObjectGrid().Query(f32(centre->positionX - distance), f32(centre->positionY - distance),
                                            f32(2 * distance + 1), f32(2 * distance + 1))) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (ship && IsShipClass(ship->shipType) && isWantedOwner(int(ship->owner)) &&
        quorvex_helpers::GetObjectDistance(planet.planetObjectId, id) < distance)
      ships.push_back(id);
  }
  return ships;
}

bool HasDefences(const PLANET_DEF& planet) {
  return planet.orbitalLevel[Orbital::Starbase] || HasArmedDefences(planet);
}

bool IsDefendedByShips(const PLANET_DEF& planet, bool countAllies) {
  const std::vector<u32> ships = FindShipsNear(planet, IsInstancedCombatOn() ? 800 : 200, [&](int owner) {
    return owner == planet.owner || (countAllies && quorvex_helpers::AreAllied(owner, planet.owner));
  });
  return std::ranges::any_of(ships, quorvex_helpers::IsObjectArmed);
}

}  // namespace

namespace quorvex_helpers {

bool IsPlanetDefended(u32 planetId, bool countAllies) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && planet->owner >= 0 && (HasDefences(*planet) || IsDefendedByShips(*planet, countAllies));
}

int FindThreatsToPlanet(u32 planetId, std::vector<u32>* threats) {
  if (threats) threats->clear();
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner < 0 || HasDefences(*planet)) return 0;
  std::vector<u32> ships = FindShipsNear(*planet, 200, [&](int owner) { return AreFighting(owner, planet->owner); });
  if (ships.empty() || IsDefendedByShips(*planet, false)) return 0;
  std::ranges::sort(ships);
  if (threats) *threats = std::move(ships);
  return 1;
}

}  // namespace quorvex_helpers
