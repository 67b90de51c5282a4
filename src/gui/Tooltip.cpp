#include "gui/Tooltip.h"

#include <algorithm>
#include <limits>

#include "foundation/Markup.h"
#include "foundation/Numbers.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/OnScreen.h"
#include "gui/TabStops.h"

Tooltip::Tooltip() : maximumWidth(std::numeric_limits<float>::max()) {}

void Tooltip::ApplyStyle() {
  font_ = guiContext.GetFont(8, {.mainFace = false, .scaleToScreen = true});
}

CFontRender* Tooltip::GetSizedFont() {
  if (!font_) ApplyStyle();
  return font_;
}

void Tooltip::Show(const std::string& text, const std::string& key, float delay, float fade, bool follow,
                   std::optional<float> width, const Vector2& shift) {
  if (text.empty()) return;
  const std::string& wanted = key.empty() ? text : key;
  follow_ = follow;
  if (direction_ > 0 && key_ == wanted && text_ == text) return;
  const bool same = key_ == wanted && text_ == text && !lines_.empty();
  text_ = text;
  key_ = wanted;
  fade_ = fade;
  shift_ = shift;
  direction_ = 1;
  if (same) return;  // it was just going: back from where it is
  wait_ = delay;
  opacity_ = 0;
  place_.reset();
  Prepare(width.value_or(maximumWidth));
}

void Tooltip::Prepare(float width) {
  CFontRender* font = GetSizedFont();
  const float screen = float(backBufferWidth) - 20 * GetUiScale();
  const auto measure = [font](const std::string& line) { return int(MeasureWidth(font, line)); };
  lines_ = quorvex_helpers::LayoutMarkupText(quorvex_helpers::ReplaceScriptVariables(text_), measure,
                                             int(std::min(width, screen)));
  lineWidth_ = 0;
  for (const std::string& line : lines_)
    for (const PlacedPiece& piece : PlacePieces(font, line)) lineWidth_ = std::max(lineWidth_, piece.right);
}

void Tooltip::Dismiss(const std::string& text, float, float fade) {
  if (text != text_ || direction_ == 0) return;
  if (opacity_ <= 0) {
    Reset();
    return;
  }
  fade_ = fade;
  direction_ = -1;
}

void Tooltip::Reset() {
  text_.clear();
  key_.clear();
  lines_.clear();
  direction_ = 0;
  opacity_ = 0;
}

void Tooltip::BeginScreen() {
  Reset();
  ApplyStyle();
  maximumWidth = std::numeric_limits<float>::max();
}

void Tooltip::Update(float seconds) {
  if (direction_ == 0) return;
  if (direction_ > 0 && wait_ > 0) {
    wait_ -= seconds;
    if (wait_ > 0) return;
    seconds = -wait_;
  }
  const float step = fade_ > FloatEpsilon ? seconds / fade_ : 1;
  opacity_ = std::clamp(opacity_ + float(direction_) * step, 0.0f, 1.0f);
  if (direction_ < 0 && opacity_ <= 0) Reset();
}

void Tooltip::Draw(RenderBatch& batch, int layer) {
  if (!IsShown()) return;
  const float s = GetUiScale(), margin = 5 * s, sideMargin = 8 * s;
  CFontRender* font = GetSizedFont();
  const float lineHeight = GetLineHeight(font);
  const float width = lineWidth_ + 2 * sideMargin, height = lineHeight * float(lines_.size()) + 2 * margin;
  Vector2 place{float(cursorX) + 10, float(cursorY) + 24};
  if (!follow_ && place_) place = *place_;
  place_ = place;
  place = FitOnScreen({place.x + shift_.x, place.y + shift_.y}, {width, height});

  GuiDrawing draw(nullptr, batch);
  const u32 ground = u32(layer), front = OffsetLayer(ground, 1);
  const FLOATRECT rect{place.x, place.y, place.x + width, place.y + height};
  draw.Fill(rect, 0x2b1e17, opacity_ * 0.95f, ground);
  draw.Fill({rect.left, rect.top, rect.right, rect.top + 1}, 0x754e35, opacity_, front);
  draw.Fill({rect.left, rect.bottom - 1, rect.right, rect.bottom}, 0x754e35, opacity_, front);
  draw.Fill({rect.left, rect.top, rect.left + 1, rect.bottom}, 0x754e35, opacity_, front);
  draw.Fill({rect.right - 1, rect.top, rect.right, rect.bottom}, 0x754e35, opacity_, front);
  float y = rect.top + margin;
  for (const std::string& line : lines_) {
    for (const PlacedPiece& piece : PlacePieces(font, line))
      draw.Text(font, piece.text, rect.left + sideMargin + piece.left, y, piece.colour, opacity_, front, {0, 0});
    y += lineHeight;
  }
}
