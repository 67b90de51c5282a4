#include "screens/dialogs/InGameWindows.h"

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/Window.h"

void ShowTurnPanel(bool show) {
  const auto pages = ManagedInterface::Instance();
  if (show) {
    pages->Show(ManagedInterface::TurnProgress, standardFade);
  } else if (pages->GetRequestedId() == ManagedInterface::TurnProgress) {  // it may still wait for another to fade
    pages->Hide(0);
  }
}

void ShowNotice(const std::string& title, const std::string& message) {
  if (!pAsh || !pAsh->modalDialogue) return;
  pAsh->modalDialogue->Queue({.title = title,
                              .text = message,
                              .buttons = {dialogueOptionText[DialogueOption::Ok]},
                              .callback = &ModalDialogue::GenericCloseModalCallback::Instance()});
}

void ShowScreenMessage(const std::string& text, float seconds, int virtualY) {
  if (pAsh && pAsh->screenFade) pAsh->GetMessageOverlay()->Set(seconds, text, virtualY);
}

bool IsModalDialogueShown() {
  return pAsh && pAsh->modalDialogue && pAsh->modalDialogue->IsWaiting();
}

void HideCheatPanel() {
  if (const auto& panel = processWindows.CheatPanel) panel->SetVisible(false);
}
