// A colony's turn, figure by figure. The colony has 200000 thousand people, of whom half work: 20 percent as farmers,
// 40 as workers, 40 as scientists.
#include "data/designs/DesignTables.h"
#include "fleet/ships/CommandPoints.h"
#include "race/Arithmetic.h"
#include "race/RaceFixture.h"
#include "race/colonies/Outputs.h"
#include "race/colonies/Pollution.h"
#include "race/colonies/Population.h"
#include "race/money/Income.h"
#include "race/money/RaceMoney.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

class ColonyTurn : public RaceTest {};

TEST_F(ColonyTurn, LargePopulationsCountForLessWork) {
  EXPECT_EQ(GetEffectivePopulation(0), 0u);
  EXPECT_EQ(GetEffectivePopulation(200000), 8400u + 1163);
  EXPECT_NEAR(GetEffectivePopulation(249999), GetEffectivePopulation(250000), 300);
}

TEST_F(ColonyTurn, WorkComesFromFacilityMineralsAndWhatIsNotWasted) {
  // 100 % aptitude x 500 % facilities x 100 % minerals = 5; half of it is waste.
  EXPECT_FLOAT_EQ(Player().GetWorkerProductionRatio(colony, false).ratio, 5);
  const ProductionBreakdown work = Player().GetWorkerProductionRatio(colony, true, true);
  EXPECT_FLOAT_EQ(work.ratio, 2.5f);
  EXPECT_FLOAT_EQ(work.wasteLoss, 2.5f);
  EXPECT_FLOAT_EQ(work.facility, 1);  // the only factor that isn't average

  Planet(colony).mineralRichness = 0;
  EXPECT_FLOAT_EQ(Player().GetWorkerProductionRatio(colony).ratio, 1);  // the least there is
}

TEST_F(ColonyTurn, CleaningTakesWorkAndPollutionAway) {
  Planet(colony).environmentPolicy = EcologyPolicy::Clean;
  Planet(colony).pollution = 9999;
  EXPECT_FLOAT_EQ(Player().GetWorkerProductionRatio(colony).ratio, 1.5f);
  Planet(colony).pollution = 13000;  // 4999.5 for each unit of work and more halves it
  EXPECT_FLOAT_EQ(Player().GetWorkerProductionRatio(colony).ratio, 1.25f);
  EXPECT_EQ(Player().GetPollutionProduced(colony), -49995);
  Planet(colony).environmentPolicy = EcologyPolicy::Neglect;
  EXPECT_EQ(Player().GetPollutionProduced(colony), 9999 * 5 / 2);
}

TEST_F(ColonyTurn, OutputsFollowTheWorkforce) {
  // 20000 farmers x 19 (100 % x 99 % clean x 2000 %) / 100
  EXPECT_EQ(Player().GetFoodProduced(colony), 3800);
  EXPECT_EQ(Player().GetFoodConsumption(colony), 10000u);
  // 1912 workers of the 9563 people that count x 2.5 / 100
  EXPECT_NEAR(Player().GetGoodsProduced(colony).goods, 47.8, 0.01);
  // 40000 scientists x 100 / 10000 and 50 x 100 for the facilities
  EXPECT_FLOAT_EQ(Player().GetResearchProduced(colony).research, 400 + 5000);
  EXPECT_EQ(Player().GetTotalResearch(), 5400);
}

TEST_F(ColonyTurn, ConquerorsThatExterminateGetNothing) {
  Planet(colony).populationRace = computer;
  Planet(colony).exterminating = 1;
  EXPECT_EQ(Player().GetGoodsProduced(colony).goods, 0);
  EXPECT_EQ(Player().GetTotalResearch(), 0);
  EXPECT_EQ(Player().GetPlanetNetIncome(colony), 0);
}

TEST_F(ColonyTurn, IncomeLessUpkeepReachesTheTreasury) {
  Planet(colony).traderTraffic = 1000;
  EXPECT_NEAR(Player().GetTaxIncome(colony).total, 0.2 * 50 * 9563 / 1000, 0.01);
  EXPECT_EQ(Player().GetTraderIncome(colony), 500);
  EXPECT_EQ(Player().GetFoodSurplus(colony), -6200);
  EXPECT_EQ(Player().GetFoodTrade(colony), -55);  // bought at 90 %
  EXPECT_EQ(int(Player().GetGoodsTrade(colony).income), 2);
  EXPECT_EQ(Player().GetPlanetIncome(colony), 95 + 500 - 55 + 2);
  // A fifth of 80 % of each level's maintenance: trade 20, farming 10, research 100, industry 20, settlement 120
  EXPECT_EQ(GetPlanetUpkeep(colony), 3 + 1 + 16 + 3 + 19);

  gameState.treasuryAllocation = 0;
  Player().ProcessColonyTurn();
  EXPECT_EQ(Player().treasury, 10000 + 500);
  EXPECT_EQ(Player().turnIncome, 500);
  EXPECT_FLOAT_EQ(Player().turnResearch, 5400);
}

