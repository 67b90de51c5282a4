#include <SDL.h>

#include <algorithm>
#include <array>
#include <utility>

#include "platform/Mixer.h"
#include "platform/Paths.h"
#include "platform/Sound.h"
#include "platform/SoundDecoder.h"

namespace platform {

struct SoundStream::Voice : MixerVoice {
  explicit Voice(std::unique_ptr<SoundDecoder> source)
      : decoder(std::move(source)),
        converter(SDL_NewAudioStream(AUDIO_F32SYS, Uint8(decoder->channels), decoder->sampleRate, AUDIO_F32SYS, 2,
                                     Mixer::Get().GetSampleRate())) {}
  ~Voice() override { SDL_FreeAudioStream(converter); }

  void Mix(float* target, int frameCount) override;
  bool Refill();
  void Seek(std::int64_t frame);
  std::int64_t GetPosition() const;
  void Drop(float volume) const { Mixer::Get().Smooth(last[0] * volume, last[1] * volume); }

  std::unique_ptr<SoundDecoder> decoder;
  SDL_AudioStream* converter;         // to the mixer's rate
  std::int64_t decodedUpTo = 0;       // the frame that the decoder reads next
  std::int64_t begin = 0, heard = 0;  // where it last began, and what has been heard since, at the mixer's rate
  bool isPlaying = false, repeats = false, isDrained = false, hasEnded = false;
  float volume = 1;
  float last[2] = {};    // the frame that was heard last, at full volume
  bool hasLeapt = true;  // what comes next doesn't follow from it
};

// Decodes the next piece. False at the end of a stream that doesn't repeat.
bool SoundStream::Voice::Refill() {
  std::array<float, 8192> samples;
  int count = decoder->Read(samples.data(), int(samples.size()) / decoder->channels);
  if (count == 0 && repeats && decodedUpTo > 0) {
    decoder->Seek(0);
    decodedUpTo = 0;
    begin -= decoder->length;
    count = decoder->Read(samples.data(), int(samples.size()) / decoder->channels);
  }
  if (count == 0) return false;
  decodedUpTo += count;
  SDL_AudioStreamPut(converter, samples.data(), count * decoder->channels * int(sizeof(float)));
  return true;
}

void SoundStream::Voice::Mix(float* target, int frameCount) {
  if (!isPlaying) return;
  const int wanted = frameCount * 2 * int(sizeof(float));
  while (!isDrained && SDL_AudioStreamAvailable(converter) < wanted) {
    if (Refill()) continue;
    isDrained = true;
    SDL_AudioStreamFlush(converter);
  }
  std::array<float, 2048> piece;
  while (frameCount > 0) {
    const int frames = std::min(frameCount, int(piece.size()) / 2);
    const int got = SDL_AudioStreamGet(converter, piece.data(), frames * 2 * int(sizeof(float)));
    const int samples = got / int(sizeof(float));
    if (samples <= 0) break;
    if (std::exchange(hasLeapt, false))
      Mixer::Get().Smooth((last[0] - piece[0]) * volume, (last[1] - piece[1]) * volume);
    for (int i = 0; i < samples; ++i) target[i] += (last[i % 2] = piece[std::size_t(i)]) * volume;
    target += samples;
    heard += samples / 2;
    frameCount -= samples / 2;
  }
  if (isDrained && SDL_AudioStreamAvailable(converter) == 0) {
    isPlaying = false;
    hasEnded = true;
    begin = decoder->length;
    heard = 0;
  }
}

void SoundStream::Voice::Seek(std::int64_t frame) {
  begin = decodedUpTo = std::clamp<std::int64_t>(frame, 0, decoder->length);
  heard = 0;
  decoder->Seek(decodedUpTo);
  SDL_AudioStreamClear(converter);
  isDrained = false;
  hasLeapt = true;
}

std::int64_t SoundStream::Voice::GetPosition() const {
  // Counted by what came out, because the converter holds some of what went in. Below 0, the end is still heard before
  // it begins again.
  const std::int64_t position = begin + heard * decoder->sampleRate / std::max(1, Mixer::Get().GetSampleRate());
  return position < 0 ? position % decoder->length + decoder->length : std::min(position, decoder->length);
}

SoundStream::SoundStream(std::shared_ptr<Voice> voice) : voice_(std::move(voice)) {
  Mixer::Get().Add(voice_);
}
SoundStream::~SoundStream() {
  Mixer::Get().Remove(voice_);
}

std::shared_ptr<SoundStream> SoundStream::Open(std::string_view path) {
  std::string bytes;
  if (!HasSound() || !ReadWholeFile(path, bytes)) return nullptr;
  auto decoder = SoundDecoder::Create(std::move(bytes));
  if (!decoder) return nullptr;
  auto voice = std::make_shared<Voice>(std::move(decoder));
  return voice->converter ? std::make_shared<SoundStream>(std::move(voice)) : nullptr;
}

void SoundStream::Play() {
  const std::lock_guard guard(Mixer::Get().lock);
  if (voice_->isPlaying) return;
  if (voice_->isDrained && SDL_AudioStreamAvailable(voice_->converter) == 0) voice_->Seek(0);
  voice_->isPlaying = true;
  voice_->hasEnded = false;
  std::ranges::fill(voice_->last, 0.0f);
  voice_->hasLeapt = true;
}

void SoundStream::Stop() {
  const std::lock_guard guard(Mixer::Get().lock);
  if (voice_->isPlaying) voice_->Drop(voice_->volume);
  voice_->isPlaying = false;
}

bool SoundStream::IsPlaying() const {
  const std::lock_guard guard(Mixer::Get().lock);
  return voice_->isPlaying;
}

bool SoundStream::TakeEnded() {
  const std::lock_guard guard(Mixer::Get().lock);
  return std::exchange(voice_->hasEnded, false);
}

void SoundStream::SetRepeat(bool repeat) {
  const std::lock_guard guard(Mixer::Get().lock);
  voice_->repeats = repeat;
}

void SoundStream::SetVolume(float volume) {
  const std::lock_guard guard(Mixer::Get().lock);
  const float before = std::exchange(voice_->volume, std::clamp(volume, 0.0f, 1.0f));
  if (voice_->isPlaying) voice_->Drop(before - voice_->volume);
}

float SoundStream::GetVolume() const {
  const std::lock_guard guard(Mixer::Get().lock);
  return voice_->volume;
}

int SoundStream::GetSampleRate() const {
  return voice_->decoder->sampleRate;
}
std::int64_t SoundStream::GetLength() const {
  return voice_->decoder->length;
}

std::int64_t SoundStream::GetPosition() const {
  const std::lock_guard guard(Mixer::Get().lock);
  return voice_->GetPosition();
}

void SoundStream::SetPosition(std::int64_t frame) {
  const std::lock_guard guard(Mixer::Get().lock);
  voice_->Seek(frame);
}

}  // namespace platform
