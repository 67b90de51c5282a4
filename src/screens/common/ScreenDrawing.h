// Sprites, grounds, lines of text, buttons and hover texts of the screens that draw in the virtual 1024 x 768 space.
#pragma once

#include <optional>
#include <string>

#include "engine/ArtCells.h"
#include "foundation/Colour.h"
#include "foundation/Geometry.h"
#include "screens/common/ScreenPointer.h"

class CAsh;
class RenderBatch;

struct ScreenSprite {
  std::string texture;
  IntRect source;
  float x = 0, y = 0, scale = 1;
  int layer = 10;
  Colour colour{1, 1, 1, 1};
  bool mirrored = false;
};
void DrawScreenSprite(CAsh& game, RenderBatch& batch, const ScreenSprite& sprite);
// How far the language moves the word or text of that key; not at all where it says nothing.
Vector2 GetLocaleShift(const std::string& key);
// A cell of a sheet that has a version for each language.
ScreenSprite GetLocalSprite(ArtSheet sheet, const IntRect& cell, float x, float y, float scale, int layer);

// The stars far behind the screen, into its ground.
void AddNebula(CAsh& game, float opacity);
// The green lattice over the nebula.
void AddLattice(CAsh& game);

// Into the frame; colours have red in the lowest byte.
void DrawLine(CAsh& game, const std::string& text, int x, int y, u32 colour, float size = 9, bool bold = false,
              int layer = 30);
// Its width and height in the virtual space, and the line cut to a width.
int MeasureLine(CAsh& game, const std::string& text, float size, bool bold = false);
int GetLineHeight(CAsh& game, float size, bool bold = false);
std::string FitLine(const std::string& text, float size, int width, bool bold = false);

// A button at the lower edge: its plate, and its word, which a language may move and scale.
struct ScreenButton {
  IntRect area;  // strictly inside is over the button
  ArtCell plate;
  float x;  // of the plate
  ArtWord word;
  float wordX;
  const char* localeKey;
};
void DrawScreenButton(CAsh& game, const ScreenPointer& pointer, const ScreenButton& button, const Colour& tint);

// The scroll arrows of a list; the picture's corner moves a little when the pointer is there.
void DrawScrollArrow(CAsh& game, const ScreenPointer& pointer, bool up, const IntRect& area, int x, int y);

// A text that is shown while the pointer is there. True when it is.
bool ShowHoverText(CAsh& game, const std::string& text, bool isThere, std::optional<float> width = {});

// The same for many things of which one at most is under the pointer. Each frame tells its text; an empty one lets the
// last go.
class SharedHoverText {
 public:
  void Show(CAsh& game, const std::string& text, std::optional<float> width = {});

 private:
  std::string shown_;
};
