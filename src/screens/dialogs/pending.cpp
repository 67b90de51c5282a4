// Neutral stand-ins for what this folder still lacks.
#include "screens/dialogs/InGameWindows.h"

bool IsDeveloperSwitchOn(const std::string&) {
  return false;
}
void SetOptionSwitch(const std::string&, bool) {}
void ShowTurnPanel(bool) {}
void ClearCommandMessages() {}
void StoreCommandMessage(std::shared_ptr<MessageLink>, const std::vector<SubSector>&, int, int, int,
                         const std::string&) {}
const char* GetCommandMessageTemplate(int) {
  return "";
}
void ShowScreenMessage(const std::string&, float, int) {}
