#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"

#include <algorithm>
#include <utility>

#include "app/CAsh.h"
#include "foundation/GameSettings.h"
#include "galaxy/GameState.h"
#include "gui/OnScreen.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/orders/OrdersMenu.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/task_force_panel/StripEntries.h"
#include "screens/galaxy_map/task_force_panel/TaskForceClicks.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanel.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/PanelPlaces.h"
#include "screens/galaxy_map/windows/SavablePanels.h"

namespace galaxyMapView {

namespace {

struct StripContent {
  int entries = 0;
  float widest = 216;  // the strip of ships below must fit
};

// The owner of the ship that the player carries, -1 without one.
int GetCarriedOwner() {
  const OBJ_DEF* ship = view.pickedUpShip ? FindLiveObject(u32(view.pickedUpShip->GetUserValue(0))) : nullptr;
  return ship ? int(ship->owner) : -1;
}

void LayoutSelector(GuiControl& selector, int carriedOwner, StripContent& content) {
  const u32 id = u32(selector.GetUserValue(0));
  const TASKFORCE_DEF* taskForce = FindTaskForce(id);
  const bool takesShip = carriedOwner < 0 || (taskForce && int(taskForce->owner) == carriedOwner);
  selector.SetOpacity(takesShip ? 100 : 45);
  const int ships = taskForce ? int(taskForce->shipCount) : 0;
  content.widest = std::max(content.widest, float(std::min(ships, GetStripSlots())) * stripSlot);
  selector.SetPressed(id != 0 && id == view.selectedTaskForce);
  ++content.entries;
}

StripContent LayoutEntries(Window& strip) {
  StripContent content;
  const int carriedOwner = GetCarriedOwner();
  const float left = GetStripArrowWidth(strip, false), border = float(strip.GetBorderSize());
  float slot = left;
  for (const auto& child : strip.GetChildren()) {
    if (child->GetName() == "TFSelector") {
      slot = left + float(content.entries) * stripSlot;
      child->SetPosition(slot, border);
      LayoutSelector(*child, carriedOwner, content);
    } else if (child->GetName() == "TFName") {
      child->SetPosition(slot, 8);
      child->SetLayerOffset(stripTextLayer);
    } else if (child->GetName() == "ShipCount") {
      child->SetPosition(slot + 12 - child->GetWidth() / 2, stripSlot - child->GetHeight() - 3);
      child->SetLayerOffset(stripTextLayer);
    }
  }
  return content;
}

void SizePanel(Window& panel, Window& strip, const Window& ships, const StripContent& content) {
  const float border = float(strip.GetBorderSize());
  const float entries = float(std::min(content.entries, GetStripSlots())) * stripSlot;
  strip.SetWidth(std::max(content.widest, entries) + GetStripArrowWidth(strip, false) +
                 GetStripArrowWidth(strip, true) - border);
  strip.SetHeight(2 * border + stripSlot);
  for (ImageButton* arrow : {strip.GetScrollArrow1(), strip.GetScrollArrow2()}) {
    if (!arrow) continue;
    arrow->SetHeight(strip.GetHeight() - 1.8f * border);
    arrow->SetVAnchor(Anchor::Top);
    arrow->SetPosition(0, 1.8f);
  }
  Window& header = *view.taskForcePanelHeader;
  header.SetWidth(strip.GetWidth());
  header.SetBorderSize(strip.GetBorderSize());
  panel.SetWidth(std::max(ships.GetWidth() - 2 * border, strip.GetWidth()));
  panel.SetHeight(strip.GetHeight() + header.GetHeight() + ships.GetHeight() - border);
}

// Once a run.
void RestoreSavedPlace(Window& panel) {
  if (std::exchange(view.taskForcePanelPositionRestored, true)) return;
  const SavedPanelPlace place = ReadPanelPlace(taskForcePanelKeys, panel.GetPosition().x, panel.GetPosition().y);
  panel.SetPosition(place.x, place.y, true);
  panel.UpdateLockCorner();  // it was locked before it had a place
}

void ShowHeaderButtons() {
  const Window& header = *view.taskForcePanelHeader;
  GuiControl* orders = header.FindChild("OrdersBtn", false);
  if (orders) orders->SetVisible(view.selectedTaskForce && !view.pickedUpShip);
  if (ImageButton* lock = view.taskForcePanelWindow->GetLockButton()) {
    const bool isCovered =
        orders && orders->IsVisible() && lock->GetPlacedPosition().x <= orders->GetPosition().x + orders->GetWidth();
    lock->SetVisible(!isCovered);
  }
}

// No farther than it must.
void ScrollToSelector(Window& strip, u32 taskForceId) {
  int count = 0;
  for (const auto& child : strip.GetChildren()) {
    if (child->GetName() != "TFSelector") continue;
    ++count;
    if (child->GetUserValue(0) == taskForceId) break;
  }
  const int atLeft = std::min(1 - count, 0), atRight = std::min(GetStripSlots() - count, 0);
  strip.SetHorizontalScrollOffset(std::clamp(strip.GetHorizontalScrollOffset(), float(atLeft), float(atRight)));
}

void RebuildKeepingSelection() {
  const u32 toSelect = view.taskForceToSelect, selected = toSelect ? toSelect : view.selectedTaskForce;
  if (selected != view.selectedTaskForce) view.shipScroll = 0;
  Window& taskForces = *FindTaskForceStrip();
  const float scroll = taskForces.GetHorizontalScrollOffset();
  RebuildTaskForcePanel(int(pAsh->currentSector), int(pAsh->currentSubSector));
  view.selectedTaskForce = selected;
  RefreshShipList(selected);
  // The player's next click is meant for what he sees there. Only what he scrolls himself is heard.
  taskForces.SetValueChangedCallback(nullptr);
  taskForces.SetHorizontalScrollOffset(scroll);
  if (toSelect) ScrollToSelector(taskForces, toSelect);
  taskForces.SetValueChangedCallback(&TaskforceScrollingCallback::instance);
  view.taskForceToSelect = 0;
}

}  // namespace

void LayoutTaskForcePanel() {
  Window* strip = FindTaskForceStrip();
  const Window* ships = FindShipStrip();
  if (!strip || !ships) return;
  Window& panel = *view.taskForcePanelWindow;
  const bool rebuilt = view.taskForcePanelDirty;
  if (rebuilt) RebuildKeepingSelection();

  strip->SetBorderSize(2);
  const StripContent content = LayoutEntries(*strip);
  SizePanel(panel, *strip, *ships, content);
  RestoreSavedPlace(panel);
  const bool shown = content.entries > 0 && !(view.orderTargeting && view.pointerOverInfoPanel);
  panel.SetVisible(shown);
  if (!shown) panel.SetPressed(false);
  Window& header = *view.taskForcePanelHeader;
  strip->SetVisible(content.entries > 0);
  header.SetVisible(content.entries > 0);
  strip->SetPosition(0, header.GetHeight() - float(header.GetBorderSize()), true);
  panel.Update(0);
  if (rebuilt) RefreshOrdersMenu(false);
  ShowHeaderButtons();
  PlaceTaskForcePanel(int(pAsh->currentSector), int(pAsh->currentSubSector));
}

std::shared_ptr<GuiControl> FindTaskForceSelector(u32 taskForceId) {
  const Window* strip = FindTaskForceStrip();
  if (!strip || taskForceId == 0) return nullptr;
  for (const auto& child : strip->GetChildren()) {
    if (child->GetName() == "TFSelector" && child->GetUserValue(0) == taskForceId) return child;
  }
  return nullptr;
}

bool GetOrdersMenuAnchor(const GuiControl& selector, Vector2& point) {
  const Window* strip = FindTaskForceStrip();
  if (!strip) return false;
  point = selector.GetPosition();
  point.x += strip->GetHorizontalScrollOffset() * strip->GetHorizontalScrollFactor();
  // At the edge for an entry that is scrolled out of sight: it is still selected, and takes orders.
  point.x = std::min(point.x, strip->GetWidth() - view.ordersButtonWidth - float(strip->GetBorderSize()));
  point.x = std::max(point.x, 0.0f);
  return point.x + view.ordersButtonWidth <= strip->GetWidth();
}

void RefreshOrdersMenu(bool clearPendingOrder) {
  if (clearPendingOrder) {
    view.pendingOrder = OrderKind::None;
    RefreshShipList(view.selectedTaskForce);  // it was empty while the order was pending
  }
  const auto selector = FindTaskForceSelector(view.selectedTaskForce);
  Vector2 anchor;
  if (selector && GetOrdersMenuAnchor(*selector, anchor)) {
    BuildOrdersMenu(view.selectedTaskForce, &anchor.x);
  } else {
    BuildOrdersMenu(0, nullptr);
  }
}

void AutoSelectIdleTaskForce() {
  const Window* strip = FindTaskForceStrip();
  if (!strip || !view.taskForcePanelWindow->IsVisible()) return;
  if (!pAsh->preferences->GetBool("Preference_AutoSelectIdleTfs")) return;
  // None that is scrolled out of sight at the left, if there is another: the row would move.
  float hidden = -strip->GetHorizontalScrollOffset();
  u32 chosen = 0;
  for (const auto& child : strip->GetChildren()) {
    if (child->GetName() != "TFSelector") continue;
    const u32 id = u32(child->GetUserValue(0));
    const bool isHidden = hidden-- > 0;
    if (!IsIdle(id) || (isHidden && chosen)) continue;
    chosen = id;
    if (!isHidden) break;
  }
  if (chosen) SelectTaskForce(chosen, false);
}

}  // namespace galaxyMapView
