// Turns that end by themselves.
#include "game/saves/SaveGame.h"
#include "screens/dialogs/PagesPlayer.h"
#include "support/Cutscenes.h"
#include "support/TurnPlayer.h"

TEST(AutoEnd, GoesOnTurnByTurnUntilAClick) {
  const int code = RunGame("autoend", [](GamePlayer& player) {
    StartMap(player);
    player.Run([] {
      pAsh->preferences->SetBool("Preference_AutoEndTurn", true);
      pAsh->preferences->SetBool("Preference_AutoEndUntilClick", true);  // no message stops it
      SetCutscenesShown(false);
      gameState.autoEndBlocked = false;
      pAsh->GalaxyMapView(-1, -1, false, 1);
    });
    const u32 year = gameState.turn;
    ASSERT_TRUE(player.WaitFor([year] { return gameState.turn >= year + 3; }, 200));
    ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::GalaxyMap; }, 200));
    player.MoveTo(backBufferWidth / 2, backBufferHeight / 2);
    player.Press();
    player.Frames();
    player.Release();
    player.Frames();
    const u32 stopped = gameState.turn;
    player.Frames(20);
    EXPECT_EQ(gameState.turn, stopped);
    EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
    SaveGameHeader autosave;
    ASSERT_TRUE(CheckSaveFile(0, false, autosave));
    EXPECT_EQ(autosave.turn, stopped - 1);

    player.Run([] {
      gameState.gameWon = true;
      gameState.autoEndBlocked = false;
      pAsh->GalaxyMapView(-1, -1, false, 1);
    });
    player.Frames(20);
    EXPECT_EQ(gameState.turn, stopped) << "he is asked first whether he wants to play on";
    EXPECT_TRUE(pAsh->modalDialogue->IsOpen());
  });
  EXPECT_EQ(code, 0);
}

// Ticked after a quiet year, it waits for the next turn that the player ends himself.
TEST(AutoEnd, BeginsWithThePlayersNextTurn) {
  const int code = RunGame(MakePlayer("autoendoption", 1280, 720), [](GamePlayer& player) {
    StartMap(player);
    player.Run([] {
      pAsh->preferences->SetBool("Preference_AutoEndUntilClick", true);
      SetCutscenesShown(false);
      gameState.autoEndBlocked = false;
    });
    OpenPage(player, ManagedInterface::OptionsMenu);
    ASSERT_TRUE(player.Click(FindShown("wndAutoEndTurn")->FindChild("chkOption")));
    ClickControl(player, "btnAccept");
    player.Frames(20);
    ClickControl(player, "btnClose");  // of the game menu
    ASSERT_TRUE(player.WaitFor([] { return !Pages().IsVisible(); }, 100));
    const u32 year = gameState.turn;
    player.Tap(SDLK_F7);
    player.Tap(SDLK_F6);
    ASSERT_EQ(currentScreenId, Screen::GalaxyMap);
    player.Frames(20);
    EXPECT_EQ(gameState.turn, year);
    ASSERT_TRUE(PressTurnButton(player));
    EXPECT_TRUE(player.WaitFor([=] { return gameState.turn >= year + 3; }, 200));
  });
  EXPECT_EQ(code, 0);
}
