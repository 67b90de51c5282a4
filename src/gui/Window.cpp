#include "gui/Window.h"

#include <algorithm>
#include <cmath>

#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "gui/GuiContext.h"
#include "gui/Handlers.h"
#include "gui/Textures.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/ScrollBar.h"

Window::Window() : dragArea_{0, 0, backBufferWidth, backBufferHeight} {}

// The buttons and the bar that work a window can serve only one, so a copy gets its own buttons and no bar.
Window::Window(const Window& other)
    : GuiControl(other),
      hoverThroughChildren_(other.hoverThroughChildren_),
      pressed_(other.pressed_),
      mobile_(other.mobile_),
      locked_(other.locked_),
      dragArea_(other.dragArea_),
      lockCorner_(other.lockCorner_),
      content_(other.content_),
      acceptButton_(other.acceptButton_),
      cancelButton_(other.cancelButton_),
      header_(other.header_),
      scroll_{other.scroll_[0], other.scroll_[1]},
      decoration_(other.decoration_) {
  const auto unlist = [this](const std::shared_ptr<GuiControl>& control) {
    std::erase(decoration_, control.get());
    return std::erase(children_, control) > 0;
  };
  const auto copyButton = [&](const std::shared_ptr<ImageButton>& source) {
    const auto own = unlist(source) ? std::make_shared<ImageButton>(*source) : nullptr;
    AddDecoration(own);
    return own;
  };
  unlist(other.GetVerticalScrollBar());
  closeButton_ = copyButton(other.closeButton_);
  lockButton_ = copyButton(other.lockButton_);
  for (std::size_t i = 0; i < std::size(arrows_); ++i) {
    Arrow& arrow = arrows_[i];
    arrow.button = copyButton(other.arrows_[i].button);
    if (!arrow.button) continue;
    arrow.callback = std::make_shared<ScrollCallback>(this, i >= 2, i % 2 == 0 ? 1.0f : -1.0f);
    arrow.button->SetMouseButtonCallback(arrow.callback.get());
  }
}

Window::~Window() = default;

// --- Size and place

void Window::SetWidthAndUpdate(float width, bool update) {
  const bool keepRight = locked_ && std::fabs(lockCorner_.x - GetPosition().x) > FloatEpsilon;
  const float right = GetPosition().x + width_;
  GuiControl::SetWidth(width);
  if (keepRight) SetPosition(right - width, GetPosition().y, true);
  if (update) UpdateDecoration();
}

void Window::SetHeightAndUpdate(float height, bool update) {
  const bool keepBottom = locked_ && std::fabs(lockCorner_.y - GetPosition().y) > FloatEpsilon;
  const float bottom = GetPosition().y + height_;
  GuiControl::SetHeight(height);
  if (keepBottom) SetPosition(GetPosition().x, bottom - height, true);
  if (update) UpdateDecoration();
}

// --- State

void Window::SetVisible(bool visible) {
  if (!visible) pressed_ = false;
  GuiControl::SetVisible(visible);
}

void Window::SetPressed(bool pressed) {
  if (pressed_ == pressed) return;
  pressed_ = pressed;
  Call(PressedChanged);
}

bool Window::SwallowsPointer() const {
  return GetGeneralFlag() && (GetBackgroundOpacity() > 0 || HasBackgroundImage() || HasBorder());
}

bool Window::HandleOwnButton(const MouseEvent& event) {
  return GuiControl::HandleOwnButton(event) || (SwallowsPointer() && HitTest(event.x, event.y));
}

bool Window::HandleOwnMove(int x, int y, bool inside, bool childHandled) {
  hovered_ = inside && (!childHandled || hoverThroughChildren_);
  return GuiControl::HandleOwnMove(x, y, inside, childHandled) || (inside && SwallowsPointer());
}

int WheelSteps(int delta) {
  const int notches = std::abs(delta) >= 120 ? std::abs(delta) / 120 : std::abs(delta);
  return (delta < 0 ? -1 : 1) * std::max(1, notches);
}

static bool ScrollsByWheel(const Window& window) {
  return MayScroll(window.GetOverflow()) && window.GetMaximumScroll(true) > 0 &&
         (window.GetVerticalScrollBar() || window.GetScrollArrow3());
}

