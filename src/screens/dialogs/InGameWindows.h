// The windows over the game's screens. Without a window all of it does nothing.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/MessageLink.h"
#include "foundation/Text.h"

class TextBox;
class Window;

// Windows that are made once, behind the loading screen, and shown by several screens. Null without a window.
struct ProcessWindows {
  std::shared_ptr<Window> gameMenuWindow, CheatPanel, legendWindow, officeWindow;
  std::shared_ptr<TextBox> combatMessageBox;
  bool officeWindowOpen = false;
};
inline ProcessWindows processWindows;

// The turn-progress panel over the screen while a turn runs.
void ShowTurnPanel(bool show);

// The line of text over the screen, centred at a height of the 1024 x 768 space.
void ShowScreenMessage(const std::string& text, float seconds, int virtualY);

// A message box with one button "Ok".
void ShowNotice(const std::string& title, const std::string& message);

// While a modal dialogue waits for its answer.
bool IsModalDialogueShown();

void HideCheatPanel();
