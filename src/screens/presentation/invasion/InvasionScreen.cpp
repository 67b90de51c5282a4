#include "screens/presentation/invasion/InvasionScreen.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "fleet/combat/WeaponRolls.h"
#include "fleet/invasion/Invasion.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "screens/common/ScreenPointer.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/presentation/invasion/InvasionHud.h"
#include "screens/presentation/invasion/InvasionLayout.h"
#include "screens/presentation/invasion/InvasionQuestions.h"
#include "screens/presentation/invasion/InvasionScene.h"
#include "screens/presentation/invasion/InvasionUnits.h"

namespace {

constexpr float battleStepSeconds = 0.05f;
float battleStepTimer = battleStepSeconds;

void PaceBattle() {
  for (int kind = 0; kind < unitKinds; ++kind) AdvanceInvasionUnitAnimation(kind);
  if (battleStepTimer <= FloatEpsilon) {
    StepInvasionBattle();
    if (!AreRoundsRunning()) RestInvasionUnits();
    battleStepTimer = battleStepSeconds;
  }
  battleStepTimer -= float(frameSeconds);
}

void UpdateInvasionView(CAsh& game, const PointerPlace& place) {
  const ScreenPointer pointer = GetUncoveredPointer(game, place, invasionState.hoverItem == 1);
  DrawInvasionFleet(game);
  if (AreRoundsRunning()) PaceBattle();
  DrawInvasionHud(game, pointer);
}

void RunFrame(CAsh& game, const FrameInput& input) {
  if (ResolveAnsweredInvasion(game)) return;
  UpdateInvasionView(game, input.pointer);
  RenderInvasionView(game);
}

bool SelectSlot(const ScreenPointer& pointer, InvasionSide side, u32 races, i32& selected) {
  for (int slot = 0; slot < int(races); ++slot) {
    if (!pointer.IsOver(GetSlotRect(side, slot))) continue;
    selected = slot;
    return true;
  }
  return false;
}

void OnInvasionViewLButtonUp(CAsh& game, const PointerPlace& place) {
  InvasionState& state = invasionState;
  const ScreenPointer pointer{place.vx, place.vy};
  if (SelectSlot(pointer, InvasionSide::Attackers, state.attackers.raceCount, state.attackers.selectedSlot) ||
      SelectSlot(pointer, InvasionSide::Defenders, state.defenders.raceCount, state.defenders.selectedSlot))
    return;
  const InvasionButtons buttons = GetInvasionButtons(DoesPlayerInvade());
  if (pointer.IsOver(buttons.beginButtonRect)) BeginInvasionBattle();
  if (pointer.IsOver(buttons.endButtonRect) && !IsInvasionFought()) EndInvasionBattle(game);
}

void OnRelease(CAsh& game, const PointerPlace& place) {
  invasionState.hoverItem = -1;
  if (AreRoundsRunning()) {
    quickGroundCombat = true;
  } else {
    OnInvasionViewLButtonUp(game, place);
  }
}

}  // namespace

bool OpenInvasionScreen(CAsh& game) {
  if (!game.screenFade) return false;
  ShowTurnPanel(false);
  SetScreen(Screen::Invasion);
  game.QueueMusic(MusicTrack::Combat, true);
  return true;
}

void PrepareInvasionScreen(CAsh& game) {
  wantedCursorKind = CursorKind::Arrow;
  if (previousScreenId != currentScreenId) game.screenFade->FadeIn(standardFade);
  game.tooltip->BeginScreen();
  ForgetInvasionAnswer();
  LoadInvasionUnitAnimations(game);
  BuildInvasionScene(game);
  game.ResetFrameClock();
}

void RegisterInvasionScreen() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::Invasion);
  screen.frame = RunFrame;
  screen.leftDown = screen.leftDoubleClick = [](CAsh&, const PointerPlace&) { invasionState.hoverItem = 1; };
  screen.leftUp = OnRelease;
}
