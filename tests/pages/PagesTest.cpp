#include "pages/PagesPlayer.h"

#include "gui/TabControl.h"

namespace {

void ShowTabs(GamePlayer& player, const std::string& name, const std::string& picture) {
  auto* tabs = dynamic_cast<TabControl*>(Pages().FindChild(name));
  ASSERT_NE(tabs, nullptr) << name;
  for (std::size_t i = 0; i < tabs->GetPageCount(); ++i) {
    RunInGame(player, [=] { tabs->SelectTab(i); });
    player.Screenshot(picture + ToString(i));
  }
}

}  // namespace

TEST(Pages, HaveEveryControlThatIsLookedFor) {
  for (const auto& [width, height] : {std::pair{1024, 768}, {1920, 1080}}) {
    const std::string name = MakePlayer("pages", width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      StartMap(player);
      for (const int id : {0, 1, 2, 3, 6, 8, 10, 11, 12, 13, 14}) {
        OpenPage(player, id);
        ASSERT_NE(Pages().GetPage(), nullptr) << "page " << id;
        player.Screenshot(name + "_page" + ToString(id));
        if (id == ManagedInterface::OptionsMenu) ShowTabs(player, "tbcOptions", name + "_options");
        if (id == ManagedInterface::MapLegend) ShowTabs(player, "tbcMapLegend", name + "_legend");
        RunInGame(player, [] { Pages().Hide(0); });
      }
    });
    EXPECT_EQ(code, 0);
    EXPECT_EQ(ReadText(GetDataFolder(name) + "Logs/layout.txt"), "");
  }
}
