#include "screens/galaxy_map/InterfacePass.h"

#include <algorithm>

#include "app/CAsh.h"
#include "engine/RenderBatch.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "gui/ManagedInterface.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/renderer/Selectors.h"
#include "screens/galaxy_map/system_panel/SystemPanelDrawing.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelDrawing.h"
#include "screens/galaxy_map/windows/ButtonBar.h"
#include "screens/galaxy_map/windows/LegendWindow.h"
#include "screens/galaxy_map/windows/ObjectListsButtons.h"
#include "screens/galaxy_map/windows/OfficeSlide.h"
#include "screens/galaxy_map/windows/TopBar.h"
#include "screens/galaxy_map/windows/WindowDrawing.h"
#include "screens/lists/panels/ObjectListsPanel.h"

namespace galaxyMapView {

namespace {

constexpr int menuLayer = 451, veilLayer = 811;

void CoverScreen(float opacity, int layer) {
  view.interfaceBatch->AddRect({0, 0, backBufferWidth, backBufferHeight}, {.fill = {0, 0, 0, opacity}, .layer = layer});
}

void CopySwitches() {
  const GameSettings& settings = *pAsh->preferences;
  view.showAllTaskforces = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllTaskforces);
  view.showAllStars = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars);
  view.showStarNames = settings.GetBool("Legend_StarNames");
  view.showGrid = settings.GetBool("Legend_Grid");
  view.showLocalTrade = settings.GetBool("Legend_LocalTrade");
  view.showMinorTrade = settings.GetBool("Legend_MinorTrade");
  view.showMajorTrade = settings.GetBool("Legend_MajorTrade");
}

// --- Lists, bars and menus

void ComposeLists() {
  using namespace objectListsView;
  for (ObjectListsPanel* panel : {&GetObjectListsPanel(), &GetGalaxyMapListsPanel()}) {
    panel->Render(*view.interfaceBatch, GetWindowLayer(&panel->mainWindow));
  }
  DrawInItsLayer(pAsh->GetInterfaceWindow().get());
}

void DarkenBehindMenu() {
  constexpr float percentPerSecond = 200, darkestBackdrop = 80;
  const bool open = processWindows.gameMenuWindow && processWindows.gameMenuWindow->IsVisible();
  view.gameMenuBackdrop = std::clamp(
      view.gameMenuBackdrop + float(frameSeconds) * percentPerSecond * (open ? 1.0f : -1.0f), 0.0f, darkestBackdrop);
  if (view.gameMenuBackdrop > 0) CoverScreen(view.gameMenuBackdrop / 100, menuLayer);
}

void ComposeBars() {
  ComposeButtonBar();
  DarkenBehindMenu();
  ComposeTopBar(view.gameMenuBackdrop > 0 ? menuLayer : GetWindowLayer(view.topBarWindow.get()));
  Draw(view.reasonLabel.get(), menuLayer);
  Draw(processWindows.gameMenuWindow.get(), menuLayer);
  Draw(processWindows.CheatPanel.get(), menuLayer);
  if (!processWindows.legendWindow) return;
  PlaceLegendWindow();
  DrawInItsLayer(processWindows.legendWindow.get());
}

// A new game comes out of the dark.
void LiftVeil() {
  float& left = gameState.newGameIntroTimer;
  if (left > float(frameSeconds)) {
    CoverScreen(std::min(left * 0.5f, 1.0f), veilLayer);
    left -= float(frameSeconds);
  } else {
    left = 0;
  }
}

}  // namespace

void RebuildAnimatedTopBatch(int sector, int subSector) {
  const CallStackMarker marker("galaxyMapView::RebuildAnimatedTopBatch", "galaxyMap_view");
  UpdateCommandPoints();
  CopySwitches();
  view.overlayBatch->Clear();
  view.interfaceBatch->Clear();
  DrawLocationSelector(sector, subSector, float(frameSeconds));
  DrawEngagedSelectors(float(frameSeconds));
  InitMapSignals().drawMap.Emit(*view.overlayBatch);

  ComposeTaskForcePanel(sector, subSector);
  ComposeSystemPanel();
  ComposeLists();
  ComposeListsButtons();
  DrawSystemBodies();
  ComposeBars();
  ComposeOffice();
  LiftVeil();
}

}  // namespace galaxyMapView
