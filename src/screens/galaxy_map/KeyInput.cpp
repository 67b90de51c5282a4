// The keyboard on the galaxy map.
#include <algorithm>

#include "app/CAsh.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "gui/CheckBox.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/Window.h"
#include "race/CRace.h"
#include "race/TechFigures.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/SaveGameInterface.h"
#include "screens/galaxy_map/ButtonCallbacks.h"
#include "screens/galaxy_map/GalaxyMapView.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/MapWindows.h"
#include "screens/galaxy_map/TaskForceCommands.h"
#include "screens/galaxy_map/TaskForcePanel.h"

using namespace galaxyMapView;

namespace {

constexpr unsigned enterKey = 13, shiftKey = 16, controlKey = 17, escapeKey = 27, spaceKey = 32;
constexpr unsigned f2 = 113, f9 = 120, f10 = 121, comma = 188, period = 190;

bool IsHeld(unsigned key) {
  return view.keyState && view.keyState[key] & 0x80;
}

bool IsShown(const std::shared_ptr<Window>& window) {
  return window && window->IsVisible();
}

// --- Keys for testing the game. Each is noted in the save.

void ReportCheat(const char* message) {
  pAsh->GetMessageOverlay()->Set(1, message);
  gameState.cheatsUsed = true;
}

void TogglePanelSwitch(bool& flag, const char* checkBox, const char* message) {
  flag = !flag;
  const auto& panel = processWindows.developerPanelWindow;
  auto* box = panel ? dynamic_cast<CheckBox*>(panel->FindChild(checkBox)) : nullptr;
  if (box) box->SetChecked(flag, false);
  view.planetPanelDirty = view.taskForcePanelDirty = true;
  ReportCheat(message);
}

void BoostTreasury(CRace& player) {
  player.AdjustTreasury(10000);
  ReportCheat("CHEAT - TREASURY BOOST");
}

void BoostResearch(CRace& player) {
  for (const int field : {0, 1, 2, 3, 5, 4}) {
    player.researchBonus[field] += quorvex_helpers::RandomTechScaledAmount(static_cast<int>(pAsh->playerRaceId), 0);
  }
  player.knowsPlanetaryBeamDefense = player.knowsStargates = 1;
  ReportCheat("CHEAT - RESEARCH BOOST | STARGATE | BEAMDEFENSE");
}

bool HandleTestKey(unsigned key) {
  CRace* player = pAsh->races[pAsh->playerRaceId];
  if (!IsHeld(controlKey) || !IsHeld(shiftKey) || !player) return false;
  switch (key) {
    case 'S':
      TogglePanelSwitch(view.showAllStars, "ShowAllStarsCheckBox", "CHEAT - TOGGLE SHOW ALL STAR SYSTEMS");
      return true;
    case 'T':
      TogglePanelSwitch(view.showAllTaskforces, "ShowAllTaskforcesCheckBox", "CHEAT - TOGGLE SHOW ALL TASK FORCES");
      return true;
    case 'E':
      BoostTreasury(*player);
      return true;
    case 'R':
      BoostResearch(*player);
      return true;
    default:
      return false;
  }
}

// --- Shortcuts

struct OrderKey {
  unsigned key;
  OrderKind order;
};
constexpr OrderKey orderKeys[] = {{'B', DestroyColonyOrder},  {'C', ColonizeOrder},    {'D', DigOrder},
                                  {'I', InvadeOrder},         {'L', LoadTroopsOrder},  {'M', MoveToOrder},
                                  {'O', OrbitOrder},          {'P', PatrolOrder},      {'S', SurveySystemOrder},
                                  {'T', RedeployTroopsOrder}, {'U', UnloadTroopsOrder}};

void ToggleManagementList(int tab) {
  if (const auto lists = pAsh->GetInterfaceWindow()) lists->Toggle(ManagedInterface::ManagementLists, tab);
  RaiseLists();
}

void StartTurnByKey() {
  Autosave();
  pAsh->StartTurn();
}

void HandleShortcut(unsigned key, bool repeat) {
  switch (key) {
    case enterKey:
      if (!repeat && IsHeld(shiftKey)) StartTurnByKey();
      return;
    case controlKey:
      RefreshShipList((view.hoveredTaskForce >= 0 ? view.hoveredTaskForce : view.selectedTaskForce) + 1);
      return;
    case spaceKey:
      return ResetCamera();
    case f2:
      return SetOfficeWindowVisible(!processWindows.officeWindowOpen);
    case f9:
      return ToggleManagementList(0);
    case f10:
      return ToggleManagementList(1);
    case comma:
    case period:
      return SelectNextIdleTaskForce(key == comma);
    default:
      break;
  }
  if (!repeat && HandleTestKey(key)) return;
  const auto row =
      std::find_if(std::begin(orderKeys), std::end(orderKeys), [=](const auto& r) { return r.key == key; });
  if (row != std::end(orderKeys) && view.selectedTaskForce >= 0) PressOrderButton(row->order);
}

// Closes what is open, the last thing first; with nothing open it brings the game menu.
void HandleEscape() {
  const auto page = ManagedInterface::Instance();
  if (page->IsShowing(ManagedInterface::InGameMenu, false)) {
    page->Hide(0.25f);
  } else if (pAsh->saveGameInterface && pAsh->saveGameInterface->IsVisible()) {
    pAsh->saveGameInterface->Hide(0.25f);
  } else if (processWindows.officeWindowOpen) {
    SetOfficeWindowVisible(false);
  } else if (view.selectedTaskForce >= 0 || view.pickedUpShip) {
    ResetSelection();
    ReleasePickedUpShip();
    RefreshShipList(0);
  } else {
    ShowGameMenu();
  }
}

void HandleKeyUp(unsigned key, unsigned flags) {
  const int code = static_cast<int>(key);
  if (const auto focus = view.keyboardFocusControl.lock()) {
    focus->OnKeyUp(code, flags);
    return;
  }
  const auto lists = pAsh->GetInterfaceWindow();
  if (lists && lists->OnKeyUp(code, flags)) return;
  if (key == controlKey) RefreshShipList(view.selectedTaskForce + 1);
}

}  // namespace

