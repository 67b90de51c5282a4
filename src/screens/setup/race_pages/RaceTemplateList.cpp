// The templates of the race that is chosen: picking one, naming and making a new one, deleting one.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Log.h"
#include "foundation/Markup.h"
#include "foundation/Text.h"
#include "gui/FadeTimes.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/setup/race_pages/RaceConfiguration.h"
#include "screens/setup/race_pages/RacePageParts.h"

namespace {

std::vector<RaceTemplate>& GetTemplatesOfRace() {
  return GetRaceTemplates().lists[std::size_t(raceConfiguration.selectedRace)];
}

RacePagePart GetPopup(ManagedInterface& interface) {
  return RacePagePart(interface.FindPageControl<Window>("wndAddTemplatePopup"));
}

void SetAcceptEnabled(const RacePagePart& popup, bool enabled) {
  auto* button = popup.Find<InterfaceButton>("btnAcceptTemplate");
  if (button) InterfaceButtonBuilder::SetEnabled(*button, enabled);
}

// While a name is typed, the page behind it takes no clicks: they would accept the old template or open it.
void SetPageInteractive(ManagedInterface& interface, bool interactive) {
  for (const char* name : {"wndRaceSelectionContent", "btnAccept", "btnCancel"})
    if (auto* control = interface.FindPageControl<GuiControl>(name)) control->SetInteractive(interactive);
}

void OpenPopup(ManagedInterface& interface) {
  const RacePagePart popup = GetPopup(interface);
  auto* name = popup.Find<Label>("txtTemplateName");
  if (!name) return;
  name->SetText("", false);
  SetAcceptEnabled(popup, false);
  // The release of the button that chose from it won't reach it any more.
  if (auto* list = interface.FindPageControl<DropDownList>("ddlTemplates")) list->Close();
  SetPageInteractive(interface, false);
  GuiControl& window = *popup.GetRoot();
  window.SetFadeOutHook({});
  window.SetFadeInHook([name](GuiControl*) { name->SetPressed(true); });
  window.SetVisible(true);
  window.FadeOut(0);
  window.FadeIn(standardFade);
}

void ClosePopup(ManagedInterface& interface, const std::function<void()>& afterwards = {}) {
  GuiControl* window = GetPopup(interface).GetRoot();
  if (!window || !window->IsVisible()) return;
  window->SetFadeInHook({});
  window->SetFadeOutHook([&interface, afterwards](GuiControl* hidden) {
    hidden->SetFadeOutHook({});
    hidden->SetVisible(false);
    SetPageInteractive(interface, true);
    if (afterwards) afterwards();
  });
  window->FadeOut(standardFade);
}

void OnTemplateSelected(ManagedInterface& interface, std::size_t index) {
  if (index >= GetTemplatesOfRace().size()) return OpenPopup(interface);
  raceConfiguration.selectedTemplate = unsigned(index);
  managed_interface::ShowRaceInformation(interface);
}

void AcceptNewTemplate(ManagedInterface& interface) {
  const RacePagePart popup = GetPopup(interface);
  const auto* name = popup.Find<Label>("txtTemplateName");
  if (!name || popup.GetRoot()->IsFadingOut()) return;
  SetAcceptEnabled(popup, false);
  const std::optional<unsigned> made = managed_interface::CreateRaceTemplate(name->GetText());
  if (made) raceConfiguration.selectedTemplate = *made;
  interface.frameTasks.insert(managed_interface::BuildTemplateDropDown);
  ClosePopup(interface, [&interface, made] {
    if (made) interface.frameTasks.insert(managed_interface::ShowCustomizeContent);
  });
}

void CancelNewTemplate(ManagedInterface& interface) {
  ClosePopup(interface);
  auto* list = interface.FindPageControl<DropDownList>("ddlTemplates");
  if (list && GetChosenTemplate()) list->SelectItem(raceConfiguration.selectedTemplate);
}

bool OnTemplateNameEntered(InterfaceButton* accept, bool reverted, bool committed) {
  if (accept && committed && !reverted) accept->Click();
  return true;
}

void SetUpPopup(ManagedInterface& interface) {
  const RacePagePart popup = GetPopup(interface);
  auto* window = dynamic_cast<Window*>(popup.GetRoot());
  if (!window) return;
  popup.SetText("lblTemplateName", customizeRaceText[RaceText::NewTemplateName], true);
  auto* accept = popup.Find<InterfaceButton>("btnAcceptTemplate");
  auto* cancel = popup.Find<InterfaceButton>("btnCancelTemplate");
  SetClick(accept, [&interface](GuiControl*) {
    AcceptNewTemplate(interface);
    return true;
  });
  SetClick(cancel, [&interface](GuiControl*) {
    CancelNewTemplate(interface);
    return true;
  });
  window->SetAcceptButton(accept);
  window->SetCancelButton(cancel);
  // Enter would go on to the race window's own Accept.
  window->SetKeyDownCallback(GenericCallback());
  auto* name = popup.Find<Label>("txtTemplateName");
  if (!name) return;
  name->SetEmptyText(customizeRaceText[RaceText::EnterName]);
  name->SetTextChangedHandler([popup](Label*, const std::string&, const std::string& text) {
    SetAcceptEnabled(popup, !TrimmedString(text).empty());
  });
  name->SetEditEndedHandler(
      [accept](Label*, bool reverted, bool committed) { return OnTemplateNameEntered(accept, reverted, committed); });
}

void OnDeleteTemplateAnswer(ManagedInterface& interface, ModalDialogue& dialogue, int button) {
  if (button == 0) {
    managed_interface::DeleteSelectedTemplate();
    interface.frameTasks.insert(managed_interface::BuildTemplateDropDown);
  }
  dialogue.Show(false, dialogueFade);
}

void Ask(const std::string& title, const std::string& message, const char* first, const char* second,
         std::function<void(ModalDialogue&, int, int)> answer) {
  ModalDialogue::GenericCallback& callback = ModalDialogue::GenericCallback::Instance();
  callback.function = std::move(answer);
  pAsh->modalDialogue->Ask({.title = title, .text = message, .buttons = {first, second}, .callback = &callback});
}

// The title has one line, and the name gives way to the words.
std::string MakeDeleteTitle(const std::string& name) {
  const auto measure = [](const std::string& text) { return MeasureLine(*pAsh, text, 15, true); };
  const char* words = customizeRaceText[RaceText::DeleteTemplateTitle];
  const int room = 420 - measure(FormatString(words, ""));
  if (measure(name) <= room) return FormatString(words, name);
  const std::string cut =
      quorvex_helpers::FitTextToWidth(name, 15, {.bold = true, .scaleToScreen = true},
                                      quorvex_helpers::CutMode::AtBlank, {0, 0, float(room - measure("...")), 0});
  return FormatString(words, cut + "...");
}

}  // namespace

