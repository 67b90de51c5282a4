// Keeps every dialogue, window and panel within the player's reach, whoever has placed it. GuiControl::Render sees to
// it, so screens need no limits of their own.
#pragma once

#include "foundation/Geometry.h"

class GuiControl;

// The nearest place at which something of that size lies wholly on the screen. What is larger than the screen keeps
// its upper left corner on it.
Vector2 FitOnScreen(const Vector2& place, const Vector2& size);

// Moves the control, with its header, the least that puts it on the screen. Only for whoever needs the final place
// before the control is drawn.
void KeepOnScreen(GuiControl& control);

// For a window and, where it is as large as the screen, for the windows that lie on it. What lies inside a panel is
// the panel's own matter.
void KeepWindowsOnScreen(GuiControl& root);

// For what slides in from outside or is tied to something that has left the screen.
void SetMayLeaveScreen(GuiControl& control, bool may);
