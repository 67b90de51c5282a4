// Keeps a window within the player's reach, whatever place was stored for it.
#pragma once

#include <algorithm>

#include "foundation/Screen.h"
#include "gui/GuiControl.h"

// For a control that is placed from the screen's upper left corner. One larger than the screen keeps that corner.
inline void KeepOnScreen(GuiControl& control) {
  const Vector2 place = control.GetPosition();
  const float x = std::max(0.0f, std::min(place.x, static_cast<float>(backBufferWidth) - control.GetWidth()));
  const float y = std::max(0.0f, std::min(place.y, static_cast<float>(backBufferHeight) - control.GetHeight()));
  if (x != place.x || y != place.y) control.SetPosition(x, y, true);
}
