// The map's small menu: save, load and exit, and the volumes. The game never opens it: its menu is the page InGameMenu.
// The map places it, hides it and gives the three buttons their work.
#pragma once

#include <memory>

class Window;

std::shared_ptr<Window> MakePreferencesWindow();

// As its hidden check box says, which starts ticked. Films are shown, too, while there is no such window.
bool AreCutscenesShown();
