// The way onto the galaxy map, from every other screen.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "engine/VideoManager.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/SupplyRange.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/ScreenFade.h"
#include "gui/Textures.h"
#include "gui/Tooltip.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "screens/common/GridLines.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/PreferencesWindow.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/galaxy_map/DisplayedPlace.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/orders/TravelFigures.h"
#include "screens/galaxy_map/renderer/MapRenderer.h"
#include "screens/galaxy_map/renderer/TradeLanes.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/task_force_panel/TaskForceClicks.h"
#include "screens/galaxy_map/windows/ButtonBar.h"
#include "screens/galaxy_map/windows/ButtonCallbacks.h"
#include "screens/galaxy_map/windows/LegendWindow.h"
#include "screens/galaxy_map/windows/ObjectListsButtons.h"
#include "screens/galaxy_map/windows/TopBar.h"
#include "screens/galaxy_map/windows/WindowLayers.h"
#include "screens/lists/panels/ObjectListsPanel.h"

using namespace galaxyMapView;

namespace {

void SetWindowVisible(const std::shared_ptr<Window>& window, bool visible) {
  if (window) window->SetVisible(visible);
}

bool IsTicked(const std::shared_ptr<Window>& window, const char* checkBox) {
  const auto* box = window ? dynamic_cast<const CheckBox*>(window->FindChild(checkBox)) : nullptr;
  return box && box->IsChecked();
}

// Between turns the player chooses anew where his ships engage, unless combats are fought one by one or one is under
// way.
void ForgetEngagedPlaces() {
  const bool instanced = IsInstancedCombatOn();
  const bool fighting = gameState.focusTaskForce != 0 && tactical.tacticalManualMode != 0;
  CRace* player = FindRace(GetPlayerId());
  if (!instanced && !fighting && player) player->engageSectors.clear();
}

void BeginVisit() {
  EndPause();
  if (view.interfaceFadeTimer.GetProgress() < 1) view.interfaceFadeDirection = 1;
  view.guiScale = float(backBufferHeight) / 768;
  view.taskForcePanelWindow->SetMovedCallback(GetTaskforcePanelMoveCallback());
  view.mapNotices.clear();
  RebuildSupplyRangeMaps(pAsh->playerRaceId);  // a talk may have changed who supplies his ships
  ForgetTravelFigures();                       // of another game, or of the supply ranges before
  view.thumbnailCapturePending = false;
  view.keyboardFocusControl.reset();
  view.gameMenuBackdrop = 0;
  if (const auto& tooltip = pAsh->tooltip) {
    tooltip->BeginScreen();
  }
  InitMapSignals().mapEntered.Emit();
  if (pAsh->videoManager) pAsh->videoManager->DestroyAllClips();
  pAsh->QueueMusic(MusicTrack::Ambience, true);
  ForgetEngagedPlaces();
  view.interfaceComponentsTexture = FindTexture("screens/interface/interface_components.tga");
}

// The map comes out of the black, except from a look into a sector.
void FadeScreenIn() {
  constexpr float introSeconds = 2;
  view.newGameFirstView = std::fabs(gameState.newGameIntroTimer - introSeconds) <= epsilon;
  if (view.newGameFirstView) view.interfaceFadeTimer.remaining = 0;
  const auto& fade = pAsh->screenFade;
  if (!fade) return;
  const bool fromLook = previousScreenId == Screen::Sector && pAsh->IsOwnView();
  if (!view.newGameFirstView && previousScreenId != currentScreenId && !fromLook) {
    fade->FadeIn(standardFade);
  } else {
    fade->FadeIn(0);
  }
}

// Those of another game.
void CloseLists() {
  objectListsView::HidePanels();
  if (const auto lists = pAsh->GetInterfaceWindow()) lists->Hide(0);
}

void ConnectGameMenu() {
  ConnectLegendCloseButton();
  if (pAsh->saveGameInterface) pAsh->saveGameInterface->Hide(standardFade);
  auto& menu = processWindows.gameMenuWindow;
  if (!menu) menu = MakePreferencesWindow();
  const std::pair<const char*, GuiControlCallback*> buttons[] = {
      {"LoadBtn", &LoadGameClickCallback}, {"SaveBtn", &SaveGameClickCallback}, {"ExitBtn", &ExitClickCallback}};
  for (const auto& [name, callback] : buttons) {
    if (GuiControl* button = menu->FindChild(name)) SetInterfaceButtonCallback(*button, callback);
  }
}

void ResetVisit() {
  std::fill(std::begin(pAsh->perSubSectorMarks), std::end(pAsh->perSubSectorMarks), 0);
  wantedCursorKind = CursorKind::Arrow;
  systemPanel.systemPanelSector = systemPanel.systemPanelSubSector = -1;
  view.showAllTaskforces = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllTaskforces);
  view.showAllStars = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars);
  view.showStarNames = IsTicked(processWindows.legendWindow, "ShowStarNamesCheckBox");
  view.showShipNames = IsTicked(processWindows.legendWindow, "ShowShipNamesCheckBox");
  view.selectedTaskForce = 0;
  view.hoveredTaskForce = 0;
  view.hoveredShip = 0;
  view.mapDragging = view.mapLeftButtonDown = view.orderTargeting = false;
  view.pressedWindow = nullptr;
  view.pickedUpShip.reset();
  view.keyState = nullptr;
  camera.animationTime = 0;
  camera.locked = false;
}

