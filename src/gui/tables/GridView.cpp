#include "gui/tables/GridView.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "gui/GuiContext.h"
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

// --- Loading and layout

int GridView::GetRowCount() const {
  return table ? int(table->rows.size()) : 0;
}

GridView::IndexList GridView::GetVisibleRowIndices(float offset) const {
  IndexList indices;
  const int rowCount = GetRowCount();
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

void GridView::QueueRemainingRows(const IndexList& built, std::deque<IndexList>& queue) {
  if (built.empty()) return;
  const auto [first, last] = std::minmax_element(built.begin(), built.end());
  IndexList batch;
  for (int k = 0; *first - k >= 0 || *last + k < GetRowCount(); ++k) {
    if (*first - k >= 0) batch.push_back(*first - k);
    if (*last + k != *first - k && *last + k < GetRowCount()) batch.push_back(*last + k);
    if (batch.size() < 5) continue;
    queue.push_back(std::move(batch));
    batch.clear();
  }
  if (!batch.empty()) queue.push_back(std::move(batch));
}

void GridView::LayoutRows() {
  columnWidths_.clear();
  rowHeight_ = 0;
  LayoutAgain(measureQueue_);
}

void GridView::LayoutAgain(std::deque<IndexList>& queue) {
  SortTable();
  const float offset = GetScrollOffset();
  const std::vector<float> widths = columnWidths_;
  const float height = rowHeight_;
  Clear(false, true);
  columnWidths_ = widths;
  rowHeight_ = height;
  uiScale_ = GetUiScale();

  const IndexList first = MeasureFirstRows(offset);
  const Sections sections = MakeSections();
  BuildRows(false, first);
  if (staggeredLoading) QueueRemainingRows(first, queue);
  sizesChanged_ = layoutDirty_ = false;
  AddSections(sections);
  SetScrollOffset(offset);
  if (const auto done = layoutDone) done(this);
}

// The rows that are built at once. A cell gets its column's width, so that all are measured before one is built.
GridView::IndexList GridView::MeasureFirstRows(float offset) {
  BuildSectionRow(Section::Header, true);
  BuildSectionRow(Section::Footer, true);
  IndexList rows;
  if (staggeredLoading) {
    if (rowHeight_ <= 0) BuildRows(true, GetVisibleRowIndices(offset));  // their height tells how many are in view
    rows = GetVisibleRowIndices(offset);
  } else {
    for (int i = 0; i < GetRowCount(); ++i) rows.push_back(i);
  }
  BuildRows(true, rows);
  return rows;
}

// The data rows are still empty, but have their places, so that the content has its whole height from the start.
GridView::Sections GridView::MakeSections() {
  Sections made;
  made.content->SetName("__ContentWindow");
  const auto getHost = [&](const char* floats, Window& own) -> Window& {
    return GetBoolAttribute(layoutElement_, floats).value_or(false) ? own : *made.content;
  };
  AppendChildBelow(getHost("floatingHeader", *made.header), BuildSectionRow(Section::Header, false), 0, 0);
  const float width = std::accumulate(columnWidths_.begin(), columnWidths_.end(), 0.0f);
  for (int i = 0; i < GetRowCount(); ++i) {
    const auto row = std::make_shared<Window>();
    row->SetWidthAndUpdate(width, false);
    row->SetHeightAndUpdate(rowHeight_, false);
    rowWindows_[i] = row;
    AppendChildBelow(*made.content, row, 0, 0);
  }
  AppendChildBelow(getHost("floatingFooter", *made.footer), BuildSectionRow(Section::Footer, false), 0, 0);
  return made;
}

void GridView::AddSections(const Sections& sections) {
  for (const auto& section : {sections.header, sections.content, sections.footer}) {
    const FLOATRECT bounds = section->GetContentBounds();
    section->SetWidth(bounds.right);
    section->SetHeight(bounds.bottom);
    section->SetClipExempt(true);
    AddChild(section);
  }
  Window &header = *sections.header, &content = *sections.content, &footer = *sections.footer;
  if (maximumHeight > FloatEpsilon && content.GetHeight() > maximumHeight) content.SetHeight(maximumHeight);
  content.SetPosition(0, header.GetHeight());
  footer.SetPosition(0, header.GetHeight() + content.GetHeight());
  if (content.GetContentBounds().bottom > content.GetHeight() + 0.5f) {
    content.SetOverflow(Overflow::Auto);
    const auto bar = content.EnableVerticalScrolling(ThemeRegistry::Instance().GetTheme(0), rowHeight_);
    bar->SetWidth(10 * uiScale_);
    bar->SetHeight(content.GetHeight());
    content.SetWidth(content.GetWidth() + bar->GetWidth());
  }
  SetWidth(std::max(content.GetWidth(), header.GetWidth()));
  SetHeight(content.GetHeight() + header.GetHeight() + footer.GetHeight());
}

void GridView::AdvanceLoading() {
  const auto selected = selectedRow;
  const IndexList visible = GetVisibleRowIndices(GetScrollOffset());
  const auto relayout = [this] { LayoutAgain(measureQueue_.empty() ? buildQueue_ : measureQueue_); };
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
    LayoutAgain(measureQueue_);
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
  const bool covered = guiContext.isBehindDialogue && guiContext.isBehindDialogue(*this);
  if (covered || !rows || !rows->HitTest(cursorX, cursorY)) SetHoverRow(std::nullopt);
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

void GridView::BringIntoView(unsigned row) {
  const Window *content = FindContentWindow(), *window = GetRowWindow(row);
  const float step = content ? content->GetVerticalScrollFactor() : 0;
  if (!window || step <= 0) return;
  const float top = window->GetPosition().y, bottom = top + window->GetHeight();
  const float highest = std::floor(top / step), lowest = std::ceil((bottom - content->GetHeight()) / step);
  SetScrollOffset(std::clamp(GetScrollOffset(), std::min(lowest, highest), highest));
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