namespace managed_interface {

bool BuildTemplateDropDown(ManagedInterface& interface) {
  if (!ShowsRacePage(interface)) return true;
  SetUpPopup(interface);
  auto* list = interface.FindPageControl<DropDownList>("ddlTemplates");
  if (!list) return true;
  list->Close();
  list->Clear();
  list->SetSelectionChangedHandler([&interface](int index) { OnTemplateSelected(interface, std::size_t(index)); });
  for (const RaceTemplate& entry : GetTemplatesOfRace()) list->AddItem(entry.name);
  list->AddItem(customizeRaceText[RaceText::CreateTemplate]);
  if (GetChosenTemplate()) list->SelectItem(raceConfiguration.selectedTemplate);
  return true;
}

void StoreRaceTemplate(RaceTemplate& source) {
  const bool archived = source.archived;
  bool stored = true;
  for (const bool form : {false, true}) {
    source.archived = form;
    stored = WriteRaceTemplate(raceConfiguration.selectedRace, source) && stored;
  }
  source.archived = archived;
  if (stored) return;
  Ask("Template Not Saved",
      FormatString("The template %1% could not be written to disk. It can be used until the game ends.", source.name),
      dialogueOptionText[DialogueOption::Ok], "",
      [](ModalDialogue& dialogue, int, int) { dialogue.Show(false, dialogueFade); });
}

std::optional<unsigned> CreateRaceTemplate(const std::string& name) {
  RaceTemplateStore& store = GetRaceTemplates();
  const int race = raceConfiguration.selectedRace;
  const RaceTemplate* standard = GetStandardTemplate();
  if (!standard) {
    WriteLog(logs::errors,
             FormatString("Default race template could not be found while creating new template for race %1%",
                          ToString(race)),
             true);
    return std::nullopt;
  }
  RaceTemplate source = CloneRaceTemplate(*standard);
  source.race->description.clear();   // it praises what the player is about to change
  source.race->advancedRace = false;  // else everything in it would be free
  source.immutable = false;
  source.fileName.clear();
  const std::optional<unsigned> index = AddRaceTemplate(store, race, source, name);
  if (!index) return std::nullopt;
  StoreRaceTemplate(GetTemplatesOfRace()[*index]);
  return index;
}

bool ConfirmDeleteTemplate(ManagedInterface& interface) {
  const RaceTemplate* chosen = GetChosenTemplate();
  if (!chosen) return true;
  Ask(MakeDeleteTitle(chosen->name),
      FormatString(customizeRaceText[RaceText::DeleteTemplateQuestion], chosen->race->name, chosen->name),
      dialogueOptionText[DialogueOption::Yes], dialogueOptionText[DialogueOption::No],
      [&interface](ModalDialogue& dialogue, int, int button) { OnDeleteTemplateAnswer(interface, dialogue, button); });
  return true;
}

void DeleteSelectedTemplate() {
  DeleteRaceTemplate(GetRaceTemplates(), raceConfiguration.selectedRace, raceConfiguration.selectedTemplate);
  SelectStandardTemplate();
}

}  // namespace managed_interface
