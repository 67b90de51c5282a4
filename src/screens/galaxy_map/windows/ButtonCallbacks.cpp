#include "screens/galaxy_map/windows/ButtonCallbacks.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/ManagedInterface.h"
#include "gui/Tooltip.h"
#include "screens/dialogs/InGameMenu.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/OfficeWindow.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/galaxy_map/MapState.h"

namespace galaxyMapView {

namespace {

void RequestTurn() {
  if (view.turn != TurnState::Runs) view.turn = TurnState::Requested;
  view.interfaceFadeDirection = -1;
}

void ToggleOfficeWindow() {
  SetOfficeWindowVisible(!processWindows.officeWindowOpen);
}

void ShowLoadWindow() {
  if (pAsh->saveGameInterface) pAsh->saveGameInterface->ShowForLoad(standardFade, false);
  HideCheatPanel();
}

void ShowSaveWindow() {
  if (pAsh->saveGameInterface) pAsh->saveGameInterface->ShowForSave(standardFade);
  HideCheatPanel();
}

void AskWhetherToExit() {
  managed_interface::ShowExitPrompt();
}

}  // namespace

void ShowGameMenu() {
  HideCheatPanel();
  ManagedInterface::Instance()->Show(ManagedInterface::InGameMenu, standardFade);
  if (pAsh->tooltip) pAsh->tooltip->Reset();
  if (guiContext.hideDetailWindows) guiContext.hideDetailWindows();
  view.thumbnailCapturePending = true;  // for a save from the menu
}

ButtonAction TurnClickCallback(RequestTurn), RelationsClickCallback([] { OpenScreen(Screen::Relations); }),
    TechClickCallback([] { OpenScreen(Screen::Research); }),
    DesignClickCallback([] { OpenScreen(Screen::ShipDesign); });
ButtonAction StatsClickCallback([] { OpenScreen(Screen::Statistics); }),
    LastTurnEventsClickCallback(ToggleOfficeWindow), GameButton_ClickCallback(ShowGameMenu);
ButtonAction LoadGameClickCallback(ShowLoadWindow), SaveGameClickCallback(ShowSaveWindow),
    ExitClickCallback(AskWhetherToExit);

ReturnTrueOnClickCallback ReturnTrueOnClickCallback::instance;

}  // namespace galaxyMapView
