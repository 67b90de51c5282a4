#include "screens/galaxy_map/InterfacePass.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "engine/CelestialBody.h"
#include "engine/DirDraw.h"
#include "engine/Projection.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "game/DeveloperSwitches.h"
#include "game/GameState.h"
#include "gui/ManagedInterface.h"
#include "gui/OnScreen.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "platform/Device.h"
#include "quest/QuestManager.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/EngageSector.h"
#include "screens/galaxy_map/orders/OrdersMenu.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/renderer/Selectors.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/task_force_panel/ShipDetailPanel.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/task_force_panel/TaskForceInfo.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"
#include "screens/galaxy_map/windows/LegendWindow.h"
#include "screens/galaxy_map/windows/ObjectListsButtons.h"
#include "screens/galaxy_map/windows/TopBar.h"
#include "screens/galaxy_map/windows/WindowLayers.h"
#include "screens/lists/ObjectListsPanel.h"

namespace galaxyMapView {

namespace {

constexpr int engageButtonLayer = 9, topLayer = 411, menuLayer = 451, veilLayer = 811;

CountdownTimer officeSlideTimer;
std::string starFrameFile;  // of the star's animation: the one that is loaded

float GetSeconds() {
  return float(frameSeconds);
}

int GetWindowLayer(GuiControl* window) {
  return int(view.windowLayers[window]);
}

// Hover texts and fades need the update.
void Draw(GuiControl* control, int layer) {
  if (!control) return;
  control->Update(GetSeconds());
  control->Render(pAsh->dirDraw.get(), 0, *view.interfaceBatch, u32(layer));
}
void DrawInItsLayer(GuiControl* window) {
  if (window) Draw(window, GetWindowLayer(window));
}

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

// --- The task force panel and what belongs to it

GuiControl* FindOrdersButton() {
  return view.taskForcePanelHeader ? view.taskForcePanelHeader->FindChild("OrdersBtn") : nullptr;
}

// The orders button hangs over its task force, but is shown inside the header.
void DrawTaskForcePanel(int layer) {
  Window& panel = *view.taskForcePanelWindow;
  GuiControl* button = FindOrdersButton();
  const Vector2 place = button ? button->GetPosition() : Vector2();
  constexpr float buttonMargin = 5;
  if (button) {
    const float right = view.taskForcePanelHeader->GetWidth() - button->GetWidth() - buttonMargin;
    button->SetPosition(std::min(std::max(place.x, buttonMargin), right), place.y);
  }
  Draw(&panel, layer);
  // The update may have made the header anew.
  if (button && FindOrdersButton() == button) button->SetPosition(place);
}

void DrawPickedUpShip() {
  constexpr float size = 72;
  auto* entry = dynamic_cast<ImageButton*>(view.pickedUpShip.get());
  const ImageButtonOverlay* picture = entry ? entry->GetOverlay(1) : nullptr;
  if (!picture) return;
  const auto width = float(picture->normal.right - picture->normal.left);
  const auto height = float(picture->normal.bottom - picture->normal.top);
  if (width <= 0 || height <= 0) return;
  view.interfaceBatch->AddSprite(
      view.pointerPosition.x, view.pointerPosition.y, pAsh->dirDraw->GetSurface(u32(std::max(picture->texture, 0))),
      {.source = picture->normal, .scale = Vector2{size / width, size / height}, .centred = true, .layer = topLayer});
}

// While the target of an order is looked for, what lies under the pointer must not hide it.
bool IsInformationShown() {
  return !(view.orderTargeting && view.pointerOverInfoPanel);
}

void DrawInformation(int layer) {
  const bool dragged = view.taskForcePanelHeader && view.taskForcePanelHeader->IsPressed();
  const bool confirming = view.taskForcePanelWindow->IsVisible() && view.orderFeedbackOpacity > epsilon &&
                          view.lastAcceptedOrder != OrderKind::None;
  GuiControl* shown = nullptr;
  if (!dragged && (HasSelectedTaskForce() || HasHoveredTaskForce())) {
    const bool carrying = view.pickedUpShip && !HasHoveredTaskForce();
    if (!view.orderTargeting && (carrying || view.hoveredShip >= 0)) {
      BuildShipDetailPanel();
      shown = view.shipDetailWindow.get();
    } else {
      UpdateTaskForceInfo(true);
      shown = view.taskForceInfoWindow.get();
    }
  } else if (confirming) {
    UpdateTaskForceInfo(true);
    shown = view.taskForceInfoWindow.get();
  }
  if (IsInformationShown()) Draw(shown, layer);
}

// True once, when the countdown reaches its end; -1 is at rest.
bool HasRunOut(float& countdown, bool counts = true) {
  if (countdown < 0) return false;
  if (counts) countdown = std::max(countdown - GetSeconds(), 0.0f);
  if (countdown > 0) return false;
  countdown = -1;
  return true;
}

void RunOrdersCountdowns() {
  Window& orders = *view.ordersWindow;
  if (HasRunOut(view.ordersCloseDelay, !view.pointerOverOrders)) {
    orders.SetVisible(false);
    orders.SetPressed(false);
  }
  if (HasRunOut(view.ordersOpenDelay)) {
    pAsh->PlayInterfaceSound("gmOrdersMenu_DropDownOpen");
    orders.SetVisible(IsInformationShown());
    SetActiveControl(&orders);
  }
  const bool hide = HasRunOut(view.reasonHideDelay), show = HasRunOut(view.reasonShowDelay);
  if (!view.reasonLabel) return;
  if (hide || show) view.reasonLabel->SetVisible(show);
  if (orders.IsVisible()) return;
  view.reasonShowDelay = -1;
  view.reasonLabel->SetVisible(false);
}

// The list stands on the panel's header over its button, or hangs from it where there is no room above.
void DrawOrders(int layer) {
  const GuiControl* button = FindOrdersButton();
  if (!button) return;
  const Window &header = *view.taskForcePanelHeader, &panel = *view.ordersWindow;
  const Vector2 buttonPlace = button->GetAbsolutePosition(), headerPlace = header.GetAbsolutePosition();
  const auto border = float(panel.GetBorderSize());
  const float middle = std::trunc(buttonPlace.x + (button->GetWidth() - panel.GetWidth()) / 2);
  const float above = std::trunc(headerPlace.y - panel.GetHeight() + border);
  const float below = std::trunc(headerPlace.y + header.GetHeight() - border);
  const float mostRight = std::trunc(float(backBufferWidth) - panel.GetWidth());
  view.ordersWindow->SetPosition(std::min(std::max(middle, 0.0f), mostRight), above < 0 ? below : above);
  Draw(view.ordersWindow.get(), layer);
}

void ComposeTaskForcePanel(int sector, int subSector) {
  LayoutEngageSectorButton(sector, subSector);
  if (!view.orderTargeting) Draw(view.engageSectorButton.get(), engageButtonLayer);
  LayoutTaskForcePanel();
  LayoutShipList();
  const int layer = GetWindowLayer(view.taskForcePanelWindow.get());
  DrawTaskForcePanel(layer);
  DrawPickedUpShip();
  DrawInformation(layer);
  if (view.overlayDirty) {
    BuildOrdersMenu(int(GetSelectedTaskForceId()), nullptr);
    view.overlayDirty = false;
  }
  RunOrdersCountdowns();
  DrawOrders(layer + 10);
}

// --- The panel of the displayed cell

// The signs of task forces circle slowly; their places stay as they are.
class MarkerDrift {
 public:
  MarkerDrift() : way_(GetWay()) { Move(1); }
  ~MarkerDrift() { Move(-1); }
  MarkerDrift(const MarkerDrift&) = delete;
  MarkerDrift& operator=(const MarkerDrift&) = delete;

