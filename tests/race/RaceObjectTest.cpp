#include <sstream>

#include "fleet/task_forces/TaskForceOrders.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "race/RaceDetails.h"
#include "race/RaceFixture.h"
#include "race/colonies/ColonyQueries.h"

class RaceObject : public RaceTest {
 protected:
  // What the garrison's hover text says about the player's soldiers.
  std::string ExplainDefence(Climate climate) {
    std::string text;
    for (const auto& row : Player().GetGroundCombatTooltip(climate, true, 1, true).rows)
      for (const TextCells::Cell& cell : row) text += cell.text;
    return text;
  }
};

TEST_F(RaceObject, TheTreasuryStaysWithinItsLimits) {
  Player().AdjustTreasury(5000000000);
  EXPECT_EQ(Player().treasury, 999999999);
  Player().AdjustTreasury(-9000000000);
  EXPECT_EQ(Player().treasury, std::numeric_limits<i32>::min());
}

TEST_F(RaceObject, TheCapitalIsTheHighestSettlement) {
  Planet(freePlanet).owner = player;
  Player().AddColony(freePlanet);
  EXPECT_EQ(Player().AddColony(freePlanet), 1);
  EXPECT_EQ(Player().GetCapitalPlanet(), colony);
  Build(freePlanet, Facility::Settlement, 3);
  EXPECT_EQ(Player().GetCapitalPlanet(), freePlanet);
  EXPECT_EQ(Player().RemoveColony(99, LossReason::Treaty, computer), 1);
  Player().RemoveColony(colony, LossReason::Treaty, computer);
  Player().RemoveColony(freePlanet, LossReason::Invaded, computer);
  EXPECT_TRUE(Player().lossRecord.lostPlanetWasCapital);
  EXPECT_EQ(Player().GetCapitalPlanet(), 0u);
  EXPECT_EQ(Player().RemoveColony(0, LossReason::Treaty, computer), 1);
}

TEST_F(RaceObject, ACellTellsWhoIsThere) {
  EXPECT_EQ(Player().GetPresenceAt(-1, 1, 1), -1);
  Player().presence[0][7] = 1;
  EXPECT_EQ(Player().GetPresenceAt(-1, 1, 1), 7);
  Player().presence[0][3] = 1;
  EXPECT_EQ(Player().GetPresenceAt(-1, 1, 1), -2);
  EXPECT_EQ(Player().GetPresenceAt(11, 1, 1), 0);
  EXPECT_EQ(Player().GetPresenceAt(0, 9, 999), 0);
}

TEST_F(RaceObject, CommunicationReachesLessFarWhereItIsDisturbed) {
  gameState.objectCount = Planet(colony).planetObjectId = 1;
  objectTable[0] = {};
  SpecialRecord& technology = listAllMisc[Special::InterstellarCom];
  const SpecialRecord usual = technology;
  SetLevel(Tech::InterstellarCom.field, Tech::InterstellarCom.tech, player, 1);
  technology.stat1 = 10;
  const auto getReach = [&](int percent, u32 bonus) {
    technology.stat2 = bonus;
    i32 x = subSectorWidth;
    while (Player().IsInCommunicationRange(percent, x + 1, 0)) ++x;
    return x;
  };
  const i32 whole = 10 * subSectorWidth;
  EXPECT_EQ(getReach(100, 20), whole);
  EXPECT_EQ(getReach(50, 0), whole / 2);
  EXPECT_EQ(getReach(50, 20), whole * 6 / 10);
  EXPECT_EQ(getReach(75, 50), whole) << "never farther than elsewhere";
  technology = usual;
}

TEST_F(RaceObject, PlanetsAreWorthTheirPeopleAndMinerals) {
  Planet(freePlanet).maxPopulation = 3500000;
  EXPECT_EQ(Player().GetPlanetWorth(freePlanet), (3u + 60 + 1) * 2);
  Planet(freePlanet).climate = Climate::Toxic;
  EXPECT_EQ(Player().GetPlanetWorth(freePlanet), 1u);
  EXPECT_FALSE(Player().CanLivePlanet(freePlanet));
  raceDefinitions[player].specialAbilities[0] = Ability::EcoAdaptive;
  EXPECT_TRUE(Player().CanLivePlanet(freePlanet));
  Planet(freePlanet).climate = Climate::GasGiant;
  EXPECT_FALSE(Player().CanLivePlanet(freePlanet));
}

