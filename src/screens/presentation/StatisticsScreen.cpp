#include "screens/presentation/StatisticsScreen.h"

#include <algorithm>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "engine/VideoManager.h"
#include "foundation/Colour.h"
#include "foundation/Screen.h"
#include "gui/Decorations.h"
#include "gui/Drawing.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "race/RaceNames.h"
#include "screens/common/LineChart.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/WindowScreen.h"

namespace statsView {

namespace {

u32 GetRaceControlColour(int race) {
  const Colour colour = quorvex_helpers::GetRaceColour(race);
  return ToControlColour(colour.r, colour.g, colour.b);
}

// --- The legend: three races in a row

class Legend {
 public:
  explicit Legend(CAsh& game) : window_(dynamic_cast<Window*>(GetStatsWindow().FindChild("Legend", false))) {
    names_ = game.GetFont(10, {});
    if (window_) AddHeader(game.GetFont(14, {.bold = true}));
    line_ = GetLineHeight(names_);
    float widest = 0;
    for (int race = 0; race < raceSlots; ++race)
      widest = std::max(widest, MeasureWidth(names_, quorvex_helpers::GetRaceName(race)));
    column_ = 5 * gap_ + line_ / 2 + widest;
  }

  void Add(int race) {
    if (!window_) return;
    const int column = count_++ % columns;
    const auto swatch = std::make_shared<Window>();
    swatch->SetWidth(line_ / 2);
    swatch->SetHeight(line_ / 2);
    swatch->SetBackgroundColour(GetRaceControlColour(race), true);
    swatch->SetBackgroundOpacity(100);
    swatch->SetPosition(gap_ + float(column) * column_, y_ + line_ / 4);
    window_->AddChild(swatch);

    const std::string text = quorvex_helpers::GetRaceName(race);
    const auto name = std::make_shared<Label>(text, names_, 0xc8c8c8);
    name->SetWidth(MeasureWidth(names_, text));
    name->SetHeight(gap_ + line_);
    name->SetVAlign(Alignment::Centre);
    name->SetPosition(swatch->GetPosition().x + swatch->GetWidth() + gap_,
                      swatch->GetPosition().y + (swatch->GetHeight() - name->GetHeight()) / 2);
    window_->AddChild(name);
    if (column == columns - 1) y_ += gap_ + line_;
    window_->SetWidth(std::max(window_->GetWidth(), name->GetPosition().x + name->GetWidth() + 2 * gap_));
  }

  void Finish() {
    const LineChart* chart = FindChart("Fleet");
    if (!window_ || !chart) return;
    window_->SetHeight(y_ + gap_ + (count_ % columns ? line_ : 0));
    window_->GetHeader()->SetWidth(window_->GetWidth());
    title_->SetWidth(window_->GetWidth());
    const float s = GetUiScale();
    window_->SetPosition(chart->GetPosition().x + 130 * s, chart->GetPosition().y + chart->GetHeight() + 20 * s);
  }

 private:
  static constexpr int columns = 3;

  void AddHeader(CFontRender* font) {
    window_->SetWidth(MeasureWidth(font, legendText[LegendText::Title]) + 50 * GetUiScale());
    window_->RemoveAllChildren();
    AddCornerDecorations(*window_, {.bottom = true, .band = true, .mirrored = true});
    const auto header = std::make_shared<Window>();
    header->SetBackgroundColour(0x2b1e17, true);
    header->SetBackgroundOpacity(95);
    header->SetBorderColour(0x754e35);
    header->SetBorderSize(2);
    header->SetHeight(30);
    header->SetWidth(window_->GetWidth());
    window_->SetHeader(header);
    AddCornerDecorations(*header, {.top = true, .band = true, .mirrored = true});
    title_ = std::make_shared<Label>(legendText[LegendText::Title], font, 0xffc6a4);
    title_->SetHAlign(Alignment::Centre);
    title_->SetVAlign(Alignment::Centre);
    title_->SetHeight(header->GetHeight());
    header->AddChild(title_);
    y_ = header->GetHeight();
  }

  Window* window_;
  std::shared_ptr<Label> title_;
  CFontRender* names_;
  float line_ = 0, column_ = 0, gap_ = 6 * GetUiScale(), y_ = 0;
  int count_ = 0;
};

// --- The charts

void EmptyCharts() {
  const int sheet = FindTexture(GetSheetFile(ArtSheet::win_two_components));
  const auto thickness = float(int(11 * GetArtScale()));
  for (const auto& child : GetStatsWindow().GetChildren()) {
    auto* chart = dynamic_cast<LineChart*>(child.get());
    if (!chart) continue;
    chart->Clear();
    chart->SetTopBorderImage(sheet, GetCell(ArtCell::ChartTop), thickness);
    chart->SetBottomBorderImage(sheet, GetCell(ArtCell::ChartBottom), thickness);
    chart->SetLeftBorderImage(sheet, GetCell(ArtCell::ChartLeft), thickness);
  }
}

void AddRace(int race) {
  for (const Statistic& statistic : statistics) {
    LineChart::Series line;
    line.colour = GetRaceControlColour(race);
    u32 year = firstYear;
    for (const TurnHistoryRecord& record : GetFinishedYears(race))
      line.AddPoint(float(year++), float(GetScore(record, statistic.title)));
    if (LineChart* chart = FindChart(statistic.name)) chart->AddSeries(line);
  }
}

void FillTopWindows(CAsh& game) {
  const float height = std::min(float(backBufferWidth) / 1920 * 1080, float(backBufferHeight));
  CFontRender* title = game.GetFont(ScaleToScreenHeight(14, height, 10, 30), {.bold = true});
  CFontRender* body = game.GetFont(ScaleToScreenHeight(11, height, 7, 30), {.mainFace = false});
  for (int i = 0; i < statisticCount; ++i)
    if (statistics[i].topTitle)
      FillTopWindow(title, body, RankRaces(statistics[i].title), FindTopWindow(statistics[i].name),
                    guiMsgs[*statistics[i].topTitle]);
}

void UpdateStatisticsScreen(CAsh& game, const FrameInput&) {
  game.videoManager->Update(float(frameSeconds));  // the race's film on its page
  DrawWindowScreen(game, {&GetStatsWindow()});
}

}  // namespace

}  // namespace statsView

void RefreshStatistics(CAsh& game) {
  using namespace statsView;
  EmptyCharts();
  Legend legend(game);
  for (const int race : FindKnownRaces()) {
    legend.Add(race);
    AddRace(race);
  }
  FillTopWindows(game);
  legend.Finish();
}

void StatsView(CAsh& game) {
  BeginScreen(game, previousScreenId != currentScreenId);
  AddNebula(game, 0.5f);
  RefreshStatistics(game);
  game.ResetFrameClock();
}

void RegisterStatisticsScreen() {
  ScreenHandlers& handlers = GetScreenHandlers(Screen::Statistics);
  RouteToWindow(handlers, [] { return static_cast<GuiControl*>(&statsView::GetStatsWindow()); });
  handlers.open = StatsView;
  handlers.frame = statsView::UpdateStatisticsScreen;
}
