// The parts of the statistics window, and what a click on them does.
#include <algorithm>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/ManagedInterface.h"
#include "gui/Textures.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/ListBox.h"
#include "screens/common/LineChart.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/WindowScreen.h"
#include "screens/presentation/StatisticsScreen.h"
#include "screens/presentation/broadcast/BroadcastWindow.h"

namespace statsView {

namespace {

constexpr u32 chartColour = 0x2b1e17;
constexpr float chartOpacity = 95, listWidth = 200, sideMargin = 40, chartHeight = 405;

// --- Callbacks

bool IsChartName(const std::string& name) {
  return name.find("Chart") != std::string::npos;
}

// A row bears the name of its chart.
class ListBoxMouseButton : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* row, u32) override {
    if (button != MouseButton::Left || pressed || doubleClick || !row->IsMouseDown()) return false;
    const GuiControl* chosen = GetStatsWindow().FindChild(row->GetName(), false);
    if (chosen && !chosen->IsVisible()) guiContext.PlaySound("uiSelectionClick");
    for (const auto& other : row->GetParent()->GetChildren())
      if (IsChartName(other->GetName())) other->SetPressed(other.get() == row);
    for (const auto& child : GetStatsWindow().GetChildren())
      if (IsChartName(child->GetName())) child->SetVisible(child.get() == chosen);
    return true;
  }
} ListBoxMouseButtonCallback;

GenericCallback ReturnClickCallback([](GuiControl*) {
  OpenGalaxyMap(*pAsh);
  return true;
});

class StatsWindowKey : public KeyEventCallback {
 public:
  bool operator()(GuiControl* control, u32 argument) override {
    return !repeat && (key == Key::Enter || key == Key::Escape) && ReturnClickCallback(control, argument);
  }
} StatsWindowKeyPressed;

// --- The charts

std::shared_ptr<LineChart> MakeChart(const Window& window, const std::string& name, const std::string& title) {
  constexpr u32 borderColour = 0x9b9b9b, gridGround = 0x1e0a00;
  const float s = GetUiScale();
  auto chart = std::make_shared<LineChart>();
  chart->SetName(name);
  chart->title = title;
  chart->xAxisCaption = guiMsgs[StatisticsText::Years];
  chart->SetWidth(window.GetWidth() - (listWidth + 2 * sideMargin) * s);
  chart->SetHeight(chartHeight * s);
  chart->SetPosition(sideMargin * s, float(backBufferHeight / 2) - chart->GetHeight() / 2);
  chart->SetBackgroundColour(chartColour, true);
  chart->SetBackgroundOpacity(chartOpacity);
  chart->SetBorderColour(borderColour);
  chart->SetBorderSize(1);
  chart->SetFont(guiContext.GetFont(10, {}));
  chart->SetVisible(false);

  RegularGrid& grid = chart->GetGrid();
  grid.lineColour = 0xffffff;
  grid.cellWidth = grid.cellHeight = 15;
  grid.SetOpacity(20);
  grid.SetBorderColour(borderColour);
  grid.SetBorderSize(1);
  grid.SetBackgroundColour(gridGround, true);
  grid.SetBackgroundOpacity(100);
  return chart;
}

// The frame's pieces above and below the charts
void AddChartPanels(Window& window, const LineChart& chart) {
  const float s = GetUiScale();
  const int sheet = FindTexture(GetSheetFile(ArtSheet::win_two_components));
  const Vector2 place = chart.GetPosition();
  const auto upper = MakePicture(sheet, GetCell(ArtCell::ChartUpper), GetArtScale());
  upper->SetPosition(place.x - 30 * s, place.y - 42 * s);
  const auto lower = MakePicture(sheet, GetCell(ArtCell::ChartLower), GetArtScale());
  lower->SetPosition(place.x - 30 * s, place.y + chart.GetHeight() - lower->GetHeight() + 60 * s);
  for (const auto& panel : {upper, lower}) {
    panel->SetInteractive(false);
    window.AddChild(panel);
  }
}

// --- The list that chooses one of them

std::shared_ptr<Label> MakeRow(const BasicListBox& list, const Statistic& statistic) {
  constexpr u32 textColour = 0xffc6a4, ground = 0xc89682;
  const float size = ScaleValue(10, GetUiScale(), 10, 30);
  auto row = std::make_shared<Label>(guiMsgs[statistic.title], guiContext.GetFont(size, {}), textColour, true);
  row->SetName(std::string(statistic.name) + "LineChart");
  row->SetWidth(list.GetWidth());
  row->SetHeight(list.GetHeight() / statisticCount);
  row->SetBackgroundColour(ground);
  row->SetBackgroundHoverColour(0xffffff);
  row->SetBackgroundClickColour(0);
  row->SetBackgroundOpacity(30);
  row->SetBorderColour(ground);
  row->SetBorderSize(1);
  row->SetHAlign(Alignment::Centre);
  row->SetVAlign(Alignment::Centre);
  row->SetMouseButtonCallback(&ListBoxMouseButtonCallback);
  return row;
}

