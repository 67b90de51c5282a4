// The game menu over the galaxy map, and the question whether to leave.
#pragma once

class ManagedInterface;

namespace managed_interface {

bool ConfigureInGameMenu(ManagedInterface& page);
bool OpenOptionsMenu();
bool ShowExitPrompt();

}  // namespace managed_interface