void MakeReasonLabel() {
  if (view.reasonLabel) return;
  view.reasonLabel = std::make_shared<Label>("", pAsh->GetFont(10, {.scaleToScreen = true}), 0xc8c8c8);
  Label& label = *view.reasonLabel;
  label.SetBackgroundColour(0x2b1e17);
  label.SetBackgroundOpacity(95);
  label.SetBorderSize(1);
  label.SetBorderColour(0x754e35);
  label.SetMargins({4, 4, 4, 4});
  label.SetVisible(false);
}

void MakeBatches() {
  const auto make = [](std::shared_ptr<RenderBatch>& batch) {
    if (!batch) batch = std::make_shared<RenderBatch>(backBufferWidth, backBufferHeight, pAsh->textureManager);
  };
  make(view.mapBatch);
  make(view.overlayBatch);
  make(view.interfaceBatch);
  if (view.panelFrameBatch) return;
  make(view.panelFrameBatch);
  const IntRect grid{int(layout.left), int(layout.top), int(layout.left + layout.width),
                     int(layout.top + layout.height)};
  const Colour thin{0, 35 / 255.0f, 66 / 255.0f, 1}, strong{88 / 255.0f, 133 / 255.0f, 170 / 255.0f, 1};
  DrawGrid(*view.panelFrameBatch, grid, 0, 0, layout.gridLineWidth, layout.subSectorWidth, layout.subSectorHeight, thin,
           true, false, 0);
  DrawGrid(*view.panelFrameBatch, grid, 0, 0, layout.gridLineWidth, layout.sectorWidth, layout.sectorHeight, strong,
           true, false, 0);
}

// The legend lies in a layer of the map's own interface.
void ShowLegend() {
  const auto host = pAsh->GetGalaxyMapInterface();
  if (!host) return;
  host->Show(ManagedInterface::Empty, standardFade);
  view.managedInterfaceLayer =
      host->ShowInLayer(ManagedInterface::MapLegend, view.managedInterfaceLayer, view.managedInterfaceLayerNew);
  view.managedInterfaceLayerNew = false;
  const auto layer = host->GetLayer(view.managedInterfaceLayer);
  if (layer && !pAsh->preferences->GetBool(legendExpandedSetting)) layer->Hide(0);
}

void ArrangeWindows() {
  // No two share a layer, or their addresses would decide which lies above the other.
  u32 low = 11, high = 411;
  view.windowLayers.clear();
  for (const auto& window : {view.SystemPanel, view.taskForcePanelWindow, view.ordersWindow}) {
    view.windowLayers[window.get()] = low++;
  }
  const auto host = pAsh->GetGalaxyMapInterface();
  const auto legend = host ? host->GetLayer(view.managedInterfaceLayer) : nullptr;
  GuiControl* lists = guiRoots.objectListsWindow ? guiRoots.objectListsWindow() : nullptr;
  for (GuiControl* window : std::initializer_list<GuiControl*>{
           view.buttonBarWindow.get(), view.topBarWindow.get(), processWindows.legendWindow.get(), legend.get(), lists,
           pAsh->interfaceWindow.get(), view.objectListsButtonWindow.get(), processWindows.officeWindow.get(),
           &objectListsView::GetGalaxyMapListsPanel().mainWindow}) {
    if (window) view.windowLayers[window] = high++;
  }
  view.activeControl = nullptr;
  SetActiveControl(view.taskForcePanelWindow.get());
  RaiseOpenWindows();
}

