// A long sound that is decoded while it plays: music and the sound of films. One file has one live sample, which its
// holders share. A file that cannot be opened gives a silent sample.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace platform {
class SoundStream;
}

class AudioSample {
 public:
  static std::shared_ptr<AudioSample> Open(const std::string& path);

  static void ReleaseAll();  // forgets all samples; their holders keep them

  ~AudioSample();
  AudioSample(const AudioSample&) = delete;
  AudioSample& operator=(const AudioSample&) = delete;

  // Null for a silent sample.
  const std::shared_ptr<platform::SoundStream>& GetStream() const { return stream; }

  bool IsPlaying() const;
  void Play(bool loop);       // from where it stands
  void Stop();                // keeps the position
  float GetLength() const;    // seconds
  float GetPosition() const;  // seconds
  void SetPosition(float seconds);
  float GetVolume() const;  // percent
  void SetVolume(float percent);

 private:
  explicit AudioSample(const std::string& path);
  float ToSeconds(std::int64_t frames) const;

  std::string name;
  std::shared_ptr<platform::SoundStream> stream;
};