TEST_F(RaceObject, GroundTroopsAreWeakerAwayFromTheirClimate) {
  raceDefinitions[player].specialAbilities[0] = Ability::Warrior;
  EXPECT_EQ(Player().GetGroundCombatBonus(false, Climate::Terran, 1, false), 130u);
  EXPECT_EQ(Player().GetGroundCombatBonus(false, Climate::Arctic, 1, false), 97u);
  EXPECT_EQ(Player().GetGroundCombatBonus(true, Climate::Terran, 4, false), 135u);
  SetLevel(Tech::ArmoredPersonnelCarrier.field, Tech::ArmoredPersonnelCarrier.tech, player, 1);  // worth 4 anywhere
  const std::string text = ExplainDefence(Climate::Arctic);
  for (const char* part : {"Racial Ability:", "Warrior Race:", "Defender Bonus:", "Hostile Climate:", "105 str"}) {
    EXPECT_NE(text.find(part), std::string::npos) << part;
  }
}

TEST_F(RaceObject, TheGarrisonsTotalIsWhatItFightsWith) {
  const struct {
    Ability first, second;
    bool hasWarriors;  // from a mission
    const char* counts;
    int total;
  } cases[] = {{Ability::Fanatical, Ability::None, false, "Fanatical Race:", 115},
               {Ability::Fanatical, Ability::Warrior, false, "Warrior Race:", 135},
               {Ability::Warrior, Ability::Parasitic, true, "Parasitic Race:", 125},
               {Ability::Fanatical, Ability::None, true, "Vudaziz Warriors:", 130}};
  for (const auto& test : cases) {
    raceDefinitions[player].specialAbilities[0] = test.first;
    raceDefinitions[player].specialAbilities[1] = test.second;
    Player().storyLineSpecials[StoryBonus::VudazizWarriors] = test.hasWarriors;
    const std::string text = ExplainDefence(Climate::Terran);
    for (const std::string row : {"Parasitic Race:", "Warrior Race:", "Fanatical Race:", "Vudaziz Warriors:"})
      EXPECT_EQ(text.find(row) != text.npos, row == test.counts) << test.counts << row;
    EXPECT_NE(text.find(std::to_string(test.total) + " str"), text.npos) << test.counts << text;
    EXPECT_EQ(Player().GetGroundCombatBonus(true, Climate::Terran, 1, false), u32(test.total)) << test.counts;
  }
}

TEST_F(RaceObject, ColonyKindsFollowTheirBuildings) {
  EXPECT_EQ(Player().GetColonyKind(colony), ColonyKind::Plain);
  Build(colony, Facility::Industry, 2);
  EXPECT_EQ(Player().GetColonyKind(colony), ColonyKind::Industrial);
  Planet(colony).deposit = Deposit::Gold;
  EXPECT_EQ(Player().GetColonyKind(colony), ColonyKind::Mining);
  EXPECT_NEAR(Player().GetTaxIncome(colony).gold, 95.63 * 0.25 + 250, 0.01);
  Build(colony, Facility::Settlement, 1);
  Planet(colony).orbitalLevel[Orbital::Starbase] = 1;
  EXPECT_EQ(Player().GetColonyKind(colony), ColonyKind::SupplyBase);
}

TEST_F(RaceObject, ConqueredPeopleAreIntegratedBitByBit) {
  PLANET_DEF& planet = Planet(colony);
  planet.populationRace = computer;
  planet.integration = 80;
  Player().UpdateColonyMorale(colony);
  EXPECT_EQ(planet.morale, 75u);
  Player().AdvanceIntegration(colony);
  EXPECT_EQ(planet.integration, 85u);
  raceDefinitions[player].specialAbilities[0] = Ability::Parasitic;
  Player().AdvanceIntegration(colony);
  EXPECT_EQ(planet.integration, 100u);
}

