// Finds dead ends: where the game has stayed in one state for long, every key and every click is tried in turn until
// one leads out of it.
#pragma once

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Screen.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/Label.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/PagesPlayer.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/sector/SectorLayout.h"

// What lies over the screens and takes clicks.
inline std::vector<GuiControl*> GetWindows() {
  const galaxyMapView::MapState& map = galaxyMapView::view;
  std::vector<GuiControl*> windows{ManagedInterface::Instance().get()};
  if (pAsh->modalDialogue) windows.push_back(&pAsh->modalDialogue->GetWindow());
  for (const auto& root : {guiRoots.saveWindow, guiRoots.objectListsWindow, guiRoots.objectListsDetail})
    if (root) windows.push_back(root());
  windows.push_back(processWindows.officeWindow.get());
  if (currentScreenId == Screen::GalaxyMap)
    for (const auto& window :
         {map.SystemPanel, map.taskForcePanelWindow, map.ordersWindow, map.buttonBarWindow, map.topBarWindow,
          map.objectListsButtonWindow, map.taskForceInfoWindow, map.shipDetailWindow, map.taskForcePanelHeader})
      windows.push_back(window.get());
  return windows;
}

// The middles of the controls that answer clicks, as far as a pointer can get there.
inline std::vector<IntPoint> FindButtons(const std::vector<GuiControl*>& windows) {
  std::vector<IntPoint> places;
  for (GuiControl* window : windows) {
    if (!window || !window->IsVisibleInTree()) continue;
    window->ForEachInTree([&](GuiControl* control) {
      IntRect rect{};
      control->GetScreenRect(rect);
      if (control->GetMouseButtonCallback() && control->IsVisibleInTree() && rect.left >= 0 && rect.top >= 0 &&
          rect.right <= backBufferWidth && rect.bottom <= backBufferHeight)
        places.push_back(GetMiddle(*control));
    });
  }
  return places;
}

// Where the player is: the screen, what covers it, and how far the game has come.
inline std::string DescribeState() {
  std::string state = "screen " + ToString(ToNumber(currentScreenId)) + " year " + ToString(gameState.turn);
  if (currentScreenId == Screen::Sector) state += " round " + ToString(tactical.tacticalRound);
  for (int page = 0; page < ManagedInterface::Empty; ++page)
    if (Pages().IsShowing(page, true)) state += " page " + ToString(page);
  if (pAsh->saveGameInterface && pAsh->saveGameInterface->IsVisible()) state += " saves";
  if (IsModalDialogueShown()) {
    const auto* title = dynamic_cast<Label*>(pAsh->modalDialogue->GetWindow().FindChild("lblTitle"));
    state += " dialogue '" + (title ? title->GetText() : "") + "'";
  }
  return state;
}

class WayOut {
 public:
  explicit WayOut(GamePlayer& player) : player_(player) {}

  // False in a dead end. Otherwise the game is in another state afterwards.
  bool Find() {
    state_ = DescribeState();
    // What a dialogue covers can't be reached, and a pile of dialogues may have one title.
    if (IsModalDialogueShown()) {
      for (int pile = 0; pile < 20; ++pile)
        if (TryButtons({&pAsh->modalDialogue->GetWindow()})) return true;
      return TryKeys() || Wait(longWait);
    }
    if (currentScreenId == Screen::Sector && (TryButtons({&Pages()}) || LetBattleRun())) return true;
    // One thing may have to come before another: a text is ended, a list closed, a choice made.
    for (int pass = 0; pass < 2; ++pass)
      if (TryKeys() || TryButtons(GetWindows()) || TryEverywhere(pass) || Wait(longWait)) return true;
    return false;
  }

 private:
  static constexpr int fade = 20, longWait = 1500;  // frames

  bool Wait(int frames) {
    return player_.WaitFor([this] { return !pAsh || DescribeState() != state_; }, frames);
  }

  bool TryKeys() {
    for (const SDL_Keycode key : {SDLK_ESCAPE, SDLK_F6, SDLK_RETURN, SDLK_SPACE, SDLK_F1}) {
      player_.Tap(key);
      if (Wait(fade)) return true;
    }
    return false;
  }

  // The last first: that is where "Cancel" and "Close" stand.
  bool TryButtons(const std::vector<GuiControl*>& windows) {
    const std::vector<IntPoint> places = FindButtons(windows);
    for (auto place = places.rbegin(); place != places.rend(); ++place) {
      player_.Click(place->x, place->y);
      if (Wait(fade)) return true;
    }
    return false;
  }

  bool LetBattleRun() {
    for (const IntRect& button : {sector_layout::SpeedControlRect(2), sector_layout::AutoModeRect()}) {
      player_.Click((button.left + button.right) / 2, (button.top + button.bottom) / 2);
      if (Wait(100)) return true;
    }
    return false;
  }

  // For the screens that draw their buttons themselves; most have them at the bottom.
  bool TryEverywhere(int pass) {
    const int across = backBufferHeight / 16, down = backBufferHeight / 40;
    for (int y = backBufferHeight - (pass + 1) * down / 2; y >= 0; y -= down)
      for (int x = backBufferWidth - (pass + 1) * across / 2; x >= 0; x -= across) {
        player_.Click(x, y);
        if (Wait(0)) return true;
      }
    return false;
  }

  GamePlayer& player_;
  std::string state_;
};
