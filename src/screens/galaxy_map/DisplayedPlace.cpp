#include "screens/galaxy_map/DisplayedPlace.h"

#include "app/CAsh.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "galaxy/Places.h"
#include "gui/Window.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/orders/EngageSector.h"
#include "screens/galaxy_map/renderer/Selectors.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanel.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"
#include "screens/galaxy_map/windows/WindowLayers.h"

void GalaxyView(int sector, int subSector) {
  using namespace galaxyMapView;
  u32 &lastSector = view.lastDispQuadrant, &lastSubSector = view.lastDispSector;
  RestartLocationSelector();
  CAsh& game = *pAsh;
  if (GetCellIndex(u32(sector), u32(subSector)) >= 0) {
    game.currentSector = u32(sector);
    game.currentSubSector = u32(subSector);
  } else if (GetCellIndex(lastSector, lastSubSector) >= 0) {
    game.currentSector = lastSector;
    game.currentSubSector = lastSubSector;
  } else if (GetCellIndex(game.currentSector, game.currentSubSector) < 0) {
    WriteLog(logs::errors, "GalaxyView() : Error - dispQuadrant or dispSector outside normal range", true);
    return;
  }
  lastSector = game.currentSector;
  lastSubSector = game.currentSubSector;

  const int shownSector = int(lastSector), shownSubSector = int(lastSubSector);
  ResetSelection();
  RebuildTaskForcePanel(shownSector, shownSubSector);
  UpdateSystemPanel(shownSector, shownSubSector, true, false);
  view.taskForcePanelOffset = {0, 15 * float(backBufferHeight) / 768};
  UpdateEngageSectorButton(shownSector, shownSubSector);
  AutoSelectIdleTaskForce();
  SetActiveControl(view.SystemPanel.get());
  SetActiveControl(view.taskForcePanelWindow.get());
}
