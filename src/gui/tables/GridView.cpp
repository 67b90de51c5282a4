#include "gui/tables/GridView.h"

#include <tinyxml.h>

#include <algorithm>
#include <cmath>

#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/Handlers.h"
#include "gui/controls/ScrollBar.h"
#include "gui/layouts/LayoutManager.h"
#include "gui/layouts/ThemeRegistry.h"

GridView::GridView(const XmlElement& layoutElement, const XmlDocument& document, LayoutManager* layoutManager)
    : document_(document), layoutElement_(layoutElement), layoutManager_(layoutManager) {}

GridView::~GridView() {
  Clear(true, true);
}

void GridView::Clear(bool releaseTable, bool clearLayout) {
  // The rows may outlive the windows that they name.
  if ((clearLayout || releaseTable) && table) {
    for (const auto& row : table->rows) {
      row->Erase("__ROW_SELECTED__");
      row->Erase("__ROW_WINDOW__");
    }
  }
  if (releaseTable) table.reset();
  deferredActions_.clear();
  if (clearLayout) {
    rowHeight_ = headerHeight_ = footerHeight_ = 0;
    columnWidths_.clear();
    RemoveAllChildren();
    rowWindows_.clear();
    builtRows_.clear();
    buildQueue_.clear();
    measureQueue_.clear();
  }
  ResetSelection(false);
}

// --- Cells

float& GridView::ColumnWidth(std::size_t column) {
  if (column >= columnWidths_.size()) columnWidths_.resize(column + 1, 0.0f);
  return columnWidths_[column];
}

void GridView::GrowColumnWidth(std::size_t column, float width) {
  float& stored = ColumnWidth(column);
  if (!(width > stored + 0.01f)) return;
  stored = width;
  sizesChanged_ = true;
}

// The element that a binding's path names: the last name, below elements with the names before it.
static XmlElement FindBoundElement(XmlElement root, const std::vector<std::string>& path) {
  const auto isNamed = [](XmlElement element, const std::string& name) {
    return GetStringAttribute(element, "name").value_or("") == name;
  };
  return root.FindChild(
      "",
      [&](XmlElement& element) {
        if (!isNamed(element, path.back())) return false;
        XmlElement above = element;
        for (std::size_t i = path.size() - 1; i-- > 0;) {
          above = above.FindAncestor([&](XmlElement& ancestor) { return isNamed(ancestor, path[i]); });
          if (!above) return false;
        }
        return true;
      },
      true);
}

static std::unique_ptr<TiXmlNode> CloneTemplateWithBindings(const DataCell* cell, const XmlElement& cellTemplate) {
  std::unique_ptr<TiXmlNode> copy(cellTemplate.Get()->Clone());
  if (!cell) return copy;
  const XmlElement clone(copy->ToElement());
  for (const auto& [path, binding] : cell->bindings) {
    const std::vector<std::string> names = Split(path, '/');
    XmlElement target = names.empty() ? XmlElement() : FindBoundElement(clone, names);
    if (!target) continue;
    for (const auto& [name, value] : binding.properties) target.SetAttribute(name, value);
  }
  return copy;
}

static void ApplyBindingHandlers(const DataCell& cell, GuiControl* control) {
  const auto bindings = cell.bindings;
  for (const auto& [path, binding] : bindings) {
    if (!binding.handler) continue;
    GuiControl* target = control;
    for (const std::string& name : Split(path, '/')) target = target ? target->FindChild(name) : nullptr;
    if (target) binding.handler(target);
  }
}

std::shared_ptr<GuiControl> GridView::CreateCellControl(DataCell* cell, const XmlElement& cellTemplate,
                                                        const XmlElement& itemStyle, float& width, float& height,
                                                        bool measureOnly) {
  if (!cellTemplate) return nullptr;
  const std::unique_ptr<TiXmlNode> copy = CloneTemplateWithBindings(cell, cellTemplate);
  XmlElement clone(copy->ToElement());
  clone.CopyAttributes(itemStyle, false);
  if (!measureOnly) {
    clone.Get()->SetDoubleAttribute("height", height / uiScale_);
    clone.Get()->SetDoubleAttribute("width", width / uiScale_);
  }
  const std::shared_ptr<GuiControl> control = layoutManager_->CreateControl(clone, layoutElement_, nullptr);
  if (!control) return nullptr;
  if (cell) ApplyBindingHandlers(*cell, control.get());
  height = std::max(height, control->GetHeight());
  width = std::max(width, control->GetWidth());
  return control;
}

