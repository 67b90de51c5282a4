// The mouse on the galaxy map. An event goes to the menus, then to the map's windows from the top down, and what they
// leave is a cell of the map: a selection, the target of an order, or a move of the camera.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "app/Input.h"
#include "app/ScreenTable.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "galaxy/Cues.h"
#include "galaxy/GameState.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/OfficeWindow.h"
#include "screens/galaxy_map/DisplayedPlace.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapFrame.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/OrdersMenu.h"
#include "screens/galaxy_map/orders/PlanetOrders.h"
#include "screens/galaxy_map/orders/Regrouping.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/windows/WindowLayers.h"

using namespace galaxyMapView;

namespace {

constexpr const char* sourceName = "galaxyMap_view";

using Offer = std::function<bool(GuiControl&)>;

bool OfferTo(const std::shared_ptr<GuiControl>& control, const Offer& offer) {
  return control && offer(*control);
}

// The game menu and the developer panel. While one of them is open, the pointer only reaches the top bar besides.
bool OfferToMenus(const Offer& offer) {
  const auto menu = processWindows.gameMenuWindow, developer = processWindows.CheatPanel;
  if (OfferTo(menu, offer) || OfferTo(developer, offer)) return true;
  if (!IsShown(menu) && !IsShown(developer)) return false;
  OfferTo(view.topBarWindow, offer);
  return true;
}

// It is not drawn while an order waits for its target, which may be the cell under it.
bool OfferToEngageButton(const Offer& offer) {
  return !view.orderTargeting && OfferTo(view.engageSectorButton, offer);
}

// Gives the window that took it. It may raise, rebuild and close windows meanwhile.
GuiControl* OfferToMapWindows(const Offer& offer) {
  std::vector<std::pair<GuiControl*, u32>> layers;
  CollectWindowLayers(layers);
  for (const auto& [window, layer] : layers) {
    if (view.windowLayers.count(window) && offer(*window)) return window;
  }
  return nullptr;
}

// Every window hears of a move, so that what the pointer has left doesn't stay lit; those below the one that takes it
// hear that it is far away.
constexpr int farAway = -100000;
bool MoveOverMapWindows(int x, int y) {
  bool taken = false;
  OfferToMapWindows([&](GuiControl& window) {
    taken = window.OnMouseMove(taken ? farAway : x, taken ? farAway : y) || taken;
    return false;
  });
  return taken;
}

Offer LeftButton(int x, int y, bool pressed, bool doubleClick) {
  return [=](GuiControl& control) { return control.OnLeftButton(x, y, pressed, doubleClick); };
}

void ClickCell(const SubSector& cell) {
  view.commandMessages.clear();
  if (!view.orderTargeting || !view.selectedTaskForce) {
    GalaxyView(int(cell.sector), int(cell.subSector));
    return;
  }
  pAsh->orderTargetSector = cell.sector;
  pAsh->orderTargetSubSector = cell.subSector;
  OrderToCell(cell);
}

// --- What follows the pointer

void ShowSystemUnderPointer(const std::optional<SubSector>& cell, bool overWindow) {
  if (overWindow) {
    UpdateSystemPanel(int(pAsh->currentSector), int(pAsh->currentSubSector), false, true);
  } else if (cell) {
    UpdateSystemPanel(int(cell->sector), int(cell->subSector), false, true);
  } else {
    UpdateSystemPanel(-1, -1, false, true);
  }
}

// Let go outside every task force, a ship gets one of its own.
void DropPickedUpShipOutside() {
  if (const auto entry = view.pickedUpShip) DropShip(u32(entry->GetUserValue(0)), 0);
  ReleasePickedUpShip();
}

void ReleaseOnMap(int x, int y) {
  const std::optional<SubSector> cell = FindSubSectorAt(x, y);
  if (view.pickedUpShip) {
    DropPickedUpShipOutside();
  } else if (!cell || view.mapDragging || !view.mapLeftButtonDown) {
    OfferToEngageButton(LeftButton(x, y, false, false));
  } else {
    ClickCell(*cell);
  }
}

void CancelSelection() {
  RevertEditBelow(*view.taskForcePanelWindow);
  ResetSelection();
  ReleasePickedUpShip();
}

}  // namespace

