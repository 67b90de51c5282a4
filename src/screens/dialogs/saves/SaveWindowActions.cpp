// What the buttons of the save window do, and what the player is asked before anything is lost.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "game/saves/SaveGame.h"
#include "gui/FadeTimes.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/Label.h"
#include "race/RaceNames.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/dialogs/saves/SaveWindowCallbacks.h"

namespace sginterface {

namespace {

constexpr int yes = 0;

// Goes on with the chosen slot when the player says yes.
class Confirmation : public ModalDialogue::Callback {
 public:
  Confirmation(SaveConfirmationText title, SaveConfirmationText question, void (SaveGameInterface::*action)())
      : title_(title), question_(question), action_(action) {}

  void Ask(const std::string& saveName) {
    pAsh->modalDialogue->Ask({.title = saveGameConfirmationTexts[title_],
                              .text = FormatString(saveGameConfirmationTexts[question_], saveName),
                              .buttons = ModalDialogue::YesOrNo(),
                              .callback = this});
  }

  void operator()(ModalDialogue& dialogue, int, int button) override {
    dialogue.Show(false, dialogueFade);
    const auto window = pAsh->saveGameInterface;
    if (button == yes && window && window->GetSelectedSlot()) ((*window).*action_)();
  }

 private:
  SaveConfirmationText title_, question_;
  void (SaveGameInterface::*action_)();
};

Confirmation DeleteConfirmationCallback(SaveConfirmationText::DeleteTitle, SaveConfirmationText::DeleteQuestion,
                                        &SaveGameInterface::DeleteSelectedSlot);
Confirmation SaveOverwriteConfirmationCallback(SaveConfirmationText::OverwriteTitle,
                                               SaveConfirmationText::OverwriteQuestion,
                                               &SaveGameInterface::SaveToSelectedSlot);
Confirmation LoadConfirmationCallback(SaveConfirmationText::LoadTitle, SaveConfirmationText::LoadQuestion,
                                      &SaveGameInterface::LoadSelectedSlot);

}  // namespace

ButtonAction CloseClickCallback([](SaveGameInterface& window) { window.Hide(standardFade); });
ButtonAction SaveClickCallback([](SaveGameInterface& window) { window.AskToSave(); });
ButtonAction LoadClickCallback([](SaveGameInterface& window) { window.AskToLoad(); });
ButtonAction DeleteClickCallback([](SaveGameInterface& window) { window.AskToDelete(); });
InterfaceKeyDown InterfaceKeyDownCallback;

bool ButtonAction::operator()(GuiControl*, u32) {
  if (const auto window = pAsh->saveGameInterface) action_(*window);
  return true;
}

bool InterfaceKeyDown::operator()(GuiControl*, u32) {
  if (key == Key::Escape && !repeat && pAsh->saveGameInterface) pAsh->saveGameInterface->Hide(standardFade);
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
  const std::string usual = FormatString("%1% - %2% (%3%)", ToString(gameState.turn),
                                         quorvex_helpers::GetGovernmentName(GetPlayerId()), GetLocalDateTimeText());
  const std::string path = selectedSaveSlot_->savePath;
  if (SaveGame(selectedSaveSlot_->slot, typed.empty() ? usual : typed, !typed.empty())) AwaitPicture(path, true);
}

// --- Loading

void SaveGameInterface::AskToLoad() {
  if (!selectedSaveSlot_) return;
  if (currentScreenId != Screen::GalaxyMap) return LoadSelectedSlot();
  LoadConfirmationCallback.Ask("");
}

void SaveGameInterface::LoadSelectedSlot() {
  if (!selectedSaveSlot_) return;
  const u32 slot = selectedSaveSlot_->slot;
  if (!FileExists(selectedSaveSlot_->savePath)) {
    ShowNotice("Failed to load", "The save could not be opened.");
  } else if (LoadGame(slot, showAutosaves_)) {
    pAsh->GetMessageOverlay()->Set(2, tooltipsText[TooltipText::LoadSuccessful]);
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
