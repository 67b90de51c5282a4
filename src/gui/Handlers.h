// What happens at a control, as plain functions that it keeps. A new one takes the place of the last; without a control
// nothing happens.
#pragma once

#include <functional>

class GuiControl;

// A click with the left button. True: it did something, which one of the game's buttons lets the player hear.
void SetClick(GuiControl* control, std::function<bool(GuiControl*)> click);

using ControlHandler = std::function<void(GuiControl*)>;
void SetChange(GuiControl* control, ControlHandler change);  // of its value
void SetUpdate(GuiControl* control, ControlHandler update);  // each frame
void SetHover(GuiControl* control, ControlHandler hover);    // each frame with the pointer over it
