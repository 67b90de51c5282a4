// A box to tick. Boxes with the same "__chkBoxSetName__" below one topmost parent are a radio set: the player ticks one
// and cannot untick it.
#pragma once

#include "gui/GuiControl.h"

class CheckBox : public GuiControl {
 public:
  CheckBox(int texture, const IntRect& unchecked, const IntRect& uncheckedHover, const IntRect& uncheckedPressed,
           const IntRect& checked, const IntRect& checkedHover, const IntRect& checkedPressed);

  bool IsChecked() const { return checked_; }
  void SetChecked(bool checked, bool silent);
  void PlayerToggle();  // as a click on it
  bool IsPressed() const override { return pressed_; }
  void SetPressed(bool pressed) override { pressed_ = pressed; }
  void SetSetName(const std::string& name) { GetAttributes().Set("__chkBoxSetName__", std::string(name)); }

 protected:
  bool ReactToButton(const MouseEvent& event, bool inside) override;
  bool ShowsClick() const override { return mouseDown_ || pressed_; }
  void LetGo() override;
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) override;

 private:
  void UntickOthers(bool silent);

  int texture_;
  IntRect rects_[2][3];  // unchecked and checked; normal, hover, pressed
  bool checked_ = false, pressed_ = false;
};
