#include "gui/controls/CheckBox.h"

#include "gui/Drawing.h"

CheckBox::CheckBox(int texture, const IntRect& unchecked, const IntRect& uncheckedHover,
                   const IntRect& uncheckedPressed, const IntRect& checked, const IntRect& checkedHover,
                   const IntRect& checkedPressed)
    : texture_(texture),
      rects_{{unchecked, uncheckedHover, uncheckedPressed}, {checked, checkedHover, checkedPressed}} {
  width_ = float(unchecked.right - unchecked.left);
  height_ = float(unchecked.bottom - unchecked.top);
}

void CheckBox::SetChecked(bool checked, bool silent) {
  if (checked_ == checked) return;
  const auto self = weak_from_this().lock();
  checked_ = checked;
  if (checked) UntickOthers(silent);
  if (!silent) Call(ValueChanged);
}

void CheckBox::UntickOthers(bool silent) {
  const std::string* name = GetAttributes().Get<std::string>("__chkBoxSetName__");
  if (!name || name->empty()) return;
  GuiControl* top = this;
  while (top->GetParent()) top = top->GetParent();
  const std::string set = *name;
  top->ForEachInTree([&](GuiControl* control) {
    auto* box = dynamic_cast<CheckBox*>(control);
    if (!box || box == this) return;
    const std::string* other = box->GetAttributes().Get<std::string>("__chkBoxSetName__");
    if (other && *other == set) box->SetChecked(false, silent);
  });
}

bool CheckBox::ReactToButton(const MouseEvent& event, bool inside) {
  if (event.button != MouseButton::Left || !inside) return false;
  if (event.pressed || event.doubleClick) {
    pressed_ = true;
    return true;
  }
  if (!mouseDown_) return false;
  PlayerToggle();
  return true;
}

void CheckBox::PlayerToggle() {
  const std::string* set = GetAttributes().Get<std::string>("__chkBoxSetName__");
  if (!checked_ || !set || set->empty()) SetChecked(!checked_, false);
}

void CheckBox::LetGo() {
  GuiControl::LetGo();
  pressed_ = false;
}

void CheckBox::DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) {
  const int look = state == State::Hover ? 1 : state == State::Click ? 2 : 0;
  draw.Picture(texture_, rects_[checked_][look], GetAbsoluteRect(), 0xffffff,
               state == State::Disabled ? alpha / 2 : alpha, layer);
}
