// Short sounds: one buffer for each, filled once and played from its start. Without a sound output no buffer can be
// made.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/Ids.h"

namespace platform {
class SoundEffect;
}

// In hundredths of a decibel, 0 for full volume.
int VolumeToAttenuation(u32 percent);

class SoundDevice {
 public:
  bool IsOpen() const;

  // Reads a wave file into a buffer of its own. A handle, 0 on failure.
  int LoadBuffer(const std::string& path);
  bool PlayBuffer(int handle, u32 percent);  // from the beginning
  void StopBuffer(int handle);

 private:
  platform::SoundEffect* Find(int handle) const;

  std::vector<std::shared_ptr<platform::SoundEffect>> buffers;
};
