// The budget of the customisation: what is left of it, and which further choices the race can afford.
#include "data/races/Aptitudes.h"
#include "data/races/AttributePointManager.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "screens/setup/race_pages/RaceConfiguration.h"
#include "screens/setup/race_pages/RacePageParts.h"
#include "screens/setup/race_pages/RaceTechItem.h"
#include "screens/setup/race_pages/RaceTraitsPage.h"

namespace {

int GetPrice(const char* trait, std::size_t option) {
  return AttributePointManager::Instance().GetTraitCost(trait, int(option));
}

// Whoever spends less than before may always do so, even in debt.
bool IsAffordable(int currentPrice, int newPrice) {
  return newPrice <= currentPrice || newPrice - currentPrice <= raceConfiguration.pointsRemaining;
}

void RefreshAptitudeRow(const RacePagePart& page, std::size_t aptitude) {
  const Aptitude& row = aptitudes[aptitude];
  const RacePagePart part = page.Part("wndAptitude" + ToString(aptitude));
  AttributePointManager& prices = AttributePointManager::Instance();
  const int price = prices.GetAptitudeCost(row.name, (*raceConfiguration.workingRace.race).*row.value);
  part.SetText("lblAptitude", WithPrice(customizeRaceText[row.caption], price));
  for (const AptitudeLevel& level : aptitudeLevels) {
    auto* box = part.Find<CheckBox>(level.box);
    if (!box) continue;
    const std::optional<int> value = GetAptitudeBoxValue(*box);
    const int newPrice = value ? prices.GetAptitudeCost(row.name, u32(*value)) : -1;
    box->SetEnabled(box->IsChecked() || IsAffordable(price, newPrice));
  }
}

bool RefreshSpecialAbility(ManagedInterface&, Window*, Label*, CheckBox* box, int ability) {
  box->SetEnabled(box->IsChecked() ||
                  GetPrice("SpecialAbilities", std::size_t(ability)) <= raceConfiguration.pointsRemaining);
  return true;
}

void RefreshTechs(const RacePagePart& page) {
  const auto* list = page.Find<ListBox>("lbAvailableTechsData");
  for (std::size_t i = 0; list && i < list->GetItemCount(); ++i)
    if (const RaceTechItem* tech = GetRaceTechItem(*list->GetItem(i)))
      list->GetItem(i)->SetEnabled(tech->price <= raceConfiguration.pointsRemaining);
}

void RefreshDropDown(const RacePagePart& page, const char* trait, const char* name) {
  const auto* list = page.Find<DropDownList>(name);
  if (!list) return;
  const std::size_t selected = list->GetSelectedIndex();
  const int price = GetPrice(trait, selected);
  for (std::size_t i = 0; i < list->GetItemCount(); ++i)
    list->GetItem(i)->SetEnabled(i == selected || IsAffordable(price, GetPrice(trait, i)));
}

void ShowPoints(ManagedInterface& interface, const RacePagePart& content) {
  const int points = raceConfiguration.pointsRemaining;
  constexpr const char* infinite = "\u221e";
  content.SetText("lblPointsRemaining", customizeRaceText[RaceText::PointsRemaining]);
  content.SetText("lblPointsRemaining2",
                  raceConfiguration.workingRace.race->advancedRace ? infinite : ToString(points));
  auto* accept = interface.FindPageControl<InterfaceButton>("btnAccept");
  if (accept) InterfaceButtonBuilder::SetEnabled(*accept, points >= 0);
}

}  // namespace

bool managed_interface::RefreshPoints(ManagedInterface& interface) {
  if (!ShowsRacePage(interface) || !raceConfiguration.workingRace.race) return true;
  raceConfiguration.pointsRemaining =
      AttributePointManager::Instance().GetPointsRemaining(raceConfiguration.workingRace);
  const RacePagePart content = GetCustomizeContent(interface);
  const GuiControl* window = content.GetRoot();
  // Once the customisation is left, its buttons serve the selection again.
  if (!window || !window->IsVisible() || window->IsFadingOut()) return true;
  if (!window->IsFadeDone()) return false;
  ShowPoints(interface, content);
  const RacePagePart general = GetCustomizePage(interface, CustomizePage::General),
                     traits = GetCustomizePage(interface, CustomizePage::Traits);
  for (std::size_t aptitude = 0; aptitude < std::size(aptitudes); ++aptitude) RefreshAptitudeRow(traits, aptitude);
  ForEachSpecialAbility(interface, false, RefreshSpecialAbility);
  RefreshTechs(GetCustomizePage(interface, CustomizePage::Techs));
  RefreshDropDown(general, "GovernmentType", "ddlGovTypes");
  RefreshDropDown(general, "PopulationGrowthRate", "ddlPopGrowth");
  RefreshDropDown(general, "PlanetSize", "ddlPlanetSize");
  return true;
}
