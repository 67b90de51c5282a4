#include "screens/common/PageTools.h"

#include "gui/FadeTimes.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/Label.h"
#include "gui/controls/TabControl.h"
#include "gui/layouts/LayoutManager.h"

namespace managed_interface {

void ReportMissingControl(const GuiControl* parent, const std::string& name) {
  while (parent && parent->GetParent() && !dynamic_cast<const ManagedInterface*>(parent->GetParent()))
    parent = parent->GetParent();
  LayoutManager::Instance().ReportMissing(parent ? parent->GetName() : "", name);
}

void SetText(const GuiControl* parent, const std::string& label, const std::string& text) {
  if (auto* control = FindIn<Label>(parent, label)) control->SetText(text, true);
}

void FadeControl(GuiControl* control, bool shown) {
  if (!control || shown == (control->IsVisible() && !control->IsFadingOut())) return;
  if (shown) {
    control->SetFadeOutHook({});
    control->SetVisible(true);
    control->FadeIn(standardFade);
  } else {
    control->SetFadeOutHook([](GuiControl* gone) { gone->SetVisible(false); });
    control->FadeOut(standardFade);
  }
}

GuiControl* FindTabPage(TabControl* tabs, std::size_t index, const std::string& caption) {
  const std::shared_ptr<TabPage> page = tabs ? tabs->GetPage(index) : nullptr;
  if (!page) return nullptr;
  if (const auto button = page->GetTabButton()) button->SetText(caption);
  return page.get();
}

OptionRow FindOptionRow(const GuiControl* page, const std::string& rowName, const std::string& label) {
  OptionRow found;
  found.row = FindIn(page, rowName);
  if (!found.row) return found;
  found.label = FindIn<Label>(found.row, "lblName");
  found.box = FindIn<CheckBox>(found.row, "chkOption");
  if (found.label) found.label->SetText(label, true);
  BindCheckBoxLabel(found.label, found.box);
  return found;
}

void SetRowTooltip(const OptionRow& row, const std::string& text, const std::string& labelKey,
                   const std::string& boxKey) {
  if (row.label) row.label->SetTooltip(text, labelKey, std::nullopt, hoverDelay, standardFade);
  if (row.box) row.box->SetTooltip(text, boxKey, std::nullopt, hoverDelay, standardFade);
}

}  // namespace managed_interface
