// The help over the map and over a colony.
#include "data/texts/TextTables.h"
#include "galaxy/Races.h"
#include "gui/ModalDialogue.h"
#include "screens/dialogs/PagesPlayer.h"
#include "support/BattlePlayer.h"

namespace {

void ExpectMarksBesideTheText(const GuiControl* marks, const std::string& page) {
  const GuiControl* text = pAsh->modalDialogue->GetWindow().FindChild("InnerWindow");
  ASSERT_TRUE(marks && marks->IsVisible() && text) << page;
  for (const auto& mark : marks->GetChildren()) {
    const Vector2 corner = mark->GetAbsolutePosition();
    for (const float share : {0.15f, 0.85f}) {  // its disc
      EXPECT_FALSE(text->HitTest(corner.x + mark->GetWidth() * share, corner.y + mark->GetHeight() * share))
          << page << " " << mark->GetName();
    }
  }
}

// Where the player looks.
void AddTaskForces(int count) {
  const SHIP_DESIGN cruiser = MakeWarship(GetPlayerId(), ShipType::Cruiser);
  for (int i = 0; i < count; ++i) PlaceShip(cruiser, pAsh->GetCurrentSubSector(), {0, 12 * i}, 0);
  galaxyMapView::view.taskForcePanelDirty = true;
}

void AskForHelp(GamePlayer& player, const std::string& window, const std::string& picture) {
  player.Tap(SDLK_F1);
  player.Frames(20);
  Look(player, picture);
  ExpectMarksBesideTheText(pAsh->modalDialogue->GetOwner()->FindChild(window), picture);
  player.Tap(SDLK_F1);
  player.Frames(20);
}

// Those too whose screens are far to reach.
void ShowEveryHelpPage(GamePlayer& player) {
  ModalDialogue& dialogue = *pAsh->modalDialogue;
  for (const HelpTopic topic : CodesFromTo<HelpTopic::RaceCustomization, HelpTopic::RaceStats>()) {
    if (topic == HelpTopic::LastTurnEvents) continue;
    player.Run([&] {
      if (dialogue.GetOwner()) dialogue.GetOwner()->Hide(0);
      dialogue.Setup({.title = helpTitles[topic], .text = screenHelpText[topic], .buttons = {"CLOSE"}});
      dialogue.Show(true, 0);
      dialogue.ShowHelpOverlay(true, topic);
    });
    const auto& pages = dialogue.GetOwner()->GetPage()->GetChildren();
    const auto shown = std::ranges::find_if(pages, [](const auto& marks) { return marks->IsVisible(); });
    ASSERT_NE(shown, pages.end()) << helpTitles[topic];
    ExpectMarksBesideTheText(shown->get(), std::string(helpTitles[topic]));
  }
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
      StartMap(player);
      AskForHelp(player, "wndGalaxyMapView", name + "_map");
      player.Run([] { AddTaskForces(8); });
      AskForHelp(player, "wndGalaxyMapView", name + "_map_fleets");
      for (const auto& [key, window] :
           {std::pair{SDLK_F3, "wndShipDesign"}, {SDLK_F5, "wndStats"}, {SDLK_F8, "wndRelationsView"}}) {
        player.Tap(key);
        player.Frames(20);
        AskForHelp(player, window, name + window);
      }
      player.Tap(SDLK_F6);
      player.Frames(20);
      player.Tap(SDLK_F9);
      player.Frames(20);
      ASSERT_TRUE(player.Click(pAsh->GetInterfaceWindow()->FindChild("imgType")));
      ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::Planet; }, 100));
      player.Run([] { pAsh->GetInterfaceWindow()->Hide(0); });
      player.Frames(10);
      AskForHelp(player, "wndPlanetView", name + "_colony");
      ShowEveryHelpPage(player);
    });
    EXPECT_EQ(code, 0);
  }
}

TEST(Help, HasTheKeyThatClosesItToItself) {
  const int code = RunGame(MakePlayer("held_key"), [](GamePlayer& player) {
    StartMap(player);
    player.Tap(SDLK_F7);
    player.Frames(20);
    for (const SDL_Keycode key : {SDLK_RETURN, SDLK_ESCAPE}) {
      player.Tap(SDLK_F1);
      player.Frames(20);
      ASSERT_TRUE(pAsh->modalDialogue->IsOpen());
      player.Hold(key, 30);
      player.Frames(20);
      EXPECT_FALSE(pAsh->modalDialogue->IsOpen());
      EXPECT_EQ(currentScreenId, Screen::Research);
    }
    player.Tap(SDLK_ESCAPE);
    player.Frames(20);
    EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
  });
  EXPECT_EQ(code, 0);
}
