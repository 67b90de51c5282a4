// Aligned columns in tooltips and text boxes, made with tab markers.
#pragma once

#include <string>

#include "foundation/TextCells.h"

class CFontRender;

struct TextGrid : TextCells {
  // Rows joined by line breaks.
  std::string Format(CFontRender* font, int spacing) const;
};
