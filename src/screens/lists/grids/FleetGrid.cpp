// The player's task forces: where they are, what they do and what they cost. Pointing at one shows its ships.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/ships/Strength.h"
#include "fleet/ships/Upkeep.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForceTexts.h"
#include "foundation/Log.h"
#include "foundation/MessageLink.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/Label.h"
#include "race/money/RaceMoney.h"
#include "screens/galaxy_map/orders/Scrapping.h"
#include "screens/lists/grids/ManagementLists.h"

namespace managed_interface {

namespace {

constexpr const char* taskForceKey = "__TF_ID__";

bool IsListedFleet(const TASKFORCE_DEF& taskForce) {
  return taskForce.owner == pAsh->playerRaceId && taskForce.shipCount > 0 &&
         taskForce.tfType != TaskForceType::Missile && !IsStationary(taskForce.tfType);
}

const TASKFORCE_DEF* FindRowTaskForce(const DataRow& row) {
  const unsigned* id = row.Get<unsigned>(taskForceKey);
  const TASKFORCE_DEF* taskForce = id ? FindTaskForce(*id) : nullptr;
  return taskForce && IsListedFleet(*taskForce) ? taskForce : nullptr;  // a row may outlive its task force by a frame
}

// --- The ships of the row under the pointer

void PlaceFleetHoverPanel(GuiControl& hover) {
  const Vector2 place = quorvex_helpers::PlaceNearCursor(hover.GetWidth(), hover.GetHeight(), 10, 24);
  const Vector2 origin = hover.GetParent() ? hover.GetParent()->GetAbsolutePosition() : Vector2{0, 0};
  hover.SetPosition(place.x - origin.x, place.y - origin.y, true);
}

std::shared_ptr<DataTable> ListShips(const TASKFORCE_DEF& taskForce) {
  const auto table = std::make_shared<DataTable>();
  for (const ShipColumnText column : CodesFromTo<ShipColumnText::Ship, ShipColumnText::Structure>())
    AddListColumn(*table, shipTfDetailHeaders[column]);
  for (const u32 id : ShipsOf(taskForce)) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (!ship) continue;
    u32 structure = 0;
    for (const u32 section : ship->sectionStructure) structure += section;
    DataRow* row = table->rows.AddNew();
    for (const std::string& text : {ReadText(ship->name), ToString(ship->crew),
                                    std::string(reputationDef[ship->experience]), ToString(structure)})
      row->AddCell(gridViewHelpers::MakeItemCell(text));
  }
  return table;
}

void ShowFleetHoverPanel(ManagedInterface& interface, const std::shared_ptr<DataRow>& row) {
  auto* hover = dynamic_cast<GridView*>(interface.FindChild("gvFleetList_hover"));
  if (!hover) return;
  const TASKFORCE_DEF* taskForce = row ? FindRowTaskForce(*row) : nullptr;
  if (!taskForce) {
    if (hover->IsVisible()) hover->SetVisible(false);
    return;
  }
  hover->Clear(true, false);
  hover->table = ListShips(*taskForce);
  hover->LayoutRows();
  hover->SetVisible(true);
  PlaceFleetHoverPanel(*hover);
  SetUpdate(hover, [](GuiControl* control) { PlaceFleetHoverPanel(*control); });
}

// --- The columns

std::string DescribeCommandPoints(u32 taskForceId) {
  if (!gameState.commandPointsEnabled) return "--";
  const CommandPointCollector* points = pAsh->commandPointCollector.get();
  return ToString(points ? points->GetTaskForceCommandPoints(taskForceId) : 0);
}

// For the columns whose width the layout limits, so that the list fits the smallest screen.
DataCell MakeShortenedCell(const std::string& text) {
  DataCell cell = gridViewHelpers::MakeItemCell(text);
  gridViewHelpers::SetControlHandler(cell.bindings["lblItem"],
                                     [](GuiControl* label) { label->SetAllowTruncation(true, false); });
  return cell;
}

// A target loses its beginning: where the way starts is told by the location, where and when it ends only here.
DataCell MakeTargetCell(const std::string& text) {
  DataCell cell = gridViewHelpers::MakeItemCell(text);
  gridViewHelpers::SetControlHandler(cell.bindings["lblItem"], [text](GuiControl* control) {
    auto* label = dynamic_cast<Label*>(control);
    if (!label) return;
    std::string shown = text;
    for (std::wstring rest = Utf8ToWide(text);
         !rest.empty() && MeasureWidth(label->GetFont(), shown) > label->GetWidth();) {
      shown = "..." + WideToUtf8(rest.erase(0, 1));
    }
    label->SetText(shown, false);
  });
  return cell;
}

DataCell MakeScrapCell(u32 taskForceId) {
  DataCell cell = gridViewHelpers::MakeItemCell(fleetListColumnNames[FleetColumnText::Scrap]);
  gridViewHelpers::SetControlHandler(cell.bindings["btnScrap"], [taskForceId](GuiControl* button) {
    SetClick(button, [taskForceId](GuiControl*) {
      galaxyMapView::ScrapFleetPrompt(taskForceId);
      return true;
    });
  });
  return cell;
}

struct Fleet {
  u32 id;
  const TASKFORCE_DEF& taskForce;
  std::vector<u32> ships;
  const OBJ_DEF& lead;
};

std::vector<ListColumn<Fleet>> GetFleetColumns() {
  using gridViewHelpers::MakeItemCell;
  using Title = FleetColumnText;
  const auto& titles = fleetListColumnNames;
  const SortPredicate number = MakeSort(gridViewHelpers::NumericSort());
  return {
      {titles[Title::Name],
       {},
       [](const Fleet& f) {
         return MakeShortenedCell(
             FormatString("%1% (%2%)", ReadText(f.taskForce.name), ReadText(f.taskForce.identifier)));
       }},
      {titles[Title::Location],
       {},
       [](const Fleet& f) {
         return MakeShortenedCell(
             quorvex_helpers::GetSystemName(quorvex_helpers::GetSystemInSubSector(f.lead.sector, f.lead.subSector)));
       }},
      {titles[Title::Sector], MakeSort(ManagementLists::SectorSort()),
       [](const Fleet& f) { return MakeItemCell(GetCellNumbers(f.lead.sector, f.lead.subSector)); }},
      {titles[Title::Units], number, [](const Fleet& f) { return MakeItemCell(ToString(f.taskForce.shipCount)); }},
      {titles[Title::Orders],
       {},
       [](const Fleet& f) {
         return MakeShortenedCell(ordersText[AnyShipBeingRefit(f.ships) ? Order::Refit : f.taskForce.order]);
       }},
      {titles[Title::Target],
       {},
       [](const Fleet& f) { return MakeTargetCell(quorvex_helpers::GetTaskForceTargetText(f.taskForce, f.id)); }},
      {titles[Title::Maintenance], number,
       [](const Fleet& f) {
         return MakeItemCell(ToString(quorvex_helpers::GetTaskForceMaintenance(f.id, false)), FormatLargeNumberText);
       }},
      {titles[Title::Strength], number,
       [](const Fleet& f) { return MakeItemCell(FloatToStringTrimmed(SumStrength(f.ships)), FormatNumberText); }},
      {ToUpperCopy(specialAbilityEffectsText[AbilityEffectText::CommandPointsColumn]), number,
       [](const Fleet& f) { return MakeItemCell(DescribeCommandPoints(f.id)); }},
      {titles[Title::Scrap], {}, [](const Fleet& f) { return MakeScrapCell(f.id); }},
  };
}

void FollowFleetRow(unsigned, const std::shared_ptr<DataRow>& row) {
  const TASKFORCE_DEF* taskForce = FindRowTaskForce(*row);
  if (taskForce) TextLinkCallback(MakeShipLink(Screen::GalaxyMap, taskForce->ships[0]))(nullptr, 1);
}

}  // namespace

bool ConfigureFleetList(ManagedInterface& interface) {
  const CallStackMarker marker("managed_interface::ConfigureFleetList", "ManagedInterface_ManagementLists");
  GridView* grid = FindListGrid(interface, "gvFleetList");
  if (!grid) return true;
  const auto table = std::make_shared<DataTable>();
  const auto columns = GetFleetColumns();
  AddListColumns(*table, columns);
  for (const u32 id : TaskForcesOf(GetPlayerId())) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    const OBJ_DEF* lead = IsListedFleet(taskForce) ? FindLiveObject(taskForce.ships[0]) : nullptr;
    if (!lead) continue;
    const std::span<const u32> ships = ShipsOf(taskForce);
    const Fleet fleet{id, taskForce, {ships.begin(), ships.end()}, *lead};
    AddListRow(*table, columns, fleet).Set(taskForceKey, unsigned(id));
  }
  grid->SetSelectionChangedHandler(FollowFleetRow);
  grid->hoverChanged = [&interface](unsigned, const std::shared_ptr<DataRow>& row) {
    ShowFleetHoverPanel(interface, row);
  };
  ShowListTable(*grid, table);
  return true;
}

}  // namespace managed_interface