bool galaxyMapView::PressOrderButton(int orderKind) {
  GuiControl* entry = view.ordersWindow ? view.ordersWindow->FindChild(ToString(orderKind)) : nullptr;
  return entry && entry->Click();
}

void CAsh::GalaxyMapKeyEvent(unsigned key, unsigned flags, bool pressed) {
  const CallStackMarker marker("CAsh::GalaxyMapKeyEvent", "galaxyMap_view");
  if (GetInputDelay() > 0) return;
  if (!pressed) {
    HandleKeyUp(key, flags);
    return;
  }
  const int code = static_cast<int>(key);
  const bool repeat = flags >> 30 & 1;
  if (const auto focus = view.keyboardFocusControl.lock()) {
    focus->OnKeyDown(code, flags);
    return;
  }
  const auto lists = GetInterfaceWindow();
  if (lists && lists->OnKeyDown(code, flags)) return;
  if (key == escapeKey && !repeat) {
    HandleEscape();
    return;
  }
  const auto menu = processWindows.gameMenuWindow, developer = processWindows.developerPanelWindow;
  for (const auto& window : {menu, developer}) {
    if (window && window->OnKeyDown(code, flags)) return;
  }
  if (!IsShown(menu) && !IsShown(developer)) HandleShortcut(key, repeat);
}

void CAsh::GalaxyMapOnChar(char16_t character, unsigned flags) {
  const auto& developer = processWindows.developerPanelWindow;
  if (developer && developer->OnChar(character, flags)) return;
  if (view.taskForcePanelWindow) view.taskForcePanelWindow->OnChar(character, flags);
}
