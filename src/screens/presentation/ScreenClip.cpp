#include "screens/presentation/ScreenClip.h"

#include <utility>

#include "app/CAsh.h"
#include "data/files/VideoPaths.h"
#include "engine/DirDraw.h"
#include "engine/RenderBatch.h"
#include "engine/VideoManager.h"
#include "foundation/Files.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/ScreenFade.h"

// A race's films and a mod's have their smaller ones beside them.
static std::string GetSmallFilm(const std::string& path) {
  if (!PathContains(path, "anims/720p/") && !PathContains(path, "anims/1080p/")) return path;
  std::string beside = ToForwardSlashes(path);
  ReplaceAll(beside, "anims/1080p/", "anims/720p/");
  return FileExists(beside) ? beside : quorvex_helpers::GetVideoPath(path, true);
}

void ScreenClip::Start(CAsh& game, const std::string& path, bool loop) {
  if (!clip_.expired()) game.videoManager->DestroyClip(path_);
  started_ = true;
  loop_ = loop;
  triedAgain_ = fadeStarted_ = false;
  Open(game, path);
  game.screenFade->FadeOut(0);
}

void ScreenClip::Open(CAsh& game, const std::string& path) {
  path_ = path;
  waited_ = 0;
  const std::shared_ptr<VideoClip> clip = path.empty() ? nullptr : game.videoManager->CreateClip(path);
  if (clip) clip->Play(loop_);
  clip_ = clip;
}

bool ScreenClip::IsOver() const {
  const auto clip = clip_.lock();
  return clip ? clip->IsDone() : started_;
}

void ScreenClip::Watch(CAsh& game) {
  waited_ += float(frameSeconds);
  if (waited_ < patience_) return;
  game.videoManager->DestroyClip(path_);
  clip_.reset();
  if (!std::exchange(triedAgain_, true)) Open(game, GetSmallFilm(path_));
}

void ScreenClip::Show(CAsh& game) {
  game.videoManager->Update(float(frameSeconds));
  const auto clip = clip_.lock();
  const bool hasPicture = clip && clip->GetSurface() != 0;
  if (hasPicture) {
    const Vector2 scale = quorvex_helpers::FitVideoToScreen(clip->GetWidth(), clip->GetHeight(), FitMode::Inside);
    game.backgroundBatch->AddRotatedSprite(game.dirDraw->GetSurface(clip->GetSurface()), {.scale = scale});
  } else if (clip) {
    Watch(game);
  }
  if ((hasPicture || IsOver()) && !std::exchange(fadeStarted_, true)) game.screenFade->FadeIn(1);
}
