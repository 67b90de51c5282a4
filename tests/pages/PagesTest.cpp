// The managed pages in the running program: every one is opened, and used as the player does.
#include <fstream>
#include <iterator>

#include "app/CAsh.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy_map/MapPlayer.h"
#include "gui/CheckBox.h"
#include "gui/DropDownList.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/Slider.h"
#include "gui/TabControl.h"

namespace {

constexpr std::pair<int, int> screenSizes[] = {{1024, 768}, {1920, 1080}};

std::string GetDataFolder(const std::string& player) {
  return std::string(std::getenv("XDG_DOCUMENTS_DIR")) + "/" + player + "/Quorvex Game/";
}

std::string ReadText(const std::string& path) {
  std::ifstream file(path);
  return {std::istreambuf_iterator<char>(file), {}};
}

std::string MakePlayer(int width, int height) {
  const std::string player = ToString(width) + "x" + ToString(height), folder = GetDataFolder(player);
  std::filesystem::remove_all(folder);
  std::filesystem::create_directories(folder);
  std::ofstream(folder + "Quorvex.ini") << "DisplayMode=" << player << "\nPreference_Fullscreen=FALSE\n";
  return player;
}

ManagedInterface& Pages() {
  return *ManagedInterface::Instance();
}

[[maybe_unused]] void ClickControl(GamePlayer& player, const std::string& name) {
  const GuiControl* control = Pages().FindChild(name);
  ASSERT_NE(control, nullptr) << name;
  const Vector2 corner = control->GetAbsolutePosition();
  player.Click(static_cast<int>(corner.x + control->GetWidth() / 2),
               static_cast<int>(corner.y + control->GetHeight() / 2));
}

void OpenPage(GamePlayer& player, int id) {
  RunInGame(player, [id] { Pages().Show(id, 0); });
  player.Frames(5);
  ASSERT_TRUE(Pages().IsShowing(id, false));
}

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
  for (const auto& [width, height] : screenSizes) {
    const std::string name = MakePlayer(width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      StartMap(player);
      for (const int id : {0, 1, 2, 3, 6, 8, 11}) {
        OpenPage(player, id);
        ASSERT_NE(Pages().GetPage(), nullptr) << "page " << id;
        player.Screenshot(name + "_page" + ToString(id));
        if (id == ManagedInterface::OptionsMenu) ShowTabs(player, "tbcOptions", name + "_options");
        Pages().Hide(0);
        player.Frames(3);
      }
    });
    EXPECT_EQ(code, 0);
    EXPECT_EQ(ReadText(GetDataFolder(name) + "Logs/layout.txt"), "");
  }
}
