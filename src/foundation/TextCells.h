// Texts in rows and columns, before a font has aligned them.
#pragma once

#include <string>
#include <vector>

struct TextCells {
  struct Cell {
    std::string text;
    bool aligned = true;  // counts for the width of its column
  };
  std::vector<std::vector<Cell>> rows;

  void SetCell(const std::string& text, std::size_t column, std::size_t row, bool aligned = true) {
    if (row >= rows.size()) rows.resize(row + 1);
    for (auto& cells : rows)
      if (column >= cells.size()) cells.resize(column + 1);
    rows[row][column] = {text, aligned};
  }
};
