#include "screens/galaxy_map/MapState.h"

#include "app/CAsh.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "gui/ManagedInterface.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/MapOverlay.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanel.h"
#include "screens/galaxy_map/windows/MapWindows.h"
#include "screens/lists/ObjectListsPanel.h"

namespace galaxyMapView {

MapState view;

MapState::MapState() {
  interfaceFadeTimer.remaining = interfaceFadeTimer.duration = 0.25f;
}

void MakeMapWindows() {
  for (std::shared_ptr<Window>* window :
       {&view.SystemPanel, &view.taskForcePanelWindow, &view.ordersWindow, &view.buttonBarWindow, &view.topBarWindow,
        &view.objectListsButtonWindow, &view.taskForceInfoWindow, &view.shipDetailWindow}) {
    if (!*window) *window = std::make_shared<Window>();
  }
}

void MarkListsStale() {
  objectListsView::GetSecondPanel().dirty = true;
  if (const auto lists = pAsh ? pAsh->GetInterfaceWindow() : nullptr) lists->refreshRequested = true;
}

// --- Ids that change under the selection

static void ForgetTaskForce(u32 taskForceId) {
  if (GetSelectedTaskForceId() == taskForceId) {
    SetSelectedTaskForceId(0);
    view.pendingOrder = OrderKind::None;
    view.orderTargeting = false;
  }
  if (GetHoveredTaskForceId() == taskForceId) SetHoveredTaskForceId(0);
  if (view.taskForceToSelect == int(taskForceId)) view.taskForceToSelect = 0;
  view.taskForcePanelDirty = view.overlayDirty = true;
  MarkListsStale();
}

static void RenameTaskForce(u32 oldId, u32 newId) {
  if (GetSelectedTaskForceId() == oldId) SetSelectedTaskForceId(int(newId));
  if (GetHoveredTaskForceId() == oldId) SetHoveredTaskForceId(int(newId));
  if (view.taskForceToSelect == int(oldId)) view.taskForceToSelect = int(newId);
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
  SetSelectedTaskForceId(0);
  view.pendingOrder = OrderKind::None;
  if (!view.taskForcePanelHeader) return;
  view.orderFeedbackOpacity = view.orderFeedbackHold = 0;
  view.lastAcceptedOrder = OrderKind::None;
  view.overlayDirty = true;
  UpdateSystemPanel(static_cast<int>(pAsh->currentSector), static_cast<int>(pAsh->currentSubSector), true, false);
  UpdateTaskForceInfo(false);
  RefreshShipList(-1);
  LayoutTaskForcePanel();
}

// --- Notices

MapNotice::MapNotice(std::string message, float holdSeconds, float fadeIn, float fadeOut)
    : fadeInSeconds(fadeIn), fadeOutSeconds(fadeOut), text(std::move(message)) {
  fade.remaining = fade.duration = fadeIn;
  hold.remaining = hold.duration = holdSeconds;
}

void MapNotice::Update(float seconds) {
  if (fadingIn) {
    fade.Update(seconds);
    fadingIn = fade.remaining > epsilon;
    return;
  }
  hold.Update(seconds);
  if (hold.remaining > epsilon) return;
  const float shown = GetOpacity();
  fade.duration = fadeOutSeconds;
  fade.remaining = fadeOutSeconds * (1 - shown);
  fade.Update(-seconds);
}

float MapNotice::GetOpacity() const {
  return fade.GetProgress();
}

bool MapNotice::IsOver() const {
  return !fadingIn && hold.remaining <= epsilon && (fade.duration <= epsilon || GetOpacity() <= epsilon);
}

}  // namespace galaxyMapView

static bool IsPlace(int sector, int subSector) {
  return sector >= 1 && sector <= 6 && subSector >= 1 && subSector <= 100;
}

void GalaxyView(int sector, int subSector) {
  using namespace galaxyMapView;
  u32 &lastSector = view.lastDispQuadrant, &lastSubSector = view.lastDispSector;
  RestartLocationSelector();
  CAsh& game = *pAsh;
  if (IsPlace(sector, subSector)) {
    game.currentSector = static_cast<u32>(sector);
    game.currentSubSector = static_cast<u32>(subSector);
  } else if (IsPlace(static_cast<int>(lastSector), static_cast<int>(lastSubSector))) {
    game.currentSector = lastSector;
    game.currentSubSector = lastSubSector;
  } else if (!IsPlace(static_cast<int>(game.currentSector), static_cast<int>(game.currentSubSector))) {
    WriteLog(logs::errors, "GalaxyView() : Error - dispQuadrant or dispSector outside normal range", true);
    return;
  }
  lastSector = game.currentSector;
  lastSubSector = game.currentSubSector;

  const int shownSector = static_cast<int>(lastSector), shownSubSector = static_cast<int>(lastSubSector);
  ResetSelection();
  RebuildTaskForcePanel(shownSector, shownSubSector);
  UpdateSystemPanel(shownSector, shownSubSector, true, false);
  view.taskForcePanelOffset = {0, 15 * static_cast<float>(backBufferHeight) / 768};
  UpdateEngageSectorButton(shownSector, shownSubSector);
  AutoSelectIdleTaskForce();
  SetActiveControl(view.SystemPanel.get());
  SetActiveControl(view.taskForcePanelWindow.get());
}