TEST_F(RaceObject, OneAttackerIsCountedOnceAndTwoHundredAtMost) {
  for (u32 id = 1; id <= 300; ++id) {
    AddPlanetAttacker(Planet(colony), id);
    AddPlanetAttacker(Planet(colony), id);
  }
  EXPECT_EQ(Planet(colony).attackerCount, 200u);
}

TEST_F(RaceObject, DefinitionsSurviveASave) {
  raceDefinitions[player].namePlural = "Testers";
  raceDefinitions[player].specialAbilities[2] = Ability::Creative;
  raceDefinitions[player].advancedRace = true;
  std::stringstream file;
  SaveRaceDetails(file);
  const RACE saved = raceDefinitions[player];
  raceDefinitions[player] = {};
  LoadRaceDetails(file, {1, 0, 2, 133});
  EXPECT_EQ(raceDefinitions[player].namePlural, "Testers");
  EXPECT_EQ(raceDefinitions[player].specialAbilities[2], saved.specialAbilities[2]);
  EXPECT_EQ(raceDefinitions[player].morale, saved.morale);
  EXPECT_TRUE(raceDefinitions[player].advancedRace);
  EXPECT_EQ(raceDefinitions[player].description, saved.description) << "what a save lacks is in the template";
}

class Orders : public RaceTest {
 protected:
  // Task force 1 of the computer race with two scouts.
  Orders() {
    gameState.objectCount = 3;
    gameState.taskForceCount = 2;
    for (u32 id = 1; id <= 3; ++id) {
      OBJ_DEF& ship = objectTable[id - 1];
      ship = {};
      CopyText(ship.name, "Scout " + ToString(id));
      ship.owner = computer;
      ship.sector = ship.subSector = 1;
      ship.taskForceId = id == 3 ? 2 : 1;
      ship.order = ShipAction::Move;
    }
    taskForceTable[0] = {};
    taskForceTable[0].owner = taskForceTable[1].owner = computer;
    taskForceTable[0].shipCount = 2;
    taskForceTable[0].ships[0] = 1;
    taskForceTable[0].ships[1] = 2;
    CopyText(taskForceTable[0].name, "Fleet");
  }
};

TEST_F(Orders, ALockedShipRefusesTheOrder) {
  EXPECT_TRUE(SetTaskForceOrder(1, 4, &Computer(), Order::MoveToSector, 55));
  EXPECT_EQ(taskForceTable[0].order, Order::MoveToSector);
  EXPECT_EQ(taskForceTable[0].targetSubSector, 55u);
  EXPECT_EQ(objectTable[0].order, ShipAction::Idle);
  objectTable[1].locked = 1;
  EXPECT_FALSE(SetTaskForceOrder(1, colony, &Computer(), Order::Dock, 0));
  EXPECT_EQ(taskForceTable[0].order, Order::MoveToSector);
}

TEST_F(Orders, ExplorersClaimTheSystem) {
  Planet(freePlanet).surveyLevel[computer] = 6;
  Computer().systemCount = 1;
  SetTaskForceOrder(1, 1, &Computer(), Order::SurveyStar, 0);
  EXPECT_EQ(taskForceTable[0].targetId, colony);
  EXPECT_EQ(taskForceTable[0].targetKind, TargetKind::Planet);
  EXPECT_FALSE(Computer().HasUnclaimedUnexploredSystem());
  gameState.turn += 11;
  EXPECT_TRUE(Computer().HasUnclaimedUnexploredSystem());
}

TEST_F(Orders, AFleetOfOneShipTakesItsName) {
  RemoveShipFromTaskForce(1);
  EXPECT_EQ(ReadText(taskForceTable[0].name), "Scout 2");
  EXPECT_EQ(taskForceTable[0].ships[0], 2u);
  AddShipToTaskForce(1, 1);
  EXPECT_EQ(ReadText(taskForceTable[0].name), "Fleet");
  taskForceTable[0].shipCount = 10;
  AddShipToTaskForce(3, 1);
  EXPECT_EQ(taskForceTable[0].shipCount, 10u);
  RemoveShipFromTaskForce(3);  // of another task force, which doesn't list it
  EXPECT_EQ(taskForceTable[1].shipCount, 0u);
}
