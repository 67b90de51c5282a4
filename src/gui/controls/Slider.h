// A value between two limits, shown as a row of pips. While it is held the value follows the pointer.
#pragma once

#include "gui/GuiControl.h"

class Slider : public GuiControl {
 public:
  Slider(const IntRect& emptyPip, const IntRect& filledPip, int texture, float minimum, float maximum, float width,
         float height, float gap);

  float GetValue() const { return value_; }
  void SetValue(float value);
  float GetMaximum() const { return maximum_; }
  bool IsPressed() const override { return held_; }

 protected:
  bool ReactToButton(const MouseEvent& event, bool inside) override;
  void LetGo() override;
  void UpdateOwn(float seconds) override;
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) override;

 private:
  void FollowPointer(int x);

  IntRect emptyPip_, filledPip_;
  int texture_;
  float minimum_, maximum_, gap_, value_;
  bool held_ = false;
};
