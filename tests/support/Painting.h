// Played tests without the time that pictures cost. Everything is still laid out and handed to the device.
#pragma once

#include "support/GamePlayer.h"

inline void StopPainting() {
  SetPainting(false);
}

// Like Look, in a game that paints nothing else.
inline void PaintPicture(GamePlayer& player, const std::string& picture) {
  if (!std::getenv("QUORVEX_SCREENSHOTS")) return;
  player.Frames(40);
  player.Run([] { SetPainting(true); });
  player.Screenshot(picture);
  player.Run(StopPainting);
}
