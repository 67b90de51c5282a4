// The way from the start to a new game, as a player walks it.
#include <gmock/gmock.h>

#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "foundation/GameSettings.h"
#include "foundation/Geometry.h"
#include "foundation/Screen.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/Tooltip.h"
#include "screens/setup/SetupGrid.h"
#include "support/GamePlayer.h"

namespace {

// A place of the virtual screen.
void ClickAt(GamePlayer& player, float x, float y) {
  player.Click(ToPixels(x, y));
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

// The first click ends the slide of the menu's column; the second one counts, however soon it comes.
TEST(SetupScreens, TakeTheSecondOfTwoQuickClicks) {
  const int code = RunGame("quick", [](GamePlayer& player) {
    ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::MainMenu; }));
    player.Frames(5);
    ClickMenuButton(player, 80);
    ASSERT_EQ(currentScreenId, Screen::MainMenu);
    player.ClickAgain();
    EXPECT_TRUE(player.WaitFor([] { return currentScreenId == Screen::NewGame; }, 50));
  });
  EXPECT_EQ(code, 0);
}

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
    int& relation = setupGrid.opponents[1].values[3];
    relation = 0;
    player.MoveTo(ToPixels(400, 490));
    player.Frames(2);
    EXPECT_THAT(pAsh->tooltip->GetText(), testing::StartsWith("You can set a starting relation"));
    relation = 3;
    ClickAt(player, 540, 490);  // the very top of its lower arrow
    EXPECT_EQ(relation, 4);
    ClickAt(player, 580, 170);  // it takes no part
    Look(player, "opponents_left_out");
    const int race = setupGrid.opponents[1].race;
    ClickAt(player, 820, 730);
    ASSERT_EQ(currentScreenId, Screen::NewGame);
    EXPECT_EQ(raceDefinitions[std::size_t(race)].governmentName, "Order of Iron");
    EXPECT_EQ(pAsh->raceEnabled[race], 0u);
    // Allies are no opponents.
    for (const Relation feeling : {Relation::Alliance, Relation::Neutral}) {
      for (RACE& other : raceDefinitions) other.startingRelations[pAsh->playerRaceId] = feeling;
      ClickAt(player, 835, 730);
      EXPECT_EQ(ManagedInterface::Instance()->IsVisible(), feeling == Relation::Neutral);
      player.Screenshot(feeling == Relation::Neutral ? "game_options" : "only_allies");
    }
    EXPECT_THAT(pAsh->GetMessageOverlay()->text, testing::StartsWith("You have only allies"));
    player.Hold(SDLK_ESCAPE, 20);
    EXPECT_FALSE(ManagedInterface::Instance()->IsVisible());
    ASSERT_EQ(currentScreenId, Screen::NewGame) << "the key has only closed the options";
    // Only the Humans have a tutorial, which brings the missions with it. These know the others by their own names.
    raceDefinitions[std::size_t(race)].startingRelations[humanRace] = Relation::Alliance;
    for (const int leader : {ruzoruvRace, humanRace}) {
      player.Run([=] { pAsh->playerRaceId = u32(leader); });
      ClickAt(player, 628, 721);
      EXPECT_EQ(pAsh->preferences->GetBool("Preference_QuestsEnabled"), leader == humanRace);
      EXPECT_EQ(raceDefinitions[std::size_t(race)].governmentName == "Order of Iron", leader != humanRace);
    }
    EXPECT_NE(raceDefinitions[std::size_t(race)].startingRelations[humanRace], Relation::Alliance);
    ClickAt(player, 850, 262);
    ASSERT_EQ(currentScreenId, Screen::Opponents);
    for (const Screen back : {Screen::NewGame, Screen::MainMenu}) {
      player.Hold(SDLK_ESCAPE, 5);
      EXPECT_EQ(currentScreenId, back);
    }
  });
  EXPECT_EQ(code, 0);
}

// On a screen of 2160 lines the menu's column is as large as on one of 1080, and it shrinks to fit into a low one.
TEST(SetupScreens, MenuFitsLargeAndSmallScreens) {
  const struct {
    int width, height, modsX, modsY;
  } cases[] = {{3840, 2160, 2450, 1288}, {2560, 1440, 1633, 859}, {640, 480, 437, 370}};
  for (const auto& test : cases) {
    const std::string name = "menu" + std::to_string(test.height);
    PreparePlayer(name, test.width, test.height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      if (GetChosenSize()) return;
      ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::MainMenu; }));
      ASSERT_EQ(backBufferHeight, test.height);
      player.Frames(5);
      player.Click(10, 10);  // ends the slide
      player.Click(test.modsX, test.modsY);
      EXPECT_TRUE(ManagedInterface::Instance()->IsShowing(ManagedInterface::Modding, false));
    });
    EXPECT_EQ(code, 0);
  }
}

TEST(SetupScreens, CustomizeTheRaceOnlyWhenAccepted) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = "customize" + std::to_string(width);
    PreparePlayer(name, width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      OpenNewGameScreen(player);
      const RACE& race = raceDefinitions[pAsh->playerRaceId];
      const RACE before = race;
      const auto edit = [&player] {
        player.Run([] { SetScreen(Screen::RaceCustomization); });
        ClickAt(player, 350, 140);
        player.Type("Iron Pact");
        ClickAt(player, 800, 140);  // takes the first name and begins the second
        player.Type("Anvil");
        ClickAt(player, 700, 615);  // the second ability of the third column
        ClickAt(player, 600, 615);  // between the boxes
      };
      edit();
      Look(player, name);
      ClickAt(player, 200, 730);
      EXPECT_EQ(currentScreenId, Screen::NewGame);
      edit();
      player.Tap(SDLK_ESCAPE);
      EXPECT_EQ(currentScreenId, Screen::NewGame);

      // Nothing is left of the edits that were given up.
      player.Run([] { SetScreen(Screen::RaceCustomization); });
      ClickAt(player, 820, 730);
      EXPECT_EQ(race.governmentName, before.governmentName);
      EXPECT_EQ(race.specialAbilities, before.specialAbilities);

      edit();
      ClickAt(player, 820, 730);
      EXPECT_EQ(currentScreenId, Screen::NewGame);
      EXPECT_EQ(race.governmentName, "Iron Pact");
      EXPECT_EQ(race.homeWorldName, "Anvil");
      EXPECT_EQ(race.specialAbilities.front(), Ability::Immaterial);
      EXPECT_EQ(race.planetSize, before.planetSize);
    });
    EXPECT_EQ(code, 0);
  }
}
