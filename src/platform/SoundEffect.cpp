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
  // The samples once through. What is broken off fades out, beside that which follows it.
  struct Playing {
    double at = 0, speed = 1;  // in frames
    float gain = 1, loss = 0;  // what the gain loses with each frame
  };

  explicit Voice(std::vector<std::int16_t> given) : samples(std::move(given)), length(double(samples.size() / 2)) {
    samples.resize(samples.size() + 2);  // between the last frame and silence
  }

  void Mix(float* target, int frameCount) override {
    sinceStart += frameCount;
    for (Playing& one : playing) {
      for (int i = 0; i < frameCount && !IsOver(one); ++i, one.at += one.speed, one.gain -= one.loss) {
        const std::int16_t* frame = &samples[std::size_t(one.at) * 2];
        const float next = float(one.at - std::floor(one.at)), factor = one.gain / 32768;
        for (int side : {0, 1}) target[i * 2 + side] += (frame[side] * (1 - next) + frame[side + 2] * next) * factor;
      }
    }
    std::erase_if(playing, [this](const Playing& one) { return IsOver(one); });
  }
  bool IsOver(const Playing& one) const { return one.at >= length || one.gain <= 0; }

  void Start(float gain) {
    // Heard again soon, the same recording sounds like a machine: each time it is a little higher or lower, and softer.
    static constexpr std::pair<double, float> variations[] = {
        {1, 1.0f}, {0.98, 0.95f}, {1.02, 0.9f}, {0.99, 0.85f}, {1.03, 0.92f}};
    variation = sinceStart < length * 2 ? (variation + 1) % std::size(variations) : 0;
    sinceStart = 0;
    const auto [speed, strength] = variations[variation];
    playing.push_back({0, speed, gain * strength});
  }
  void BreakOff() {
    std::erase_if(playing, [](const Playing& one) { return one.at == 0; });
    for (Playing& one : playing) {
      if (one.loss == 0) one.loss = one.gain / float(Mixer::Get().GetSampleRate()) * 5;  // a fifth of a second
    }
  }

  std::vector<std::int16_t> samples;
  const double length;
  std::vector<Playing> playing;
  double sinceStart = 1e9;
  std::size_t variation = 0;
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
  voice_->Start(gain);
}

void SoundEffect::Stop() {
  const std::lock_guard guard(Mixer::Get().lock);
  voice_->BreakOff();
}

bool SoundEffect::IsPlaying() const {
  const std::lock_guard guard(Mixer::Get().lock);
  return std::ranges::any_of(voice_->playing, [](const Voice::Playing& one) { return one.loss == 0; });
}

}  // namespace platform
