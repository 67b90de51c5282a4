#include "screens/sector/SectorFrame.h"

#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "app/MainWindow.h"
#include "combat_fx/Particles.h"
#include "engine/DrawFrame.h"
#include "engine/RenderBatch.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/SectorState.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "platform/Window.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/lists/panels/ObjectLists.h"
#include "screens/sector/ControlBar.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorGrid.h"
#include "screens/sector/SectorInput.h"
#include "screens/sector/SectorLayout.h"
#include "screens/sector/SectorRounds.h"
#include "screens/sector/SectorScene.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/ShipSprites.h"
#include "screens/sector/panels/SectorInfo.h"

namespace {

bool IsShown() {
  return currentScreenId == Screen::Sector;
}

// True when there is a picture to look at, false while the rounds fly by.
bool SectorUpdate() {
  SectorCamera& camera = *pAsh->sectorCamera;
  if (sectorScreen.dragPanActive && camera.panConsumed) camera.Pan(0, 0);
  camera.Step(float(frameSeconds));
  sectorScreen.pulseTimer.Update(float(frameSeconds));
  if (IsSectorPreview()) return true;

  const bool isFight =
      InitTaskforceIndex().IsCombatVisibleToPlayer(int(pAsh->currentSector), int(pAsh->currentSubSector));
  pAsh->QueueMusic(isFight ? MusicTrack::SecondCombatAmbience : MusicTrack::FirstCombatAmbience, true);
  return RunSectorRounds();
}

// --- The objects

// What the rounds wait for is played while the camera stands still.
void AdvanceAnimations(CAsh& game) {
  constexpr u32 pauseFrames = 30;
  const auto isStill = [&game] { return IsShown() && !game.sectorCamera->IsFocusMoving(); };
  if (tactical.tacticalPaused != 1) {
    if (sectorState.focusPauseActive && isStill() && sectorState.focusPauseFrames++ > pauseFrames) {
      sectorState.focusPauseActive = 0;
    }
    if (combatAction.shipMoveActive && isStill()) game.SectorMoveSelections();
    if (combatAction.launchFightersActive && !combatAction.shipMoveActive && isStill()) game.SectorLaunchSelections();
    if (combatAction.decloakActive && isStill()) game.SectorDecloakingSelections(combatAction.shipMoveObject);
  }
  if (combatAction.weaponFireSlot >= 0 && !IsSectorPreview() && isStill()) game.SectorSelections(true, false);
}

// The move of a ship draws it, but only once the camera has come to rest.
bool IsMoverDrawnByItsMove(const CAsh& game) {
  const MovePhase phase = combatAction.shipMoveMode;
  return tactical.tacticalPaused != 1 && combatAction.shipMoveActive && !game.sectorCamera->IsFocusMoving() &&
         (phase == MovePhase::Jump || phase == MovePhase::Glide);
}

void SectorObjectPass(CAsh& game, const SectorPointer& pointer, bool phaseChanged) {
  game.sectorBatch->zoom = game.effectsBatch->zoom = GetSectorViewScale();
  SectorStarSystemBlit(pointer);
  const bool waits = tactical.tacticalPaused == 1;
  if (IsMoverDrawnByItsMove(game)) {
    SectorObjectLessBlit(combatAction.shipMoveObject);
  } else {
    SectorObjectBlit();
  }
  sectorState.moveTargetShown = 0;
  if (waits && !AreSectorControlsHidden()) SectorMovePointer(pointer);
  SectorInfo(pointer, waits && isShiftDown, !waits && phaseChanged);
  SectorCombatMsgs(pointer);
  AdvanceAnimations(game);
  DrawAndStepParticles();
  CountdownTimer& pulse = sectorScreen.pulseTimer;
  if (pulse.remaining <= FloatEpsilon) pulse.remaining = pulse.duration;
  game.sectorBatch->zoom = game.effectsBatch->zoom = 1;
}

// --- The picture

void DrawWindows(CAsh& game, float elapsed) {
  namespace layer = sector_layout::panel_layer;
  RenderBatch& batch = *game.renderBatch;
  game.screenFade->Update(elapsed);
  game.screenFade->Draw(batch);
  DrawSectorLists(batch, layer::sectorLists);
  objectListsView::DrawPanels(batch, layer::objectLists);
  game.GetMessageOverlay()->Update(elapsed);
  game.GetMessageOverlay()->DrawCentred(batch);
  game.modalDialogue->Update(float(frameSeconds));
  game.modalDialogue->Draw(batch, 0, 0);
  if ((!tactical.tacticalPaused || tacticalMode == TacticalMode::SkipToEnd) && !IsPromptShown() && !IsSectorPreview()) {
    game.tooltip->Reset();
  }
  game.tooltip->Draw(batch, layer::tooltip);
}

void DrawSector(CAsh& game, const SectorPointer& pointer, bool phaseChanged, float elapsed) {
  sectorScreen.phaseFadeTimer.Update(phaseChanged ? -elapsed : elapsed);
  sectorScreen.interfaceAlpha = sectorScreen.phaseFadeTimer.GetProgress();
  SectorObjectPass(game, pointer, phaseChanged);
  if (!IsShown()) return;
  RenderBatch scene(backBufferWidth, backBufferHeight, nullptr);
  const bool withGrid = !phaseChanged && !IsSectorPreview() && tactical.tacticalResume != 1;
  if (const TexturePtr picture = RenderSectorScene(elapsed, withGrid)) scene.AddSprite(0, 0, picture, {});
  game.sectorBatch->Clear();
  game.effectsBatch->Clear();
  SectorDrawControls(pointer);
  DrawWindows(game, elapsed);
  DrawFrame({&scene, game.renderBatch.get()});
}

// What runs by itself is not watched: the galaxy map with the turn's progress fades in over the sector.
void SectorTime3d(CAsh& game, const SectorPointer& pointer, bool phaseChanged) {
  const float elapsed = float(sectorScreen.sectorFrameTime);
  const bool runsByItself = tacticalMode == TacticalMode::SkipToEnd && !tactical.tacticalPaused;
  CountdownTimer& fade = tactical.autoResolveFade;
  fade.Update(runsByItself ? elapsed : -elapsed);
  const float cover = fade.GetProgress();
  const bool isFading = !IsSectorPreview() && (runsByItself || cover > FloatEpsilon);
  // The controls go, and with them what they tell of themselves.
  const bool isHidden = AreSectorControlsHidden(), wasHidden = std::exchange(sectorScreen.controlsHidden, isHidden);
  if ((isFading && !tactical.autoResolveFading) || (isHidden && !wasHidden)) game.tooltip->Reset();
  tactical.autoResolveFading = isFading;
  const bool isCovered = tactical.autoResolveFading && fade.remaining <= FloatEpsilon;
  if (isCovered) {
    SectorObjectPass(game, pointer, phaseChanged);
    if (IsShown()) ClearSectorBatches();
  } else {
    DrawSector(game, pointer, phaseChanged, elapsed);
  }
  if (!IsShown()) return;

  if (tactical.autoResolveFading) InitMapSignals().drawStandalone.Emit(cover, isCovered);
  const bool showsProgress =
      tactical.autoResolveFading && (IsInstancedCombatOn() || tacticalMode == TacticalMode::SkipToEnd);
  const auto pages = ManagedInterface::Instance();
  if (!showsProgress && pages->IsShowing(ManagedInterface::TurnProgress, false)) pages->Hide(0);
  if (IsModalDialogueShown() || IsPromptShown()) wantedCursorKind = CursorKind::Arrow;
}

void KeepLastPicture() {
  nextFrameAtOnce = true;
  if (platform::Window* window = GetMainWindow()) window->SkipPresent();
}

}  // namespace

void RunSectorFrame(int pointerX, int pointerY) {
  const CallStackMarker marker("RunSectorFrame", "sector_view");
  sectorScreen.sectorFrameTime += frameSeconds;
  const bool hasPicture = SectorUpdate();
  const bool phaseChanged = !hasPicture && tactical.tacticalPhase != sectorScreen.lastRenderedPhase;
  if (!IsShown() || (!hasPicture && !phaseChanged)) return KeepLastPicture();
  if (phaseChanged) sectorScreen.lastRenderedPhase = tactical.tacticalPhase;
  // Under a dialogue the pointer is on nothing.
  SectorTime3d(*pAsh, IsModalDialogueShown() ? MakeSectorPointer(0, 0) : MakeSectorPointer(pointerX, pointerY),
               phaseChanged);
  sectorScreen.sectorFrameTime = 0;
  if (!IsShown()) return KeepLastPicture();
  SectorRefresh(keyTable);
}

void ClearSectorBatches() {
  for (const auto& batch : {pAsh->sectorBatch, pAsh->diplomacyBatch, pAsh->renderBatch, pAsh->effectsBatch})
    batch->Clear();
  InitSectorGrid();
}
