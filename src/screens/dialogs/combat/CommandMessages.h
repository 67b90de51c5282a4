// The command-and-control list of the sector screen: what happens in the combat, round by round. The sector screen
// places, updates and draws it (processWindows.combatMessageBox), and hands it every event of the left button.
#pragma once

#include <memory>

class TextBox;
struct CommandLine;

std::shared_ptr<TextBox> MakeCommandMessageBox();
void StoreCommandMessage(const CommandLine& posted);
void ClearCommandMessages();
void SettleCommandMessages();  // the list grows only for what comes from now on

// While the player reads in the list, the sector view lights up nothing under the pointer.
inline bool sectorHoverAllowed = true;
