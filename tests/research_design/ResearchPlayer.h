// Plays the screens of research and design through the program's own window.
#pragma once

#include <filesystem>
#include <fstream>

#include "galaxy_map/MapPlayer.h"
#include "gui/Window.h"
#include "race/CRace.h"

// The display sizes to play at: the smallest, and a larger one too when somebody looks at the pictures.
inline std::vector<std::pair<int, int>> GetPlayedSizes() {
  std::vector<std::pair<int, int>> sizes{{1024, 768}};
  if (std::getenv("QUORVEX_SCREENSHOTS")) sizes.push_back({1920, 1080});
  return sizes;
}

inline int PlayAt(const std::string& name, int width, int height, const std::function<void(GamePlayer&)>& script) {
  const std::string player = name + std::to_string(width);
  const std::string folder = std::string(std::getenv("XDG_DOCUMENTS_DIR")) + "/" + player + "/Quorvex Game/";
  std::filesystem::create_directories(folder);
  std::ofstream(folder + "Quorvex.ini") << "DisplayMode=" << width << "x" << height << "\n";
  return RunGame(player, script);
}

// At a place of the virtual screen.
inline IntPoint ToPixels(int x, int y) {
  const Vector2 pixel = VirtualToScreen(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f, backBufferWidth,
                                        backBufferHeight, false);
  return {static_cast<int>(pixel.x), static_cast<int>(pixel.y)};
}
inline void PointAt(GamePlayer& player, int x, int y) {
  const IntPoint pixel = ToPixels(x, y);
  player.MoveTo(pixel.x, pixel.y);
  player.Frames(2);
}
inline void ClickAt(GamePlayer& player, int x, int y, int button = SDL_BUTTON_LEFT) {
  const IntPoint pixel = ToPixels(x, y);
  player.Click(pixel.x, pixel.y, button);
}

// A picture for whoever looks at the screens; the fades are over by then.
inline void Look(GamePlayer& player, const std::string& name) {
  if (!std::getenv("QUORVEX_SCREENSHOTS")) return;
  player.Frames(40);
  player.Screenshot(name);
}

inline CRace& GetPlayer() {
  return *pAsh->races[pAsh->playerRaceId];
}
