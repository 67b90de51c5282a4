// Plays the screens of research and design through the program's own window.
#pragma once

#include "engine/TextureManager.h"
#include "gui/Window.h"
#include "race/CRace.h"
#include "support/MapPlayer.h"

inline int PlayAt(const std::string& name, int width, int height, const std::function<void(GamePlayer&)>& script) {
  const std::string player = name + std::to_string(width);
  PreparePlayer(player, width, height);
  return RunGame(player, script);
}

// At a place of the virtual screen.
inline IntPoint ToPixels(int x, int y) {
  const Vector2 pixel = VirtualToScreen(float(x) + 0.5f, float(y) + 0.5f, backBufferWidth, backBufferHeight, false);
  return {int(pixel.x), int(pixel.y)};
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

// It expires when the picture is released.
inline auto WatchPicture(GamePlayer& player, const std::function<TexturePtr()>& find) {
  TexturePtr::weak_type picture;
  player.Run([&] { picture = find(); });
  EXPECT_FALSE(picture.expired());
  return picture;
}

inline CRace& GetPlayer() {
  return *pAsh->races[pAsh->playerRaceId];
}
