#include "gui/tables/DataTable.h"

#include <algorithm>
#include <cstdlib>

#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "gui/GuiControl.h"

// --- Records

static void StorePointer(std::vector<void*>& pointers, std::size_t index, void* pointer) {
  if (index >= pointers.size()) pointers.resize(index + 1);
  pointers[index] = pointer;
}

void DataCell::SetPointer(std::size_t index, void* pointer) {
  StorePointer(pointers, index, pointer);
}
void DataRow::SetPointer(std::size_t index, void* pointer) {
  StorePointer(pointers, index, pointer);
}

DataRow* DataRow::AddCell(const DataCell& cell) {
  cells.push_back(std::make_shared<DataCell>(cell));
  return this;
}

const std::string& DataRow::GetText(std::size_t column) const {
  static const std::string none;
  return column < cells.size() && cells[column] ? cells[column]->text : none;
}

DataRow* DataRowCollection::AddNew() {
  push_back(std::make_shared<DataRow>());
  return back().get();
}

void DataTable::AddColumn(const DataColumn& column) {
  columns.push_back(DataColumn(column));
}

DataColumn& DataTable::AddColumn(const std::string& name) {
  return columns.emplace_back(name);
}

// --- Sorting

bool GetRowFlag(const std::shared_ptr<DataRow>& row) {
  if (!row) return false;
  const bool* flag = row->GetValue<bool>(2);
  return !flag || *flag;
}

void SortRows(DataRowCollection& rows, const DataRowCollection::BaseSort& predicate, bool ascending) {
  std::stable_sort(rows.begin(), rows.end(), [&](const auto& a, const auto& b) {
    const bool flagA = GetRowFlag(a), flagB = GetRowFlag(b);
    if (flagA != flagB) return flagA;
    if (!a || !b) return false;
    return ascending ? predicate(a, b) : predicate(b, a);
  });
}

bool StandardRowSort::operator()(const std::shared_ptr<DataRow>& a, const std::shared_ptr<DataRow>& b) const {
  return a->GetText(std::size_t(column)) < b->GetText(std::size_t(column));
}

bool NumericRowSort::operator()(const std::shared_ptr<DataRow>& a, const std::shared_ptr<DataRow>& b) const {
  const auto number = [this](const DataRow& row) {
    return std::strtoll(row.GetText(std::size_t(column)).c_str(), nullptr, 10);
  };
  return number(*a) < number(*b);
}

// --- Helpers of the lists

DataCell gridViewHelpers::MakeItemCell(const std::string& text,
                                       const std::function<std::string(const std::string&)>& formatter,
                                       const std::string& value) {
  DataCell cell(value.empty() ? text : value);
  cell.bindings["lblItem"].properties["text"] = formatter ? formatter(text) : text;
  return cell;
}

DataColumn& gridViewHelpers::AddHeaderColumn(DataTable& table, const std::string& text) {
  DataColumn& column = table.AddColumn(text);
  column.header.text = text;
  column.header.bindings["lblHeader"].properties["text"] = text;
  return column;
}

ControlBinding& gridViewHelpers::SetControlHandler(ControlBinding& binding, std::function<void(GuiControl*)> handler) {
  binding.handler = std::move(handler);
  return binding;
}

void gridViewHelpers::IgnoreAttribute(ControlBinding& binding, bool ignore) {
  binding.properties["ignore"] = BoolToString(ignore);
}

void gridViewHelpers::ColourText(const std::string& extra, const std::string& text, int number, ControlBinding& binding,
                                 const std::string& key, float red, float green, float blue, float alpha) {
  std::string tooltip = FormatString("{font colour='%1%'}%2%{font colour='default'}",
                                     ToHexString(ColourToArgb(red, green, blue, alpha)), text);
  if (!extra.empty()) tooltip += "``" + extra;
  binding.handler = [tooltip, name = key + ToString(number)](GuiControl* control) {
    control->SetTooltip(tooltip, name, 350.0f, 0.1f, 0.25f);
  };
}

std::string FormatLargeNumberText(const std::string& text) {
  return quorvex_helpers::FormatNumber(11, std::strtod(text.c_str(), nullptr));
}

std::string FormatNumberText(const std::string& text) {
  return quorvex_helpers::FormatNumber(1, std::strtod(text.c_str(), nullptr));
}