TEST_F(ColonyTurn, PeopleMultiplyUntilThePlanetIsFullOrDirty) {
  const struct {
    u32 before, capacity, pollution, after;
  } cases[] = {{0, 10000000, 0, 50},             // the first settlers
               {9999, 10000000, 0, 19998},       // small colonies double
               {200000, 10000000, 0, 210000},    // 5 %
               {2000000, 10000000, 0, 2040000},  // 2 %
               {8000000, 10000000, 0, 8040000},  // 0.5 % from three quarters on
               {9999999, 10000000, 0, 10000000},
               {200000, 10000000, 575000, 209000},    // 600000 at the end of the year: 0.5 % less
               {200000, 10000000, 5075000, 192000}};  // badly harmed: no growth, and 4 % die
  Planet(colony).traderTraffic = 1000000;             // food can be bought
  Planet(colony).environmentPolicy = EcologyPolicy::Neglect;
  for (const auto& [before, capacity, pollution, after] : cases) {
    Planet(colony).population = before;
    Planet(colony).maxPopulation = capacity;
    Planet(colony).pollution = pollution;
    Player().ProcessColonyTurn();
    EXPECT_EQ(Planet(colony).population, after) << before << ", " << pollution;
  }
}

TEST_F(ColonyTurn, HungryColoniesShrink) {
  Planet(colony).traderTraffic = 0;
  Player().ProcessColonyTurn();
  EXPECT_EQ(Planet(colony).population, 190000u);

  Planet(colony).population = 200000;
  raceDefinitions[player].specialAbilities[3] = Ability::QuasiImmortal;
  Player().ProcessColonyTurn();
  EXPECT_EQ(Planet(colony).population, 210000u);
}

TEST_F(ColonyTurn, FarmersAreAsManyAsThePeopleNeed) {
  // 10000 food / 19 x 100 = 52632 farmers of 100000: 53 %
  Planet(colony).traderTraffic = 1000000;
  Planet(colony).population = 190476;  // 200000 after this turn's growth
  Player().ProcessColonyTurn();
  EXPECT_EQ(Planet(colony).workforcePercent, 50u);
  EXPECT_EQ(Planet(colony).farmerPercent, 53u);
  EXPECT_EQ(Planet(colony).workerPercent, 23u);
  EXPECT_EQ(Planet(colony).scientistPercent, 24u);
}

TEST_F(ColonyTurn, ANeglectedColonyFeedsItselfAsItGrowsDirty) {
  PLANET_DEF& planet = Planet(colony);
  planet.environmentPolicy = EcologyPolicy::Neglect;
  planet.traderTraffic = 0;
  Player().AssignWorkforce();
  const i32 yield = TruncateToInt(Player().GetFarmerProductionRatio(colony));
  while (GetComingPollution(Player(), colony) < heavyPollution) {
    const u32 people = planet.population;
    Player().ProcessColonyTurn();
    ASSERT_GT(planet.population, people) << planet.pollution;
  }
  EXPECT_LT(TruncateToInt(Player().GetFarmerProductionRatio(colony)), yield);
}

TEST_F(ColonyTurn, ColoniesThatAreNoLongerOwnedLeaveTheList) {
  Player().AddColony(freePlanet);
  Planet(colony).owner = Planet(freePlanet).owner = computer;
  Player().ProcessColonyTurn();
  EXPECT_EQ(Player().colonyCount, 0u);
  EXPECT_EQ(Player().lossRecord.lossReason, LossReason::Destroyed);
  EXPECT_EQ(Player().treasury, 10000);
  EXPECT_TRUE(Player().DefeatCheck());
}

