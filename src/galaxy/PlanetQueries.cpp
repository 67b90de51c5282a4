#include "galaxy/PlanetQueries.h"

#include <algorithm>

#include "data/Buildings.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/Arms.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"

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

int GetBuildingLevel(u32 planetId, Building building) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  if (IsFacility(building)) return int(planet->facilityLevel[FacilityOf(building)]);
  if (IsOrbital(building)) return planet->orbitalLevel[OrbitalOf(building)];
  return IsDefence(building) ? planet->defenceLevel[DefenceOf(building)] : 0;
}

bool IsWorkedOn(Building building, u32 planetId) {
  return GetBuildState(building, planetId) != BuildState::Idle;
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

}  // namespace quorvex_helpers

OBJ_DEF* FindPlanetObject(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? FindLiveObject(planet->planetObjectId) : nullptr;
}

u32 GetPlanetObjectId(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? planet->planetObjectId : 0;
}

const OBJ_DEF* FindTargetObject(ActionTarget target) {
  if (target.kind == TargetKind::Planet) return FindObject(GetPlanetObjectId(target.id));
  return target.kind == TargetKind::Object ? FindObject(target.id) : nullptr;
}
