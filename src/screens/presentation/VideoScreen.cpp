#include "screens/presentation/VideoScreen.h"

#include <functional>
#include <memory>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/ModManager.h"
#include "data/RaceTemplates.h"
#include "data/VideoPaths.h"
#include "engine/DirDraw.h"
#include "engine/DrawFrame.h"
#include "engine/RenderBatch.h"
#include "engine/SoundManager.h"
#include "engine/VideoManager.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "foundation/Timers.h"
#include "game/GameState.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "screens/presentation/Music.h"
#include "screens/setup/MainMenu.h"

namespace {

constexpr float pictureWait = 5;  // seconds that a film may stay without a picture
constexpr int neutralScreen = 14, menuScreen = 1, mapScreen = 18, secondLogoScreen = 991, raceVideoScreen = 976,
              creditsScreen = 985;

struct VideoState {
  std::weak_ptr<VideoClip> clip;
  std::string path;
  bool hasOverlay = false, fadeStarted = false, triedAgain = false, isMissing = false;
  float wait = 0;
  int race = -1;  // whose film screen 976 shows
};
VideoState video;

void StartClip(CAsh& game, const std::string& path) {
  video.path = path;
  const std::shared_ptr<VideoClip> clip = game.videoManager->CreateClip(path);
  video.clip = clip;
  video.isMissing = !clip;
  if (clip) clip->Play(false);
}

bool IsOver() {
  const auto clip = video.clip.lock();
  return clip ? clip->IsDone() : !video.hasOverlay;
}

void CoverScreen(CAsh& game) {
  ScreenFade& fade = *game.screenFade;
  fade.colour = 0;
  fade.rate = 0;
  fade.current = fade.target = fade.maximum;
}

void ShowClip(CAsh& game, VideoClip& clip) {
  if (clip.GetSurface() == 0) {
    video.wait += static_cast<float>(frameSeconds);
    if (video.wait < pictureWait) return;
    // Once more, from the smaller films; then it counts as missing.
    const bool again = !video.triedAgain;
    video.triedAgain = true;
    video.wait = 0;
    const std::string path = video.path;
    game.videoManager->DestroyClip(path);
    video.clip.reset();
    if (again) StartClip(game, quorvex_helpers::GetVideoPath(path, true));
    return;
  }
  if (!video.fadeStarted) game.screenFade->FadeIn(1);
  video.fadeStarted = true;
  constexpr int fit = 3;
  const Vector2 scale = quorvex_helpers::FitVideoToScreen(clip.GetWidth(), clip.GetHeight(), fit);
  game.backgroundBatch->AddRotatedSprite(game.dirDraw->GetSurface(clip.GetSurface()), {}, scale, 0, {1, 1, 1, 1}, {}, 0,
                                         false);
}

}  // namespace

void VideoView(CAsh& game, const std::string& path, std::optional<int> overlay) {
  WriteLog("Logs/system.txt", FormatString("VideoView preparing for: %1%", path), true);
  if (!video.path.empty()) game.videoManager->DestroyClip(video.path);
  const int race = video.race;
  video = {};
  video.race = race;
  video.hasOverlay = overlay.has_value();
  StartClip(game, path);
  CoverScreen(game);
  if (video.isMissing && overlay) game.screenFade->FadeIn(1);  // its texts show on black
  game.musicTargetVolume = 0;
  WriteLog("Logs/system.txt", "Video View prepared", true);
  if (!overlay) return;
  constexpr int fit = 3;
  ManagedInterface::Instance()->UseFixedScale(quorvex_helpers::FitVideoToScreen(1920, 1080, fit).y);
  ManagedInterface::Instance()->Show(*overlay, 0.25f);
}

void VideoViewTime(CAsh& game) {
  const auto seconds = static_cast<float>(frameSeconds);
  game.videoManager->Update(seconds);
  if (const auto clip = video.clip.lock()) ShowClip(game, *clip);
  game.GetMessageOverlay()->Update(seconds);
  game.GetMessageOverlay()->DrawCentred(*game.renderBatch);
  ManagedInterface::Instance()->Render(game.dirDraw.get(), 0, *game.renderBatch, 100);
  game.screenFade->Update(seconds);
  game.screenFade->Draw(*game.renderBatch);
  DrawFrame({game.backgroundBatch.get(), game.renderBatch.get()});
  // The end of a film takes the way of a click on it.
  const auto finish = GetScreenHandlers(currentScreenId).leftUp;
  if (IsOver() && finish) finish(game, {});
}

