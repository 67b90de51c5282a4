// Each turn a colony does 2.5 work on every building, and as much on ships.
#include "data/designs/DesignTables.h"
#include "race/RaceFixture.h"
#include "race/building/Accidents.h"
#include "race/building/BuildingPrices.h"
#include "race/building/ColonyBuilding.h"
#include "race/building/Purchases.h"
#include "race/building/ShipQueueSlot.h"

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
  Build(colony, Facility::Entertainment, 0);
  Planet(colony).facilityBuildState[Facility::Entertainment] =
      BuildState::Building;  // 100 credits, 10 work; Totalitarian governments pay 80 %
  EXPECT_EQ(Player().GetTotalExpenses(), 80);
  EXPECT_EQ(CostOfTurn(), 80);
  EXPECT_EQ(Player().GetTotalExpenses(), 0);
  for (int turn = 2; turn < 4; ++turn) EXPECT_EQ(CostOfTurn(), 0);
  EXPECT_EQ(Planet(colony).facilityLevel[Facility::Entertainment], 0u);
  Player().ProcessColonyTurn();
  EXPECT_EQ(Planet(colony).facilityLevel[Facility::Entertainment], 1u);
  EXPECT_EQ(Planet(colony).facilityIntegrity[Facility::Entertainment], 100);
  EXPECT_EQ(Planet(colony).facilityBuildState[Facility::Entertainment], BuildState::Idle);
}

TEST_F(Construction, FinishingAtOnceCostsMoreTheHigherTheLevel) {
  Planet(colony).facilityBuildProgress[Facility::Trade] = 50;  // of 150 for the Trade Center, which costs 1500
  raceDefinitions[player].governmentType = Government::Representative;
  EXPECT_EQ(GetBuildingProgress(colony, Facility::Trade), 1000);
  EXPECT_EQ(GetBuildingNextLevelFigure(colony, Facility::Trade), 5000);
  Planet(colony).facilityBuildState[Facility::Trade] = BuildState::Rushed;
  EXPECT_EQ(CostOfTurn(), 4000);
  EXPECT_EQ(Planet(colony).facilityLevel[Facility::Trade], 2u);
}

TEST_F(Construction, HasteEndsInAnAccidentNowAndThen) {
  for (int attempt = 0; !IsBuildingDamaged(colony, Facility::Trade); ++attempt) {
    ASSERT_LT(attempt, 500);
    Build(colony, Facility::Trade, 1);
    Planet(colony).facilityBuildState[Facility::Trade] = BuildState::Rushed;
    gameState.turn = lastAccidentTurn + 10;
    Player().BuildFacility(colony, Facility::Trade, 1);
  }
}

TEST_F(Construction, DamageIsRepairedBeforeAnythingIsBuilt) {
  Planet(colony).facilityIntegrity[Facility::Trade] = 50;
  Planet(colony).facilityBuildState[Facility::Trade] = BuildState::Building;
  EXPECT_EQ(CostOfTurn(), 0);
  EXPECT_EQ(Planet(colony).facilityBuildProgress[Facility::Trade], 0);
  Planet(colony).facilityBuildState[Facility::Trade] = BuildState::RushedRepair;
  EXPECT_EQ(CostOfTurn(), 160);  // half of 80 credits, four times
  EXPECT_EQ(Planet(colony).facilityIntegrity[Facility::Trade], 100);
  EXPECT_EQ(Planet(colony).facilityBuildState[Facility::Trade], BuildState::Idle);
}

TEST_F(Construction, ARepairOrderWithoutDamageBuildsNothing) {
  for (const BuildState state : {BuildState::Repairing, BuildState::RushedRepair}) {
    Planet(colony).facilityBuildState[Facility::Trade] = state;
    EXPECT_EQ(CostOfTurn(), 0);
    EXPECT_EQ(Planet(colony).facilityLevel[Facility::Trade], 1u);
    EXPECT_EQ(Planet(colony).facilityBuildState[Facility::Trade], BuildState::Idle);
  }
}

TEST_F(Construction, AtTheTopNothingFollows) {
  Build(colony, Facility::Trade, 4);
  Planet(colony).facilityBuildState[Facility::Trade] = BuildState::Building;
  EXPECT_EQ(CostOfTurn(), 0);
  EXPECT_EQ(Planet(colony).facilityLevel[Facility::Trade], 4u);
}

TEST_F(Construction, OneShipOfAQueueIsFinishedInATurn) {
  SHIP_DESIGN& design = shipDesigns[player * 16 + 1];
  design.cost = 100;
  design.industry = 2;
  Planet(colony).shipQueueActive[ShipType::Scout] = 3;
  Planet(colony).shipQueueDesign[ShipType::Scout] = 1;
  Planet(colony).shipQueueProgress[ShipType::Scout] = 10;
  EXPECT_EQ(Player().GetTotalExpenses(), 300);
  EXPECT_EQ(CostOfTurn(), 100);
  EXPECT_EQ(Planet(colony).shipQueueCount[ShipType::Scout], 1u);
  EXPECT_EQ(Planet(colony).shipQueueActive[ShipType::Scout], 2u);
}

