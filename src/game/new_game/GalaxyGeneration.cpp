// The second half of a new galaxy: planets, home worlds, early colonies and sites worth a dig.
#include "game/new_game/GalaxyGeneration.h"

#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/ObjectFields.h"
#include "data/Worlds.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/planets/Colony.h"
#include "foundation/GameSettings.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "galaxy/SolarSystem.h"
#include "game/new_game/StarPlacement.h"
#include "race/CRace.h"
#include "race/colonies/Outputs.h"

namespace {

constexpr u32 fixedSystemPlanets = 9, earthOrbit = 3;
constexpr int colonyRetries = 100;

u32 GetSpecialChance() {
  return pAsh->specialPlanetsIdx == 1 ? 50 : 20;
}

bool HasFixedSystem(int race) {
  const RACE& details = raceDefinitions[std::size_t(race)];
  return race == humanRace && details.numberOfPlanetsInSystem == fixedSystemPlanets &&
         pAsh->homeworlds[race][2] == earthOrbit;
}

u32 DrawPlanetCount(const STAR_DEF& star) {
  if (IsAnomaly(star.starType)) return 0;
  const u32 drawn = std::min(u32(RandomInt(0, 9)), pAsh->maxPlanetsPerSystem);
  if (star.homeRace < 0) return drawn;
  return std::clamp<u32>(raceDefinitions[std::size_t(star.homeRace)].numberOfPlanetsInSystem, 1, 9);
}

bool IsHabitableKind(Climate climate) {
  return HasOceans(climate) || climate == Climate::Arctic || climate == Climate::Desert;
}

Climate DrawClimate(StarType starType) {
  Climate climate = Climate(u32(GameRand()) % 8 + 1);
  if (pAsh->habitablePlanetsIdx == 0 && IsHabitableKind(climate)) climate = Climate(u32(GameRand()) % 8 + 1);
  return u32(RandomInt(0, 100)) > climateAllowanceTable[starType][climate] ? Climate::GasGiant : climate;
}

u32 DrawSize(const PLANET_DEF& planet, const STAR_DEF& star) {
  const u32 size = u32(GameRand()) % 4 + 1;
  const bool small = planet.orbit == 1 || (star.planetCount >= 5 && planet.orbit == star.planetCount);
  return !small ? size : RandomInt(0, 100) < 75 ? 1 : 2;
}

Deposit DrawDeposit(const PLANET_DEF& planet) {
  const int draw = RandomInt(0, 100);
  if (draw >= 50) return Deposit::None;
  const bool first = draw < 25;
  if (planet.mineralRichness >= 2) return first ? Deposit::Gems : Deposit::Gold;
  if (HasOceans(planet.climate)) return first ? Deposit::Natives : Deposit::LifeForms;
  return first ? Deposit::Vistas : Deposit::Monuments;
}

void DrawGround(PLANET_DEF& planet) {
  if (planet.climate == Climate::GasGiant) return;
  planet.mineralRichness = u32(GameRand()) % 2 + (planet.climate == Climate::Metallic ? 2 : 1);
  planet.maxPopulation = DrawCapacity(planet.size);
  if (u32(RandomInt(0, 100)) < GetSpecialChance()) planet.deposit = DrawDeposit(planet);
}

void DrawRingAndMoons(PLANET_DEF& planet) {
  if (planet.climate == Climate::GasGiant) {
    planet.ringKind = GameRand() % 2 == 0 ? 2 : 1;
    planet.ringAngles[0] = 0.785398f;
    planet.ringAngles[1] = 1.134464f;
  }
  planet.moonCount = std::min<u32>(u32(GameRand()) % planet.size, 3);
  for (u32 moon = 0; moon < planet.moonCount; ++moon) {
    planet.moonKind[moon] = u32(GameRand()) % 6;
    planet.moonSize[moon] = u32(GameRand()) % 3;
  }
}

void FillPlanet(u32 planetId, const STAR_DEF& star) {
  constexpr u32 scales[] = {95, 100, 105};
  constexpr f32 tilts[] = {1.6580628f, 0.2617994f, 0.9599311f};
  PLANET_DEF& planet = planetTable[planetId - 1];
  planet.size = DrawSize(planet, star);
  planet.displayScale = scales[GameRand() % 3];
  planet.axialTilt = tilts[GameRand() % 3];
  planet.climate = DrawClimate(star.starType);
  DrawGround(planet);
  planet.reservedMarker = -1;
  SetClimateFlags(planet);
  DrawRingAndMoons(planet);
  InitPlanetPollution(planetId);
  planet.environmentPolicy = EcologyPolicy::Maintain;
}

// The nine planets that every human learns at school.
void FillFixedPlanet(u32 planetId) {
  const u32 starId = planetTable[planetId - 1].starId, orbit = planetTable[planetId - 1].orbit;
  const FixedPlanet* known = fixedPlanets.Find(orbit);
  if (!known) return;
  PLANET_DEF planet = {};
  CopyText(planet.name, known->name);
  planet.starId = starId;
  planet.orbit = orbit;
  planet.size = known->size;
  planet.displayScale = known->displayScale;
  planet.axialTilt = known->axialTilt;
  planet.reservedMarker = planet.owner = planet.populationRace = -1;
  planet.climateFlagA = known->climateFlagA;
  planet.climateFlagB = known->climateFlagB;
  planet.ringKind = known->ringKind;
  planet.moonCount = known->moonCount;
  std::copy_n(known->ringAngles, 3, planet.ringAngles);
  std::copy_n(known->moonKind, 3, planet.moonKind);
  std::copy_n(known->moonSize, 3, planet.moonSize);
  planet.climate = known->climate;
  planet.mineralRichness = known->mineralRichness;
  planet.environmentPolicy = EcologyPolicy::Maintain;
  planet.maxPopulation = orbit == 1 ? 100000 : orbit == 2 ? 4000000 : orbit == 9 ? 10000 : DrawCapacity(planet.size);
  planetTable[planetId - 1] = planet;
  InitPlanetPollution(planetId);
}

f32 GetLevelStructure(Facility kind, u32 level) {
  return f32(GetBuildingTable(BuildingOf(kind))[level].structure);
}

void SetHomeFacilities(PLANET_DEF& planet, const RACE& details, bool helpBeginner) {
  // The race's own list begins with entertainment.
  constexpr Facility kinds[] = {Facility::Entertainment, Facility::Trade,    Facility::Farming,
                                Facility::Research,      Facility::Industry, Facility::Settlement};
  for (int k = 0; k < 6; ++k) {
    const u32 highest = u32(GetBuildingTable(BuildingOf(kinds[k])).size()) - 1;
    planet.facilityLevel[kinds[k]] = std::min(details.startingBuildingLevels[k], highest);
  }
  if (helpBeginner)
    planet.facilityLevel[Facility::Industry] = std::max<u32>(planet.facilityLevel[Facility::Industry], 2);
  for (const Facility kind : allFacilities) {
    planet.facilityIntegrity[kind] = GetLevelStructure(kind, planet.facilityLevel[kind]);
  }
}

void SettleHomeWorld(int race) {
  const auto& [sector, starId, orbit] = pAsh->homeworlds[race];
  if (!FindStar(starId)) return;
  const u32 planetId = gameState.stars[starId - 1].planetIds[orbit - 1];
  PLANET_DEF& planet = planetTable[planetId - 1];
  const RACE& details = raceDefinitions[std::size_t(race)];
  CRace& owner = *pAsh->races[race];

  planet.size = std::clamp<u32>(details.planetSize, 1, 4);
  planet.climate = std::min(GetHomeClimate(details), Climate::Desert);
  planet.mineralRichness = std::min<u32>(details.resourceLevel, 3);
  planet.ringKind = 0;
  // They pay only on a mining or research world, and no capital is one.
  if (IsMineral(planet.deposit) || planet.deposit == Deposit::LifeForms) planet.deposit = Deposit::None;
  SetClimateFlags(planet);
  pAsh->ColonizePlanet(planetId, race);
  planet.owner = planet.populationRace = race;
  planet.planetObjectFlag = WorldStatus::Homeworld;
  const bool tutorials = pAsh->preferences->GetBool(tutorialsKey);
  SetHomeFacilities(planet, details, tutorials && owner.IsPlayer());
  planet.troops[race] = details.groundTroops;
  planet.orbitalLevel[Orbital::Starbase] = u8(std::min<u32>(details.station, 2));
  planet.orbitalLevel[Orbital::Shipyards] = planet.orbitalLevel[Orbital::Stargate] = 0;
  planet.orbitalCompleted[Orbital::Starbase] = planet.orbitalLevel[Orbital::Starbase] != 0;
  planet.orbitalCompleted[Orbital::Shipyards] = planet.orbitalCompleted[Orbital::Stargate] = 0;
  planet.defenceBuildState = {};
  planet.morale = u32(std::max(0, owner.GetMoraleBase(race)));
  planet.pollution = details.startingPollution;
  planet.population = details.startingPopulation;
  planet.integration = 100;
  owner.capitalPlanet = planetId;
  planet.maxPopulation = DrawCapacity(planet.size);
  planet.workforcePercent = u32(std::max(0, owner.GetWorkforcePercent(planetId)));
  planet.farmerPercent = details.farmers;
  planet.workerPercent = details.workers;
  planet.scientistPercent = details.scientists;
  // With poor farming or poor morale the template's farmers are too few, and the first year would be a famine.
  if (i64{owner.GetFoodProduced(planetId)} < owner.GetFoodConsumption(planetId)) AssignWorkforce(owner, planetId);
}

void LearnSystem(CRace& race, u32 starId) {
  if (!FindStar(starId) || starId > std::size(race.systems)) return;
  race.systems[starId - 1].known = 1;
  race.MarkSystemExplored(starId);
}

// --- Early colonies

u32 FindNeighbourSystem(u32 homeStar) {
  u32 nearest = 0;
  double least = 0;
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    const STAR_DEF& star = gameState.stars[id - 1];
    const auto isFree = [](u32 planet) { return planetTable[planet - 1].owner < 0; };
    if (star.homeRace != -1 || std::ranges::none_of(PlanetsOf(star), isFree)) continue;
    const double distance = MapDistance(CellCentre(CellOfStar(id)), CellCentre(CellOfStar(homeStar)));
    if (nearest && distance >= least) continue;
    nearest = id;
    least = distance;
  }
  return nearest;
}

