// The functions that fill the managed pages of this folder.
#pragma once

class ManagedInterface;

namespace managed_interface {

bool ConfigureOptionsMenu(ManagedInterface& interface);
bool ConfigurePreGameOptions(ManagedInterface& interface);
bool ConfigurePlayerWinConclusion(ManagedInterface& interface);
bool ConfigureMapLegend(ManagedInterface& interface);
bool ConfigureCombatSelectionPrompt(ManagedInterface& interface);
bool ConfigurePreCombatDetails(ManagedInterface& interface);
bool ConfigureCombatResultSummary(ManagedInterface& interface);
bool ConfigureInvadeBombardPrompt(ManagedInterface& interface);
bool ConfigureRefitModal(ManagedInterface& interface);
bool ConfigureModding(ManagedInterface& interface);
bool ConfigureHelpOverlay(ManagedInterface& interface);

}  // namespace managed_interface
