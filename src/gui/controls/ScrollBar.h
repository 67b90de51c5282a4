// Vertical bar with a thumb that scrolls its window. Values are steps; the window keeps the range current.
#pragma once

#include "gui/GuiControl.h"
#include "gui/layouts/Themes.h"

class Window;

class ScrollBar : public GuiControl {
 public:
  explicit ScrollBar(const ScrollTheme& theme);

  float GetValue() const { return value_; }
  float GetMaximum() const;
  // Stores a change above the smallest one, scrolls the window and, unless silent, tells the value-changed callback.
  void SetValue(float value, bool silent, bool moveThumb);
  int GetPageSize() const;
  bool IsPressed() const override { return held_; }

 protected:
  bool ReactToButton(const MouseEvent& event, bool inside) override;
  void LetGo() override;
  void UpdateOwn(float seconds) override;
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) override;

 private:
  Window* GetWindow() const;  // the parent
  float ArrowHeight() const;
  FLOATRECT ThumbRect() const;
  void SetHeld(bool held);

  ScrollTheme theme_;
  float value_ = 0;
  float thumbValue_ = 0;  // where the thumb is drawn
  bool held_ = false;
  float grab_ = 0;  // pointer inside the thumb
};
