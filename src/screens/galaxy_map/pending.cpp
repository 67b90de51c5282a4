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

namespace galaxyMapView {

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

}  // namespace galaxyMapView
