#include "gui/controls/DropDownList.h"

#include <algorithm>
#include <cmath>

#include "foundation/Numbers.h"
#include "gui/FrameTime.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/OnScreen.h"
#include "gui/controls/ImageButton.h"
#include "gui/layouts/ThemeRegistry.h"

std::weak_ptr<const ListBox> openList;

class DropDownList::ToggleDropDown : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* control, u32) override {
    auto* list = dynamic_cast<DropDownList*>(control->GetParent());
    if (!list) return false;
    if (!control->HitTest(x, y)) {
      // A press elsewhere closes it, unless it went into the open list.
      if ((pressed || doubleClick) && !list->list_->HitTest(x, y, true)) list->Close();
      return false;
    }
    if (button != MouseButton::Left || (!pressed && !doubleClick)) return false;
    if (list->IsOpen()) {
      list->Close();
    } else {
      list->Open();
    }
    return true;
  }
};

DropDownList::DropDownList(const DropDownListTheme& theme)
    : list_(std::make_shared<ListBox>(ThemeRegistry::Instance().GetListTheme(theme.listTheme))), theme_(theme) {
  SetClipExempt(true);
  SetOverflow(Overflow::Visible);
  timer_.remaining = timer_.duration = 1;
  list_->onSelectionChanged = [this](std::size_t index) {
    Rebuild();
    closeOnRelease_ = true;
    if (const auto changed = onSelectionChanged) changed(int(index));
  };
  SetClick(list_.get(), [this](GuiControl*) {
    if (closeOnRelease_) Close();
    return true;
  });
}

// --- Items

std::shared_ptr<ListItem> DropDownList::AddItem(const std::string& title, const std::string& value,
                                                const IntRect& image) {
  const auto item = list_->AddItem(title, value, image, -1, true);
  listHeight_ = list_->GetHeight();
  Rebuild();
  return item;
}

std::shared_ptr<ListItem> DropDownList::AddItemWithHandler(const std::string& title, std::function<void()> handler) {
  const auto item = list_->AddItemWithHandler(title, std::move(handler));
  listHeight_ = list_->GetHeight();
  Rebuild();
  return item;
}

void DropDownList::Clear() {
  list_->Clear();
  listHeight_ = 0;
  Rebuild();
}

void DropDownList::SetMaxDisplayWidth(float width) {
  const bool changed = std::abs(maxDisplayWidth_.value_or(-1) - width) > FloatEpsilon;
  maxDisplayWidth_ = width < 0 ? std::nullopt : std::optional(width);
  if (changed && width >= 0) SetWidth(std::min(width_, width));
}

void DropDownList::SetFixedWidth(float width) {
  list_->SetWidth(width);
  maxDisplayWidth_ = width;
  Rebuild();
}

void DropDownList::SetMaxHeight(float height) {
  list_->SetMaxHeight(height);
  listHeight_ = list_->GetHeight();
}

// --- The closed box

