// The player's colonies: what stands on them, what they build and what they bring in. While a colony is managed on its
// own screen, its row is marked.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "screens/lists/ManagementLists.h"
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
constexpr ByShipClass<const char*> shipSizes = {{"imgSmallShip", "imgMedShip", "imgLrgShip", "imgHugeShip"}};

// Each icon has a faded twin.
void ShowIcon(DataCell& cell, const std::string& icon, bool active) {
  IgnoreAttribute(cell.bindings[icon], !active);
  IgnoreAttribute(cell.bindings[icon + "_innactive"], active);
}

void BindFacility(DataCell& cell, u32 planetId, const BuildingIcon& facility) {
  const int level = quorvex_helpers::GetPlanetAttribute(planetId, facility.attribute);
  if (level > 0 || quorvex_helpers::IsPlanetAttributeInProgress(facility.attribute, planetId))
    ShowIcon(cell, facility.icon, level > 0);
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

void AddColonyRow(DataTable& table, const CRace& race, u32 planetId) {
  using gridViewHelpers::MakeItemCell;
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  DataCell queue = MakeItemCell("ShipBuildQueues"), locate = MakeItemCell(visitedPlanetList[PlanetColumnText::Locate]);
  for (const ShipType size : allShipClasses) ShowIcon(queue, shipSizes[size], planet->shipQueueActive[size] > 0);
  BindLocateButton(locate, planetId);
  DataRow* row = table.rows.AddNew();
  row->Set("__PLANET_ID__", unsigned(planetId));
  row->AddCell(MakeItemCell(quorvex_helpers::GetPlanetName(planetId)))
      ->AddCell(MakeTypeCell(planetId, race.GetColonyKind(planetId)))
      ->AddCell(MakeItemCell(ToString(u64{planet->population} * 1000), FormatNumberText))
      ->AddCell(MakeFacilityCell("Buildings", planetId, buildings))
      ->AddCell(MakeFacilityCell("Orbitals", planetId, orbitals))
      ->AddCell(MakeFacilityCell("Defences", planetId, defences))
      ->AddCell(queue)
      ->AddCell(MakeIncomeCell(race.GetPlanetNetIncome(planetId)))
      ->AddCell(locate);
}

// A colony in the governor's hands shows his plan in place of its buildings, orbitals and defences.
void BindAutoBuildOverlay(unsigned, const std::shared_ptr<DataRow>& row) {
  constexpr std::size_t firstCovered = 3, lastCovered = 5;
  Window* const* window = row->Get<Window*>("__ROW_WINDOW__");
  const PLANET_DEF* planet = FindPlanet(GetRowPlanet(*row));
  GuiControl* overlay = window && *window ? (*window)->FindChild("wndAutoBuild") : nullptr;
  if (!overlay || !planet) return;
  float width = 0;
  const auto& cells = (*window)->GetChildren();
  for (std::size_t i = firstCovered; i <= lastCovered && i < cells.size(); ++i) width += cells[i]->GetWidth();
  overlay->SetWidth(width);
  overlay->SetHeight((*window)->GetHeight());
  if (auto* label = dynamic_cast<Label*>(overlay->FindChild("txtAutoBuild")))
    label->SetText(autoBuildText[planet->automation], true);
  overlay->SetVisible(planet->automation != ColonyPlan::None);
}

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
  const CRace* race = pAsh->races[pAsh->playerRaceId];
  if (!grid || !race) return true;
  const auto table = std::make_shared<DataTable>();
  const SortPredicate number = MakeSort(gridViewHelpers::NumericSort());
  AddListColumn(*table, colonyListColumnNames[ColonyColumnText::Name]);
  AddListColumn(*table, colonyListColumnNames[ColonyColumnText::Type]);
  AddListColumn(*table, colonyListColumnNames[ColonyColumnText::Population], number);
  AddListColumn(*table, colonyListColumnNames[ColonyColumnText::Buildings],
                MakeSort(ManagementLists::PlanetBuildingSort()));
  AddListColumn(*table, colonyListColumnNames[ColonyColumnText::Orbitals],
                MakeSort(ManagementLists::PlanetOrbitalsSort()));
  AddListColumn(*table, colonyListColumnNames[ColonyColumnText::Defenses],
                MakeSort(ManagementLists::PlanetDefencesSort()));
  AddListColumn(*table, colonyListColumnNames[ColonyColumnText::ShipQueue],
                MakeSort(ManagementLists::PlanetShipQueueSort()));
  AddListColumn(*table, colonyListColumnNames[ColonyColumnText::NetIncome], number);
  AddListColumn(*table, ToUpperCopy(visitedPlanetList[PlanetColumnText::Locate]));
  for (u32 i = 0; i < race->colonyCount; ++i) AddColonyRow(*table, *race, race->colonies[i]);

  grid->SetSelectionChangedHandler(OpenPlanetOfRow);
  grid->rowCreated = BindAutoBuildOverlay;
  const GenericCallback follow([](GuiControl* control) {
    FollowPlanetScreen(static_cast<GridView&>(*control));
    return true;
  });
  grid->SetUpdateCallback(grid->KeepCallback("___UPDATE_CB__", follow));
  ShowListTable(*grid, table);
  return true;
}

}  // namespace managed_interface
