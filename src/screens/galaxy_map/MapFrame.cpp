#include "screens/galaxy_map/MapFrame.h"

#include <algorithm>

#include "app/CAsh.h"
#include "app/MainWindow.h"
#include "data/files/VideoPaths.h"
#include "data/texts/TextTables.h"
#include "engine/RenderBatch.h"
#include "fleet/combat/CombatDirector.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "platform/Device.h"
#include "platform/Window.h"
#include "quest/QuestManager.h"
#include "screens/dialogs/PreferencesWindow.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/dialogs/saves/ScreenCapture.h"
#include "screens/galaxy_map/InterfacePass.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/presentation/VideoScreen.h"

using namespace galaxyMapView;

namespace {

const char* GetGalaxySizeName(u32 stars) {
  return stars < 60 ? "small" : stars < 100 ? "medium" : stars < 180 ? "large" : stars < 300 ? "huge" : "veryHuge";
}

// The scripts hear of a new game when the player can see it.
void TellNewGame() {
  if (!gameState.newGameStartPending || gameState.newGameIntroTimer >= 0.5f) return;
  gameState.newGameStartPending = false;
  const GameSettings& settings = *pAsh->preferences;
  std::string quests = "true", tutorials = "true";
  GetSettingInto(settings, questsKey, quests);
  GetSettingInto(settings, tutorialsKey, tutorials);
  QuestManager& quest = *pAsh->questManager;
  quest.SetGlobal("$GALAXY_SIZE$", GetGalaxySizeName(pAsh->starCount));
  quest.SetGlobal("$RACECHOSEN$", ToString(pAsh->playerRaceId));
  quest.SetGlobal("$RANDOMEVENTSENABLED$", BoolToString(settings.GetBool("Preference_RandomEventsEnabled")));
  FireRaceEvent("OnBeforeNewGameStart", {{"tutorialEnabled", tutorials}});
  FireRaceEvent("OnNewGameStart", {{"questsEnabled", tutorials == "TRUE" ? tutorials : quests}});
}

void FadeInterface(float seconds) {
  CountdownTimer& timer = view.interfaceFadeTimer;
  timer.Update(seconds * float(view.interfaceFadeDirection));
  view.interfaceBatch->opacity = std::clamp(timer.GetProgress(), 0.0f, 1.0f);
  const bool shown = view.interfaceFadeDirection > 0 && timer.remaining <= epsilon;
  const bool gone = view.interfaceFadeDirection < 0 && timer.GetProgress() <= epsilon;
  if (shown || gone) view.interfaceFadeDirection = 0;
}

// Shows the whole galaxy for the picture of a save, and gives the player his view back at its end.
class ThumbnailView {
 public:
  ThumbnailView() : kept_(camera) {
    camera = {};
    camera.savedZoom = kept_.savedZoom;
    camera.savedPosition = kept_.savedPosition;
  }
  ~ThumbnailView() {
    camera = kept_;
    if (platform::Window* window = GetMainWindow()) window->SkipPresent();
  }
  ThumbnailView(const ThumbnailView&) = delete;
  ThumbnailView& operator=(const ThumbnailView&) = delete;

