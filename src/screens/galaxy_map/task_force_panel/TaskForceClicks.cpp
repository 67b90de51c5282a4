#include "screens/galaxy_map/task_force_panel/TaskForceClicks.h"

#include "app/CAsh.h"
#include "foundation/Geometry.h"
#include "galaxy/GameState.h"
#include "gui/GuiContext.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/Regrouping.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"

namespace galaxyMapView {

TaskforceClickCallback TaskforceClickCallback::instance;
TaskforceHoverCallback TaskforceHoverCallback::entering(true), TaskforceHoverCallback::leaving(false);
ShipClickCallback ShipClickCallback::instance;
ShipHoverCallback ShipHoverCallback::entering(true), ShipHoverCallback::leaving(false);
TaskforceScrollingCallback TaskforceScrollingCallback::instance;
ShipScrollingCallback ShipScrollingCallback::instance;

static bool IsCtrlHeld() {
  return view.keyState && IsKeyHeld(view.keyState, Key::Control);
}

// --- Task forces

static void DropPickedUpShip(u32 taskForceId) {
  const u32 shipId = u32(view.pickedUpShip->GetUserValue(0));
  if (!DropShip(shipId, taskForceId)) {
    guiContext.PlaySound("uiSelectionInvalid");
    return;
  }
  guiContext.PlaySound("gmShipDrop");
  ReleasePickedUpShip();
  RefreshSystemPanel();
}

static void SelectEntry(u32 taskForceId) {
  ResetSelection();
  view.selectedTaskForce = taskForceId;
  RefreshShipList(taskForceId);
  RefreshSystemPanel();
  RefreshOrdersMenu(true);
}

bool TaskforceClickCallback::operator()(GuiControl* selector, u32) {
  if (skipHitTest) return false;
  if (button != MouseButton::Left || pressed || doubleClick) return true;
  const u32 taskForceId = u32(selector->GetUserValue(0));
  if (taskForceId == 0) return true;  // it has gone since the strip was made
  if (view.pickedUpShip) {
    DropPickedUpShip(taskForceId);
  } else if (!selector->IsPressed()) {
    ResetSelection();
  } else {
    guiContext.PlaySound("gmTaskforceClick");
    if (IsCtrlHeld() && view.selectedTaskForce && view.selectedTaskForce != taskForceId) {
      MergeIntoSelected(taskForceId);
      view.hoveredTaskForce = 0;
      RefreshSystemPanel();
      RefreshOrdersMenu(false);
    } else {
      SelectEntry(taskForceId);
    }
  }
  return true;
}

static void HoverTaskForce(u32 taskForceId, bool enters) {
  if (enters) {
    guiContext.PlaySound("gmTaskforceHover");
    if (view.hoveredTaskForce == taskForceId) return;
    view.hoveredTaskForce = taskForceId;
  } else {
    if (view.hoveredTaskForce != taskForceId) return;
    view.hoveredTaskForce = 0;
  }
  RefreshSystemPanel();
}

bool TaskforceHoverCallback::operator()(GuiControl* selector, u32) {
  const u32 taskForceId = u32(selector->GetUserValue(0));
  const bool hasSelection = view.selectedTaskForce;
  const bool isSelected = view.selectedTaskForce == taskForceId;
  const bool wasHovered = enters_ && view.hoveredTaskForce == taskForceId;
  HoverTaskForce(taskForceId, enters_);
  const bool previews = (view.hoveredTaskForce && IsCtrlHeld()) || view.pickedUpShip || !hasSelection;
  if (!hasSelection && !view.hoveredTaskForce) RefreshShipList(0);
  if ((isSelected && !previews) || wasHovered) return true;
  view.hoveredShip = 0;
  if (view.mapDragging || (!previews && hasSelection)) {
    RefreshShipList(view.selectedTaskForce);
    return false;
  }
  if (enters_ && previews) {
    RefreshShipList(view.hoveredTaskForce);
  } else if (!enters_ && hasSelection) {
    RefreshShipList(view.selectedTaskForce);
  }
  return true;
}

// --- Ships

static void ResetLook(GuiControl& control) {
  auto& entry = static_cast<ImageButton&>(control);
  entry.SetDisableRect(entry.GetRect());
  entry.SetMouseOver(false);
  entry.SetPressed(false);
}

bool ShipClickCallback::operator()(GuiControl* entry, u32) {
  if (view.pickedUpShip) {
    ResetLook(*entry);
    ReleasePickedUpShip();
    return true;
  }
  if (doubleClick) return true;
  const u32 shipId = u32(entry->GetUserValue(0));
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || !IsMobileShip(*ship)) return false;
  if (ship->owner != pAsh->playerRaceId && !view.showAllTaskforces) return false;
  if (button == MouseButton::Right && !pressed) {
    DropShip(shipId, 0);
  } else if (button == MouseButton::Left && pressed) {
    guiContext.PlaySound("gmShipPickup");
    view.pickedUpShip = std::make_shared<ImageButton>(static_cast<const ImageButton&>(*entry));
    view.orderTargeting = false;
  }
  return true;
}

bool ShipHoverCallback::operator()(GuiControl* entry, u32) {
  if (view.pickedUpShip) {
    ResetLook(*entry);
    return true;
  }
  const u32 shipId = u32(entry->GetUserValue(0));
  if (enters_) {
    guiContext.PlaySound("gmShipHover");
    view.hoveredShip = shipId;
    return true;
  }
  if (view.hoveredShip != shipId) return true;
  view.hoveredShip = 0;
  return false;
}

// --- The panel

bool TaskforceScrollingCallback::operator()(GuiControl*, u32) {
  RefreshOrdersMenu(false);
  guiContext.PlaySound("uiMouseWheelScroll");
  return true;
}

bool ShipScrollingCallback::operator()(GuiControl* strip, u32) {
  view.shipScroll = static_cast<const Window*>(strip)->GetHorizontalScrollOffset();
  guiContext.PlaySound("uiMouseWheelScroll");
  return true;
}

bool TaskforcePanelMoveCallback::operator()(GuiControl*, u32) {
  if (const Vector2* delta = Get<Vector2>("delta")) {
    view.taskForcePanelOffset.x += delta->x;
    view.taskForcePanelOffset.y += delta->y;
  }
  return true;
}

GuiControlCallback* GetTaskforcePanelMoveCallback() {
  static TaskforcePanelMoveCallback callback;
  return &callback;
}

}  // namespace galaxyMapView