 private:
  static Vector2 GetWay() {
    const double radius = 15 * double(backBufferHeight) / 768;
    return {float(radius * std::sin(view.mapClockSeconds)), float(radius * std::cos(view.mapClockSeconds))};
  }
  void Move(float direction) {
    for (const auto& marker : systemPanel.taskForceMarkers) {
      if (!marker) continue;
      const Vector2 place = marker->GetPosition();
      marker->SetPosition(place.x + direction * way_.x, place.y + direction * way_.y);
    }
  }
  Vector2 way_;
};

// Black holes and neutron stars are films of single files, of which one at a time is loaded.
void UpdateStarPicture() {
  constexpr const char* name = "bhole_nstar";
  view.SystemPanel->RemoveChild(name);
  if (!IsAnomaly(systemPanel.starPictureType)) return;
  std::string file;
  IntRect frame;
  if (systemPanel.starAnimation.TakeFrame(file, frame) && file != starFrameFile) {
    if (!starFrameFile.empty()) pAsh->textureManager->UnloadTexture(starFrameFile, true);
    starFrameFile = file;
  }
  systemPanel.starAnimation.Update(GetSeconds());
  const auto texture = int(pAsh->textureManager->GetTexture(starFrameFile));
  const auto picture = std::make_shared<ImageButton>(frame, frame, frame, texture);
  const float size = systemPanel.starPictureSize;
  picture->SetName(name);
  picture->SetInteractive(false);  // the star's button lies below
  picture->SetWidth(size);
  picture->SetHeight(size);
  picture->SetPosition(systemPanel.starPictureCentre.x - size / 2, systemPanel.starPictureCentre.y - size / 2);
  view.SystemPanel->AddChild(picture);
}

// How far the panel's place moves what stands in space behind the panel's corner.
Vector3 FindPanelOffset() {
  using platform::TransformKind;
  const platform::Matrix kept = platform::GetTransform(TransformKind::View);
  platform::SetTransform(TransformKind::View, {});
  const Vector2 panel = view.SystemPanel->GetPosition();
  Vector3 offset;
  UnprojectScreenPoint(float(backBufferWidth) / 2 + panel.x, float(backBufferHeight) / 2 - panel.y, offset, {0, 0, 40});
  platform::SetTransform(TransformKind::View, kept);
  return {offset.x, -offset.y, 0};
}

void DrawSystemBodies() {
  if (!view.SystemPanel->IsVisible()) return;
  RenderBatch& batch = *view.interfaceBatch;
  const int layer = GetWindowLayer(view.SystemPanel.get());
  const Vector3 offset = FindPanelOffset();
  for (const auto& planet : systemPanel.planetModels) batch.AddCelestialBody(offset, planet, layer + 3);
  batch.AddTextureCake(offset, pAsh->sectorTextureCakes[1], layer + 2);  // the star, hidden where there is none
  batch.lightPosition = {90, 107, -111};
  if (!systemPanel.starHoverHighlight) return;
  const Vector2 panel = view.SystemPanel->GetPosition();
  constexpr float halfSize = 32;
  batch.AddCellSprite(panel.x + systemPanel.starPictureCentre.x, panel.y + systemPanel.starPictureCentre.y,
                      {1, 1, 1, 1}, halfSize, halfSize, true, {}, layer + 1);
}

void ComposeSystemPanel() {
  const MarkerDrift drift;
  UpdateStarPicture();
  DrawInItsLayer(view.SystemPanel.get());
}

// --- Lists and their buttons

void BlinkForNewJournalEntries() {
  constexpr std::size_t journalButton = 4;
  if (objectListsButtons.size() <= journalButton || !pAsh->questManager) return;
  ObjectListsButton& button = objectListsButtons[journalButton];
  const bool unseen = pAsh->questManager->HasUnviewedJournalEntries();
  if (unseen == button.blinking) return;
  button.blinking = unseen;
  button.blinkTimer.remaining = button.blinkTimer.duration;
}

// Beside the top bar, on the side that the system panel leaves free.
void ComposeListsButtons() {
  Window &buttons = *view.objectListsButtonWindow, &bar = *view.topBarWindow;
  const float gap = 20 * float(backBufferHeight) / 768, y = buttons.GetPosition().y;
  buttons.SetPosition(bar.GetPosition().x + bar.GetWidth() + gap, y);
  if (view.SystemPanel->IsVisible() && buttons.Overlaps(*view.SystemPanel)) {
    buttons.SetPosition(bar.GetPosition().x - buttons.GetWidth() - gap, y);
  }
  BlinkForNewJournalEntries();
  UpdateObjectListsButtons();
  DrawInItsLayer(&buttons);
}

void ComposeLists() {
  using namespace objectListsView;
  for (ObjectListsPanel* panel : {&GetObjectListsPanel(), &GetGalaxyMapListsPanel()}) {
    panel->Render(*view.interfaceBatch, GetWindowLayer(&panel->mainWindow));
  }
  DrawInItsLayer(pAsh->GetInterfaceWindow().get());
}

// --- Bars and menus

// The bar ends where the system panel begins.
void ComposeButtonBar() {
  Window &bar = *view.buttonBarWindow, &panel = *view.SystemPanel;
  const float full = view.buttonBarFullWidth - 10 * float(backBufferHeight) / 768;
  const float left = panel.GetPosition().x, right = float(backBufferWidth) - left;
  const bool free = !panel.IsVisible() || 2 * panel.GetWidth() < right;
  bar.SetWidth(free ? full : std::max(std::min(left - bar.GetPosition().x, full), 0.0f));
  DrawInItsLayer(&bar);
}

void DarkenBehindMenu() {
  constexpr float percentPerSecond = 200, darkestBackdrop = 80;
  const bool open = processWindows.gameMenuWindow && processWindows.gameMenuWindow->IsVisible();
  view.gameMenuBackdrop = std::clamp(view.gameMenuBackdrop + GetSeconds() * percentPerSecond * (open ? 1.0f : -1.0f),
                                     0.0f, darkestBackdrop);
  if (view.gameMenuBackdrop > 0) CoverScreen(view.gameMenuBackdrop / 100, menuLayer);
}

// It stays lit while its window is open.
void UpdateEventsButton() {
  GuiControl* button = view.lastTurnEventsButton.get();
  if (!button) return;
  const bool over = button->IsMouseOver();
  if (over && !button->IsPressed()) return;
  const ArtState look = over                              ? ArtState::hovered
                        : processWindows.officeWindowOpen ? ArtState::pressed
                                                          : ArtState::normal;
  SetBackgroundNormalRect(*button, GetCell(ArtCell::EventsButton, look));
}

void ComposeBars() {
  ComposeButtonBar();
  DarkenBehindMenu();
  UpdateEventsButton();
  Window* topBar = view.topBarWindow.get();
  Draw(topBar, view.gameMenuBackdrop > 0 ? menuLayer : GetWindowLayer(topBar));
  Draw(view.reasonLabel.get(), menuLayer);
  Draw(processWindows.gameMenuWindow.get(), menuLayer);
  Draw(processWindows.CheatPanel.get(), menuLayer);
  if (!processWindows.legendWindow) return;
  PlaceLegendWindow();
  DrawInItsLayer(processWindows.legendWindow.get());
}

// The window of last turn's events slides down from above the screen.
void ComposeOffice() {
  Window* office = processWindows.officeWindow.get();
  if (!office) return;
  const bool open = processWindows.officeWindowOpen;
  if (officeSlideTimer.duration <= 0) officeSlideTimer.remaining = officeSlideTimer.duration = 0.25f;
  if (!open && officeSlideTimer.GetProgress() < epsilon) {
    office->SetVisible(false);
  } else {
    office->SetVisible(true);
    SetActiveControl(office);
    officeSlideTimer.Update(open ? GetSeconds() : -GetSeconds());
    SetMayLeaveScreen(*office, officeSlideTimer.GetProgress() < 1);
    office->SetPosition(office->GetPosition().x, -office->GetHeight() * (1 - officeSlideTimer.GetProgress()));
  }
  DrawInItsLayer(office);
}

// A new game comes out of the dark.
void LiftVeil() {
  float& left = gameState.newGameIntroTimer;
  if (left > GetSeconds()) {
    CoverScreen(std::min(left * 0.5f, 1.0f), veilLayer);
    left -= GetSeconds();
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
  DrawLocationSelector(sector, subSector, GetSeconds());
  DrawEngagedSelectors(GetSeconds());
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