TEST_F(ColonyTurn, OnlyThePlayerKeepsDebts) {
  Player().treasury = Computer().treasury = -30000;
  Player().ProcessColonyTurn();
  Computer().ProcessColonyTurn();
  EXPECT_LT(Player().treasury, -29000);
  EXPECT_EQ(Computer().treasury, 0);
  Player().treasury = -99999;
  EXPECT_FALSE(Player().DefeatCheck());
  Player().treasury = -100000;
  EXPECT_TRUE(Player().DefeatCheck());
}

TEST_F(ColonyTurn, TheReportTellsOfDebtsThatThereAre) {
  Planet(colony).shipQueueActive[ShipType::Scout] = 10;  // one is paid this year
  shipDesigns[player * 16].cost = 1000;
  for (const i32 treasury : {5000, -5000}) {
    TurnMessages.clear();
    Player().treasury = treasury;
    Player().ProcessColonyTurn();
    ASSERT_LT(Player().treasury, Player().GetTotalExpenses());
    ASSERT_EQ(Player().treasury < 0, treasury < 0);
    const auto& lines = TurnMessages[MessageCategory::Generic];
    EXPECT_EQ(std::ranges::count(lines, TurnMessageId::TreasuryNegative, &TurnMessage::id), treasury < 0);
  }
}

TEST_F(ColonyTurn, TooManyShipsRuinNobodyBeforeHeIsWarned) {
  gameState.commandPointsEnabled = true;
  SHIP_DESIGN design = shipDesigns[player * 16 + 12];
  for (int ships = 0; ships < 40; ++ships)
    game->CreateShip(design, colony, 0, 0, 0, 0, DesignBranch::Offence, 0, 0, TargetKind::None, nullptr);
  Player().treasury = 5000;
  Planet(colony).shipQueueActive[ShipType::Scout] = 1;  // it is paid first, and takes more than he has
  Planet(colony).shipQueueRush[ShipType::Scout] = 1;
  shipDesigns[player * 16].cost = 8000;
  const i32 penalty = game->commandPointCollector->GetOverdraftPenalty(player);
  ASSERT_GT(penalty, 200000);
  const auto isWarned = [] {
    const std::vector<TurnMessage>& told = TurnMessages[MessageCategory::Generic];
    return std::ranges::count(told, TurnMessageId::TreasuryNewLow, &TurnMessage::id) > 0;
  };
  Player().ProcessColonyTurn();
  EXPECT_EQ(Player().treasury, -99999);
  EXPECT_TRUE(isWarned());
  EXPECT_FALSE(Player().DefeatCheck());
  Player().ProcessColonyTurn();
  EXPECT_TRUE(Player().DefeatCheck());

  TurnMessages.clear();
  Player().treasury = penalty + 100000;  // he can pay it this year, though not the next
  Player().ProcessColonyTurn();
  EXPECT_GT(Player().treasury, 0);
  EXPECT_FALSE(isWarned());
}

TEST_F(ColonyTurn, ExtremePollutionTurnsAPlanetToxicAndCleaningBringsItBack) {
  Planet(colony).environmentPolicy = EcologyPolicy::Neglect;
  Planet(colony).pollution = 9999998;
  Player().ProcessColonyTurn();
  EXPECT_EQ(Planet(colony).pollution, 9999999u);
  EXPECT_EQ(Planet(colony).climate, Climate::Toxic);
  EXPECT_NEAR(Player().GetPollutionEffectOnPopulation(colony), 6.94, 0.01);
  EXPECT_FLOAT_EQ(Player().GetPollutionEffectOnWorkforce(colony), 50);
  EXPECT_FLOAT_EQ(CRace::GetPollutionEffectOnTourism(colony), 99);
  raceDefinitions[player].specialAbilities[0] = Ability::EcoAdaptive;
  EXPECT_FLOAT_EQ(Player().GetPollutionEffectOnWorkforce(colony), 25);

  Planet(colony).environmentPolicy = EcologyPolicy::Clean;
  Planet(colony).pollution = 40000;
  Player().ProcessColonyTurn();
  EXPECT_EQ(Planet(colony).climate, Climate::Barren);
}

