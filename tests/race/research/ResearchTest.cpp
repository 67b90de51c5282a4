#include "race/RaceFixture.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

class Research : public RaceTest {
 protected:
  void Open(ResearchField field, int tech, int race = player) {
    SetLevel(field, tech, race, 0);
    game->races[race]->SetTechListed(field, tech, true);
  }
  i32 Progress(ResearchField field, int tech) { return technologyTables[field][tech].researchProgress[player]; }
  void PassTurn(u32 year = 2160) {
    gameState.turn = year;
    Player().ProcessColonyTurn();
  }
};

TEST_F(Research, PointsGoToWhatIsOpenAndThreeQuartersToTheFocus) {
  for (const ResearchField field : allResearchFields) Open(field, 1);
  Open(ResearchField::Propulsion, 3);
  PassTurn();  // 5400 points: 15 % for four fields, 20 % for two
  EXPECT_EQ(Progress(ResearchField::Propulsion, 1), 405);
  EXPECT_EQ(Progress(ResearchField::Armor, 1), 810);
  EXPECT_EQ(Progress(ResearchField::Weapons, 1), 1080);

  Player().SetTechFocus(1, ResearchField::Propulsion);
  Player().SetTechFieldFocus(ResearchField::Propulsion, false);
  const i32 before = Progress(ResearchField::Propulsion, 1), other = Progress(ResearchField::Propulsion, 3);
  Player().turnResearch = 0;
  const i32 points = Player().GetTotalResearch() / 2;
  PassTurn();
  EXPECT_EQ(Progress(ResearchField::Propulsion, 1) - before, points * 75 / 100);
  EXPECT_EQ(Progress(ResearchField::Propulsion, 3) - other, points * 25 / 100);
}

TEST_F(Research, WhatClosedFieldsLeaveGoesToTheOthers) {
  Open(ResearchField::Propulsion, 1);
  PassTurn();
  EXPECT_EQ(Progress(ResearchField::Propulsion, 1), 5400);
}

TEST_F(Research, LevelsRiseOneAtATimeAndNotInTheFirstYear) {
  Open(ResearchField::Propulsion, 1);
  SetLevel(ResearchField::Propulsion, 1, player, 1);  // 25000 points to the next
  technologyTables[ResearchField::Propulsion][1].researchProgress[player] = 1000000;
  PassTurn(2151);
  EXPECT_EQ(Player().GetTechLevel(ResearchField::Propulsion, 1), 1);
  PassTurn();
  EXPECT_EQ(Player().GetTechLevel(ResearchField::Propulsion, 1), 2);
  EXPECT_EQ(Progress(ResearchField::Propulsion, 1), 0);
  EXPECT_EQ(Player().GetTechLevel(ResearchField::Equipment, 1), 2);  // equipment follows the average
}

TEST_F(Research, TheFocusEndsWithTheLastLevel) {
  Open(ResearchField::Propulsion, 1);
  SetLevel(ResearchField::Propulsion, 1, player, 10);
  EXPECT_FALSE(Player().SetTechFocus(1, ResearchField::Propulsion));
  SetLevel(ResearchField::Propulsion, 1, player, 9);
  EXPECT_TRUE(Player().SetTechFocus(1, ResearchField::Propulsion));
  EXPECT_TRUE(Player().SetTechFocus(1, ResearchField::Propulsion));  // choosing it again lets it go
  EXPECT_EQ(Player().GetTechFocus(ResearchField::Propulsion), 0);

  EXPECT_TRUE(Player().SetTechFocus(1, ResearchField::Propulsion));
  for (const i32 level : {9, 10}) {
    SetLevel(ResearchField::Propulsion, 1, player, level - 1);
    technologyTables[ResearchField::Propulsion][1].researchProgress[player] = 1000000000;
    TurnMessages.clear();
    PassTurn();
    ASSERT_EQ(Player().GetTechLevel(ResearchField::Propulsion, 1), level);
    EXPECT_EQ(Player().GetTechFocus(ResearchField::Propulsion), level < 10 ? 1 : 0);
    const auto& told = TurnMessages[MessageCategory::Discovery];
    EXPECT_EQ(std::ranges::count(told, TurnMessageId::FocusTechComplete, &TurnMessage::id), level == 10);
  }
}

TEST_F(Research, ADiscoveryOpensATechnologyOrSpeedsUpItsField) {
  EXPECT_TRUE(Player().MakeTechAvailable(1, ResearchField::Construction));
  EXPECT_EQ(Player().GetTechLevel(ResearchField::Construction, 1), 0);
  EXPECT_TRUE(Player().IsTechListed(ResearchField::Construction, 1));
  EXPECT_FALSE(Player().MakeTechAvailable(1, ResearchField::Construction));
  EXPECT_GT(Player().researchBonus[5], 0);  // Construction is stored last
  EXPECT_EQ(Player().researchBonus[4], 0);
}

TEST_F(Research, TheNewsTellOfAsManyTechnologiesAsThePlayerWants) {
  using enum TurnMessageId;
  const std::pair<const char*, std::vector<TurnMessageId>> cases[] = {
      {"0", {}}, {"1", {TechDiscovered, TechBreakthrough}}, {"2", {TechImproved, TechDiscovered, TechBreakthrough}}};
  for (const auto& [setting, expected] : cases) {
    game->preferences->SetString("Preference_TechReportFrequency", setting);
    game->techReports.clear();
    for (const TurnMessageId kind : {TechImproved, TechDiscovered, TechBreakthrough}) {
      Player().QueueTechReport(kind, ResearchField::Armor, 1);
    }
    std::vector<TurnMessageId> told;
    for (const TechReport& report : game->techReports) told.push_back(report.kind);
    EXPECT_EQ(told, expected) << setting;
  }
}

TEST_F(Research, ScriptsLowerALevelOnlyByForce) {
  SetLevel(ResearchField::Electronics, 1, player, 3);
  EXPECT_FALSE(Player().SetTechLevelForQuest(ResearchField::Electronics, 1, 1, false));
  EXPECT_TRUE(Player().SetTechLevelForQuest(ResearchField::Electronics, 1, -1, true));
  EXPECT_FALSE(Player().IsTechListed(ResearchField::Electronics, 1));
  EXPECT_FALSE(Player().SetTechLevelForQuest(ResearchField::Electronics, 99, 1, true));
  EXPECT_FALSE(Player().SetTechLevelForQuest(ResearchField::Electronics, 1, 11, true));
}

TEST_F(Research, AdvancedComputerRacesStartWithHigherLevels) {
  StartingTechTables[ResearchField::Armor][0][computer] = StartingTechTables[ResearchField::Armor][0][player] = 1;
  raceDefinitions[computer].startingTechLevel = raceDefinitions[player].startingTechLevel = 4;
  game->galaxyScenarioIdx = 1;
  gameState.setupLevel = 2;
  Computer().InitStartingTechs();
  Player().InitStartingTechs();
  EXPECT_EQ(Computer().GetTechLevel(ResearchField::Armor, 1), 4);
  EXPECT_EQ(Player().GetTechLevel(ResearchField::Armor, 1), 1);
  EXPECT_GE(Computer().GetTechLevel(ResearchField::Electronics, 7), 0);  // they must be able to talk
  gameState.setupLevel = 0;
  Computer().InitStartingTechs();
  EXPECT_EQ(Computer().GetTechLevel(ResearchField::Armor, 1), 1);
}