void galaxyMapView::GiveUpPointer() {
  if (!IsPointerTaken()) return;
  MoveOverMapWindows(farAway, farAway);
  OfferToEngageButton([](GuiControl& button) { return button.OnMouseMove(farAway, farAway); });
  view.mapLeftButtonDown = view.mapDragging = false;
  // Without an order the aim lasts as long as the right button is held, and it will be let go elsewhere.
  if (view.pendingOrder == OrderKind::None) view.orderTargeting = false;
}

// --- Wheel and moves

void CAsh::GalaxyMapMouseWheel(int delta, const IntPoint& point) {
  const CallStackMarker marker("CAsh::GalaxyMapMouseWheel", sourceName);
  if (GetInputDelay() > 0 || IsShown(processWindows.gameMenuWindow) || IsShown(processWindows.CheatPanel)) {
    return;
  }
  const float notches = float(delta) / 120;
  const Vector2 place{float(point.x), float(point.y)};
  const GuiControl* office = processWindows.officeWindow.get();
  GuiControl* taken = OfferToMapWindows([&](GuiControl& window) {
    return window.OnMouseWheel(&window == office ? int(std::ceil(notches)) : delta, &place);
  });
  if (taken) {
    SetActiveControl(taken);
  } else if (!processWindows.officeWindowOpen || !IsPointOverControl(office, point.x, point.y)) {
    InitMapSignals().mapWheel.Emit(point.x, point.y, notches);
  }
}

void CAsh::GalaxyMapMouseMove(unsigned buttons) {
  const CallStackMarker marker("CAsh::GalaxyMapMouseMove", sourceName);
  if (GetInputDelay() > 0) return;
  const int x = cursorX, y = cursorY;
  const Offer move = [=](GuiControl& control) { return control.OnMouseMove(x, y); };
  if (OfferToMenus(move)) return;
  FindPanelUnderPointer(x, y);
  bool handled = !view.mapDragging && (MoveOverMapWindows(x, y) || OfferToEngageButton(move));
  const bool leftHeld = buttons & 1;
  if (!handled && leftHeld && !view.pickedUpShip) InitMapSignals().mapPointer.Emit(x, y);

  const std::optional<SubSector> cell = FindSubSectorAt(x, y);
  if (view.orderTargeting) ShowSystemUnderPointer(cell, handled);
  view.pointerOverOrders = IsPointOverControl(view.ordersWindow.get(), x, y);
  if (view.pointerOverOrders) {
    handled = true;
    view.ordersCloseDelay = 0.25f;
  }
  view.pointerPosition = {float(x), float(y)};
  if (handled || !cell) return;
  const int sector = int(cell->sector), subSector = int(cell->subSector);
  if (sector == view.lastHoveredSector && subSector == view.lastHoveredSubSector) return;
  CheckSupplyUnderPointer(*cell);
  view.lastHoveredSector = sector;
  view.lastHoveredSubSector = subSector;
}

// --- The left button

void CAsh::GalaxyMapLSelectionDown(int x, int y) {
  const CallStackMarker marker("CAsh::GalaxyMapLSelectionDown", sourceName);
  if (GetInputDelay() > 0) return;
  const Offer press = LeftButton(x, y, true, false);
  if (OfferTo(view.keyboardFocusControl.lock(), press)) return;
  view.mapLeftButtonDown = false;
  view.pressedWindow = nullptr;
  if (OfferToMenus(press)) return;
  if (GuiControl* taken = OfferToMapWindows(press)) {
    view.pressedWindow = taken;
    SetActiveControl(taken);
    if (taken == processWindows.officeWindow.get() || taken == view.topBarWindow.get()) return;
  } else if (!OfferToEngageButton(press)) {
    view.mapLeftButtonDown = true;
  }
  if (processWindows.officeWindowOpen) SetOfficeWindowVisible(false);
}

