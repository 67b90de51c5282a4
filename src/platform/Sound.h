#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

// Sound: short effects from memory and streamed files, mixed together.
namespace platform {

// --- SoundOutput.cpp

// Opens the default output. False when there is none; effects and streams are then empty. Opening it again is fine.
bool OpenSound();
void CloseSound();
bool HasSound();
// While the sound is held nothing is heard: streams wait at their place, and effects that are played are left out.
void HoldSound(bool hold);

// --- SoundEffect.cpp

struct PcmFormat {
  int channels = 2;
  int sampleRate = 44100;
  int bitsPerSample = 16;  // 8 (unsigned), 16 or 32
  bool isFloat = false;    // 32 bits only

  friend bool operator==(const PcmFormat&, const PcmFormat&) = default;
};

// Reads a RIFF/WAVE file whole. False when it is missing, damaged or has another form than PcmFormat can tell. A file
// that ends early gives the samples that are there.
bool ReadWaveFile(std::string_view path, PcmFormat& format, std::string& samples);

// The factor for an attenuation in hundredths of a decibel: 0 gives 1, -10000 silence.
float GainFromAttenuation(int hundredths);

// A short sound, held decoded. Played again or stopped, it fades out within a fifth of a second.
class SoundEffect {
 public:
  // Empty without sound output, without samples, or when the format can't be played.
  static std::shared_ptr<SoundEffect> Create(const PcmFormat& format, std::string_view samples);
  ~SoundEffect();
  SoundEffect(const SoundEffect&) = delete;
  SoundEffect& operator=(const SoundEffect&) = delete;

  void Play(float gain);  // from the beginning, also when it is playing
  void Stop();
  bool IsPlaying() const;

  struct Voice;
  explicit SoundEffect(std::shared_ptr<Voice> voice);

 private:
  std::shared_ptr<Voice> voice_;
};

// --- SoundStream.cpp

// A long sound that is decoded while it plays: music, the sound of films. Positions and lengths are sample frames.
class SoundStream {
 public:
  // Ogg Vorbis (also the sound inside a film) or WAVE. Empty without sound output or when the file can't be read.
  static std::shared_ptr<SoundStream> Open(std::string_view path);
  ~SoundStream();
  SoundStream(const SoundStream&) = delete;
  SoundStream& operator=(const SoundStream&) = delete;

  void Play();  // from where it stands; after its end from the beginning
  void Stop();  // keeps the position
  bool IsPlaying() const;
  // True once after the stream has played to its end by itself; a repeating stream has none.
  bool TakeEnded();

  void SetRepeat(bool repeat);
  void SetVolume(float volume);  // 0 to 1
  float GetVolume() const;

  int GetSampleRate() const;
  std::int64_t GetLength() const;
  std::int64_t GetPosition() const;  // of what is heard now
  void SetPosition(std::int64_t frame);

  struct Voice;
  explicit SoundStream(std::shared_ptr<Voice> voice);

 private:
  std::shared_ptr<Voice> voice_;
};

}  // namespace platform
