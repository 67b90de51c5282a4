// Aligned columns in tooltips and text boxes, made with tab markers.
#pragma once

#include <string>
#include <vector>

class CFontRender;

struct TextGrid {
  struct Cell {
    std::string text;
    bool aligned = true;  // counts for the width of its column
  };
  std::vector<std::vector<Cell>> rows;

  void SetCell(const std::string& text, std::size_t column, std::size_t row, bool aligned = true);
  // Rows joined by line breaks, with one in front.
  std::string Format(CFontRender* font, int spacing) const;
};
