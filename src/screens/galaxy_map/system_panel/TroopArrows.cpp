// The arrows on a planet's row that move troops between the planet and the ships of the selected task force.
#include <algorithm>

#include "app/CAsh.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"
#include "gui/GuiContext.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/system_panel/PlanetClicks.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/system_panel/TroopArrows.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"

namespace galaxyMapView {

TroopManagementClickCallback TroopManagementClickCallback::unload(true), TroopManagementClickCallback::load(false);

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
  if (button != MouseButton::Left || pressed || doubleClick || !arrow->IsMouseDown()) return true;
  const u32 taskForceId = view.selectedTaskForce;
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  const auto widget = systemPanel.troopWidgets.find(u32(arrow->GetUserValue(0)));
  if (!taskForce || taskForce->owner >= raceSlots || widget == systemPanel.troopWidgets.end()) return true;
  if (!FindPlanet(widget->first)) return true;
  MoveTroops(taskForceId, widget->first, unloads_);
  ShowTroopArrows(widget->second, taskForceId);
  guiContext.PlaySound("uiMouseWheelScroll");
  RefreshOrdersMenu(false);
  return true;
}

}  // namespace galaxyMapView