// --- Header and footer

static std::vector<XmlElement> GetColumns(XmlElement layout) {
  std::vector<XmlElement> columns;
  layout.ForEachChild("Column", [&](XmlElement& column) { columns.push_back(column); });
  return columns;
}

std::shared_ptr<Window> GridView::BuildSectionRow(Section section, bool measureOnly) {
  const bool isHeader = section == Section::Header;
  float& sectionHeight = isHeader ? headerHeight_ : footerHeight_;
  XmlElement itemStyle = FindElement(isHeader ? "HeaderRowItemStyle" : "FooterRowItemStyle");
  if (!itemStyle) itemStyle = FindElement("RowStyle");
  CellList cells;
  const std::vector<XmlElement> columns = GetColumns(layoutElement_);
  for (std::size_t k = 0; k < columns.size(); ++k) {
    const XmlElement source = columns[k].GetChild(isHeader ? "Header" : "Footer");
    if (!source) continue;
    const std::unique_ptr<TiXmlNode> copy(source.Get()->Clone());
    const XmlElement cellTemplate(copy->ToElement());
    if (isHeader && sortColumn_ == k)
      if (const XmlElement indicator = FindElement(ascending_ ? "AscendSortIndicator" : "DescendSortIndicator"))
        XmlElement::CopyChildren(cellTemplate, indicator);
    DataCell* cell = nullptr;
    if (table && k < table->columns.size()) cell = isHeader ? &table->columns[k].header : &table->columns[k].footer;
    float width = ColumnWidth(k);
    const auto control = CreateCellControl(cell, cellTemplate, itemStyle, width, sectionHeight, measureOnly);
    GrowColumnWidth(k, width);
    if (!measureOnly && control) cells.emplace_back(k, control);
  }
  if (measureOnly) return nullptr;

  const auto row = std::make_shared<Window>();
  StyleRowWindow(*row, 0, cells, false, FindElement(isHeader ? "HeaderRowStyle" : "FooterRowStyle"), {});
  row->SetHeight(sectionHeight);
  if (!isHeader) return row;
  for (const auto& [column, cell] : cells) {
    const GenericClickCallback sort({}, {}, [this, k = unsigned(column)](GuiControl*, MouseEvent*) {
      SetSortColumn(k);
      return true;
    });
    cell->SetMouseButtonCallback(cell->KeepCallback("__sort_click_handler__", sort));
    for (const auto& child : cell->GetChildren())
      VisitControlTree(child.get(), [source = cell.get()](GuiControl* control) {
        AttachStateMirror(source, control);
        return true;
      });
  }
  return row;
}

// --- Rows

void GridView::BuildRows(bool measureOnly, const IndexList& indices) {
  const XmlElement style = FindElement("RowStyle"), alternative = FindElement("AlternativeRowStyle");
  const XmlElement itemStyle = FindElement("RowItemStyle");
  XmlElement alternativeItem = FindElement("AlternativeRowItemStyle");
  if (!alternativeItem) alternativeItem = itemStyle;
  const int rowCount = table ? int(table->rows.size()) : 0;

  std::map<int, CellList> rows;
  for (const int r : indices)
    if (r >= 0 && r < rowCount && !builtRows_.contains(r)) rows[r];
  const std::vector<XmlElement> columns = GetColumns(layoutElement_);
  for (std::size_t k = 0; k < columns.size(); ++k) {
    const XmlElement cellTemplate = columns[k].GetChild("ItemTemplate");
    if (!cellTemplate) continue;
    for (auto& [r, cells] : rows) {
      DataRow& data = *table->rows[std::size_t(r)];
      DataCell* cell = k < data.cells.size() ? data.cells[k].get() : nullptr;
      float width = ColumnWidth(k), height = rowHeight_;
      const auto control =
          CreateCellControl(cell, cellTemplate, r % 2 ? alternativeItem : itemStyle, width, height, measureOnly);
      GrowColumnWidth(k, width);
      if (height > rowHeight_ + 0.01f) {
        rowHeight_ = height;
        sizesChanged_ = true;
      }
      if (!measureOnly && control) cells.emplace_back(k, control);
    }
  }
  if (measureOnly) return;
  for (const auto& [r, cells] : rows) {
    builtRows_.insert(r);  // also without cells, or it would be tried again for ever
    const auto window = rowWindows_.find(r);
    if (window == rowWindows_.end() || cells.empty()) continue;
    const std::shared_ptr<DataRow> data = table->rows[std::size_t(r)];
    StyleRowWindow(*window->second, r, cells, true, style, alternative);
    data->Set("__ROW_WINDOW__", static_cast<Window*>(window->second.get()));
    if (const RowHandler created = rowCreated) created(unsigned(r), data);
  }
}

