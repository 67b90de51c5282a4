#include "screens/common/PlanetTexts.h"

#include "data/codes/Technology.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "fleet/task_forces/PlanetActions.h"
#include "galaxy/Reports.h"
#include "support/GameFixture.h"

using PlanetTexts = GameFixture;

TEST_F(PlanetTexts, ASiteTellsWhoHasDugThere) {
  const std::string ruins = listArtifactSurveyNames[Site::Ruins];
  const struct {
    Site site;
    Find find;
    u32 phases;  // of another race's dig
    std::string text;
  } cases[] = {{Site::Ruins, Find::GalacticCenters, 0, ruins},
               {Site::Ruins, Find::None, 0, ruins + " We have dug here already."},
               {Site::Ruins, Find::None, 3, ruins + " We have dug here already."},
               {Site::Ruins, Find::None, phasesOfComputerRaces, ruins + " Others have dug here already."},
               {Site::None, Find::None, 0, listArtifactSurveyNames[Site::None]}};
  for (const auto& test : cases) {
    PLANET_DEF planet{};
    planet.specialCategory = test.site;
    planet.specialId = test.find;
    planet.specialSurveyProgress[1] = test.phases;
    EXPECT_EQ(DescribeSite(planet), test.text);
  }
}

TEST_F(PlanetTexts, SoilIsFertileWhereCropsGrowWithoutAFarm) {
  StartNewGalaxy({.races = 2});
  const u32 planetId = Player().GetCapitalPlanet();
  PLANET_DEF& planet = *FindPlanet(planetId);
  planet.facilityLevel[Facility::Farming] = 0;
  planet.pollution = 0;
  for (const Climate home : {Climate::Terran, Climate::Oceanic, Climate::Toxic}) {
    raceDefinitions[humanRace].planetType = home;
    for (const Climate climate : allClimates) {
      planet.climate = climate;
      const bool grows = Player().GetFarmingEfficiency(planetId) > 0;
      EXPECT_EQ(DescribeSoil(Player(), planet) == std::string("Fertile soil"), grows)
          << ToNumber(home) << ToNumber(climate);
    }
  }
}

TEST_F(PlanetTexts, ACapacityTellsWhetherItNeedsTerraforming) {
  StartNewGalaxy({.races = 2});
  constexpr int desertRace = 1;
  const u32 planetId = FindStar(FindPlanet(Player().GetCapitalPlanet())->starId)->planetIds[0];
  PLANET_DEF& planet = *FindPlanet(planetId);
  const struct {
    Climate climate;
    int people;
    u32 population;
    bool isKnown, isTold;
  } cases[] = {{Climate::Desert, -1, 0, false, false},
               {Climate::Desert, -1, 0, true, true},
               {Climate::Terran, -1, 0, true, false},
               {Climate::Terran, desertRace, 100, true, false},
               {Climate::Oceanic, desertRace, 100, true, false},
               {Climate::Oceanic, humanRace, 100, false, false},
               {Climate::Toxic, -1, 0, true, false},
               {Climate::Desert, humanRace, 1000000, true, false},
               {Climate::Barren, -1, 0, true, true},
               {Climate::Volcanic, -1, 0, true, true}};
  for (const bool isRaided : {false, true}) {
    if (isRaided) GetModifierRegistry().AddPopulationGrowthReport("Raiders", -100, planetId);
    for (const auto& test : cases) {
      Player().SetTechLevelForQuest(Tech::Terraforming.field, Tech::Terraforming.tech, test.isKnown, true);
      planet.climate = test.climate;
      planet.owner = planet.populationRace = test.people;
      planet.population = test.population;
      planet.maxPopulation = 1000000;
      EXPECT_EQ(IsCapacityOfTerraforming(Player(), planetId), test.isTold)
          << ToNumber(test.climate) << test.people << isRaided;
      if (test.isTold) {
        EXPECT_EQ(GetCapacityInTheEnd(Player(), planetId), planet.maxPopulation);
      }
    }
  }
}
