#include "gui/controls/Slider.h"

#include <algorithm>
#include <cmath>

#include "foundation/Screen.h"
#include "gui/Drawing.h"

Slider::Slider(const IntRect& emptyPip, const IntRect& filledPip, int texture, float minimum, float maximum,
               float width, float height, float gap)
    : emptyPip_(emptyPip),
      filledPip_(filledPip),
      texture_(texture),
      minimum_(minimum),
      maximum_(std::max(minimum, maximum)),
      gap_(gap),
      value_(minimum) {
  width_ = width;
  height_ = height;
}

void Slider::SetValue(float value) {
  value = std::clamp(std::isfinite(value) ? value : minimum_, minimum_, maximum_);
  if (value == value_) return;
  value_ = value;
  Call(ValueChanged);
}

void Slider::FollowPointer(int x) {
  if (width_ <= 0) return;
  const float share = std::clamp((float(x) - GetAbsolutePosition().x) / width_, 0.0f, 1.0f);
  SetValue(minimum_ + share * (maximum_ - minimum_));
}

bool Slider::ReactToButton(const MouseEvent& event, bool inside) {
  if (event.button != MouseButton::Left || !inside) return false;
  if ((event.pressed || event.doubleClick) && !held_) {
    held_ = true;
    Call(PressedChanged);
    FollowPointer(event.x);
  }
  return true;
}

void Slider::LetGo() {
  GuiControl::LetGo();
  if (!held_) return;
  held_ = false;
  Call(PressedChanged);
}

void Slider::UpdateOwn(float) {
  if (held_) FollowPointer(cursorX);
}

void Slider::DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) {
  const int pipHeight = emptyPip_.bottom - emptyPip_.top;
  if (pipHeight <= 0) return;
  const float pip = float(emptyPip_.right - emptyPip_.left) * height_ / float(pipHeight);
  const int count = pip + gap_ > 0 ? int((width_ + gap_) / (pip + gap_)) : 0;
  const float share = maximum_ > minimum_ ? (value_ - minimum_) / (maximum_ - minimum_) : 0;
  const Vector2 place = GetAbsolutePosition();
  const u32 colour = state == State::Hover || state == State::Click ? 0xffffff : 0xe8e8e8;
  for (int i = 0; i < count; ++i) {
    const float left = place.x + float(i) * (pip + gap_);
    const bool filled = (float(i) + 0.5f) / float(count) <= share;
    draw.Picture(texture_, filled ? filledPip_ : emptyPip_, {left, place.y, left + pip, place.y + height_}, colour,
                 state == State::Disabled ? alpha / 2 : alpha, layer);
  }
}
