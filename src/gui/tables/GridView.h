// Shows a table as a header, a row for each data row and a footer, each made of controls that the layout describes.
// With staggered loading only the rows in view are built at once and the others a few a frame.
#pragma once

#include <deque>
#include <map>
#include <set>

#include "data/files/XmlDocument.h"
#include "gui/Window.h"
#include "gui/tables/DataTable.h"

class LayoutManager;

class GridView : public Window {
 public:
  using RowHandler = std::function<void(unsigned index, const std::shared_ptr<DataRow>& row)>;
  using RowIndex = std::optional<unsigned>;

  // The document keeps the element alive.
  GridView(const XmlElement& layoutElement, const XmlDocument& document, LayoutManager* layoutManager);
  ~GridView() override;

  // --- Filling
  void Clear(bool releaseTable, bool clearLayout);
  void LayoutRows();

  // --- Sorting and selection
  void SetSortColumn(unsigned column, std::optional<bool> direction = std::nullopt);
  void SetSelectedRow(const RowIndex& row, bool silent);
  void ResetSelection(bool silent);
  void SetHoverRow(const RowIndex& row);
  void SetSelectionChangedHandler(RowHandler handler) { selectionChanged = std::move(handler); }
  std::shared_ptr<DataRow> GetRow(const RowIndex& row) const;
  std::shared_ptr<DataRow> GetSelectedRow() const { return GetRow(selectedRow); }
  std::shared_ptr<DataRow> GetFirstRow() const { return GetRow(0); }

  // --- Scrolling, in rows
  float GetScrollOffset() const;
  void SetScrollOffset(float value);
  void ScrollToRow(const RowIndex& row) { SetScrollOffset(row ? float(*row) : 0); }  // to the top
  void BringIntoView(unsigned row);                                                  // scrolls no further than it must

  void Update(float seconds) override;
  bool OnLeftButton(int x, int y, bool pressed, bool doubleClick) override;
  bool OnKeyDown(Key key, u32 flags) override;

  std::shared_ptr<DataTable> table;
  float maximumHeight = -1;  // pixels of the content; below 0: no limit
  RowIndex selectedRow;
  RowHandler selectionChanged, hoverChanged, rowCreated;
  std::function<void(unsigned column, bool ascending)> sortChanged;
  std::function<void(GridView*)> layoutDone;
  bool toggleSelections = false, sortable = true, mustHaveSelection = false, staggeredLoading = false;

 private:
  using CellList = std::vector<std::pair<std::size_t, std::shared_ptr<GuiControl>>>;
  using IndexList = std::vector<int>;
  enum class Section { Header, Footer };
  // Header and footer are empty when their rows lie in the content, and scroll with it.
  struct Sections {
    std::shared_ptr<Window> header = std::make_shared<Window>(), content = std::make_shared<Window>(),
                            footer = std::make_shared<Window>();
  };

  std::shared_ptr<GuiControl> CreateCellControl(DataCell* cell, const XmlElement& cellTemplate,
                                                const XmlElement& itemStyle, float& width, float& height,
                                                bool measureOnly);
  std::shared_ptr<Window> BuildSectionRow(Section section, bool measureOnly);
  void BuildRows(bool measureOnly, const IndexList& indices);
  void StyleRowWindow(Window& row, int index, const CellList& cells, bool dataRow, XmlElement style,
                      XmlElement alternative);
  void PlaceCell(Window& row, int index, const std::shared_ptr<GuiControl>& cell, bool dataRow);
  int GetRowCount() const;
  IndexList GetVisibleRowIndices(float offset) const;
  void QueueRemainingRows(const IndexList& built, std::deque<IndexList>& queue);
  void LayoutAgain(std::deque<IndexList>& queue);  // keeps the sizes; rows out of view go into the queue
  IndexList MeasureFirstRows(float offset);
  Sections MakeSections();
  void AddSections(const Sections& sections);
  void SortTable();
  void AdvanceLoading();

  float& ColumnWidth(std::size_t column);
  void GrowColumnWidth(std::size_t column, float width);
  XmlElement FindElement(const std::string& name) const { return layoutElement_.GetChild(name); }
  Window* FindContentWindow() const;
  Window* GetRowWindow(const RowIndex& row) const;
  void SetSelectedLook(const RowIndex& row, bool selected);
  void ClearHoverLook();
  void QueueRowHover(GuiControl& cell, unsigned row);
  void OnRowHover(GuiControl& cell, unsigned row);
  void OnRowPress(unsigned row);
  void OnRowRelease(unsigned row);

  XmlDocument document_;
  XmlElement layoutElement_;
  LayoutManager* layoutManager_;
  std::deque<IndexList> measureQueue_, buildQueue_;
  float uiScale_ = 1;
  std::map<int, std::shared_ptr<Window>> rowWindows_;
  std::set<int> builtRows_;
  float headerHeight_ = 0, rowHeight_ = 0, footerHeight_ = 0;
  std::vector<float> columnWidths_;
  std::optional<unsigned> sortColumn_;
  bool ascending_ = true, layoutDirty_ = false, sizesChanged_ = false;
  std::vector<std::function<void()>> deferredActions_;
  RowIndex pressedRow_, hoverRow_;
};

// The target's enabled, hover and pressed looks follow the source's.
void AttachStateMirror(GuiControl* source, GuiControl* target);
