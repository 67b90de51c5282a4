// The window that tells how far the turn is, over the galaxy that the sector screen shows meanwhile.
#include <tuple>

#include "data/texts/TextTables.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/Label.h"
#include "gui/controls/Slider.h"
#include "screens/galaxy_map/renderer/MapDrawing.h"

namespace {

// From 0 to 1. A turn is half combats and half rounds when combats are fought on their own.
std::optional<float> GetTurnProgress() {
  constexpr float rounds = 20, cells = 600;
  const auto round = InitAppSignals().turnProgressQuery.CallFirstSlot();
  if (round.empty) return {};
  const float progress = float(round.value) / rounds;
  if (!IsInstancedCombatOn()) return progress;
  const auto checked = InitViewSignals().combatProgressQuery.CallFirstSlot().value;
  return (float(checked) / cells + progress) / 2;
}

std::string GetTurnTitle() {
  return FormatString("%1% %2% (%3% %4%)", GxyTitles[GalaxyTitle::Year], ToString(gameState.turn - 1),
                      GxyTitles[GalaxyTitle::Turn], ToString(gameState.turn - firstYear));
}

}  // namespace

void UpdateTurnProgress() {
  using Page = ManagedInterface;
  const std::optional<float> progress = GetTurnProgress();
  if (!progress) return;
  Page& pages = *Page::Instance();
  const int shown = pages.GetInterfaceId();
  if (pages.IsVisible() && (shown == Page::CombatResultSummary || shown == Page::InvadeBombardPrompt ||
                            pages.GetRequestedId() == Page::CombatResultSummary)) {
    return;
  }
  if (!pages.IsVisible() || shown != Page::TurnProgress) return pages.Show(Page::TurnProgress, standardFade);
  if (auto* title = pages.FindPageControl<Label>("Title")) title->SetText(GetTurnTitle(), true);
  if (auto* slider = pages.FindPageControl<Slider>("sldProgress")) slider->SetValue(*progress * 100);
}
