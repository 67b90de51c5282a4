#include "gui/MessageOverlay.h"

#include <algorithm>

#include "engine/RenderBatch.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "gui/Drawing.h"

void MessageOverlay::Set(float seconds, const std::string& newText, int newVirtualY) {
  displayTime = seconds;
  alpha = 255;
  text = newText;
  virtualY = newVirtualY;
}

void MessageOverlay::Update(float dt) {
  displayTime = std::max(0.0f, displayTime - dt);
  if (RoundNearestInt(displayTime) != 0) return;
  alpha = std::max(0.0f, alpha - dt * 127.5f);
}

void MessageOverlay::Draw(RenderBatch& batch, const FLOATRECT* clip, float x, float y) {
  const int opacity = RoundNearestInt(alpha);
  if (opacity <= 0 || !font) return;
  float px = x, py = y;
  if (clip) {
    const float margin = GetUiScale() * 25;
    const float width = MeasureWidth(font, text) + margin, height = GetLineHeight(font) + margin;
    px = x + width > clip->right ? clip->right - width : std::max(x, clip->left);
    py = y + height > clip->bottom ? clip->bottom - height : std::max(y, clip->top);
  }
  batch.AddTextLine(font, text, int(px), int(py), 0xffffff, float(opacity), 9999);
}

void MessageOverlay::DrawCentred(RenderBatch& batch) {
  Draw(batch, nullptr, (float(backBufferWidth) - MeasureWidth(font, text)) / 2,
       float(virtualY) * GetUiScale() - GetLineHeight(font) / 2);
}