void GridView::StyleRowWindow(Window& row, int index, const CellList& cells, bool dataRow, XmlElement style,
                              XmlElement alternative) {
  if (style) layoutManager_->ApplyCommonAttributes(row, alternative && index % 2 ? alternative : style);
  row.SetName("Row" + ToString(index));
  row.SetOverflow(Overflow::Visible);
  float x = 0;
  for (const auto& [column, cell] : cells) {
    PlaceCell(row, index, cell, dataRow);
    cell->SetPosition(x, 0);
    x += ColumnWidth(column);
    row.SetWidth(x);
  }
  row.SetHeight(rowHeight_);
}

void GridView::PlaceCell(Window& row, int index, const std::shared_ptr<GuiControl>& cell, bool dataRow) {
  if (dataRow) {
    const auto r = unsigned(index);
    SetHover(cell.get(), [this, r](GuiControl* control) { QueueRowHover(*control, r); });
    const GenericClickCallback click(
        [this, r](GuiControl*, MouseEvent*) {
          OnRowPress(r);
          return true;
        },
        [this, r](GuiControl*, MouseEvent*) {
          OnRowRelease(r);
          return true;
        });
    cell->SetMouseButtonCallback(cell->KeepCallback("__CLICK_CB__", click));
  }
  row.AddChild(cell);
  for (const auto& child : cell->GetChildren())
    VisitControlTree(child.get(), [source = cell.get()](GuiControl* control) {
      const bool* follows = control->GetAttributes().Get<bool>("__ROW_SELECTED__");
      if (follows && *follows) AttachStateMirror(source, control);
      return true;
    });
}

void AttachStateMirror(GuiControl* source, GuiControl* target) {
  SetUpdate(target, [weak = source->weak_from_this()](GuiControl* control) {
    const auto from = weak.lock();
    if (!from) return;
    if (control->IsEnabled() != from->IsEnabled()) control->SetEnabled(from->IsEnabled());
    if (control->IsMouseOver() != from->IsMouseOver()) control->SetMouseOver(from->IsMouseOver());
    if (control->IsMouseDown() != from->IsMouseDown()) {
      control->SetMouseDown(from->IsMouseDown());
      control->SetPressed(from->IsMouseDown());
    }
  });
}

// --- The whole

GridView::IndexList GridView::GetVisibleRowIndices(float offset) const {
  IndexList indices;
  const int rowCount = table ? int(table->rows.size()) : 0;
  if (rowCount == 0) return indices;
  const float pitch = rowHeight_ > 0 ? rowHeight_ : 15 * uiScale_;
  const int visible = RoundNearestInt(std::ceil(maximumHeight / pitch));
  const int wanted = visible + 2;
  const int centre = std::clamp(RoundNearestInt(offset) + visible / 2, 0, rowCount - 1);
  for (int d = 0; int(indices.size()) < wanted; ++d) {
    const std::size_t before = indices.size();
    if (centre - d >= 0) indices.push_back(centre - d);
    if (d > 0 && centre + d < rowCount && int(indices.size()) < wanted) indices.push_back(centre + d);
    if (indices.size() == before) break;
  }
  return indices;
}

