#include "game/PlanetQueries.h"

#include <algorithm>

#include "data/Buildings.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/objects/ObjectGrid.h"
#include "race/diplomacy/Relations.h"

namespace {

BuildState GetBuildState(Building building, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return BuildState::Idle;
  if (IsFacility(building)) return planet->facilityBuildState[FacilityOf(building)];
  if (IsOrbital(building)) return planet->orbitalBuildState[OrbitalOf(building)];
  return IsDefence(building) ? planet->defenceBuildState[DefenceOf(building)] : BuildState::Idle;
}

std::string GetLevelName(Building building, int level) {
  const BuildingLevelRecord* record = level < 0 ? nullptr : GetBuildingTable(building).Find(std::size_t(level));
  return record ? ReadText(record->name) : "";
}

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
  return planet.orbitalLevel[Orbital::Starbase] || planet.defenceLevel[Defence::Missiles] ||
         planet.defenceLevel[Defence::Beams];
}

bool IsDefendedByShips(const PLANET_DEF& planet, bool countAllies) {
  const bool instanced = InitViewSignals().instancedCombatQuery.CallFirstSlot().value;
  const std::vector<u32> ships = FindShipsNear(planet, instanced ? 800 : 200, [&](int owner) {
    return owner == planet.owner || (countAllies && quorvex_helpers::AreAllied(owner, planet.owner));
  });
  return std::ranges::any_of(ships, quorvex_helpers::IsObjectArmed);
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

std::string GetPlanetFacilityName(Facility kind, int level) {
  return GetLevelName(BuildingOf(kind), level);
}

std::string GetPlanetDefenceName(Defence kind, int level) {
  return GetLevelName(BuildingOf(kind), level);
}

int GetPlanetAttribute(u32 planetId, Building building) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  if (IsFacility(building)) return int(planet->facilityLevel[FacilityOf(building)]);
  if (IsOrbital(building)) return planet->orbitalLevel[OrbitalOf(building)];
  return IsDefence(building) ? planet->defenceLevel[DefenceOf(building)] : 0;
}

bool IsPlanetAttributeInProgress(Building building, u32 planetId) {
  return GetBuildState(building, planetId) != BuildState::Idle;
}

bool IsPlanetAttributeBuilding(Building building, u32 planetId) {
  return IsUnderConstruction(GetBuildState(building, planetId));
}

bool IsSpecialPlanetType(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return false;
  constexpr Site categories[] = {
      Site::Ruins,        Site::AlienLab, Site::RobotFactory, Site::WonderMachines, Site::ExtinctCivilization,
      Site::AncientCities};
  return std::find(std::begin(categories), std::end(categories), planet->specialCategory) != std::end(categories);
}

std::string GetColonyKindIcon(ColonyKind colonyKind) {
  const int kind = ToNumber(colonyKind);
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
  return planet && planet->owner >= 0 && (HasDefences(*planet) || IsDefendedByShips(*planet, countAllies));
}

int FindThreatsToPlanet(u32 planetId, std::vector<u32>* threats) {
  if (threats) threats->clear();
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner < 0 || HasDefences(*planet)) return 0;
  std::vector<u32> ships = FindShipsNear(*planet, 200, [&](int owner) { return AreHostile(owner, planet->owner); });
  if (ships.empty() || IsDefendedByShips(*planet, false)) return 0;
  std::ranges::sort(ships);
  if (threats) *threats = std::move(ships);
  return 1;
}

}  // namespace quorvex_helpers

OBJ_DEF* FindPlanetObject(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? FindLiveObject(planet->planetObjectId) : nullptr;
}

u32 GetPlanetObjectId(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? planet->planetObjectId : 0;
}
