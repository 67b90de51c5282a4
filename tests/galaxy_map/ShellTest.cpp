#include "galaxy_map/MapPlayer.h"

using namespace galaxyMapView;

TEST(MapShell, ShowsAndAnswers) {
  const int code = RunGame("shell", [](GamePlayer& player) {
    StartMap(player);
    player.Frames(60);
    player.Screenshot("map");
  });
  EXPECT_EQ(code, 0);
}