void GridView::QueueRemainingRows(int first, int last, std::deque<IndexList>& queue) {
  const int rowCount = table ? int(table->rows.size()) : 0;
  IndexList batch;
  for (int k = 0; first - k >= 0 || last + k < rowCount; ++k) {
    if (first - k >= 0) batch.push_back(first - k);
    if (last + k != first - k && last + k < rowCount) batch.push_back(last + k);
    if (batch.size() < 5) continue;
    queue.push_back(std::move(batch));
    batch.clear();
  }
  if (!batch.empty()) queue.push_back(std::move(batch));
}

void GridView::MeasureAll(const IndexList& indices) {
  BuildSectionRow(Section::Header, true);
  BuildSectionRow(Section::Footer, true);
  BuildRows(true, indices);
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

void GridView::LayoutRows(const std::optional<std::vector<float>>& widths, bool toBuildQueue,
                          const std::optional<float>& height) {
  const auto keepWidths = widths;  // may be our own, which Clear empties
  const auto keepHeight = height;
  SortTable();
  const float offset = GetScrollOffset();
  uiScale_ = GetUiScale();
  Clear(false, true);
  if (keepWidths) columnWidths_ = *keepWidths;
  if (keepHeight) rowHeight_ = *keepHeight;
  // Known sizes spare the rows the measuring; header and footer have heights of their own.
  MeasureAll(keepWidths && keepHeight ? IndexList() : GetVisibleRowIndices(offset));
  // A cell gets its column's width, so every row is measured before it is built.
  const int rowCount = table ? int(table->rows.size()) : 0;
  IndexList now = GetVisibleRowIndices(offset);
  if (!staggeredLoading) {
    now.clear();
    for (int i = 0; i < rowCount; ++i) now.push_back(i);
  }
  BuildRows(true, now);

  const auto header = std::make_shared<Window>(), content = std::make_shared<Window>(),
             footer = std::make_shared<Window>();
  content->SetName("__ContentWindow");
  const bool floatingHeader = GetBoolAttribute(layoutElement_, "floatingHeader").value_or(false);
  const bool floatingFooter = GetBoolAttribute(layoutElement_, "floatingFooter").value_or(false);

  float y = 0;
  const auto headerRow = BuildSectionRow(Section::Header, false);
  headerRow->SetName("HeaderRow");
  (floatingHeader ? header : content)->AddChild(headerRow);
  if (!floatingHeader) y = headerRow->GetHeight();

  float wholeWidth = 0;
  for (const float width : columnWidths_) wholeWidth += width;
  for (int i = 0; i < rowCount; ++i) {
    const auto row = std::make_shared<Window>();
    row->SetWidthAndUpdate(wholeWidth, false);
    row->SetHeightAndUpdate(rowHeight_, false);
    row->SetPosition(0, y);
    rowWindows_[i] = row;
    y += row->GetHeight();
    content->AddChild(row);
  }
  const auto footerRow = BuildSectionRow(Section::Footer, false);
  footerRow->SetName("FooterRow");
  if (!floatingFooter) footerRow->SetPosition(0, y);
  (floatingFooter ? footer : content)->AddChild(footerRow);

  BuildRows(false, now);
  const auto [first, last] = std::minmax_element(now.begin(), now.end());
  if (staggeredLoading && !now.empty()) QueueRemainingRows(*first, *last, toBuildQueue ? buildQueue_ : measureQueue_);
  sizesChanged_ = layoutDirty_ = false;

  for (const auto& section : {header, content, footer}) {
    const FLOATRECT bounds = section->GetContentBounds();
    section->SetWidth(bounds.right);
    section->SetHeight(bounds.bottom);
    section->SetClipExempt(true);
    AddChild(section);
  }
  FitSections(*header, *content, *footer, floatingHeader, floatingFooter, offset);
  if (const auto done = layoutDone) done(this);
}

void GridView::FitSections(Window& header, Window& content, Window& footer, bool floatingHeader, bool floatingFooter,
                           float offset) {
  if (maximumHeight > FloatEpsilon && content.GetHeight() > maximumHeight) content.SetHeight(maximumHeight);
  if (floatingHeader) content.SetPosition(0, header.GetPosition().y + header.GetHeight());
  if (floatingFooter) footer.SetPosition(0, content.GetPosition().y + content.GetHeight());
  if (content.GetContentBounds().bottom > content.GetHeight() + 0.5f) {
    content.SetOverflow(Overflow::Auto);
    const auto bar = content.EnableVerticalScrolling(ThemeRegistry::Instance().GetTheme(0), rowHeight_);
    bar->SetWidth(10 * uiScale_);
    bar->SetHeight(content.GetHeight());
    content.SetWidth(content.GetWidth() + bar->GetWidth());
  }
  SetWidth(std::max(content.GetWidth(), header.GetWidth()));
  SetHeight(content.GetHeight() + header.GetHeight() + footer.GetHeight());
  if (const auto bar = content.GetVerticalScrollBar()) bar->SetValue(offset, false, true);
}

void GridView::AdvanceLoading() {
  const auto selected = selectedRow;
  const IndexList visible = GetVisibleRowIndices(GetScrollOffset());
  const auto relayout = [this] { LayoutRows(columnWidths_, measureQueue_.empty(), rowHeight_); };
  if (std::any_of(visible.begin(), visible.end(), [this](int r) { return !builtRows_.contains(r); })) {
    BuildRows(true, visible);
    if (!sizesChanged_) BuildRows(false, visible);
    if (sizesChanged_) relayout();
  } else if (!measureQueue_.empty()) {
    const IndexList batch = std::move(measureQueue_.front());
    measureQueue_.pop_front();
    BuildRows(true, batch);
    buildQueue_.push_back(batch);
  } else if (sizesChanged_) {
    relayout();
  } else if (!buildQueue_.empty()) {
    const IndexList batch = std::move(buildQueue_.front());
    buildQueue_.pop_front();
    BuildRows(false, batch);
  }
  selectedRow = selected;
}

void GridView::Update(float seconds) {
  if (!IsVisible()) return;
  const auto self = weak_from_this().lock();
  if (layoutDirty_) {
    LayoutRows(columnWidths_, false, rowHeight_);
    layoutDirty_ = false;
  } else if (!rowWindows_.empty()) {
    AdvanceLoading();
  }
  if (table) {
    if (mustHaveSelection && !selectedRow && !table->rows.empty()) selectedRow = 0;
    // Taken out first: an action may rebuild the grid and queue others.
    std::vector<std::function<void()>> actions;
    actions.swap(deferredActions_);
    for (const auto& action : actions) action();
    SetSelectedLook(pressedRow_, true);
    SetSelectedLook(selectedRow, true);
  }
  const Window* rows = FindContentWindow();
  if (!rows || !rows->HitTest(cursorX, cursorY)) SetHoverRow(std::nullopt);
  Window::Update(seconds);
}

// --- Scrolling

Window* GridView::FindContentWindow() const {
  return dynamic_cast<Window*>(FindChild("__ContentWindow"));
}

float GridView::GetScrollOffset() const {
  const Window* content = FindContentWindow();
  const auto bar = content ? content->GetVerticalScrollBar() : nullptr;
  return bar ? bar->GetValue() : 0;
}

void GridView::SetScrollOffset(float value) {
  const Window* content = FindContentWindow();
  if (const auto bar = content ? content->GetVerticalScrollBar() : nullptr) bar->SetValue(value, false, true);
}

bool GridView::OnKeyDown(Key key, u32) {
  const Window* content = FindContentWindow();
  const auto bar = content ? content->GetVerticalScrollBar() : nullptr;
  if (!bar || !TakesInput()) return false;
  const auto page = float(bar->GetPageSize());
  switch (key) {
    case Key::PageUp:
      SetScrollOffset(bar->GetValue() - page);
      return true;
    case Key::PageDown:
      SetScrollOffset(bar->GetValue() + page);
      return true;
    case Key::End:
      SetScrollOffset(bar->GetMaximum());
      return true;
    case Key::Home:
      SetScrollOffset(0);
      return true;
    default:
      return false;
  }
}

// --- Sorting, selection and hover

void GridView::SetSortColumn(unsigned column, std::optional<bool> direction) {
  if (!sortable) return;
  ascending_ = direction ? *direction : sortColumn_ == column ? !ascending_ : true;
  sortColumn_ = column;
  layoutDirty_ = true;
  if (const auto changed = sortChanged) changed(column, ascending_);
}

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
