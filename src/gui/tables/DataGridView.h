// The view of a table as plain rows of labels, for the object lists: which table, how it is sorted, and the window that
// the rows are built in. Embedded in its owner, which lives at least as long as the rows.
#pragma once

#include "gui/tables/DataTable.h"

class DataGridView {
 public:
  DataGridView();

  std::shared_ptr<DataGridViewCellStyle> GetCellStyle(std::size_t row, std::size_t column) const;
  std::shared_ptr<DataGridViewCellStyle>& GetHeaderStyle(std::size_t column);
  void SetTable(const std::shared_ptr<DataTable>& newTable);
  // The same column again turns the order round; another one begins descending.
  void SetSortColumn(int column);
  // Scrollable: with a scroll bar; otherwise by arrows that the screen sets.
  void Build(GuiControl& parent, bool scrollable);

  std::shared_ptr<DataTable> table;
  std::vector<std::shared_ptr<DataGridViewCellStyle>> headerStyles;
  int sortColumn = -1;
  bool ascending = false, dirty = false;
  std::shared_ptr<Window> window;

 private:
  void SortTable();
  std::vector<float> MeasureColumns(float& rowHeight);
  std::string GetShownText(std::size_t row, std::size_t column) const;
  std::shared_ptr<Window> BuildHeader(const std::vector<float>& widths, float rowHeight);
  std::shared_ptr<Window> BuildItems(const std::vector<float>& widths, float rowHeight);
};
