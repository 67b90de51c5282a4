#include "platform/SoundDecoder.h"

#include <SDL.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>
#include <vector>

namespace platform {
namespace {

class VorbisDecoder : public SoundDecoder {
 public:
  explicit VorbisDecoder(std::string bytes) : bytes_(std::move(bytes)) {
    const ov_callbacks callbacks{Load, Move, nullptr, Tell};
    if (ov_open_callbacks(this, &file_, nullptr, 0, callbacks) != 0) return;
    const vorbis_info* info = ov_info(&file_, -1);
    channels = info->channels;
    sampleRate = int(info->rate);
    length = std::max<ogg_int64_t>(0, ov_pcm_total(&file_, -1));
  }
  ~VorbisDecoder() override {
    if (channels) ov_clear(&file_);
  }

  int Read(float* target, int frameCount) override {
    float** samples = nullptr;
    int section = 0;
    long count = OV_HOLE;
    while (count == OV_HOLE) count = ov_read_float(&file_, &samples, frameCount, &section);
    // A chained file may go on in another form, which the mixer isn't prepared for.
    if (count <= 0 || ov_info(&file_, section)->channels != channels) return 0;
    for (long i = 0; i < count; ++i)
      for (int channel = 0; channel < channels; ++channel) *target++ = samples[channel][i];
    return int(count);
  }

  void Seek(std::int64_t frame) override { ov_pcm_seek(&file_, frame); }

 private:
  static std::size_t Load(void* target, std::size_t size, std::size_t count, void* self) {
    auto& decoder = *static_cast<VorbisDecoder*>(self);
    const std::size_t length = std::min(size * count, decoder.bytes_.size() - decoder.at_);
    std::memcpy(target, decoder.bytes_.data() + decoder.at_, length);
    decoder.at_ += length;
    return size ? length / size : 0;
  }
  static int Move(void* self, ogg_int64_t offset, int from) {
    auto& decoder = *static_cast<VorbisDecoder*>(self);
    const auto size = ogg_int64_t(decoder.bytes_.size());
    const ogg_int64_t place = offset + (from == SEEK_CUR ? ogg_int64_t(decoder.at_) : from == SEEK_END ? size : 0);
    if (place < 0 || place > size) return -1;
    decoder.at_ = std::size_t(place);
    return 0;
  }
  static long Tell(void* self) { return long(static_cast<VorbisDecoder*>(self)->at_); }

  const std::string bytes_;
  std::size_t at_ = 0;
  OggVorbis_File file_;
};

class WaveDecoder : public SoundDecoder {
 public:
  explicit WaveDecoder(const std::string& bytes) {
    SDL_AudioSpec spec;
    Uint8* data = nullptr;
    Uint32 size = 0;
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1, &spec, &data, &size)) return;
    SDL_AudioCVT conversion;
    SDL_BuildAudioCVT(&conversion, spec.format, spec.channels, spec.freq, AUDIO_F32SYS, spec.channels, spec.freq);
    conversion.len = int(size);
    std::vector<Uint8> buffer(std::size_t(size) * std::size_t(std::max(1, conversion.len_mult)));
    std::copy_n(data, size, buffer.data());
    SDL_FreeWAV(data);
    conversion.buf = buffer.data();
    conversion.len_cvt = conversion.len;
    if (conversion.needed && SDL_ConvertAudio(&conversion) != 0) return;
    samples_.resize(std::size_t(conversion.len_cvt) / sizeof(float));
    std::memcpy(samples_.data(), buffer.data(), samples_.size() * sizeof(float));
    channels = spec.channels;
    sampleRate = spec.freq;
    length = std::int64_t(samples_.size()) / channels;
  }

  int Read(float* target, int frameCount) override {
    const std::int64_t count = std::min<std::int64_t>(frameCount, length - at_);
    std::copy_n(samples_.data() + at_ * channels, count * channels, target);
    at_ += count;
    return int(count);
  }
  void Seek(std::int64_t frame) override { at_ = frame; }

 private:
  std::vector<float> samples_;
  std::int64_t at_ = 0;
};

}  // namespace

std::unique_ptr<SoundDecoder> SoundDecoder::Create(std::string bytes) {
  std::unique_ptr<SoundDecoder> decoder;
  if (bytes.starts_with("OggS"))
    decoder = std::make_unique<VorbisDecoder>(std::move(bytes));
  else if (bytes.starts_with("RIFF"))
    decoder = std::make_unique<WaveDecoder>(bytes);
  return decoder && decoder->channels > 0 ? std::move(decoder) : nullptr;
}

}  // namespace platform
