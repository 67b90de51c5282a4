// The window with the developer's switches. The game offers no way to open it. Its boxes mirror the switches of
// galaxy/DeveloperSwitches.h, which is what the game reads.
#pragma once

#include <memory>

class CAsh;
class Window;

std::shared_ptr<Window> MakeCheatPanel();  // hidden

// The test key of the map and of the colony's screen; the save notes it.
void BoostTreasury(CAsh& game);
