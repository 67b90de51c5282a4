// Entering the sector screen.
#include "screens/sector/SectorScreen.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "engine/VideoManager.h"
#include "fleet/combat/CombatDirector.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/Races.h"
#include "galaxy/SectorState.h"
#include "gui/FadeTimes.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "race/CRace.h"
#include "screens/dialogs/combat/CommandMessages.h"
#include "screens/sector/Parallax.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorFrame.h"
#include "screens/sector/SectorInput.h"
#include "screens/sector/SectorScene.h"
#include "screens/sector/panels/SectorInfo.h"

SectorScreenState sectorScreen;

namespace {

constexpr float pulseSeconds = 0.3f;

void ResetVisit() {
  SectorScreenState& screen = sectorScreen;
  screen.actionTab = SectorScreenState::ActionTab::Weapons;
  screen.pendingLeftClick = screen.dragPanActive = screen.sectorEventFired = screen.roundsOver = false;
  screen.controlsHidden = false;
  screen.pressPointX = screen.pressPointY = screen.scanSweepLine = 0;
  screen.sectorFrameTime = 0;
  screen.pulseTimer.duration = pulseSeconds;
  screen.phaseFadeTimer.duration = standardFade;
  for (AnimationSet* arrow : {&screen.rallyArrowA, &screen.rallyArrowB}) {
    arrow->Init(8, 512, 12, "misc\\RallyPointArrow.tga", false, {0, 0, 50, 85});
  }
  sectorState.loadedSector = sectorState.loadedSubSector = 0;
  tactical.autoResolveFade.duration = standardFade;
  tactical.autoResolveFade.remaining = 0;
  tactical.autoResolveFading = false;
}

}  // namespace

bool IsSectorPreview() {
  return pAsh->IsOwnView();
}

bool AreSectorControlsHidden() {
  return IsSectorPreview() || sectorScreen.roundsOver || CombatDirector::IsCombatPromptActive(true) ||
         (IsInstancedCombatOn() && !IsCombatRunning());
}

bool IsFriendlyToPlayer(u32 owner) {
  const CRace* race = FindRace(int(owner));
  return owner == pAsh->playerRaceId || (race && race->GetRelation(GetPlayerId()) == Relation::Alliance);
}

bool ArePlanetsShown(u32 starId) {
  const CRace* player = FindRace(GetPlayerId());
  const bool isKnown = player && FindStar(starId) && player->systems[starId - 1].known;
  return isKnown || IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars);
}

void CAsh::SectorInitCamera() {
  sectorCamera->SetSubSectorHandler([this] { LoadSector(); });
  sectorCamera->SetPositionHandler(OnSectorCameraMoved);
}

void CAsh::SectorView(int previewMode) {
  const CallStackMarker marker("CAsh::SectorView", "sector_view");
  SetOwnView(previewMode != 0);
  ResetVisit();
  if (previousScreenId != currentScreenId) screenFade->FadeIn(standardFade);
  tooltip->BeginScreen();
  videoManager->DestroyAllClips();
  QueueMusic(previewMode ? MusicTrack::Ambience : MusicTrack::FirstCombatAmbience, true);
  ClearSectorBatches();
  SetupD3DStages();
  TileStarField();
  HideSectorLists();
  SettleCommandMessages();
  LoadSector();
  ResetFrameClock();
}

void RegisterSectorScreen() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::Sector);
  screen.frame = [](CAsh&, const FrameInput& input) { RunSectorFrame(input.pointer.x, input.pointer.y); };
  // The second of two quick clicks is a click like the first.
  screen.leftDown = screen.leftDoubleClick = [](CAsh&, const PointerPlace& at) { SectorLSelectionDown(at.x, at.y); };
  screen.leftUp = [](CAsh&, const PointerPlace& at) { SectorLSelectionUp(at.x, at.y); };
  screen.rightUp = [](CAsh&, const PointerPlace& at) { SectorRSelectionUp(at.x, at.y); };
  screen.mouseMove = [](CAsh&, unsigned buttons) { SectorMouseDragPan(buttons); };
  screen.wheel = [](CAsh&, int delta, const PointerPlace& at) { SectorMouseWheel(delta, at.x, at.y); };
  screen.keyDown = [](CAsh&, Key key, u32 flags) {
    if (!IsKeyRepeat(flags)) SectorKeyDown(key);
  };
}

bool IsPromptShown() {
  return CombatDirector::IsCombatPromptActive(true);
}