void AddChartList(Window& window, const LineChart& chart) {
  const float s = GetUiScale(), k = GetArtScale();
  const int sheet = FindTexture(GetSheetFile(ArtSheet::win_two_components));
  const auto list = std::make_shared<BasicListBox>();
  list->SetWidth(listWidth * s);
  list->SetHeight(chart.GetHeight());
  list->SetPosition(chart.GetPosition().x + chart.GetWidth(), chart.GetPosition().y);
  list->SetBackgroundColour(chartColour, true);
  list->SetBackgroundOpacity(chartOpacity);
  list->SetBorderColour(0xc89682);
  list->SetBorderSize(2);
  window.AddChild(list);

  const auto side = MakePicture(sheet, GetCell(ArtCell::ListSide), k);
  side->SetPosition(list->GetPosition().x - 11 * s, list->GetPosition().y - 24 * s);
  side->SetLayerOffset(5);
  side->SetInteractive(false);
  window.AddChild(side);

  for (const Statistic& statistic : statistics) AppendChildBelow(*list, MakeRow(*list, statistic), 0, 0);
  list->GetChildren().front()->SetPressed(true);
  const auto ornament = MakePicture(sheet, GetCell(ArtCell::StatisticsOrnament), k);
  ornament->SetHAnchor(Anchor::Right);
  ornament->SetPosition(-305 * s, -63 * s);
  ornament->SetInteractive(false);
  list->AddChild(ornament);
}

// --- The rest

void AddLegend(Window& window) {
  const auto legend = std::make_shared<Window>();
  legend->SetName("Legend");
  legend->SetWidth(200 * GetUiScale());
  legend->SetHeight(50 * GetUiScale());
  legend->SetBackgroundColour(chartColour, true);
  legend->SetBackgroundOpacity(chartOpacity);
  legend->SetBorderColour(0x754e35);
  legend->SetBorderSize(2);
  window.AddChild(legend);
}

// As large as their place on the news screen
void AddTopWindows(Window& window) {
  const FLOATRECT& frame = BroadcastLayoutRects.newsSubFrame;
  for (const Statistic& statistic : statistics) {
    if (!statistic.topTitle) continue;
    const auto top = std::make_shared<Window>();
    top->SetName("Top" + std::string(statistic.name) + "Window");
    top->SetBackgroundColour(0x323232, true);
    top->SetBackgroundOpacity(90);
    top->SetBorderOpacity(0);
    top->SetWidth(frame.right - frame.left);
    top->SetHeight(frame.bottom - frame.top);
    top->SetVisible(false);
    window.AddChild(top);
  }
}

void AddRaceDetailsButton(Window& window, const GuiControl& done) {
  constexpr const char* key = "stats_raceStatsText";
  const LocaleManager& locale = LocaleManager::Instance();
  InterfaceButtonBuilder::Properties properties;
  properties.width = RoundNearestInt(locale.GetWidth(key, 270));
  properties.textStrip = 15;
  properties.buttonScale = 0.66667f;
  properties.textScale = 0.478125f / properties.buttonScale * 0.8f * locale.GetScale(key);
  properties.offsetY = 7;  // the plate lies low in its picture
  properties.clickHandler = [](GuiControl*, const Vector2&) {
    ManagedInterface::Instance()->Show(ManagedInterface::RaceStatistics, standardFade);
    return true;
  };
  const auto button = InterfaceButtonBuilder::Build(properties);
  button->SetName("RaceDetails");
  button->SetHAnchor(Anchor::Right);
  button->SetVAnchor(Anchor::Bottom);
  button->SetPosition(-done.GetWidth() + 5 * GetUiScale(), -12 * GetUiScale());
  window.AddChild(button);
}

std::shared_ptr<Window> MakeStatsWindow() {
  auto window = MakeScreenWindow();
  AddScreenTitle(*window, ArtCell::TitleStatistics, "stats_titleText", {-14, 50});
  const auto empty = MakeChart(*window, "EmptyLineChart", "");
  window->AddChild(empty);
  for (const Statistic& statistic : statistics)
    window->AddChild(MakeChart(*window, std::string(statistic.name) + "LineChart", guiMsgs[statistic.title]));
  AddChartPanels(*window, *empty);
  AddChartList(*window, *empty);
  AddLegend(*window);
  AddTopWindows(*window);
  AddRaceDetailsButton(*window, AddReturnButton(*window, "stats_returnButtonText", &ReturnClickCallback));
  window->SetKeyDownCallback(&StatsWindowKeyPressed);
  window->FindChild("FleetLineChart", false)->SetVisible(true);
  return window;
}

}  // namespace

Window& GetStatsWindow() {
  static const std::shared_ptr<Window> window = MakeStatsWindow();
  return *window;
}

LineChart* FindChart(const std::string& statistic) {
  return dynamic_cast<LineChart*>(GetStatsWindow().FindChild(statistic + "LineChart", false));
}

Window* FindTopWindow(const std::string& statistic) {
  return dynamic_cast<Window*>(GetStatsWindow().FindChild("Top" + statistic + "Window", false));
}

}  // namespace statsView
