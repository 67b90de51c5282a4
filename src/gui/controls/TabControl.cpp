#include "gui/controls/TabControl.h"

#include "gui/Drawing.h"
#include "gui/GuiContext.h"

TabItem::TabItem(TabControl& tabs, const std::string& caption)
    : Label(caption, guiContext.GetFont(10), 0xffc6a4, true), tabs_(&tabs) {
  SetHAlign(Alignment::Centre);
  SetVAlign(Alignment::Centre);
  SetClickColour(0xffffff);
  SetHoverColour(0xffffff);
  SetBackgroundColour(0x2b1e17);
  SetBackgroundHoverColour(0x764321);
  SetBackgroundClickColour(0x754e35);
  SetBackgroundOpacity(95);
  SetBorderColour(0x754e35);
  SetBorderSize(1);
}

void TabItem::SetText(const std::string& text, bool) {
  Label::SetText(text, false);
  tabs_->LayoutTabs();
}

bool TabItem::ReactToButton(const MouseEvent& event, bool inside) {
  if (event.button != MouseButton::Left || !inside) return false;
  if (!event.pressed && !event.doubleClick) return true;
  guiContext.PlaySound("uiNavigationClick");
  for (std::size_t i = 0; i < tabs_->pages_.size(); ++i)
    if (tabs_->pages_[i]->GetTabButton().get() == this) {
      tabs_->SelectTab(i);
      break;
    }
  return true;
}

TabControl::TabControl() : strip_(std::make_shared<Window>()) {
  strip_->SetName("TabStrip");
  strip_->SetClipExempt(true);
  strip_->SetOverflow(Overflow::Visible);
  AddDecoration(strip_);
}

std::shared_ptr<TabPage> TabControl::AddPage(const std::string& name, const std::string& caption) {
  const auto button = std::make_shared<TabItem>(*this, caption);
  const auto page = std::make_shared<TabPage>(button);
  button->SetName(name + "_tab");
  page->SetName(name);
  page->SetVisible(pages_.empty());
  button->SetPressed(pages_.empty());
  strip_->AddChild(button);
  pages_.push_back(page);
  AddChild(page);
  LayoutTabs();
  return page;
}

void TabControl::SelectTab(std::size_t index) {
  const auto self = weak_from_this().lock();
  const auto show = [this](bool shown) {
    const auto page = GetSelectedPage();
    if (!page) return;
    page->SetVisible(shown);
    if (const auto button = page->GetTabButton()) button->SetPressed(shown);
  };
  if (index < pages_.size()) {
    show(false);
    selected_ = index;
  }
  show(true);
  if (const auto handler = selectionHandler_) handler(selected_);
}

void TabControl::LayoutTabs() {
  if (layingOut_) return;
  layingOut_ = true;
  const float s = GetUiScale(), height = 22 * s;
  float x = 0;
  for (const auto& page : pages_) {
    const auto button = page->GetTabButton();
    if (!button || !button->IsVisible()) continue;
    button->SetPosition(x, 0);
    button->SetWidth(MeasureWidth(button->GetFont(), button->GetText()) + 20 * s);
    button->SetHeight(height);
    x += button->GetWidth();
  }
  strip_->SetWidth(x);
  strip_->SetHeight(x > 0 ? height : 0);
  for (const auto& page : pages_) {
    page->SetPosition(0, strip_->GetHeight());
    if (page->GetWidth() != width_) page->SetWidth(width_);
    const float rest = std::max(0.0f, height_ - strip_->GetHeight());
    if (page->GetHeight() != rest) page->SetHeight(rest);
  }
  layingOut_ = false;
}

void TabControl::LayoutChanged() {
  Window::LayoutChanged();
  LayoutTabs();
}

// Tab buttons that a screen has hidden or shown since change the strip.
void TabControl::UpdateOwn(float) {
  LayoutTabs();
}
