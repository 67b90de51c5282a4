#include "screens/dialogs/InGameMenu.h"

#include "app/CAsh.h"
#include "app/MainWindow.h"
#include "data/texts/TextTables.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/InterfaceButton.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/setup/MainMenu.h"

namespace managed_interface {

namespace {

class ExitMenuCallback : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override {
    constexpr int toMainMenu = 0, outOfGame = 1, cancel = 2;
    if (button == toMainMenu) {
      SetScreen(Screen::MainMenu);
      MenuView(*pAsh);
      ManagedInterface::Instance()->Hide(standardFade);
      dialogue.Show(false, 0);
    } else if (button == outOfGame) {
      CloseMainWindow();
    } else if (button == cancel) {
      dialogue.Show(false, dialogueFade);
    }
  }
};

bool OpenSaveWindow() {
  pAsh->saveGameInterface->ShowForSave(standardFade);
  HideCheatPanel();
  return true;
}

bool OpenLoadWindow() {
  pAsh->saveGameInterface->ShowForLoad(standardFade, false);
  HideCheatPanel();
  return true;
}

}  // namespace

bool ConfigureInGameMenu(ManagedInterface& page) {
  const auto close = [&page] {
    page.Hide(standardFade);
    return true;
  };
  const std::pair<const char*, std::function<bool()>> buttons[] = {{"btnClose", close},
                                                                   {"btnSaveGame", OpenSaveWindow},
                                                                   {"btnLoadGame", OpenLoadWindow},
                                                                   {"btnOptions", OpenOptionsMenu},
                                                                   {"btnExit", ShowExitPrompt}};
  for (const auto& [name, action] : buttons)
    SetClick(page.FindPageControl<InterfaceButton>(name), [action](GuiControl*) { return action(); });
  return true;
}

bool OpenOptionsMenu() {
  ManagedInterface::Instance()->Show(ManagedInterface::OptionsMenu, standardFade);
  return true;
}

bool ShowExitPrompt() {
  static ExitMenuCallback answer;
  const auto question = pAsh->preferences->GetBool("Preference_AutoSaves") ? ExitMenuText::Question
                                                                           : ExitMenuText::QuestionWithoutAutosave;
  pAsh->modalDialogue->Ask({.title = exitMenuText[ExitMenuText::Title],
                            .text = exitMenuText[question],
                            .buttons = {exitMenuText[ExitMenuText::ToMenu], exitMenuText[ExitMenuText::OutOfGame],
                                        dialogueOptionText[DialogueOption::Cancel]},
                            .callback = &answer});
  return true;
}

}  // namespace managed_interface
