// The way from the start to a new game, as a player walks it.
#include "app/CAsh.h"
#include "data/RaceTables.h"
#include "foundation/GameSettings.h"
#include "foundation/Geometry.h"
#include "foundation/Screen.h"
#include "screens/setup/SetupGrid.h"
#include "support/GamePlayer.h"

namespace {

// A place of the virtual screen.
void ClickAt(GamePlayer& player, float x, float y) {
  const Vector2 place = VirtualToScreen(x, y, backBufferWidth, backBufferHeight, false);
  player.Click(static_cast<int>(place.x), static_cast<int>(place.y));
}

void ClickMenuButton(GamePlayer& player, int y) {
  player.Click(backBufferWidth - backBufferWidth * 424 / 1024 + 100, y + backBufferHeight * 130 / 768);
}

void OpenNewGameScreen(GamePlayer& player) {
  ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::MainMenu; }));
  player.Frames(5);
  player.Click(10, 10);  // ends the slide
  player.Frames(30);
  player.Screenshot("menu");
  ClickMenuButton(player, 80);
  ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::NewGame; }));
}

}  // namespace

TEST(SetupScreens, SetGalaxyAndOpponentsAndGoBack) {
  const int code = RunGame("setup", [](GamePlayer& player) {
    OpenNewGameScreen(player);
    player.Frames(40);
    player.Screenshot("newgame");
    const int stars = setupGrid.galaxy[GalaxySetting::Stars];
    ClickAt(player, 476, 594);  // fewer stars
    EXPECT_EQ(setupGrid.galaxy[GalaxySetting::Stars], std::max(0, stars - 1));
    const std::string key = "Preference_QtyStars_Idx";
    ClickAt(player, 850, 262);  // the second opponent
    ASSERT_EQ(currentScreenId, Screen::Opponents);
    EXPECT_EQ(pAsh->preferences->GetString(key), std::to_string(setupGrid.galaxy[GalaxySetting::Stars]));
    player.Frames(20);
    player.Screenshot("opponents");
    pAsh->preferences->SetBool("Preference_QuestsEnabled", false);
    pAsh->preferences->SetBool("Preference_TutorialsEnabled", false);
    ClickAt(player, 300, 190);  // its name
    player.Type("Order of Iron");
    player.Tap(SDLK_RETURN);
    ClickAt(player, 580, 170);  // it takes no part
    const int race = setupGrid.opponents[1].race;
    ClickAt(player, 820, 730);
    ASSERT_EQ(currentScreenId, Screen::NewGame);
    EXPECT_EQ(raceDefinitions[std::size_t(race)].governmentName, "Order of Iron");
    EXPECT_EQ(pAsh->raceEnabled[race], 0u);
    player.Tap(SDLK_ESCAPE);
    EXPECT_EQ(currentScreenId, Screen::MainMenu);
  });
  EXPECT_EQ(code, 0);
}
