#include "screens/galaxy_map/orders/OrdersMenu.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Text.h"
#include "gui/Decorations.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/OrderChoice.h"
#include "screens/galaxy_map/orders/OrderRules.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/task_force_panel/TaskForceInfo.h"
#include "screens/galaxy_map/windows/PanelLooks.h"

namespace galaxyMapView {

namespace {

constexpr float textMargin = 4;

// --- What the pointer does

class OrdersMouseOverCallback : public GuiControlCallback {
 public:
  explicit OrdersMouseOverCallback(bool enters) : enters_(enters) {}
  bool operator()(GuiControl* button, u32) override {
    if (!button->IsVisible()) return false;
    view.ordersOpenDelay = enters_ ? 0.25f : -1;
    view.ordersCloseDelay = enters_ ? -1 : 0.25f;
    return true;
  }

 private:
  bool enters_;
} ordersEntering(true), ordersLeaving(false);

// A click on the button takes the chosen order back and shows the list again.
class OrdersClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* control, u32) override {
    if (button != MouseButton::Left || pressed || !control->IsMouseDown() || view.pendingOrder == OrderKind::None)
      return true;
    view.pendingOrder = OrderKind::None;
    RefreshShipList(view.selectedTaskForce);  // it was empty while the order was pending
    UpdateTaskForceInfo(false);
    auto& label = static_cast<Label&>(*control);
    const float centre = label.GetPosition().x + label.GetWidth() / 2;
    label.SetText(GetOrdersHeading(), false);
    label.SetWidth(MeasureWidth(label.GetFont(), label.GetText()) + 10);
    label.SetPosition(centre - label.GetWidth() / 2, label.GetPosition().y);
    view.ordersOpenDelay = 0;
    view.ordersCloseDelay = -1;
    RefreshSystemPanel();
    view.orderTargeting = false;
    return true;
  }
} ordersClick;

class OrderClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* entry, u32) override {
    if (button == MouseButton::Left && !pressed && entry->IsMouseDown()) {
      guiContext.PlaySound("gmOrderSelected");
      SelectOrder(OrderKind(StringToUnsigned(entry->GetName())));
      return true;
    }
    if (const GuiControl* list = entry->GetParent()) {
      for (const auto& other : list->GetChildren()) {
        if (other.get() != entry) other->SetMouseDown(false);
      }
    }
    return true;
  }
} orderClick;

// Tells why a greyed entry can't be chosen.
class OrderMouseOverCallback : public GuiControlCallback {
 public:
  explicit OrderMouseOverCallback(bool enters) : enters_(enters) {}
  bool operator()(GuiControl* entry, u32) override {
    if (enters_) ShowReason(*entry);
    view.reasonShowDelay = enters_ ? 0.75f : -1;
    view.reasonHideDelay = enters_ ? -1 : 0.05f;
    return true;
  }

 private:
  static void ShowReason(const GuiControl& entry) {
    if (!view.reasonLabel) return;
    Label& reason = *view.reasonLabel;
    const std::string* text = entry.GetAttributes().Get<std::string>("Reason");
    reason.SetText(text ? *text : "");
    reason.SetWidth(MeasureWidth(reason.GetFont(), reason.GetText()) + 10);
    reason.SetHeight(GetLineHeight(reason.GetFont()) + 4);
    const Vector2 list = view.ordersWindow->GetAbsolutePosition(), place = entry.GetAbsolutePosition();
    const float border = float(reason.GetBorderSize());
    float x = list.x - reason.GetWidth() + border;
    if (x < 0) x = list.x + view.ordersWindow->GetWidth() - border;
    reason.SetPosition(x, place.y + (entry.GetHeight() - reason.GetHeight()) / 2);
  }

  bool enters_;
} refusedEntering(true), refusedLeaving(false);

// --- The button

void SetBackgroundCells(GuiControl& control, ArtCell cell) {
  const IntRect normal = GetCell(cell), hover = GetCell(cell, ArtState::hovered);
  const IntRect click = GetCell(cell, ArtState::pressed);
  SetControlBackgroundImage(control, GetButtonTexture(), normal, normal, &hover, &click, true);
}

std::shared_ptr<Label> MakeMenuLabel(const std::string& text) {
  CFontRender* font = GetPanelFont(11);
  auto label = std::make_shared<Label>(text, font, captionColour);
  label->SetHoverColour(0xffffff);
  label->SetClickColour(0xffffff);
  label->SetMargins({textMargin, 0, textMargin, 0});
  label->SetVAlign(Alignment::Centre);
  label->SetBackgroundOpacity(0);
  label->SetBorderColour(panelBorderColour);
  return label;
}

