// Figures of planets, stars and the galaxy's layout.
#include "data/Worlds.h"

namespace {

// Rows: the race's home climate. Columns: the planet's climate. Row 0 stands for whatever is no climate to live in.
using ClimateGrid = FigureGrid<u32, 9, 9, Climate, Climate>;

constexpr ClimateGrid habitability = {{
    {0, 75, 25, 0, 0, 0, 25, 0, 25},
    {0, 75, 25, 0, 0, 0, 25, 0, 25},
    {0, 50, 75, 0, 0, 0, 25, 0, 0},
    {0, 25, 25, 75, 25, 25, 25, 25, 25},
    {0, 25, 25, 25, 75, 25, 25, 25, 25},
    {0, 25, 25, 25, 25, 75, 25, 25, 25},
    {0, 50, 25, 0, 0, 0, 75, 0, 0},
    {0, 25, 25, 25, 25, 25, 25, 75, 25},
    {0, 50, 25, 0, 0, 0, 0, 0, 75},
}};

constexpr ClimateGrid workforceLimit = {{
    {0, 100, 75, 0, 0, 0, 50, 0, 50},
    {0, 100, 75, 0, 0, 0, 50, 0, 50},
    {0, 100, 100, 0, 0, 0, 75, 0, 0},
    {0, 100, 100, 100, 100, 100, 100, 100, 100},
    {0, 100, 100, 100, 100, 100, 100, 100, 100},
    {0, 100, 100, 100, 100, 100, 100, 100, 100},
    {0, 100, 75, 0, 0, 0, 100, 0, 0},
    {0, 100, 100, 100, 100, 100, 100, 100, 100},
    {0, 100, 75, 0, 0, 0, 0, 0, 100},
}};

constexpr ClimateGrid terraformed = {{
    {0, 1, 1, 4, 8, 5, 1, 4, 1},
    {0, 1, 1, 4, 8, 5, 1, 4, 1},
    {0, 2, 2, 4, 8, 5, 2, 4, 2},
    {0, 4, 4, 3, 3, 5, 4, 4, 4},
    {0, 4, 4, 4, 4, 5, 4, 4, 4},
    {0, 4, 4, 4, 5, 5, 4, 4, 4},
    {0, 6, 6, 4, 8, 5, 6, 4, 6},
    {0, 4, 4, 4, 7, 5, 4, 7, 4},
    {0, 8, 8, 4, 8, 5, 8, 4, 8},
}};

Climate HomeRow(Climate homeClimate) {
  return IsClimate(homeClimate) ? homeClimate : Climate::GasGiant;
}

constexpr PlanetSizeRecord planetSizes[] = {
    {}, {384, 384, 20, 5}, {416, 416, 19, 4}, {448, 448, 18, 3}, {480, 480, 17, 2},
};

constexpr OrbitOffset orbits[10][8] = {
    {},
    {{448, 306}, {704, 306}, {448, 306}, {704, 306}, {448, 306}, {704, 306}, {448, 306}, {704, 306}},
    {{512, 238}, {640, 238}, {640, 374}, {512, 374}, {640, 238}, {640, 374}, {512, 374}, {512, 238}},
    {{768, 374}, {384, 374}, {768, 238}, {768, 238}, {768, 374}, {384, 238}, {768, 238}, {384, 374}},
    {{896, 272}, {896, 340}, {576, 442}, {256, 340}, {256, 272}, {576, 170}, {896, 340}, {576, 442}},
    {{320, 170}, {832, 170}, {832, 442}, {320, 170}, {320, 442}, {832, 442}, {832, 170}, {832, 442}},
    {{512, 510}, {192, 408}, {192, 204}, {640, 102}, {960, 204}, {960, 204}, {192, 408}, {192, 204}},
    {{832, 102}, {832, 510}, {640, 544}, {320, 510}, {320, 102}, {512, 68}, {832, 510}, {320, 510}},
    {{640, 34}, {1024, 136}, {1024, 476}, {512, 578}, {128, 476}, {128, 136}, {1024, 136}, {1024, 476}},
    {{192, 544}, {192, 68}, {960, 68}, {960, 544}, {960, 544}, {192, 544}, {192, 68}, {960, 68}},
};

constexpr RecordTable<const OrbitOffset> orbitRows[] = {
    RecordTable<const OrbitOffset>(orbits[0]), RecordTable<const OrbitOffset>(orbits[1]),
    RecordTable<const OrbitOffset>(orbits[2]), RecordTable<const OrbitOffset>(orbits[3]),
    RecordTable<const OrbitOffset>(orbits[4]), RecordTable<const OrbitOffset>(orbits[5]),
    RecordTable<const OrbitOffset>(orbits[6]), RecordTable<const OrbitOffset>(orbits[7]),
    RecordTable<const OrbitOffset>(orbits[8]), RecordTable<const OrbitOffset>(orbits[9])};

// Percent by sector and sub-sector, ten of them a line.
// clang-format off
constexpr u8 starDensity[6][100] = {
  {
    0, 0, 0, 0, 0, 25, 25, 25, 25, 25,
    0, 0, 0, 25, 25, 25, 25, 50, 50, 50,
    0, 0, 25, 25, 25, 50, 50, 50, 50, 50,
    0, 25, 25, 25, 50, 50, 50, 50, 50, 10,
    25, 25, 25, 50, 50, 50, 50, 50, 50, 50,
    25, 25, 50, 50, 50, 50, 50, 50, 75, 75,
    25, 50, 50, 50, 50, 50, 50, 75, 75, 75,
    25, 50, 50, 50, 50, 50, 75, 75, 75, 75,
    25, 50, 50, 50, 50, 50, 75, 75, 75, 75,
    25, 50, 50, 50, 50, 75, 0, 75, 75, 75,
  },
  {
    10, 50, 50, 50, 50, 50, 50, 50, 50, 25,
    50, 50, 50, 50, 50, 50, 50, 50, 50, 50,
    50, 50, 50, 50, 50, 50, 50, 50, 50, 50,
    50, 50, 50, 50, 75, 75, 50, 50, 50, 10,
    75, 75, 75, 75, 75, 75, 75, 75, 75, 75,
    10, 75, 75, 75, 75, 75, 75, 75, 75, 75,
    75, 75, 75, 75, 75, 75, 75, 75, 75, 75,
    75, 75, 80, 80, 80, 80, 80, 80, 75, 75,
    75, 80, 80, 80, 80, 80, 80, 80, 80, 75,
    80, 80, 80, 80, 80, 80, 80, 80, 80, 80,
  },
  {
    10, 25, 25, 25, 25, 0, 0, 0, 0, 0,
    50, 50, 50, 25, 25, 25, 25, 0, 0, 0,
    50, 50, 50, 50, 50, 25, 25, 25, 0, 0,
    50, 50, 50, 50, 50, 50, 25, 25, 25, 0,
    50, 50, 50, 50, 50, 50, 50, 25, 25, 25,
    10, 75, 50, 50, 50, 50, 50, 50, 25, 25,
    75, 75, 75, 50, 50, 50, 50, 50, 50, 25,
    75, 75, 75, 75, 50, 50, 50, 50, 50, 25,
    75, 75, 75, 75, 50, 50, 50, 50, 50, 25,
    75, 75, 75, 75, 75, 50, 50, 0, 50, 25,
  },
  {
    25, 50, 0, 50, 50, 75, 75, 75, 75, 75,
    25, 50, 50, 50, 50, 50, 75, 75, 75, 75,
    25, 50, 50, 50, 50, 50, 75, 75, 75, 75,
    25, 50, 50, 50, 50, 50, 50, 75, 75, 10,
    25, 25, 50, 50, 50, 50, 50, 50, 75, 75,
    25, 25, 25, 50, 50, 50, 50, 50, 50, 50,
    0, 25, 25, 25, 50, 50, 50, 50, 50, 50,
    0, 0, 25, 25, 25, 50, 50, 50, 50, 50,
    0, 0, 0, 25, 25, 25, 25, 50, 50, 10,
    0, 0, 0, 0, 0, 25, 25, 25, 25, 25,
  },
  {
    80, 80, 80, 80, 80, 80, 80, 80, 80, 80,
    75, 80, 80, 80, 80, 80, 80, 80, 80, 75,
    75, 75, 80, 80, 80, 80, 80, 80, 75, 75,
    75, 75, 75, 75, 75, 75, 75, 75, 75, 75,
    75, 75, 75, 75, 75, 75, 75, 75, 75, 75,
    10, 75, 75, 75, 75, 75, 75, 75, 75, 75,
    50, 50, 50, 50, 75, 75, 50, 50, 50, 50,
    50, 50, 50, 50, 50, 50, 50, 50, 50, 50,
    50, 50, 50, 50, 50, 50, 50, 50, 50, 10,
    25, 50, 50, 50, 50, 50, 50, 50, 50, 25,
  },
  {
    75, 75, 75, 0, 75, 50, 50, 50, 50, 25,
    75, 75, 75, 75, 50, 50, 50, 50, 50, 25,
    75, 75, 75, 75, 50, 50, 50, 50, 50, 25,
    75, 75, 75, 50, 50, 50, 50, 50, 50, 25,
    75, 75, 50, 50, 50, 50, 50, 50, 25, 25,
    10, 50, 50, 50, 50, 50, 50, 25, 25, 25,
    50, 50, 50, 50, 50, 50, 25, 25, 25, 0,
    50, 50, 50, 50, 50, 25, 25, 25, 0, 0,
    50, 50, 50, 25, 25, 25, 25, 0, 0, 0,
    25, 25, 25, 25, 25, 0, 0, 0, 0, 0,
  },
};
// clang-format on

constexpr FixedPlanet solarPlanets[] = {
    {},
    {"Mercury", 1, 105, 0.0006f, 0, -1, 0, {0.0f, 0.0f, 0.0f}, 0, {0, 0, 0}, {0, 0, 0}, Climate::Barren, 2},
    {"Venus", 2, 100, 3.0960f, 1, -1, 0, {0.0f, 0.0f, 0.0f}, 0, {0, 0, 0}, {0, 0, 0}, Climate::Volcanic, 2},
    {"Earth", 2, 100, 0.4091f, 1, 0, 0, {0.0f, 0.0f, 0.0f}, 1, {6, 0, 0}, {2, 0, 0}, Climate::Terran, 2},
    {"Mars", 2, 95, 0.4396f, 0, -1, 0, {0.0f, 0.0f, 0.0f}, 0, {0, 0, 0}, {0, 0, 0}, Climate::Desert, 1},
    {"Jupiter", 4, 105, 0.0546f, 1, -1, 0, {0.0f, 0.0f, 0.0f}, 3, {0, 3, 2}, {0, 1, 2}, Climate::GasGiant, 0},
    {"Saturn", 4, 95, 0.4665f, 1, -1, 3, {0.785398f, 1.134464f, 0.0f}, 3, {0, 3, 4}, {2, 0, 1}, Climate::GasGiant, 0},
    {"Uranus", 3, 95, 1.7065f, 1, -1, 0, {0.0f, 0.0f, 0.0f}, 0, {0, 0, 0}, {0, 0, 0}, Climate::GasGiant, 0},
    {"Neptune", 3, 95, 0.4943f, 1, -1, 0, {0.0f, 0.0f, 0.0f}, 0, {0, 0, 0}, {0, 0, 0}, Climate::GasGiant, 0},
    {"Pluto", 1, 95, 2.1387f, 1, -1, 0, {0.0f, 0.0f, 0.0f}, 0, {0, 0, 0}, {0, 0, 0}, Climate::Arctic, 1},
};

constexpr u32 knowledgeFinds[] = {1, 2, 3, 4, 5, 6, 7};
constexpr u32 technologyFinds[] = {16, 17, 18, 22, 23, 24, 25, 26, 27, 28, 29, 30, 31, 32,
                                   33, 34, 35, 36, 37, 38, 39, 40, 41, 43, 44, 45, 46};
constexpr u32 otherFinds[] = {8, 9, 10, 11, 12, 13, 14, 15};
constexpr SpecialPlanetList specialLists[] = {{20, knowledgeFinds}, {30, technologyFinds}, {50, otherFinds}};

// The kinds of site that fit the finds first to last.
struct SiteKinds {
  u32 first, last, count;
  Site kinds[3];
};
constexpr SiteKinds siteKinds[] = {
    {1, 14, 3, {Site::Ruins, Site::ExtinctCivilization, Site::AncientCities}},
    {22, 28, 3, {Site::Ruins, Site::ExtinctCivilization, Site::AncientCities}},
    {15, 15, 2, {Site::PiratesBooty, Site::RaidersBooty}},
    {16, 21, 2, {Site::Debris, Site::AlienShips}},
    {29, 34, 1, {Site::AlienLab}},
    {35, 44, 2, {Site::RobotFactory, Site::WonderMachines}},
};
constexpr Site otherSiteKinds[] = {Site::AlienBase, Site::WeaponsCache};

constexpr Technology findTechnologies[] = {Tech::FusionPowerGenerator,
                                           Tech::OrganicPowerGenerator,
                                           Tech::HydrogenPowerGenerator,
                                           Tech::JumpEngines,
                                           Tech::WarpDisruptors,
                                           Tech::TractorBeam,
                                           Tech::CombatSuit,
                                           Tech::Shields,
                                           Tech::PersonalShields,
                                           Tech::StealthDevice,
                                           Tech::CloakingDevice,
                                           Tech::UniversalTranslator,
                                           Tech::InterstellarBroadcasting,
                                           Tech::AgingReversal,
                                           Tech::AdvancedCloning,
                                           Tech::AntiToxins,
                                           Tech::BioToxins,
                                           Tech::AdvancedWasteDisposal,
                                           Tech::Terraforming,
                                           Tech::Transporters,
                                           Tech::EnergyCondensators,
                                           Tech::IntelligentDrones,
                                           Tech::Androids,
                                           Tech::AutoRepairBots,
                                           Tech::AsteroidMining,
                                           Tech::Replicators,
                                           Tech::ChangelingSuits,
                                           Tech::CombatMech,
                                           Tech::ArmoredPersonnelCarrier,
                                           TechnologyOf(WeaponTech::AntimatterTorpedoes),
                                           TechnologyOf(WeaponTech::NeutronBomb)};

}  // namespace

