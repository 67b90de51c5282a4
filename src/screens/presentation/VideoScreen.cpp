#include "screens/presentation/VideoScreen.h"

#include <memory>
#include <utility>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/files/ModManager.h"
#include "data/files/VideoPaths.h"
#include "data/races/RaceTemplates.h"
#include "engine/DrawFrame.h"
#include "engine/RenderBatch.h"
#include "engine/SoundManager.h"
#include "engine/VideoManager.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "screens/presentation/Music.h"
#include "screens/presentation/ScreenClip.h"
#include "screens/setup/MainMenu.h"

namespace {

struct VideoState {
  ScreenClip currentVideoClip{5};
  bool hasOverlay = false;
  bool pressed = false;  // the left button, since the film began
};
VideoState video;

// Without its film the page over it shows on black, and waits for the player.
bool IsOver() {
  return video.currentVideoClip.IsOver() && !(video.hasOverlay && video.currentVideoClip.IsMissing());
}

}  // namespace

void VideoView(CAsh& game, const std::string& path, std::optional<int> overlay) {
  WriteLog(logs::system, FormatString("VideoView preparing for: %1%", path), true);
  video.hasOverlay = overlay.has_value();
  video.currentVideoClip.Start(game, path, false);
  game.musicTargetVolume = 0;
  WriteLog(logs::system, "Video View prepared", true);
  if (!overlay) return;
  ManagedInterface::Instance()->UseFixedScale(quorvex_helpers::FitVideoToScreen(1920, 1080, FitMode::Inside).y);
  ManagedInterface::Instance()->Show(*overlay, standardFade);
}

void VideoViewTime(CAsh& game) {
  const auto seconds = float(frameSeconds);
  video.currentVideoClip.Show(game);
  game.GetMessageOverlay()->Update(seconds);
  game.GetMessageOverlay()->DrawCentred(*game.renderBatch);
  ManagedInterface::Instance()->Render(game.dirDraw.get(), 0, *game.renderBatch, 100);
  game.screenFade->Update(seconds);
  game.screenFade->Draw(*game.renderBatch);
  DrawFrame({game.backgroundBatch.get(), game.renderBatch.get()});
}

void EndVideoView() {
  const auto managed = ManagedInterface::Instance();
  managed->Hide(0);
  managed->UseScreenScale();
}

void RestoreMusic(CAsh& game) {
  if (game.musicSample && game.soundManager)
    game.musicTargetVolume = game.soundManager->GetVolume(SoundChannel::Music, false);
}

void LeaveVideo(CAsh& game, Screen targetScreen) {
  EndVideoView();
  game.videoManager->DestroyAllClips();
  video = {};
  RestoreMusic(game);
  SetScreen(targetScreen);
}

// --- The films' screens

std::string GetRaceVideoPath(int race, const std::string& file) {
  const std::string folder = ToForwardSlashes(quorvex_helpers::GetRaceFolder(race));
  return GetModdedPath(CombinePath(folder, quorvex_helpers::GetVideoPath(file, false, folder)), false);
}

void PlayRaceVideo(CAsh& game, int race, bool homeworld) {
  if (!IsRaceSlot(race)) return;
  SetScreen(Screen::HomeworldVideo);
  (homeworld ? gameState.homeworldVideoState : gameState.encounterVideoState)[race] = FilmState::Shown;
  VideoView(game, GetRaceVideoPath(race, homeworld ? "homeworld.ogv" : "encounter.ogv"));
}

void PlayCredits(CAsh& game) {
  LeaveVideo(game, Screen::Credits);
  game.modalDialogue->Show(false, 0);
  VideoView(game, quorvex_helpers::GetVideoPath("Credits.ogv"));
  game.QueueMusic(MusicTrack::Credits, true);
}

static void OpenMenu(CAsh& game) {
  LeaveVideo(game, Screen::MainMenu);
  game.modalDialogue->Show(false, 0);
  MenuView(game);
}

// Back to where the film was asked for: the planet screen on the race's capital, or the race report.
static void LeaveRaceVideo(CAsh& game) {
  const Screen back = previousScreenId == Screen::Planet ? Screen::Planet : Screen::RaceReport;
  LeaveVideo(game, back);
  if (const auto open = GetScreenHandlers(back).open) open(game);
}

// A film only ends by what began on it. The second press of a double click and a key that is held belong to what was
// shown before.
void EndFilmByInput(Screen id, const AfterFilm& afterClick, const AfterFilm& afterKey, bool anyKey) {
  ScreenHandlers& screen = GetScreenHandlers(id);
  screen.leftDown = [](CAsh&, const PointerPlace&) { video.pressed = true; };
  screen.leftUp = [afterClick](CAsh& game, const PointerPlace&) {
    if (std::exchange(video.pressed, false)) afterClick(game);
  };
  screen.keyDown = [afterKey, anyKey](CAsh& game, Key key, u32 flags) {
    if (!IsKeyRepeat(flags) && (anyKey || key == Key::Escape || key == Key::Space)) afterKey(game);
  };
}

namespace {

// The end of a film takes the way of a click on it.
void AddVideoScreen(Screen id, const AfterFilm& afterClick, const AfterFilm& afterKey, bool anyKey = false) {
  GetScreenHandlers(id).frame = [afterClick](CAsh& game, const FrameInput&) {
    VideoViewTime(game);
    if (IsOver()) afterClick(game);
  };
  EndFilmByInput(id, afterClick, afterKey, anyKey);
}

}  // namespace

void RegisterVideoScreens() {
  const AfterFilm next = [](CAsh& game) {
    LeaveVideo(game, Screen::BetweenPresentations);
    game.PlayNextPresentation();
  };
  for (const Screen id :
       {Screen::EncounterVideo, Screen::DiscoveryVideo, Screen::SpareVideoA, Screen::SpareVideoB, Screen::EndingVideo})
    AddVideoScreen(id, next, next);
  AddVideoScreen(Screen::HomeworldVideo, LeaveRaceVideo, LeaveRaceVideo);
  const AfterFilm map = [](CAsh& game) {
    LeaveVideo(game, Screen::GalaxyMap);
    game.GalaxyMapView(-1, -1, false, 1);
  };
  AddVideoScreen(Screen::IntroVideo, map, map);
  AddVideoScreen(Screen::Credits, OpenMenu, OpenMenu, true);
  // A click on the first logo shows the second; a key goes straight to the menu.
  const AfterFilm secondLogo = [](CAsh& game) {
    LeaveVideo(game, Screen::SecondLogo);
    VideoView(game, quorvex_helpers::GetVideoPath("Tessmar.ogv"));
  };
  AddVideoScreen(Screen::FirstLogo, secondLogo, OpenMenu);
  AddVideoScreen(Screen::SecondLogo, OpenMenu, OpenMenu);
  GetScreenHandlers(Screen::FirstLogo).open = [](CAsh& game) {
    VideoView(game, quorvex_helpers::GetVideoPath("Vantor.ogv"));
  };
}
