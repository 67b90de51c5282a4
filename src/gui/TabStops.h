// Lines of a hover text with "|" as tabs. The stops lie the width of four blanks apart, so that columns stand in line
// in any typeface.
#pragma once

#include <string>
#include <vector>

#include "foundation/Ids.h"
#include "foundation/TextCells.h"

class CFontRender;

struct PlacedPiece {
  std::string text;
  u32 colour;
  float left, right;
};

std::vector<PlacedPiece> PlacePieces(CFontRender* font, const std::string& line);

// The rows, joined by line breaks, with as many tabs between their cells as bring each column to one place. The spacing
// counts further stops between two columns.
std::string AlignColumns(CFontRender* font, const TextCells& cells, int spacing);
