// What the turn asks of the windows over the game's screens. Without a window all of it does nothing.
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
  std::shared_ptr<Window> gameMenuWindow, developerPanelWindow, legendWindow, officeWindow;
  std::shared_ptr<TextBox> combatMessageBox;
  bool officeWindowOpen = false;
};
inline ProcessWindows processWindows;

// Whether a check box of the developer panel is ticked, by its name ("TacticalCombatCheckBox").
bool IsDeveloperSwitchOn(const std::string& checkBox);

// Ticks a check box of the options or legend window, as if the player did it.
void SetOptionSwitch(const std::string& checkBox, bool on);

// The office window of last-turn events. A section is named by its category of messages.
void SetOfficeWindowVisible(bool show);
void ClearOfficeSections();  // a new game begins
void ClearOfficeSection(const std::string& category);
void AddOfficeLine(const std::string& category, const std::string& text, int priority,
                   std::shared_ptr<MessageLink> link);
void LayOutOfficeSections();
struct OfficeLine {
  std::string text;
  std::shared_ptr<MessageLink> link;
};
std::vector<OfficeLine> GetOfficeLines(const std::string& category);

// The turn-progress panel over the screen while a turn runs.
void ShowTurnPanel(bool show);

// The command-and-control list of the sector screen.
void ClearCommandMessages();
void StoreCommandMessage(std::shared_ptr<MessageLink> link, const std::vector<SubSector>& places, int messageId,
                         int round, int style, const std::string& text);
const char* GetCommandMessageTemplate(int messageId);

// Style 1 is normal, 2 emphasised. With places, the line is only for who looks at one of them.
template <typename... Texts>
void PostCommandMessage(std::shared_ptr<MessageLink> link, const std::vector<SubSector>& places, int messageId,
                        int round, int style, const Texts&... texts) {
  StoreCommandMessage(std::move(link), places, messageId, round, style,
                      FormatString(GetCommandMessageTemplate(messageId), texts...));
}

// The line of text over the screen, centred at a height of the 1024 x 768 space.
void ShowScreenMessage(const std::string& text, float seconds, int virtualY);

// A message box with one button "Ok".
void ShowNotice(const std::string& title, const std::string& message);

// The window in which ships are chosen for a refit; selectAll: all of them are at first.
namespace quorvex_helpers {
void ShowRefitForTaskForce(u32 taskForceId, bool selectAll = false);
void ShowRefitForShips(const std::vector<u32>& ships, bool selectAll = true);
}  // namespace quorvex_helpers
bool CanShowRefits();

// While a modal dialogue waits for its answer.
bool IsModalDialogueShown();
