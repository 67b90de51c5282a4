#include "gui/tables/GridView.h"

#include <algorithm>
#include <cmath>

#include "foundation/Numbers.h"
#include "foundation/Screen.h"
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
