// The window with the developer's switches. The game offers no way to open it. Its boxes mirror the switches of
// galaxy/DeveloperSwitches.h, which is what the game reads.
#pragma once

#include <memory>

class CAsh;
class Window;

std::shared_ptr<Window> MakeCheatPanel();  // hidden

// The test keys of the map, the colony's screen and the research screen; the save notes them.
void BoostTreasury(CAsh& game);
void BoostResearch(CAsh& game);
