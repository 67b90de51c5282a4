#include "screens/galaxy_map/task_force_panel/TaskForcePanelDrawing.h"

#include <algorithm>

#include "app/CAsh.h"
#include "engine/DirDraw.h"
#include "engine/RenderBatch.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/orders/EngageSector.h"
#include "screens/galaxy_map/orders/OrdersMenu.h"
#include "screens/galaxy_map/task_force_panel/ShipDetailPanel.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/task_force_panel/TaskForceInfo.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"
#include "screens/galaxy_map/windows/WindowDrawing.h"

namespace galaxyMapView {

namespace {

constexpr int engageButtonLayer = 9, topLayer = 411;
constexpr int informationLayer = 7, ordersLayer = 10;  // over the panel's, whose own texts reach 6

// The orders button hangs over its task force, but is shown inside the header.
void DrawTaskForcePanel(int layer) {
  Window& panel = *view.taskForcePanelWindow;
  GuiControl* button = FindOrdersButton();
  const Vector2 place = button ? button->GetPosition() : Vector2();
  constexpr float buttonMargin = 5;
  if (button) {
    const float right = view.taskForcePanelHeader->GetWidth() - button->GetWidth() - buttonMargin;
    button->SetPosition(std::min(std::max(place.x, buttonMargin), right), place.y);
  }
  Draw(&panel, layer);
  // The update may have made the header anew.
  if (button && FindOrdersButton() == button) button->SetPosition(place);
}

void DrawPickedUpShip() {
  constexpr float size = 72;
  auto* entry = dynamic_cast<ImageButton*>(view.pickedUpShip.get());
  const ImageButtonOverlay* picture = entry ? entry->GetOverlay(1) : nullptr;
  if (!picture) return;
  const auto width = float(picture->normal.right - picture->normal.left);
  const auto height = float(picture->normal.bottom - picture->normal.top);
  if (width <= 0 || height <= 0) return;
  view.interfaceBatch->AddSprite(
      view.pointerPosition.x, view.pointerPosition.y, pAsh->dirDraw->GetSurface(u32(std::max(picture->texture, 0))),
      {.source = picture->normal, .scale = Vector2{size / width, size / height}, .centred = true, .layer = topLayer});
}

void DrawInformation(int layer) {
  const bool dragged = view.taskForcePanelHeader && view.taskForcePanelHeader->IsPressed();
  const bool confirming = view.taskForcePanelWindow->IsVisible() && view.orderFeedbackOpacity > epsilon &&
                          view.lastAcceptedOrder != OrderKind::None;
  GuiControl* shown = nullptr;
  if (!dragged && (view.selectedTaskForce || view.hoveredTaskForce)) {
    const bool carrying = view.pickedUpShip && !view.hoveredTaskForce;
    if (!view.orderTargeting && (carrying || view.hoveredShip)) {
      BuildShipDetailPanel();
      shown = view.shipDetailWindow.get();
    } else {
      UpdateTaskForceInfo(true);
      shown = view.taskForceInfoWindow.get();
    }
  } else if (confirming) {
    UpdateTaskForceInfo(true);
    shown = view.taskForceInfoWindow.get();
  }
  if (IsInformationShown()) Draw(shown, layer);
}

}  // namespace

void ComposeTaskForcePanel(int sector, int subSector) {
  LayoutEngageSectorButton(sector, subSector);
  if (!view.orderTargeting) Draw(view.engageSectorButton.get(), engageButtonLayer);
  LayoutTaskForcePanel();
  LayoutShipList();
  const int layer = GetWindowLayer(view.taskForcePanelWindow.get());
  DrawTaskForcePanel(layer);
  DrawPickedUpShip();
  DrawInformation(layer + informationLayer);
  if (view.overlayDirty) {
    BuildOrdersMenu(view.selectedTaskForce, nullptr);
    view.overlayDirty = false;
  }
  ComposeOrdersMenu(layer + ordersLayer);
}

}  // namespace galaxyMapView
