#include "screens/dialogs/options/OptionsMenu.h"

#include <utility>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/TabControl.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"

namespace managed_interface {

bool OptionsRestartRequired = false;

namespace {

// The in-game menu is where the player came from on the galaxy map.
void LeaveOptions(ManagedInterface& interface) {
  if (currentScreenId == Screen::GalaxyMap) {
    interface.Show(ManagedInterface::InGameMenu, standardFade);
  } else {
    interface.Hide(standardFade);
  }
}

void ApplyOptions(const ManagedInterface& interface) {
  const auto* tabs = interface.FindPageControl<TabControl>("tbcOptions");
  if (!tabs) return;
  if (const auto general = tabs->GetPage(0)) ApplyGeneralOptions(*general);
  if (const auto video = tabs->GetPage(1)) ApplyVideoOptions(*video);
}

bool AcceptOptions(ManagedInterface& interface) {
  ApplyOptions(interface);
  if (std::exchange(OptionsRestartRequired, false)) {
    ShowRestartNotice(interface, LeaveOptions);
  } else {
    LeaveOptions(interface);
  }
  return true;
}

bool CancelOptions(ManagedInterface& interface) {
  RestoreAudioSnapshot();
  LeaveOptions(interface);
  return true;
}

}  // namespace

void ShowRestartNotice(ManagedInterface& interface, void (*afterwards)(ManagedInterface&)) {
  ModalDialogue& dialogue = *pAsh->modalDialogue;
  auto& answer = ModalDialogue::GenericCallback::Instance();
  const auto weak = std::weak_ptr(std::static_pointer_cast<ManagedInterface>(interface.shared_from_this()));
  answer.function = [weak, afterwards](ModalDialogue& asked, int, int) {
    if (const auto shown = weak.lock()) afterwards(*shown);
    asked.Show(false, dialogueFade);
  };
  dialogue.Ask({.title = optionsText[OptionsText::RestartRequired],
                .text = optionsText[OptionsText::RestartNotice],
                .buttons = {dialogueOptionText[DialogueOption::Ok]},
                .callback = &answer});
}

bool ConfigureOptionsMenu(ManagedInterface& interface) {
  OptionsRestartRequired = false;
  if (auto* tabs = interface.FindPageControl<TabControl>("tbcOptions")) {
    ConfigureGeneralOptions(*tabs);
    ConfigureVideoOptions(*tabs);
    ConfigureAudioOptions(*tabs);
  }
  SetClick(interface.FindPageControl<GuiControl>("btnCancel"),
           [&interface](GuiControl*) { return CancelOptions(interface); });
  SetClick(interface.FindPageControl<GuiControl>("btnAccept"),
           [&interface](GuiControl*) { return AcceptOptions(interface); });
  return true;
}

}  // namespace managed_interface