void PlaceMenus() {
  const auto width = float(backBufferWidth), height = float(backBufferHeight);
  if (const auto& legend = processWindows.legendWindow) legend->SetDragArea({0, 0, backBufferWidth, backBufferHeight});
  SetWindowVisible(processWindows.CheatPanel, false);
  SetWindowVisible(processWindows.gameMenuWindow, false);
  ManagedInterface::Instance()->Hide(standardFade);
  if (const auto& panel = processWindows.CheatPanel) {
    panel->SetPosition((width - panel->GetWidth()) / 2, (height - panel->GetHeight()) / 2);
  }
  if (const auto& menu = processWindows.gameMenuWindow) {
    const GuiControl* load = menu->FindChild("LoadBtn");
    const float below = load ? load->GetHeight() : 0;
    menu->SetPosition((width - menu->GetWidth()) / 2, (height - (menu->GetHeight() + below)) / 2 - 50 * view.guiScale);
  }
}

void PlaceCamera(int sector, int subSector, bool focusCamera, float zoom) {
  if (!focusCamera) return;
  if (sector >= 0 && subSector >= 0) {
    FocusCamera(sector, subSector, false, zoom, 0, 0, 0);
  } else if (gameState.turn != firstYear) {
    camera.zoom = camera.zoomTarget = camera.savedZoom;
    camera.position = camera.start = camera.target = camera.savedPosition;
    camera.animationTime = 0;
  }
}

// What the turn shows on the map is not where the player left it.
void FollowCamera() {
  InitAppSignals().turnStarted.Connect(&camera, [](unsigned) {
    if (currentScreenId == Screen::GalaxyMap) RememberCamera();
    view.turn = TurnState::Runs;
  });
  InitAppSignals().screenChanging.Connect(&camera, [](Screen, Screen current) {
    if (current == Screen::GalaxyMap && view.turn != TurnState::Runs) RememberCamera();
  });
  InitMapSignals().mapEntered.Connect(&camera, [] { view.turn = TurnState::Idle; });
}

}  // namespace

void CAsh::InitGalaxyMap() {
  FollowTaskForceIds();
  FollowCamera();
  InitAppSignals().gameReset.Connect(&view, [] {
    view.lastDispQuadrant = view.lastDispSector = 0;
    CloseLists();
  });
  // What an earlier game object made holds its fonts and textures.
  objectListsButtons.clear();
  systemPanel = {};
  view = {};
  if (!interfaceWindow) interfaceWindow = std::make_shared<ManagedInterface>();
  if (!galaxyMapInterface) galaxyMapInterface = std::make_shared<ManagedInterface>();
  MakeMapWindows();
  galaxyMap.reset();  // its successor listens to the same signals
  galaxyMap = std::make_shared<GalaxyMapBarebones>();
}

int CAsh::GalaxyMapView(int sector, int subSector, bool focusCamera, float zoom) {
  const CallStackMarker marker("CAsh::GalaxyMapView", "galaxyMap_view");
  MakeMapWindows();
  BeginVisit();
  FadeScreenIn();
  ConnectGameMenu();
  objectListsView::GetGalaxyMapListsPanel().dirty = true;
  if (view.newGameFirstView) {
    CloseLists();
    if (view.legendWindowHeight <= epsilon) RestoreLegendWindow();
    if (const auto capital = FindCapital()) {
      sector = int(capital->sector);
      subSector = int(capital->subSector);
      focusCamera = true;
      zoom = 2;
    }
  }
  ResetVisit();
  BuildTopBar();
  BuildButtonBar();
  MakeReasonLabel();
  UpdateLayout();
  MakeBatches();
  GalaxyView(sector, subSector);
  ShowLegend();
  ArrangeWindows();
  SetupMapLighting();
  PlaceMenus();
  BuildSystemLanes();
  view.newGameFirstView = false;
  FireRaceEvent("OnGalaxyMapView");
  PlaceCamera(sector, subSector, focusCamera, zoom);
  BuildObjectListsButtons();
  const Window& bar = *view.topBarWindow;
  view.objectListsButtonWindow->SetPosition(bar.GetPosition().x + bar.GetWidth() + 20 * view.guiScale, 0);
  if (previousScreenId != Screen::GalaxyMap) MarkListsStale();
  UpdateTreasuryTooltip();
  ResetFrameClock();
  view.planetPanelDirty = view.taskForcePanelDirty = true;
  view.turn = TurnState::Entered;
  return 0;
}
