#include "platform/Mixer.h"

#include <algorithm>

namespace platform {

Mixer& Mixer::Get() {
  static Mixer mixer;
  return mixer;
}

void Mixer::Start(int sampleRate) {
  const std::lock_guard guard(lock);
  sampleRate_ = sampleRate;
}

void Mixer::Mix(float* target, int frameCount) {
  const std::lock_guard guard(lock);
  std::fill_n(target, frameCount * 2, 0.0f);
  for (const auto& voice : voices_) voice->Mix(target, frameCount);
  for (int i = 0; i < frameCount * 2; ++i) target[i] = std::clamp(target[i], -1.0f, 1.0f);
}

void Mixer::Add(std::shared_ptr<MixerVoice> voice) {
  const std::lock_guard guard(lock);
  voices_.push_back(std::move(voice));
}

void Mixer::Remove(const std::shared_ptr<MixerVoice>& voice) {
  const std::lock_guard guard(lock);
  std::erase(voices_, voice);
}

}  // namespace platform
