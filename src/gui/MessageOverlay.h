// One line of text that shows at once, stays for a while and fades away.
#pragma once

#include <string>

#include "foundation/Geometry.h"

class CFontRender;
class RenderBatch;

class MessageOverlay {
 public:
  explicit MessageOverlay(CFontRender* font = nullptr) : font(font) {}

  // The height is that of the text's middle in the 1024 x 768 space, for DrawCentred.
  void Set(float seconds, const std::string& text, int virtualY = 384);
  void Update(float dt);
  // With a rectangle the text is moved into it.
  void Draw(RenderBatch& batch, const FLOATRECT* clip, float x, float y);
  void DrawCentred(RenderBatch& batch);

  float displayTime = 0;  // seconds until it begins to fade
  float alpha = 0;        // 0 to 255
  int virtualY = 384;
  CFontRender* font;
  std::string text;
};
