// Opens managed pages in the running program and uses them as the player does.
#pragma once

#include <fstream>
#include <iterator>

#include "foundation/Text.h"
#include "galaxy_map/MapPlayer.h"
#include "gui/ManagedInterface.h"

inline std::string GetDataFolder(const std::string& player) {
  return std::string(std::getenv("XDG_DOCUMENTS_DIR")) + "/" + player + "/Quorvex Game/";
}

inline std::string ReadText(const std::string& path) {
  std::ifstream file(path);
  return {std::istreambuf_iterator<char>(file), {}};
}

// A player without a past, with a screen of that size.
inline std::string MakePlayer(const std::string& name, int width = 1024, int height = 768) {
  const std::string size = ToString(width) + "x" + ToString(height), player = name + size;
  const std::string folder = GetDataFolder(player);
  std::filesystem::remove_all(folder);
  std::filesystem::create_directories(folder);
  std::ofstream(folder + "Quorvex.ini") << "DisplayMode=" << size << "\nPreference_Fullscreen=FALSE\n";
  return player;
}

// Large screens only to look at.
inline std::vector<std::pair<int, int>> GetScreenSizes() {
  if (!std::getenv("QUORVEX_SCREENSHOTS")) return {{1024, 768}};
  return {{1024, 768}, {1920, 1080}};
}

inline ManagedInterface& Pages() {
  return *ManagedInterface::Instance();
}

inline GuiControl* FindShown(const std::string& name) {
  GuiControl* found = nullptr;
  VisitControlTree(&Pages(), [&](GuiControl* control) {
    if (control->IsVisible() && control->GetName() == name) found = control;
    return control->IsVisible();
  });
  return found;
}

inline void ClickControl(GamePlayer& player, const std::string& name) {
  const GuiControl* control = FindShown(name);
  ASSERT_NE(control, nullptr) << name;
  const Vector2 corner = control->GetAbsolutePosition();
  player.Click(static_cast<int>(corner.x + control->GetWidth() / 2),
               static_cast<int>(corner.y + control->GetHeight() / 2));
}

inline void OpenPage(GamePlayer& player, int id) {
  RunInGame(player, [id] { Pages().Show(id, 0); });
  player.Frames(5);
  ASSERT_TRUE(Pages().IsShowing(id, false));
}