u32 DrawFreePlanet(u32 starId) {
  const STAR_DEF* star = FindStar(starId);
  if (!star || star->planetCount == 0) return 0;
  for (int attempt = 0; attempt < colonyRetries; ++attempt) {
    const u32 planetId = star->planetIds[u32(GameRand()) % star->planetCount];
    if (planetTable[planetId - 1].owner < 0) return planetId;
  }
  return 0;
}

void FoundEarlyColony(int race, bool nearby) {
  const u32 home = pAsh->homeworlds[race][1];
  const STAR_DEF* star = FindStar(home);
  if (!star || (!nearby && star->planetCount < 2)) return;
  const u32 planetId = DrawFreePlanet(nearby ? FindNeighbourSystem(home) : home);
  if (planetId == 0) return;
  planetTable[planetId - 1].climate = std::min(GetHomeClimate(raceDefinitions[std::size_t(race)]), Climate::Desert);
  RerollPlanetForClimate(planetId);
  pAsh->ColonizePlanet(planetId, race);
}

// --- Sites

struct SiteFacilities {
  Site category;
  u32 trade, farming, research, industry;
  u32 divisor;  // of the levels' structure
};
constexpr SiteFacilities siteFacilities[] = {
    {Site::Ruins, 1, 1, 2, 1, 10},
    {Site::AlienLab, 0, 0, 2, 0, 1},
    {Site::RobotFactory, 0, 0, 0, 1, 1},
    {Site::WonderMachines, 0, 0, 0, 1, 1},
    {Site::ExtinctCivilization, 1, 1, 2, 1, 2},
    {Site::AncientCities, 2, 2, 3, 2, 2},
};

