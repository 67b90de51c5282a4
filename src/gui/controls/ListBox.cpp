#include "gui/controls/ListBox.h"

#include <algorithm>
#include <cmath>

#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/ScrollBar.h"
#include "gui/layouts/ThemeRegistry.h"

// --- An item

namespace {

// Shows the state of the item that it lies on.
class ItemText : public Label {
 public:
  using Label::Label;
  State GetState() const override { return GetParent() ? GetParent()->GetState() : Label::GetState(); }
};

}  // namespace

ListItem::ListItem(const ItemTheme& theme, const FLOATRECT& margins, const std::string& title,
                   const std::string& secondText, const IntRect& image, int texture, bool textBeside)
    : theme_(theme), margins_(margins), textBeside_(textBeside) {
  if (texture > 0 && image.right > image.left) {
    const auto picture = std::make_shared<ImageButton>(image, image, image, texture);
    picture->SetName("imgItem");
    picture->SetInteractive(false);
    const float s = GetUiScale();
    picture->SetWidth((theme.imageWidth > 0 ? theme.imageWidth : picture->GetWidth()) * s);
    picture->SetHeight((theme.imageHeight > 0 ? theme.imageHeight : picture->GetHeight()) * s);
    AddChild(picture);
    image_ = picture;
  }
  text_ = std::make_shared<ItemText>(title);
  text_->SetName("lblText");
  text_->SetInteractive(false);
  AddChild(text_);
  second_ = std::make_shared<ItemText>(secondText);
  second_->SetName("lblSecond");
  second_->SetInteractive(false);
  AddChild(second_);
  SetOverflow(Overflow::Visible);
  ApplyTheme();
}

std::string ListItem::GetText() const {
  return text_->GetText();
}

void ListItem::SetText(const std::string& text) {
  text_->SetText(text);
  if (ListBox* list = GetList()) list->LayoutItems();
}

void ListItem::SetEnabled(bool enabled) {
  Window::SetEnabled(enabled);
  text_->SetEnabled(enabled);
  second_->SetEnabled(enabled);
}

void ListItem::ApplyTheme() {
  SetBackgroundColour(theme_.backgroundColour);
  SetBackgroundHoverColour(theme_.backgroundHoverColour);
  SetBackgroundClickColour(theme_.backgroundClickColour);
  SetBackgroundDisabledColour(theme_.backgroundDisabledColour);
  SetBackgroundOpacity(theme_.backgroundOpacity);
  SetBackgroundHoverOpacity(theme_.backgroundHoverOpacity);
  SetBackgroundClickOpacity(theme_.backgroundClickOpacity);
  SetBackgroundDisabledOpacity(theme_.backgroundDisabledOpacity);
  if (theme_.texture > 0)
    SetControlBackgroundImage(*this, theme_.texture, theme_.rect, theme_.rect, &theme_.hoverRect, &theme_.clickRect,
                              true);
  for (const auto& label : {text_, second_}) {
    label->SetFont(guiContext.GetFont(
        theme_.fontSize, {.bold = theme_.bold, .mainFace = !theme_.alternativeFace, .scaleToScreen = true}));
    label->SetColour(theme_.textColour);
    label->SetHoverColour(theme_.textHoverColour);
    label->SetClickColour(theme_.textClickColour);
    label->SetDisabledColour(theme_.textDisabledColour);
    label->SizeToText();
  }
  LayoutContent(width_);
}

float ListItem::GetNaturalWidth() const {
  const float s = GetUiScale(), picture = image_ ? image_->GetWidth() : 0;
  const float second = second_->GetText().empty() ? 0 : second_->GetWidth() + 10 * s;
  const float texts = text_->GetWidth() + second;
  const float content = textBeside_ ? picture + (image_ ? 5 * s : 0) + texts : std::max(picture, texts);
  return content + (margins_.left + margins_.right) * s;
}

