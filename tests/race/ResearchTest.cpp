#include "RaceFixture.h"
#include "race/TechFigures.h"

class Research : public RaceTest {
 protected:
  void Open(int field, int tech, int race = player) {
    SetLevel(field, tech, race, 0);
    game->races[race]->SetTechListed(field, tech, true);
  }
  i32 Progress(int field, int tech) { return technologyTables[field][tech].researchProgress[player]; }
  void PassTurn(u32 year = 2160) {
    gameState.turn = year;
    Player().ProcessColonyTurn();
  }
};

TEST_F(Research, PointsGoToWhatIsOpenAndThreeQuartersToTheFocus) {
  for (int field = 0; field < 6; ++field) Open(field, 1);
  Open(0, 3);
  PassTurn();  // 5400 points: 15 % for four fields, 20 % for two
  EXPECT_EQ(Progress(0, 1), 405);
  EXPECT_EQ(Progress(1, 1), 810);
  EXPECT_EQ(Progress(5, 1), 1080);

  Player().SetTechFocus(1, 0);
  Player().SetTechFieldFocus(0, false);
  const i32 before = Progress(0, 1), other = Progress(0, 3);
  Player().turnResearch = 0;
  const i32 points = Player().GetTotalResearch() / 2;
  PassTurn();
  EXPECT_EQ(Progress(0, 1) - before, points * 75 / 100);
  EXPECT_EQ(Progress(0, 3) - other, points * 25 / 100);
}

TEST_F(Research, WhatClosedFieldsLeaveGoesToTheOthers) {
  Open(0, 1);
  PassTurn();
  EXPECT_EQ(Progress(0, 1), 5400);
}

TEST_F(Research, LevelsRiseOneAtATimeAndNotInTheFirstYear) {
  Open(0, 1);
  SetLevel(0, 1, player, 1);  // 25000 points to the next
  technologyTables[0][1].researchProgress[player] = 1000000;
  PassTurn(2151);
  EXPECT_EQ(Player().GetTechLevel(0, 1), 1);
  PassTurn();
  EXPECT_EQ(Player().GetTechLevel(0, 1), 2);
  EXPECT_EQ(Progress(0, 1), 0);
  EXPECT_EQ(Player().GetTechLevel(6, 1), 2);  // equipment follows the average
}

TEST_F(Research, TheFocusEndsWithTheLastLevel) {
  Open(0, 1);
  SetLevel(0, 1, player, 10);
  EXPECT_FALSE(Player().SetTechFocus(1, 0));
  SetLevel(0, 1, player, 9);
  EXPECT_TRUE(Player().SetTechFocus(1, 0));
  EXPECT_TRUE(Player().SetTechFocus(1, 0));  // choosing it again lets it go
  EXPECT_EQ(Player().GetTechFocus(0), 0);
}

TEST_F(Research, ADiscoveryOpensATechnologyOrSpeedsUpItsField) {
  EXPECT_TRUE(Player().MakeTechAvailable(1, 4));
  EXPECT_EQ(Player().GetTechLevel(4, 1), 0);
  EXPECT_TRUE(Player().IsTechListed(4, 1));
  EXPECT_FALSE(Player().MakeTechAvailable(1, 4));
  EXPECT_GT(Player().researchBonus[5], 0);  // field 4 is stored last
  EXPECT_EQ(Player().researchBonus[4], 0);
}

TEST_F(Research, ScriptsLowerALevelOnlyByForce) {
  SetLevel(2, 1, player, 3);
  EXPECT_FALSE(Player().SetTechLevelForQuest(2, 1, 1, false));
  EXPECT_TRUE(Player().SetTechLevelForQuest(2, 1, -1, true));
  EXPECT_FALSE(Player().IsTechListed(2, 1));
  EXPECT_FALSE(Player().SetTechLevelForQuest(2, 99, 1, true));
  EXPECT_FALSE(Player().SetTechLevelForQuest(2, 1, 11, true));
}

TEST_F(Research, AdvancedComputerRacesStartWithHigherLevels) {
  StartingTechTables[1][0][computer] = StartingTechTables[1][0][player] = 1;
  raceDefinitions[computer].startingTechLevel = raceDefinitions[player].startingTechLevel = 4;
  game->galaxyScenarioIdx = 1;
  gameState.setupLevel = 2;
  Computer().InitStartingTechs();
  Player().InitStartingTechs();
  EXPECT_EQ(Computer().GetTechLevel(1, 1), 4);
  EXPECT_EQ(Player().GetTechLevel(1, 1), 1);
  EXPECT_GE(Computer().GetTechLevel(2, 7), 0);  // they must be able to talk
  gameState.setupLevel = 0;
  Computer().InitStartingTechs();
  EXPECT_EQ(Computer().GetTechLevel(1, 1), 1);
}
