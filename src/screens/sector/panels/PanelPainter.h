// How the panels of the sector screen draw: in the virtual space, centred 4:3, into the batch over the field.
#pragma once

#include <string>

#include "engine/RenderBatch.h"
#include "screens/sector/SectorLayout.h"

namespace sector_panels {

constexpr u32 Rgb(u32 red, u32 green, u32 blue) {  // a text's colour
  return red | green << 8 | blue << 16;
}
constexpr Colour Rgba(float red, float green, float blue, float alpha) {
  return {red / 255, green / 255, blue / 255, alpha / 255};
}
constexpr u32 white = Rgb(255, 255, 255);

struct Pen {
  float size = 8;
  u32 colour = white;
  bool bold = false;
  int layer = sector_layout::panel_layer::texts;
  int alpha = 255;
};

// As wide as it will be drawn: fonts grow a little less than the screen.
int GetWidth(const std::string& text, const Pen& pen);
std::string Fit(const std::string& text, const Pen& pen, int width);
Pen Narrow(const std::string& text, Pen pen, int width);  // a little smaller, where that spares the text a cut
void Write(const std::string& text, int x, int y, const Pen& pen);
void WriteCentred(const std::string& text, int middle, int y, const Pen& pen);
std::string Abbreviate(double number);

struct PictureStyle {
  float scale = 1;
  int layer = sector_layout::panel_layer::marks;
  float opacity = 1;
};
void DrawPicture(const TexturePtr& texture, int x, int y, const PictureStyle& style);  // nothing for no texture
void DrawPicture(const std::string& file, int x, int y, const PictureStyle& style);    // nothing for no name
void DrawEmblem(int owner, int x, int y, const PictureStyle& style);
void DrawMark(const IntRect& source, int x, int y, const PictureStyle& style = {});  // from the sheet of small marks
void DrawBox(const IntRect& rect, const Colour& fill, const Colour& outline, int layer);
void DrawLine(IntPoint from, IntPoint to, const Colour& colour, int layer);

}  // namespace sector_panels
