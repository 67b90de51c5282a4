#include "screens/galaxy_map/Selection.h"

#include "app/CAsh.h"
#include "foundation/Signals.h"
#include "gui/ManagedInterface.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/task_force_panel/TaskForceInfo.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"
#include "screens/lists/panels/ObjectListsPanel.h"

namespace galaxyMapView {

void MarkListsStale() {
  objectListsView::GetGalaxyMapListsPanel().dirty = true;
  if (const auto lists = pAsh ? pAsh->GetInterfaceWindow() : nullptr) lists->refreshRequested = true;
}

static void ForgetTaskForce(u32 taskForceId) {
  if (view.selectedTaskForce == taskForceId) {
    view.selectedTaskForce = 0;
    view.pendingOrder = OrderKind::None;
    view.orderTargeting = false;
  }
  if (view.hoveredTaskForce == taskForceId) view.hoveredTaskForce = 0;
  if (view.taskForceToSelect == taskForceId) view.taskForceToSelect = 0;
  view.taskForcePanelDirty = view.overlayDirty = true;
  MarkListsStale();
}

static void RenameTaskForce(u32 oldId, u32 newId) {
  if (view.selectedTaskForce == oldId) view.selectedTaskForce = newId;
  if (view.hoveredTaskForce == oldId) view.hoveredTaskForce = newId;
  if (view.taskForceToSelect == oldId) view.taskForceToSelect = newId;
  view.taskForcePanelDirty = view.overlayDirty = true;
  MarkListsStale();
}

void FollowTaskForceIds() {
  GetTaskForceSignals().deleted.Connect(&view, ForgetTaskForce);
  GetTaskForceSignals().renumbered.Connect(&view, RenameTaskForce);
  InitObjectSignals().shipCreated.Connect(&view, [](u32) { view.taskForcePanelDirty = true; });
}

void ResetSelection() {
  view.orderTargeting = false;
  view.selectedTaskForce = 0;
  view.shipScroll = 0;
  view.pendingOrder = OrderKind::None;
  if (!view.taskForcePanelHeader) return;
  view.orderFeedbackOpacity = view.orderFeedbackHold = 0;
  view.lastAcceptedOrder = OrderKind::None;
  view.overlayDirty = true;
  UpdateSystemPanel(int(pAsh->currentSector), int(pAsh->currentSubSector), true, false);
  UpdateTaskForceInfo(false);
  RefreshShipList(0);
  LayoutTaskForcePanel();
}

}  // namespace galaxyMapView
