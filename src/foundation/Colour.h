// Colours. Whole-number colours come in three forms; never hand one on as another:
//   ARGB         alpha, red, green, blue from the high byte on: device vertices, markup with 8 digits
//   text colour  unused, blue, green, red: CAsh::DrawText, text lines, controls, borders, charts
//   6 digits     red, green, blue: {font colour='FFCC33'}
#pragma once

#include "foundation/Ids.h"

// Channels 0 to 1.
struct Colour {
  float r = 0, g = 0, b = 0, a = 0;
  bool operator==(const Colour&) const = default;
};

u32 ColourToArgb(float r, float g, float b, float a);

// The text form.
u32 ToControlColour(float r, float g, float b);
Colour FromControlColour(u32 colour, float alpha);
