// Figures of planets, stars, governments and the galaxy's layout. Look-ups outside a table answer 0.
#pragma once

#include <span>

#include "data/RecordTable.h"
#include "data/Records.h"
#include "data/codes/RaceTraits.h"
#include "data/codes/Technology.h"

// --- Living on a planet. Percent by the race's home climate and the planet's; home climates without a row of their own
// count as Terran.

i32 GetHabitabilityPercent(Climate homeClimate, Climate climate);
i32 GetWorkforceLimitPercent(Climate homeClimate, Climate climate);   // also of growth
Climate GetTerraformedClimate(Climate homeClimate, Climate climate);  // the climate that terraforming leads to

// Upkeep of a population away from its home type, by the planet's type.
extern const FigureList<u32, 9, Climate> PlanetTypeUpkeepPercent;

extern const FigureGrid<i32, 3, 7, Government, GovernmentEffect> GovernmentTypeModifiers;

// --- Places

// By planet size 1 to 4. Pixels, 16 a galaxy unit; the offset is in galaxy units.
struct PlanetSizeRecord {
  u32 width, height, offsetX, offsetY;
};
extern RecordTable<const PlanetSizeRecord> planetSizeTable;

struct OrbitOffset {
  i32 x, y;
};
// OrbitOffsetTable[orbit][variant]: orbits 1 to 9, variants 0 to 7, from the sub-sector's top left corner.
extern RecordTable<const RecordTable<const OrbitOffset>> OrbitOffsetTable;

// --- The galaxy

extern const FigureGrid<u32, 5, 2> galaxySizeTable;     // stars a sector by qtyStarsIdx: least, most
extern const FigureGrid<u32, 7, 3> galaxyAnomalyTable;  // by qtyAnomaliesIdx: black holes, neutron stars, others
extern const FigureGrid<u32, 8, 9, StarType, Climate>
    climateAllowanceTable;                                   // percent, by star type 1 to 7 and climate
extern const FigureGrid<u32, 6, raceSlots> homeSectorTable;  // six arrangements of the races' home sectors

// Chance of a star in percent, by sector 1 to 6 and sub-sector 1 to 100.
u32 GetStarDensityPercent(u32 sector, u32 subSector);

// The planets of the humans' home system, by orbit 1 to 9. The fields are those of PLANET_DEF.
struct FixedPlanet {
  const char* name;
  u32 size, displayScale;
  f32 axialTilt;
  u32 climateFlagA;
  i32 climateFlagB;
  u32 ringKind;
  f32 ringAngles[3];
  u32 moonCount, moonKind[3], moonSize[3];
  Climate climate;
  u32 mineralRichness;
};
extern RecordTable<const FixedPlanet> fixedPlanets;

// Special planets are drawn from three lists of finds, each with a chance in percent.
struct SpecialPlanetList {
  u32 percent;
  std::span<const u32> finds;
};
extern const std::span<const SpecialPlanetList> specialPlanetLists;
std::span<const Site> GetSpecialPlanetCategories(Find find);  // the kinds of site that fit a find

// The technology that a find 16 to 46 brings; field and technology 0 for the others.
Technology GetFindTechnology(Find find);
