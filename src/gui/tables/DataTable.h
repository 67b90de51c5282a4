// The tables that lists are filled from. A builder makes columns and rows in one pass and hands the table to a grid; a
// list that changes gets a new table.
//
// Slots of rows and columns grow on demand; one beyond the end is empty.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "foundation/Attributes.h"
#include "foundation/Colour.h"
#include "foundation/Geometry.h"
#include "gui/Placement.h"

class CFontRender;
class GuiControl;
class Window;

struct DataGridViewCellStyle {
  CFontRender* font = nullptr;
  bool labelFlag = false;
  Alignment horizontalAlignment = Alignment::Left, verticalAlignment = Alignment::Top;
  int borderSize = 0;
  Colour background{0, 0, 0, 0}, text{1, 1, 1, 1};
  Colour backgroundHighlighted{0, 0, 0, 0}, textHighlighted{1, 1, 1, 1};
  Colour backgroundPressed{0, 0, 0, 0}, textPressed{1, 1, 1, 1};
  Colour borderColour{0, 0, 0, 0};
  FLOATRECT margins{0, 0, 0, 0};
  int texture = -1;
  IntRect textureRect{};
};

// What a grid sets on the control of that name in its row template, and a function that then gets the control.
struct ControlBinding {
  std::map<std::string, std::string> properties;
  std::function<void(GuiControl*)> handler;
};

class DataCell : public Attributes {
 public:
  explicit DataCell(const std::string& text = {}) : text(text), style(std::make_shared<DataGridViewCellStyle>()) {}

  void SetPointer(std::size_t index, void* pointer);
  void* GetPointer(std::size_t index) const { return index < pointers.size() ? pointers[index] : nullptr; }

  std::string text;             // what sorting compares
  std::vector<void*> pointers;  // callbacks for mouse enter, leave, button and update; 4 the row. Not owned
  std::shared_ptr<DataGridViewCellStyle> style;  // shared by copies
  std::map<std::string, ControlBinding> bindings;
};

class DataColumn : public Attributes {
 public:
  explicit DataColumn(const std::string& name = {}) : name(name) {}

  template <class T>
  void SetValue(std::size_t index, T&& value) {
    if (index >= values.size()) values.resize(index + 1);
    values[index] = Any(std::forward<T>(value));
  }

  std::string name;
  DataCell footer, header;
  std::vector<Any> values;  // 0 the sort predicate, 1 the display formatter
};

class DataRow : public Attributes {
 public:
  DataRow* AddCell(const DataCell& cell);
  void SetPointer(std::size_t index, void* pointer);
  void* GetPointer(std::size_t index) const { return index < pointers.size() ? pointers[index] : nullptr; }
  template <class T>
  void SetValue(std::size_t index, T&& value) {
    if (index >= values.size()) values.resize(index + 1);
    values[index] = Any(std::forward<T>(value));
  }
  template <class T>
  T* GetValue(std::size_t index) {
    return index < values.size() ? values[index].template Get<T>() : nullptr;
  }
  const std::string& GetText(std::size_t column) const;  // empty without such a cell

  std::vector<std::shared_ptr<DataCell>> cells;  // in column order
  std::vector<void*> pointers;                   // 0 the owner of the list. Not owned
  std::vector<Any> values;                       // 0 the id, 1 the link, 2 the group flag
};

class DataRowCollection : public std::vector<std::shared_ptr<DataRow>> {
 public:
  // Root of every sort predicate. The grid writes direction and column before it sorts.
  class BaseSort {
   public:
    virtual ~BaseSort() = default;
    virtual bool operator()(const std::shared_ptr<DataRow>&, const std::shared_ptr<DataRow>&) const { return false; }

    bool ascending = true, disabled = false;
    int column = 0;
  };

  DataRow* AddNew();
};

struct DataTable {
  void AddColumn(const DataColumn& column);
  DataColumn& AddColumn(const std::string& name);  // good until the next one is added

  std::vector<DataColumn> columns;
  DataRowCollection rows;
};

// A predicate as it lies in a column's slot: any class derived from BaseSort, copied whole.
using SortPredicate = std::shared_ptr<DataRowCollection::BaseSort>;
template <class Predicate>
SortPredicate MakeSort(const Predicate& predicate) {
  return std::make_shared<Predicate>(predicate);
}

// Rows whose flag is false come last in both directions; equal rows keep their order.
void SortRows(DataRowCollection& rows, const DataRowCollection::BaseSort& predicate, bool ascending);
bool GetRowFlag(const std::shared_ptr<DataRow>& row);

// By text, byte for byte.
class StandardRowSort : public DataRowCollection::BaseSort {
 public:
  bool operator()(const std::shared_ptr<DataRow>& a, const std::shared_ptr<DataRow>& b) const override;
};

// By the number at the beginning of the text; a text without one counts as 0.
class NumericRowSort : public DataRowCollection::BaseSort {
 public:
  bool operator()(const std::shared_ptr<DataRow>& a, const std::shared_ptr<DataRow>& b) const override;
};

namespace grid_view {
using StandardSort = StandardRowSort;
}
namespace dataGridView {
using StandardSort = StandardRowSort;
}
namespace objectListsView {
using NumericSort = NumericRowSort;
}
namespace gridViewHelpers {
using NumericSort = NumericRowSort;

// For columns that don't sort.
class NullSort : public DataRowCollection::BaseSort {
 public:
  NullSort() { disabled = true; }
};

// A cell whose template label "lblItem" shows the text, formatted when a formatter is given; the value is what sorts.
DataCell MakeItemCell(const std::string& text, const std::function<std::string(const std::string&)>& formatter = {},
                      const std::string& value = {});
DataColumn& AddHeaderColumn(DataTable& table, const std::string& text);
ControlBinding& SetControlHandler(ControlBinding& binding, std::function<void(GuiControl*)> handler);
void IgnoreAttribute(ControlBinding& binding, bool ignore);
// Gives the bound control a coloured hover text.
void ColourText(const std::string& extra, const std::string& text, int number, ControlBinding& binding,
                const std::string& key, float red, float green, float blue, float alpha);
}  // namespace gridViewHelpers

std::string FormatLargeNumberText(const std::string& text);  // as money
std::string FormatNumberText(const std::string& text);