bool Window::HandleOwnWheel(int delta) {
  if (HasCallback(Wheel) && GuiControl::HandleOwnWheel(delta)) return true;
  if (ScrollsByWheel(*this)) {
    SetVerticalScrollOffset(GetVerticalScrollOffset() + float(WheelSteps(delta)));
    return true;
  }
  // The rows of a list leave the wheel to the list.
  for (const GuiControl* above = GetParent(); above; above = above->GetParent()) {
    const auto* window = dynamic_cast<const Window*>(above);
    if (window && ScrollsByWheel(*window)) return false;
  }
  return SwallowsPointer();
}

void Window::SetAcceptButton(GuiControl* button) {
  acceptButton_ = button ? button->weak_from_this() : std::weak_ptr<GuiControl>();
}

void Window::SetCancelButton(GuiControl* button) {
  cancelButton_ = button ? button->weak_from_this() : std::weak_ptr<GuiControl>();
}

bool Window::HandleOwnKey(Key key, bool repeat, bool down) {
  if (down && !repeat && (key == Key::Enter || key == Key::Escape)) {
    const auto button = (key == Key::Enter ? acceptButton_ : cancelButton_).lock();
    if (button && button->IsVisibleInTree() && button->Click()) return true;
  }
  return GuiControl::HandleOwnKey(key, repeat, down);
}

// --- Dragging and locking

void Window::MoveInDragArea(const Vector2& wanted) {
  const Vector2 absolute = GetAbsolutePosition();
  const float x = std::max(float(dragArea_.left), std::min(wanted.x, float(dragArea_.right) - width_));
  const float y = std::max(float(dragArea_.top), std::min(wanted.y, float(dragArea_.bottom) - height_));
  SetPosition(GetPosition().x + x - absolute.x, GetPosition().y + y - absolute.y);
}

void Window::SetLocked(bool locked, std::uintptr_t announce) {
  const bool changed = locked_ != locked;
  locked_ = locked;
  if (lockButton_) lockButton_->SetPressed(locked);
  if (locked) {
    MoveInDragArea(GetAbsolutePosition());
    UpdateLockCorner();
  }
  GuiControlCallback* callback = GetCallback(LockChanged);
  if (!changed || !callback) return;
  callback->SetParam(reinterpret_cast<std::uintptr_t>(&announce), 0);
  Call(LockChanged);
}

void Window::UpdateLockCorner() {
  const Vector2 p = GetPosition();
  const float halfWidth = float(dragArea_.right - dragArea_.left) * 0.5f;
  const float halfHeight = float(dragArea_.bottom - dragArea_.top) * 0.5f;
  SetLockCorner(
      {halfWidth < p.x + width_ * 0.5f ? p.x + width_ : p.x, halfHeight < p.y + height_ * 0.5f ? p.y + height_ : p.y});
}

void Window::UpdateDrag() {
  GuiControl* handle = header_ ? static_cast<GuiControl*>(header_.get()) : this;
  const bool held = mobile_ && !locked_ && handle->IsMouseDown() && guiContext.leftButtonHeld;
  if (!held) {
    if (grab_ && header_) header_->SetPressed(false);
    grab_.reset();
    return;
  }
  const Vector2 cursor{float(cursorX), float(cursorY)};
  if (grab_) return MoveInDragArea(cursor - *grab_);
  grab_ = cursor - GetAbsolutePosition();
  if (header_) header_->SetPressed(true);
}

ImageButton* Window::CreateLockButton() {
  return CreateLockButton({1555, 427, 1610, 450}, {1490, 427, 1545, 450},
                          FindTexture("screens/interface/interface_components.tga"), 0x808080, 0xffffff, 0x808080);
}

