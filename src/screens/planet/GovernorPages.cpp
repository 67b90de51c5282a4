// What the colony governor may do: for one colony, in the list below its buildings, and for all, in a window of its
// own.
#include "app/CAsh.h"
#include "data/TextTables.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "gui/CheckBox.h"
#include "gui/DropDownList.h"
#include "gui/Slider.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/dialogs/PageTools.h"
#include "screens/planet/PlanetScreen.h"

namespace managed_interface {

namespace {

void SetAutoBuildTemplate(int index) {
  PLANET_DEF* planet = FindPlanet(planetScreen.planetViewPlanetId);
  if (!planet || index < 0) return;
  planet->automation = static_cast<u32>(index);
  RefreshColonyList();
}

void ConfigureColonyViewExt(ManagedInterface& interface) {
  const PLANET_DEF* planet = FindPlanet(planetScreen.planetViewPlanetId);
  if (auto* list = interface.FindPageControl<DropDownList>("ddlAutoBuildTemplate"); list && planet) {
    for (std::size_t i = 0; i < autoBuildText.Size(); ++i) list->AddItem(autoBuildText[i]);
    list->SelectItem(planet->automation);
    list->SetSelectionChangedHandler(SetAutoBuildTemplate);
  }
  SetClick(interface.FindPageControl<GuiControl>("btnAutoBuildSettings"), [&interface](GuiControl*) {
    interface.Open(ManagedInterface::ColonyGovernorSettings, 0);
    return true;
  });
  SetText(&interface, "lblGovernorTitle", miscText[11]);
}

void ConfigureTreasuryAllocation(const GuiControl& page) {
  const GuiControl* row = FindIn(&page, "wndTreasuryAllocation");
  SetText(row, "lblTitle", autoBuildOptionsText[1]);
  const auto show = [row] { SetText(row, "lblAllocPerc", ToString(gameState.treasuryAllocation) + "%"); };
  show();
  auto* slider = FindIn<Slider>(row, "sldTreasuryAlloc");
  if (!slider) return;
  slider->SetValue(static_cast<float>(gameState.treasuryAllocation));
  SetChange(slider, "__VALUE_CHANGED_CB__", [show](GuiControl* changed) {
    gameState.treasuryAllocation = RoundNearestInt(static_cast<Slider*>(changed)->GetValue());
    show();
  });
}

void ConfigureOptions(const GuiControl& page) {
  struct Option {
    const char* row;
    u8 GovernorOptions::*value;  // none: a heading
  };
  // In the order of their texts, from entry 2 on.
  constexpr Option options[] = {{"wndPollutionControl", &GovernorOptions::pollutionControl},
                                {"wndTerraforming", &GovernorOptions::terraforming},
                                {"wndOrbitals", nullptr},
                                {"wndShipyards", &GovernorOptions::buildShipyards},
                                {"wndStarbase", &GovernorOptions::buildStarbase},
                                {"wndStargate", &GovernorOptions::buildStargate},
                                {"wndDefenses", nullptr},
                                {"wndBarracks", &GovernorOptions::buildBarracks},
                                {"wndMissileDefense", &GovernorOptions::buildMissileDefense},
                                {"wndBeamDefense", &GovernorOptions::buildBeamDefense}};
  std::size_t text = 2;
  for (const Option& option : options) {
    const char* label = autoBuildOptionsText[text++];
    if (!option.value) {
      SetText(FindIn(&page, option.row), "lblTitle", label);
      continue;
    }
    const OptionRow row = FindOptionRow(&page, option.row, label);
    if (!row.box) continue;
    row.box->SetChecked(gameState.governor.*option.value != 0, true);
    SetChange(row.box, "__CHECK_CHANGED_CB__", [value = option.value](GuiControl* box) {
      gameState.governor.*value = static_cast<CheckBox*>(box)->IsChecked();
    });
  }
  SetText(&page, "lblWhenAvailable", autoBuildOptionsText[text]);
}

void ConfigureColonyGovernorSettings(ManagedInterface& interface) {
  const auto* page = interface.FindPageControl<GuiControl>("wndMain");
  if (!page) return;
  for (const char* button : {"btnClose", "HeaderCloseButton"}) {
    SetClick(FindIn(page, button), [&interface](GuiControl*) {
      interface.Hide(0.25f);
      return true;
    });
  }
  ConfigureTreasuryAllocation(*page);
  ConfigureOptions(*page);
  SetText(page, "Title", autoBuildOptionsText[0]);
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
  std::get<ScreenChangedSignal>(InitAppSignals()).Connect(&listener, [](int, int previous) {
    constexpr int planetScreenId = 22;
    const auto pages = ManagedInterface::Instance();
    if (previous == planetScreenId && pages->GetInterfaceId() == ManagedInterface::ColonyViewExt) pages->Hide(0);
  });
}
