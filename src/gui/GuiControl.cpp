#include "gui/GuiControl.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <limits>

#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Timers.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/OnScreen.h"
#include "gui/TooltipArbiter.h"
#include "gui/controls/Label.h"

// A child command that was given while the children were being walked.
struct GuiControl::CommandData {
  enum Kind { Add, RemoveByName, RemoveByPointer, RemoveAll, Move };
  Kind kind;
  std::shared_ptr<GuiControl> child;
  std::string name;
  const GuiControl* pointer = nullptr;
  std::size_t index = 0;
};

GuiControl::GuiControl() = default;

GuiControl::GuiControl(const GuiControl& other)
    : std::enable_shared_from_this<GuiControl>(), CopiedControlParts(other), callbacks_(other.callbacks_) {}

// --- Pressed controls: held until the left button is let go

static std::vector<GuiControl*>& PressedControls() {
  static auto& controls = *new std::vector<GuiControl*>;  // outlives every control
  return controls;
}

GuiControl::~GuiControl() {
  std::erase(PressedControls(), this);
  TooltipArbiter::Forget(*this);
  for (const auto& child : children_)
    if (child->parent_ == this) child->parent_ = nullptr;
}

void GuiControl::HoldPress() {
  mouseDown_ = true;
  auto& pressed = PressedControls();
  if (std::find(pressed.begin(), pressed.end(), this) == pressed.end()) pressed.push_back(this);
}

void GuiControl::LetGo() {
  mouseDown_ = false;
}

void GuiControl::LetGoOf(const GuiControl* root) {
  const std::vector<GuiControl*> held = PressedControls();
  for (GuiControl* control : held) {
    auto& pressed = PressedControls();
    const auto place = std::find(pressed.begin(), pressed.end(), control);
    if (place == pressed.end() || (root && !IsBelow(*control, *root))) continue;
    pressed.erase(place);
    const auto self = control->weak_from_this().lock();
    control->LetGo();
  }
}

// --- Identity and geometry

void GuiControl::SetUserValue(std::uintptr_t value, std::size_t index) {
  if (index >= userValues_.size()) userValues_.resize(index + 1);
  userValues_[index] = value;
}

void GuiControl::SetPosition(float x, float y, bool silent) {
  const Vector2 delta{x - position_.x, y - position_.y};
  if (std::fabs(delta.x) <= FloatEpsilon && std::fabs(delta.y) <= FloatEpsilon) return;
  if (GuiControlCallback* moved = silent ? nullptr : GetCallback(Moved)) {
    moved->Set("delta", Vector2(delta));
    Call(Moved, 1);
  }
  position_ = {x, y};
  LayoutChanged();
}

Vector2 GuiControl::GetPlacedPosition() const {
  Vector2 place = position_;
  if (!parent_) return place;
  if (hAnchor_ == Anchor::Right) place.x += parent_->width_ - width_;
  if (hAnchor_ == Anchor::Centre) place.x += (parent_->width_ - width_) / 2;
  if (vAnchor_ == Anchor::Bottom) place.y += parent_->height_ - height_;
  if (vAnchor_ == Anchor::Centre) place.y += (parent_->height_ - height_) / 2;
  return place;
}

Vector2 GuiControl::GetAbsolutePosition(bool) const {
  Vector2 sum{0, 0};
  for (const GuiControl* control = this; control; control = control->parent_) {
    const Vector2 place = control->GetPlacedPosition();
    const Vector2 shift = control->parent_ ? control->parent_->GetChildShift(*control) : Vector2{0, 0};
    sum.x += place.x + shift.x;
    sum.y += place.y + shift.y;
  }
  return sum;
}

FLOATRECT GuiControl::GetAbsoluteRect() const {
  const Vector2 place = GetAbsolutePosition();
  return {place.x, place.y, place.x + width_, place.y + height_};
}

void GuiControl::SetWidth(float width) {
  width_ = width;
  Call(Resize);
  LayoutChanged();
}

void GuiControl::SetHeight(float height) {
  height_ = height;
  Call(Resize);
  LayoutChanged();
}

void GuiControl::LayoutChanged() {}

