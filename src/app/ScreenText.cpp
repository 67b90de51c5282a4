// Texts that the screens queue into a batch, and the lines that lie over them.
#include <algorithm>

#include "app/CAsh.h"
#include "engine/RenderBatch.h"
#include "foundation/Geometry.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "gui/MessageOverlay.h"

namespace {

constexpr float baseline = 3.3f;  // virtual pixels from a text's place up to its top

float LowScreenShift() {
  return backBufferHeight < 800 ? 1.0f : 0.0f;
}

}  // namespace

void CAsh::QueueText(const std::string& text, bool bold, RenderBatch& batch, int layer, float size, float x, float y,
                     u32 colour, int alpha) {
  batch.AddTextLine(GetFont(size, {.bold = bold, .scaleToScreen = true}), text, RoundNearestInt(x),
                    RoundNearestInt(y - LowScreenShift()), colour, float(alpha == 0 ? 255 : alpha), layer);
}

void CAsh::DrawText(const std::string& text, bool bold, RenderBatch& batch, int layer, float size, int x, int y,
                    u32 colour, int alpha) {
  const Vector2 place = VirtualToScreen(float(x), float(y) - baseline, backBufferWidth, backBufferHeight, false);
  QueueText(text, bold, batch, layer, size, place.x, place.y, colour, alpha);
}

void CAsh::DrawTextStretched(const std::string& text, RenderBatch& batch, int layer, float size, int x, int y,
                             u32 colour, int alpha) {
  const Vector2 place = VirtualToScreen(float(x), float(y) - baseline, backBufferWidth, backBufferHeight, true);
  QueueText(text, false, batch, layer, size, place.x, place.y, colour, alpha);
}

void CAsh::DrawTextStretchedAmber(const std::string& text, RenderBatch& batch, float size, int x, int y) {
  const Vector2 place = VirtualToScreen(float(x), float(y), backBufferWidth, backBufferHeight, true);
  constexpr u32 amber = 0x00c8ff;
  QueueText(text, false, batch, 50, size, place.x, place.y, amber, 255);
}

MessageOverlay* CAsh::GetMessageOverlay() {
  if (!messageOverlay) messageOverlay = std::make_shared<MessageOverlay>(GetFont(10, {.scaleToScreen = true}));
  return messageOverlay.get();
}