void CAsh::GalaxyMapLSelectionUp(int x, int y) {
  const CallStackMarker marker("CAsh::GalaxyMapLSelectionUp", sourceName);
  if (GetInputDelay() > 0 || view.keyboardFocusControl.lock()) return;
  const Offer release = LeftButton(x, y, false, false);
  if (OfferToMenus(release)) {
    ReleasePickedUpShip();
  } else if (GuiControl* taken = OfferToMapWindows(release)) {
    if (taken == view.taskForcePanelWindow.get()) {
      DropPickedUpShipOutside();
    } else {
      ReleasePickedUpShip();
    }
    // The press may have moved its window away, and what lay behind it stays there.
    if (taken == view.pressedWindow) SetActiveControl(taken);
  } else {
    ReleaseOnMap(x, y);
  }
  view.mapLeftButtonDown = view.mapDragging = false;
}

void CAsh::GalaxyMapLDblClick(int x, int y) {
  const CallStackMarker marker("CAsh::GalaxyMapLDblClick", sourceName);
  if (GetInputDelay() > 0) return;
  if (IsShown(processWindows.gameMenuWindow) || IsShown(processWindows.CheatPanel)) {
    OfferTo(view.topBarWindow, LeftButton(x, y, true, true));
    return;
  }
  view.pressedWindow = OfferToMapWindows(LeftButton(x, y, false, true));
  if (view.pressedWindow) return SetActiveControl(view.pressedWindow);
  const std::optional<SubSector> cell = FindSubSectorAt(x, y);
  if (!cell || cell->sector != currentSector || cell->subSector != currentSubSector) return;
  previousScreenId = currentScreenId;
  FocusFirstVisibleShipInSubSector();
  PlayCue("gmZoomToSectorView");
}

// --- The right button: hold it to aim a move, let it go to give it

// A double click sends one task force. By its second half the next idle one may be selected, and stays so.
static bool EndsDoubleClick(const std::optional<SubSector>& cell) {
  constexpr u32 longestMs = 400;
  return cell == view.lastRightMove && currentTick - view.lastRightMoveTick < longestMs;
}

void CAsh::GalaxyMapRSelectionDown(int x, int y) {
  const CallStackMarker marker("CAsh::GalaxyMapRSelectionDown", sourceName);
  if (GetInputDelay() > 0) return;
  FindPanelUnderPointer(x, y);
  if (view.pointerOverPanel) return;
  const OBJ_DEF* lead = TaskForceHandle(view.selectedTaskForce).GetLeadShip();
  if (!lead || lead->shipType == ShipType::Station) {
    view.orderTargeting = true;
  } else if (view.pendingOrder == OrderKind::MoveTo || view.pendingOrder == OrderKind::None) {
    PressOrderButton(OrderKind::MoveTo);
  }
}

void CAsh::GalaxyMapRSelectionUp(int x, int y) {
  const CallStackMarker marker("CAsh::GalaxyMapRSelectionUp", sourceName);
  if (GetInputDelay() > 0) return;
  FindPanelUnderPointer(x, y);
  const bool overMap = IsMapUnderPointer();
  view.orderTargeting = false;
  if (view.taskForcePanelWindow->OnRightButton(x, y, false, false)) {
    // Where the last ship of the row has been split off, the second half of a double click falls on the map.
    view.lastRightMove = FindSubSectorAt(x, y), view.lastRightMoveTick = currentTick;
    return;
  }
  if (!overMap && view.pendingOrder == OrderKind::None) return;
  const bool canReceiveOrders = CanSelectedTaskForceReceiveOrders();
  const std::optional<SubSector> cell = overMap ? FindSubSectorAt(x, y) : std::nullopt;
  const u32 taskForceId = view.selectedTaskForce;
  if (taskForceId && EndsDoubleClick(cell)) return SelectTaskForce(taskForceId, false);
  if (taskForceId != 0 && !canReceiveOrders) {
    view.mapNotices.emplace_back(noContactMessage, 1.5f, 0.25f, 0.75f);
  } else if (view.pendingOrder == OrderKind::MoveTo && cell && !LeavesSupplyRange(taskForceId, *cell)) {
    view.commandMessages.clear();
    ReleasePickedUpShip();
    if (AcceptMove(*cell)) view.lastRightMove = *cell, view.lastRightMoveTick = currentTick;
  } else {
    CancelSelection();
  }
  RefreshShipList(view.selectedTaskForce);
}
