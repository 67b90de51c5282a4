#include "screens/planet/GovernorPages.h"

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/Slider.h"
#include "race/building/Purchases.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/planet/PlanetScreen.h"

namespace managed_interface {

namespace {

void SetAutoBuildTemplate(int index) {
  PLANET_DEF* planet = FindPlanet(planetScreen.planetViewPlanetId);
  const auto plan = ToCode(index, ColonyPlan::None, ColonyPlan::Generic);
  if (!planet || !plan) return;
  // What the governor has begun ends with him. An outpost's ecology isn't his affair.
  const bool terraformed = HasGovernor(planet->automation) && DoesGovernorTerraform() &&
                           planet->facilityLevel[Facility::Settlement] >= colonyLevel;
  planet->automation = *plan;
  if (terraformed && !HasGovernor(*plan) && planet->environmentPolicy == EcologyPolicy::Terraform)
    planet->environmentPolicy = EcologyPolicy::Maintain;
  RefreshColonyList();
}

void ConfigureColonyViewExt(ManagedInterface& interface) {
  const PLANET_DEF* planet = FindPlanet(planetScreen.planetViewPlanetId);
  if (auto* list = interface.FindPageControl<DropDownList>("ddlAutoBuildTemplate"); list && planet) {
    // The longest name has to fit between the garrison and the buttons. Fonts don't shrink with a low screen.
    list->GetItemTheme().fontSize = GetUiScale() < 1 ? 9 : 10;
    for (const ColonyPlan plan : allColonyPlans) list->AddItem(autoBuildText[plan]);
    list->SelectItem(ToNumber(planet->automation));
    list->SetSelectionChangedHandler(SetAutoBuildTemplate);
  }
  SetClick(interface.FindPageControl<GuiControl>("btnAutoBuildSettings"), [&interface](GuiControl*) {
    constexpr int settings = ManagedInterface::ColonyGovernorSettings;
    if (!interface.IsShowing(settings, true)) interface.Open(settings, 0);
    return true;
  });
  SetText(&interface, "lblGovernorTitle", miscText[MiscText::Governor]);
}

void ShowTreasuryAllocation(const GuiControl* row) {
  SetText(row, "lblAllocPerc", ToString(gameState.treasuryAllocation) + "%");
}

// What the governor has begun ends with his terraforming.
template <typename T>
void SetForGovernor(T& option, T value) {
  const bool terraformed = DoesGovernorTerraform();
  option = value;
  if (terraformed && !DoesGovernorTerraform()) EndGovernedTerraforming(GetPlayer());
}

void UpdateTreasuryAllocation(const Slider& slider, const GuiControl* row) {
  SetForGovernor(gameState.treasuryAllocation, RoundNearestInt(slider.GetValue()));
  ShowTreasuryAllocation(row);
}

void ConfigureTreasuryAllocation(const GuiControl& page) {
  const GuiControl* row = FindIn(&page, "wndTreasuryAllocation");
  SetText(row, "lblTitle", autoBuildOptionsText[GovernorText::TreasuryAllocation]);
  ShowTreasuryAllocation(row);
  auto* slider = FindIn<Slider>(row, "sldTreasuryAlloc");
  if (!slider) return;
  slider->SetValue(float(gameState.treasuryAllocation));
  SetChange(slider, [slider, row](GuiControl*) { UpdateTreasuryAllocation(*slider, row); });
}

void ConfigureOptions(const GuiControl& page) {
  struct Option {
    const char* row;
    GovernorText text;
    u8 GovernorOptions::*value;  // none: a heading
  };
  constexpr Option options[] = {
      {"wndPollutionControl", GovernorText::PollutionControl, &GovernorOptions::pollutionControl},
      {"wndTerraforming", GovernorText::Terraforming, &GovernorOptions::terraforming},
      {"wndOrbitals", GovernorText::Orbitals, nullptr},
      {"wndShipyards", GovernorText::BuildShipyards, &GovernorOptions::buildShipyards},
      {"wndStarbase", GovernorText::BuildStarbase, &GovernorOptions::buildStarbase},
      {"wndStargate", GovernorText::BuildStargate, &GovernorOptions::buildStargate},
      {"wndDefenses", GovernorText::Defenses, nullptr},
      {"wndBarracks", GovernorText::BuildBarracks, &GovernorOptions::buildBarracks},
      {"wndMissileDefense", GovernorText::BuildMissileDefense, &GovernorOptions::buildMissileDefense},
      {"wndBeamDefense", GovernorText::BuildBeamDefense, &GovernorOptions::buildBeamDefense}};
  for (const Option& option : options) {
    const char* label = autoBuildOptionsText[option.text];
    if (!option.value) {
      SetText(FindIn(&page, option.row), "lblTitle", label);
      continue;
    }
    const OptionRow row = FindOptionRow(&page, option.row, label);
    if (!row.box) continue;
    row.box->SetChecked(gameState.governor.*option.value != 0, true);
    SetChange(row.box, [value = option.value](GuiControl* box) {
      SetForGovernor(gameState.governor.*value, u8(static_cast<CheckBox*>(box)->IsChecked()));
    });
  }
  SetText(&page, "lblWhenAvailable", autoBuildOptionsText[GovernorText::WhenAvailable]);
}

void ConfigureColonyGovernorSettings(ManagedInterface& interface) {
  const auto* page = interface.FindPageControl<GuiControl>("wndMain");
  if (!page) return;
  for (const char* button : {"btnClose", "HeaderCloseButton"}) {
    SetClick(FindIn(page, button), [&interface](GuiControl*) {
      interface.Hide(standardFade);
      return true;
    });
  }
  ConfigureTreasuryAllocation(*page);
  ConfigureOptions(*page);
  SetText(page, "Title", autoBuildOptionsText[GovernorText::Title]);
}

}  // namespace

}  // namespace managed_interface

void RegisterGovernorPages() {
  using namespace managed_interface;
  GetPageBuilders()[ManagedInterface::ColonyViewExt] = [](ManagedInterface& interface, bool) {
    ConfigureColonyViewExt(interface);
  };
  GetPageBuilders()[ManagedInterface::ColonyGovernorSettings] = [](ManagedInterface& interface, bool) {
    ConfigureColonyGovernorSettings(interface);
  };
  // They belong to the colony, and films and other screens would show them too.
  static const int listener = 0;
  InitAppSignals().screenChanged.Connect(&listener, [](Screen, Screen previous) {
    const auto pages = ManagedInterface::Instance();
    if (previous == Screen::Planet && pages->GetInterfaceId() == ManagedInterface::ColonyViewExt) pages->Hide(0);
  });
}
