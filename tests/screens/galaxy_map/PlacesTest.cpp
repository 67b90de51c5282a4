// Where things lie on the map, how the camera moves, and which window is on top. No window is needed for it.
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "gui/Window.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/windows/WindowLayers.h"

using namespace galaxyMapView;

namespace {

class MapPlaces : public testing::Test {
 protected:
  MapPlaces() { Resize(1024, 768); }
  ~MapPlaces() override { Resize(1024, 768); }

  static void Resize(int width, int height) {
    backBufferWidth = width;
    backBufferHeight = height;
    UpdateLayout();
    camera = {};
    view.mapDragging = false;
  }
  static void Pass(double seconds, const u8* keys = nullptr) {
    frameSeconds = seconds;
    UpdateCamera(keys);
  }
};

TEST_F(MapPlaces, EveryCellIsFoundWhereItIsDrawnAtEverySizeAndZoom) {
  for (const auto& [width, height] : {std::pair{1024, 768}, {1280, 720}, {1920, 1080}, {2560, 1440}}) {
    Resize(width, height);
    for (const float zoom : {1.0f, 2.5f, 4.0f}) {
      camera.zoom = zoom;
      camera.position = {70, -30};
      for (u32 sector = 1; sector <= 6; ++sector) {
        for (u32 subSector = 1; subSector <= 100; ++subSector) {
          const Vector2 centre = GetSubSectorCentre(sector, subSector);
          const IntPoint pixel = MapToScreen(centre.x, centre.y);
          ASSERT_EQ(FindSubSectorAt(pixel.x, pixel.y), SubSector(sector, subSector)) << width << " x " << height;
          const platform::Vector3 drawn = platform::TransformPoint({centre.x, centre.y, 0}, GetViewMatrix());
          ASSERT_NEAR(drawn.x, pixel.x, 0.51);
          ASSERT_NEAR(drawn.y, pixel.y, 0.51);
        }
      }
    }
  }
}

TEST_F(MapPlaces, NothingLiesOutsideTheGrid) {
  const int left = int(std::ceil(layout.left)), top = int(layout.top);
  const int right = int(std::ceil(layout.left + layout.width));
  const int bottom = int(layout.top + layout.height);
  EXPECT_EQ(MapToSubSector(left, top), SubSector(1, 1));
  EXPECT_EQ(MapToSubSector(right - 1, bottom - 1), SubSector(6, 100));
  for (const IntPoint& point :
       {IntPoint{left - 1, top}, {left, top - 1}, {right, top}, {left, bottom}, {-5000, 99999}}) {
    EXPECT_FALSE(MapToSubSector(point.x, point.y)) << point.x << ", " << point.y;
  }
}

TEST_F(MapPlaces, ZoomGoesToTheCellWithinItsLimits) {
  SetZoom(9, 5, 45, false);
  EXPECT_EQ(camera.zoomTarget, GALAXY_MAP_MAX_ZOOM);
  for (int frame = 0; frame < 60; ++frame) Pass(0.01);
  EXPECT_EQ(camera.zoom, GALAXY_MAP_MAX_ZOOM);
  EXPECT_EQ(camera.animationTime, 0);
  EXPECT_EQ(FindSubSectorAt(backBufferWidth / 2, backBufferHeight / 2), SubSector(5, 45));
  SetZoom(0, 1, 1, false);
  SetZoom(-1, 1, 1, false);
  EXPECT_EQ(camera.zoomTarget, GALAXY_MAP_MAX_ZOOM);
}

TEST_F(MapPlaces, LockedMoveCanNotBeInterrupted) {
  SetZoom(2, 1, 1, true);
  u8 keys[256] = {};
  keys[ToNumber(Key::Right)] = 0x80;
  Pass(0.1, keys);
  const Vector2 target = camera.target;
  SetZoom(4, 6, 100, false);
  Pass(0.1, keys);
  EXPECT_EQ(camera.zoomTarget, 2);
  EXPECT_EQ(camera.target, target);
  Pass(1);
  EXPECT_FALSE(camera.locked);
}

TEST_F(MapPlaces, KeysPanTheMapUntilItsBackdropEnds) {
  camera.zoom = camera.zoomTarget = 2;
  u8 keys[256] = {};
  keys[ToNumber(Key::Left)] = keys[ToNumber(Key::Right)] = 0x80;
  Pass(0.1, keys);
  EXPECT_EQ(camera.position.x, 0);
  keys[ToNumber(Key::Right)] = 0;
  float before = 0;
  for (int frame = 0; frame < 5; ++frame) {
    Pass(0.1, keys);
    EXPECT_NEAR(camera.position.x - before, 20, 0.01);
    before = camera.position.x;
  }
  for (int frame = 0; frame < 500; ++frame) Pass(0.1, keys);
  EXPECT_EQ(camera.position.x, camera.maxPosition.x);
  keys[ToNumber(Key::Left)] = 0;
  keys[ToNumber(Key::Right)] = 0x80;
  Pass(0.1, keys);
  EXPECT_LT(camera.position.x, camera.maxPosition.x) << "the way back begins at once";
}

TEST(MapWindows, TheOneInUseLiesOnTop) {
  MakeMapWindows();
  view.windowLayers.clear();
  view.activeControl = nullptr;
  std::vector<std::shared_ptr<Window>> windows(30);
  for (auto& window : windows) SetActiveControl((window = std::make_shared<Window>()).get());
  const auto layer = [](const std::shared_ptr<Window>& window) { return view.windowLayers[window.get()]; };
  const auto isTop = [&](const std::shared_ptr<Window>& top) {
    return std::all_of(windows.begin(), windows.end(),
                       [&](const auto& other) { return other == top || layer(other) < layer(top); });
  };
  EXPECT_TRUE(isTop(windows.back()));
  SetActiveControl(windows[3].get());
  EXPECT_TRUE(isTop(windows[3]));

  SetActiveControl(view.taskForcePanelWindow.get());
  EXPECT_TRUE(isTop(view.taskForcePanelWindow));
  EXPECT_GT(layer(view.ordersWindow), layer(view.taskForcePanelWindow));

  processWindows.officeWindow = std::make_shared<Window>();
  processWindows.officeWindowOpen = true;
  SetActiveControl(windows[7].get());
  EXPECT_TRUE(isTop(processWindows.officeWindow));
  EXPECT_GT(layer(view.topBarWindow), layer(processWindows.officeWindow));
  processWindows = {};
  view.windowLayers.clear();
  view.activeControl = nullptr;
}

TEST(MapSelection, StaysWithItsTaskForceWhenIdsChange) {
  FollowTaskForceIds();
  auto& deleted = GetTaskForceSignals().deleted;
  auto& renumbered = GetTaskForceSignals().renumbered;
  view.selectedTaskForce = 9;
  view.pendingOrder = OrderKind::Patrol;
  deleted.Emit(3);
  renumbered.Emit(9, 3);
  EXPECT_EQ(view.selectedTaskForce, 3u);
  EXPECT_EQ(view.pendingOrder, OrderKind::Patrol);
  deleted.Emit(3);
  EXPECT_EQ(view.selectedTaskForce, 0u);
  EXPECT_EQ(view.pendingOrder, OrderKind::None);
}

}  // namespace
