// A control may be updated several times a frame; its own times move on once.
#pragma once

#include "foundation/Screen.h"
#include "gui/GuiControl.h"

// The length of this frame when the control asks for the first time in it, then 0.
inline float TakeFrameSeconds(GuiControl& control) {
  constexpr const char* key = "__timedFrame__";
  const u32* last = control.GetAttributes().Get<u32>(key);
  if (last && *last == frameNumber) return 0;
  control.GetAttributes().Set(key, u32(frameNumber));
  return float(frameSeconds);
}
