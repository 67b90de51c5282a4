// Makes the cells of a grid, its rows, header and footer from what the layout and the table say.
#include <tinyxml.h>

#include <algorithm>

#include "foundation/Text.h"
#include "gui/Handlers.h"
#include "gui/layouts/LayoutManager.h"
#include "gui/tables/GridView.h"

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
  row->SetName(isHeader ? "HeaderRow" : "FooterRow");
  row->SetHeight(sectionHeight);
  if (!isHeader) return row;
  for (const auto& [column, cell] : cells) {
    const GenericClickCallback::Handler sort = [this, k = unsigned(column)](GuiControl*, MouseEvent*) {
      SetSortColumn(k);
      return true;
    };
    cell->SetMouseButtonCallback(GenericClickCallback({}, {}, sort));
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

  std::map<int, CellList> rows;
  for (const int r : indices)
    if (r >= 0 && r < GetRowCount() && !builtRows_.contains(r)) rows[r];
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
    cell->SetMouseButtonCallback(click);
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
