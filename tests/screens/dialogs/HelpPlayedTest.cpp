// The help over the map and over a colony.
#include "data/texts/TextTables.h"
#include "gui/ModalDialogue.h"
#include "screens/dialogs/PagesPlayer.h"
#include "support/Painting.h"

namespace {

void ExpectMarksBesideTheText(GamePlayer& player, const std::string& window, const std::string& picture) {
  player.Tap(SDLK_F1);
  player.Frames(20);
  PaintPicture(player, picture);
  const GuiControl* marks = pAsh->modalDialogue->GetOwner()->FindChild(window);
  const GuiControl* text = pAsh->modalDialogue->GetWindow().FindChild("InnerWindow");
  ASSERT_TRUE(marks && marks->IsVisible() && text);
  for (const auto& mark : marks->GetChildren()) {
    const Vector2 corner = mark->GetAbsolutePosition();
    for (const float share : {0.15f, 0.85f}) {  // its disc
      EXPECT_FALSE(text->HitTest(corner.x + mark->GetWidth() * share, corner.y + mark->GetHeight() * share))
          << picture << " " << mark->GetName();
    }
  }
  player.Tap(SDLK_F1);
  player.Frames(20);
}

}  // namespace

TEST(Help, SaysWhatTheNumbersAreFor) {
  for (const HelpTopic topic : CodesFromTo<HelpTopic::RaceCustomization, HelpTopic::RaceStats>()) {
    const bool hasMarks = topic != HelpTopic::LastTurnEvents;
    EXPECT_EQ(std::string_view(screenHelpText[topic]).ends_with("what it marks."), hasMarks) << helpTitles[topic];
  }
}

TEST(Help, CoversNoMarkWithItsText) {
  std::vector<std::pair<int, int>> sizes{{1280, 720}};  // the lowest screen
  if (std::getenv("QUORVEX_SCREENSHOTS")) sizes.push_back({1024, 768});
  for (const auto& [width, height] : sizes) {
    const std::string name = MakePlayer("map_help", width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      player.Run(StopPainting);
      StartMap(player);
      ExpectMarksBesideTheText(player, "wndGalaxyMapView", name + "_map");
      for (const auto& [key, window] :
           {std::pair{SDLK_F3, "wndShipDesign"}, {SDLK_F5, "wndStats"}, {SDLK_F8, "wndRelationsView"}}) {
        player.Tap(key);
        player.Frames(20);
        ExpectMarksBesideTheText(player, window, name + window);
      }
      player.Tap(SDLK_F6);
      player.Frames(20);
      player.Tap(SDLK_F9);
      player.Frames(20);
      ASSERT_TRUE(player.Click(pAsh->GetInterfaceWindow()->FindChild("imgType")));
      ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::Planet; }, 100));
      player.Run([] { pAsh->GetInterfaceWindow()->Hide(0); });
      player.Frames(10);
      ExpectMarksBesideTheText(player, "wndPlanetView", name + "_colony");
    });
    EXPECT_EQ(code, 0);
  }
}
