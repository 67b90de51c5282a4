// The arrows on a planet's row that move troops between the planet and the ships of the selected task force.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/TaskForceHandle.h"
#include "foundation/Numbers.h"
#include "game/GameState.h"
#include "gui/GuiContext.h"
#include "gui/ImageButton.h"
#include "gui/Label.h"
#include "race/TaskForceOrders.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/PlanetClicks.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/SystemPanel.h"
#include "screens/galaxy_map/TaskForcePanel.h"
#include "screens/galaxy_map/TroopArrows.h"

namespace galaxyMapView {

TroopManagementClickCallback TroopManagementClickCallback::unload(true), TroopManagementClickCallback::load(false);

// The computer would move the troops back otherwise.
static void HoldSupply(const OBJ_DEF& ship, u32 turns) {
  if (FindTaskForce(ship.taskForceId)) {
    GetTaskForceExtension(ship.taskForceId).troopTransferTurn = gameState.turn + turns;
  }
}

static void MoveTroops(u32 taskForceId, u32 planetId, u32& planetTroops, bool unloads) {
  for (const u32 shipId : GetShips(taskForceId)) {
    if (!IsAtPlanet(shipId, planetId)) continue;
    OBJ_DEF& ship = *FindObject(shipId);
    const u32 capacity = GetTroopCapacity(ship);
    if (unloads ? ship.soldiers == 0 : ship.soldiers >= capacity) continue;
    if (unloads) {
      const u32 moved = std::min(ship.soldiers, troopsPerPod);
      ship.soldiers -= moved;
      planetTroops += moved;
    } else {
      const u32 moved = std::min({capacity - ship.soldiers, troopsPerPod, planetTroops});
      ship.soldiers += moved;
      planetTroops -= moved;
    }
    HoldSupply(ship, unloads ? 5 : 1);
    return;
  }
}

void ShowTroopArrows(const TroopWidget& widget, u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  const PLANET_DEF* planet = FindPlanet(widget.planetId);
  if (!taskForce || !planet || taskForce->owner >= raceSlots) return;
  const u32 onPlanet = planet->troops[taskForce->owner];
  const TroopRoom room = CountTroopsAt(taskForceId, widget.planetId);
  widget.loadArrow->SetVisible(onPlanet != 0 && room.aboard < room.capacity);
  widget.unloadArrow->SetVisible(room.aboard > 0);
  widget.troopCount->SetText(quorvex_helpers::FormatNumber(1, onPlanet));
}

bool TroopManagementClickCallback::operator()(GuiControl* arrow, u32) {
  if (button != 1 || pressed || doubleClick || !arrow->IsMouseDown()) return true;
  const u32 taskForceId = GetSelectedTaskForceId();
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  const auto widget = systemPanel.troopWidgets.find(static_cast<u32>(arrow->GetUserValue(0)));
  if (!taskForce || taskForce->owner >= raceSlots || widget == systemPanel.troopWidgets.end()) return true;
  PLANET_DEF* planet = FindPlanet(widget->first);
  if (!planet) return true;
  constexpr u32 loadTroops = 29, unloadTroops = 30;
  constexpr int stop = 3;
  if (taskForce->order == loadTroops || taskForce->order == unloadTroops) {
    SetTaskForceOrder(taskForceId, 0, pAsh->races[taskForce->owner], stop, 0);
  }
  MoveTroops(taskForceId, widget->first, planet->troops[taskForce->owner], unloads_);
  ShowTroopArrows(widget->second, taskForceId);
  guiContext.PlaySound("uiMouseWheelScroll");
  RefreshOrdersMenu(false);
  return true;
}

}  // namespace galaxyMapView