void DropDownList::Rebuild() {
  static ToggleDropDown toggle;
  RemoveAllChildren();
  box_.reset();
  if (list_->GetItemCount() == 0) return;
  box_ = std::make_shared<Window>();
  box_->SetOverflow(Overflow::Visible);
  box_->SetHoverThroughChildren(true);
  const float s = GetUiScale(), marginLeft = theme_.indicatorMargins.left * s,
              marginRight = theme_.indicatorMargins.right * s;

  std::shared_ptr<ImageButton> indicator;
  if (theme_.indicatorTexture > 0) {
    indicator = std::make_shared<ImageButton>(theme_.indicatorRect, theme_.indicatorRect, theme_.indicatorRect,
                                              theme_.indicatorTexture);
    indicator->SetHAnchor(Anchor::Right);
    indicator->SetVAnchor(Anchor::Centre);
    indicator->SetInteractive(false);
    if (theme_.indicatorWidth > 0) indicator->SetWidth(theme_.indicatorWidth * s);
    if (theme_.indicatorHeight > 0) indicator->SetHeight(theme_.indicatorHeight * s);
    indicator->SetPosition(-marginRight, 0);
  }
  const float beside = marginLeft + marginRight + (indicator ? indicator->GetWidth() : 0);

  if (const auto item = list_->GetSelectedItem()) {
    const auto shown = item->MakeDisplayCopy(maxDisplayWidth_.value_or(0) - beside, !maxDisplayWidth_, true, 0);
    shown->SetInteractive(false);
    box_->AddChild(shown);
    box_->SetHeight(shown->GetHeight());
    box_->SetWidth(shown->GetWidth());
    box_->CopyHooksFrom(*item);
  }
  if (indicator) {
    const float width = std::max(box_->GetWidth() + beside, list_->GetWidth());
    box_->SetWidth(maxDisplayWidth_ ? std::min(width, *maxDisplayWidth_) : width);
    box_->AddChild(indicator);
  }
  if (theme_.backgroundTexture > 0)
    SetControlBackgroundImage(*box_, theme_.backgroundTexture, theme_.backgroundRect, theme_.backgroundRect,
                              &theme_.backgroundHoverRect, &theme_.backgroundClickRect, true);
  box_->SetMouseButtonCallback(&toggle);
  AddChild(box_);

  list_->SetClipExempt(true);
  list_->SetLayerOffset(5);
  list_->SetPosition(0, box_->GetPosition().y + box_->GetHeight());
  AddChild(list_);
  SetWidth(std::max(box_->GetWidth(), list_->GetWidth()));
  SetHeight(std::max(box_->GetHeight(), height_));
  PlaceList();
}

// --- Opening and closing

// An open list lies over its neighbours, so it and its parents come to the front, up to the page that they belong to.
void DropDownList::Open() {
  speed_ = theme_.showSpeed;
  closeOnRelease_ = false;
  if (speed_ <= FloatEpsilon || !places_.empty()) return;
  openList = list_;
  for (GuiControl* control = this; control->GetParent() && !dynamic_cast<ManagedInterface*>(control->GetParent());
       control = control->GetParent()) {
    const auto& siblings = control->GetParent()->GetChildren();
    const auto place =
        std::find_if(siblings.begin(), siblings.end(), [&](const auto& s) { return s.get() == control; });
    places_.emplace_back(control->weak_from_this(), std::size_t(place - siblings.begin()));
    control->BringToFront();
  }
}

void DropDownList::Close() {
  if (!IsOpen()) return;
  speed_ = -theme_.hideSpeed;
  closeOnRelease_ = false;
  if (openList.lock() == list_) openList.reset();
  for (const auto& [weak, index] : places_)
    if (const auto control = weak.lock()) control->MoveToIndex(index);
  places_.clear();
}

// Escape ends the choice, not the page with all that was entered on it.
bool DropDownList::HandleOwnKey(Key key, bool repeat, bool down) {
  if (!down || key != Key::Escape || !IsOpen()) return Window::HandleOwnKey(key, repeat, down);
  Close();
  return true;
}

void DropDownList::PlaceList() {
  const float progress = timer_.GetProgress();
  const auto bounds = box_ ? box_->GetPosition().y + box_->GetHeight() : 0;
  list_->SetVisible(progress > FloatEpsilon);
  list_->Window::SetHeight(listHeight_ * progress);
  const bool wasRolled = list_->GetOverflow() == Overflow::Hidden;
  list_->SetOverflow(timer_.remaining > FloatEpsilon      ? Overflow::Hidden
                     : GetOverflow() == Overflow::Visible ? Overflow::Auto
                                                          : GetOverflow());
  if (wasRolled && list_->GetOverflow() != Overflow::Hidden) list_->LayoutItems();  // now it may have a scroll bar
  list_->SetPosition(0, bounds);
  if (list_->IsVisible()) KeepOnScreen(*list_);
  SetHeightAndUpdate(bounds + list_->GetHeight() * (progress > FloatEpsilon ? 1.0f : 0.0f), false);
}

void DropDownList::UpdateOwn(float) {
  if (std::abs(speed_) > FloatEpsilon) timer_.Update(TakeFrameSeconds(*this) / speed_);
  if (!box_) return;
  PlaceList();
  box_->SetPressed(speed_ > FloatEpsilon || timer_.remaining <= FloatEpsilon);
}
