// A picture with a look for each state; with or without a callback, and as a toggle.
#pragma once

#include <map>

#include "engine/AnimationSet.h"
#include "gui/GuiControl.h"

// A further picture over a button.
struct ImageButtonOverlay {
  int texture = -1;
  IntRect normal{}, hover{}, pressed{};
  Vector2 offset{0, 0};
  float scale = 1;  // of the button's size
  u32 normalColour = 0xffffff, hoverColour = 0xffffff, pressedColour = 0xffffff;
};

class ImageButton : public GuiControl {
 public:
  ImageButton(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture, u32 colour = 0xffffff,
              u32 colourHover = 0xffffff, u32 colourClick = 0xffffff, bool toggle = false);
  // A looping sequence of 30 numbered files from that one on.
  ImageButton(float framesPerSecond, const std::string& firstFile);
  ImageButton(const ImageButton& other) = default;

  bool IsPressed() const override { return pressed_; }
  void SetPressed(bool pressed) override { pressed_ = pressed; }
  void SetSelected(bool selected) { selected_ = selected; }
  bool IsToggle() const { return toggle_; }
  void SetToggle(bool toggle) { toggle_ = toggle; }
  int GetTexture() const { return texture_; }
  void SetTexture(int texture) { texture_ = texture; }

  const IntRect& GetRect() const { return rects_[0]; }
  void SetRect(const IntRect& rect) { rects_[0] = rect; }
  const IntRect& GetHoverRect() const { return rects_[1]; }
  void SetHoverRect(const IntRect& rect) { rects_[1] = rect; }
  const IntRect& GetClickRect() const { return rects_[2]; }
  void SetClickRect(const IntRect& rect) { rects_[2] = rect; }
  void SetDisableRect(const IntRect& rect) { rects_[3] = rect; }
  void SetAllRects(const IntRect& rect) { rects_[0] = rects_[1] = rects_[2] = rects_[3] = rect; }

  u32& GetNormalColour() { return colours_[0]; }
  void SetNormalColour(u32 colour) { colours_[0] = colour; }
  u32& GetHoverColour() { return colours_[1]; }
  void SetHoverColour(u32 colour) { colours_[1] = colour; }
  u32& GetClickColour() { return colours_[2]; }
  void SetClickColour(u32 colour) { colours_[2] = colour; }
  u32& GetDisabledColour() { return colours_[3]; }
  void SetDisabledColour(u32 colour) { colours_[3] = colour; }
  void SetColourAllStates(u32 colour) { colours_[0] = colours_[1] = colours_[2] = colours_[3] = colour; }

  void SetOverlay(int key, const IntRect& normal, const IntRect& hover, const IntRect& pressed, const Vector2& offset,
                  float scale, int texture, u32 normalColour, u32 hoverColour, u32 pressedColour);
  ImageButtonOverlay* GetOverlay(int key);

 protected:
  bool ReactToButton(const MouseEvent& event, bool inside) override;
  bool ShowsClick() const override { return mouseDown_ || pressed_; }
  void LetGo() override;
  void UpdateOwn(float seconds) override;
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) override;

 private:
  bool pressed_ = false, selected_ = false, toggle_ = false, animated_ = false;
  int texture_ = -1;
  IntRect rects_[4]{};  // normal, hover, click, disabled
  u32 colours_[4]{0xffffff, 0xffffff, 0xffffff, 0xffffff};
  std::map<int, ImageButtonOverlay> overlays_;
  AnimationSet animation_;
};
