#include "gui/controls/ScrollBar.h"

#include <algorithm>
#include <cmath>

#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "gui/Drawing.h"
#include "gui/Window.h"

ScrollBar::ScrollBar(const ScrollTheme& theme) : theme_(theme) {
  width_ = 10 * GetUiScale();
}

Window* ScrollBar::GetWindow() const {
  return dynamic_cast<Window*>(GetParent());
}

float ScrollBar::GetMaximum() const {
  const Window* window = GetWindow();
  return window ? window->GetMaximumScroll(true) : 0;
}

int ScrollBar::GetPageSize() const {
  const Window* window = GetWindow();
  const float step = window ? window->GetVerticalScrollFactor() : 0;
  return step > 0 ? std::max(1, int(window->GetHeight() / step)) : 1;
}

void ScrollBar::SetValue(float value, bool silent, bool moveThumb) {
  value = std::clamp(std::isfinite(value) ? value : 0.0f, 0.0f, GetMaximum());
  if (moveThumb) thumbValue_ = value;
  if (std::fabs(value - value_) <= FloatEpsilon) return;
  value_ = value;
  if (Window* window = GetWindow()) window->SetVerticalScrollOffset(-value);
  if (!silent) Call(ValueChanged);
}

float ScrollBar::ArrowHeight() const {
  if (theme_.hideArrows || theme_.upTexture <= 0 || theme_.downTexture <= 0) return 0;
  const float natural = float(theme_.upRect.bottom - theme_.upRect.top);
  const float across = float(std::max(1, theme_.upRect.right - theme_.upRect.left));
  return std::min(natural * width_ / across, height_ / 4);
}

FLOATRECT ScrollBar::ThumbRect() const {
  const FLOATRECT bar = GetAbsoluteRect();
  const float arrow = ArrowHeight(), track = height_ - 2 * arrow, maximum = GetMaximum();
  const Window* window = GetWindow();
  const float content = window ? window->GetContentBounds().bottom : 0;
  float thumb = content > 0 ? track * window->GetHeight() / content : track;
  if (theme_.fixedThumb) thumb = float(theme_.thumbRect.bottom - theme_.thumbRect.top) * GetUiScale();
  thumb = std::min(std::max(thumb, 16 * GetUiScale()), std::max(track, 0.0f));
  const float top = bar.top + arrow + (maximum > 0 ? (track - thumb) * std::min(thumbValue_ / maximum, 1.0f) : 0);
  return {bar.left, top, bar.right, top + thumb};
}

void ScrollBar::SetHeld(bool held) {
  if (held_ == held) return;
  held_ = held;
  Call(PressedChanged);
}

bool ScrollBar::ReactToButton(const MouseEvent& event, bool inside) {
  if (event.button != MouseButton::Left || !inside) return false;
  if (!event.pressed && !event.doubleClick) return true;
  const FLOATRECT bar = GetAbsoluteRect(), thumb = ThumbRect();
  const auto y = float(event.y);
  const float arrow = ArrowHeight();
  if (y < bar.top + arrow || y >= bar.bottom - arrow) {
    SetValue(value_ + (y < bar.top + arrow ? -1.0f : 1.0f), false, true);
  } else if (y < thumb.top || y >= thumb.bottom) {
    const auto page = float(GetPageSize());
    SetValue(value_ + (y < thumb.top ? -page : page), false, true);
  } else {
    grab_ = y - thumb.top;
    SetHeld(true);
  }
  return true;
}

void ScrollBar::LetGo() {
  GuiControl::LetGo();
  SetHeld(false);
}

void ScrollBar::UpdateOwn(float) {
  const float maximum = GetMaximum();
  SetInputBlocked(maximum <= 0);
  if (value_ > maximum) SetValue(maximum, false, true);
  if (!held_ || maximum <= 0) return;
  const FLOATRECT bar = GetAbsoluteRect(), thumb = ThumbRect();
  const float arrow = ArrowHeight(), way = height_ - 2 * arrow - (thumb.bottom - thumb.top);
  if (way <= 0) return;
  const float share = (float(cursorY) - grab_ - bar.top - arrow) / way;
  SetValue(float(RoundNearestInt(std::clamp(share, 0.0f, 1.0f) * maximum)), false, true);
}

void ScrollBar::DrawContent(GuiDrawing& draw, u32 layer, float alpha, State) {
  const u32 track = OffsetLayer(layer, -1);
  const FLOATRECT bar = GetAbsoluteRect(), thumb = ThumbRect();
  const float arrow = ArrowHeight();
  const FLOATRECT way{bar.left, bar.top + arrow, bar.right, bar.bottom - arrow};
  if (theme_.trackTexture > 0) {
    draw.Picture(theme_.trackTexture, theme_.trackRect, way, 0xffffff, alpha, track);
  } else {
    draw.Fill(way, 0x17110d, alpha * 0.6f, track);
  }
  if (theme_.thumbTexture > 0) {
    draw.Picture(theme_.thumbTexture, theme_.thumbRect, thumb, 0xffffff, alpha, layer);
  } else {
    draw.Fill(thumb, held_ || IsMouseOver() ? 0xa07050 : 0x754e35, alpha * 0.95f, layer);
  }
  if (arrow <= 0) return;
  draw.Picture(theme_.upTexture, theme_.upRect, {bar.left, bar.top, bar.right, bar.top + arrow}, 0xffffff, alpha,
               layer);
  draw.Picture(theme_.downTexture, theme_.downRect, {bar.left, bar.bottom - arrow, bar.right, bar.bottom}, 0xffffff,
               alpha, layer);
}
