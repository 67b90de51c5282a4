#include "screens/lists/panels/ListStyles.h"

#include "engine/ArtCells.h"
#include "foundation/Text.h"
#include "gui/GuiContext.h"
#include "gui/Textures.h"
#include "screens/lists/panels/ObjectListsPanel.h"

namespace objectListsView {

namespace {

constexpr Colour Rgb(float red, float green, float blue, float alpha = 1) {
  return {red / 255, green / 255, blue / 255, alpha};
}
constexpr Colour white{1, 1, 1, 1};

void SetMargins(DataGridViewCellStyle& style, float margin) {
  style.margins = {margin * GetUiScale(), 0, margin * GetUiScale(), 0};
}

void KeepNormalColours(DataGridViewCellStyle& style) {
  style.backgroundHighlighted = style.backgroundPressed = style.background;
  style.textHighlighted = style.textPressed = style.text;
}

}  // namespace

void SetNormalCellStyle(DataGridViewCellStyle& style) {
  style.font = guiContext.GetFont(8.5f);
  style.labelFlag = false;
  style.horizontalAlignment = style.verticalAlignment = Alignment::Centre;
  SetMargins(style, 10);
  style.background = Rgb(23, 30, 43, 0.5f);
  style.backgroundHighlighted = Rgb(33, 67, 118, 0.95f);
  style.backgroundPressed = Rgb(91, 109, 136, 0.95f);
  style.text = {0.5f, 0.6f, 0.7f, 1};
  style.textHighlighted = style.textPressed = white;
}

void SetDimmedCellStyle(DataGridViewCellStyle& style) {
  style.background.a = 0;
  style.text = style.textHighlighted = style.textPressed = Rgb(64, 64, 64);
}

void SetActiveCellStyle(DataGridViewCellStyle& style) {
  style.background = Rgb(255, 140, 0);
  style.text = white;
  KeepNormalColours(style);
}

DataGridViewCellStyle MakeHeaderStyle() {
  DataGridViewCellStyle style;
  SetNormalCellStyle(style);
  style.labelFlag = true;
  SetMargins(style, 14);
  style.background = Rgb(33, 67, 118, 0);
  style.backgroundHighlighted = Rgb(23, 30, 43, 0);
  style.backgroundPressed = Rgb(91, 109, 136, 0);
  style.text = Rgb(240, 248, 255);
  style.textHighlighted = Rgb(91, 109, 136);
  style.borderColour = white;
  style.texture = FindTexture(GetSheetFile(ArtSheet::interface_components));
  style.textureRect = headerPlate;
  return style;
}

void RemoveHeaderHighlight(DataGridView& view) {
  for (std::size_t column = 0; column < view.table->columns.size(); ++column) {
    KeepNormalColours(*view.GetHeaderStyle(column));
  }
}

void RemoveHighlight(DataGridView& view) {
  RemoveHeaderHighlight(view);
  for (const auto& row : view.table->rows) {
    for (const auto& cell : row->cells) KeepNormalColours(*cell->style);
  }
}

}  // namespace objectListsView

void ObjectListsPanel::ApplyDefaultStyles(DataGridView& view) {
  using namespace objectListsView;
  const DataRowCollection& rows = view.table->rows;
  for (std::size_t column = 0; column < view.table->columns.size(); ++column) {
    const Alignment alignment =
        !rows.empty() && IsNumeric(rows[0]->GetText(column)) ? Alignment::Right : Alignment::Left;
    view.GetHeaderStyle(column) = std::make_shared<DataGridViewCellStyle>(MakeHeaderStyle());
    view.GetHeaderStyle(column)->horizontalAlignment = alignment;
    for (std::size_t row = 0; row < rows.size(); ++row) {
      const auto style = view.GetCellStyle(row, column);
      if (!style) continue;
      SetNormalCellStyle(*style);
      if (!GetRowFlag(rows[row])) SetDimmedCellStyle(*style);
      style->horizontalAlignment = alignment;
    }
  }
  view.window->SetBorderColour(frameColour);
  view.window->SetBorderOpacity(100);
  view.window->SetBorderSize(1);
}
