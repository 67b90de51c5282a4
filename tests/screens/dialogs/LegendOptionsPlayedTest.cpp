// The window of legend options, which is made hidden: opened here, and worked with the mouse.
#include "gui/Window.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/ImageButton.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/windows/ButtonBar.h"
#include "screens/galaxy_map/windows/SavablePanels.h"
#include "support/MapPlayer.h"

using namespace galaxyMapView;

namespace {

void Play(const std::string& name, const std::string& settings, const std::function<void(GamePlayer&)>& script) {
  PreparePlayer(name, 1024, 768);
  std::ofstream(GetDataFolder(name) + "Quorvex.ini", std::ios::app) << settings;
  EXPECT_EQ(RunGame(name, script), 0);
}

Window& Legend() {
  return *processWindows.legendWindow;
}
CheckBox& Box(const char* name) {
  return dynamic_cast<CheckBox&>(*Legend().FindChild(name));
}
IntPoint GetGrip() {
  const Vector2 corner = Legend().GetPosition();
  return {int(corner.x) + 20, int(corner.y) + 15};
}

void DoubleClick(GamePlayer& player, IntPoint point) {
  player.MoveTo(point);
  player.Frames(2);
  player.Run([=] { pAsh->GalaxyMapLDblClick(point.x, point.y); });
}

void DragTo(GamePlayer& player, int x, int y) {
  player.MoveTo(GetGrip());
  player.Frames(2);
  player.Press();
  player.Frames(2);
  player.MoveTo(x + 20, y + 15);
  player.Frames(2);
  player.Release();
  player.Frames(20);
}

}  // namespace

TEST(LegendWindow, ShowsTheSettingsAndWritesThem) {
  Play("boxes", "Legend_ShipNames=TRUE\nLegend_Grid=FALSE\nGalaxyMap_LegendsWindowExpanded=TRUE\n",
       [](GamePlayer& player) {
         ASSERT_TRUE(player.WaitFor([] { return firstFrameProcessed; }));
         EXPECT_FALSE(Legend().IsVisible());
         EXPECT_EQ(Legend().GetPosition().x, 625);
         player.Run([] {
           Legend().SetVisible(true);
           Legend().FindChild("Close Button")->Click();
         });
         EXPECT_FALSE(Legend().IsVisible());

         StartMap(player);
         EXPECT_FALSE(Legend().IsVisible());
         EXPECT_TRUE(view.taskForcePanelWindow->FindChild("TFName"));
         player.Run([] {
           ShowLegendLayer();  // the map's other legend goes out of the way
           Legend().SetVisible(true);
         });
         player.Frames(20);
         EXPECT_EQ(Legend().GetPosition().x + Legend().GetWidth(), 1024);
         EXPECT_FALSE(Box("ShowGridCheckBox").IsChecked());
         EXPECT_FALSE(view.showGrid);
         ASSERT_TRUE(player.Click(&Box("ShowGridCheckBox")));
         EXPECT_EQ(pAsh->preferences->GetString("Legend_Grid"), "TRUE");
         EXPECT_TRUE(view.showGrid);
         Look(player, "legend_window");
       });
}

TEST(LegendWindow, FoldsUpAndKeepsClearOfTheBars) {
  Play("folding",
       "GalaxyMap_LegendsWindowX=5000\nGalaxyMap_LegendsWindowY=100\nGalaxyMap_LegendsWindowExpanded=FALSE\n",
       [](GamePlayer& player) {
         StartMap(player);
         player.Run([] { Legend().SetVisible(true); });
         const GameSettings& settings = *pAsh->preferences;
         EXPECT_EQ(Legend().GetPosition().x + Legend().GetWidth(), 1024);
         EXPECT_EQ(Legend().GetHeight(), 30);
         EXPECT_FALSE(Box("ShowGridCheckBox").IsVisible());
         Look(player, "legend_folded");

         IntRect title{};
         Legend().FindChild("Title Label")->GetScreenRect(title);
         DoubleClick(player, {(title.left + title.right) / 2, (title.top + title.bottom) / 2});
         EXPECT_EQ(Legend().GetHeight(), 30);
         DoubleClick(player, GetGrip());
         EXPECT_GT(Legend().GetHeight(), 220);
         EXPECT_TRUE(settings.GetBool("GalaxyMap_LegendsWindowExpanded"));
         EXPECT_TRUE(Box("ShowGridCheckBox").IsVisible());
         for (const char* name : {"ShowShipNamesCheckBox", "ShowShipNamesLabel", "Close Button"})
           EXPECT_FALSE(Legend().FindChild(name)->IsVisible()) << name;

         const Window& top = *view.topBarWindow;
         const int overBar = int(top.GetPosition().x) + 50;
         DragTo(player, overBar, 5);
         EXPECT_EQ(Legend().GetPosition().y, 5);
         EXPECT_EQ(settings.GetString(legendWindowKeys.y), "5");
         DoubleClick(player, GetGrip());
         EXPECT_EQ(Legend().GetPosition().y, top.GetPosition().y + top.GetHeight());

         const GuiControl& buttons = *view.buttonBarWindow->FindChild("Container");
         DragTo(player, int(buttons.GetAbsolutePosition().x) + 20, 730);
         EXPECT_EQ(Legend().GetPosition().y + 30, buttons.GetAbsolutePosition().y);

         ASSERT_TRUE(player.Click(Legend().GetLockButton()));
         EXPECT_TRUE(settings.GetBool(legendWindowKeys.locked));
         const float lockedAt = Legend().GetPosition().y;
         DragTo(player, 400, 400);
         EXPECT_EQ(Legend().GetPosition().y, lockedAt);
       });
}
