#include "gui/controls/ImageButton.h"

#include "gui/Drawing.h"
#include "gui/FrameTime.h"
#include "gui/Textures.h"

ImageButton::ImageButton(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture, u32 colour,
                         u32 colourHover, u32 colourClick, bool toggle)
    : toggle_(toggle),
      texture_(texture),
      rects_{normal, hover, click, normal},
      colours_{colour, colourHover, colourClick, colour} {
  width_ = float(normal.right - normal.left);
  height_ = float(normal.bottom - normal.top);
}

ImageButton::ImageButton(float framesPerSecond, const std::string& firstFile) : animated_(true) {
  constexpr u32 frames = 30;
  texture_ = FindTexture(firstFile);
  const IntRect whole = GetWholeTexture(firstFile);
  animation_.Init(frames, 0, framesPerSecond, firstFile, true, whole);
  SetAllRects(whole);
  width_ = float(whole.right);
  height_ = float(whole.bottom);
}

void ImageButton::SetOverlay(int key, const IntRect& normal, const IntRect& hover, const IntRect& pressed,
                             const Vector2& offset, float scale, int texture, u32 normalColour, u32 hoverColour,
                             u32 pressedColour) {
  overlays_[key] = {texture, normal, hover, pressed, offset, scale, normalColour, hoverColour, pressedColour};
}

ImageButtonOverlay* ImageButton::GetOverlay(int key) {
  const auto overlay = overlays_.find(key);
  return overlay == overlays_.end() ? nullptr : &overlay->second;
}

bool ImageButton::ReactToButton(const MouseEvent& event, bool inside) {
  // A picture without a callback is no button: it lets the click through.
  if (event.button != MouseButton::Left || !inside || (!GetMouseButtonCallback() && !toggle_)) return false;
  if (event.pressed || event.doubleClick) {
    if (!toggle_) pressed_ = true;
    return true;
  }
  if (!mouseDown_) return false;
  if (toggle_) pressed_ = !pressed_;
  return true;
}

void ImageButton::LetGo() {
  GuiControl::LetGo();
  if (!toggle_) pressed_ = false;
}

void ImageButton::UpdateOwn(float) {
  if (!animated_) return;
  animation_.Update(TakeFrameSeconds(*this));
  std::string name;
  IntRect rect;
  if (!animation_.TakeFrame(name, rect)) return;
  texture_ = FindTexture(name);
  SetAllRects(rect);
}

void ImageButton::DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) {
  const FLOATRECT rect = GetAbsoluteRect();
  const int look = int(state);
  const GuiDrawing::Transform transform{GetMirrorX(), GetMirrorY(), GetRotation(), GetUseCenterPivot()};
  draw.Picture(texture_, rects_[look], rect, colours_[look], alpha, layer, transform);
  for (const auto& [key, overlay] : overlays_) {
    const bool hover = state == State::Hover, click = state == State::Click;
    const float x = rect.left + overlay.offset.x, y = rect.top + overlay.offset.y;
    draw.Picture(overlay.texture,
                 click   ? overlay.pressed
                 : hover ? overlay.hover
                         : overlay.normal,
                 {x, y, x + width_ * overlay.scale, y + height_ * overlay.scale},
                 click   ? overlay.pressedColour
                 : hover ? overlay.hoverColour
                         : overlay.normalColour,
                 alpha, layer, {GetMirrorX(), GetMirrorY()});
  }
}
