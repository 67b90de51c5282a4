// A player's first evening: from the menu into a game, ten turns, a save, out of the program and back again.
#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "game/saves/SaveGame.h"
#include "gui/GuiContext.h"
#include "gui/ManagedInterface.h"
#include "screens/galaxy_map/MapFrame.h"
#include "screens/galaxy_map/MapState.h"
#include "support/GamePlayer.h"
#include "support/SavedGame.h"
#include "support/TurnPlayer.h"

namespace {

constexpr int newGameButton = 80, continueButton = 175;

void ReachMenu(GamePlayer& player) {
  ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::MainMenu; }));
  player.Frames(5);
  player.Click(10, 10);  // the buttons are in their place at once
  player.Frames(5);
}

void ClickMenu(GamePlayer& player, int y) {
  player.Click(backBufferWidth - backBufferWidth * 424 / 1024 + 100, y + backBufferHeight * 130 / 768);
}

GuiControl* FindOnPage(const char* name) {
  return ManagedInterface::Instance()->FindChild(name);
}

bool ClickPage(GamePlayer& player, const char* name) {
  return player.WaitFor([&] { return FindOnPage(name) && ManagedInterface::Instance()->GetFadeFactor() == 1; }) &&
         player.Click(FindOnPage(name));
}

GuiControl* FindInSaveWindow(const char* name) {
  GuiControl* root = guiRoots.saveWindow ? guiRoots.saveWindow() : nullptr;
  return root ? root->FindChild(name) : nullptr;
}

void BeginGame(GamePlayer& player) {
  ClickMenu(player, newGameButton);
  ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::NewGame; }));
  player.Frames(30);
  // He needs no lessons: without the missions there is no tutorial either.
  for (const IntPoint button : {ToPixels(474, 721), ToPixels(828, 730)}) player.Click(button);
  player.Frames(40);
  player.Screenshot("first-options");
  ASSERT_TRUE(ClickPage(player, "btnAccept"));
  ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::GalaxyMap; }));
  EXPECT_TRUE(player.WaitFor([] { return galaxyMapView::GetInputDelay() == 0; }));  // it comes out of the dark
  player.Frames(10);
}

void PlayTurns(GamePlayer& player, int count) {
  for (int i = 0; i < count; ++i) {
    const u32 year = gameState.turn;
    ASSERT_TRUE(player.Click(galaxyMapView::view.buttonBarWindow->FindChild("Turn")));
    const bool over = WaitForNextYear(player, year);
    if (!over) player.Screenshot("first-stuck");
    ASSERT_TRUE(over) << "turn " << i << ", screen " << ToNumber(currentScreenId) << ", page "
                      << ManagedInterface::Instance()->GetInterfaceId();
    player.Frames(10);
  }
}

}  // namespace

TEST(FirstGame, IsPlayedSavedAndGoneOnWith) {
  const std::string player = "first";
  ForgetPlayer(player);
  int code = RunGame(player, [](GamePlayer& player) {
    ReachMenu(player);
    player.Screenshot("first-menu");
    ASSERT_NO_FATAL_FAILURE(BeginGame(player));
    player.Screenshot("first-map");
    PlayTurns(player, 10);
    player.Screenshot("first-map-later");
    SaveGameHeader autosave;
    ASSERT_TRUE(CheckSaveFile(0, false, autosave));
    EXPECT_EQ(autosave.turn, gameState.turn - 1);

    player.Tap(SDLK_ESCAPE);  // ends the selection that the game begins with
    if (!ManagedInterface::Instance()->IsVisible()) player.Tap(SDLK_ESCAPE);
    player.Frames(40);
    player.Screenshot("first-game-menu");
    ASSERT_TRUE(ClickPage(player, "btnSaveGame"));
    player.Frames(40);
    ASSERT_TRUE(player.Click(FindInSaveWindow("Slots")->FindChild("1")));
    ASSERT_TRUE(player.Click(FindInSaveWindow("Txt")));
    player.Type("Ten years");
    player.Frames(10);
    player.Screenshot("first-save");
    ASSERT_TRUE(player.Click(FindInSaveWindow("Save")));
    player.Frames(60);
    player.Screenshot("first-saved");
    player.CloseWindow();
    player.Frames(3);
  });
  ASSERT_EQ(code, 0);

  code = RunGame(player, [](GamePlayer& player) {
    ReachMenu(player);
    ClickMenu(player, continueButton);
    ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::GalaxyMap; }));
    player.Frames(30);
    EXPECT_EQ(gameState.turn, 2161u);
    player.Screenshot("first-continued");
    // What an impatient player clicks while the game loads doesn't end a year, also when he lets go later.
    for (const bool letsGoLater : {false, true}) {
      player.MoveTo(GetMiddle(*galaxyMapView::view.buttonBarWindow->FindChild("Turn")));
      player.Run([&] {
        ASSERT_TRUE(LoadGame(1, false));
        player.Press();
        if (!letsGoLater) player.Release();
      });
      if (letsGoLater) player.Release();
      player.Frames(30);
      EXPECT_EQ(gameState.turn, 2161u);
      EXPECT_FALSE(guiContext.leftButtonHeld);
    }
    PlayTurns(player, 1);
  });
  EXPECT_EQ(code, 0);
}

// What all played tests rely on: neither the time of day nor the length of the logos leaves a trace in the game.
TEST(FirstGame, IsTheSameHoweverLongTheWayToItTook) {
  const auto play = [](int idleFrames) {
    const std::string name = "twin", file = GetPlayerFolder(name) + "/game";
    PreparePlayer(name, 1024, 768);
    const int code = RunGame(name, [&](GamePlayer& player) {
      ReachMenu(player);
      player.Frames(idleFrames);
      ASSERT_NO_FATAL_FAILURE(BeginGame(player));
      PlayTurns(player, 3);
      std::ofstream(file) << StoreBody();
    });
    EXPECT_EQ(code, 0);
    return ReadFile(file);
  };
  const std::string hurried = play(0), idle = play(77);
  ASSERT_FALSE(hurried.empty());
  EXPECT_EQ(FindDifference(hurried, idle), -1);
}
