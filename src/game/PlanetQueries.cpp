#include "game/PlanetQueries.h"

#include <algorithm>

#include "data/Buildings.h"
#include "data/TextTables.h"
#include "fleet/ShipQueries.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/SpatialIndex.h"
#include "race/Relations.h"

namespace {

// Where a building's level and its build state stand in a planet's record.
struct BuildingPlace {
  enum Group { none, facility, orbital, defence } group;
  int level, state;
};
constexpr BuildingPlace buildingPlaces[buildingKinds] = {
    {BuildingPlace::facility, 0, 0}, {BuildingPlace::facility, 1, 1}, {BuildingPlace::facility, 2, 2},
    {BuildingPlace::facility, 3, 3}, {BuildingPlace::facility, 4, 4}, {BuildingPlace::facility, 5, 5},
    {BuildingPlace::orbital, 0, 0},  {BuildingPlace::orbital, 1, 2},  {BuildingPlace::orbital, 2, 3},
    {BuildingPlace::none, 0, 0},     {BuildingPlace::defence, 2, 2},  {BuildingPlace::defence, 0, 0},
    {BuildingPlace::defence, 1, 1},
};

BuildingPlace FindBuilding(int building) {
  return building >= 0 && building < buildingKinds ? buildingPlaces[building] : buildingPlaces[shipQueueKind];
}

u32 GetBuildState(int building, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const BuildingPlace place = FindBuilding(building);
  if (!planet) return 0;
  switch (place.group) {
    case BuildingPlace::facility:
      return planet->facilityBuildState[place.state];
    case BuildingPlace::orbital:
      return planet->orbitalBuildState[place.state];
    case BuildingPlace::defence:
      return planet->defenceBuildState[place.state];
    default:
      return 0;
  }
}

std::string GetLevelName(int building, int level) {
  const BuildingLevelRecord* record = level < 0 ? nullptr : GetBuildingTable(building).Find(std::size_t(level));
  return record ? ReadText(record->name) : "";
}

// Live ships of types 0 to 3 nearer to the planet's object than the distance.
std::vector<u32> FindShipsNear(const PLANET_DEF& planet, int distance) {
  const OBJ_DEF* centre = FindLiveObject(planet.planetObjectId);
  std::vector<u32> ships;
  if (!centre) return ships;
  FindObjectsInArea(ships, f32(centre->positionX - distance), f32(centre->positionY - distance), f32(2 * distance + 1),
                    f32(2 * distance + 1));
  std::erase_if(ships, [&](u32 id) {
    const OBJ_DEF* ship = FindLiveObject(id);
    return !ship || ship->shipType > 3 || quorvex_helpers::GetObjectDistance(planet.planetObjectId, id) >= distance;
  });
  std::sort(ships.begin(), ships.end());
  return ships;
}

}  // namespace

namespace quorvex_helpers {

std::string GetPlanetName(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return "";
  if (planet->name[0]) return ReadText(planet->name);
  return GetSystemName(planet->starId) + " " + RomanNumerals[planet->orbit];
}

std::string GetPlanetTypeName(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? planetTypes[planet->climate] : "";
}

std::string GetPlanetFacilityName(int kind, int level) {
  return kind >= 0 && kind <= entertainmentKind ? GetLevelName(kind, level) : "";
}

std::string GetPlanetDefenceName(int kind, int level) {
  constexpr int buildings[] = {missileDefenseKind, beamDefenseKind, barracksKind};
  return kind >= 0 && kind < 3 ? GetLevelName(buildings[kind], level) : "";
}

int GetPlanetAttribute(u32 planetId, int building) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const BuildingPlace place = FindBuilding(building);
  if (!planet) return 0;
  switch (place.group) {
    case BuildingPlace::facility:
      return int(planet->facilityLevel[place.level]);
    case BuildingPlace::orbital:
      return planet->orbitalLevel[place.level];
    case BuildingPlace::defence:
      return planet->defenceLevel[place.level];
    default:
      return 0;
  }
}

bool IsPlanetAttributeInProgress(int building, u32 planetId) {
  return GetBuildState(building, planetId) != 0;
}

bool IsPlanetAttributeBuilding(int building, u32 planetId) {
  const u32 state = GetBuildState(building, planetId);
  return state == 1 || state == 2;
}

bool IsSpecialPlanetType(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return false;
  constexpr u32 categories[] = {1, 5, 6, 7, 10, 11};
  return std::find(std::begin(categories), std::end(categories), planet->specialCategory) != std::end(categories);
}

std::string GetColonyKindIcon(int kind) {
  constexpr const char* icons[] = {"world.png",
                                   "capitalWorld.png",
                                   "tradeWorld.png",
                                   "entertainment_world.png",
                                   "agriculturalWorld.png",
                                   "IndustrialWorld.png",
                                   "miningWorld.png",
                                   "researchWorld.png",
                                   "militaryOutpost.png",
                                   "militaryOutpost.png",
                                   "militaryOutpost.png",
                                   "militaryOutpost.png"};
  const std::string folder = "screens/interface/ListIcons/colony_type\\";
  return kind >= 0 && kind < int(std::size(icons)) ? folder + icons[kind] : folder;
}

bool IsPlanetDefended(u32 planetId, bool countAllies) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner < 0) return false;
  if (planet->orbitalLevel[0] || planet->defenceLevel[0] || planet->defenceLevel[1]) return true;
  const bool instanced = std::get<instancedCombatQuery>(InitViewSignals()).CallFirstSlot().value;
  const std::vector<u32> ships = FindShipsNear(*planet, instanced ? 800 : 200);
  return std::any_of(ships.begin(), ships.end(), [&](u32 id) {
    const int owner = int(FindObject(id)->owner);
    return (owner == planet->owner || (countAllies && AreAllied(owner, planet->owner))) && IsObjectArmed(id);
  });
}

int FindThreatsToPlanet(u32 planetId, std::vector<u32>* threats) {
  if (threats) threats->clear();
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner < 0 || IsPlanetDefended(planetId, false)) return 0;
  std::vector<u32> ships = FindShipsNear(*planet, 200);
  std::erase_if(ships, [&](u32 id) { return !AreHostile(int(FindObject(id)->owner), planet->owner); });
  const bool found = !ships.empty();
  if (threats) *threats = std::move(ships);
  return found;
}

}  // namespace quorvex_helpers
