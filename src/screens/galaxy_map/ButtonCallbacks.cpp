#include "screens/galaxy_map/ButtonCallbacks.h"

#include "app/Application.h"
#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/TextTables.h"
#include "foundation/Screen.h"
#include "gui/GuiContext.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "gui/Window.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/SaveGameInterface.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/setup/MainMenu.h"

namespace galaxyMapView {

namespace {

constexpr float quick = 0.25f;

template <int screen>
void OpenScreen() {
  const auto open = GetScreenHandlers(screen).open;
  if (!open) return;
  SetScreen(screen);
  open(*pAsh);
}

void RequestTurn() {
  view.turnRequested = true;
  view.interfaceFadeDirection = -1;
}

void ToggleOfficeWindow() {
  SetOfficeWindowVisible(!processWindows.officeWindowOpen);
}

void HideDeveloperPanel() {
  if (processWindows.developerPanelWindow) processWindows.developerPanelWindow->SetVisible(false);
}

void ShowLoadWindow() {
  if (pAsh->saveGameInterface) pAsh->saveGameInterface->Show(quick, false);
  HideDeveloperPanel();
}

void ShowSaveWindow() {
  if (pAsh->saveGameInterface) pAsh->saveGameInterface->ShowForSaving(quick);
  HideDeveloperPanel();
}

class ExitMenuCallback : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override {
    constexpr int toMenu = 0, toDesktop = 1, cancel = 2;
    if (button == toMenu) {
      SetScreen(1);
      MenuView(*pAsh);
      dialogue.Show(false, 0);
    } else if (button == toDesktop) {
      CloseMainWindow();
    } else if (button == cancel) {
      dialogue.Show(false, 0.5f);
    }
  }
};

void AskWhetherToExit() {
  static ExitMenuCallback answer;
  if (!pAsh->modalDialogue) return;
  constexpr int cancelText = 3;
  pAsh->modalDialogue->Setup(exitMenuText[0], exitMenuText[3], 0, "", &answer, exitMenuText[1], exitMenuText[2],
                             dialogueOptionText[cancelText]);
  pAsh->modalDialogue->Show(true, 0.5f);
}

}  // namespace

void ShowGameMenu() {
  HideDeveloperPanel();
  ManagedInterface::Instance()->Show(ManagedInterface::InGameMenu, quick);
  if (pAsh->tooltip) pAsh->tooltip->Reset();
  if (guiContext.hideDetailWindows) guiContext.hideDetailWindows();
  view.thumbnailCapturePending = true;  // for a save from the menu
}

ButtonAction TurnClickCallback(RequestTurn), RelationsClickCallback(OpenScreen<28>), TechClickCallback(OpenScreen<6>),
    DesignClickCallback(OpenScreen<15>);
ButtonAction StatsClickCallback(OpenScreen<20>), LastTurnEventsClickCallback(ToggleOfficeWindow),
    GameButton_ClickCallback(ShowGameMenu);
ButtonAction LoadGameClickCallback(ShowLoadWindow), SaveGameClickCallback(ShowSaveWindow),
    ExitClickCallback(AskWhetherToExit);

}  // namespace galaxyMapView
