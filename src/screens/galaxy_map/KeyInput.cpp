// The keyboard on the galaxy map.
#include <algorithm>

#include "app/CAsh.h"
#include "foundation/Log.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/Window.h"
#include "race/CRace.h"
#include "screens/dialogs/DeveloperPanel.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/OfficeWindow.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapFrame.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/orders/OrdersMenu.h"
#include "screens/galaxy_map/orders/Regrouping.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/windows/ButtonCallbacks.h"
#include "screens/galaxy_map/windows/WindowLayers.h"
#include "screens/lists/panels/ObjectLists.h"

using namespace galaxyMapView;

namespace {

bool IsHeld(Key key) {
  return view.keyState && IsKeyHeld(view.keyState, key);
}

// --- Keys for testing the game. Each is noted in the save.

void ReportCheat(const char* message) {
  pAsh->GetMessageOverlay()->Set(1, message);
  gameState.cheatsUsed = true;
}

void TogglePanelSwitch(bool& flag, DeveloperSwitch which, const char* message) {
  flag = !flag;
  SetDeveloperSwitch(which, flag);
  view.planetPanelDirty = view.taskForcePanelDirty = true;
  ReportCheat(message);
}

bool HandleTestKey(Key key) {
  if (!IsHeld(Key::Control) || !IsHeld(Key::Shift) || !FindRace(GetPlayerId())) return false;
  switch (key) {
    case Key::S:
      TogglePanelSwitch(view.showAllStars, DeveloperSwitch::ShowAllStars, "CHEAT - TOGGLE SHOW ALL STAR SYSTEMS");
      return true;
    case Key::T:
      TogglePanelSwitch(view.showAllTaskforces, DeveloperSwitch::ShowAllTaskforces,
                        "CHEAT - TOGGLE SHOW ALL TASK FORCES");
      return true;
    case Key::E:
      BoostTreasury(*pAsh);
      return true;
    case Key::R:
      BoostResearch(*pAsh);
      return true;
    default:
      return false;
  }
}

// --- Shortcuts

struct OrderKey {
  Key key;
  OrderKind order;
};
constexpr OrderKey orderKeys[] = {
    {Key::B, OrderKind::DestroyColony},  {Key::C, OrderKind::Colonize},    {Key::D, OrderKind::Dig},
    {Key::I, OrderKind::Invade},         {Key::L, OrderKind::LoadTroops},  {Key::M, OrderKind::MoveTo},
    {Key::O, OrderKind::Orbit},          {Key::P, OrderKind::Patrol},      {Key::S, OrderKind::SurveySystem},
    {Key::T, OrderKind::RedeployTroops}, {Key::U, OrderKind::UnloadTroops}};

void HandleShortcut(Key key, bool repeat) {
  const bool goesOn = key == Key::Comma || key == Key::Period;  // while it is held
  if (repeat && !goesOn) return;
  switch (key) {
    case Key::Enter:
      if (IsHeld(Key::Shift) && view.turn != TurnState::Runs) view.turn = TurnState::Requested;
      return;
    case Key::Control:
      RefreshShipList(view.hoveredTaskForce ? view.hoveredTaskForce : view.selectedTaskForce);
      return;
    case Key::Space:
      return ResetCamera();
    case Key::F2:
      return SetOfficeWindowVisible(!processWindows.officeWindowOpen);
    case Key::F9:
      return ToggleLists(0);
    case Key::F10:
      return ToggleLists(1);
    case Key::Comma:
    case Key::Period:
      SetOfficeWindowVisible(false);  // it would cover the task force
      return SelectNextIdleTaskForce(key == Key::Comma);
    default:
      break;
  }
  if (HandleTestKey(key)) return;
  const auto row =
      std::find_if(std::begin(orderKeys), std::end(orderKeys), [=](const auto& r) { return r.key == key; });
  if (row != std::end(orderKeys) && view.selectedTaskForce) PressOrderButton(row->order);
}

// Closes what is open, the last thing first; with nothing open it brings the game menu.
void HandleEscape() {
  const auto page = ManagedInterface::Instance();
  if (page->IsShowing(ManagedInterface::InGameMenu, false)) {
    page->Hide(standardFade);
  } else if (pAsh->saveGameInterface && pAsh->saveGameInterface->IsVisible()) {
    pAsh->saveGameInterface->Hide(standardFade);
  } else if (processWindows.officeWindowOpen) {
    SetOfficeWindowVisible(false);
  } else if (view.selectedTaskForce || view.pickedUpShip) {
    ResetSelection();
    ReleasePickedUpShip();
    RefreshShipList(0);
  } else {
    ShowGameMenu();
    objectListsView::HidePanels();
  }
}

void HandleKeyUp(Key key, unsigned flags) {
  if (const auto focus = view.keyboardFocusControl.lock()) {
    focus->OnKeyUp(key, flags);
    return;
  }
  const auto lists = pAsh->GetInterfaceWindow();
  if (lists && lists->OnKeyUp(key, flags)) return;
  if (key == Key::Control) RefreshShipList(view.selectedTaskForce);
}

}  // namespace

void CAsh::GalaxyMapKeyEvent(Key key, unsigned flags, bool pressed) {
  const CallStackMarker marker("CAsh::GalaxyMapKeyEvent", "galaxyMap_view");
  if (GetInputDelay() > 0) return;
  if (!pressed) {
    HandleKeyUp(key, flags);
    return;
  }
  const bool repeat = IsKeyRepeat(flags);
  if (const auto focus = view.keyboardFocusControl.lock()) {
    focus->OnKeyDown(key, flags);
    return;
  }
  const auto lists = GetInterfaceWindow();
  if (lists && lists->OnKeyDown(key, flags)) return;
  if (key == Key::Escape && !repeat) {
    HandleEscape();
    return;
  }
  const auto menu = processWindows.gameMenuWindow, developer = processWindows.CheatPanel;
  for (const auto& window : {menu, developer}) {
    if (window && window->OnKeyDown(key, flags)) return;
  }
  if (!IsShown(menu) && !IsShown(developer)) HandleShortcut(key, repeat);
}

void CAsh::GalaxyMapOnChar(char16_t character, unsigned flags) {
  const auto& developer = processWindows.CheatPanel;
  if (developer && developer->OnChar(character, flags)) return;
  if (view.taskForcePanelWindow) view.taskForcePanelWindow->OnChar(character, flags);
}
