// Ships that the player moves from one task force to another, and what the map remembers of task forces whose ids
// change by it.
#include <iterator>

#include "app/CAsh.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Signals.h"
#include "game/GameServices.h"
#include "game/GameState.h"
#include "gui/GuiControl.h"
#include "gui/Window.h"
#include "race/forces/TaskForceOrders.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/Regrouping.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/orders/TravelFigures.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanel.h"
#include "screens/galaxy_map/windows/PanelLooks.h"

namespace galaxyMapView {

static void OnRegrouped() {
  ForgetTravelFigures();
  view.taskForcePanelDirty = true;
  MarkListsStale();
}

static void SplitShip(u32 shipId) {
  OBJ_DEF& ship = *FindObject(shipId);
  const TASKFORCE_DEF& source = *FindTaskForce(ship.taskForceId);
  if (source.shipCount < 2 || gameState.taskForceCount >= static_cast<u32>(maxTaskForces)) return;
  const u32 homePlanet = source.orbitPlanet;
  RemoveShipFromTaskForce(shipId);
  const u32 created = CreateTaskforce(shipId, homePlanet);
  ship.taskForceId = created;
  FindTaskForce(created)->tfType = TaskForceType::Ships;
  SetTaskForceOrder(created, 0, ship.owner < raceSlots ? pAsh->races[ship.owner] : nullptr, Order::Stop, 0);
  OnRegrouped();
}

static bool JoinTaskForce(u32 shipId, u32 targetId) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const TASKFORCE_DEF& source = *FindTaskForce(ship.taskForceId);
  const TASKFORCE_DEF* target = FindTaskForce(targetId);
  const OBJ_DEF* lead = target && target->shipCount ? FindLiveObject(target->ships[0]) : nullptr;
  if (!lead || !IsMobileShip(*lead) || lead->owner != source.owner) return false;
  const bool wasLast = source.shipCount == 1;
  if (!quorvex_helpers::MoveShipToTaskForce(shipId, targetId)) return false;
  // The end of the emptied task force may have given the target another id.
  if (wasLast) SetSelectedTaskForceId(static_cast<int>(ship.taskForceId));
  OnRegrouped();
  return true;
}

bool DropShip(u32 shipId, int targetTaskForce) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || ship->shipType == ShipType::Station || !FindTaskForce(ship->taskForceId)) return false;
  if (targetTaskForce == static_cast<int>(ship->taskForceId)) return true;
  if (targetTaskForce > 0) return JoinTaskForce(shipId, static_cast<u32>(targetTaskForce));
  SplitShip(shipId);
  return false;
}

void ReleasePickedUpShip() {
  if (!view.pickedUpShip) return;
  view.pickedUpShip.reset();
  RefreshShipList(int(GetSelectedTaskForceId()));
}

void MergeIntoSelected(u32 taskForceId) {
  const std::vector<u32> ships = GetShips(taskForceId);
  const std::vector<u32> selected = GetShips(GetSelectedTaskForceId());
  if (selected.empty()) return;
  for (const u32 shipId : ships) {
    // Each emptied task force may give the selected one another id; its lead ship keeps the place.
    const OBJ_DEF* lead = FindLiveObject(selected.front());
    if (lead) DropShip(shipId, static_cast<int>(lead->taskForceId));
  }
}

// --- Task forces and ships that end while their entries are shown

static void RenumberSelectors(u32 oldId, u32 newId) {
  const Window* strip = FindTaskForceStrip();
  if (!strip) return;
  for (const auto& child : strip->GetChildren()) {
    if (child->GetName() == "TFSelector" && child->GetUserValue(0) == oldId) child->SetUserValue(newId, 0);
  }
}

static void ForgetShip(u32 shipId) {
  if (view.hoveredShip == static_cast<int>(shipId) - 1) view.hoveredShip = -1;
  if (view.pickedUpShip && view.pickedUpShip->GetUserValue(0) == shipId) view.pickedUpShip.reset();
  view.taskForcePanelDirty = true;
}

void FollowPanelEntries() {
  static const char owner = 0;
  GetTaskForceSignals().deleted.Connect(&owner, [](unsigned id) {
    RenumberSelectors(id, 0);
    ForgetTravelFigures();
  });
  GetTaskForceSignals().renumbered.Connect(&owner, RenumberSelectors);
  InitObjectSignals().shipDestroyed.Connect(&owner, ForgetShip);
}

}  // namespace galaxyMapView
