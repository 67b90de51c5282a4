#include "platform/Mixer.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace platform {
namespace {

// Loud sounds add up to more than the output can play, and crackle if they are cut off there. So the loudest part is
// bent, and only comes near the limit.
float Soften(float sample) {
  constexpr float straight = 0.8f, room = 1 - straight;
  const float beyond = std::abs(sample) - straight;
  return beyond <= 0 ? sample : std::copysign(straight + room * beyond / (beyond + room), sample);
}

}  // namespace

Mixer& Mixer::Get() {
  static Mixer mixer;
  return mixer;
}

void Mixer::Start(int sampleRate) {
  const std::lock_guard guard(lock);
  sampleRate_ = sampleRate;
  std::ranges::fill(differences_, 0.0f);
  std::ranges::fill(last_, 0.0f);
}

void Mixer::Mix(float* target, int frameCount) {
  const std::lock_guard guard(lock);
  std::fill_n(target, frameCount * 2, 0.0f);
  if (!isHeld_) {
    for (const auto& voice : voices_) voice->Mix(target, frameCount);
  }
  // All voices break off at once, and go on at once.
  if (frameCount > 0 && std::exchange(wasHeld_, isHeld_) != isHeld_) {
    for (const int side : {0, 1}) differences_[side] = last_[side] - target[side];
  }
  for (int i = 0; i < frameCount * 2; ++i) {
    float& difference = differences_[i % 2];
    difference = std::abs(difference) < 1e-5f ? 0 : difference * 0.995f;  // half of it is left after 3 milliseconds
    target[i] = Soften(last_[i % 2] = target[i] + difference);
  }
}

void Mixer::Smooth(float left, float right) {
  const std::lock_guard guard(lock);
  if (isHeld_) return;  // nobody hears it jump
  differences_[0] += left;
  differences_[1] += right;
}

void Mixer::Hold(bool hold) {
  const std::lock_guard guard(lock);
  isHeld_ = hold;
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
