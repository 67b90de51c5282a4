// The task forces that the player can command in a combat. Pointing at one turns the camera to it; a click gives it the
// next move.
#include <utility>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/MessageLink.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "gui/GuiContext.h"
#include "screens/lists/grids/ManagementLists.h"
#include "screens/lists/panels/ListRows.h"
#include "screens/lists/panels/ListStyles.h"
#include "screens/lists/panels/ObjectListsPanel.h"
#include "screens/sector/SectorScreen.h"

namespace objectListsView::ComsList {

namespace {

bool IsActive(u32 taskForceId) {
  const OBJ_DEF* acting = FindObject(tactical.selectedObject);
  return acting && acting->taskForceId == taskForceId;
}

// The first ship that counts, 0 when the task force isn't listed.
u32 FindListedShip(const TaskForceHandle& taskForce, bool combatantsOnly) {
  const OBJ_DEF* first = FindObject(taskForce.record->ships[0]);
  if (!first) return 0;
  for (const ShipType type : {ShipType::Shipyard, ShipType::Stargate, ShipType::Missile, ShipType::Mine}) {
    if (first->shipType == type) return 0;
  }
  // The rounds of the galaxy map never stop for a colony without weapons.
  if (!combatantsOnly && first->shipType == ShipType::Planet && !HasArms(*taskForce.record)) return 0;
  for (const u32 id : taskForce.GetShipIds()) {
    if (FindLiveObject(id) && (!combatantsOnly || GetObjectExtension(id).inCombat)) return id;
  }
  return 0;
}

std::string GetStatus(const TaskForceHandle& taskForce) {
  if (!taskForce.CanReceiveOrders())
    return FormatString("%1% %2%", objectListViewTitles[ObjectListText::InTransit],
                        objectListViewTitles[ObjectListText::NoCommunications]);
  return taskForce.record->engaged ? objectListViewTitles[ObjectListText::InCombat]
                                   : ordersText[taskForce.record->order];
}

void EndCameraPreview() {
  if (std::exchange(sectorScreen.listsHoverTaskForce, 0)) {
    pAsh->FocusSectorCamera(tactical.selectedObject, TargetKind::Object, 0);
  }
}

void MouseInCb(GuiControl& cell) {
  const u32 id = GetRowId(cell);
  const TASKFORCE_DEF* taskForce = FindTaskForce(id);
  if (!taskForce) return;
  ObjectListsPanel& panel = *GetRowPanel(cell);
  ShowTaskForceShips(panel, id);
  if (std::exchange(sectorScreen.listsHoverTaskForce, id) != id) {
    pAsh->FocusSectorCamera(taskForce->ships[0], TargetKind::Object, 0);
  }
  panel.hoverCell = GetDataCell(cell);
  if (!IsActive(id)) HighlightRow(cell, RowLook::Hovered);
}

void MouseOutCb(GuiControl& cell) {
  const u32 id = GetRowId(cell);
  const Departure departure = NoteDeparture(cell);
  if (departure == Departure::FromList && sectorScreen.listsHoverTaskForce == id) EndCameraPreview();
  if (departure != Departure::WithinRow && !IsActive(id)) HighlightRow(cell, RowLook::Normal);
}

void MouseBtnCb(GuiControl& cell, bool pressed, bool clicked) {
  const TaskForceHandle taskForce(GetRowId(cell));
  if (!taskForce.record || IsActive(taskForce.tfId)) return;
  if (!taskForce.CanReceiveOrders()) {
    if (pressed) guiContext.PlaySound("uiCommandInvalid");
    return;
  }
  EndCameraPreview();
  HighlightRow(cell, pressed ? RowLook::Pressed : RowLook::Normal);
  if (!clicked || !tactical.tacticalPaused) return;  // while a move is shown its ship has yet to finish its turn
  GetSectorListsPanel().dirty = true;
  GetSectorListsPanel().Show(false);
  tactical.tacticalFocusLockPending = true;
  TurnToTaskForce(taskForce.tfId);
}

}  // namespace

std::shared_ptr<DataTable> Populate(ObjectListsPanel& panel) {
  static CellHandlers handlers(MouseInCb, MouseOutCb, MouseBtnCb);
  const auto table = std::make_shared<DataTable>();
  AddColumn(*table, fleetListColumnNames[FleetColumnText::Name]);
  AddColumn(*table, fleetListColumnNames[FleetColumnText::Location]);
  AddColumn(*table, fleetListColumnNames[FleetColumnText::Sector], MakeSort(ManagementLists::SectorSort()));
  AddColumn(*table, fleetListColumnNames[FleetColumnText::Units], MakeSort(NumericSort()));
  AddColumn(*table, fleetListColumnNames[FleetColumnText::Type]);
  AddColumn(*table, fleetListColumnNames[FleetColumnText::Status]);
  const bool instanced = IsInstancedCombatOn();
  for (const u32 id : TaskForcesOf(GetPlayerId())) {
    const TaskForceHandle taskForce(id);
    const u32 shipId = FindListedShip(taskForce, instanced);
    const OBJ_DEF* ship = FindObject(shipId);
    if (!ship) continue;
    const bool reachable = taskForce.CanReceiveOrders();
    AddListRow(*table, panel, handlers,
               {GetListedName(*taskForce.record),
                quorvex_helpers::GetSystemName(quorvex_helpers::GetSystemInSubSector(ship->sector, ship->subSector)),
                GetCellNumbers(ship->sector, ship->subSector), ToString(taskForce.record->shipCount),
                taskforceTypesText[taskForce.record->tfType], GetStatus(taskForce)},
               {id, reachable ? MakeShipLink(Screen::GalaxyMap, shipId) : nullptr, !reachable});
  }
  return table;
}

void MarkActiveTaskForce(DataGridView& view) {
  for (const auto& row : view.table->rows) {
    if (!IsActive(*row->GetValue<u32>(0))) continue;
    for (const auto& cell : row->cells) SetActiveCellStyle(*cell->style);
  }
}

}  // namespace objectListsView::ComsList
