// What the managed pages have in common: finding controls, buttons that do something, and rows that show a setting.
// A control that the layout lacks is reported once by the interface, and the page goes on without it.
#pragma once

#include <memory>
#include <string>

#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"

class CheckBox;
class DropDownList;
class Label;
class TabControl;

namespace managed_interface {

void ReportMissingControl(const GuiControl* parent, const std::string& name);

// A control of a part of the page.
template <class Control = GuiControl>
Control* FindIn(const GuiControl* parent, const std::string& name) {
  auto* control = parent ? dynamic_cast<Control*>(parent->FindChild(name)) : nullptr;
  if (!control) ReportMissingControl(parent, name);
  return control;
}

void SetText(const GuiControl* parent, const std::string& label, const std::string& text);
// Fades it in, or out until it is hidden. One that is on its way there goes on.
void FadeControl(GuiControl* control, bool shown);

// The page of a tab control with its caption.
GuiControl* FindTabPage(TabControl* tabs, std::size_t index, const std::string& caption);

// --- Rows of a layout: "lblName" beside "chkOption" or "ddlData".

struct OptionRow {
  GuiControl* row = nullptr;
  Label* label = nullptr;
  CheckBox* box = nullptr;
};
OptionRow FindOptionRow(const GuiControl* page, const std::string& rowName, const std::string& label);
// Both controls of the row tell the same.
void SetRowTooltip(const OptionRow& row, const std::string& text, const std::string& labelKey,
                   const std::string& boxKey);

}  // namespace managed_interface
