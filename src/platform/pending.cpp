// Declared, not built yet.
#include "platform/AchievementStore.h"
#include "platform/Sound.h"
#include "platform/VideoDecoder.h"

namespace platform {

// Sound
struct SoundEffect::Voice {};
struct SoundStream::Voice {};
bool OpenSound() {
  return false;
}
void CloseSound() {}
bool HasSound() {
  return false;
}
bool ReadWave(std::string_view, PcmFormat&, std::string&) {
  return false;
}
float GainFromAttenuation(int) {
  return 1;
}
SoundEffect::SoundEffect(std::shared_ptr<Voice> voice) : voice_(std::move(voice)) {}
SoundEffect::~SoundEffect() = default;
std::shared_ptr<SoundEffect> SoundEffect::Create(const PcmFormat&, std::string_view) {
  return nullptr;
}
void SoundEffect::Play(float) {}
void SoundEffect::Stop() {}
bool SoundEffect::IsPlaying() const {
  return false;
}
SoundStream::SoundStream(std::shared_ptr<Voice> voice) : voice_(std::move(voice)) {}
SoundStream::~SoundStream() = default;
std::shared_ptr<SoundStream> SoundStream::Open(std::string_view) {
  return nullptr;
}
void SoundStream::Play() {}
void SoundStream::Stop() {}
bool SoundStream::IsPlaying() const {
  return false;
}
bool SoundStream::TakeEnded() {
  return false;
}
void SoundStream::SetRepeat(bool) {}
bool SoundStream::GetRepeat() const {
  return false;
}
void SoundStream::SetVolume(float) {}
float SoundStream::GetVolume() const {
  return 0;
}
int SoundStream::GetSampleRate() const {
  return 44100;
}
std::int64_t SoundStream::GetLength() const {
  return 0;
}
std::int64_t SoundStream::GetPosition() const {
  return 0;
}
void SoundStream::SetPosition(std::int64_t) {}

// VideoDecoder
struct VideoDecoder::Impl {};
VideoDecoder::VideoDecoder(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
VideoDecoder::~VideoDecoder() = default;
std::shared_ptr<VideoDecoder> VideoDecoder::Open(std::string_view) {
  return nullptr;
}
int VideoDecoder::GetWidth() const {
  return 0;
}
int VideoDecoder::GetHeight() const {
  return 0;
}
float VideoDecoder::GetDuration() const {
  return 0;
}
float VideoDecoder::GetPosition() const {
  return 0;
}
void VideoDecoder::Play() {}
void VideoDecoder::Pause() {}
void VideoDecoder::Stop() {}
void VideoDecoder::Seek(float) {}
void VideoDecoder::SetRestart(bool) {}
bool VideoDecoder::GetRestart() const {
  return false;
}
bool VideoDecoder::IsPaused() const {
  return true;
}
bool VideoDecoder::IsDone() const {
  return true;
}
void VideoDecoder::Update(float) {}
const VideoFrame* VideoDecoder::GetNextFrame() {
  return nullptr;
}
void VideoDecoder::PopFrame() {}

// AchievementStore
struct AchievementStore::Impl {};
AchievementStore::AchievementStore(std::string) {}
AchievementStore::~AchievementStore() = default;
void AchievementStore::SetEvents(AchievementEvents) {}
void AchievementStore::RunCallbacks() {}
bool AchievementStore::RequestStats() {
  return false;
}
bool AchievementStore::RequestGlobalStats() {
  return false;
}
std::int64_t AchievementStore::GetStat(std::string_view) const {
  return 0;
}
void AchievementStore::SetStat(std::string_view, std::int64_t) {}
bool AchievementStore::IsAchieved(std::string_view) const {
  return false;
}
void AchievementStore::SetAchieved(std::string_view) {}
void AchievementStore::ShowProgress(std::string_view, std::int64_t, std::int64_t) {}
bool AchievementStore::Store() {
  return false;
}

}  // namespace platform
