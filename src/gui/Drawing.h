// Turns what controls show into entries of a render batch. Carries the fade of the controls above the one being drawn.
#pragma once

#include <string>
#include <vector>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

class CDirDraw;
class CFontRender;
class RenderBatch;

// The light blue of texts for which nothing else is chosen.
inline constexpr u32 standardTextColour = 0xffdbc4;

// layer + offset, kept within the range of layers.
u32 OffsetLayer(u32 layer, i64 offset);

class GuiDrawing {
 public:
  struct Transform {
    bool mirrorX = false, mirrorY = false;
    float rotation = 0;  // counter-clockwise
    bool aboutCentre = false;
  };

  GuiDrawing(CDirDraw* textures, RenderBatch& batch) : textures_(textures), batch_(batch) {}

  // Colours have red in the lowest byte; alpha runs from 0 to 1.
  void Fill(const FLOATRECT& rect, u32 colour, float alpha, u32 layer);
  void Picture(int texture, const IntRect& source, const FLOATRECT& rect, u32 colour, float alpha, u32 layer);
  void Picture(int texture, const IntRect& source, const FLOATRECT& rect, u32 colour, float alpha, u32 layer,
               const Transform& transform);
  void Text(CFontRender* font, const std::string& text, float x, float y, u32 colour, float alpha, u32 layer,
            const Vector2& shadow);

  RenderBatch& GetBatch() { return batch_; }
  CDirDraw* GetTextures() { return textures_; }

  float fade = 1;

 private:
  CDirDraw* textures_;
  RenderBatch& batch_;
};

// Sizes of a text in a font. Without a font, a simple rule stands in, so that layouts work in tests.
float MeasureWidth(CFontRender* font, const std::string& text);
float GetLineHeight(CFontRender* font);

// The pieces in one colour that a laid-out line falls into, without its tags and with its tab markers as blanks.
struct ColouredPiece {
  std::string text;
  u32 colour;
};
std::vector<ColouredPiece> SplitMarkupLine(const std::string& line, u32 colour);

void DrawMarkupLine(GuiDrawing& draw, CFontRender* font, const std::string& line, float x, float y, u32 colour,
                    float alpha, u32 layer, const Vector2& shadow);
