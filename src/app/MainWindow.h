#pragma once

#include <memory>

#include "platform/Window.h"

// Made and ended by the application; the others ask GetMainWindow().
inline std::unique_ptr<platform::Window> mainWindow;

// The game's window; null before it is made and after it is gone.
platform::Window* GetMainWindow();

// Ends the program the normal way, as if the player had closed the window.
void CloseMainWindow();
