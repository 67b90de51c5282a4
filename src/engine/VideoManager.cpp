#include "engine/VideoManager.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/AudioSample.h"
#include "engine/DirDraw.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "platform/Texture.h"
#include "platform/VideoDecoder.h"

VideoClip::VideoClip(const std::string& path) : decoder(platform::VideoDecoder::Open(path)), name(path) {
  if (!decoder) WriteLog(logs::misc, FormatString("Video clip '%1%' was not created successfully", path), true);
  std::string soundPath = SetFileExtension(path, "ogg");
  if (FileExists(soundPath)) sound = AudioSample::Open(soundPath);
}

VideoClip::~VideoClip() {
  End();
  for (const auto& [key, listener] : listeners) listener(this);
  if (surface != 0 && pAsh && pAsh->dirDraw) pAsh->dirDraw->ReleaseSurface(surface, true);
}

void VideoClip::End() {
  decoder = nullptr;
  if (sound) sound->Stop();
}

int VideoClip::GetWidth() const {
  return decoder ? decoder->GetWidth() : 0;
}
int VideoClip::GetHeight() const {
  return decoder ? decoder->GetHeight() : 0;
}
bool VideoClip::IsDone() const {
  return !decoder || decoder->IsDone();
}
bool VideoClip::IsPaused() const {
  return decoder && decoder->IsPaused();
}
bool VideoClip::IsPlayingWithSound() const {
  return sound && sound->IsPlaying();
}
float VideoClip::GetPosition() const {
  return decoder ? decoder->GetPosition() : 0;
}
float VideoClip::GetDuration() const {
  return decoder ? decoder->GetDuration() : 0;
}

float VideoClip::GetProgress() const {
  float duration = GetDuration();
  return duration > 0 ? GetPosition() / duration * 100 : 0;
}

void VideoClip::Play(bool loop) {
  if (!decoder) return;
  decoder->SetRestart(loop);
  decoder->Play();
  if (sound) sound->Play(loop);
}

void VideoClip::Pause() {
  if (decoder) decoder->Pause();
  if (sound) sound->Stop();
}

void VideoClip::Seek(float seconds) {
  if (!decoder) return;
  decoder->Seek(seconds);
  if (sound) sound->SetPosition(seconds);
}

void VideoClip::SeekPercent(float percent) {
  Seek(std::min(percent, 100.0f) / 100 * GetDuration());
}

void VideoClip::SetVolume(float percent) {
  if (sound) sound->SetVolume(percent);
}

void VideoClip::Update(float seconds) {
  if (!decoder) return;
  decoder->Update(seconds);
  if (decoder->IsDone()) {
    if (sound) sound->Stop();
    return;
  }
  SyncAudio();
  UpdateFrame();
}

void VideoClip::SyncAudio() {
  constexpr float allowedDrift = 0.1f;
  float position = decoder->GetPosition();
  if (!sound || std::fabs(position - sound->GetPosition()) <= allowedDrift) return;
  if (!sound->IsPlaying() && !decoder->IsPaused() && position < sound->GetLength()) sound->Play(decoder->GetRestart());
  sound->SetPosition(position);
}

void VideoClip::UpdateFrame() {
  const platform::VideoFrame* frame = decoder->GetNextFrame();
  if (!frame) return;
  CDirDraw& surfaces = *pAsh->dirDraw;
  if (surface == 0) {
    surface = surfaces.AddSurface(platform::Texture::CreateDynamic(decoder->GetWidth(), decoder->GetHeight()), 0);
  }
  if (const TexturePtr& texture = surfaces.GetSurface(surface)) texture->Write(frame->pixels.data());
  decoder->PopFrame();
}

VideoManager::~VideoManager() {
  DestroyAllClips();
}

std::shared_ptr<VideoClip> VideoManager::CreateClip(const std::string& path) {
  if (!FileExists(path)) {
    WriteLog(logs::files, FormatString("Video clip could not be found: %1%", path), true);
    return nullptr;
  }
  DestroyClip(path);
  auto clip = std::make_shared<VideoClip>(path);
  clip->SetVolume(volume);
  clips.push_back(clip);
  return clip;
}

void VideoManager::DestroyClip(const std::string& path) {
  auto found = std::find_if(clips.begin(), clips.end(), [&](const auto& clip) { return clip->GetName() == path; });
  if (found == clips.end()) return;
  // A listener may ask for clips, so the list is in order before the clip goes.
  std::shared_ptr<VideoClip> clip = std::move(*found);
  clips.erase(found);
  clip->End();
}

void VideoManager::DestroyAllClips() {
  std::vector<std::shared_ptr<VideoClip>> ending = std::move(clips);
  clips.clear();
  for (const std::shared_ptr<VideoClip>& clip : ending) clip->End();
}

void VideoManager::Update(float seconds) {
  for (const std::shared_ptr<VideoClip>& clip : std::vector(clips)) clip->Update(seconds);
}

void VideoManager::SetVolume(float percent) {
  volume = percent;
  ApplyVolume();
}

void VideoManager::ApplyVolume() {
  for (const std::shared_ptr<VideoClip>& clip : clips) clip->SetVolume(volume);
}

bool VideoManager::IsAnySoundPlaying() const {
  return std::any_of(clips.begin(), clips.end(), [](const auto& clip) { return clip->IsPlayingWithSound(); });
}

std::shared_ptr<VideoManager> CAsh::GetVideoManager() {
  return videoManager;
}
