// A colour of a theme or a layout in the form that controls keep.
#pragma once

#include "foundation/Colour.h"

inline u32 ToControlColour(const Colour& colour) {
  return ToControlColour(colour.r, colour.g, colour.b);
}