 private:
  GalaxyMapCamera kept_;
};

RenderBatch& GetFadeBatch() {
  return *pAsh->GetRenderBatch("galMapFade");
}

// What lies over the map's own windows.
void DrawDialogues(float seconds) {
  RenderBatch& batch = *view.interfaceBatch;
  CDirDraw* textures = pAsh->dirDraw.get();
  MessageOverlay* message = pAsh->GetMessageOverlay();
  message->Update(seconds);
  message->DrawCentred(batch);
  if (const auto& dialogue = pAsh->modalDialogue) {
    dialogue->Update(seconds);
    dialogue->Draw(batch, 0, 0);
  }
  if (pAsh->tooltip) pAsh->tooltip->Draw(batch, -11);
  constexpr u32 pageLayer = 811, saveLayer = 1067;
  ManagedInterface::Instance()->Render(textures, 0, batch, pageLayer);
  if (const auto host = pAsh->GetGalaxyMapInterface()) {
    const auto legend = host->GetLayer(view.managedInterfaceLayer);
    const auto layer = view.windowLayers.find(legend.get());
    if (legend && layer != view.windowLayers.end()) {
      // Drawn where clicks have it: the host lifts it by a step.
      legend->SetLayerOffset(int(layer->second) - ManagedInterface::layerStep);
    }
    host->Update(seconds);
    host->Render(textures, 0, batch, 0);
  }
  if (const auto save = pAsh->saveGameInterface) {
    save->Update(seconds);
    save->Render(batch, saveLayer);
  }
  if (const auto& fade = pAsh->screenFade) {
    fade->Update(seconds);
    fade->Draw(GetFadeBatch());
  }
}

void DrawBatches(float seconds, bool bareMap) {
  RenderBatch& notches = *pAsh->GetRenderBatch("galMapGridNotches");
  RenderBatch& fade = GetFadeBatch();
  for (RenderBatch* batch : {view.interfaceBatch.get(), &fade, &notches, pAsh->renderBatch.get()}) batch->PreRender();
  platform::Clear({0, 0, 0, 1});
  view.mapBatch->Render(0);
  if (view.showGrid && !bareMap) {
    view.panelFrameBatch->Render(0);
    platform::SetTransform(platform::TransformKind::View, {});  // the numbers keep their size
    notches.Render(0);
    platform::SetTransform(platform::TransformKind::View, GetViewMatrix());
  }
  view.overlayBatch->Render(0);
  platform::SetTransform(platform::TransformKind::View, {});
  if (!bareMap) {
    view.interfaceBatch->Render(seconds);
    fade.Render(0);
  }
  fade.Clear();
  pAsh->renderBatch->Render(0);  // the frame rate
  pAsh->renderBatch->Clear();
}

// It waits until the save window is closed, which would cover the turn's questions.
void StartRequestedTurn() {
  if (view.turn != TurnState::Requested || view.thumbnailCapturePending || view.interfaceFadeDirection != 0) return;
  if (pAsh->saveGameInterface && pAsh->saveGameInterface->IsVisible()) return;
  view.turn = TurnState::Idle;
  Autosave();
  pAsh->StartTurn();
  if (platform::Window* window = GetMainWindow()) window->SkipPresent();
}

// A turn ends on the map again. Were the next one started there, a quiet game would run on inside a single frame, deaf
// to the click that is to stop it.
void EndTurnByItself() {
  if (view.turn != TurnState::Entered) return;
  view.turn = TurnState::Idle;
  const bool asked = pAsh->modalDialogue && pAsh->modalDialogue->IsOpen();
  if (asked || IsGameDecided() || CombatDirector::IsCombatPromptActive(true)) gameState.autoEndBlocked = true;
  if (gameState.autoEndBlocked || !pAsh->preferences->GetBool("Preference_AutoEndTurn")) return;
  Autosave();
  pAsh->StartTurn();
}

// Rounds that no sector view shows, because there is nothing to look at, go on here. The last step ends the turn and
// may enter the map anew, which lifts the rounds' pause: one step more would end the same turn again.
void GoOnWithTurn() {
  while (view.turn == TurnState::Runs && currentScreenId == Screen::GalaxyMap && StepTacticalRounds()) {
  }
}

// --- The end of the game

class PlayForeverModalCallBack : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override {
    dialogue.Show(false, dialogueFade);
    if (button == 0) {
      gameState.continueAfterVictory = true;
    } else {
      PlayCredits(*pAsh);
    }
  }
};

void OfferToPlayOn() {
  if (!IsGameDecided() || !pAsh->modalDialogue) return;
  if (pAsh->modalDialogue->IsWaiting() || pAsh->modalDialogue->IsOpen()) return;
  if (gameState.endingKind == EndingKind::RivozadWin) {
    gameState.endingKind = EndingKind::Done;
    if (!AreCutscenesShown()) return;
    SetScreen(Screen::EndingVideo);
    VideoView(*pAsh, quorvex_helpers::GetVideoPath("RivozadWin.ogv"));
    return;
  }
  static PlayForeverModalCallBack answer;
  pAsh->modalDialogue->Queue({.title = playForeverText[ConfirmationText::Title],
                              .text = playForeverText[ConfirmationText::Question],
                              .buttons = ModalDialogue::YesOrNo(),
                              .callback = &answer});
}

}  // namespace

float galaxyMapView::GetInputDelay() {
  return gameState.newGameIntroTimer > epsilon ? gameState.newGameIntroTimer : 0;
}

void galaxyMapView::HoldAutoEnd() {
  if (view.turn == TurnState::Entered || currentScreenId == Screen::Sector) gameState.autoEndBlocked = true;
}

void CAsh::GalaxyMapTime(const u8* keyboard) {
  if (!view.interfaceBatch) return;
  const auto seconds = float(frameSeconds);
  GiveUpPointer();
  TellNewGame();
  FadeInterface(seconds);
  const bool bareMap = view.thumbnailCapturePending;
  {
    std::optional<ThumbnailView> thumbnail;
    if (bareMap) thumbnail.emplace();
    view.mapClockSeconds = gameTime;
    view.keyState = keyboard;
    const int sector = int(currentSector), subSector = int(currentSubSector);
    if (view.planetPanelDirty) UpdateSystemPanel(sector, subSector, true, true);
    UpdateCamera(keyboard);
    RebuildAnimatedTopBatch(sector, subSector);
    if (view.showGrid) DrawGridNotches();
    DrawDialogues(seconds);
    DrawBatches(seconds, bareMap);
    if (bareMap) {
      ScreenCapture::Instance().GrabBackBuffer();
      view.thumbnailCapturePending = false;
      ResetFrameClock();
    }
  }
  EndTurnByItself();
  GoOnWithTurn();
  StartRequestedTurn();
  if (screenFade && screenFade->current > epsilon && screenFade->target > epsilon) screenFade->FadeIn(standardFade);
  if (currentScreenId == Screen::GalaxyMap) OfferToPlayOn();
}
