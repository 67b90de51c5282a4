#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace platform {

// Reads a sound file piece by piece: samples as floats, all channels of a frame together.
class SoundDecoder {
 public:
  // Null when the bytes are neither Ogg Vorbis nor WAVE.
  static std::unique_ptr<SoundDecoder> Create(std::string bytes);
  virtual ~SoundDecoder() = default;

  // At most this many frames; 0 at the end.
  virtual int Read(float* target, int frameCount) = 0;
  virtual void Seek(std::int64_t frame) = 0;

  int channels = 0, sampleRate = 0;
  std::int64_t length = 0;
};

}  // namespace platform