TEST_F(ColonyTurn, TerraformingGoesStepByStepAndCostsMoney) {
  SetLevel(Tech::Terraforming.field, Tech::Terraforming.tech, player, 1);
  const i32 step = quorvex_helpers::GetTechMiscStat(Tech::Terraforming, player, TechStat::Terraforming);
  ASSERT_GT(step, 0);
  const int years = (99 + step) / step;
  PLANET_DEF& planet = Planet(colony);
  planet.climate = Climate::Barren;
  planet.environmentPolicy = EcologyPolicy::Terraform;
  planet.traderTraffic = 1000000;
  gameState.treasuryAllocation = 0;
  EXPECT_EQ(Player().GetTerraformingCosts(), 3000);
  for (const Climate next : {Climate::Desert, Climate::Terran}) {  // in orbit 1
    for (int year = 0; year < years; ++year) {
      ASSERT_NE(planet.climate, next) << year;
      EXPECT_EQ(planet.environmentPolicy, EcologyPolicy::Terraform);
      const i32 before = Player().treasury;
      const i32 earned = Player().GetPlanetIncome(colony) - GetPlanetUpkeep(colony);
      EXPECT_EQ(Player().GetPlanetNetIncome(colony), earned - 3000);
      Player().ProcessColonyTurn();
      EXPECT_EQ(Player().treasury, before + earned - 3000);
    }
    EXPECT_EQ(planet.climate, next);
  }
  EXPECT_EQ(planet.environmentPolicy, EcologyPolicy::Maintain);
  EXPECT_EQ(Player().GetTerraformingCosts(), 0);
}

TEST_F(ColonyTurn, ExterminatedPeopleMakeRoomForTheConqueror) {
  PLANET_DEF& planet = Planet(colony);
  planet.populationRace = computer;
  planet.exterminating = 1;
  planet.population = 1000;
  Player().ProcessColonyTurn();
  EXPECT_EQ(planet.population, 0u);
  EXPECT_EQ(planet.populationRace, player);
  EXPECT_FALSE(planet.exterminating);
  EXPECT_EQ(Computer().tolerance[player], -20);
  EXPECT_EQ(Player().colonyCount, 1u);
}

TEST_F(ColonyTurn, APeaceCoversOnlyTheExterminationThatItFinds) {
  Planet(colony).populationRace = computer;
  Planet(colony).exterminating = 1;
  Player().ApplyProposal(DiplomaticOption::Peace, computer, 1, 0);
  Computer().ApplyProposal(DiplomaticOption::Peace, player, 1, 0);
  Player().ProcessColonyTurn();
  EXPECT_EQ(Computer().tolerance[player], 0);
  Planet(colony).exterminating = 1;  // taken from a third race since
  Player().ProcessColonyTurn();
  EXPECT_EQ(Computer().tolerance[player], -20);
}

TEST_F(ColonyTurn, BioToxinsHelpToExterminateAndPromiseNothingElse) {
  PLANET_DEF& planet = Planet(colony);
  planet.exterminating = 1;
  EXPECT_EQ(quorvex_helpers::GetExterminationLoss(colony), planet.population / 2);
  SetLevel(Tech::BioToxins.field, Tech::BioToxins.tech, player, 1);
  EXPECT_EQ(quorvex_helpers::GetExterminationLoss(colony), planet.population * 6 / 10);
  EXPECT_EQ(quorvex_helpers::GetTechMiscStat(Tech::BioToxins, player, TechStat::GroundCombat), 0);
}

TEST_F(ColonyTurn, ALostWorldIsJudgedForWhoeverAsks) {
  PLANET_DEF& lost = Planet(freePlanet);
  raceDefinitions[computer].planetType = lost.climate = Climate::Volcanic;
  for (const int people : {player, computer}) {
    lost.populationRace = people;
    EXPECT_FALSE(Player().CanLivePlanet(freePlanet)) << people;
    EXPECT_TRUE(Computer().CanLivePlanet(freePlanet)) << people;
    EXPECT_LT(Player().GetMaxPopulation(freePlanet), Computer().GetMaxPopulation(freePlanet)) << people;
  }
}

TEST_F(ColonyTurn, AColonyGivenUpDoesNotSkipTheNextOne) {
  PLANET_DEF& hostile = Planet(colony);
  raceDefinitions[computer].planetType = hostile.climate = Climate::Volcanic;  // only those who die out can live here
  hostile.populationRace = computer;
  hostile.exterminating = 1;
  hostile.population = 1000;
  Planet(freePlanet) = Planet(otherColony);
  Planet(freePlanet).owner = Planet(freePlanet).populationRace = player;
  Planet(freePlanet).traderTraffic = 1000000;
  Player().AddColony(freePlanet);
  Player().ProcessColonyTurn();
  EXPECT_EQ(hostile.owner, -1);
  EXPECT_EQ(Player().colonyCount, 1u);
  EXPECT_EQ(Planet(freePlanet).population, 210000u);
}
