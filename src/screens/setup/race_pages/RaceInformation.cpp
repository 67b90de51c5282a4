// The panel that tells all about a race: as a template sets it up or, during a game, as it stands.
#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "data/races/Aptitudes.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/Textures.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/ListBox.h"
#include "gui/controls/TextBox.h"
#include "gui/controls/VideoPlayer.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "screens/setup/race_pages/RaceConfiguration.h"
#include "screens/setup/race_pages/RacePageParts.h"

namespace {

// The player only reads these lists: none of their items is selected.
void FillReadList(ListBox* list, const std::function<void(ListBox&)>& fill) {
  if (!list) return;
  FillList(*list, [&] { fill(*list); });
  for (std::size_t i = 0; i < list->GetItemCount(); ++i) list->GetItem(i)->SetPressed(false);
}

void FillPart(const RacePagePart& panel, const char* title, RaceText caption, const char* list,
              const std::function<void(ListBox&)>& fill) {
  panel.SetText(title, customizeRaceText[caption], true);
  FillReadList(panel.Find<ListBox>(list), fill);
}

void SetHelp(ListItem& item, const std::string& text, const std::string& key, float width) {
  item.SetTooltip(text, key, width * pageScale, hoverDelay, standardFade);
}

void AddHomeworldItems(const RACE& race, ListBox& list) {
  const std::pair<RaceText, std::string> rows[] = {{RaceText::Name, race.homeWorldName},
                                                   {RaceText::System, race.homeSystemName},
                                                   {RaceText::PlanetType, planetTypes[GetHomeClimate(race)]},
                                                   {RaceText::PlanetSize, planetSizes[race.planetSize]},
                                                   {RaceText::Resources, planetResources[race.resourceLevel]}};
  for (const auto& [caption, value] : rows) list.AddItem(customizeRaceText[caption], value);
}

void AddSpecialAbilityItems(const RACE& race, ListBox& list) {
  for (const Ability ability : race.specialAbilities) {
    if (ability == Ability::None) continue;
    const auto item = list.AddItem(specialAbilitiesText[ability]);
    SetHelp(*item, quorvex_helpers::DescribeRaceTraits(ability), item->GetText(), 350);
  }
  if (list.GetItemCount() == 0) list.AddItem(planetMiscTitles[PlanetMiscText::None]);
}

void AddStartingTechItems(const std::vector<i32>& levels, ResearchField field, ListBox& list) {
  for (std::size_t i = 0; i < levels.size(); ++i) {
    if (levels[i] < techOpen) continue;
    const TECHFIELD& technology = technologyTables[field][i + 1];
    const auto item =
        list.AddItem(FormatString(customizeRaceText[RaceText::NameAndLevel], technology.name, ToString(levels[i])));
    SetHelp(*item, technology.description, technology.name, 200);
  }
}

void AddAptitudeItems(const RACE& race, ListBox& list) {
  for (const Aptitude& aptitude : aptitudes)
    list.AddItem(FormatString("%1%: %2%", customizeRaceText[aptitude.caption],
                              quorvex_helpers::GetAptitudeLevelName(int(race.*aptitude.value))));
}

void AddRaceBonusItems(const CRace& race, ListBox& list) {
  for (const StoryBonus bonus : allStoryBonuses) {
    if (!race.storyLineSpecials[bonus]) continue;
    const auto item = list.AddItem("", slsTitles[bonus]);
    SetHelp(*item, quorvex_helpers::GetRaceBonusDescription(bonus), ToString(ToNumber(bonus)) + slsTitles[bonus], 350);
  }
  if (list.GetItemCount() == 0) list.AddItem("", planetMiscTitles[PlanetMiscText::None]);
}

// The player's race as it is now, in the form of a template.
RaceTemplate DescribePlayerRace() {
  RaceTemplate now;
  now.race = std::make_shared<RACE>(raceDefinitions[pAsh->playerRaceId]);
  now.immutable = true;
  for (const ResearchField field : allResearchFields)
    for (std::size_t tech = 1; tech <= technologyCounts[field]; ++tech)
      now.startingTechs[field].push_back(technologyTables[field][tech].level[pAsh->playerRaceId]);
  return now;
}

void ShowDescription(TextBox* box, const std::string& text) {
  if (!box) return;
  box->Clear();
  box->AddText(text);
  box->SetFirstVisibleLine(box->GetMinimumFirstLine(), false);
}

void BindTemplateButton(ManagedInterface& interface, const char* name, bool enabled, RaceText help,
                        bool (*action)(ManagedInterface&)) {
  auto* button = interface.FindPageControl<InterfaceButton>(name);
  if (!button) return;
  SetClick(button, [&interface, action](GuiControl*) { return action(interface); });
  button->SetTooltip(customizeRaceText[help], "", std::nullopt, hoverDelay, standardFade);
  InterfaceButtonBuilder::SetEnabled(*button, enabled);
}

void FillPanel(const RacePagePart& panel, const RaceTemplate& shown) {
  const RACE& race = *shown.race;
  PlayRaceVideo(panel.Find<VideoPlayer>("vidRace"));
  if (auto* emblem = panel.Find<ImageButton>("imgRaceEmblem"))
    emblem->SetTexture(FindTexture(raceEmblemPaths[std::size_t(raceConfiguration.selectedRace)]));
  ShowDescription(panel.Find<TextBox>("txtRaceDesc"), race.description);
  FillPart(panel, "lblHomeworldTitle", RaceText::Homeworld, "lbHomeworldData",
           [&](ListBox& list) { AddHomeworldItems(race, list); });
  FillPart(panel, "lblSpecialAbilitiesTitle", RaceText::SpecialAbilities, "lbSpecialAbilitiesData",
           [&](ListBox& list) { AddSpecialAbilityItems(race, list); });
  FillPart(panel, "lblGovernmentTitle", RaceText::Government, "lbGovernmentTypeData",
           [&](ListBox& list) { list.AddItem(govTypes[race.governmentType]); });
  FillPart(panel, "lblTechsTitle", RaceText::Technologies, "lbTechsData", [&](ListBox& list) {
    for (const ResearchField field : allResearchFields) AddStartingTechItems(shown.startingTechs[field], field, list);
  });
  FillPart(panel, "lblAptitudesTitle", RaceText::Aptitudes, "lbAptitudesData",
           [&](ListBox& list) { AddAptitudeItems(race, list); });
  panel.SetText("lblRaceName", race.name);
  panel.SetText("lblGovName", race.governmentName);
}

}  // namespace