TEST_F(Construction, AShipIsFinishedWhenTheColonySaysSo) {
  shipDesigns[player * 16].industry = 10;  // at 2.5 work a turn, of which only whole units count
  Planet(colony).shipQueueActive[ShipType::Scout] = 1;
  const int turns = GetShipQueueTurns(colony, ShipType::Scout);
  EXPECT_EQ(ShipQueueSlot(colony, ShipType::Scout).GetTurnsPerShip(), turns);
  for (int turn = 1; turn <= turns; ++turn) {
    EXPECT_EQ(Planet(colony).shipQueueCount[ShipType::Scout], 0u) << turn;
    Player().ProcessColonyTurn();
  }
  EXPECT_EQ(Planet(colony).shipQueueCount[ShipType::Scout], 1u);
}

TEST_F(Construction, ARushEndsWithItsShip) {
  Planet(colony).shipQueueActive[ShipType::Scout] = 2;
  Planet(colony).shipQueueRush[ShipType::Scout] = 1;
  Player().ProcessColonyTurn();
  EXPECT_EQ(Planet(colony).shipQueueCount[ShipType::Scout], 1u);
  EXPECT_EQ(Planet(colony).shipQueueRush[ShipType::Scout], 0);
}

TEST_F(Construction, ARushNeverPaysThePlayer) {
  SHIP_DESIGN& design = shipDesigns[player * 16];
  design.cost = 1000;
  design.industry = 100;
  Planet(colony).shipQueueActive[ShipType::Scout] = 1;
  Planet(colony).shipQueueRush[ShipType::Scout] = 1;
  Planet(colony).shipQueueProgress[ShipType::Scout] = 50;
  EXPECT_EQ(Player().GetTotalExpenses(), 500 + 2000);
  Planet(colony).shipQueueProgress[ShipType::Scout] = 500;  // the design has become cheaper since
  EXPECT_EQ(GetQueuedShipValue(colony, ShipType::Scout), 0);
  EXPECT_EQ(GetQueuedShipPaid(colony, ShipType::Scout), 1000);
}

TEST_F(Construction, StargatesAndDefencesNeedMoreThanTheirWork) {
  PLANET_DEF& planet = Planet(colony);
  planet.orbitalBuildState[Orbital::Starbase] = planet.orbitalBuildState[Orbital::Stargate] =
      planet.defenceBuildState[Defence::Missiles] = BuildState::Building;
  planet.orbitalBuildProgress[Orbital::Starbase] = planet.defenceBuildProgress[Defence::Missiles] = 197.5f;  // 200 work
  planet.orbitalBuildProgress[Orbital::Stargate] = 497.5f;                                                   // 500 work
  Player().ProcessColonyTurn();
  EXPECT_EQ(planet.orbitalLevel[Orbital::Starbase], 1);
  EXPECT_EQ(planet.orbitalCompleted[Orbital::Starbase], 1u);
  EXPECT_EQ(planet.orbitalLevel[Orbital::Stargate], 0);
  EXPECT_EQ(planet.defenceLevel[Defence::Missiles], 0);
  Player().ProcessColonyTurn();
  EXPECT_EQ(planet.orbitalLevel[Orbital::Stargate], 1);
  EXPECT_EQ(planet.defenceLevel[Defence::Missiles], 1);
}

TEST_F(Construction, BarracksTrainUpToTheirLimit) {
  PLANET_DEF& planet = Planet(colony);
  planet.defenceLevel[Defence::Barracks] = 1;
  for (const auto& [ability, times] : {std::pair(Ability::None, 1u), std::pair(Ability::Warrior, 2u)}) {
    raceDefinitions[player].specialAbilities[0] = ability;
    planet.troops[player] = 0;
    Player().ProcessColonyTurn();
    EXPECT_GE(planet.troops[player], times * 1000);
    EXPECT_LE(planet.troops[player], times * 1500);
    planet.troops[player] = times * 500000 - 1;
    Player().ProcessColonyTurn();
    const u32 most = planet.troops[player];
    EXPECT_GE(most, times * 500000);
    Player().ProcessColonyTurn();
    EXPECT_EQ(planet.troops[player], most);
  }
}

TEST_F(Construction, TheGovernorSpendsOnlyItsShare) {
  Player().treasury = 2000000000;
  gameState.treasuryAllocation = 50;
  Planet(colony).automation = ColonyPlan::Industrial;
  Player().ProcessColonyTurn();
  EXPECT_GT(Player().developmentBudget, 0);  // no overflow above 42.9 million
  EXPECT_EQ(Planet(colony).facilityBuildState[Facility::Industry], BuildState::Building);
  EXPECT_EQ(Planet(colony).defenceBuildState[Defence::Barracks], BuildState::Building);
}

