// How the player sorts a grid, selects its rows and moves over them.
#include "gui/tables/GridView.h"

// --- Sorting

void GridView::SetSortColumn(unsigned column, std::optional<bool> direction) {
  if (!sortable) return;
  ascending_ = direction ? *direction : sortColumn_ == column ? !ascending_ : true;
  sortColumn_ = column;
  layoutDirty_ = true;
  if (const auto changed = sortChanged) changed(column, ascending_);
}

void GridView::SortTable() {
  if (!table || !sortColumn_ || *sortColumn_ >= table->columns.size()) return;
  const SortPredicate* own = table->columns[*sortColumn_].Get<SortPredicate>("__sorting__");
  static const SortPredicate standard = std::make_shared<StandardRowSort>();
  const SortPredicate predicate = own && *own ? *own : standard;
  if (predicate->disabled) return;
  predicate->ascending = ascending_;
  predicate->column = int(*sortColumn_);
  SortRows(table->rows, *predicate, ascending_);
}

// --- Selection and hover

std::shared_ptr<DataRow> GridView::GetRow(const RowIndex& row) const {
  return row && table && *row < table->rows.size() ? table->rows[*row] : nullptr;
}

Window* GridView::GetRowWindow(const RowIndex& row) const {
  const auto window = row ? rowWindows_.find(int(*row)) : rowWindows_.end();
  return window == rowWindows_.end() ? nullptr : window->second.get();
}

void GridView::SetSelectedLook(const RowIndex& row, bool selected) {
  Window* window = GetRowWindow(row);
  if (!window || !GetRow(row)) return;
  const auto set = [selected](GuiControl& control) {
    control.SetPressed(selected);
    control.SetMouseDown(selected);
  };
  set(*window);
  for (const auto& child : window->GetChildren()) set(*child);
}

void GridView::SetSelectedRow(const RowIndex& row, bool silent) {
  if (selectedRow == row) return;
  selectedRow = row;
  const std::shared_ptr<DataRow> data = GetRow(row);
  const RowHandler changed = selectionChanged;
  if (!silent && changed && data) changed(*row, data);
}

void GridView::ResetSelection(bool silent) {
  SetSelectedLook(selectedRow, false);
  SetSelectedRow(std::nullopt, silent);
}

void GridView::QueueRowHover(GuiControl& cell, unsigned row) {
  deferredActions_.push_back([this, row, weak = cell.weak_from_this()] {
    if (const auto hovered = weak.lock()) OnRowHover(*hovered, row);
  });
}

void GridView::OnRowHover(GuiControl& cell, unsigned row) {
  GuiControl* window = cell.GetParent();
  if (!window) return;
  window->SetMouseOver(true);
  for (const auto& sibling : window->GetChildren()) sibling->SetMouseOver(true);
  SetHoverRow(row);
}

void GridView::OnRowPress(unsigned row) {
  SetSelectedLook(selectedRow, false);
  SetSelectedLook(pressedRow_, false);
  pressedRow_ = row;
  SetSelectedLook(pressedRow_, true);
}

// Without toggled selections a click only tells that the row was clicked; the selection goes at the next update.
void GridView::OnRowRelease(unsigned row) {
  const auto resetLater = [this] { deferredActions_.push_back([this] { ResetSelection(false); }); };
  if (!pressedRow_) {
    if (selectedRow == row) resetLater();
    return;
  }
  SetSelectedLook(pressedRow_, false);
  deferredActions_.push_back([this, before = selectedRow] {
    if (before != selectedRow) SetSelectedLook(before, false);
  });
  pressedRow_.reset();
  if (toggleSelections && selectedRow == row) {
    if (!mustHaveSelection) resetLater();
  } else {
    const auto self = weak_from_this().lock();
    SetSelectedRow(row, false);
    if (!toggleSelections) resetLater();
  }
  SetSelectedLook(selectedRow, true);
}

bool GridView::OnLeftButton(int x, int y, bool pressed, bool doubleClick) {
  if (!HitTest(x, y) && !mustHaveSelection) {
    SetSelectedLook(pressedRow_, false);
    pressedRow_.reset();
    ResetSelection(false);
  }
  return Window::OnLeftButton(x, y, pressed, doubleClick);
}

void GridView::SetHoverRow(const RowIndex& row) {
  if (!table) return;
  const RowHandler changed = hoverChanged;
  if (const std::shared_ptr<DataRow> data = GetRow(row)) {
    if (hoverRow_ != row && changed) changed(*row, data);
  } else if (changed) {
    changed(0, nullptr);
  }
  if (hoverRow_ && hoverRow_ != row) ClearHoverLook();
  hoverRow_ = row;
}

void GridView::ClearHoverLook() {
  if (Window* window = GetRowWindow(hoverRow_))
    for (const auto& child : window->GetChildren()) child->SetMouseOver(false);
}
