// Neutral stand-ins for what this folder still lacks.
#include "screens/dialogs/InGameWindows.h"

bool IsDeveloperSwitchOn(const std::string&) {
  return false;
}
void SetOptionSwitch(const std::string&, bool) {}
void ShowTurnPanel(bool) {}
