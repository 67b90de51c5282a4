#include <filesystem>
#include <fstream>

#include "galaxy_map/MapPlayer.h"

using namespace galaxyMapView;

namespace {

void WriteDisplaySize(const std::string& player, int width, int height) {
  const std::string folder = std::string(std::getenv("XDG_DOCUMENTS_DIR")) + "/" + player + "/Quorvex Game/";
  std::filesystem::create_directories(folder);
  std::ofstream(folder + "Quorvex.ini") << "DisplayMode=" << width << "x" << height << "\n";
}

}  // namespace

TEST(PlayedMap, AnswersTheMouse) {
  std::vector<std::pair<int, int>> sizes{{1024, 768}};
  if (std::getenv("QUORVEX_SCREENSHOTS")) sizes.insert(sizes.end(), {{1920, 1080}, {2560, 1440}});  // to look at
  for (const auto& [width, height] : sizes) {
    const std::string name = std::to_string(width);
    WriteDisplaySize(name, width, height);
    const int code = RunGame(name, [&, width = width](GamePlayer& player) {
      StartMap(player);
      player.Frames(20);
      EXPECT_EQ(backBufferWidth, width);
      player.Screenshot("start" + name);
      player.Tap(SDLK_SPACE);
      ClickCell(player, 5, 25);
      EXPECT_EQ(pAsh->GetCurrentSubSector(), SubSector(5, 25));
      player.Screenshot("whole" + name);
    });
    EXPECT_EQ(code, 0);
  }
}
