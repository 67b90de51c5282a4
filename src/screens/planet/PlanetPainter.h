// Draws one frame of the planet screen's own texts, pictures and buttons, and knows what the pointer is over. Places
// are those of the virtual 1024 x 768 space. Of all that wants a hover text in a frame the last one gets it.
#pragma once

#include <string>

#include "data/Records.h"
#include "engine/ArtCells.h"
#include "engine/Texture.h"
#include "foundation/Colour.h"
#include "foundation/Geometry.h"

class CAsh;
class CRace;

// Text colours
constexpr u32 labelColour = 0x50bcc0, valueColour = 0xe5e1bc, whiteColour = 0xffffff, redColour = 0x2020ff,
              orderColour = 0x61c143, orderHoverColour = 0x80ff58;
constexpr Colour whiteTint{1, 1, 1, 1}, greyTint{0.5f, 0.5f, 0.5f, 1}, markTint{0.5f, 1, 0.5f, 1},
    markHoverTint{0.8157f, 1, 0.8157f, 1};

class PlanetPainter {
 public:
  PlanetPainter(CAsh& game, int mouseX, int mouseY);

  bool IsOver(const IntRect& rect) const;  // strictly between the edges
  bool IsWithin(const IntRect& rect) const;
  ArtState GetLook(const IntRect& rect, bool enabled = true) const;

  void Text(const std::string& text, float size, IntPoint at, u32 colour, bool bold = false);
  void CentredText(const std::string& text, float size, int x, int y, u32 colour, bool bold = false);

  struct Picture {
    float x, y, scale = 1;
    int layer = 20;
    Colour tint = whiteTint;
  };
  void Draw(const TexturePtr& texture, const IntRect& source, const Picture& picture);
  void Draw(ArtSheet sheet, const IntRect& source, const Picture& picture);
  // The small mark before a text that can be clicked.
  void ClickMark(IntPoint text, float size, bool hovered);

  template <class MakeText>
  bool Hover(const IntRect& rect, const MakeText& makeText) {
    if (!IsOver(rect)) return false;
    hoverText_ = makeText();
    return true;
  }
  // Shows the hover text of this frame, or lets the last one go.
  void ShowHoverText();

  CAsh& game;
  const u32 planetId;
  PLANET_DEF& planet;
  CRace* owner;  // null: nobody's
  const int mouseX, mouseY;
  const float textSize, subtitleSize, reportSize;

 private:
  std::string hoverText_;
};

// What a language adds to a size, and how it moves a place.
float GetLocaleSize(const char* key, float base);
IntPoint MoveByLocale(IntPoint at, const char* key);
