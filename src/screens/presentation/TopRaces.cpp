// The rankings of the races, which the news show.
#include <algorithm>

#include "engine/ArtCells.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "gui/Drawing.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "race/RaceNames.h"
#include "screens/common/WindowScreen.h"
#include "screens/presentation/StatisticsScreen.h"
#include "screens/presentation/broadcast/BroadcastWindow.h"

namespace statsView {

namespace {

constexpr u32 titleColour = 0x20a5da, rowColour = 0xffdbc4;

std::string FormatValue(double value) {
  return quorvex_helpers::FormatNumber(1, value);
}

std::shared_ptr<ImageButton> MakeLine(ArtCell cell) {
  auto line =
      MakePicture(FindLocalizedTexture(GetSheetFile(ArtSheet::game_buttons)), GetCell(cell), BroadcastLayoutScale);
  line->SetInteractive(false);
  return line;
}

struct Columns {
  float rank, name = 0, value = 0, height;
};

Columns MeasureColumns(CFontRender* font, const std::vector<RankEntry>& entries, float margin) {
  Columns columns{MeasureWidth(font, "100. "), 0, 0, GetLineHeight(font) + margin};
  for (const RankEntry& entry : entries) {
    columns.name = std::max(columns.name, MeasureWidth(font, quorvex_helpers::GetRaceName(entry.race)));
    columns.value = std::max(columns.value, MeasureWidth(font, FormatValue(entry.value)) + 5 * margin);
  }
  return columns;
}

std::shared_ptr<Window> MakeRows(CFontRender* font, const std::vector<RankEntry>& entries, float margin) {
  const Columns columns = MeasureColumns(font, entries, margin);
  auto rows = std::make_shared<Window>();
  float y = 0;
  const auto addCell = [&](const std::string& text, float x, float width) {
    const auto label = std::make_shared<Label>(text, font, rowColour);
    label->SetWidth(width);
    label->SetHeight(columns.height);
    label->SetPosition(x, y);
    label->SetClipExempt(true);
    rows->AddChild(label);
    return label;
  };
  int rank = 0;
  for (const RankEntry& entry : entries) {
    addCell(ToString(++rank) + ". ", 0, columns.rank);
    addCell(quorvex_helpers::GetRaceName(entry.race), columns.rank, columns.name);
    addCell(FormatValue(entry.value), columns.rank + columns.name, columns.value)->SetHAlign(Alignment::Right);
    y += columns.height;
  }
  rows->SetWidth(columns.rank + columns.name + columns.value);
  rows->SetHeight(y);
  const auto line = MakeLine(ArtCell::LineThick);
  line->SetHAnchor(Anchor::Centre);
  line->SetPosition(0, y + margin);
  rows->AddChild(line);
  return rows;
}

}  // namespace

void FillTopWindow(CFontRender* titleFont, CFontRender* bodyFont, std::vector<RankEntry> entries, Window* window,
                   const std::string& title) {
  if (!window) return;
  std::stable_sort(entries.begin(), entries.end(),
                   [](const RankEntry& a, const RankEntry& b) { return a.value > b.value; });
  const float scale = BroadcastLayoutScale, margin = 5 * scale;
  window->RemoveAllChildren();
  window->SetBackgroundColour(0xffffff, true);
  window->SetBackgroundOpacity(0);

  const auto caption = std::make_shared<Label>(title, titleFont, titleColour);
  caption->SetWidth(window->GetWidth() - 30 * scale);
  caption->SetHeight(GetLineHeight(titleFont));
  caption->SetPosition(3 * margin, 3 * margin);
  caption->SetVAlign(Alignment::Centre);
  caption->SetClipExempt(true);
  window->AddChild(caption);
  const auto line = MakeLine(ArtCell::LineThin);
  line->SetPosition(3 * margin, 4 * margin + caption->GetHeight());
  window->AddChild(line);
  const auto rows = MakeRows(bodyFont, entries, margin);
  rows->SetHAnchor(Anchor::Centre);
  rows->SetPosition(0, line->GetPosition().y + line->GetHeight() + 2 * margin);
  rows->SetClipExempt(true);
  window->AddChild(rows);
  window->SetUserValue(std::uintptr_t(entries.empty() ? -1 : entries.front().race), 0);
}

}  // namespace statsView
