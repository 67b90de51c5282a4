#include "screens/common/PlanetTexts.h"

#include <algorithm>

#include "data/ObjectFields.h"
#include "data/Records.h"
#include "data/texts/TextTables.h"
#include "fleet/task_forces/PlanetActions.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "race/colonies/Habitability.h"

std::string DescribeSite(const PLANET_DEF& planet) {
  const std::string site = listArtifactSurveyNames[planet.specialCategory];
  if (planet.specialCategory == Site::None || planet.specialId != Find::None) return site;
  // Only computer races dig in phases, and who has been through them all was the one who took the find.
  const bool byOthers =
      std::ranges::any_of(planet.specialSurveyProgress, [](u32 progress) { return progress >= phasesOfComputerRaces; });
  return site + " " + planetMiscTitles[byOthers ? PlanetMiscText::DugByOthers : PlanetMiscText::DugByUs];
}

const char* DescribeSoil(const CRace& race, const PLANET_DEF& planet) {
  if (planet.climate == Climate::GasGiant) return planetMiscTitles[PlanetMiscText::None];
  return planetMiscTitles[IsLikeHome(planet, race.raceId) ? PlanetMiscText::FertileSoil
                                                          : PlanetMiscText::RequiresBuilding];
}

// The rules reckon with the next step of terraforming, the player with all of them.
u32 GetCapacityInTheEnd(const CRace& race, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const u32 capacity = race.GetMaxPopulation(planetId);
  if (!planet || !race.CanTerraformFurther(planetId)) return capacity;
  const Climate home = GetHomeClimate(race.Details());
  Climate climate = planet->climate;
  for (std::size_t step = 0; step < planetTypes.Size(); ++step)
    climate = GetClimateAfter(climate, *planet, race.raceId);
  return climate == home ? std::max(capacity, planet->maxPopulation) : capacity;
}

std::string DescribeCapacity(const CRace& race, u32 planetId) {
  const std::string people = quorvex_helpers::FormatNumber(1, GetCapacityInTheEnd(race, planetId) * 1000.0);
  if (!IsCapacityOfTerraforming(race, planetId)) return people;
  return people + " " + planetMiscTitles[PlanetMiscText::AfterTerraforming];
}

bool IsCapacityOfTerraforming(const CRace& race, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->climate == GetHomeClimate(race.Details())) return false;
  // Whoever can grow there fills the room of the next climate without waiting for it, even if raiders keep them from it
  // for a while.
  const bool canGrow = race.GetWorkforceLimit(planetId) > 0;
  const u32 before = canGrow ? race.GetMaxPopulation(planetId) : CountPeople(*planet, race.raceId);
  return GetCapacityInTheEnd(race, planetId) > before;
}