ImageButton* Window::CreateLockButton(const IntRect& normal, const IntRect& pressed, int texture, u32 colour,
                                      u32 colourHover, u32 colourPressed) {
  Window& host = header_ ? *header_ : *this;
  if (lockButton_ && lockButton_->GetParent()) {
    static_cast<Window*>(lockButton_->GetParent())->RemoveDecoration(lockButton_);
  }
  lockButton_ =
      std::make_shared<ImageButton>(normal, normal, pressed, texture, colour, colourHover, colourPressed, true);
  const float k = float(backBufferHeight) / 1080;
  lockButton_->SetName("LockButton");
  lockButton_->SetWidth(lockButton_->GetWidth() * k);
  lockButton_->SetHeight(lockButton_->GetHeight() * k);
  lockButton_->SetHAnchor(Anchor::Right);
  lockButton_->SetVAnchor(Anchor::Centre);
  lockButton_->SetClipExempt(true);
  lockButton_->SetPressed(locked_);
  SetClick(lockButton_.get(), [](GuiControl* button) {
    for (GuiControl* above = button->GetParent(); above; above = above->GetParent()) {
      auto* window = dynamic_cast<Window*>(above);
      if (!window || window->GetLockButton() != button) continue;
      window->SetLocked(button->IsPressed(), true);
      break;
    }
    return true;
  });
  host.AddDecoration(lockButton_);  // it stays when the header's own content goes
  return lockButton_.get();
}

// --- Decoration

bool Window::IsDecoration(const GuiControl& child) const {
  return std::find(decoration_.begin(), decoration_.end(), &child) != decoration_.end();
}

void Window::AddChild(std::shared_ptr<GuiControl> child) {
  const GuiControl* added = child.get();
  GuiControl::AddChild(std::move(child));
  if (decoration_.empty() || children_.empty() || children_.back().get() != added || IsDecoration(*added)) return;
  auto place = children_.end() - 1;
  while (place != children_.begin() && IsDecoration(**(place - 1))) --place;
  std::rotate(place, children_.end() - 1, children_.end());
}

void Window::AddDecoration(const std::shared_ptr<GuiControl>& control) {
  if (!control) return;
  decoration_.push_back(control.get());
  control->SetClipExempt(true);
  AddChild(control);
}

void Window::RemoveDecoration(const std::shared_ptr<GuiControl>& control) {
  if (!control) return;
  std::erase(decoration_, control.get());
  RemoveChildByPointer(control.get());
}

void Window::SetHeader(const std::shared_ptr<Window>& header) {
  if (header_ == header) return;
  RemoveDecoration(header_);
  header_ = header;
  if (!header_) return;
  header_->SetWidth(width_);
  AddDecoration(header_);
}

ImageButton* Window::CreateCloseButton(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture) {
  RemoveDecoration(closeButton_);
  closeButton_ = std::make_shared<ImageButton>(normal, hover, click, texture);
  closeButton_->SetName("CloseButton");
  closeButton_->SetHAnchor(Anchor::Right);
  SetClick(closeButton_.get(), [](GuiControl* button) {
    if (GuiControl* window = button->GetParent()) window->SetVisible(false);
    return true;
  });
  AddDecoration(closeButton_);
  return closeButton_.get();
}

// --- Clipping and scrolling

Vector2 Window::GetChildShift(const GuiControl& child) const {
  if (IsDecoration(child)) return {0, 0};
  return {scroll_[0].offset * scroll_[0].factor, scroll_[1].offset * scroll_[1].factor};
}

bool Window::IsChildShown(const GuiControl& child) const {
  if (GetOverflow() == Overflow::Visible || child.IsClipExempt() || IsDecoration(child)) return true;
  const Vector2 place = child.GetPlacedPosition(), shift = GetChildShift(child);
  const float left = place.x + shift.x, top = place.y + shift.y;
  return left >= -1 && top >= -1 && left + child.GetWidth() <= width_ + 1 && top + child.GetHeight() <= height_ + 1;
}

float Window::GetMaximumScroll(bool vertical) const {
  const FLOATRECT bounds = GetContentBounds();
  const float beyond = vertical ? bounds.bottom - height_ : bounds.right - width_;
  const float factor = scroll_[vertical].factor;
  // A hair of overhang, as rounding leaves it, is no reason to scroll.
  return beyond > 0.5f && factor > 0 ? std::ceil(beyond / factor - 0.01f) : 0;
}

void Window::SetScrollOffset(int axis, float offset) {
  const float clamped = std::clamp(std::isfinite(offset) ? offset : 0.0f, -GetMaximumScroll(axis == 1), 0.0f);
  if (std::fabs(clamped - scroll_[axis].offset) <= FloatEpsilon) return;
  scroll_[axis].offset = clamped;
  if (axis == 1)
    if (const auto bar = verticalScrollBar_.lock()) bar->SetValue(-clamped, true, true);
  Call(ValueChanged);
}