void ListItem::LayoutContent(float width) {
  const float s = GetUiScale(), left = margins_.left * s, top = margins_.top * s, right = width - margins_.right * s;
  const float picture = image_ ? image_->GetHeight() : 0, line = text_->GetHeight();
  const bool hasSecond = !second_->GetText().empty();
  second_->SetVisible(hasSecond);
  float height;
  if (textBeside_) {
    height = std::max(picture, line);
    const float textLeft = left + (image_ ? image_->GetWidth() + 5 * s : 0);
    if (image_) image_->SetPosition(left, top + (height - picture) / 2);
    text_->SetPosition(textLeft, top + (height - line) / 2);
    const bool bothFilled = hasSecond && !text_->GetText().empty();
    second_->SetPosition(bothFilled ? right - second_->GetWidth() : textLeft, top + (height - line) / 2);
  } else {
    const auto centred = [&](const GuiControl& control) { return (left + right - control.GetWidth()) / 2; };
    if (image_) image_->SetPosition(centred(*image_), top);
    text_->SetPosition(centred(*text_), top + picture);
    second_->SetPosition(centred(*second_), top + picture + line);
    height = picture + line * (hasSecond ? 2 : 1);
  }
  const float whole = height + (margins_.top + margins_.bottom) * s;
  if (whole != height_) SetHeight(whole);
}

ListBox* ListItem::GetList() const {
  return dynamic_cast<ListBox*>(GetParent());
}

bool ListItem::ReactToButton(const MouseEvent& event, bool inside) {
  ListBox* list = GetList();
  if (event.button != MouseButton::Left || !inside || !list) return false;
  if (!event.pressed && !event.doubleClick) return true;
  const auto self = std::static_pointer_cast<ListItem>(shared_from_this());
  const auto place = std::find(list->items_.begin(), list->items_.end(), self);
  if (place == list->items_.end()) return true;
  const auto index = std::size_t(place - list->items_.begin());
  const auto keep = list->weak_from_this().lock();
  list->SelectItem(index);
  if (event.doubleClick)
    if (const auto handler = list->onItemDoubleClick) handler(index);
  return true;
}

// The list hears of clicks on its items too.
bool ListItem::HandleOwnButton(const MouseEvent& event) {
  const bool handled = Window::HandleOwnButton(event);
  ListBox* list = GetList();
  if (!handled || !list || !HitTest(event.x, event.y)) return handled;
  const auto keep = list->weak_from_this().lock();
  if (auto* record = dynamic_cast<MouseButtonEventCallback*>(list->GetMouseButtonCallback())) record->Event() = event;
  list->Call(ButtonEvent);
  return handled;
}

void ListItem::Select() {
  ListBox* list = GetList();
  if (!list || !IsEnabled()) return;
  for (std::size_t i = 0; i < list->items_.size(); ++i)
    if (list->items_[i].get() == this) {
      list->SelectItem(i, true);
      return;
    }
}

void ListItem::ScrollIntoView() {
  ListBox* list = GetList();
  const float step = list ? list->GetVerticalScrollFactor() : 0;
  if (step <= 0) return;
  const float offset = -list->GetVerticalScrollOffset();
  const float first = GetPosition().y / step,
              last = std::ceil((GetPosition().y + height_ - list->GetHeight()) / step - 0.01f);
  if (offset > first) list->SetVerticalScrollOffset(-first);
  if (offset < last) list->SetVerticalScrollOffset(-last);
}

std::shared_ptr<Window> ListItem::MakeDisplayCopy(float width, bool unlimited, bool, int) const {
  const auto copy = std::make_shared<Window>();
  copy->SetOverflow(Overflow::Visible);
  float right = 0;
  for (const std::shared_ptr<GuiControl>& part :
       {image_, std::static_pointer_cast<GuiControl>(text_), std::static_pointer_cast<GuiControl>(second_)}) {
    if (!part || !part->IsVisible()) continue;
    std::shared_ptr<GuiControl> shown;
    if (part == image_) {
      shown = std::make_shared<ImageButton>(static_cast<const ImageButton&>(*part));
    } else {
      const auto label = std::make_shared<Label>(static_cast<const Label&>(*part));
      if (!unlimited && label->GetPosition().x + label->GetWidth() > width) {
        label->SetAllowTruncation(true, true);
        label->SetWidth(std::max(0.0f, width - label->GetPosition().x));
      }
      shown = label;
    }
    copy->AddChild(shown);
    right = std::max(right, shown->GetPosition().x + shown->GetWidth());
  }
  copy->SetWidth(right + margins_.right * GetUiScale());
  copy->SetHeight(height_);
  return copy;
}

// --- The list

