#include "gui/OnScreen.h"

#include <algorithm>
#include <cmath>

#include "foundation/Screen.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/MultiLineLabel.h"

namespace {

constexpr const char* mayLeaveKey = "__mayLeaveScreen__";
constexpr float rounding = 0.5f;

bool MayLeaveScreen(const GuiControl& control) {
  const bool* may = control.GetAttributes().Get<bool>(mayLeaveKey);
  return may && *may;
}

// These are windows only by their class: they belong where their screen's picture has them.
bool IsPanel(const GuiControl& control) {
  return dynamic_cast<const Window*>(&control) && !dynamic_cast<const InterfaceButton*>(&control) &&
         !dynamic_cast<const MultiLineLabel*>(&control) && !dynamic_cast<const DropDownList*>(&control);
}

bool IsAsLargeAsScreen(const GuiControl& control) {
  return control.GetWidth() + rounding >= float(backBufferWidth) &&
         control.GetHeight() + rounding >= float(backBufferHeight);
}

// A header may stand above its window.
FLOATRECT GetOutline(const GuiControl& control) {
  const Vector2 place = control.GetAbsolutePosition();
  FLOATRECT outline{place.x, place.y, place.x + control.GetWidth(), place.y + control.GetHeight()};
  const auto* window = dynamic_cast<const Window*>(&control);
  if (window && window->GetHeader() && window->GetHeader()->IsVisible())
    outline.top = std::min(outline.top, window->GetHeader()->GetAbsolutePosition().y);
  return outline;
}

// A stage that is wider than the screen is cut at both sides on purpose.
bool FillsScreen(const GuiControl& control) {
  const FLOATRECT outline = GetOutline(control);
  return outline.left <= rounding && outline.right + rounding >= float(backBufferWidth) && outline.top <= rounding &&
         outline.bottom + rounding >= float(backBufferHeight);
}

}  // namespace

Vector2 FitOnScreen(const Vector2& place, const Vector2& size) {
  return {std::max(0.0f, std::min(place.x, float(backBufferWidth) - size.x)),
          std::max(0.0f, std::min(place.y, float(backBufferHeight) - size.y))};
}

void KeepOnScreen(GuiControl& control) {
  const FLOATRECT outline = GetOutline(control);
  const Vector2 fitted =
      FitOnScreen({outline.left, outline.top}, {outline.right - outline.left, outline.bottom - outline.top});
  const float dx = fitted.x - outline.left, dy = fitted.y - outline.top;
  if (std::fabs(dx) < rounding && std::fabs(dy) < rounding) return;
  // Silently: the place that the player chose stays stored for a screen that has room for it.
  control.SetPosition(control.GetPosition().x + dx, control.GetPosition().y + dy, true);
  if (auto* window = dynamic_cast<Window*>(&control); window && window->IsLocked()) window->UpdateLockCorner();
}

void KeepWindowsOnScreen(GuiControl& root) {
  if (!root.IsVisible() || !IsPanel(root) || MayLeaveScreen(root)) return;
  if (!FillsScreen(root)) KeepOnScreen(root);
  if (!IsAsLargeAsScreen(root) && !dynamic_cast<ManagedInterface*>(&root)) return;
  for (const auto& child : root.GetChildren())
    if (!root.IsDecoration(*child)) KeepWindowsOnScreen(*child);
}

void SetMayLeaveScreen(GuiControl& control, bool may) {
  if (MayLeaveScreen(control) != may) control.GetAttributes().Set(mayLeaveKey, bool(may));
}
