// Ships that the player moves from one task force to another, and what the map remembers of task forces whose ids
// change by it.
#include <iterator>

#include "app/CAsh.h"
#include "fleet/task_forces/PlayerOrders.h"
#include "foundation/Signals.h"
#include "galaxy/GameState.h"
#include "gui/GuiControl.h"
#include "gui/Window.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/Regrouping.h"
#include "screens/galaxy_map/orders/TravelFigures.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/windows/PanelLooks.h"

namespace galaxyMapView {

static void OnRegrouped() {
  ForgetTravelFigures();
  view.taskForcePanelDirty = true;
  MarkListsStale();
}

static bool DropOnTaskForce(u32 shipId, u32 targetId) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const bool wasLast = FindTaskForce(ship.taskForceId)->shipCount == 1;
  if (!JoinTaskForce(shipId, targetId)) return false;
  // The end of the emptied task force may have given the target another id.
  if (wasLast) view.selectedTaskForce = ship.taskForceId;
  OnRegrouped();
  return true;
}

bool DropShip(u32 shipId, u32 targetTaskForce) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || ship->shipType == ShipType::Station || !FindTaskForce(ship->taskForceId)) return false;
  if (targetTaskForce == ship->taskForceId) return true;
  if (targetTaskForce) return DropOnTaskForce(shipId, targetTaskForce);
  if (SplitShip(shipId)) OnRegrouped();
  return false;
}

void ReleasePickedUpShip() {
  if (!view.pickedUpShip) return;
  view.pickedUpShip.reset();
  RefreshShipList(view.selectedTaskForce);
}

void MergeIntoSelected(u32 taskForceId) {
  const std::vector<u32> ships = GetShips(taskForceId);
  const std::vector<u32> selected = GetShips(view.selectedTaskForce);
  if (selected.empty()) return;
  for (const u32 shipId : ships) {
    // Each emptied task force may give the selected one another id; its lead ship keeps the place.
    const OBJ_DEF* lead = FindLiveObject(selected.front());
    if (lead) DropShip(shipId, lead->taskForceId);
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
  if (view.hoveredShip == shipId) view.hoveredShip = 0;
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
