// The fleet tab of the object lists: a click on a row leads to the task force, one on its last cell gives it up. The
// game never opens it; the player's list of task forces is grids/FleetGrid.cpp.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/Strength.h"
#include "fleet/ships/Upkeep.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceTexts.h"
#include "foundation/MessageLink.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "gui/controls/Label.h"
#include "race/money/RaceMoney.h"
#include "screens/galaxy_map/orders/Scrapping.h"
#include "screens/lists/grids/ManagementLists.h"
#include "screens/lists/panels/ListRows.h"

namespace objectListsView::FleetList {

using namespace quorvex_helpers;

namespace {

bool IsListed(const TASKFORCE_DEF& taskForce) {
  return taskForce.shipCount && taskForce.tfType != TaskForceType::Missile &&
         taskForce.tfType != TaskForceType::Shipyards && taskForce.tfType != TaskForceType::Planet;
}

void Warn(GuiControl& cell, u32 ground) {
  auto& label = dynamic_cast<Label&>(cell);
  label.SetBackgroundColour(ground, true);
  label.SetColour(ToControlColour(1, 1, 1));
  label.SetHoverColour(ToControlColour(1, 1, 1));
  label.SetClickColour(ToControlColour(1, 1, 1));
}

void MouseInCb(GuiControl& cell) {
  ShowTaskForceShips(*GetRowPanel(cell), GetRowId(cell));
  EnterRow(cell);
}

void ScrapInCb(GuiControl& cell) {
  constexpr u32 orange = 0x008cff;
  MouseInCb(cell);
  Warn(cell, orange);
}

void ScrapBtnCb(GuiControl& cell, bool pressed, bool clicked) {
  constexpr u32 red = 0x0000ff;
  HighlightRow(cell, pressed ? RowLook::Pressed : RowLook::Normal);
  if (pressed) Warn(cell, red);
  if (clicked) galaxyMapView::ScrapFleetPrompt(GetRowId(cell));
}

void AddColumns(DataTable& table) {
  using enum FleetColumnText;
  const SortPredicate number = MakeSort(NumericSort());
  AddColumn(table, fleetListColumnNames[Name]);
  AddColumn(table, fleetListColumnNames[Location]);
  AddColumn(table, fleetListColumnNames[Sector], MakeSort(ManagementLists::SectorSort()));
  AddColumn(table, fleetListColumnNames[Units], number);
  AddColumn(table, fleetListColumnNames[Orders]);
  AddColumn(table, fleetListColumnNames[Target]);
  AddColumn(table, fleetListColumnNames[Maintenance], number, FormatLargeNumberText);
  AddColumn(table, fleetListColumnNames[Strength], number, FormatNumberText);
  AddColumn(table, fleetListColumnNames[Scrap]);
}

}  // namespace

std::shared_ptr<DataTable> Populate(ObjectListsPanel& panel) {
  static CellHandlers handlers(MouseInCb, LeaveRow, FollowRowLink), scrapHandlers(ScrapInCb, LeaveRow, ScrapBtnCb);
  const auto table = std::make_shared<DataTable>();
  AddColumns(*table);
  for (const u32 id : TaskForcesOf(GetPlayerId())) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    const OBJ_DEF* lead = IsListed(taskForce) ? FindLiveObject(taskForce.ships[0]) : nullptr;
    if (!lead) continue;
    const float strength = SumStrength(TaskForceHandle(id).GetShipIds());
    DataRow& row = AddListRow(
        *table, panel, handlers,
        {GetListedName(taskForce), GetSystemName(GetSystemInSubSector(lead->sector, lead->subSector)),
         GetCellNumbers(lead->sector, lead->subSector), ToString(taskForce.shipCount), ordersText[taskForce.order],
         GetTaskForceTargetText(taskForce, id), ToString(GetTaskForceMaintenance(id, false)),
         FloatToStringTrimmed(strength), fleetListColumnNames[FleetColumnText::Scrap]},
        {id, MakeShipLink(Screen::GalaxyMap, taskForce.ships[0])});
    scrapHandlers.Attach(*row.cells.back());
  }
  return table;
}

}  // namespace objectListsView::FleetList
