// The first page of the customisation: names, government, character and home world.
#include "data/races/AttributePointManager.h"
#include "data/races/RaceNumber.h"
#include "data/texts/TextTables.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/Label.h"
#include "gui/controls/VideoPlayer.h"
#include "race/RaceNames.h"
#include "screens/setup/race_pages/RaceConfiguration.h"
#include "screens/setup/race_pages/RacePageParts.h"

namespace {

struct TextField {
  const char* label;
  RaceText caption;
  const char* input;
  std::string RACE::*text;
};
constexpr TextField raceFields[] = {
    {"lblRaceName", RaceText::RaceName, "txtRaceName", &RACE::name},
    {"lblRaceNamePlural", RaceText::PluralRaceName, "txtRaceNamePlural", &RACE::namePlural},
    {"lblGovName", RaceText::GovernmentName, "txtGovName", &RACE::governmentName}};
constexpr TextField homeFields[] = {{"lblHwName", RaceText::Name, "txtHwName", &RACE::homeWorldName},
                                    {"lblSysName", RaceText::System, "txtSysName", &RACE::homeSystemName}};

void BindTextField(const RacePagePart& part, const TextField& field) {
  part.SetText(field.label, customizeRaceText[field.caption]);
  auto* input = part.Find<Label>(field.input);
  if (!input) return;
  input->SetText(WorkingRace().*field.text, false);
  input->SetEditEndedHandler([text = field.text](Label* label, bool reverted, bool) {
    if (reverted) return true;
    if (label->GetText().empty()) {
      label->SetText(WorkingRace().*text, false);
    } else {
      WorkingRace().*text = label->GetText();
    }
    return true;
  });
}

struct Choice {
  const char* label;
  RaceText caption;
  const char* list;
  RaceNumber value;
  const TextFields& names;
  std::vector<u32> options;  // what the race may hold
  u32 firstPriced = 0;       // the option with the first price of the trait
  const char* trait = nullptr;
  std::string (*describe)(int option) = nullptr;
};

template <std::size_t field>
std::string DescribeCharacter(int option) {
  return selectOppHoverText[field][std::size_t(option)];
}

const std::vector<Choice>& GetChoices() {
  static const std::vector<Choice> choices = {
      {"lblGovType",
       RaceText::GovernmentType,
       "ddlGovTypes",
       &RACE::governmentType,
       govTypes,
       {0, 1, 2},
       0,
       "GovernmentType",
       [](int option) { return quorvex_helpers::DescribeGovernmentType(Government(option)); }},
      {"lblPopGrowth",
       RaceText::PopulationGrowthRate,
       "ddlPopGrowth",
       &RACE::populationGrowthRate,
       popGrowthRates,
       {0, 1, 2},
       0,
       "PopulationGrowthRate"},
      {"lblPhilosophy",
       RaceText::Philosophy,
       "ddlPhilosophy",
       &RACE::philosophy,
       philosophies,
       {0, 1, 2, 3, 4, 5, 6},
       0,
       nullptr,
       DescribeCharacter<0>},
      {"lblTemperament",
       RaceText::Temperament,
       "ddlTemperament",
       &RACE::temperament,
       temperaments,
       {0, 1},
       0,
       nullptr,
       DescribeCharacter<1>},
      {"lblBehaviour",
       RaceText::Behaviour,
       "ddlBehaviour",
       &RACE::behaviour,
       behaviours,
       {0, 1},
       0,
       nullptr,
       DescribeCharacter<2>},
      {"lblPlanetType", RaceText::PlanetType, "ddlPlanetType", &RACE::planetType, planetTypes, {1, 2, 3, 4, 6, 7, 8}},
      {"lblPlanetSize",
       RaceText::PlanetSize,
       "ddlPlanetSize",
       &RACE::planetSize,
       planetSizes,
       {1, 2, 3, 4},
       1,
       "PlanetSize"}};
  return choices;
}

void AddOption(const Choice& choice, u32 option, DropDownList& list) {
  std::string text = choice.names[option];
  if (choice.trait) {
    const auto priced = int(option - choice.firstPriced);
    text = WithPrice(text, AttributePointManager::Instance().GetTraitCost(choice.trait, priced));
  }
  const auto item = list.AddItem(text);
  item->GetAttributes().Set("__id__", u32(option));
  const std::string help = choice.describe ? choice.describe(int(option)) : "";
  const float width = 350 * pageScale;
  if (!help.empty()) item->SetTooltip(help, text, width, hoverDelay, standardFade);
  if (!choice.trait) return;
  const std::string warning = help.empty() ? FormatWarning(customizeRaceText[RaceText::InsufficientPoints])
                                           : WithWarning(help, customizeRaceText[RaceText::InsufficientPoints]);
  item->SetDisabledTooltip(warning, text, width, hoverDelay, standardFade);
}

// A value that is not offered takes the item at its place.
std::size_t FindOption(const Choice& choice, u32 value) {
  for (std::size_t i = 0; i < choice.options.size(); ++i)
    if (choice.options[i] == value) return i;
  return value;
}

void BindDropDown(ManagedInterface& interface, const RacePagePart& page, const Choice& choice) {
  page.SetText(choice.label, customizeRaceText[choice.caption]);
  auto* list = page.Find<DropDownList>(choice.list);
  if (!list) return;
  list->SetSelectionChangedHandler({});
  list->Clear();
  for (const u32 option : choice.options) AddOption(choice, option, *list);
  list->SetSelectionChangedHandler([&interface, list, value = choice.value](int index) {
    const auto item = list->GetItem(std::size_t(index));
    const u32* id = item ? item->GetAttributes().Get<u32>("__id__") : nullptr;
    value.Set(WorkingRace(), id ? *id : u32(index));
    interface.frameTasks.insert(managed_interface::RefreshPoints);
  });
  list->SelectItem(FindOption(choice, choice.value.Get(WorkingRace())));
}

}  // namespace

void managed_interface::BuildGeneralPage(ManagedInterface& interface) {
  const RacePagePart page = GetCustomizePage(interface, CustomizePage::General);
  if (!page.GetRoot()) return;
  SetTabCaption(page, customizeRaceText[RaceText::General]);
  SetHomeworldPicture(interface, *page.GetRoot());
  PlayRaceVideo(page.Find<VideoPlayer>("vidCustomizeRace"));
  page.SetText("lblGeneralTitle", customizeRaceText[RaceText::General]);
  for (const TextField& field : raceFields) BindTextField(page, field);
  for (const Choice& choice : GetChoices()) BindDropDown(interface, page, choice);
  const RacePagePart home = page.Part("wndHomeworld");
  home.SetText("lblHomeworldTitle", customizeRaceText[RaceText::Homeworld], true);
  for (const TextField& field : homeFields) BindTextField(home, field);
}
