// The panel that tells all about a race: as a template sets it up or, during a game, as it stands.
#include <algorithm>

#include "app/CAsh.h"
#include "data/RaceTables.h"
#include "data/Technologies.h"
#include "data/TextTables.h"
#include "foundation/Text.h"
#include "gui/ImageButton.h"
#include "gui/InterfaceButton.h"
#include "gui/Label.h"
#include "gui/ListBox.h"
#include "gui/ManagedInterface.h"
#include "gui/TextBox.h"
#include "gui/Textures.h"
#include "gui/VideoPlayer.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "screens/setup/RacePageParts.h"
#include "screens/setup/RacePages.h"

namespace {

// The lists keep the width that the layout gives them.
void FillList(ListBox* list, const std::function<void(ListBox&)>& fill) {
  if (!list) return;
  const float width = list->GetWidth();
  list->Clear();
  fill(*list);
  for (std::size_t i = 0; i < list->GetItemCount(); ++i) list->GetItem(i)->SetPressed(false);
  list->SetWidth(width);
}

void FillPart(const RacePagePart& panel, const char* title, int caption, const char* list,
              const std::function<void(ListBox&)>& fill) {
  panel.SetText(title, customizeRaceText[static_cast<std::size_t>(caption)], true);
  FillList(panel.Find<ListBox>(list), fill);
}

void SetHelp(ListItem& item, const std::string& text, const std::string& key, float width) {
  item.SetTooltip(text, key, width * pageScale, 0.5f, 0.25f);
}

void AddHomeworldItems(const RACE& race, ListBox& list) {
  const std::pair<std::size_t, std::string> rows[] = {{16, race.homeWorldName},
                                                      {17, race.homeSystemName},
                                                      {18, planetTypes[race.planetType]},
                                                      {19, race.planetSize > 0 ? planetSizes[race.planetSize - 1] : ""},
                                                      {20, planetResources[race.resourceLevel]}};
  for (const auto& [caption, value] : rows) list.AddItem(customizeRaceText[caption], value);
}

void AddSpecialAbilityItems(const RACE& race, ListBox& list) {
  constexpr u32 none = 255;
  for (const u32 ability : race.specialAbilities) {
    if (ability == none) continue;
    const auto item = list.AddItem(specialAbilitiesText[ability]);
    SetHelp(*item, quorvex_helpers::DescribeRaceTraits(static_cast<int>(ability)), item->GetText(), 350);
  }
}

void AddStartingTechItems(const std::vector<i32>& levels, std::size_t field, ListBox& list) {
  for (std::size_t i = 0; i < levels.size(); ++i) {
    if (levels[i] < 0) continue;
    const TECHFIELD& technology = technologyTables[field][i + 1];
    const auto item = list.AddItem(FormatString(customizeRaceText[43], technology.name, ToString(levels[i])));
    SetHelp(*item, technology.description, technology.name, 200);
  }
}

void AddAptitudeItems(const RACE& race, ListBox& list) {
  const std::pair<std::size_t, u32> rows[] = {
      {6, race.farmingAptitude}, {7, race.industryAptitude}, {8, race.tradeAptitude}, {9, race.researchAptitude},
      {10, race.boardingCombat}, {11, race.groundCombat},    {12, race.morale},       {13, race.finance},
      {14, race.shipAttack},     {15, race.shipDefense}};
  for (const auto& [caption, value] : rows)
    list.AddItem(FormatString("%1%: %2%", customizeRaceText[caption],
                              quorvex_helpers::GetAptitudeLevelName(static_cast<int>(value))));
}

void AddRaceBonusItems(const CRace& race, ListBox& list) {
  for (std::size_t bonus = 0; bonus < std::size(race.storyLineSpecials); ++bonus) {
    if (!race.storyLineSpecials[bonus]) continue;
    const auto item = list.AddItem("", slsTitles[bonus]);
    SetHelp(*item, quorvex_helpers::GetRaceBonusDescription(static_cast<int>(bonus)),
            ToString(bonus) + slsTitles[bonus], 350);
  }
}

// The player's race as it is now, in the form of a template.
RaceTemplate DescribePlayerRace() {
  RaceTemplate now;
  now.race = std::make_shared<RACE>(raceDefinitions[pAsh->playerRaceId]);
  now.immutable = true;
  for (std::size_t field = 0; field < now.startingTechs.size(); ++field)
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

void BindTemplateButton(ManagedInterface& interface, const char* name, bool enabled, int help,
                        bool (*action)(ManagedInterface&)) {
  auto* button = interface.FindPageControl<InterfaceButton>(name);
  if (!button) return;
  InterfaceButtonBuilder::Properties properties;
  properties.clickHandler = [&interface, action](GuiControl*, const Vector2&) { return action(interface); };
  InterfaceButtonBuilder::SetClickHandler(properties, *button);
  button->SetTooltip(customizeRaceText[static_cast<std::size_t>(help)], "", std::nullopt, 0.5f, 0.25f);
  if (enabled) {
    InterfaceButtonBuilder::Enable(*button);
  } else {
    InterfaceButtonBuilder::Disable(*button);
  }
}

void FillPanel(const RacePagePart& panel, const RaceTemplate& shown) {
  const RACE& race = *shown.race;
  PlayRaceVideo(panel.Find<VideoPlayer>("vidRace"));
  if (auto* emblem = panel.Find<ImageButton>("imgRaceEmblem"))
    emblem->SetTexture(FindTexture(raceEmblemPaths[static_cast<std::size_t>(raceConfiguration.selectedRace)]));
  ShowDescription(panel.Find<TextBox>("txtRaceDesc"), race.description);
  FillPart(panel, "lblHomeworldTitle", 3, "lbHomeworldData", [&](ListBox& list) { AddHomeworldItems(race, list); });
  FillPart(panel, "lblSpecialAbilitiesTitle", 5, "lbSpecialAbilitiesData",
           [&](ListBox& list) { AddSpecialAbilityItems(race, list); });
  FillPart(panel, "lblGovernmentTitle", 4, "lbGovernmentTypeData",
           [&](ListBox& list) { list.AddItem(govTypes[race.governmentType]); });
  FillPart(panel, "lblTechsTitle", 2, "lbTechsData", [&](ListBox& list) {
    for (std::size_t field = 0; field < shown.startingTechs.size(); ++field)
      AddStartingTechItems(shown.startingTechs[field], field, list);
  });
  FillPart(panel, "lblAptitudesTitle", 0, "lbAptitudesData", [&](ListBox& list) { AddAptitudeItems(race, list); });
  panel.SetText("lblRaceName", race.name);
  panel.SetText("lblGovName", race.governmentName);
}

}  // namespace

void managed_interface::ShowRaceInformation(ManagedInterface& interface) {
  const bool inGame = interface.GetInterfaceId() == ManagedInterface::RaceStatistics;
  const RaceTemplate* chosen = GetChosenTemplate();
  if (!inGame && !chosen) return;
  const RaceTemplate shown = inGame ? DescribePlayerRace() : *chosen;
  const CRace* player = pAsh->races[pAsh->playerRaceId];
  if (inGame && player)
    FillList(interface.FindPageControl<ListBox>("lbRaceBonuses"),
             [player](ListBox& list) { AddRaceBonusItems(*player, list); });

  const RacePagePart panel(interface.FindPageControl<Window>("wndSubContent"));
  if (panel.GetRoot()) {
    SetHomeworldPicture(interface, *panel.GetRoot());
    FillPanel(panel, shown);
  }
  BindTemplateButton(interface, "btnDeleteTemplate", !shown.immutable && !shown.readOnly, 26, ConfirmDeleteTemplate);
  BindTemplateButton(interface, "btnEditTemplate", !shown.immutable, 27, ShowCustomizeContent);
}
