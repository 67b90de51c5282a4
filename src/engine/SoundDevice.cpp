#include "engine/SoundDevice.h"

#include <cmath>

#include "app/CAsh.h"
#include "platform/Sound.h"

int VolumeToAttenuation(u32 percent) {
  constexpr struct {
    u32 below;
    double factor;
  } bands[] = {{5, -5000}, {10, -1250}, {25, -1000}, {50, -750}, {75, -500}, {91, -250}};
  for (const auto& band : bands) {
    if (percent < band.below) return int(std::log10(100.0 - percent) * band.factor);
  }
  return 0;
}

bool SoundDevice::IsOpen() const {
  return platform::HasSound();
}

int SoundDevice::LoadBuffer(const std::string& path) {
  platform::PcmFormat format;
  std::string samples;
  if (!platform::ReadWaveFile(path, format, samples)) return 0;
  std::shared_ptr<platform::SoundEffect> buffer = platform::SoundEffect::Create(format, samples);
  if (!buffer) return 0;
  buffers.push_back(std::move(buffer));
  return int(buffers.size());
}

platform::SoundEffect* SoundDevice::Find(int handle) const {
  size_t index = size_t(handle) - 1;
  return index < buffers.size() ? buffers[index].get() : nullptr;
}

bool SoundDevice::PlayBuffer(int handle, u32 percent) {
  platform::SoundEffect* buffer = Find(handle);
  if (buffer) buffer->Play(platform::GainFromAttenuation(VolumeToAttenuation(percent)));
  return buffer != nullptr;
}

void SoundDevice::StopBuffer(int handle) {
  if (platform::SoundEffect* buffer = Find(handle)) buffer->Stop();
}

bool CAsh::InitSound() {
  return platform::OpenSound();
}
