#include "gui/tables/DataGridView.h"

#include <algorithm>
#include <cmath>

#include "gui/ControlColour.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "gui/controls/ScrollBar.h"
#include "gui/layouts/ThemeRegistry.h"

namespace {

// Shared by all headers: user value 0 is the view, 1 the column.
class HeaderClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* control, u32) override {
    if (button != MouseButton::Left || !control->HitTest(x, y)) return false;
    if (pressed || doubleClick || !control->IsMouseDown()) return true;
    auto* view = reinterpret_cast<DataGridView*>(control->GetUserValue(0));
    view->SetSortColumn(int(control->GetUserValue(1)));
    if (auto* items = dynamic_cast<Window*>(view->window->FindChild("ItemWindow"))) items->SetVerticalScrollOffset(0);
    return true;
  }
};

CFontRender* StyleFont(const DataGridViewCellStyle& style) {
  return style.font ? style.font : guiContext.GetFont(9);
}

std::shared_ptr<Label> MakeCellLabel(const std::string& text, const DataGridViewCellStyle& style, float x, float width,
                                     float height) {
  const auto label =
      std::make_shared<Label>(text, StyleFont(style), ToControlColour(style.text), false, style.labelFlag);
  label->SetHoverColour(ToControlColour(style.textHighlighted));
  label->SetClickColour(ToControlColour(style.textPressed));
  label->SetHAlign(style.horizontalAlignment);
  label->SetVAlign(style.verticalAlignment);
  label->SetMargins(style.margins);
  label->SetBackgroundColour(ToControlColour(style.background));
  label->SetBackgroundHoverColour(ToControlColour(style.backgroundHighlighted));
  label->SetBackgroundClickColour(ToControlColour(style.backgroundPressed));
  label->SetBackgroundOpacity(style.background.a * 100);
  label->SetBackgroundHoverOpacity(style.backgroundHighlighted.a * 100);
  label->SetBackgroundClickOpacity(style.backgroundPressed.a * 100);
  label->SetBorderSize(style.borderSize);
  label->SetBorderColour(ToControlColour(style.borderColour));
  label->SetBorderOpacity(style.borderColour.a * 100);
  if (style.texture > 0)
    SetControlBackgroundImage(*label, style.texture, style.textureRect, style.textureRect, nullptr, nullptr, true);
  label->SetPosition(x, 0);
  label->SetWidth(width);
  label->SetHeight(height);
  return label;
}

}  // namespace

DataGridView::DataGridView() : window(std::make_shared<Window>()) {}

std::shared_ptr<DataGridViewCellStyle> DataGridView::GetCellStyle(std::size_t row, std::size_t column) const {
  if (!table || row >= table->rows.size() || column >= table->rows[row]->cells.size()) return nullptr;
  return table->rows[row]->cells[column]->style;
}

std::shared_ptr<DataGridViewCellStyle>& DataGridView::GetHeaderStyle(std::size_t column) {
  const std::size_t count = std::max(column + 1, table ? table->columns.size() : 0);
  while (headerStyles.size() < count) headerStyles.push_back(std::make_shared<DataGridViewCellStyle>());
  return headerStyles[column];
}

void DataGridView::SetTable(const std::shared_ptr<DataTable>& newTable) {
  if (table == newTable) return;
  table = newTable;
  dirty = true;
}

void DataGridView::SetSortColumn(int column) {
  ascending = column == sortColumn && !ascending;
  sortColumn = column;
  dirty = true;
}

void DataGridView::SortTable() {
  if (sortColumn < 0 || std::size_t(sortColumn) >= table->columns.size()) return;
  std::vector<Any>& values = table->columns[std::size_t(sortColumn)].values;
  const SortPredicate* own = values.empty() ? nullptr : values[0].Get<SortPredicate>();
  static const SortPredicate standard = std::make_shared<StandardRowSort>();
  const SortPredicate predicate = own && *own ? *own : standard;
  predicate->ascending = ascending;
  predicate->column = sortColumn;
  SortRows(table->rows, *predicate, ascending);
}

std::string DataGridView::GetShownText(std::size_t row, std::size_t column) const {
  const std::string& text = table->rows[row]->GetText(column);
  std::vector<Any>& values = table->columns[column].values;
  const auto* formatter = values.size() > 1 ? values[1].Get<std::function<std::string(const std::string&)>>() : nullptr;
  return formatter && *formatter ? (*formatter)(text) : text;
}