ListBox::ListBox(const ListTheme& theme)
    : theme_(theme), itemTheme_(ThemeRegistry::Instance().GetItemTheme(theme.itemTheme)) {
  SetBackgroundColour(theme.backgroundColour, true);
  SetBackgroundOpacity(theme.backgroundOpacity);
  SetBorderColour(theme.borderColour);
  SetBorderSize(theme.borderSize);
  if (theme.texture > 0)
    SetControlBackgroundImage(*this, theme.texture, theme.rect, theme.rect, nullptr, nullptr, true);
}

std::shared_ptr<ListItem> ListBox::AddItem(const std::string& title, const std::string& secondText,
                                           const IntRect& image, int texture, bool textBeside) {
  if (texture == -1) texture = itemTheme_.texture > 0 ? itemTheme_.texture : theme_.texture;
  const auto item =
      std::make_shared<ListItem>(itemTheme_, theme_.itemMargins, title, secondText, image, texture, textBeside);
  if (items_.empty()) {
    selected_ = 0;
    item->SetPressed(true);
  }
  items_.push_back(item);
  AddChild(item);
  LayoutItems();
  return item;
}

std::shared_ptr<ListItem> ListBox::AddItemWithHandler(const std::string& title, std::function<void()> handler) {
  const auto item = AddItem(title);
  item->SetSelectedHandler(std::move(handler));
  return item;
}

void ListBox::Clear() {
  Window::RemoveAllChildren();
  items_.clear();
  selected_ = 0;
  LayoutItems();
}

void ListBox::RemoveAllChildren() {
  Clear();
}

void ListBox::RemoveChildByPointer(const GuiControl* child) {
  Window::RemoveChildByPointer(child);
  if (std::erase_if(items_, [child](const auto& item) { return item.get() == child; }) == 0) return;
  selected_ = std::min(selected_, items_.empty() ? 0 : items_.size() - 1);
  LayoutItems();
}

std::shared_ptr<ListItem> ListBox::SelectItem(std::size_t index, bool forceScroll) {
  if (items_.empty()) return nullptr;
  const auto self = weak_from_this().lock();
  if (index < items_.size()) selected_ = index;
  const std::shared_ptr<ListItem> item = items_[selected_];
  for (const auto& other : items_) other->SetPressed(other == item);
  if (forceScroll) item->ScrollIntoView();
  const std::size_t chosen = selected_;
  if (const auto own = item->selected_) own();
  if (const auto changed = onSelectionChanged) changed(chosen);
  return item;
}

std::shared_ptr<ListItem> ListBox::SelectItemWhere(const std::function<bool(ListItem&)>& predicate, bool forceScroll) {
  for (std::size_t i = 0; i < items_.size(); ++i)
    if (predicate && predicate(*items_[i])) return SelectItem(i, forceScroll);
  SelectItem(selected_, forceScroll);
  return nullptr;
}

void ListBox::SetMaxHeight(float height) {
  maxHeight_ = height;
  LayoutItems();
}

void ListBox::SetWidth(float width) {
  ownWidth_ = false;
  Window::SetWidth(width);
  LayoutItems();
}

void ListBox::LayoutItems() {
  if (ownWidth_) {
    float widest = 0;
    for (const auto& item : items_) widest = std::max(widest, item->GetNaturalWidth());
    Window::SetWidth(widest);
  }
  float whole = 0;
  for (const auto& item : items_) {
    item->LayoutContent(width_);
    whole += item->GetHeight();
  }
  if (!keepsHeight_) Window::SetHeight(maxHeight_ > 0 ? std::min(whole, maxHeight_) : whole);

  const bool scrolls = GetOverflow() != Overflow::Hidden && !items_.empty() && whole > height_ + 1;
  std::shared_ptr<ScrollBar> bar = GetVerticalScrollBar();
  if (scrolls && !bar)
    bar = EnableVerticalScrolling(ThemeRegistry::Instance().GetTheme(theme_.scrollTheme), items_[0]->GetHeight());
  if (scrolls) SetVerticalScrollFactor(items_[0]->GetHeight());
  if (bar) bar->SetHeight(height_);
  const float itemWidth = width_ - (scrolls ? bar->GetWidth() : 0);
  float y = 0;
  for (const auto& item : items_) {
    item->SetWidth(itemWidth);
    item->LayoutContent(itemWidth);
    item->SetPosition(0, y);
    y += item->GetHeight();
  }
}
