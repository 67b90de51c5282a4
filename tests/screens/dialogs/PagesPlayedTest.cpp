#include "screens/dialogs/PagesPlayer.h"

#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "gui/controls/TabControl.h"

namespace {

void ShowTabs(GamePlayer& player, const std::string& name, const std::string& picture) {
  auto* tabs = dynamic_cast<TabControl*>(Pages().FindChild(name));
  ASSERT_NE(tabs, nullptr) << name;
  for (std::size_t i = 0; i < tabs->GetPageCount(); ++i) {
    player.Run([=] { tabs->SelectTab(i); });
    player.Screenshot(picture + ToString(i));
  }
}

// Each box switches its own layer of the map and no other.
void ClickLegendBoxes(GamePlayer& player) {
  using galaxyMapView::MapState;
  static constexpr struct {
    const char* row;
    bool MapState::*isShown;
  } boxes[] = {{"wndStarNames", &MapState::showStarNames},
               {"wndGrid", &MapState::showGrid},
               {"wndMajorRoutes", &MapState::showMajorTrade},
               {"wndMinorRoutes", &MapState::showMinorTrade},
               {"wndLocalRoutes", &MapState::showLocalTrade}};
  const auto read = [] {
    std::vector<bool> shown;
    for (const auto& box : boxes) shown.push_back(galaxyMapView::view.*box.isShown);
    return shown;
  };
  for (std::size_t i = 0; i < std::size(boxes); ++i) {
    std::vector<bool> expected = read();
    expected[i].flip();
    ASSERT_TRUE(player.Click(Pages().FindChild(boxes[i].row)->FindChild("chkOption")));
    EXPECT_EQ(read(), expected) << boxes[i].row;
  }
}

}  // namespace

TEST(Pages, HaveEveryControlThatIsLookedFor) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = MakePlayer("pages", width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      StartMap(player);
      for (int id = 0; id < ManagedInterface::Empty; ++id) {
        OpenPage(player, id);
        ASSERT_NE(Pages().GetPage(), nullptr) << "page " << id;
        player.Screenshot(name + "_page" + ToString(id));
        if (id == ManagedInterface::OptionsMenu) ShowTabs(player, "tbcOptions", name + "_options");
        if (id == ManagedInterface::ManagementLists) ShowTabs(player, "tbcLists", name + "_lists");
        if (id == ManagedInterface::MapLegend) ShowTabs(player, "tbcMapLegend", name + "_legend");
        player.Run([] { Pages().Hide(0); });
      }
    });
    EXPECT_EQ(code, 0);
    EXPECT_EQ(ReadFile(GetDataFolder(name) + "Logs/layout.txt"), "");
  }
}

TEST(Pages, OpenTheLegendOnTheScreenWhereverItWas) {
  const int code = RunGame(MakePlayer("legend"), [](GamePlayer& player) {
    StartMap(player);
    for (const char* place : {"1800", "-300"}) {
      pAsh->preferences->SetString("GalaxyMap_LegendsWindowX", place);
      pAsh->preferences->SetString("GalaxyMap_LegendsWindowY", place);
      OpenPage(player, ManagedInterface::MapLegend);
      IntRect rect;
      Pages().GetPage()->GetScreenRect(rect);
      EXPECT_TRUE(rect.left >= 0 && rect.top >= 0 && rect.right <= 1024 && rect.bottom <= 768) << place;
      Look(player, std::string("legend") + place);
      player.Run([] { Pages().Hide(0); });
    }
    OpenPage(player, ManagedInterface::MapLegend);
    player.Frames(20);
    ClickLegendBoxes(player);

    // Where it is let go it stands after the next start.
    const Vector2 corner = Pages().GetPage()->GetPosition();
    const IntPoint grip{int(corner.x) + 40, int(corner.y) + 10};
    player.MoveTo(grip);
    player.Frames(2);
    player.Press();
    for (const int way : {0, 20, 50}) {
      player.MoveTo(grip.x + way, grip.y + way);
      player.Frames(2);
    }
    player.Release();
    player.Frames(2);
    EXPECT_EQ(Pages().GetPage()->GetPosition(), (Vector2{corner.x + 50, corner.y + 50}));
    EXPECT_EQ(pAsh->preferences->GetString("GalaxyMap_LegendsWindowX"), FloatToStringTrimmed(corner.x + 50));
    EXPECT_EQ(pAsh->preferences->GetString("GalaxyMap_LegendsWindowY"), FloatToStringTrimmed(corner.y + 50));
  });
  EXPECT_EQ(code, 0);
}

TEST(Pages, ExplainTheScreenBehindThem) {
  const std::string name = MakePlayer("help");
  const int code = RunGame(name, [&](GamePlayer& player) {
    StartMap(player);
    player.Tap(SDLK_F1);
    player.Frames(90);
    player.Screenshot(name);
    ManagedInterface* help = pAsh->modalDialogue->GetOwner();
    ASSERT_TRUE(help && help->IsShowing(ManagedInterface::HelpOverlay, false));
    const GuiControl* marks = help->FindChild("wndGalaxyMapView");
    ASSERT_TRUE(marks && marks->IsVisible());
    const GuiControl* mark = marks->FindChild("wndAnnotation8");
    ASSERT_NE(mark, nullptr);
    player.MoveTo(GetMiddle(*mark));
    player.Frames(90);
    EXPECT_NE(pAsh->tooltip->GetText().find("Ends the turn"), std::string::npos);
    player.Screenshot(name + "_mark");
    player.Tap(SDLK_F1);
    player.Frames(60);
    EXPECT_FALSE(help->IsVisible());
  });
  EXPECT_EQ(code, 0);
}

TEST(Pages, AClickOnTheLastWordsOverTheFilmOfAVictoryEndsIt) {
  const int code = RunGame(MakePlayer("victory"), [](GamePlayer& player) {
    StartMap(player);
    player.Run([] {
      gameState.endingKind = EndingKind::AlienWin;
      pAsh->PlayNextPresentation();
    });
    ASSERT_EQ(currentScreenId, Screen::EndingVideo);
    player.Frames(20);
    ASSERT_TRUE(player.Click(FindShown("txtSubs1")));
    EXPECT_NE(currentScreenId, Screen::EndingVideo);
  });
  EXPECT_EQ(code, 0);
}