i32 GetHabitabilityPercent(Climate homeClimate, Climate climate) {
  return i32(habitability[HomeRow(homeClimate)][climate]);
}
i32 GetWorkforceLimitPercent(Climate homeClimate, Climate climate) {
  return i32(workforceLimit[HomeRow(homeClimate)][climate]);
}
Climate GetTerraformedClimate(Climate homeClimate, Climate climate) {
  return Climate(terraformed[HomeRow(homeClimate)][climate]);
}

const FigureList<u32, 9, Climate> PlanetTypeUpkeepPercent = {{0, 100, 100, 100, 125, 125, 100, 125, 125}};

const FigureGrid<i32, 3, 7, Government, GovernmentEffect> GovernmentTypeModifiers = {{
    {0, 0, 0, 0, 0, -20, -20},     // Totalitarian
    {10, 10, 20, 10, 0, 0, 0},     // Representative
    {0, 0, 10, 20, 20, -10, -10},  // Unification
}};

RecordTable<const PlanetSizeRecord> planetSizeTable(planetSizes);
RecordTable<const RecordTable<const OrbitOffset>> OrbitOffsetTable(orbitRows);

const FigureGrid<u32, 5, 2> galaxySizeTable = {{{30, 30}, {10, 12}, {15, 18}, {23, 26}, {32, 35}}};
const FigureGrid<u32, 7, 3> galaxyAnomalyTable = {
    {{0, 0, 0}, {1, 1, 0}, {2, 2, 0}, {3, 3, 0}, {4, 4, 0}, {5, 5, 0}, {6, 6, 0}}};

