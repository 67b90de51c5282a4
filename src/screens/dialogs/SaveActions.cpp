// What the buttons of the save window do, and what the player is asked before anything is lost.
#include "app/CAsh.h"
#include "data/TextTables.h"
#include "foundation/Files.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/SaveGame.h"
#include "gui/Label.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "race/RaceNames.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/SaveGameInterface.h"
#include "screens/dialogs/SaveWindowCallbacks.h"

namespace sginterface {

namespace {

constexpr float dialogueFade = 0.5f;
constexpr int yes = 0;

// Goes on with the chosen slot when the player says yes.
class Confirmation : public ModalDialogue::Callback {
 public:
  Confirmation(std::size_t text, void (SaveGameInterface::*action)()) : text_(text), action_(action) {}

  void Ask(const std::string& saveName) {
    pAsh->modalDialogue->Setup(saveGameConfirmationTexts[text_],
                               FormatString(saveGameConfirmationTexts[text_ + 1], saveName), 0, "", this,
                               dialogueOptionText[0], dialogueOptionText[1]);
    pAsh->modalDialogue->Show(true, dialogueFade);
  }

  void operator()(ModalDialogue& dialogue, int, int button) override {
    dialogue.Show(false, dialogueFade);
    const auto window = pAsh->saveGameInterface;
    if (button == yes && window && window->GetSelectedSlot()) ((*window).*action_)();
  }

 private:
  std::size_t text_;  // the title; the question follows it
  void (SaveGameInterface::*action_)();
};

Confirmation DeleteConfirmationCallback(0, &SaveGameInterface::DeleteSelectedSlot);
Confirmation SaveOverwriteConfirmationCallback(2, &SaveGameInterface::SaveToSelectedSlot);
Confirmation LoadConfirmationCallback(4, &SaveGameInterface::LoadSelectedSlot);

}  // namespace

ButtonAction CloseClickCallback([](SaveGameInterface& window) { window.Hide(0.25f); });
ButtonAction SaveClickCallback([](SaveGameInterface& window) { window.AskToSave(); });
ButtonAction LoadClickCallback([](SaveGameInterface& window) { window.AskToLoad(); });
ButtonAction DeleteClickCallback([](SaveGameInterface& window) { window.AskToDelete(); });
InterfaceKeyDown InterfaceKeyDownCallback;

bool ButtonAction::operator()(GuiControl*, u32) {
  if (const auto window = pAsh->saveGameInterface) action_(*window);
  return true;
}

bool InterfaceKeyDown::operator()(GuiControl*, u32) {
  constexpr int escape = 27;
  if (key == escape && !repeat && pAsh->saveGameInterface) pAsh->saveGameInterface->Hide(0.25f);
  return true;
}

}  // namespace sginterface

using namespace sginterface;

bool SubmitFileName(GuiControl* nameField, bool committed) {
  if (!nameField || !nameField->IsPressed()) return false;
  const GuiControl* field = nameField->GetParent();
  GuiControl* save = committed && field && field->GetParent() ? field->GetParent()->FindChild("Save") : nullptr;
  if (save) save->Click();
  return true;
}

// --- Saving

void SaveGameInterface::AskToSave() {
  if (!selectedSaveSlot_) return;
  if (!selectedSaveSlot_->used) return SaveToSelectedSlot();
  SaveOverwriteConfirmationCallback.Ask(ReadText(selectedSaveSlot_->header.saveName));
}

void SaveGameInterface::SaveToSelectedSlot() {
  if (!selectedSaveSlot_) return;
  const std::string typed = TrimmedString(GetNameField().GetText());
  const std::string usual =
      FormatString("%1% - %2% (%3%)", ToString(gameState.turn),
                   quorvex_helpers::GetGovernmentName(static_cast<int>(pAsh->playerRaceId)), GetLocalDateTimeText());
  const std::string path = selectedSaveSlot_->savePath;
  if (SaveGame(selectedSaveSlot_->slot, typed.empty() ? usual : typed, !typed.empty())) AwaitPicture(path, true);
}

// --- Loading

void SaveGameInterface::AskToLoad() {
  constexpr int galaxyMap = 18;
  if (!selectedSaveSlot_) return;
  if (currentScreenId != galaxyMap) return LoadSelectedSlot();
  LoadConfirmationCallback.Ask("");
}

void SaveGameInterface::LoadSelectedSlot() {
  if (!selectedSaveSlot_) return;
  const u32 slot = selectedSaveSlot_->slot;
  if (!FileExists(selectedSaveSlot_->savePath)) {
    ShowNotice("Failed to load", "The save could not be opened.");
  } else if (LoadGame(slot, showAutosaves_)) {
    constexpr std::size_t loadedText = 2;
    pAsh->GetMessageOverlay()->Set(2, tooltipsText[loadedText]);
  }
  showAutosaves_ = false;
  Hide(0);
}

// --- Deleting

void SaveGameInterface::AskToDelete() {
  if (selectedSaveSlot_) DeleteConfirmationCallback.Ask(ReadText(selectedSaveSlot_->header.saveName));
}

void SaveGameInterface::DeleteSelectedSlot() {
  if (!selectedSaveSlot_) return;
  DeleteFileForced(selectedSaveSlot_->savePath);
  DeleteFileForced(selectedSaveSlot_->picturePath);
  if (mode_ == Mode::save) {
    ShowForSave(0);
  } else {
    ShowForLoad(0, showAutosaves_);
  }
}