void BuildSiteFacilities(PLANET_DEF& planet) {
  const auto* site = std::find_if(std::begin(siteFacilities), std::end(siteFacilities),
                                  [&](const SiteFacilities& row) { return row.category == planet.specialCategory; });
  if (site == std::end(siteFacilities)) return;
  const ByFacility<u32> levels = {site->trade, site->farming, site->research, site->industry};
  for (const Facility kind : allFacilities) {
    if (levels[kind] == 0) continue;
    planet.facilityLevel[kind] = levels[kind];
    planet.facilityIntegrity[kind] = GetLevelStructure(kind, levels[kind]) / f32(site->divisor);
  }
}

std::vector<u32> ListSpecialCandidates() {
  std::vector<u32> candidates;
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    const STAR_DEF& star = gameState.stars[id - 1];
    if (star.planetCount == 0) continue;
    const u32 start = u32(GameRand()) % star.planetCount;
    if (star.homeRace == i32(pAsh->playerRaceId)) continue;
    for (u32 k = 0; k < star.planetCount; ++k) {
      const u32 planetId = star.planetIds[(start + k) % star.planetCount];
      const PLANET_DEF& planet = planetTable[planetId - 1];
      if (planet.owner >= 0 || planet.climate == Climate::GasGiant) continue;
      if (u32(RandomInt(0, 100)) < GetSpecialChance()) candidates.push_back(planetId);
      break;
    }
  }
  return candidates;
}

Find DrawFind() {
  u32 draw = u32(RandomInt(0, 100));
  for (const SpecialPlanetList& list : specialPlanetLists) {
    if (draw < list.percent || &list == &specialPlanetLists.back())
      return Find(list.finds[u32(GameRand()) % list.finds.size()]);
    draw -= list.percent;
  }
  return Find::None;
}

}  // namespace

Site GetSpecialCategory(Find specialId) {
  const std::span<const Site> categories = GetSpecialPlanetCategories(specialId);
  return categories.empty() ? Site::None : categories[u32(GameRand()) % categories.size()];
}

