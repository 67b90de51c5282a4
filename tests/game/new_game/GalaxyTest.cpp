#include <gmock/gmock.h>

#include <set>

#include "galaxy/GalaxyGrid.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "support/GameFixture.h"

namespace {

class Galaxy : public GameFixture {};

class GalaxyOfSize : public GameFixture, public testing::WithParamInterface<u32> {};

TEST_P(GalaxyOfSize, StarsPlanetsAndHomesFitTogether) {
  StartNewGalaxy({.races = 11, .seed = 3, .starsIdx = GetParam(), .scenario = 1});
  std::set<int> cells;
  for (u32 id = 1; id <= game->starCount; ++id) {
    const STAR_DEF& star = gameState.stars[id - 1];
    EXPECT_TRUE(cells.insert(GetCellIndex(star.sector, star.subSector)).second) << "two stars in one cell";
    EXPECT_EQ(quorvex_helpers::GetSystemInSubSector(star.sector, star.subSector), id);
    EXPECT_TRUE(star.starType < StarType::BlackHole || star.planetCount == 0);
    for (u32 k = 0; k < 9; ++k) {
      const PLANET_DEF* planet = FindPlanet(star.planetIds[k]);
      ASSERT_EQ(planet != nullptr, k < star.planetCount);
      EXPECT_TRUE(!planet || (planet->starId == id && planet->orbit == k + 1));
    }
  }
  for (int race = 0; race < raceSlots; ++race) {
    const u32 capital = game->races[race]->GetCapitalPlanet();
    ASSERT_TRUE(FindPlanet(capital)) << "race " << race;
    EXPECT_TRUE(IsHomeworld(capital));
    EXPECT_EQ(FindPlanet(capital)->owner, race);
    const Deposit deposit = FindPlanet(capital)->deposit;
    EXPECT_FALSE(IsMineral(deposit) || deposit == Deposit::LifeForms) << "a capital can't use them";
  }
}
INSTANTIATE_TEST_SUITE_P(AllSizes, GalaxyOfSize, testing::Range(0u, 5u));

TEST_F(Galaxy, GasGiantsHaveARingAndNothingElse) {
  StartNewGalaxy();
  int giants = 0;
  for (u32 id = 1; id <= game->planetCount; ++id) {
    const PLANET_DEF& planet = planetTable[id - 1];
    if (planet.climate != Climate::GasGiant || planet.owner >= 0 || planet.starId == gameState.solarHomeSystem)
      continue;
    ++giants;
    EXPECT_GT(planet.ringKind, 0u);
    EXPECT_EQ(planet.mineralRichness + planet.maxPopulation + planet.pollution, 0u);
  }
  EXPECT_GT(giants, 0);
}

TEST_F(Galaxy, MoreAnomaliesThanStarsAreNotWaitedFor) {
  StartNewGalaxy({.races = 2, .starsIdx = 0, .blackHoles = 500});
  EXPECT_EQ(game->starCount, 30u);
}

TEST_F(Galaxy, TutorialPlayersGetMoneyInsteadOfShips) {
  StartNewGalaxy({.races = 3});
  const i32 usual = Player().treasury;
  StartNewGalaxy({.races = 3, .tutorials = true});
  EXPECT_NEAR(Player().treasury - usual, 10000, 50);  // and ships would have cost their upkeep
  int ships[raceSlots] = {};
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF& object = objectTable[id - 1];
    if (object.order != ShipAction::Free && IsShipClass(object.shipType)) ++ships[object.owner];
  }
  EXPECT_EQ(ships[game->playerRaceId], 0);
  EXPECT_EQ(ships[game->raceIdList[0]], 3);
}

TEST_F(Galaxy, PlanetsStandAtTheirOrbits) {
  game->starCount = game->planetCount = 1;
  gameState.gameVariation = 7;  // star 1 uses the first pattern
  gameState.stars[0].sector = gameState.stars[0].subSector = 1;
  planetTable[0].starId = planetTable[0].orbit = planetTable[0].size = 1;
  EXPECT_EQ(GetPlanetPosition(1, 1, false), (Vector2{468, 311}));
  EXPECT_EQ(GetPlanetPosition(1, 1, true), (Vector2{480, 323}));
  EXPECT_NEAR(GetPlanetPosition(1, 2, false).x, 393.33, 0.01);
  EXPECT_NEAR(GetStarMapPosition(1).x, 415, 0.01);
  EXPECT_NEAR(GetStarMapPosition(1).y, 212.5, 0.01);
}

TEST_F(Galaxy, UnnamedPlanetsAreCalledByTheirStar) {
  game->starCount = game->planetCount = 1;
  std::snprintf(gameState.stars[0].name, 64, "Vega");
  planetTable[0].starId = 1;
  planetTable[0].orbit = 4;
  EXPECT_EQ(quorvex_helpers::GetPlanetName(1), "Vega IV");
  EXPECT_EQ(quorvex_helpers::GetPlanetName(2), "");
}

}  // namespace