void EndVideoView() {
  const auto managed = ManagedInterface::Instance();
  managed->Hide(0);
  managed->UseScreenScale();
}

void RestoreMusic(CAsh& game) {
  constexpr u32 musicChannel = 1;
  if (game.musicSample && game.soundManager) game.musicTargetVolume = game.soundManager->GetVolume(musicChannel, false);
}

void LeaveVideo(CAsh& game, int targetScreen) {
  EndVideoView();
  game.videoManager->DestroyAllClips();
  video.clip.reset();
  video.path.clear();
  RestoreMusic(game);
  SetScreen(targetScreen);
}

// --- The films' screens

std::string GetRaceVideoPath(int race, const std::string& file) {
  const std::string folder = ToForwardSlashes(quorvex_helpers::GetRaceFolder(race));
  return GetModdedPath(CombinePath(folder, quorvex_helpers::GetVideoPath(file, false, folder)), false);
}

void PlayRaceVideo(CAsh& game, int race, bool homeworld) {
  if (race < 0 || race >= raceSlots) return;
  SetScreen(raceVideoScreen);
  video.race = race;
  (homeworld ? gameState.homeworldVideoState : gameState.encounterVideoState)[race] = 2;
  VideoView(game, GetRaceVideoPath(race, homeworld ? "homeworld.ogv" : "encounter.ogv"));
}

void PlayCredits(CAsh& game) {
  constexpr int creditsMusic = 4;
  LeaveVideo(game, creditsScreen);
  game.modalDialogue->Show(false, 0);
  VideoView(game, quorvex_helpers::GetVideoPath("Credits.ogv"));
  game.QueueMusic(creditsMusic, true);
}

static void OpenMenu(CAsh& game) {
  LeaveVideo(game, menuScreen);
  game.modalDialogue->Show(false, 0);
  MenuView(game);
}

// Back to where the film was asked for: the planet screen on the race's capital, or the race report.
static void LeaveRaceVideo(CAsh& game) {
  const int back = previousScreenId == 22 ? 22 : 29;
  LeaveVideo(game, back);
  if (const auto open = GetScreenHandlers(back).open) open(game);
}

namespace {

using Next = std::function<void(CAsh&)>;

// Ended by a click or by keys: Escape and Space, or any.
void AddVideoScreen(int id, const Next& afterClick, const Next& afterKey, bool anyKey = false) {
  ScreenHandlers& screen = GetScreenHandlers(id);
  screen.frame = [](CAsh& game, const FrameInput&) { VideoViewTime(game); };
  screen.leftUp = [afterClick](CAsh& game, const PointerPlace&) { afterClick(game); };
  screen.keyDown = [afterKey, anyKey](CAsh& game, int key, u32) {
    constexpr int escape = 27, space = 32;
    if (anyKey || key == escape || key == space) afterKey(game);
  };
}

}  // namespace

void RegisterVideoScreens() {
  const Next next = [](CAsh& game) {
    LeaveVideo(game, neutralScreen);
    game.PlayNextPresentation();
  };
  for (const int id : {970, 971, 972, 973, 975}) AddVideoScreen(id, next, next);
  AddVideoScreen(raceVideoScreen, LeaveRaceVideo, LeaveRaceVideo);
  const Next map = [](CAsh& game) {
    LeaveVideo(game, mapScreen);
    game.GalaxyMapView(-1, -1, false, 1);
  };
  AddVideoScreen(980, map, map);
  AddVideoScreen(creditsScreen, OpenMenu, OpenMenu, true);
  // A click on the first logo shows the second; a key goes straight to the menu.
  const Next secondLogo = [](CAsh& game) {
    LeaveVideo(game, secondLogoScreen);
    VideoView(game, quorvex_helpers::GetVideoPath("Tessmar.ogv"));
  };
  AddVideoScreen(990, secondLogo, OpenMenu);
  AddVideoScreen(secondLogoScreen, OpenMenu, OpenMenu);
  GetScreenHandlers(990).open = [](CAsh& game) { VideoView(game, quorvex_helpers::GetVideoPath("Vantor.ogv")); };
}
