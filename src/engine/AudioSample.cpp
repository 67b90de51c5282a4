#include "engine/AudioSample.h"

#include <map>

#include "platform/Sound.h"

namespace {

// The live samples by path. A sample takes itself out when it ends its life.
std::map<std::string, std::weak_ptr<AudioSample>>& Registry() {
  static std::map<std::string, std::weak_ptr<AudioSample>> samples;
  return samples;
}

}  // namespace

std::shared_ptr<AudioSample> AudioSample::Open(const std::string& path) {
  std::weak_ptr<AudioSample>& entry = Registry()[path];
  std::shared_ptr<AudioSample> sample = entry.lock();
  if (!sample) {
    sample.reset(new AudioSample(path));
    entry = sample;
  }
  return sample;
}

AudioSample::AudioSample(const std::string& path) : name(path), stream(platform::SoundStream::Open(path)) {}

AudioSample::~AudioSample() {
  auto entry = Registry().find(name);
  if (entry != Registry().end() && entry->second.expired()) Registry().erase(entry);
}

bool AudioSample::IsPlaying() const {
  return stream && stream->IsPlaying();
}

float AudioSample::ToSeconds(std::int64_t frames) const {
  return float(double(frames) / stream->GetSampleRate());
}

float AudioSample::GetLength() const {
  return stream ? ToSeconds(stream->GetLength()) : 0;
}

float AudioSample::GetPosition() const {
  return stream ? ToSeconds(stream->GetPosition()) : 0;
}

void AudioSample::SetPosition(float seconds) {
  if (stream) stream->SetPosition(std::int64_t(double(seconds) * stream->GetSampleRate()));
}

float AudioSample::GetVolume() const {
  return stream ? stream->GetVolume() * 100 : 0;
}

void AudioSample::SetVolume(float percent) {
  if (stream) stream->SetVolume(percent / 100);
}

void AudioSample::Play(bool loop) {
  if (!stream) return;
  stream->SetRepeat(loop);
  stream->Play();
}

void AudioSample::Stop() {
  if (stream) stream->Stop();
}

void AudioSample::ReleaseAll() {
  Registry().clear();
}