std::vector<float> DataGridView::MeasureColumns(float& rowHeight) {
  std::vector<float> widths(table->columns.size());
  const auto measure = [&](std::size_t column, const std::string& text, const DataGridViewCellStyle& style) {
    CFontRender* font = StyleFont(style);
    widths[column] = std::max(widths[column], MeasureWidth(font, text) + style.margins.left + style.margins.right);
    rowHeight = std::max(rowHeight, GetLineHeight(font) + style.margins.top + style.margins.bottom + 4 * GetUiScale());
  };
  for (std::size_t c = 0; c < widths.size(); ++c) {
    measure(c, table->columns[c].name, *GetHeaderStyle(c));
    for (std::size_t r = 0; r < table->rows.size(); ++r)
      if (const auto style = GetCellStyle(r, c)) measure(c, GetShownText(r, c), *style);
  }
  // Whole pixels, or seams show between the cells of a lit row.
  for (float& width : widths) width = std::ceil(width);
  rowHeight = std::ceil(rowHeight);
  return widths;
}

std::shared_ptr<Window> DataGridView::BuildHeader(const std::vector<float>& widths, float rowHeight) {
  static HeaderClickCallback headerClick;
  const auto header = std::make_shared<Window>();
  header->SetName("HeaderWindow");
  float x = 0;
  for (std::size_t c = 0; c < widths.size(); ++c) {
    const auto label = MakeCellLabel(table->columns[c].name, *GetHeaderStyle(c), x, widths[c], rowHeight);
    label->SetUserValue(reinterpret_cast<std::uintptr_t>(this), 0);
    label->SetUserValue(c, 1);
    label->SetMouseButtonCallback(&headerClick);
    header->AddChild(label);
    x += widths[c];
  }
  header->FitToContent(true, 0, 0, 0, 0);
  return header;
}

std::shared_ptr<Window> DataGridView::BuildItems(const std::vector<float>& widths, float rowHeight) {
  const auto items = std::make_shared<Window>();
  items->SetName("ItemWindow");
  for (std::size_t r = 0; r < table->rows.size(); ++r) {
    float x = 0;
    for (std::size_t c = 0; c < widths.size(); ++c) {
      if (c < table->rows[r]->cells.size()) {
        DataCell& cell = *table->rows[r]->cells[c];
        const auto label = MakeCellLabel(GetShownText(r, c), *cell.style, x, widths[c], rowHeight);
        label->SetName("Item");
        label->SetPosition(x, float(r) * rowHeight);
        label->SetUserValue(reinterpret_cast<std::uintptr_t>(&cell), 0);
        label->SetMouseEnterCallback(static_cast<GuiControlCallback*>(cell.GetPointer(0)));
        label->SetMouseLeaveCallback(static_cast<GuiControlCallback*>(cell.GetPointer(1)));
        label->SetMouseButtonCallback(static_cast<GuiControlCallback*>(cell.GetPointer(2)));
        label->SetUpdateCallback(static_cast<GuiControlCallback*>(cell.GetPointer(3)));
        items->AddChild(label);
      }
      x += widths[c];
    }
  }
  items->FitToContent(true, 0, 0, 0, 0);
  return items;
}

void DataGridView::Build(GuiControl& parent, bool scrollable) {
  const auto* before = dynamic_cast<Window*>(window->FindChild("ItemWindow"));
  const float offset = before && !dirty ? before->GetVerticalScrollOffset() : 0;
  dirty = false;
  window->RemoveAllChildren();
  if (!table) return;
  SortTable();
  float rowHeight = 0;
  const std::vector<float> widths = MeasureColumns(rowHeight);
  const auto inner = std::make_shared<Window>();
  inner->SetName("InnerWindow");
  const auto header = BuildHeader(widths, rowHeight), items = BuildItems(widths, rowHeight);
  items->SetPosition(0, header->GetHeight());
  items->SetVerticalScrollFactor(rowHeight);
  const float limit = 0.6f * float(backBufferHeight);
  if (items->GetHeight() > limit) {
    items->SetHeight(limit);
    if (scrollable) {
      const auto bar = items->EnableVerticalScrolling(ThemeRegistry::Instance().GetTheme(0), rowHeight);
      items->SetWidth(items->GetWidth() + bar->GetWidth());
    }
  }
  items->SetVerticalScrollOffset(offset);
  inner->AddChild(header);
  inner->AddChild(items);
  inner->FitToContent(true, 0, 0, 0, 0);
  window->AddChild(inner);
  window->FitToContent(true, 0, 0, 0, 0);
  if (window->GetParent() != &parent) parent.AddChild(window);
}
