// Who fills which page of the managed interface, by its id. The layout is there already when the function is called;
// with refresh the page's data have changed and its controls stay.
#pragma once

#include <functional>
#include <map>

class ManagedInterface;

std::map<int, std::function<void(ManagedInterface&, bool refresh)>>& GetPageBuilders();

// Connects the toolkit with the table, and fills it. Called once at start.
void RegisterManagedPages();

// The pages of this folder, a file each.
namespace managed_interface {

bool ConfigureOptionsMenu(ManagedInterface& interface);            // options/OptionsMenu.cpp
bool ConfigurePreGameOptions(ManagedInterface& interface);         // options/PreGameOptions.cpp
bool ConfigurePlayerWinConclusion(ManagedInterface& interface);    // WinConclusion.cpp
bool ConfigureMapLegend(ManagedInterface& interface);              // MapLegend.cpp
bool ConfigureCombatSelectionPrompt(ManagedInterface& interface);  // combat/CombatSelection.cpp
bool ConfigurePreCombatDetails(ManagedInterface& interface);       // combat/CombatDetails.cpp
bool ConfigureCombatResultSummary(ManagedInterface& interface);    // combat/CombatSummary.cpp
bool ConfigureInvadeBombardPrompt(ManagedInterface& interface);    // combat/InvasionPrompt.cpp
bool ConfigureRefitModal(ManagedInterface& interface);             // refit/RefitPage.cpp
bool ConfigureModding(ManagedInterface& interface);                // options/Modding.cpp
bool ConfigureHelpOverlay(ManagedInterface& interface);            // HelpPages.cpp

}  // namespace managed_interface
