#include "screens/dialogs/combat/CombatPrompts.h"

#include <climits>

#include "gui/ManagedInterface.h"

namespace {

bool ShowOnce(int id, const ManagedInterface::Prepare& prepare) {
  constexpr int aboveOthers = 20;
  const auto windows = ManagedInterface::Instance();
  if (!windows->IsShowing(id, true)) windows->Open(id, aboveOthers, prepare);
  return true;
}

}  // namespace

bool IsCombatPromptShown(bool countFadingOut) {
  const auto windows = ManagedInterface::Instance();
  for (const int id : {ManagedInterface::CombatSelectionPrompt, ManagedInterface::CombatResultSummary,
                       ManagedInterface::InvadeBombardPrompt}) {
    if (windows->IsShowing(id, countFadingOut)) return true;
  }
  return false;
}

bool ShowCombatSelectionPrompt() {
  const auto windows = ManagedInterface::Instance();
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