void CreatePlanets() {
  pAsh->planetCount = 0;
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    STAR_DEF& star = gameState.stars[id - 1];
    star.planetCount = std::min<u32>(DrawPlanetCount(star), maxPlanets - pAsh->planetCount);
    for (u32 orbit = 1; orbit <= star.planetCount; ++orbit) {
      PLANET_DEF& planet = planetTable[pAsh->planetCount];
      planet = {};
      planet.owner = planet.populationRace = -1;
      planet.starId = id;
      planet.orbit = orbit;
      star.planetIds[orbit - 1] = ++pAsh->planetCount;
    }
  }
  for (u32 id = 1; id <= pAsh->planetCount; ++id) FillPlanet(id, gameState.stars[planetTable[id - 1].starId - 1]);

  gameState.solarHomeSystem = 0;
  const u32 home = pAsh->homeworlds[humanRace][1];
  if (!pAsh->races[humanRace] || !FindStar(home) || !HasFixedSystem(humanRace)) return;
  gameState.solarHomeSystem = home;
  for (const u32 planetId : PlanetsOf(gameState.stars[home - 1])) FillFixedPlanet(planetId);
}

void SettleHomeWorlds() {
  ForEachRace([](const CRace& race) {
    const auto& home = pAsh->homeworlds[race.raceId];
    STAR_DEF* star = FindStar(home[1]);
    if (!star) return;
    CopyText(star->name, race.homeSystemName);
    CopyText(planetTable[star->planetIds[home[2] - 1] - 1].name, race.homeWorldName);
  });
  ForEachRace([](const CRace& race) { SettleHomeWorld(race.raceId); });
  ForEachRace([](CRace& race) {
    const u32 home = pAsh->homeworlds[race.raceId][1];
    const STAR_DEF* star = FindStar(home);
    if (!star) return;
    LearnSystem(race, home);
    LearnSystem(race, star->linkedStar);
  });
}

void AddHomeAreaColonies() {
  if (pAsh->IsClassicScenario()) return;
  ForEachRace([](const CRace& race) {
    if (race.IsPlayer()) return;
    const u32 colonies = std::min<u32>(raceDefinitions[race.raceId].additionalColonies, 20);
    for (u32 k = 0; k < colonies; ++k) FoundEarlyColony(race.raceId, RandomInt(0, 99) < 25);
  });
}

void PlaceSpecialPlanets() {
  std::vector<u32> candidates = ListSpecialCandidates();
  if (candidates.size() < 2) return;
  for (std::size_t left = candidates.size() / 2; left > 0; --left) {
    const std::size_t pick = std::size_t(GameRand()) % candidates.size();
    PLANET_DEF& planet = planetTable[candidates[pick] - 1];
    candidates.erase(candidates.begin() + std::ptrdiff_t(pick));
    planet.specialId = DrawFind();
    planet.specialCategory = GetSpecialCategory(planet.specialId);
    BuildSiteFacilities(planet);
  }
}

void CAsh::GenerateGalaxy() {
  PlaceNebulae();
  CreateStars();
  PlaceStars();
  AssignHomeSystems();
  PlaceAnomalies();
  CentreSmallGalaxy();
  for (const u32 race : GetRaceList()) {
    const STAR_DEF* star = FindStar(homeworlds[race][1]);
    if (star) ++gameState.RaceLocationCount[GetCellIndex(star->sector, star->subSector)][race].objects;
  }
  CreatePlanets();
  SettleHomeWorlds();
  AddHomeAreaColonies();
  PlaceSpecialPlanets();
  for (u32 id = 1; id <= planetCount; ++id) {
    PLANET_DEF& planet = planetTable[id - 1];
    const bool earth = IsInSolarSystem(planet) && planet.orbit == earthOrbit;
    planet.generatedClimate = earth ? Climate::Terran : planet.climate;
  }
}

void CAsh::CreateStartingFleets() {
  constexpr ShipType startingShips[] = {ShipType::Scout, ShipType::Scout, ShipType::Transport};
  const bool tutorials = preferences->GetBool(tutorialsKey);
  for (const u32 race : GetRaceList()) {
    if (tutorials && race == playerRaceId) {
      races[race]->AdjustTreasury(10000);
      continue;
    }
    const u32 capital = races[race]->GetCapitalPlanet();
    if (capital == 0) continue;
    for (const ShipType shipClass : startingShips) {
      const SHIP_DESIGN& design = shipDesigns[ShipDesignIndex(int(race), shipClass, DesignBranch::Exploration)];
      CreateShip(design, capital, 0, 0, 0, 0, DesignBranch::Exploration, 0, 0, TargetKind::None, nullptr);
    }
  }
}