bool ScrollCallback::CanScroll() const {
  const float offset = vertical_ ? window_->GetVerticalScrollOffset() : window_->GetHorizontalScrollOffset();
  return step_ > 0 ? offset < 0 : offset > -window_->GetMaximumScroll(vertical_);
}

void ScrollCallback::Scroll() {
  if (vertical_) {
    window_->SetVerticalScrollOffset(window_->GetVerticalScrollOffset() + step_);
  } else {
    window_->SetHorizontalScrollOffset(window_->GetHorizontalScrollOffset() + step_);
  }
}

bool ScrollCallback::operator()(GuiControl* control, u32) {
  if (button != MouseButton::Left || !(skipHitTest || control->HitTest(x, y))) return false;
  if (!pressed && !doubleClick) Scroll();
  return true;
}

ImageButton* Window::SetScrollArrow(int index, const IntRect& normal, const IntRect& hover, const IntRect& click,
                                    int texture, u32 colour, u32 colourHover, u32 colourClick) {
  Arrow& arrow = arrows_[index];
  RemoveDecoration(arrow.button);
  const bool vertical = index >= 2, forward = index % 2 == 0;
  arrow.button = std::make_shared<ImageButton>(normal, hover, click, texture, colour, colourHover, colourClick);
  arrow.callback = std::make_shared<ScrollCallback>(this, vertical, forward ? 1.0f : -1.0f);
  arrow.button->SetMouseButtonCallback(arrow.callback.get());
  arrow.button->SetHAnchor(vertical ? Anchor::Centre : forward ? Anchor::Left : Anchor::Right);
  arrow.button->SetVAnchor(!vertical ? Anchor::Centre : forward ? Anchor::Top : Anchor::Bottom);
  AddDecoration(arrow.button);
  return arrow.button.get();
}

ImageButton* Window::SetScrollArrow1(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture,
                                     u32 colour, u32 colourHover, u32 colourClick) {
  return SetScrollArrow(0, normal, hover, click, texture, colour, colourHover, colourClick);
}
ImageButton* Window::SetScrollArrow2(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture,
                                     u32 colour, u32 colourHover, u32 colourClick) {
  return SetScrollArrow(1, normal, hover, click, texture, colour, colourHover, colourClick);
}
ImageButton* Window::SetScrollArrow3(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture,
                                     u32 colour, u32 colourHover, u32 colourClick) {
  return SetScrollArrow(2, normal, hover, click, texture, colour, colourHover, colourClick);
}
ImageButton* Window::SetScrollArrow4(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture,
                                     u32 colour, u32 colourHover, u32 colourClick) {
  return SetScrollArrow(3, normal, hover, click, texture, colour, colourHover, colourClick);
}

std::shared_ptr<ScrollBar> Window::EnableVerticalScrolling(const ScrollTheme& theme, float step) {
  RemoveDecoration(verticalScrollBar_.lock());
  scroll_[1].factor = step;
  const auto bar = std::make_shared<ScrollBar>(theme);
  verticalScrollBar_ = bar;
  bar->SetHAnchor(Anchor::Right);
  bar->SetHeight(height_);
  AddDecoration(bar);
  return bar;
}

// --- Each frame

void Window::Update(float seconds) {
  if (!IsVisible()) return;
  const auto self = weak_from_this().lock();
  UpdateDrag();
  GuiControl::Update(seconds);
  UpdateDecoration();
}

void Window::UpdateDecoration() {
  for (int axis = 0; axis < 2; ++axis) {
    const float maximum = GetMaximumScroll(axis == 1);
    if (scroll_[axis].offset < -maximum) SetScrollOffset(axis, scroll_[axis].offset);
  }
  const bool fits = GetMaximumScroll(false) <= 0 && GetMaximumScroll(true) <= 0;
  for (const Arrow& arrow : arrows_) {
    if (!arrow.button) continue;
    arrow.button->SetVisible(!fits);
    arrow.button->SetEnabled(arrow.callback->CanScroll());
  }
}
