// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "screens/galaxy_map/GalaxyMapView.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapOverlay.h"
#include "screens/galaxy_map/MapRenderer.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/MapWindows.h"
#include "screens/galaxy_map/SystemPanel.h"
#include "screens/galaxy_map/TaskForceCommands.h"
#include "screens/galaxy_map/TaskForcePanel.h"

// --- Shell

int CAsh::GalaxyMapView(int, int, bool, float) {
  return 0;
}
void CAsh::GalaxyMapTime(const u8*) {}
void CAsh::GalaxyMapMouseWheel(int, const IntPoint&) {}
void CAsh::GalaxyMapMouseMove(unsigned) {}
void CAsh::GalaxyMapLSelectionDown(int, int) {}
void CAsh::GalaxyMapLSelectionUp(int, int) {}
void CAsh::GalaxyMapLDblClick(int, int) {}
void CAsh::GalaxyMapRSelectionDown(int, int) {}
void CAsh::GalaxyMapRSelectionUp(int, int) {}
void CAsh::GalaxyMapKeyEvent(unsigned, unsigned, bool) {}
void CAsh::GalaxyMapOnChar(char16_t, unsigned) {}

namespace galaxyMapView {

float GetInputDelay() {
  return 0;
}
void MarkListsStale() {}

void SetupMapLighting() {}
void BuildTopBar() {}
void UpdateTreasury() {}
void UpdateTreasuryTooltip() {}
void UpdateCommandPoints() {}
void BuildButtonBar() {}
void BuildObjectListsButtons() {}
void UpdateObjectListsButtons() {}
bool PressOrderButton(int) {
  return false;
}
void MakePanelSavable(Window&, const SavablePanelKeys&) {}
SavedPanelPlace ReadPanelPlace(const SavablePanelKeys&, float x, float y) {
  return {x, y, false};
}
void SetLegendExpanded(bool) {}
void RestoreLegendWindow() {}
void PlaceLegendWindow() {}

// --- Panels

bool CanSelectedTaskForceReceiveOrders() {
  return false;
}
void SelectTaskForce(int, bool) {}
void SelectNextIdleTaskForce(bool) {}
void RejectCommand(const std::string&) {}
void AcceptCommand(int) {}
void AcceptMove(const SubSector&) {}
void CountPathCellsOutsideSupply(u32, const SubSector&, int& outsideSupply, int& slowed) {
  outsideSupply = slowed = 0;
}
bool LeavesSupplyRange(u32, const SubSector&) {
  return false;
}
void CheckSupplyUnderPointer(const SubSector&) {}
bool DropShip(u32, int) {
  return false;
}
void ReleasePickedUpShip() {}
void ScrapTaskForce(u32) {}

void RebuildTaskForcePanel(int, int) {}
void LayoutTaskForcePanel() {}
void PlaceTaskForcePanel(int, int) {}
std::shared_ptr<GuiControl> FindTaskForceSelector(u32) {
  return nullptr;
}
bool GetOrdersMenuAnchor(const GuiControl&, Vector2&) {
  return false;
}
void AutoSelectIdleTaskForce() {}
GuiControlCallback* GetTaskforcePanelMoveCallback() {
  return nullptr;
}
void RefreshShipList(int) {}
void LayoutShipList() {}
void BuildOrdersMenu(int, const float*) {}
void RefreshOrdersMenu(bool) {}
void SelectOrder(int) {}
void UpdateTaskForceInfo(bool) {}
void BuildShipDetailPanel() {}
void UpdateEngageSectorButton(int, int) {}
void LayoutEngageSectorButton(int, int) {}

SystemPanelState systemPanel;
void UpdateSystemPanel(int, int, bool, bool) {}

// --- Drawing

void RebuildAnimatedTopBatch(int, int) {}
AnimationSet locationSelectorAnimation;
void RestartLocationSelector() {}
void EngageSubSector(int, int) {}
void BuildSystemLanes() {}

}  // namespace galaxyMapView

class GalaxyMapBarebones::Impl {};
GalaxyMapBarebones::GalaxyMapBarebones() = default;
GalaxyMapBarebones::~GalaxyMapBarebones() = default;
void CAsh::InitGalaxyMap() {}
