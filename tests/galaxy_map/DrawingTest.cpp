// The map as the player sees it, drawn by the running program.
#include "app/ScreenTable.h"
#include "engine/RenderBatch.h"
#include "galaxy_map/MapPlayer.h"
#include "gui/ManagedInterface.h"
#include "race/CRace.h"
#include "race/TaskForceOrders.h"
#include "screens/dialogs/InGameWindows.h"

using namespace galaxyMapView;

namespace {

const RenderBatch::Layer& GetLayer(u32 layer) {
  return view.overlayBatch->layers[layer];
}

u32 FindOwnTaskForce() {
  for (u32 id = 1; const TASKFORCE_DEF* taskForce = FindTaskForce(id); ++id) {
    const OBJ_DEF* ship = taskForce->shipCount ? FindLiveObject(taskForce->ships[0]) : nullptr;
    if (ship && ship->owner == pAsh->playerRaceId && ship->shipType <= 3) return id;
  }
  return 0;
}

int CountSuns() {
  return static_cast<int>(GetLayer(7).groups.empty() ? 0 : GetLayer(7).groups[0].sprites.size());
}

}  // namespace

TEST(MapDrawing, ShowsWhereFleetsAreBoundFor) {
  const int code = RunGame("fleets", [](GamePlayer& player) {
    StartMap(player);
    const u32 id = FindOwnTaskForce();
    ASSERT_NE(id, 0u);
    const OBJ_DEF& ship = *FindObject(FindTaskForce(id)->ships[0]);
    player.Frames(2);
    EXPECT_TRUE(GetLayer(8).groups.empty());
    EXPECT_FALSE(GetLayer(9).groups.empty());

    const u32 target = ship.subSector > 50 ? ship.subSector - 40 : ship.subSector + 40;
    RunInGame(player, [&] { SetTaskForceMoveOrder(id, ship.sector, target); });
    EXPECT_FALSE(GetLayer(8).groups.empty());
    ASSERT_EQ(GetLayer(12).textLines.size(), 1u);
    EXPECT_EQ(GetLayer(12).textLines[0].text,
              std::to_string(pAsh->GetTaskforceETA(id, ship.sector, ship.subSector, ship.sector, target)));
    player.Screenshot("fleets");
  });
  EXPECT_EQ(code, 0);
}

TEST(MapDrawing, ShowsNamesOfKnownSystemsAndAllStars) {
  const int code = RunGame("names", [](GamePlayer& player) {
    StartMap(player);
    player.Frames(40);
    CRace& race = *pAsh->races[pAsh->playerRaceId];
    for (SystemKnowledge& system : race.systems) system.known = 0;
    RunInGame(player, [] {
      pAsh->preferences->SetBool("Legend_StarNames", true);
      SetZoom(1, 0, 0, false);
    });
    player.WaitFor([] { return camera.zoom == 1; });
    player.Frames(2);
    EXPECT_TRUE(GetLayer(10).textLines.empty());
    EXPECT_GE(CountSuns(), static_cast<int>(pAsh->starCount));

    const u32 home = FindPlanet(race.GetCapitalPlanet())->starId;
    race.systems[home - 1].known = race.systems[home % pAsh->starCount].known = 1;
    player.Frames(2);
    ASSERT_EQ(GetLayer(10).textLines.size(), 2u);
    const auto& lines = GetLayer(10).textLines;
    EXPECT_EQ(std::max(lines[0].alpha, lines[1].alpha), 204);  // the displayed one stands out
    EXPECT_EQ(std::min(lines[0].alpha, lines[1].alpha), 51);
    RunInGame(player, [] { pAsh->preferences->SetBool("Legend_StarNames", false); });
    EXPECT_TRUE(GetLayer(10).textLines.empty());
  });
  EXPECT_EQ(code, 0);
}

TEST(MapDrawing, FollowsThePointerAndTheWheel) {
  const int code = RunGame("camera", [](GamePlayer& player) {
    StartMap(player);
    player.WaitFor([] { return camera.animationTime == 0; });
    const int x = backBufferWidth / 2, y = backBufferHeight / 2;
    player.MoveTo(x, y);
    player.Frames(2);
    player.Press();
    player.Frames(2);
    const Vector2 before = camera.target;
    player.MoveTo(x + 5, y + 5);
    player.Frames(2);
    EXPECT_EQ(camera.target, before);  // so little is no drag
    player.MoveTo(x + 45, y + 5);
    player.Frames(2);
    EXPECT_NEAR(camera.target.x - before.x, 40 / camera.zoom, 0.5f);
    player.Release();
    player.Frames(2);
    const float zoom = camera.zoomTarget;
    player.Wheel(1);
    player.Frames(2);
    EXPECT_EQ(camera.zoomTarget, zoom + 0.5f);
  });
  EXPECT_EQ(code, 0);
}

TEST(MapDrawing, OpensANewGameOutOfTheDark) {
  const int code = RunGame("veil", [](GamePlayer& player) {
    StartMap(player, false);
    constexpr u32 veil = 811;
    EXPECT_GT(gameState.newGameIntroTimer, 0);
    EXPECT_TRUE(view.interfaceBatch->layers.contains(veil));
    EXPECT_TRUE(player.WaitFor([] { return gameState.newGameIntroTimer == 0; }));
    player.Frames(2);
    EXPECT_FALSE(view.interfaceBatch->layers.contains(veil));
  });
  EXPECT_EQ(code, 0);
}

TEST(MapDrawing, ShowsTheTurnsProgressOverTheGalaxyOnOtherScreens) {
  const int code = RunGame("progress", [](GamePlayer& player) {
    StartMap(player);
    constexpr int otherScreen = 9001;
    GetScreenHandlers(otherScreen).frame = [](CAsh&, const FrameInput&) {
      std::get<DrawStandaloneSignal>(InitMapSignals()).Emit(1, true);
    };
    RunInGame(player, [] { SetScreen(otherScreen); });
    ManagedInterface& pages = *ManagedInterface::Instance();
    ASSERT_TRUE(player.WaitFor([&] { return pages.GetInterfaceId() == ManagedInterface::TurnProgress; }, 20));
    player.Frames(60);
    player.Screenshot("progress");
    RunInGame(player, [] { SetScreen(18); });
  });
  EXPECT_EQ(code, 0);
}
