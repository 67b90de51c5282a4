#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>

#include "platform/Mixer.h"
#include "platform/Paths.h"
#include "platform/Sound.h"

namespace platform {
namespace {

// 0 for a format that can't be played.
SDL_AudioFormat ToSystemFormat(const PcmFormat& format) {
  if (format.channels < 1 || format.channels > 8 || format.sampleRate < 1000 || format.sampleRate > 400000) return 0;
  if (format.isFloat) return format.bitsPerSample == 32 ? AUDIO_F32LSB : 0;
  return format.bitsPerSample == 8    ? AUDIO_U8
         : format.bitsPerSample == 16 ? AUDIO_S16LSB
         : format.bitsPerSample == 32 ? AUDIO_S32LSB
                                      : 0;
}

// The samples in the mixer's form, 16 bits each to save memory. Empty when that fails.
std::vector<std::int16_t> Convert(const PcmFormat& format, std::string_view samples) {
  const SDL_AudioFormat source = ToSystemFormat(format);
  SDL_AudioStream* stream = source ? SDL_NewAudioStream(source, Uint8(format.channels), format.sampleRate, AUDIO_S16SYS,
                                                        2, Mixer::Get().GetSampleRate())
                                   : nullptr;
  std::vector<std::int16_t> result;
  if (!stream) return result;
  const std::size_t frameSize = std::size_t(format.channels * format.bitsPerSample / 8);
  const int size = int(samples.size() / frameSize * frameSize);
  if (SDL_AudioStreamPut(stream, samples.data(), size) == 0 && SDL_AudioStreamFlush(stream) == 0) {
    result.resize(std::size_t(SDL_AudioStreamAvailable(stream)) / 2);
    SDL_AudioStreamGet(stream, result.data(), int(result.size() * 2));
  }
  SDL_FreeAudioStream(stream);
  return result;
}

}  // namespace

bool ReadWaveFile(std::string_view path, PcmFormat& format, std::string& samples) {
  samples.clear();
  std::string bytes;
  if (!ReadWholeFile(path, bytes)) return false;
  SDL_AudioSpec spec;
  Uint8* data = nullptr;
  Uint32 size = 0;
  if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1, &spec, &data, &size)) return false;
  format = {spec.channels, spec.freq, SDL_AUDIO_BITSIZE(spec.format), SDL_AUDIO_ISFLOAT(spec.format) != 0};
  samples.assign(reinterpret_cast<const char*>(data), size);
  SDL_FreeWAV(data);
  return true;
}

float GainFromAttenuation(int hundredths) {
  return hundredths <= -10000 ? 0 : std::min(1.0f, std::pow(10.0f, float(hundredths) / 2000));
}

struct SoundEffect::Voice : MixerVoice {
  explicit Voice(std::vector<std::int16_t> samples) : samples(std::move(samples)), at(this->samples.size()) {}

  void Mix(float* target, int frameCount) override {
    const std::size_t room = std::size_t(frameCount) * 2, count = std::min(room, samples.size() - at);
    for (std::size_t i = 0; i < count; ++i) target[i] += float(samples[at + i]) / 32768 * gain;
    at += count;
    for (std::size_t i = 0; i < room && fading > 0 && fadeAt < samples.size(); ++i, --fading)
      target[i] += float(samples[fadeAt++]) / 32768 * fadeGain * float(fading) / fadeLength;
  }
  // What is broken off ends in a short fade, or it would click.
  void BreakOff() {
    fadeAt = at;
    fadeGain = gain;
    fading = fadeLength;
  }

  static constexpr int fadeLength = 2 * 441;  // 10 ms
  const std::vector<std::int16_t> samples;
  std::size_t at;  // the end while it doesn't play
  float gain = 1;
  std::size_t fadeAt = 0;
  float fadeGain = 0;
  int fading = 0;
};

SoundEffect::SoundEffect(std::shared_ptr<Voice> voice) : voice_(std::move(voice)) {
  Mixer::Get().Add(voice_);
}
SoundEffect::~SoundEffect() {
  Mixer::Get().Remove(voice_);
}

std::shared_ptr<SoundEffect> SoundEffect::Create(const PcmFormat& format, std::string_view samples) {
  if (!HasSound()) return nullptr;
  std::vector<std::int16_t> converted = Convert(format, samples);
  return converted.empty() ? nullptr : std::make_shared<SoundEffect>(std::make_shared<Voice>(std::move(converted)));
}

void SoundEffect::Play(float gain) {
  const std::lock_guard guard(Mixer::Get().lock);
  // Or all that has happened meanwhile would be heard at once.
  if (Mixer::Get().IsHeld()) return;
  voice_->BreakOff();
  voice_->at = 0;
  voice_->gain = gain;
}

void SoundEffect::Stop() {
  const std::lock_guard guard(Mixer::Get().lock);
  voice_->BreakOff();
  voice_->at = voice_->samples.size();
}

bool SoundEffect::IsPlaying() const {
  const std::lock_guard guard(Mixer::Get().lock);
  return voice_->at < voice_->samples.size();
}

}  // namespace platform
