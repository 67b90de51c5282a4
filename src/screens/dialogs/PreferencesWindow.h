// The map's small menu: save, load and exit, and the volumes. The map places it, hides it and gives the three buttons
// their work.
#pragma once

#include <memory>

class Window;

std::shared_ptr<Window> MakePreferencesWindow();