void MakeOrdersButton(const float* anchorX) {
  Window& header = *view.taskForcePanelHeader;
  float oldCentre = 0, y = 0;
  if (const GuiControl* old = header.FindChild("OrdersBtn", false)) {
    oldCentre = old->GetPosition().x + old->GetWidth() / 2;
    y = old->GetPosition().y;
    header.RemoveChild("OrdersBtn");
  }
  const std::string title =
      view.pendingOrder == OrderKind::None ? GetOrdersHeading() : ToUpperCopy(GetOrderName(view.pendingOrder));
  const auto button = MakeMenuLabel(title);
  const float width = MeasureWidth(button->GetFont(), title) + 10;
  SetBackgroundCells(*button, ArtCell::OrdersButton);
  const float border = float(header.GetBorderSize());
  if (anchorX) y = border + float(button->GetBorderSize()) + 2;
  const float centre = anchorX ? *anchorX + 36 : oldCentre;
  button->SetPosition(std::trunc(centre - width / 2), std::trunc(y));
  button->SetWidth(width);
  button->SetHeight(header.GetHeight() - 2 * border - 5);
  button->SetName("OrdersBtn");
  button->SetMouseEnterCallback(&ordersEntering);
  button->SetMouseLeaveCallback(&ordersLeaving);
  button->SetMouseButtonCallback(&ordersClick);
  view.ordersButtonWidth = width;
  header.AddChild(button);
}

// --- The list

void DisableOrderEntry(Label& entry, const std::string& reason) {
  SetBackgroundCells(entry, ArtCell::EntryOff);
  entry.SetColour(0x808080);
  entry.SetMouseButtonCallback(nullptr);
  entry.SetMouseEnterCallback(&refusedEntering);
  entry.SetMouseLeaveCallback(&refusedLeaving);
  entry.GetAttributes().Set("Reason", std::string(reason));
}

std::shared_ptr<Label> MakeEntry(const OfferedOrder& order) {
  auto entry = MakeMenuLabel(GetOrderName(order.kind));
  entry->SetName(ToString(ToNumber(order.kind)));
  entry->SetMouseButtonCallback(&orderClick);
  SetBackgroundCells(*entry, ArtCell::Entry);
  if (order.kind >= OrderKind::Rename) {
    SetBackgroundNormalRect(*entry,
                            GetCell(order.kind <= OrderKind::CancelRefit ? ArtCell::EntryManage : ArtCell::EntryMove));
  }
  if (!order.refusal.empty()) DisableOrderEntry(*entry, order.refusal);
  return entry;
}

float GetWidestEntry(CFontRender* font) {
  float widest = 0;
  for (const OrderKind kind : allOrderKinds) {
    widest = std::max(widest, MeasureWidth(font, GetOrderName(kind)));
  }
  return widest;
}

void FillOrdersList(Window& list, u32 taskForceId) {
  SetPanelColours(list);
  list.SetBorderSize(2);
  CFontRender* font = GetPanelFont(11);
  const float rowHeight = GetLineHeight(font) + 5, widest = GetWidestEntry(font);
  const std::vector<OfferedOrder> orders = ListOrders(taskForceId);
  float y = 10;
  for (const OfferedOrder& order : orders) {
    const auto entry = MakeEntry(order);
    entry->SetPosition(10, y);
    entry->SetWidth(widest + 10);
    entry->SetHeight(rowHeight);
    list.AddChild(entry);
    y += rowHeight + 5;
  }
  list.SetWidth(widest + 30);
  list.SetHeight(float(orders.size()) * (rowHeight + 5) + 15);
}

}  // namespace

void BuildOrdersMenu(u32 taskForceId, const float* anchorX) {
  view.commandMessages.clear();
  Window& list = *view.ordersWindow;
  list.RemoveAllChildren();
  if (!view.taskForcePanelHeader) return;
  if (!TaskForceHandle(taskForceId).CanReceiveOrders() || !IsOwnTaskForce(taskForceId)) {
    view.taskForcePanelHeader->RemoveChild("OrdersBtn");
    list.SetVisible(false);
    return;
  }
  MakeOrdersButton(anchorX);
  FillOrdersList(list, taskForceId);
  list.SetVisible(false);
  view.ordersOpenDelay = view.ordersCloseDelay = -1;
  AddCornerDecorations(list, {.top = true, .bottom = true});
}

bool PressOrderButton(OrderKind orderKind) {
  GuiControl* entry = view.ordersWindow ? view.ordersWindow->FindChild(ToString(ToNumber(orderKind))) : nullptr;
  return entry && entry->Click();
}

}  // namespace galaxyMapView
