#include "screens/galaxy_map/orders/OrdersMenu.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "foundation/Screen.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/windows/WindowDrawing.h"
#include "screens/galaxy_map/windows/WindowLayers.h"

namespace galaxyMapView {

// While the target of an order is looked for, what lies under the pointer must not hide it.
bool IsInformationShown() {
  return !(view.orderTargeting && view.pointerOverInfoPanel);
}

GuiControl* FindOrdersButton() {
  return view.taskForcePanelHeader ? view.taskForcePanelHeader->FindChild("OrdersBtn") : nullptr;
}

namespace {

// True once, when the countdown reaches its end; -1 is at rest.
bool HasRunOut(float& countdown, bool counts = true) {
  if (countdown < 0) return false;
  if (counts) countdown = std::max(countdown - float(frameSeconds), 0.0f);
  if (countdown > 0) return false;
  countdown = -1;
  return true;
}

void RunOrdersCountdowns() {
  Window& orders = *view.ordersWindow;
  if (HasRunOut(view.ordersCloseDelay, !view.pointerOverOrders)) {
    orders.SetVisible(false);
    orders.SetPressed(false);
  }
  if (HasRunOut(view.ordersOpenDelay)) {
    pAsh->PlayInterfaceSound("gmOrdersMenu_DropDownOpen");
    orders.SetVisible(IsInformationShown());
    SetActiveControl(&orders);
  }
  const bool hide = HasRunOut(view.reasonHideDelay), show = HasRunOut(view.reasonShowDelay);
  if (!view.reasonLabel) return;
  if (hide || show) view.reasonLabel->SetVisible(show);
  if (orders.IsVisible()) return;
  view.reasonShowDelay = -1;
  view.reasonLabel->SetVisible(false);
}

// The list stands on the panel's header over its button, or hangs from it where there is no room above. Where there is
// none below either it stands beside the button, which would else lie under an order.
void DrawOrders(int layer) {
  const GuiControl* button = FindOrdersButton();
  if (!button) return;
  const Window &header = *view.taskForcePanelHeader, &panel = *view.ordersWindow;
  const Vector2 buttonPlace = button->GetAbsolutePosition(), headerPlace = header.GetAbsolutePosition();
  const auto border = float(panel.GetBorderSize());
  const float middle = std::trunc(buttonPlace.x + (button->GetWidth() - panel.GetWidth()) / 2);
  const float above = std::trunc(headerPlace.y - panel.GetHeight() + border);
  const float below = std::trunc(headerPlace.y + header.GetHeight() - border);
  const float mostRight = std::trunc(float(backBufferWidth) - panel.GetWidth());
  float x = middle;
  if (above < 0 && below + panel.GetHeight() > float(backBufferHeight)) {
    const float left = std::trunc(buttonPlace.x - panel.GetWidth());
    x = left >= 0 ? left : std::trunc(buttonPlace.x + button->GetWidth());
  }
  view.ordersWindow->SetPosition(std::min(std::max(x, 0.0f), mostRight), above < 0 ? below : above);
  Draw(view.ordersWindow.get(), layer);
}

}  // namespace

void ComposeOrdersMenu(int layer) {
  RunOrdersCountdowns();
  DrawOrders(layer);
}

}  // namespace galaxyMapView
