#pragma once

#include <memory>
#include <mutex>
#include <vector>

namespace platform {

// Something that the mixer asks for sound. All calls come with the mixer's lock held, from the thread of the sound
// output.
class MixerVoice {
 public:
  virtual ~MixerVoice() = default;

  // Adds its next frames to those in `target`: two channels, left first, at the mixer's rate.
  virtual void Mix(float* target, int frameCount) = 0;
};

// Adds up what all voices play. It knows nothing of the output, which asks it for more whenever it runs short.
class Mixer {
 public:
  static Mixer& Get();

  void Start(int sampleRate);  // 0 ends it
  int GetSampleRate() const { return sampleRate_; }
  void Mix(float* target, int frameCount);
  // While it is held it gives silence, and all voices keep their place.
  void Hold(bool hold);
  bool IsHeld() const { return isHeld_; }

  void Add(std::shared_ptr<MixerVoice> voice);
  void Remove(const std::shared_ptr<MixerVoice>& voice);  // it isn't asked any more once this returns
  // A voice that jumps by so much says so: instead of a click, one hears the difference sink to nothing.
  void Smooth(float left, float right);

  // Voices hold this while they change what Mix reads.
  std::recursive_mutex lock;

 private:
  std::vector<std::shared_ptr<MixerVoice>> voices_;
  int sampleRate_ = 0;
  bool isHeld_ = false, wasHeld_ = false;  // now, and when it last mixed
  float differences_[2] = {};
  float last_[2] = {};  // the last frame, before it was bent
};

}  // namespace platform
