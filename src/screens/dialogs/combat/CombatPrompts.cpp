#include "screens/dialogs/combat/CombatPrompts.h"

#include <climits>

#include "gui/ManagedInterface.h"
#include "screens/dialogs/ManagedPages.h"

namespace {

// A page that nobody fills would ask the player nothing and never end.
std::shared_ptr<ManagedInterface> FindInterfaceFor(int id) {
  return GetPageBuilders().contains(id) ? ManagedInterface::Instance() : nullptr;
}

bool ShowOnce(int id, const ManagedInterface::Prepare& prepare) {
  constexpr int aboveOthers = 20;
  const auto windows = FindInterfaceFor(id);
  if (windows && !windows->IsShowing(id, true)) windows->Open(id, aboveOthers, prepare);
  return windows != nullptr;
}

}  // namespace

bool IsCombatPromptShown(bool countFadingOut) {
  const auto windows = ManagedInterface::Instance();
  if (!windows) return false;
  for (const int id : {ManagedInterface::CombatSelectionPrompt, ManagedInterface::CombatResultSummary,
                       ManagedInterface::InvadeBombardPrompt}) {
    if (windows->IsShowing(id, countFadingOut)) return true;
  }
  return false;
}

bool ShowCombatSelectionPrompt() {
  const auto windows = FindInterfaceFor(ManagedInterface::CombatSelectionPrompt);
  if (!windows) return false;
  windows->ShowInLayer(ManagedInterface::CombatSelectionPrompt, 0, false);
  if (const auto layer = windows->GetLayer(0)) layer->SetLayerOffset(INT_MAX);
  return true;
}

bool ShowInvadeBombardPrompt(bool canInvade, bool canBombard) {
  return ShowOnce(ManagedInterface::InvadeBombardPrompt, [=](ManagedInterface& prompt) {
    prompt.GetAttributes().Set("__COMBATDATA_INVADE_ENABLED__", canInvade);
    prompt.GetAttributes().Set("__COMBATDATA_BOMBARD_ENABLED__", canBombard);
  });
}

bool ShowCombatResultSummary() {
  return ShowOnce(ManagedInterface::CombatResultSummary, {});
}
