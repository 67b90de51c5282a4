// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/SaveGameInterface.h"

bool IsDeveloperSwitchOn(const std::string&) {
  return false;
}
void SetOptionSwitch(const std::string&, bool) {}
void SetOfficeWindowVisible(bool) {}
void CollapseOfficeSections() {}
void ClearOfficeSection(const std::string&) {}
void AddOfficeLine(const std::string&, const std::string&, int, std::shared_ptr<MessageLink>) {}
void LayOutOfficeSections() {}
std::vector<OfficeLine> GetOfficeLines(const std::string&) {
  return {};
}
void ShowTurnPanel(bool) {}
void ClearCommandMessages() {}
void StoreCommandMessage(std::shared_ptr<MessageLink>, const std::vector<SubSector>&, int, int, int,
                         const std::string&) {}
const char* GetCommandMessageTemplate(int) {
  return "";
}
void ShowNotice(const std::string&, const std::string&) {}
void ShowScreenMessage(const std::string&, float, int) {}
bool IsModalDialogueShown() {
  return false;
}
void CAsh::InitInterfaceWindows() {}
void SaveGameInterface::Show(float, bool) {}
void SaveGameInterface::ShowForSaving(float) {}
void SaveGameInterface::Hide(float) {}
bool SaveGameInterface::IsVisible() const {
  return false;
}
void SaveGameInterface::Update(float) {}
void SaveGameInterface::Render(RenderBatch&, u32) {}
void SaveGameInterface::AutoSave() {}
bool SaveGameInterface::CaptureThumbnail() {
  return false;
}
int FindMostRecentSaveSlot() {
  return -1;
}
bool CanContinueMostRecentSave() {
  return false;
}
void quorvex_helpers::ShowRefitForTaskForce(u32, bool) {}
