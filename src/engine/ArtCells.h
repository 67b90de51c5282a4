// Names for the pictures on the interface's sheets: GetCell(ArtCell::LongButton, ArtState::hovered) is the rectangle to
// cut from the sheet. The places themselves stand in ArtCells.def, which the programs that draw the sheets read too.
#pragma once

#include "foundation/Geometry.h"

enum class ArtState { normal, hovered, pressed };

enum class ArtSheet {
#define ART_SHEET(sheet, file, width, height) sheet,
#include "engine/ArtCells.def"
};

enum class ArtCell {
#define ART_NAME_normal(cell) cell,
#define ART_NAME_hovered(cell)
#define ART_NAME_pressed(cell)
#define ART_CELL(sheet, cell, look, left, top, right, bottom) ART_NAME_##look(cell)
#include "engine/ArtCells.def"
#undef ART_NAME_normal
#undef ART_NAME_hovered
#undef ART_NAME_pressed
  count
};

enum class ArtWord {
#define ART_WORD(word, strip, left, top, right, bottom, text, width) word,
#include "engine/ArtCells.def"
  count
};

namespace art_detail {

struct Cell {
  IntRect looks[3];
};

struct CellTable {
  Cell cells[int(ArtCell::count)];
};

consteval CellTable MakeCellTable() {
  CellTable table;
#define ART_CELL(sheet, cell, look, left, top, right, bottom) \
  table.cells[int(ArtCell::cell)].looks[int(ArtState::look)] = {left, top, right, bottom};
#include "engine/ArtCells.def"
  for (Cell& cell : table.cells)
    for (IntRect& look : cell.looks)
      if (look == IntRect{}) look = cell.looks[0];
  return table;
}

inline constexpr CellTable cellTable = MakeCellTable();

inline constexpr IntRect wordTable[] = {
#define ART_WORD(word, strip, left, top, right, bottom, text, width) {left, top, left + width, bottom},
#include "engine/ArtCells.def"
};

}  // namespace art_detail

// A cell without a look of its own for the state shows its normal one.
constexpr IntRect GetCell(ArtCell cell, ArtState state = ArtState::normal) {
  return art_detail::cellTable.cells[int(cell)].looks[int(state)];
}

// The word of a button on the sheet text_buttons, cut to its width.
constexpr IntRect GetWordCell(ArtWord word, ArtState state = ArtState::normal) {
  IntRect rect = art_detail::wordTable[int(word)];
  const int shift = 400 * int(state) + 1;
  rect.left += shift;
  rect.right += shift;
  return rect;
}

// The sheet's file. Those with words or a version for each language lie under LocaleManager::GetLocalizedPath.
constexpr const char* GetSheetFile(ArtSheet sheet) {
  constexpr const char* files[] = {
#define ART_SHEET(sheet, file, width, height) file,
#include "engine/ArtCells.def"
  };
  return files[int(sheet)];
}
