// Each turn a colony does 2.5 work on every building, and as much on ships.
#include "RaceFixture.h"
#include "data/DesignTables.h"
#include "race/BuildingPrices.h"

using namespace quorvex_helpers;

class Construction : public RaceTest {
 protected:
  Construction() {
    gameState.treasuryAllocation = 0;
    Planet(colony).traderTraffic = 1000000;
  }

  // What a turn takes from the treasury beyond the colony's own balance.
  i32 CostOfTurn() {
    const i32 before = Player().treasury + Player().GetPlanetNetIncome(colony);
    Player().ProcessColonyTurn();
    return before - Player().treasury;
  }
};

TEST_F(Construction, AFacilityIsPaidAtTheStartAndDoneWhenItsWorkIs) {
  Build(colony, 5, 0);
  Planet(colony).facilityBuildState[5] = 1;  // 100 credits, 10 work; Totalitarian governments pay 80 %
  EXPECT_EQ(Player().GetTotalExpenses(), 80);
  EXPECT_EQ(CostOfTurn(), 80);
  EXPECT_EQ(Player().GetTotalExpenses(), 0);
  for (int turn = 2; turn < 4; ++turn) EXPECT_EQ(CostOfTurn(), 0);
  EXPECT_EQ(Planet(colony).facilityLevel[5], 0u);
  Player().ProcessColonyTurn();
  EXPECT_EQ(Planet(colony).facilityLevel[5], 1u);
  EXPECT_EQ(Planet(colony).facilityIntegrity[5], 100);
  EXPECT_EQ(Planet(colony).facilityBuildState[5], 0u);
}

TEST_F(Construction, FinishingAtOnceCostsMoreTheHigherTheLevel) {
  Planet(colony).facilityBuildProgress[0] = 50;  // of 150 for the Trade Center, which costs 1500
  raceDefinitions[player].governmentType = 1;
  EXPECT_EQ(GetBuildingProgress(colony, 0), 1000);
  EXPECT_EQ(GetBuildingNextLevelFigure(colony, 0), 5000);
  Planet(colony).facilityBuildState[0] = 2;
  EXPECT_EQ(CostOfTurn(), 4000);
  EXPECT_EQ(Planet(colony).facilityLevel[0], 2u);
}

TEST_F(Construction, DamageIsRepairedBeforeAnythingIsBuilt) {
  Planet(colony).facilityIntegrity[0] = 50;
  Planet(colony).facilityBuildState[0] = 1;
  EXPECT_EQ(CostOfTurn(), 0);
  EXPECT_EQ(Planet(colony).facilityBuildProgress[0], 0);
  Planet(colony).facilityBuildState[0] = 4;
  EXPECT_EQ(CostOfTurn(), 160);  // half of 80 credits, four times
  EXPECT_EQ(Planet(colony).facilityIntegrity[0], 100);
  EXPECT_EQ(Planet(colony).facilityBuildState[0], 0u);
}

TEST_F(Construction, ARepairOrderWithoutDamageBuildsNothing) {
  for (const u32 state : {3u, 4u}) {
    Planet(colony).facilityBuildState[0] = state;
    EXPECT_EQ(CostOfTurn(), 0);
    EXPECT_EQ(Planet(colony).facilityLevel[0], 1u);
    EXPECT_EQ(Planet(colony).facilityBuildState[0], 0u);
  }
}

TEST_F(Construction, AtTheTopNothingFollows) {
  Build(colony, 0, 4);
  Planet(colony).facilityBuildState[0] = 1;
  EXPECT_EQ(CostOfTurn(), 0);
  EXPECT_EQ(Planet(colony).facilityLevel[0], 4u);
}

TEST_F(Construction, OneShipOfAQueueIsFinishedInATurn) {
  SHIP_DESIGN& design = shipDesigns[player * 16 + 1];
  design.cost = 100;
  design.industry = 2;
  Planet(colony).shipQueueActive[0] = 3;
  Planet(colony).shipQueueDesign[0] = 1;
  Planet(colony).shipQueueProgress[0] = 10;
  EXPECT_EQ(Player().GetTotalExpenses(), 300);
  EXPECT_EQ(CostOfTurn(), 100);
  EXPECT_EQ(Planet(colony).shipQueueCount[0], 1u);
  EXPECT_EQ(Planet(colony).shipQueueActive[0], 2u);
}

TEST_F(Construction, ARushNeverPaysThePlayer) {
  SHIP_DESIGN& design = shipDesigns[player * 16];
  design.cost = 1000;
  design.industry = 100;
  Planet(colony).shipQueueActive[0] = 1;
  Planet(colony).shipQueueRush[0] = 1;
  Planet(colony).shipQueueProgress[0] = 50;
  EXPECT_EQ(Player().GetTotalExpenses(), 500 + 2000);
  Planet(colony).shipQueueProgress[0] = 500;  // the design has become cheaper since
  EXPECT_EQ(GetQueuedShipValue(colony, 0), 0);
  EXPECT_EQ(GetQueuedShipPaid(colony, 0), 1000);
}

TEST_F(Construction, StargatesAndDefencesNeedMoreThanTheirWork) {
  PLANET_DEF& planet = Planet(colony);
  planet.orbitalBuildState[0] = planet.orbitalBuildState[3] = planet.defenceBuildState[0] = 1;
  planet.orbitalBuildProgress[0] = planet.defenceBuildProgress[0] = 197.5f;  // 200 work
  planet.orbitalBuildProgress[3] = 497.5f;                                   // 500 work
  Player().ProcessColonyTurn();
  EXPECT_EQ(planet.orbitalLevel[0], 1);
  EXPECT_EQ(planet.orbitalCompleted[0], 1u);
  EXPECT_EQ(planet.orbitalLevel[2], 0);
  EXPECT_EQ(planet.defenceLevel[0], 0);
  Player().ProcessColonyTurn();
  EXPECT_EQ(planet.orbitalLevel[2], 1);
  EXPECT_EQ(planet.defenceLevel[0], 1);
}

TEST_F(Construction, BarracksTrainUpToTheirLimit) {
  PLANET_DEF& planet = Planet(colony);
  planet.defenceLevel[2] = 1;
  Player().ProcessColonyTurn();
  EXPECT_GE(planet.troops[player], 1000u);
  EXPECT_LE(planet.troops[player], 1500u);
  planet.troops[player] = 500000;
  Player().ProcessColonyTurn();
  EXPECT_EQ(planet.troops[player], 500000u);
}

TEST_F(Construction, TheGovernorSpendsOnlyItsShare) {
  Player().treasury = 2000000000;
  gameState.treasuryAllocation = 50;
  Planet(colony).automation = 4;
  Player().ProcessColonyTurn();
  EXPECT_GT(Player().developmentBudget, 0);  // no overflow above 42.9 million
  EXPECT_EQ(Planet(colony).facilityBuildState[3], 1u);
  EXPECT_EQ(Planet(colony).defenceBuildState[2], 1u);
}
