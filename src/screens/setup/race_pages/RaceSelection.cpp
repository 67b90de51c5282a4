// The first face of the race configuration window: the list of races, and the buttons that accept or close.
#include <utility>

#include "app/CAsh.h"
#include "data/files/ModManager.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/Textures.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/ListBox.h"
#include "gui/controls/TabControl.h"
#include "race/RaceNames.h"
#include "screens/setup/race_pages/RaceConfiguration.h"
#include "screens/setup/race_pages/RacePageParts.h"

namespace {

constexpr IntRect portraitRect{0, 0, 512, 426};

// These take part only with a mod that brings them.
bool IsOffered(int race) {
  if (!IsOldRace(race)) return true;
  const std::string file = quorvex_helpers::GetRaceFolder(race) + "/templates/Default";
  const ModManager& mods = ModManager::Instance();
  std::string found;
  return mods.FindFile(file + ".har", &found, false) || mods.FindFile(file + ".xml", &found, false);
}

int GetRaceOf(const ListItem& item) {
  const int* race = item.GetAttributes().Get<int>("RaceId");
  return race ? *race : 0;
}

void OnRaceSelected(ManagedInterface& interface, const ListBox& list) {
  const auto item = list.GetSelectedItem();
  if (!item) return;
  RaceConfiguration& state = raceConfiguration;
  const int race = GetRaceOf(*item);
  if (std::exchange(state.selectedRace, race) != race) SelectStandardTemplate();
  state.firstShow = false;
  managed_interface::BuildTemplateDropDown(interface);
  managed_interface::ShowRaceInformation(interface);
}

// What an interface has no use for.
std::vector<const char*> GetHiddenControls(int interfaceId) {
  if (interfaceId == ManagedInterface::RaceSelection) return {"btnClose", "lbRaceBonuses", "lblRaceBonusTitle"};
  return {"btnAccept", "btnCancel", "ddlTemplates", "btnEditTemplate", "btnDeleteTemplate", "lbRaces"};
}

}  // namespace

namespace managed_interface {

void PopulateRaceList(ManagedInterface& interface) {
  auto* list = interface.FindPageControl<ListBox>("lbRaces");
  if (!list) return;
  list->onSelectionChanged = {};
  list->Clear();
  for (int race = 0; race < raceSlots; ++race) {
    if (!IsOffered(race)) continue;
    const auto slot = std::size_t(race);
    const auto item = list->AddItem(quorvex_helpers::GetRaceName(race), "", portraitRect,
                                    FindTexture(racePortraitPaths[slot]), false);
    item->GetAttributes().Set("RaceId", int(race));
  }
  list->onSelectionChanged = [&interface, list](std::size_t) { OnRaceSelected(interface, *list); };
  list->SelectItemWhere([](const ListItem& item) { return GetRaceOf(item) == raceConfiguration.selectedRace; }, true);
}

void BindSelectionButtons(ManagedInterface& interface) {
  const auto bind = [&interface](const char* name, const std::function<void()>& action) {
    auto* button = interface.FindPageControl<InterfaceButton>(name);
    if (!button) return;
    SetClick(button, [action](GuiControl*) {
      action();
      return true;
    });
    InterfaceButtonBuilder::Enable(*button);  // a customisation that cost too much may have disabled it
  };
  const auto close = [&interface] { interface.Hide(standardFade); };
  bind("btnAccept", [&interface] {
    if (!raceConfiguration.firstShow) AcceptRaceSelection(interface);
  });
  bind("btnCancel", close);
  bind("btnClose", close);
}

bool AcceptRaceSelection(ManagedInterface& interface) {
  const int left = GetPlayerId();
  for (int race = 0; race < raceSlots; ++race) {
    const RaceTemplate* own = FindStandardTemplate(GetRaceTemplates(), race);
    if (!own) continue;
    if (race == left) ApplyRaceTemplate(left, *own);  // it may become an opponent
    // The opponents screen has set how the others feel about the player, not about that race.
    if (left != raceConfiguration.selectedRace)
      raceDefinitions[race].startingRelations[left] = own->race->startingRelations[left];
  }
  pAsh->playerRaceId = u32(raceConfiguration.selectedRace);
  if (const RaceTemplate* chosen = GetChosenTemplate()) ApplyRaceTemplate(raceConfiguration.selectedRace, *chosen);
  interface.Hide(standardFade);
  return true;
}

void ConfigureRaceDetails(ManagedInterface& interface) {
  const std::shared_ptr<Window> window = interface.GetPage();
  if (!window) return;
  const RacePagePart page(window.get());
  if (const auto* tabs = page.Find<TabControl>("tbcRaceDetails")) {
    for (std::size_t i = 0; i < tabs->GetPageCount(); ++i)
      if (const auto button = tabs->GetPage(i)->GetTabButton()) button->SetVisible(false);
  }
  const bool choosing = interface.GetInterfaceId() == ManagedInterface::RaceSelection;
  window->SetAcceptButton(page.Find<InterfaceButton>(choosing ? "btnAccept" : "btnClose", false));
  window->SetCancelButton(page.Find<InterfaceButton>(choosing ? "btnCancel" : "btnClose", false));
  page.SetText("lblSelectRaceTitle", customizeRaceText[choosing ? RaceText::Select : RaceText::RaceStats]);
  if (!choosing) page.SetText("lblRaceBonusTitle", customizeRaceText[RaceText::Bonuses], true);
  for (const char* name : GetHiddenControls(interface.GetInterfaceId()))
    if (GuiControl* control = window->FindChild(name)) control->SetVisible(false);
}

}  // namespace managed_interface
