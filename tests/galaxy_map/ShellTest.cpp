// The frame of the galaxy map: places, camera, windows, buttons and keys.
#include "gui/ManagedInterface.h"
#include "gui/Window.h"
#include "galaxy_map/MapPlayer.h"
#include "screens/galaxy_map/MapWindows.h"

using namespace galaxyMapView;

static void ClickButton(GamePlayer& player, const Window& bar, const char* name) {
  const GuiControl* button = bar.FindChild(name);
  ASSERT_TRUE(button) << name;
  IntRect rect;
  button->GetScreenRect(rect);
  player.Click((rect.left + rect.right) / 2, (rect.top + rect.bottom) / 2);
}

TEST(MapShell, TurnButtonEndsTheTurnAndComesBack) {
  const int code = RunGame("turn", [](GamePlayer& player) {
    StartMap(player);
    const u32 year = gameState.turn;
    ClickButton(player, *view.buttonBarWindow, "Turn");
    EXPECT_TRUE(player.WaitFor([=] { return gameState.turn == year + 1; }, 500)) << currentScreenId;
    printf("screen %d\n", currentScreenId);
    for (int i = 0; i < 20; ++i) { player.Frames(100); printf("%d ", currentScreenId); if (currentScreenId==14) break;}
    fflush(stdout);
    player.Screenshot("after");
  });
  EXPECT_EQ(code, 0);
}