void GuiControl::GetScreenRect(IntRect& rect) const {
  const FLOATRECT exact = GetAbsoluteRect();
  rect = {int(exact.left), int(exact.top), int(exact.right), int(exact.bottom)};
}

Vector2 GuiControl::ScreenToLocal(int x, int y) const {
  const Vector2 place = GetAbsolutePosition();
  return {float(x) - place.x, float(y) - place.y};
}

bool GuiControl::HitTest(int x, int y, bool includeChildren, bool ignoreVisibility) const {
  if (!ignoreVisibility && !IsVisibleInTree()) return false;
  const FLOATRECT rect = GetAbsoluteRect();
  const auto px = float(x), py = float(y);
  if (px >= rect.left && px < rect.right && py >= rect.top && py < rect.bottom) return true;
  return includeChildren && std::any_of(children_.begin(), children_.end(), [&](const auto& child) {
           return child->visible_ && child->HitTest(x, y, true, ignoreVisibility);
         });
}

bool GuiControl::HitTest(float x, float y, bool includeChildren, bool ignoreVisibility) const {
  return HitTest(int(std::floor(x + 0.5f)), int(std::floor(y + 0.5f)), includeChildren, ignoreVisibility);
}

bool GuiControl::Overlaps(const GuiControl& other) const {
  const FLOATRECT a = GetAbsoluteRect(), b = other.GetAbsoluteRect();
  return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

// --- Children

void GuiControl::EndChildIteration() {
  if (iterationDepth_ > 0 && --iterationDepth_ == 0) ReplayChildCommands();
}

bool GuiControl::QueueCommand(CommandData command) {
  if (iterationDepth_ == 0) return false;
  commands_.push_back(std::move(command));
  return true;
}

void GuiControl::ReplayChildCommands() {
  std::vector<CommandData> commands;
  commands.swap(commands_);
  for (CommandData& command : commands) {
    switch (command.kind) {
      case CommandData::Add:
        AddChild(command.child);
        break;
      case CommandData::RemoveByName:
        RemoveChild(command.name);
        break;
      case CommandData::RemoveByPointer:
        RemoveChildByPointer(command.pointer);
        break;
      case CommandData::RemoveAll:
        RemoveAllChildren();
        break;
      case CommandData::Move:
        command.child->MoveToIndex(command.index);
        break;
    }
  }
}

void GuiControl::AddChild(std::shared_ptr<GuiControl> child) {
  if (!child || child.get() == this) return;
  if (QueueCommand({CommandData::Add, child, {}})) return;
  if (child->parent_ && child->parent_ != this) child->parent_->RemoveChildByPointer(child.get());
  std::erase(children_, child);
  child->parent_ = this;
  children_.push_back(std::move(child));
  ++childrenVersion_;
  LayoutChanged();
}

void GuiControl::Detach(const std::shared_ptr<GuiControl>& child) {
  child->ClearPointerState(false);
  if (child->parent_ == this) child->parent_ = nullptr;
}

void GuiControl::RemoveChild(const std::string& name) {
  if (QueueCommand({CommandData::RemoveByName, nullptr, name})) return;
  if (const GuiControl* child = FindChild(name, false)) RemoveChildByPointer(child);
}

void GuiControl::RemoveChildByPointer(const GuiControl* child) {
  if (QueueCommand({CommandData::RemoveByPointer, nullptr, {}, child})) return;
  const auto place = std::find_if(children_.begin(), children_.end(), [&](const auto& c) { return c.get() == child; });
  if (place == children_.end()) return;
  const std::shared_ptr<GuiControl> removed = *place;
  children_.erase(place);
  ++childrenVersion_;
  Detach(removed);
  LayoutChanged();
}

void GuiControl::RemoveAllChildren() {
  if (QueueCommand({CommandData::RemoveAll, nullptr, {}})) return;
  ControlList removed;
  for (const auto& child : children_)
    if (!IsDecoration(*child)) removed.push_back(child);
  if (removed.empty()) return;
  std::erase_if(children_, [&](const auto& child) { return !IsDecoration(*child); });
  ++childrenVersion_;
  for (const auto& child : removed) Detach(child);
  LayoutChanged();
}

void GuiControl::BringToFront() {
  MoveToIndex(std::numeric_limits<std::size_t>::max());
}

void GuiControl::SendToBack() {
  MoveToIndex(0);
}

void GuiControl::MoveToIndex(std::size_t index) {
  const auto self = weak_from_this().lock();
  if (!parent_ || !self || parent_->QueueCommand({CommandData::Move, self, {}, nullptr, index})) return;
  auto& siblings = parent_->children_;
  const auto place = std::find(siblings.begin(), siblings.end(), self);
  if (place == siblings.end()) return;
  const auto target = siblings.begin() + std::ptrdiff_t(std::min(index, siblings.size() - 1));
  if (target > place) {
    std::rotate(place, place + 1, target + 1);
  } else {
    std::rotate(target, place, place + 1);
  }
  ++parent_->childrenVersion_;
}

void GuiControl::BringChildToFront(const std::string& name) {
  if (GuiControl* child = FindChild(name, false)) child->BringToFront();
}

void GuiControl::SendChildToBack(const std::string& name) {
  if (GuiControl* child = FindChild(name, false)) child->SendToBack();
}

GuiControl* GuiControl::FindChild(const std::string& name, bool recursive) const {
  for (const auto& child : children_)
    if (child->name_ == name) return child.get();
  if (!recursive) return nullptr;
  for (const auto& child : children_)
    if (GuiControl* found = child->FindChild(name, true)) return found;
  return nullptr;
}

void GuiControl::ForEachInTree(const std::function<void(GuiControl*)>& function) {
  const ControlList children = children_;
  for (const auto& child : children) child->ForEachInTree(function);
  function(this);
}

FLOATRECT GuiControl::GetContentBounds() const {
  std::optional<FLOATRECT> bounds;
  for (const auto& child : children_) {
    if (IsDecoration(*child)) continue;
    const Vector2 place = child->GetPlacedPosition();
    const FLOATRECT rect{place.x, place.y, place.x + child->width_, place.y + child->height_};
    bounds = bounds ? FLOATRECT{std::min(bounds->left, rect.left), std::min(bounds->top, rect.top),
                                std::max(bounds->right, rect.right), std::max(bounds->bottom, rect.bottom)}
                    : rect;
  }
  return bounds.value_or(FLOATRECT{0, 0, 0, 0});
}

void GuiControl::FitToContent(bool exact, float left, float top, float right, float bottom) {
  const FLOATRECT bounds = GetContentBounds();
  const float width = bounds.right + left + right, height = bounds.bottom + top + bottom;
  if (exact || width > width_) SetWidth(width);
  if (exact || height > height_) SetHeight(height);
}

// --- State

void GuiControl::SetAllowTruncation(bool allow, bool) {
  allowTruncation_ = allow;
}

bool GuiControl::IsVisibleInTree() const {
  for (const GuiControl* control = this; control; control = control->parent_)
    if (!control->visible_) return false;
  return true;
}

void GuiControl::SetVisible(bool visible) {
  if (visible_ == visible) return;
  const auto self = weak_from_this().lock();
  if (!visible) ClearPointerState(true);
  visible_ = visible;
  const Hook hook = visible ? showHook_ : hideHook_;
  if (hook) hook(this);
}

void GuiControl::ClearPointerState(bool withCallbacks) {
  if (withCallbacks) {
    RevertEditBelow(*this);
  } else {
    DropEditBelow(*this);
  }
  ForEachInTree([&](GuiControl* control) {
    TooltipArbiter::Forget(*control);
    control->mouseOverLentAt_.reset();
    control->mouseDown_ = false;
    if (withCallbacks) {
      control->SetHovered(false);
    } else {
      control->mouseOver_ = false;
    }
  });
}

bool GuiControl::IsMouseOver() const {
  return mouseOver_ || (mouseOverLentAt_ && frameNumber - *mouseOverLentAt_ <= 1);
}

void GuiControl::SetMouseOver(bool over) {
  if (over) {
    mouseOverLentAt_ = frameNumber;
  } else {
    mouseOverLentAt_.reset();
    mouseOver_ = false;
  }
}

bool GuiControl::IsFocused() const {
  return activeEditLabel.lock().get() == this;
}

GuiControl::State GuiControl::GetState() const {
  if (!enabled_) return State::Disabled;
  if (!interactive_) return State::Normal;
  if (ShowsClick()) return State::Click;
  return IsMouseOver() ? State::Hover : State::Normal;
}

bool GuiControl::TakesInput() const {
  return visible_ && interactive_ && !inputBlocked_ && fadeProgress_ > 0;
}

// --- Fades

void GuiControl::FadeOut(float seconds) {
  fadeSeconds_ = seconds;
  fadeDirection_ = -1;
  fadeFrame_.reset();
  fadeStartsAnew_ = seconds <= FloatEpsilon;
  if (fadeStartsAnew_) fadeProgress_ = 0;
}

void GuiControl::FadeIn(float seconds) {
  const bool wasFadingIn = fadeDirection_ > 0;
  if (seconds <= FloatEpsilon) {
    fadeProgress_ = 1;
    fadeDirection_ = 0;
    fadeStartsAnew_ = true;
    if (wasFadingIn) RunFadeHook(&GuiControl::fadeInHook_);
    return;
  }
  if (fadeStartsAnew_) fadeProgress_ = 0;
  fadeStartsAnew_ = false;
  fadeSeconds_ = seconds;
  fadeDirection_ = 1;
  fadeFrame_.reset();
}

void GuiControl::FinishFadeOut() {
  fadeProgress_ = 0;
  fadeDirection_ = 0;
  fadeStartsAnew_ = true;
  RunFadeHook(&GuiControl::fadeOutHook_);
}

void GuiControl::AdvanceFade() {
  if (fadeDirection_ == 0 || fadeFrame_ == frameNumber) return;
  fadeFrame_ = frameNumber;
  const double step = fadeSeconds_ > FloatEpsilon ? frameSeconds / fadeSeconds_ : 1.0;
  fadeProgress_ = float(std::clamp(fadeProgress_ + fadeDirection_ * step, 0.0, 1.0));
  const bool out = fadeDirection_ < 0;
  if (out ? fadeProgress_ > 0 : fadeProgress_ < 1) return;
  fadeDirection_ = 0;
  RunFadeHook(out ? &GuiControl::fadeOutHook_ : &GuiControl::fadeInHook_);
}

// What is shown inside a control that fades ends its fade with it, so its hook of that direction runs too.
void GuiControl::RunFadeHook(const Hook GuiControl::*hook) {
  ControlList below;
  const std::function<void(const GuiControl&)> collect = [&](const GuiControl& control) {
    for (const auto& child : control.children_) {
      if (!child->visible_) continue;
      if (child->fadeDirection_ == 0 && (*child).*hook) below.push_back(child);
      collect(*child);
    }
  };
  collect(*this);
  const auto self = weak_from_this().lock();
  if (const Hook own = this->*hook) own(this);
  for (const auto& control : below)
    if (const Hook copy = (*control).*hook) copy(control.get());
}

float GuiControl::GetFadeFactor() const {
  float factor = 1;
  for (const GuiControl* control = this; control; control = control->parent_)
    factor *= float(CosineEase(control->fadeProgress_));
  return factor;
}

void GuiControl::CopyHooksFrom(const GuiControl& control) {
  fadeOutHook_ = control.fadeOutHook_;
  fadeInHook_ = control.fadeInHook_;
  showHook_ = control.showHook_;
  hideHook_ = control.hideHook_;
  tooltip_ = control.tooltip_;
  disabledTooltip_ = control.disabledTooltip_;
}

// --- Looks

void GuiControl::SetOpacity(float percent) {
  if (!opacityLocked_) opacity_ = percent;
}

void GuiControl::SetBackgroundColour(u32 colour, bool alsoHoverAndClick) {
  backgroundColour_[0] = colour;
  if (alsoHoverAndClick) backgroundColour_[1] = backgroundColour_[2] = colour;
}

void GuiControl::SetTooltip(const std::string& text, const std::string& key, std::optional<float> maximumWidth,
                            float delay, float fade, bool follow, float dx, float dy) {
  tooltip_.reset();
  if (!text.empty()) tooltip_ = ControlTooltip{text, key, maximumWidth, delay, fade, follow, {dx, dy}};
}

void GuiControl::SetDisabledTooltip(const std::string& text, const std::string& key, std::optional<float> maximumWidth,
                                    float delay, float fade, bool follow, float dx, float dy) {
  disabledTooltip_.reset();
  if (!text.empty()) disabledTooltip_ = ControlTooltip{text, key, maximumWidth, delay, fade, follow, {dx, dy}};
}

const ControlTooltip* GuiControl::CurrentTooltip() const {
  const auto& tooltip = enabled_ ? tooltip_ : disabledTooltip_;
  return tooltip ? &*tooltip : nullptr;
}

void SetControlBackgroundImage(GuiControl& control, int texture, const IntRect& rect, const IntRect& destination,
                               const IntRect* hoverRect, const IntRect* clickRect, bool stretch) {
  control.backgroundImage_ = {texture,    stretch, rect, hoverRect ? *hoverRect : rect, clickRect ? *clickRect : rect,
                              destination};
}

void SetBackgroundRectAllStates(GuiControl& control, const IntRect& rect) {
  control.backgroundImage_.normal = control.backgroundImage_.hover = control.backgroundImage_.click = rect;
}

void SetBackgroundNormalRect(GuiControl& control, const IntRect& rect) {
  control.backgroundImage_.normal = rect;
}

// --- Callbacks

bool GuiControl::Call(Event event, u32 argument) {
  const HeldCallback callback = callbacks_[event];  // the handler may put another in its place
  if (!callback) return false;
  const auto self = weak_from_this().lock();
  return (*callback)(this, argument);
}

// --- Each frame

void GuiControl::Update(float seconds) {
  if (!visible_) return;
  const auto self = weak_from_this().lock();
  static std::optional<u32> releaseFrame;
  if (releaseFrame != frameNumber) {
    releaseFrame = frameNumber;
    if (!guiContext.leftButtonHeld) LetGoOf(nullptr);
  }
  if (mouseOver_ && !HitTest(cursorX, cursorY)) SetHovered(false);
  Call(UpdateEvent, std::bit_cast<u32>(seconds));  // a callback's argument is a word
  if (mouseOver_) Call(Hover);
  if (mouseOver_ && CurrentTooltip()) {
    TooltipArbiter::Offer(*this);
  } else if (mouseOver_) {
    TooltipArbiter::Forget(*this);
  }
  AdvanceFade();
  UpdateOwn(seconds);
  UpdateChildren(seconds);
}

void GuiControl::UpdateChildren(float seconds) {
  struct Iteration {
    explicit Iteration(GuiControl& control) : control(control) { control.BeginChildIteration(); }
    ~Iteration() { control.EndChildIteration(); }
    GuiControl& control;
  } iteration(*this);
  for (const auto& child : children_) child->Update(seconds);
}

void GuiControl::Render(CDirDraw* textures, int, RenderBatch& batch, u32 layer) {
  GuiDrawing draw(textures, batch);
  if (parent_) {
    draw.fade = parent_->GetFadeFactor();
  } else {
    KeepWindowsOnScreen(*this);
  }
  DrawTree(draw, layer);
}

void GuiControl::DrawTree(GuiDrawing& draw, u32 layer) {
  if (!visible_ || inputBlocked_) return;
  const float above = draw.fade;
  draw.fade *= float(CosineEase(fadeProgress_));
  if (draw.fade > 0) {
    const u32 own = OffsetLayer(layer, layerOffset_);
    const float alpha = draw.fade * opacity_ / 100;
    const State state = GetState();
    DrawBackground(draw, own, alpha, state);
    DrawBorder(draw, OffsetLayer(own, 1), alpha);
    DrawContent(draw, OffsetLayer(own, 1), alpha, state);
    DrawChildren(draw, OffsetLayer(own, 1));
  }
  draw.fade = above;
}

void GuiControl::DrawChildren(GuiDrawing& draw, u32 layer) {
  for (const auto& child : children_)
    if (IsChildShown(*child)) child->DrawTree(draw, OffsetLayer(layer, GetChildLayerOffset(*child)));
}

static IntRect CutToSize(const IntRect& rect, float width, float height) {
  return {rect.left, rect.top, std::min(rect.right, rect.left + int(width)),
          std::min(rect.bottom, rect.top + int(height))};
}

void GuiControl::DrawBackground(GuiDrawing& draw, u32 layer, float alpha, State state) {
  const FLOATRECT rect = GetAbsoluteRect();
  u32 colour = GetBackgroundColour();
  float opacity = GetBackgroundOpacity();
  if (state == State::Hover) colour = GetBackgroundHoverColour(), opacity = GetBackgroundHoverOpacity();
  if (state == State::Click) colour = GetBackgroundClickColour(), opacity = GetBackgroundClickOpacity();
  if (state == State::Disabled) colour = GetBackgroundDisabledColour(), opacity = GetBackgroundDisabledOpacity();
  if (opacity > 0) draw.Fill(rect, colour, alpha * opacity / 100, layer);

  if (backgroundImage_.texture <= 0) return;
  const IntRect& source = state == State::Hover   ? backgroundImage_.hover
                          : state == State::Click ? backgroundImage_.click
                                                  : backgroundImage_.normal;
  const GuiDrawing::Transform transform{mirrorX_, mirrorY_, rotation_, useCenterPivot_};
  if (backgroundImage_.stretch) {
    draw.Picture(backgroundImage_.texture, source, rect, 0xffffff, alpha, layer, transform);
    return;
  }
  const IntRect cut = CutToSize(source, width_, height_);
  const FLOATRECT place{rect.left, rect.top, rect.left + float(cut.right - cut.left),
                        rect.top + float(cut.bottom - cut.top)};
  draw.Picture(backgroundImage_.texture, cut, place, 0xffffff, alpha, layer, transform);
}

bool GuiControl::HasBorder() const {
  return borderOpacity_ > 0 &&
         (borderSize_ > 0 || std::any_of(std::begin(borderImages_), std::end(borderImages_),
                                         [](const BorderImage& image) { return image.texture > 0; }));
}

void GuiControl::DrawBorder(GuiDrawing& draw, u32 layer, float alpha) {
  const float opacity = alpha * borderOpacity_ / 100;
  if (opacity <= 0) return;
  float thickness[4];
  for (int side = 0; side < 4; ++side)
    thickness[side] = borderImages_[side].texture > 0 ? borderImages_[side].thickness : float(borderSize_);
  const FLOATRECT r = GetAbsoluteRect();
  const float left = r.left + thickness[0], right = r.right - thickness[1];
  const FLOATRECT sides[4]{{r.left, r.top, left, r.bottom},
                           {right, r.top, r.right, r.bottom},
                           {left, r.top, right, r.top + thickness[2]},
                           {left, r.bottom - thickness[3], right, r.bottom}};
  for (int side = 0; side < 4; ++side) {
    if (thickness[side] <= 0) continue;
    if (borderImages_[side].texture > 0) {
      draw.Picture(borderImages_[side].texture, borderImages_[side].source, sides[side], 0xffffff, opacity, layer);
    } else {
      draw.Fill(sides[side], borderColour_, opacity, layer);
    }
  }
}

// --- Free operations

void AppendChildBelow(GuiControl& parent, const std::shared_ptr<GuiControl>& child, float dx, float dy) {
  if (!child) return;
  const auto& siblings = parent.GetChildren();
  const auto last = std::find_if(siblings.rbegin(), siblings.rend(), [&](const auto& sibling) {
    return sibling != child && !parent.IsDecoration(*sibling);
  });
  const Vector2 below = last == siblings.rend() ? Vector2{} : (*last)->GetPosition() + Vector2{0, (*last)->GetHeight()};
  child->SetPosition(below.x + dx, below.y + dy);
  parent.AddChild(child);
}

bool IsBelow(const GuiControl& control, const GuiControl& ancestor) {
  for (const GuiControl* step = &control; step; step = step->GetParent())
    if (step == &ancestor) return true;
  return false;
}

void VisitControlTree(GuiControl* control, const std::function<bool(GuiControl*)>& visitor) {
  if (!control || !visitor(control)) return;
  const GuiControl::ControlList children = control->GetChildren();
  for (const auto& child : children) VisitControlTree(child.get(), visitor);
}
