#include "screens/galaxy_map/orders/TaskForceCommands.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "gui/GuiContext.h"
#include "race/colonies/ColonyQueries.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/TravelFigures.h"
#include "screens/galaxy_map/task_force_panel/TaskForceInfo.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"

namespace galaxyMapView {

// --- Selecting

bool CanSelectedTaskForceReceiveOrders() {
  return TaskForceHandle(view.selectedTaskForce).CanReceiveOrders();
}

void SelectTaskForce(u32 taskForceId, bool focusCamera) {
  const OBJ_DEF* lead = TaskForceHandle(taskForceId).GetLeadShip();
  if (!lead || !IsMobileShip(*lead)) return;
  if (focusCamera) FocusCamera(int(lead->sector), int(lead->subSector), true, -1, 0, 0, 0);
  view.pendingOrder = OrderKind::None;
  view.overlayDirty = view.taskForcePanelDirty = view.planetPanelDirty = true;
  if (IsOwnTaskForce(taskForceId)) view.taskForceToSelect = taskForceId;
}

bool IsIdle(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce || taskForce->owner != pAsh->playerRaceId || taskForce->order != Order::None) return false;
  const TaskForceHandle handle(taskForceId);
  const OBJ_DEF* lead = handle.GetLeadShip();
  return lead && IsMobileShip(*lead) && !AnyShipBeingRefit(handle.GetShipIds());
}

void SelectNextIdleTaskForce(bool backwards) {
  const int count = int(gameState.taskForceCount), step = backwards ? -1 : 1;
  int index = std::max(int(view.selectedTaskForce), 1) - 1 + step;
  for (int tries = 0; tries < count; ++tries, index += step) {
    const int id = (index % count + count) % count + 1;
    if (!IsIdle(u32(id))) continue;
    SelectTaskForce(u32(id), true);
    return;
  }
}

// --- Answers to the player

void RejectCommand(const std::string& message) {
  view.commandMessages.push_back(message);
  UpdateTaskForceInfo(false);
  guiContext.PlaySound("uiCommandInvalid");
}

void AcceptCommand(OrderKind orderKind) {
  view.lastAcceptedOrder = orderKind;
  view.orderFeedbackOpacity = 100;
  view.orderFeedbackHold = 1.5f;
  guiContext.PlaySound("uiCommandValid");
  MarkListsStale();
  AutoSelectIdleTaskForce();
}

// --- The range of supply

void CountPathCellsOutsideSupply(u32 taskForceId, const SubSector& target, int& outsideSupply, int& slowed) {
  outsideSupply = slowed = 0;
  if (GetCellIndex(target.sector, target.subSector) < 0) return;
  std::vector<SubSector> places;
  TaskForceHandle(taskForceId).GetOccupiedSubSectors(places);
  for (const SubSector& place : places) {
    const TravelFigures travel = GetTravelFigures(taskForceId, place, target);
    outsideSupply += travel.outsideSupply;
    slowed += travel.slowed;
  }
}

bool LeavesSupplyRange(u32 taskForceId, const SubSector& target) {
  if (GetCellIndex(target.sector, target.subSector) < 0) return true;
  const TaskForceHandle taskForce(taskForceId);
  if (!taskForce.extension) return true;
  const auto isSupplied = [&](u32 sector, u32 subSector) {
    return taskForce.extension->IsInSupplyRange(int(sector), int(subSector));
  };
  const int player = GetPlayerId();
  if (!isSupplied(target.sector, target.subSector) &&
      GetSystemOwner(player, quorvex_helpers::GetSystemInSubSector(target.sector, target.subSector)) != player) {
    return true;
  }
  // Whoever is outside already, with one ship or all, may come back by any way.
  const auto isOutside = [&](const OBJ_DEF& ship) { return !isSupplied(ship.sector, ship.subSector); };
  if (taskForce.record && HasShipThat(*taskForce.record, isOutside)) return false;
  int outsideSupply = 0, slowed = 0;
  CountPathCellsOutsideSupply(taskForceId, target, outsideSupply, slowed);
  return outsideSupply != 0;
}

void CheckSupplyUnderPointer(const SubSector& cell) {
  if (!view.selectedTaskForce || !view.orderTargeting) return;
  view.commandMessages.clear();
  if (LeavesSupplyRange(view.selectedTaskForce, cell)) RejectCommand(galaxyMapMessages[MapMessage::LeavesSupplyRange]);
}

}  // namespace galaxyMapView
