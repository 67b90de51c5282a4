// The legend over the galaxy map: what the map draws over its stars, and which colour stands for which race.
#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "gui/FadeTimes.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/Label.h"
#include "gui/controls/TabControl.h"
#include "race/RaceNames.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/galaxy_map/windows/LegendWindow.h"

namespace managed_interface {

namespace {

constexpr const char* placeKeys[] = {"GalaxyMap_LegendsWindowX", "GalaxyMap_LegendsWindowY"};

struct Filter {
  const char* row;
  LegendText label;
  std::optional<LegendTooltip> hover;
  const char* setting;
};
constexpr Filter filters[] = {
    {"wndStarNames", LegendText::StarNames, LegendTooltip::StarNames, "Legend_StarNames"},
    {"wndTerritoryMap", LegendText::TerritoryMap, LegendTooltip::TerritoryMap, "Legend_TerritoryMap"},
    {"wndScannerMap", LegendText::ScannerMap, LegendTooltip::ScannerMap, "Legend_ScanMap"},
    {"wndResupplyMap", LegendText::ResupplyMap, LegendTooltip::ResupplyMap, "Legend_ResupplyMap"},
    {"wndCommunicationMap", LegendText::CommunicationMap, LegendTooltip::CommunicationMap, "Legend_ComMap"},
    {"wndMissions", LegendText::Missions, {}, "Legend_Missions"},
    {"wndOrbitals", LegendText::Orbitals, {}, "Legend_Orbitals"},
    {"wndGrid", LegendText::Grid, LegendTooltip::Grid, "Legend_Grid"},
    {"wndMajorRoutes", LegendText::MajorTradeRoutes, LegendTooltip::MajorTradeRoutes, "Legend_MajorTrade"},
    {"wndMinorRoutes", LegendText::MinorTradeRoutes, LegendTooltip::MinorTradeRoutes, "Legend_MinorTrade"},
    {"wndLocalRoutes", LegendText::LocalTradeRoutes, LegendTooltip::LocalTradeRoutes, "Legend_LocalTrade"}};

void FitToContent(GuiControl& control) {
  const FLOATRECT bounds = control.GetContentBounds();
  control.SetWidth(bounds.right);
  control.SetHeight(bounds.bottom);
}

void FitMapLegendToPage(const ManagedInterface& interface, const GuiControl& page) {
  constexpr float right = 20, bottom = 5;
  const auto window = interface.GetPage();
  auto* tabs = interface.FindPageControl<TabControl>("tbcMapLegend");
  if (!window || !tabs) return;
  const FLOATRECT content = page.GetContentBounds();
  const float strip = tabs->GetTabStrip()->GetHeight(), padding = 3 * pageScale;
  tabs->SetWidth(std::max(content.right, tabs->GetTabStrip()->GetWidth()) + right);
  tabs->SetHeight(content.bottom + strip + bottom);
  window->SetWidth(tabs->GetPosition().x + tabs->GetWidth() + padding);
  window->SetHeight(tabs->GetPosition().y + tabs->GetHeight() + padding);
  if (const auto header = window->GetHeader()) header->SetWidth(window->GetWidth());
}

void ConfigureFilterRow(const GuiControl& page, const Filter& filter) {
  const OptionRow row = FindOptionRow(&page, filter.row, legendText[filter.label]);
  if (!row.box || !row.label) return;
  const std::string key = filter.setting;
  row.box->SetChecked(pAsh->preferences->GetBool(key), false);
  SetRowTooltip(row, filter.hover ? galaxyMapLegendHoverText[*filter.hover] : "", key + "lbl", key + "chk");
  SetChange(row.box,
            [key](GuiControl* box) { pAsh->preferences->SetBool(key, static_cast<CheckBox*>(box)->IsChecked()); });
  FitToContent(*row.row);
}

bool ConfigureFilters(ManagedInterface& interface) {
  const CallStackMarker marker("managed_interface::ConfigureFilters", "managed_interface");
  const auto* tabs = interface.FindPageControl<TabControl>("tbcMapLegend");
  const auto page = tabs ? tabs->GetPage(0) : nullptr;
  if (!page) return true;
  for (const Filter& filter : filters) ConfigureFilterRow(*page, filter);
  FitMapLegendToPage(interface, *page);
  return true;
}

std::shared_ptr<Window> MakeRaceRow(const Window& square, const Label& name, int race) {
  const auto row = std::make_shared<Window>(), colour = std::make_shared<Window>(square);
  const auto label = std::make_shared<Label>(name);
  const Colour own = quorvex_helpers::GetRaceColour(race);
  colour->SetBackgroundColour(ToControlColour(own.r, own.g, own.b), true);
  label->SetText(quorvex_helpers::GetRaceName(race), true);
  row->SetOverflow(Overflow::Visible);
  for (const std::shared_ptr<GuiControl>& part :
       {std::static_pointer_cast<GuiControl>(colour), std::static_pointer_cast<GuiControl>(label)}) {
    part->SetVisible(true);
    row->AddChild(part);
  }
  FitToContent(*row);
  return row;
}

// Two columns that fill from left to right.
bool ConfigureRaces(ManagedInterface& interface) {
  const CallStackMarker marker("managed_interface::ConfigureRaces", "managed_interface");
  const auto* tabs = interface.FindPageControl<TabControl>("tbcMapLegend");
  const auto* square = interface.FindPageControl<Window>("wndTemplateSquare");
  const auto* name = interface.FindPageControl<Label>("lblTemplateName");
  const auto page = tabs ? tabs->GetPage(1) : nullptr;
  if (!page || !square || !name) return true;
  page->RemoveAllChildren();
  const std::shared_ptr<Window> columns[] = {std::make_shared<Window>(), std::make_shared<Window>()};
  int count = 0;
  for (int race = 0; race < raceSlots; ++race) {
    if (!pAsh->races[race]) continue;
    const auto row = MakeRaceRow(*square, *name, race);
    row->SetPosition(0, row->GetHeight() * float(count / 2));
    columns[count++ % 2]->AddChild(row);
  }
  float x = 5 * pageScale;
  for (const auto& column : columns) {
    column->SetOverflow(Overflow::Visible);
    FitToContent(*column);
    column->SetPosition(x, 5 * pageScale);
    x += column->GetWidth() + 20 * pageScale;
    page->AddChild(column);
  }
  FitMapLegendToPage(interface, *page);
  return true;
}

// A move is told before it happens.
struct SaveMapLegendPosition : GuiControlCallback {
  bool operator()(GuiControl* window, u32) override {
    const Vector2 place = window->GetPosition() + *Get<Vector2>("delta");
    pAsh->preferences->SetString(placeKeys[0], FloatToStringTrimmed(place.x));
    pAsh->preferences->SetString(placeKeys[1], FloatToStringTrimmed(place.y));
    return true;
  }
};

void RestorePlace(Window& window) {
  float place[] = {window.GetPosition().x, window.GetPosition().y};
  for (int i = 0; i < 2; ++i) pAsh->preferences->GetFloat(placeKeys[i], place[i]);
  window.SetPosition(place[0], place[1]);
  window.SetMovedCallback(SaveMapLegendPosition());
}

}  // namespace

bool ConfigureMapLegend(ManagedInterface& interface) {
  const CallStackMarker marker("managed_interface::ConfigureMapLegend", "managed_interface");
  const auto window = interface.GetPage();
  if (!window) return true;
  SetText(window.get(), "Title", legendText[LegendText::Title]);
  if (auto* tabs = interface.FindPageControl<TabControl>("tbcMapLegend"))
    tabs->SetSelectionHandler([&interface](std::size_t index) {
      interface.frameTasks.insert(index == 0 ? ConfigureFilters : ConfigureRaces);
    });
  ConfigureRaces(interface);
  ConfigureFilters(interface);
  RestorePlace(*window);
  SetClick(interface.FindPageControl<GuiControl>("HeaderCloseButton"), [&interface](GuiControl*) {
    interface.Hide(standardFade);
    pAsh->preferences->SetBool(galaxyMapView::legendExpandedSetting, false);
    return true;
  });
  return true;
}

}  // namespace managed_interface
