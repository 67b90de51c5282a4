// The two contents of the race configuration window, the selection and the customisation, and the way between them.
#include "screens/setup/race_pages/RaceConfiguration.h"

#include <utility>

#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "foundation/Signals.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/Textures.h"
#include "gui/Tooltip.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/setup/race_pages/RacePageParts.h"

RaceConfiguration raceConfiguration;

namespace {

void ResetTooltip() {
  if (const auto tooltip = guiContext.tooltip.lock()) tooltip->Reset();
}

void ShowContent(GuiControl* content) {
  if (!content) return;
  content->SetVisible(true);
  content->FadeIn(standardFade);
}

void HideContent(GuiControl* content, const std::function<void()>& afterwards = {}) {
  if (!content) return;
  content->SetFadeOutHook([afterwards](GuiControl* hidden) {
    hidden->SetVisible(false);
    if (afterwards) afterwards();
  });
  content->FadeOut(standardFade);
}

void SetUpAdvancedRaceRow(ManagedInterface& interface) {
  const RacePagePart row = GetCustomizeContent(interface).Part("wndAdvancedRace");
  auto* label = row.Find<Label>("lblName");
  auto* box = row.Find<CheckBox>("chkOption");
  if (!label || !box) return;
  managed_interface::BindCheckBoxLabel(label, box);
  box->SetChecked(raceConfiguration.workingRace.race->advancedRace, false);
  label->SetText(customizeRaceText[RaceText::AdvancedRace]);
  row.GetRoot()->SetVisible(IsAdvancedRacesAllowed());
  SetChange(box, [&interface, box](GuiControl*) {
    raceConfiguration.workingRace.race->advancedRace = box->IsChecked();
    interface.frameTasks.insert(managed_interface::RefreshPoints);
  });
}

// What the player makes of a mod's template gets a file of its own. Under another name it doesn't hide the mod's, which
// may be the race's own.
void KeepModsTemplate(const RaceTemplate& original) {
  const int race = raceConfiguration.selectedRace;
  RaceTemplateStore& store = GetRaceTemplates();
  if (FindRaceTemplateIndex(store, original.fileName, race)) return;
  std::vector<RaceTemplate>& list = store.lists[std::size_t(race)];
  list.insert(list.begin() + raceConfiguration.selectedTemplate + 1, original);
}

// The window always opens on the player's own race.
void PrepareRaceConfiguration() {
  RaceConfiguration& state = raceConfiguration;
  const int playerRace = GetPlayerId();
  const bool changed = std::exchange(state.selectedRace, playerRace) != playerRace;
  if (std::exchange(state.firstShow, false) || changed) SelectStandardTemplate();
}

void BuildRaceConfiguration(ManagedInterface& interface, bool) {
  for (const auto task : {managed_interface::ShowCustomizeContent, managed_interface::BuildTechsPage})
    interface.frameTasks.erase(task);  // of the page that was closed
  PrepareRaceConfiguration();
  managed_interface::PopulateRaceList(interface);
  managed_interface::BindSelectionButtons(interface);
  managed_interface::ConfigureRaceDetails(interface);
}

}  // namespace

void RegisterRacePages() {
  GetPageBuilders()[ManagedInterface::RaceSelection] = BuildRaceConfiguration;
  GetPageBuilders()[ManagedInterface::RaceStatistics] = BuildRaceConfiguration;
  // Every race has its own template again.
  InitAppSignals().newGame.Connect(&raceConfiguration, [] { raceConfiguration.firstShow = true; });
}

RaceTemplate* GetChosenTemplate() {
  std::vector<RaceTemplate>& list = GetRaceTemplates().lists[std::size_t(raceConfiguration.selectedRace)];
  const unsigned index = raceConfiguration.selectedTemplate;
  return index < list.size() && list[index].race ? &list[index] : nullptr;
}

const RaceTemplate* GetStandardTemplate() {
  return FindStandardTemplate(GetRaceTemplates(), raceConfiguration.selectedRace);
}

void SelectStandardTemplate() {
  RaceConfiguration& state = raceConfiguration;
  state.selectedTemplate = FindRaceTemplateIndex(GetRaceTemplates(), "default", state.selectedRace).value_or(0);
}

namespace managed_interface {

bool ShowCustomizeContent(ManagedInterface& interface) {
  const RaceTemplate* chosen = GetChosenTemplate();
  if (!chosen || !ShowsRacePage(interface)) return true;
  ResetTooltip();
  HideContent(interface.FindPageControl<Window>("wndRaceSelectionContent"));
  const RacePagePart content = GetCustomizeContent(interface);
  ShowContent(content.GetRoot());
  content.SetText("lblCustomizeRaceTitle", customizeRaceText[RaceText::Customize]);
  raceConfiguration.workingRace = CloneRaceTemplate(*chosen);
  interface.frameTasks.insert(RefreshPoints);
  BindCustomizeButtons(interface);
  BuildGeneralPage(interface);
  BuildTraitsPage(interface);
  BuildTechsPage(interface);
  SetUpAdvancedRaceRow(interface);
  return true;
}

bool ShowSelectionContent(ManagedInterface& interface) {
  ResetTooltip();
  ShowRaceInformation(interface);
  ShowContent(interface.FindPageControl<Window>("wndRaceSelectionContent"));
  HideContent(GetCustomizeContent(interface).GetRoot(), [&interface] { BindSelectionButtons(interface); });
  return true;
}

bool AcceptCustomization(ManagedInterface& interface) {
  RaceTemplate* edited = GetChosenTemplate();
  if (edited && !edited->immutable) {
    const RaceTemplate original = *edited;
    *edited = CloneRaceTemplate(raceConfiguration.workingRace);
    StoreRaceTemplate(*edited);
    KeepModsTemplate(original);
    interface.frameTasks.insert(BuildTemplateDropDown);  // it may list one more
  }
  return ShowSelectionContent(interface);
}

void BindCustomizeButtons(ManagedInterface& interface) {
  // While the pages fade out they have had their answer.
  const auto bind = [&interface](const char* name, const std::function<void()>& action) {
    SetClick(interface.FindPageControl<InterfaceButton>(name), [&interface, action](GuiControl*) {
      const GuiControl* content = GetCustomizeContent(interface).GetRoot();
      if (!content || !content->IsFadingOut()) action();
      return true;
    });
  };
  bind("btnAccept", [&interface] {
    RefreshPoints(interface);
    if (raceConfiguration.pointsRemaining >= 0) AcceptCustomization(interface);
  });
  bind("btnCancel", [&interface] { ShowSelectionContent(interface); });
}

void SetHomeworldPicture(ManagedInterface& interface, GuiControl& image) {
  const std::string path = raceHomeworldPaths[std::size_t(raceConfiguration.selectedRace)];
  interface.loadedTextures.push_back(path);
  FLOATRECT shown{0, 0, 1024, 768};
  FitRectToAspect(shown, image.GetWidth(), image.GetHeight());
  const IntRect source{int(shown.left), int(shown.top), int(shown.right), int(shown.bottom)};
  SetControlBackgroundImage(image, FindTexture(path), source, source, nullptr, nullptr, true);
}

}  // namespace managed_interface
