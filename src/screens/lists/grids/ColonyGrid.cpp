// The player's colonies: what stands on them, what they build and what they bring in. While a colony is managed on its
// own screen, its row is marked.
#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "screens/lists/grids/ManagementLists.h"
#include "screens/planet/PlanetScreen.h"

namespace managed_interface {

namespace {

using gridViewHelpers::IgnoreAttribute;

struct BuildingIcon {
  const char* icon;
  Building attribute;
  const char* levelLabel = nullptr;
};
constexpr BuildingIcon buildings[] = {{"imgTrade", Building::Trade, "lblTradeLevel"},
                                      {"imgGov", Building::Settlement, "lblGovLevel"},
                                      {"imgEntertainment", Building::Entertainment, "lblEntertainmentLevel"},
                                      {"imgFarming", Building::Farming, "lblFarmingLevel"},
                                      {"imgIndustry", Building::Industry, "lblIndustryLevel"},
                                      {"imgResearch", Building::Research, "lblResearchLevel"}};
constexpr BuildingIcon orbitals[] = {
    {"imgShipyard", Building::Shipyards}, {"imgStation", Building::Starbase}, {"imgStargate", Building::Stargate}};
constexpr BuildingIcon defences[] = {{"imgBarracks", Building::Barracks},
                                     {"imgMissileDefence", Building::MissileDefence},
                                     {"imgBeamDefence", Building::BeamDefence}};
static_assert(std::size(defences) == std::size(groundBuildings));
constexpr auto shipSizes =
    ListAllCodes<ByShipClass<const char*>>("imgSmallShip", "imgMedShip", "imgLrgShip", "imgHugeShip");

// Each icon has a faded twin.
void ShowIcon(DataCell& cell, const std::string& icon, bool active) {
  IgnoreAttribute(cell.bindings[icon], !active);
  IgnoreAttribute(cell.bindings[icon + "_innactive"], active);
}

void BindFacility(DataCell& cell, u32 planetId, const BuildingIcon& facility) {
  const int level = quorvex_helpers::GetBuildingLevel(planetId, facility.attribute);
  if (level > 0 || quorvex_helpers::IsWorkedOn(facility.attribute, planetId)) ShowIcon(cell, facility.icon, level > 0);
  if (!facility.levelLabel) return;
  ControlBinding& label = cell.bindings[facility.levelLabel];
  if (level > 0) {
    label.properties["text"] = ToString(level);
  } else {
    IgnoreAttribute(label, true);
  }
}

template <std::size_t count>
DataCell MakeFacilityCell(const std::string& text, u32 planetId, const BuildingIcon (&facilities)[count]) {
  DataCell cell = gridViewHelpers::MakeItemCell(text);
  for (const BuildingIcon& facility : facilities) BindFacility(cell, planetId, facility);
  return cell;
}

DataCell MakeTypeCell(u32 planetId, ColonyKind kind) {
  DataCell cell = gridViewHelpers::MakeItemCell("WorldType", {}, ToString(ToNumber(kind)));
  ControlBinding& image = cell.bindings["imgType"];
  image.properties["path"] = quorvex_helpers::GetColonyKindIcon(kind);
  gridViewHelpers::ColourText("", worldTypes[kind], int(planetId), image, "worldType", 218 / 255.0f, 165 / 255.0f,
                              32 / 255.0f, 1);
  return cell;
}

DataCell MakeIncomeCell(i32 income) {
  DataCell cell = gridViewHelpers::MakeItemCell(ToString(income), FormatLargeNumberText);
  if (income < 0) {
    auto& look = cell.bindings["lblItem"].properties;
    look["fontColour"] = "255,192,0,0 int";
    look["backgroundColour"] = "FFF0D8D0";  // dark red can't be read on the rows' own ground
  }
  return cell;
}

DataCell MakeQueueCell(const PLANET_DEF& planet) {
  DataCell cell = gridViewHelpers::MakeItemCell("ShipBuildQueues");
  for (const ShipType size : allShipClasses) ShowIcon(cell, shipSizes[size], planet.shipQueueActive[size] > 0);
  return cell;
}

// --- The columns

struct Colony {
  const CRace& race;
  u32 planetId;
  const PLANET_DEF& planet;
};

std::vector<ListColumn<Colony>> GetColonyColumns() {
  using gridViewHelpers::MakeItemCell;
  using Title = ColonyColumnText;
  const auto& titles = colonyListColumnNames;
  const SortPredicate number = MakeSort(gridViewHelpers::NumericSort());
  return {
      {titles[Title::Name],
       {},
       [](const Colony& c) { return MakeItemCell(quorvex_helpers::GetPlanetName(c.planetId)); }},
      {titles[Title::Type],
       {},
       [](const Colony& c) { return MakeTypeCell(c.planetId, c.race.GetColonyKind(c.planetId)); }},
      {titles[Title::Population], number,
       [](const Colony& c) { return MakeItemCell(ToString(u64{c.planet.population} * 1000), FormatNumberText); }},
      {titles[Title::Buildings], MakeSort(ManagementLists::PlanetBuildingSort()),
       [](const Colony& c) { return MakeFacilityCell("Buildings", c.planetId, buildings); }},
      {titles[Title::Orbitals], MakeSort(ManagementLists::PlanetOrbitalsSort()),
       [](const Colony& c) { return MakeFacilityCell("Orbitals", c.planetId, orbitals); }},
      {titles[Title::Defenses], MakeSort(ManagementLists::PlanetDefencesSort()),
       [](const Colony& c) { return MakeFacilityCell("Defences", c.planetId, defences); }},
      {titles[Title::ShipQueue], MakeSort(ManagementLists::PlanetShipQueueSort()),
       [](const Colony& c) { return MakeQueueCell(c.planet); }},
      {titles[Title::NetIncome], number,
       [](const Colony& c) { return MakeIncomeCell(c.race.GetPlanetNetIncome(c.planetId)); }},
      {ToUpperCopy(visitedPlanetList[PlanetColumnText::Locate]),
       {},
       [](const Colony& c) { return MakeLocateCell(c.planetId); }},
  };
}

// --- The governor's plan

float GetCellWidth(const Window& row, ColonyColumnText title) {
  const auto columns = GetColonyColumns();
  const auto column = std::ranges::find(columns, colonyListColumnNames[title], &ListColumn<Colony>::title);
  const auto index = std::size_t(column - columns.begin());
  return index < row.GetChildren().size() ? row.GetChildren()[index]->GetWidth() : 0;
}

// A colony in the governor's hands shows his plan in place of its buildings, orbitals and defences.
void BindAutoBuildOverlay(unsigned, const std::shared_ptr<DataRow>& row) {
  Window* const* window = row->Get<Window*>("__ROW_WINDOW__");
  const PLANET_DEF* planet = FindPlanet(GetRowPlanet(*row));
  GuiControl* overlay = window && *window ? (*window)->FindChild("wndAutoBuild") : nullptr;
  if (!overlay || !planet) return;
  float width = 0;
  for (const auto covered : {ColonyColumnText::Buildings, ColonyColumnText::Orbitals, ColonyColumnText::Defenses})
    width += GetCellWidth(**window, covered);
  overlay->SetWidth(width);
  overlay->SetHeight((*window)->GetHeight());
  if (auto* label = dynamic_cast<Label*>(overlay->FindChild("txtAutoBuild")))
    label->SetText(autoBuildText[planet->automation], true);
  overlay->SetVisible(planet->automation != ColonyPlan::None);
}

// --- The chosen row

GridView::RowIndex FindPlanetRow(const GridView& grid, u32 planetId) {
  if (!grid.table) return {};
  const DataRowCollection& rows = grid.table->rows;
  for (std::size_t i = 0; i < rows.size(); ++i)
    if (GetRowPlanet(*rows[i]) == planetId) return unsigned(i);
  return {};
}

// On other screens no row stays selected, so that each click on one counts.
void FollowPlanetScreen(GridView& grid) {
  const bool onPlanet = currentScreenId == Screen::Planet;
  const auto target = onPlanet ? FindPlanetRow(grid, planetScreen.planetViewPlanetId) : GridView::RowIndex();
  if (grid.selectedRow == target) return;
  grid.ResetSelection(true);
  if (onPlanet) grid.ScrollToRow(target);
  grid.selectedRow = target;
}

}  // namespace

bool ConfigureColonyList(ManagedInterface& interface) {
  const CallStackMarker marker("managed_interface::ConfigureColonyList", "ManagedInterface_ManagementLists");
  GridView* grid = FindListGrid(interface, "gvColonyList");
  const CRace* race = FindRace(GetPlayerId());
  if (!grid || !race) return true;
  const auto table = std::make_shared<DataTable>();
  const auto columns = GetColonyColumns();
  AddListColumns(*table, columns);
  for (const u32 id : ColoniesOf(*race)) {
    if (const PLANET_DEF* planet = FindPlanet(id)) SetRowPlanet(AddListRow(*table, columns, {*race, id, *planet}), id);
  }

  grid->SetSelectionChangedHandler(OpenPlanetOfRow);
  grid->rowCreated = BindAutoBuildOverlay;
  SetUpdate(grid, [](GuiControl* control) { FollowPlanetScreen(static_cast<GridView&>(*control)); });
  ShowListTable(*grid, table);
  return true;
}

}  // namespace managed_interface
