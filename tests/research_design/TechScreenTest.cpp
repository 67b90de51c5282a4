#include "screens/research_design/TechScreen.h"

#include "data/Technologies.h"
#include "research_design/ResearchPlayer.h"
#include "screens/research_design/DiscoveryScreen.h"

TEST(TechScreen, DirectsResearchAndReportsOnATechnology) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string size = std::to_string(width);
    const int code = PlayAt("research", width, height, [&](GamePlayer& player) {
      StartMap(player);
      ASSERT_TRUE(player.Click(galaxyMapView::view.buttonBarWindow->FindChild("Techs")));
      ASSERT_EQ(currentScreenId, 6);
      Look(player, "tech" + size);

      // The label of Armor, then the first of its technologies.
      ClickAt(player, 100, 85 + 44 + 15);
      EXPECT_EQ(GetPlayer().focusedField, 1);
      ClickAt(player, 100, 85 + 44 + 15);
      EXPECT_EQ(GetPlayer().focusedField, -1);
      ClickAt(player, 100, 85 + 44 + 15);
      const int armour = techScreen.techList[1].at(0);
      ClickAt(player, 700, 65);
      EXPECT_EQ(GetPlayer().GetTechFocus(1), armour);
      PointAt(player, 400, 455);
      Look(player, "tech_focus" + size);

      // Weapons: more than the list shows.
      GetPlayer().SetTechLevelForQuest(5, 42, 1, true);
      for (int tech = 1; tech <= 20; ++tech) GetPlayer().SetTechLevelForQuest(5, tech, 1, true);
      player.Tap(SDLK_ESCAPE);
      ASSERT_EQ(currentScreenId, 18);
      player.Tap(SDLK_F7);
      PointAt(player, 700, 500);
      player.Wheel(-1);
      EXPECT_EQ(techScreen.techListScroll[5], 1);
      ClickAt(player, 960, 676);
      EXPECT_EQ(techScreen.techListScroll[5], 2);
      ClickAt(player, 960, 420);
      ClickAt(player, 960, 420);
      ClickAt(player, 960, 420);
      EXPECT_EQ(techScreen.techListScroll[5], 0);

      // The end of a row and a right click lead to the report on it; a click leads back.
      ClickAt(player, 960, 451);
      ASSERT_EQ(currentScreenId, 7);
      EXPECT_EQ(discovery.techField, 5);
      EXPECT_EQ(discovery.techIndex, 1);
      Look(player, "discovery" + size);
      ClickAt(player, 782, 730);
      EXPECT_EQ(discovery.levelScroll, 0);
      ClickAt(player, 300, 500);
      ASSERT_EQ(currentScreenId, 6);
      ClickAt(player, 400, 65, SDL_BUTTON_RIGHT);
      ASSERT_EQ(currentScreenId, 7);
      EXPECT_EQ(discovery.techField, 0);
      Look(player, "discovery_engine" + size);
      player.Tap(SDLK_ESCAPE);
      ASSERT_EQ(currentScreenId, 6);
      ClickAt(player, 820, 730);
      EXPECT_EQ(currentScreenId, 18);
    });
    EXPECT_EQ(code, 0);
  }
}
