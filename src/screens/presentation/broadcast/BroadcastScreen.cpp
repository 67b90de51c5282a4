#include "screens/presentation/broadcast/BroadcastScreen.h"

#include <utility>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/files/VideoPaths.h"
#include "engine/DrawFrame.h"
#include "engine/RenderBatch.h"
#include "engine/VideoManager.h"
#include "foundation/Screen.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "gui/Window.h"
#include "race/news/News.h"
#include "race/news/NewsProgramme.h"
#include "screens/presentation/ScreenClip.h"
#include "screens/presentation/StatisticsScreen.h"
#include "screens/presentation/broadcast/BroadcastWindow.h"
#include "screens/presentation/broadcast/LabPanels.h"
#include "screens/presentation/broadcast/NewsStudio.h"

namespace {

enum class Stage { Closed, Studio, Laboratory };

struct Broadcast {
  Stage stage = Stage::Closed;
  ScreenClip broadcastClip{3};
  bool newsAdvanceRequested = false;
};
Broadcast broadcast;

// --- Input

class WindowMouseButtonCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl*, u32) override {
    if (pressed || doubleClick) return false;
    broadcast.newsAdvanceRequested = true;
    return true;
  }
} mouseButtonCallback;

class WindowKeyDownCallback : public KeyEventCallback {
 public:
  bool operator()(GuiControl*, u32) override {
    if (repeat || (key != Key::Space && key != Key::Escape)) return false;
    if (key == Key::Escape) {
      ReturnNewsPictures();
      pAsh->newsQueue.clear();
    }
    broadcast.newsAdvanceRequested = true;
    return true;
  }
} keyDownCallback;

// It stays in front of the panels, which would keep the clicks on them to themselves.
constexpr const char* overlayName = "Overlay";

void PrepareWindow(CAsh& game) {
  Window& window = *BroadcastWindow;
  if (GuiControl* caption = window.FindChild("DialogueLabel", false)) caption->SetVisible(false);
  RemoveLabPanels(game);
  RemoveLabAlien();
  ReturnNewsPictures();
  window.RemoveChild(overlayName);
  const auto overlay = std::make_shared<Window>();
  overlay->SetName(overlayName);
  overlay->SetMouseButtonCallback(&mouseButtonCallback);
  window.AddChild(overlay);
  window.SetMouseButtonCallback(&mouseButtonCallback);
  window.SetKeyDownCallback(&keyDownCallback);
}

// --- The steps

void EnterStage(CAsh& game, Stage stage) {
  if (std::exchange(broadcast.stage, stage) == stage) return;
  const bool studio = stage == Stage::Studio;
  game.videoManager->DestroyAllClips();
  broadcast.broadcastClip.Start(game, quorvex_helpers::GetVideoPath(studio ? newsAnchorFilm : GetLabFilm(game)), true);
  game.QueueMusic(studio ? MusicTrack::NewsStinger : MusicTrack::LabAmbience, true);
  game.QueueMusic(studio ? MusicTrack::NewsBackground : MusicTrack::Ambience, false);
  RemoveLabPanels(game);
  studio ? RemoveLabAlien() : ShowLabAlien(game);
}

void EndBroadcast(CAsh& game) {
  broadcast.stage = Stage::Closed;
  RemoveLabPanels(game);
  RemoveLabAlien();
  CloseNewsYear();
  game.videoManager->DestroyAllClips();
  game.QueueMusic(MusicTrack::Ambience, true);
  SetScreen(Screen::BetweenPresentations);
  game.PlayNextPresentation();
}

void ShowTechReport(CAsh& game, const TechReport& report) {
  const Technology technology{report.techField, int(report.techIndex)};
  BuildTechImagePanel(game, technology);
  BuildTechDescriptionPanel(game, technology);
  BuildTechStatsPanel(game, report);
  ShowNewsTextLine(GetTechAnnouncement(report));
}

// One line or one report. False when there was none and the broadcast has ended.
bool AdvanceBroadcast(CAsh& game, bool greet) {
  if (greet) GreetViewers();
  if (const std::optional<std::string> line = TakeNewsLine(ReturnNewsPictures)) {
    EnterStage(game, Stage::Studio);
    ShowNewsPictures(game, game.newsQueue.front());
    ShowNewsTextLine(*line);
  } else if (!game.techReports.empty()) {
    EnterStage(game, Stage::Laboratory);
    ShowTechReport(game, game.techReports.front());
    game.techReports.pop_front();
  } else {
    EndBroadcast(game);
    return false;
  }
  BroadcastWindow->BringChildToFront(overlayName);
  return true;
}

// --- The frame

// A page or a dialogue that is open takes the input, so it has to be seen. Those that wait do so until the map.
void DrawOpenWindows(CAsh& game) {
  ManagedInterface::Instance()->Render(game.dirDraw.get(), 0, *game.renderBatch, 200);
  if (!game.modalDialogue->GetWindow().IsVisible()) return;
  game.modalDialogue->Update(float(frameSeconds));
  game.modalDialogue->Draw(*game.renderBatch, 0, 0);
}

void BroadcastViewTime(CAsh& game, const FrameInput&) {
  if (std::exchange(broadcast.newsAdvanceRequested, false) && !AdvanceBroadcast(game, false)) return;
  const auto seconds = float(frameSeconds);
  RenderBatch& batch = *game.renderBatch;
  // The screen that ended the turn may have gone on drawing.
  game.backgroundBatch->Clear();
  broadcast.broadcastClip.Show(game);
  DrawNewsPictures(game);
  BroadcastWindow->Update(seconds);
  BroadcastWindow->Render(game.dirDraw.get(), 0, batch, 0);
  game.GetMessageOverlay()->Update(seconds);
  game.GetMessageOverlay()->DrawCentred(batch);
  DrawOpenWindows(game);
  game.screenFade->Update(seconds);
  game.screenFade->Draw(batch);
  DrawFrame({game.backgroundBatch.get(), &batch});
}

}  // namespace

bool OpenBroadcastIfDue(CAsh& game) {
  if (!PrepareBroadcast()) return false;
  SetScreen(Screen::News);
  BroadcastView(game);
  return true;
}

void BroadcastView(CAsh& game) {
  if (!BroadcastWindow) return;  // a game without a window
  broadcast.stage = Stage::Closed;
  broadcast.newsAdvanceRequested = false;
  wantedCursorKind = CursorKind::Arrow;
  game.tooltip->Reset();
  game.backgroundBatch->Clear();
  game.renderBatch->Clear();
  PrepareWindow(game);
  if (!game.newsQueue.empty()) RefreshStatistics(game);
  if (AdvanceBroadcast(game, true)) game.ResetFrameClock();
}

void RegisterBroadcastScreen() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::News);
  RouteToWindow(screen, [] { return static_cast<GuiControl*>(BroadcastWindow.get()); });
  screen.open = BroadcastView;
  screen.frame = BroadcastViewTime;
}