TEST_F(Construction, TheGovernorOrdersOnlyWhatIsTicked) {
  constexpr u8 GovernorOptions::*boxes[] = {&GovernorOptions::buildBarracks,    &GovernorOptions::buildMissileDefense,
                                            &GovernorOptions::buildBeamDefense, &GovernorOptions::buildStarbase,
                                            &GovernorOptions::buildShipyards,   &GovernorOptions::buildStargate};
  PLANET_DEF& planet = Planet(colony);
  planet.automation = ColonyPlan::Industrial;
  Player().knowsPlanetaryBeamDefense = Player().knowsStargates = 1;
  const BuildState* const works[] = {
      &planet.defenceBuildState[Defence::Barracks],  &planet.defenceBuildState[Defence::Missiles],
      &planet.defenceBuildState[Defence::Beams],     &planet.orbitalBuildState[Orbital::Starbase],
      &planet.orbitalBuildState[Orbital::Shipyards], &planet.orbitalBuildState[Orbital::Stargate]};
  for (std::size_t ticked = 0; ticked < std::size(boxes); ++ticked) {
    gameState.governor = {0, 0, 0, 0, 0, 0, 0, 0};
    gameState.governor.*boxes[ticked] = 1;
    planet.defenceBuildState = {};
    planet.orbitalBuildState = {};
    Player().BuyDefences(1000000, 0);
    Player().BuyOrbitals(1000000, 0);
    for (std::size_t work = 0; work < std::size(works); ++work)
      EXPECT_EQ(*works[work] == BuildState::Building, work == ticked) << ticked << work;
  }
}

TEST_F(Construction, ARaceBuildsOneCapitalAtATime) {
  Planet(colony).automation = ColonyPlan::Generic;
  Build(colony, Facility::Farming, 3);  // the plan's first kind goes before
  Planet(freePlanet) = Planet(colony);
  Player().AddColony(freePlanet);
  Player().treasury = 1000000;
  gameState.treasuryAllocation = 100;
  Player().ProcessColonyTurn();
  ASSERT_NE(IsBecomingCapital(Planet(colony)), IsBecomingCapital(Planet(freePlanet)));
  const u32 first = IsBecomingCapital(Planet(colony)) ? colony : freePlanet, second = colony + freePlanet - first;

  const i32 before = Player().treasury;
  ASSERT_TRUE(ColonyBuilding(second, Building::Settlement).Start());
  EXPECT_FALSE(IsBecomingCapital(Planet(first)));
  EXPECT_GT(Player().treasury, before) << "what wasn't built has been paid back";
  Planet(first).facilityBuildState[Facility::Settlement] = BuildState::Repairing;
  Player().CancelCapitalUpgrades();
  EXPECT_EQ(Planet(first).facilityBuildState[Facility::Settlement], BuildState::Repairing);
}

TEST_F(Construction, AToxicPlanetIsCleanedForThoseWhoSufferThere) {
  PLANET_DEF& planet = Planet(otherColony);
  planet.climate = Climate::Toxic;
  for (const auto& [home, policy] :
       {std::pair(Climate::Toxic, EcologyPolicy::Maintain), std::pair(Climate::Terran, EcologyPolicy::Clean)}) {
    raceDefinitions[computer].planetType = home;
    Computer().BuyBuildings(0, 0);
    EXPECT_EQ(planet.environmentPolicy, policy) << ToNumber(home);
  }
}

TEST_F(Construction, WhatThePlayerTerraformsTheGovernorLeavesAlone) {
  SetLevel(Tech::Terraforming.field, Tech::Terraforming.tech, player, 1);
  PLANET_DEF& planet = Planet(colony);
  planet.climate = Climate::Barren;
  planet.automation = ColonyPlan::Industrial;
  const struct {
    bool governorTerraforms;
    i32 treasury, percent;
    EcologyPolicy before, after;
  } years[] = {{false, 1000000, 50, EcologyPolicy::Terraform, EcologyPolicy::Terraform},
               {false, 1000000, 50, EcologyPolicy::Maintain, EcologyPolicy::Maintain},
               {true, 1000000, 50, EcologyPolicy::Maintain, EcologyPolicy::Terraform},
               {true, 5000, 50, EcologyPolicy::Terraform, EcologyPolicy::Maintain},  // 3000 a year are beyond his half
               {true, 1000000, 0, EcologyPolicy::Terraform, EcologyPolicy::Terraform},
               {true, -5000, 50, EcologyPolicy::Terraform, EcologyPolicy::Maintain},
               {false, 1000000, 0, EcologyPolicy::Terraform, EcologyPolicy::Terraform}};
  for (const bool governorCleans : {true, false}) {
    gameState.governor.pollutionControl = governorCleans;
    for (const auto& [governorTerraforms, treasury, percent, before, after] : years) {
      gameState.governor.terraforming = governorTerraforms;
      gameState.treasuryAllocation = percent;
      Player().treasury = treasury;
      planet.environmentPolicy = before;
      Player().ProcessColonyTurn();
      EXPECT_EQ(planet.environmentPolicy, after) << governorCleans << governorTerraforms << treasury << percent;
    }
  }
  for (const bool isColony : {false, true}) {  // he never terraforms an outpost
    planet.facilityLevel[Facility::Settlement] = isColony ? colonyLevel : outpostLevel;
    planet.environmentPolicy = EcologyPolicy::Terraform;
    EndGovernedTerraforming(Player());
    EXPECT_EQ(planet.environmentPolicy, isColony ? EcologyPolicy::Maintain : EcologyPolicy::Terraform);
  }
}
