// The panel of the displayed cell's task forces with its strip of ships, its orders menu, the information beside it,
// the panel of a single ship, and the engage button.
#pragma once

#include <memory>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "screens/galaxy_map/orders/OrderKind.h"

class GuiControl;
class GuiControlCallback;

namespace galaxyMapView {

// --- The strip of task forces
void RebuildTaskForcePanel(int sector, int subSector);
void LayoutTaskForcePanel();  // rebuilds it first when it is stale
void PlaceTaskForcePanel(int sector, int subSector);
std::shared_ptr<GuiControl> FindTaskForceSelector(u32 taskForceId);
bool GetOrdersMenuAnchor(const GuiControl& selector, Vector2& point);
void AutoSelectIdleTaskForce();
GuiControlCallback* GetTaskforcePanelMoveCallback();

// --- The strip of ships
void RefreshShipList(int taskForceId);  // 0: empty
void LayoutShipList();

// --- The orders menu
void BuildOrdersMenu(int taskForceId, const float* anchorX);
void RefreshOrdersMenu(bool clearPendingOrder);
void SelectOrder(OrderKind kind);

// --- Information
void UpdateTaskForceInfo(bool perFrame);
void BuildShipDetailPanel();

// --- The engage button
void UpdateEngageSectorButton(int sector, int subSector);
void LayoutEngageSectorButton(int sector, int subSector);

}  // namespace galaxyMapView
