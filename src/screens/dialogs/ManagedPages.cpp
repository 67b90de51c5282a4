#include "screens/dialogs/ManagedPages.h"

#include "gui/GuiContext.h"
#include "gui/ManagedInterface.h"
#include "screens/dialogs/InGameMenu.h"
#include "screens/lists/grids/ManagementLists.h"

std::map<int, std::function<void(ManagedInterface&, bool)>>& GetPageBuilders() {
  static std::map<int, std::function<void(ManagedInterface&, bool)>> builders;
  return builders;
}

void RegisterManagedPages() {
  using Page = ManagedInterface;
  const auto fill = [](int id, bool (*configure)(ManagedInterface&)) {
    GetPageBuilders()[id] = [configure](ManagedInterface& interface, bool) { configure(interface); };
  };
  fill(Page::InGameMenu, managed_interface::ConfigureInGameMenu);
  fill(Page::OptionsMenu, managed_interface::ConfigureOptionsMenu);
  fill(Page::PreGameOptions, managed_interface::ConfigurePreGameOptions);
  fill(Page::PlayerWinConclusion, managed_interface::ConfigurePlayerWinConclusion);
  fill(Page::MapLegend, managed_interface::ConfigureMapLegend);
  fill(Page::CombatSelectionPrompt, managed_interface::ConfigureCombatSelectionPrompt);
  fill(Page::PreCombatDetails, managed_interface::ConfigurePreCombatDetails);
  fill(Page::CombatResultSummary, managed_interface::ConfigureCombatResultSummary);
  fill(Page::InvadeBombardPrompt, managed_interface::ConfigureInvadeBombardPrompt);
  fill(Page::RefitModal, managed_interface::ConfigureRefitModal);
  fill(Page::Modding, managed_interface::ConfigureModding);
  fill(Page::HelpOverlay, managed_interface::ConfigureHelpOverlay);
  GetPageBuilders()[Page::ManagementLists] = [](ManagedInterface& interface, bool refresh) {
    refresh ? managed_interface::RefreshManagementLists(interface)
            : managed_interface::ConfigureManagementLists(interface);
  };

  guiContext.configurePage = [](ManagedInterface& interface, bool refresh) {
    const auto& builders = GetPageBuilders();
    const auto found = builders.find(interface.GetInterfaceId());
    if (found != builders.end()) found->second(interface, refresh);
  };
}