const FigureGrid<u32, 8, 9, StarType, Climate> climateAllowanceTable = {{
    {},
    {100, 10, 10, 100, 100, 100, 10, 100, 10},
    {100, 25, 25, 100, 100, 100, 25, 100, 25},
    {100, 50, 50, 100, 100, 100, 50, 100, 50},
    {100, 75, 75, 75, 100, 100, 75, 100, 75},
    {100, 100, 100, 50, 100, 100, 100, 100, 100},
    {100, 75, 75, 25, 100, 100, 100, 50, 75},
    {100, 50, 50, 10, 100, 100, 100, 25, 25},
}};

const FigureGrid<u32, 6, raceSlots> homeSectorTable = {{
    {1, 1, 2, 2, 3, 3, 4, 4, 5, 5, 6},
    {1, 1, 2, 2, 3, 3, 4, 4, 5, 6, 6},
    {1, 1, 2, 2, 3, 3, 4, 5, 5, 6, 6},
    {1, 1, 2, 2, 3, 4, 4, 5, 5, 6, 6},
    {1, 1, 2, 3, 3, 4, 4, 5, 5, 6, 6},
    {1, 2, 2, 3, 3, 4, 4, 5, 5, 6, 6},
}};

u32 GetStarDensityPercent(u32 sector, u32 subSector) {
  if (sector < 1 || sector > 6 || subSector < 1 || subSector > 100) return 0;
  return starDensity[sector - 1][subSector - 1];
}

RecordTable<const FixedPlanet> fixedPlanets(solarPlanets);

const std::span<const SpecialPlanetList> specialPlanetLists = specialLists;

std::span<const Site> GetSpecialPlanetCategories(Find find) {
  for (const SiteKinds& site : siteKinds) {
    if (ToNumber(find) >= site.first && ToNumber(find) <= site.last) return {site.kinds, site.count};
  }
  return otherSiteKinds;
}

Technology GetFindTechnology(Find find) {
  const u32 index = ToNumber(find) - ToNumber(Find::FirstTechnology);
  return find >= Find::FirstTechnology && index < std::size(findTechnologies) ? findTechnologies[index] : Technology{};
}
