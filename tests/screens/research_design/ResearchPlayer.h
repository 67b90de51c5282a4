// Plays the screens of research and design through the program's own window.
#pragma once

#include "engine/TextureManager.h"
#include "galaxy/Races.h"
#include "gui/Window.h"
#include "race/CRace.h"
#include "support/MapPlayer.h"

inline int PlayAt(const std::string& name, int width, int height, const std::function<void(GamePlayer&)>& script) {
  const std::string player = name + std::to_string(width);
  PreparePlayer(player, width, height);
  return RunGame(player, script);
}

// At a place of the virtual screen.
inline void PointAt(GamePlayer& player, int x, int y) {
  player.MoveTo(ToPixels(float(x), float(y)));
  player.Frames(2);
}
inline void ClickAt(GamePlayer& player, int x, int y, int button = SDL_BUTTON_LEFT) {
  player.Click(ToPixels(float(x), float(y)), button);
}

// It expires when the picture is released.
inline auto WatchPicture(GamePlayer& player, const std::function<TexturePtr()>& find) {
  TexturePtr::weak_type picture;
  player.Run([&] { picture = find(); });
  EXPECT_FALSE(picture.expired());
  return picture;
}
