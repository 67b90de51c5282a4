#include "screens/research_design/TechScreen.h"

#include "data/Technologies.h"
#include "data/races/RaceTables.h"
#include "race/research/TechFigures.h"
#include "race/research/TechStatLines.h"
#include "screens/research_design/DiscoveryScreen.h"
#include "screens/research_design/ResearchPlayer.h"
#include "support/GameFixture.h"

TEST(TechScreen, DirectsResearchAndReportsOnATechnology) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string size = std::to_string(width);
    const int code = PlayAt("research", width, height, [&](GamePlayer& player) {
      StartMap(player);
      ASSERT_TRUE(player.Click(galaxyMapView::view.buttonBarWindow->FindChild("Techs")));
      ASSERT_EQ(currentScreenId, Screen::Research);
      Look(player, "tech" + size);

      // The label of Armor, then the first of its technologies.
      ClickAt(player, 100, 85 + 44 + 15);
      EXPECT_EQ(GetPlayer().focusedField, ResearchField::Armor);
      ClickAt(player, 100, 85 + 44 + 15);
      EXPECT_EQ(GetPlayer().focusedField, ResearchField::None);
      ClickAt(player, 100, 85 + 44 + 15);
      const int armour = techScreen.techList[ResearchField::Armor].at(0);
      ClickAt(player, 700, 65);
      EXPECT_EQ(GetPlayer().GetTechFocus(ResearchField::Armor), armour);
      PointAt(player, 400, 455);
      Look(player, "tech_focus" + size);

      // Weapons: more than the list shows.
      GetPlayer().SetTechLevelForQuest(ResearchField::Weapons, TechnologyOf(WeaponTech::EremaiDevice).tech, 1, true);
      for (int tech = 1; tech <= 20; ++tech) GetPlayer().SetTechLevelForQuest(ResearchField::Weapons, tech, 1, true);
      player.Tap(SDLK_ESCAPE);
      ASSERT_EQ(currentScreenId, Screen::GalaxyMap);
      player.Tap(SDLK_F7);
      PointAt(player, 700, 500);
      player.Wheel(-1);
      EXPECT_EQ(techScreen.techListScroll[ResearchField::Weapons], 1);
      ClickAt(player, 960, 676);
      EXPECT_EQ(techScreen.techListScroll[ResearchField::Weapons], 2);
      ClickAt(player, 700, 451);
      EXPECT_EQ(GetPlayer().GetTechFocus(ResearchField::Weapons), techScreen.techList[ResearchField::Weapons].at(2));
      ClickAt(player, 960, 420);
      ClickAt(player, 960, 420);
      ClickAt(player, 960, 420);
      EXPECT_EQ(techScreen.techListScroll[ResearchField::Weapons], 0);

      // The end of a row and a right click lead to the report on it; a click leads back.
      ClickAt(player, 960, 451);
      ASSERT_EQ(currentScreenId, Screen::Discovery);
      EXPECT_EQ(discovery.techField, ResearchField::Weapons);
      EXPECT_EQ(discovery.techIndex, 1);
      Look(player, "discovery" + size);
      ClickAt(player, 782, 730);
      EXPECT_EQ(discovery.levelScroll, 0);
      ClickAt(player, 300, 500);
      ASSERT_EQ(currentScreenId, Screen::Research);
      ClickAt(player, 400, 65, SDL_BUTTON_RIGHT);
      ASSERT_EQ(currentScreenId, Screen::Discovery);
      EXPECT_EQ(discovery.techField, ResearchField::Propulsion);
      Look(player, "discovery_engine" + size);
      player.Tap(SDLK_ESCAPE);
      ASSERT_EQ(currentScreenId, Screen::Research);

      // Asked for on any other screen, Escape leads to the map.
      player.Tap(SDLK_F3);
      player.Run([] { OpenTechDiscovery(*pAsh, 1, ResearchField::Weapons); });
      player.Tap(SDLK_ESCAPE);
      EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
      player.Tap(SDLK_F7);
      ClickAt(player, 820, 730);
      EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
    });
    EXPECT_EQ(code, 0);
  }
}

using TechSheet = GameFixture;

TEST_F(TechSheet, ATorpedoKeepsItsRangeAtTheLastLevel) {
  for (const auto& [level, count] : {std::pair{6, 0}, {7, 1}, {10, 1}}) {
    const auto lines = quorvex_helpers::GetTechStatLines(TechnologyOf(WeaponTech::ProtonTorpedoes), level);
    EXPECT_EQ(std::ranges::count(lines, "Range Dissipation: -50%"), count) << level;
  }
}

TEST_F(TechSheet, OnlyAGeneratorThatGivesMorePowerSaysSo) {
  for (const int level : {1, 2}) {
    const auto lines = quorvex_helpers::GetTechStatLines(Tech::HydrogenPowerGenerator, level);
    EXPECT_EQ(std::ranges::count_if(lines, [](const std::string& line) { return line.find('+') != line.npos; }),
              level - 1);
  }
}

TEST_F(TechSheet, OnlyPartsThatGrowWithTheHullCostAShareOfIt) {
  for (const auto& [part, cost] : {std::pair{Special::SupplyBays, "Cost: 20"},
                                   {Special::AuxiliaryPods, "Cost: 25% of hull size"},
                                   {Special::Shields, "Cost: 40% of hull size"}}) {
    const auto lines = quorvex_helpers::GetTechStatLines(TechnologyOf(part), 1);
    EXPECT_EQ(std::ranges::count(lines, cost), 1) << cost;
  }
}

TEST_F(TechSheet, ARaceReadsThePricesThatItPays) {
  StartNewGalaxy({.races = 2});
  raceDefinitions[humanRace].governmentType = Government::Totalitarian;
  for (const auto& [part, cost] :
       {std::pair{Special::SupplyBays, "Cost: 16"}, {Special::AuxiliaryPods, "Cost: 25% of hull size"}}) {
    const Technology technology = TechnologyOf(part);
    Player().SetTechLevelForQuest(technology.field, technology.tech, 1, true);
    const auto lines = quorvex_helpers::GetRaceTechStatLines(technology, humanRace);
    EXPECT_EQ(std::ranges::count(lines, cost), 1) << cost;
  }
}
