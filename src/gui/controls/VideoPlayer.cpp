#include "gui/controls/VideoPlayer.h"

#include "engine/VideoManager.h"
#include "gui/GuiContext.h"

VideoPlayer::VideoPlayer() : ImageButton({}, {}, {}, -1) {}
VideoPlayer::~VideoPlayer() {
  ClearVideo();
}

void VideoPlayer::SetVideo(const std::string& path) {
  ClearVideo();
  const auto videos = guiContext.videos.lock();
  const std::shared_ptr<VideoClip> clip = videos && !path.empty() ? videos->CreateClip(path) : nullptr;
  if (!clip) return;
  clip_ = clip;
  path_ = path;
  clip->AddListener(ListenerKey(), [this](VideoClip*) {
    clip_.reset();
    SetTexture(-1);
  });
  clip->Play(true);
}

void VideoPlayer::ClearVideo() {
  const std::shared_ptr<VideoClip> clip = clip_.lock();
  clip_.reset();
  SetTexture(-1);
  if (!clip) return;
  clip->RemoveListener(ListenerKey());
  if (const auto videos = guiContext.videos.lock()) videos->DestroyClip(path_);
}

void VideoPlayer::UpdateOwn(float) {
  const auto clip = clip_.lock();
  if (!clip || clip->GetSurface() == 0) return;
  SetTexture(int(clip->GetSurface()));
  SetAllRects({0, 0, clip->GetWidth(), clip->GetHeight()});
}
