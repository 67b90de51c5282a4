// How events travel: children first, front to back, then the control itself.
#include <algorithm>

#include "foundation/Screen.h"
#include "gui/GuiControl.h"
#include "gui/TooltipArbiter.h"
#include "gui/controls/Label.h"

namespace {

constexpr int farAway = -1000000;  // a point that lies in nothing
int dispatchDepth = 0;

struct Dispatch {
  Dispatch() { ++dispatchDepth; }
  ~Dispatch() { --dispatchDepth; }
  bool IsOutermost() const { return dispatchDepth == 1; }
};

}  // namespace

// Walks a copy of the list, so that commands from a handler act at once; children that have left since are skipped.
template <class Function>
bool GuiControl::OfferToChildren(Function offer) {
  const ControlList children = children_;
  const u32 version = childrenVersion_;
  for (auto child = children.rbegin(); child != children.rend(); ++child) {
    if (version != childrenVersion_ && std::find(children_.begin(), children_.end(), *child) == children_.end())
      continue;
    if (offer(**child)) return true;
  }
  return false;
}

// --- Mouse buttons

bool GuiControl::OnLeftButton(int x, int y, bool pressed, bool doubleClick) {
  return DispatchButton({x, y, MouseButton::Left, pressed, doubleClick, false});
}

bool GuiControl::OnRightButton(int x, int y, bool pressed, bool doubleClick) {
  return DispatchButton({x, y, MouseButton::Right, pressed, doubleClick, false});
}

bool GuiControl::DispatchButton(const MouseEvent& event) {
  if (!TakesInput()) return false;
  const auto self = weak_from_this().lock();
  const Dispatch dispatch;
  const bool left = event.button == MouseButton::Left, down = event.pressed || event.doubleClick;
  if (dispatch.IsOutermost() && left && down) EndEditElsewhere(event.x, event.y);

  bool handled = OfferToChildren([&](GuiControl& child) {
    if (!IsChildShown(child)) return false;
    return left ? child.OnLeftButton(event.x, event.y, event.pressed, event.doubleClick)
                : child.OnRightButton(event.x, event.y, event.pressed, event.doubleClick);
  });
  if (!handled) handled = HandleOwnButton(event);

  if (dispatch.IsOutermost() && left && !down) LetGoOf(handled ? nullptr : this);
  return handled;
}

bool GuiControl::HandleOwnButton(const MouseEvent& event) {
  if (!enabled_) return false;
  const bool inside = HitTest(event.x, event.y);
  if (inside && event.button == MouseButton::Left && (event.pressed || event.doubleClick)) HoldPress();
  const bool reacted = ReactToButton(event, inside);
  GuiControlCallback* callback = GetMouseButtonCallback();
  if (!callback || !(inside || WantsEveryButton())) return reacted;
  if (auto* record = dynamic_cast<MouseButtonEventCallback*>(callback)) record->Event() = event;
  return Call(ButtonEvent);
}

bool GuiControl::SimulateClick(const SimulatedClick& click) {
  GuiControlCallback* callback = GetMouseButtonCallback();
  if (!callback || !visible_ || !enabled_ || !interactive_) return false;
  const auto self = weak_from_this().lock();

  struct PressedLook {
    PressedLook(GuiControl& control, bool keep)
        : control(control), keep(keep), wasPressed(control.IsPressed()), wasDown(control.mouseDown_) {
      control.SetPressed(true);
      control.mouseDown_ = true;
    }
    ~PressedLook() {
      control.SetPressed(wasPressed);
      if (!keep) control.mouseDown_ = wasDown;
    }
    GuiControl& control;
    bool keep, wasPressed, wasDown;
  } look(*this, click.keepMouseDown);

  const Vector2 place = GetAbsolutePosition();
  if (auto* record = dynamic_cast<MouseButtonEventCallback*>(callback))
    record->Event() = {int(place.x + width_ / 2), int(place.y + height_ / 2), click.button, click.pressed,
                       click.doubleClick,         click.skipHitTest};
  return Call(ButtonEvent);
}

// --- Moves and the wheel

void GuiControl::SetHovered(bool over) {
  if (mouseOver_ == over) return;
  mouseOver_ = over;
  if (!over) TooltipArbiter::Forget(*this);
  Call(over ? MouseEnter : MouseLeave);
}

bool GuiControl::OnMouseMove(int x, int y) {
  if (!TakesInput()) return false;
  const auto self = weak_from_this().lock();
  const Dispatch dispatch;
  bool childHandled = false, covered = false;
  OfferToChildren([&](GuiControl& child) {
    const bool outside = covered || !IsChildShown(child);
    const bool hides = !outside && child.TakesInput() && child.SwallowsPointer() && child.HitTest(x, y);
    if (child.OnMouseMove(outside ? farAway : x, outside ? farAway : y)) childHandled = true;
    covered = covered || hides;
    return false;
  });
  const bool inside = HitTest(x, y);
  SetHovered(inside);
  return HandleOwnMove(x, y, inside, childHandled);
}

bool GuiControl::HandleOwnMove(int, int, bool inside, bool childHandled) {
  if (!inside) return childHandled;
  Call(MoveInside);
  return childHandled || HasCallback(MoveInside) || HasCallback(Hover) || HasCallback(MouseEnter) ||
         HasCallback(ButtonEvent) || CurrentTooltip();
}

bool GuiControl::OnMouseWheel(int delta, const Vector2* point) {
  if (!TakesInput()) return false;
  const auto self = weak_from_this().lock();
  const Dispatch dispatch;
  const int x = point ? int(point->x) : cursorX, y = point ? int(point->y) : cursorY;
  const bool handled = OfferToChildren([&](GuiControl& child) {
    return IsChildShown(child) && child.HitTest(x, y, true) && child.OnMouseWheel(delta, point);
  });
  if (!handled && !(enabled_ && HitTest(x, y) && HandleOwnWheel(delta))) return false;
  if (dispatch.IsOutermost()) OnMouseMove(x, y);  // something else may lie under the pointer now
  return true;
}

// --- Keys

bool GuiControl::OnKeyDown(Key key, u32 flags) {
  return DispatchKey(key, flags, true);
}
bool GuiControl::OnKeyUp(Key key, u32 flags) {
  return DispatchKey(key, flags, false);
}

bool GuiControl::OnChar(char16_t unit, u32) {
  if (!TakesInput()) return false;
  const auto label = activeEditLabel.lock();
  if (!label || !IsBelow(*label, *this)) return false;
  label->TypeUnit(unit);
  return true;
}

bool GuiControl::DispatchKey(Key key, u32 flags, bool down) {
  if (!TakesInput()) return false;
  const auto self = weak_from_this().lock();
  const Dispatch dispatch;
  if (const auto label = activeEditLabel.lock(); label && IsBelow(*label, *this)) {
    if (down) label->PressEditKey(key);
    return true;
  }
  const bool handled = OfferToChildren(
      [&](GuiControl& child) { return down ? child.OnKeyDown(key, flags) : child.OnKeyUp(key, flags); });
  return handled || HandleOwnKey(key, IsKeyRepeat(flags), down);
}

bool GuiControl::HandleOwnKey(Key key, bool repeat, bool down) {
  const Event event = down ? KeyDown : KeyUp;
  if (auto* record = dynamic_cast<KeyEventCallback*>(GetCallback(event))) record->key = key, record->repeat = repeat;
  return Call(event);
}