void managed_interface::ShowRaceInformation(ManagedInterface& interface) {
  const bool inGame = interface.GetInterfaceId() == ManagedInterface::RaceStatistics;
  const RaceTemplate* chosen = GetChosenTemplate();
  if (!inGame && !chosen) return;
  const RaceTemplate shown = inGame ? DescribePlayerRace() : *chosen;
  const CRace* player = FindRace(GetPlayerId());
  if (inGame && player)
    FillReadList(interface.FindPageControl<ListBox>("lbRaceBonuses"),
                 [player](ListBox& list) { AddRaceBonusItems(*player, list); });

  const RacePagePart panel(interface.FindPageControl<Window>("wndSubContent"));
  if (panel.GetRoot()) {
    SetHomeworldPicture(interface, *panel.GetRoot());
    FillPanel(panel, shown);
  }
  BindTemplateButton(interface, "btnDeleteTemplate", !shown.immutable && !shown.readOnly, RaceText::DeleteTemplate,
                     ConfirmDeleteTemplate);
  BindTemplateButton(interface, "btnEditTemplate", !shown.immutable, RaceText::EditTemplate, ShowCustomizeContent);
  if (auto* edit = interface.FindPageControl<InterfaceButton>("btnEditTemplate")) {
    const std::string advice =
        FormatString("Choose \"%1%\" in the list first", customizeRaceText[RaceText::CreateTemplate]);
    edit->SetDisabledTooltip(advice, "", std::nullopt, hoverDelay, standardFade);
  }
}
