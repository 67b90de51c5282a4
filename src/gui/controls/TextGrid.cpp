#include "gui/controls/TextGrid.h"

#include "gui/TabStops.h"

std::string TextGrid::Format(CFontRender* font, int spacing) const {
  return AlignColumns(font, *this, spacing);
}
