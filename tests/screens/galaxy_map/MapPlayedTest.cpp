
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "support/MapPlayer.h"
#include "support/TurnPlayer.h"

using namespace galaxyMapView;

TEST(PlayedMap, AnswersTheMouse) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = std::to_string(width);
    PreparePlayer(name, width, height);
    const int code = RunGame(name, [&, width = width](GamePlayer& player) {
      StartMap(player);
      player.Frames(20);
      EXPECT_EQ(backBufferWidth, width);
      player.Screenshot("start" + name);
      player.Tap(SDLK_SPACE);
      // The task force panel hangs below the home system, wherever that lies.
      const SubSector cell = pAsh->currentSector <= 3 ? SubSector(5, 95) : SubSector(2, 5);
      ClickCell(player, cell.sector, cell.subSector);
      EXPECT_EQ(pAsh->GetCurrentSubSector(), cell);
      player.Screenshot("whole" + name);
      const u32 year = gameState.turn;
      player.KeyDown(SDLK_LSHIFT);
      player.Tap(SDLK_RETURN);  // within the same frame
      player.KeyUp(SDLK_LSHIFT);
      EXPECT_TRUE(player.WaitFor([=] {
        return gameState.turn == year + 1 && currentScreenId == Screen::GalaxyMap && view.turn != TurnState::Runs;
      })) << ToNumber(currentScreenId);
      player.Frames(20);
      player.Screenshot("next" + name);

      player.Run([] {
        view.turn = TurnState::Requested;
        pAsh->saveGameInterface->ShowForSave(0);
      });
      player.Frames(20);
      EXPECT_EQ(gameState.turn, year + 1) << "the window would cover the turn's questions";
      player.Tap(SDLK_ESCAPE);
      EXPECT_TRUE(player.WaitFor([=] { return gameState.turn == year + 2; }));
    });
    EXPECT_EQ(code, 0);
  }
}

// The rounds of a quiet year pass in the sector, but nobody sees them.
TEST(PlayedMap, WhoClicksOnTurnWhileTheYearEndsCanEndTheNextOneAtOnce) {
  PreparePlayer("hurries", 1024, 768);
  const int code = RunGame("hurries", [](GamePlayer& player) {
    StartMap(player);
    const u32 year = gameState.turn;
    int key = 0;
    InitAppSignals().turnStarted.Connect(&key, [&](unsigned) {
      player.Press();
      player.Release();
    });
    ASSERT_TRUE(PressTurnButton(player));
    ASSERT_TRUE(WaitForNextYear(player, year));
    InitAppSignals().turnStarted.Disconnect(&key);
    ASSERT_TRUE(PressTurnButton(player));
    EXPECT_TRUE(WaitForNextYear(player, year + 1, 100));
  });
  EXPECT_EQ(code, 0);
}
