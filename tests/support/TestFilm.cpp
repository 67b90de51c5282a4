#include "support/TestFilm.h"

#include <theora/theoraenc.h>
#include <vorbis/vorbisenc.h>

#include <cmath>
#include <cstring>
#include <fstream>
#include <vector>

namespace {

// Collects the packets of one stream as pages.
class Stream {
 public:
  explicit Stream(int serial) { ogg_stream_init(&state_, serial); }
  ~Stream() { ogg_stream_clear(&state_); }
  void Add(ogg_packet& packet) { ogg_stream_packetin(&state_, &packet); }
  void Write(std::ofstream& file, bool flush) {
    ogg_page page;
    while (flush ? ogg_stream_flush(&state_, &page) : ogg_stream_pageout(&state_, &page)) {
      file.write(reinterpret_cast<char*>(page.header), page.header_len);
      file.write(reinterpret_cast<char*>(page.body), page.body_len);
    }
  }

 private:
  ogg_stream_state state_;
};

class SoundWriter {
 public:
  SoundWriter(int sampleRate, float seconds) : stream(1), rate_(sampleRate), count_(int(seconds * float(sampleRate))) {
    vorbis_info_init(&info_);
    vorbis_encode_init_vbr(&info_, 2, sampleRate, 0.4f);
    vorbis_analysis_init(&state_, &info_);
    vorbis_block_init(&state_, &block_);
    vorbis_comment_init(&comment_);
    vorbis_analysis_headerout(&state_, &comment_, &headers[0], &headers[1], &headers[2]);
  }
  ~SoundWriter() {
    vorbis_block_clear(&block_);
    vorbis_dsp_clear(&state_);
    vorbis_comment_clear(&comment_);
    vorbis_info_clear(&info_);
  }
  void WriteAll(std::ofstream& file) {
    for (int done = 0; done <= count_; done += 1024) {
      const int size = std::min(1024, count_ - done);
      float** buffer = size > 0 ? vorbis_analysis_buffer(&state_, size) : nullptr;
      for (int i = 0; i < size; ++i)
        buffer[0][i] = buffer[1][i] =
            std::sin(float(done + i) * 2764.6f / float(rate_)) * float(done + i) / float(count_);
      vorbis_analysis_wrote(&state_, size);
      if (size > 0 && done + size == count_) vorbis_analysis_wrote(&state_, 0);
      while (vorbis_analysis_blockout(&state_, &block_) == 1) {
        vorbis_analysis(&block_, nullptr);
        vorbis_bitrate_addblock(&block_);
        ogg_packet packet;
        while (vorbis_bitrate_flushpacket(&state_, &packet)) stream.Add(packet);
      }
      if (done + size == count_) break;
    }
    stream.Write(file, true);
  }

  Stream stream;
  ogg_packet headers[3];

 private:
  int rate_, count_;
  vorbis_info info_;
  vorbis_comment comment_;
  vorbis_dsp_state state_;
  vorbis_block block_;
};

void EncodeFrame(th_enc_ctx* encoder, int brightness, bool isLast, Stream& stream) {
  std::vector<unsigned char> light(64 * 48, static_cast<unsigned char>(brightness)), blue(32 * 24, 128), red = blue;
  for (std::size_t i = 0; i < red.size(); ++i)
    if (i % 32 >= 24) red[i] = 160;
  th_ycbcr_buffer planes = {{64, 48, 64, light.data()}, {32, 24, 32, blue.data()}, {32, 24, 32, red.data()}};
  th_encode_ycbcr_in(encoder, planes);
  ogg_packet packet;
  while (th_encode_packetout(encoder, isLast, &packet) > 0) stream.Add(packet);
}

}  // namespace

void test_film::WriteSound(const std::string& path, int sampleRate, float seconds) {
  std::ofstream file(path, std::ios::binary);
  SoundWriter sound(sampleRate, seconds);
  for (ogg_packet& header : sound.headers) sound.stream.Add(header);
  sound.stream.Write(file, true);
  sound.WriteAll(file);
}

void test_film::WriteFilm(const std::string& path, int frameRate, int frameCount, bool withSound) {
  std::ofstream file(path, std::ios::binary);
  th_info info;
  th_info_init(&info);
  info.frame_width = 64;
  info.frame_height = 48;
  info.pic_width = 61;
  info.pic_height = 45;
  info.pic_x = info.pic_y = 1;
  info.fps_numerator = ogg_uint32_t(frameRate);
  info.fps_denominator = 1;
  info.quality = 60;
  info.keyframe_granule_shift = 3;
  th_enc_ctx* encoder = th_encode_alloc(&info);
  ogg_uint32_t distance = 8;
  th_encode_ctl(encoder, TH_ENCCTL_SET_KEYFRAME_FREQUENCY_FORCE, &distance, sizeof distance);
  Stream pictures(2);
  SoundWriter sound(44100, float(frameCount) / float(frameRate));

  th_comment comment;
  th_comment_init(&comment);
  ogg_packet packet;
  for (bool isFirst = true; th_encode_flushheader(encoder, &comment, &packet) > 0; isFirst = false) {
    pictures.Add(packet);
    if (!isFirst) continue;
    // The first page of each stream comes before all others.
    pictures.Write(file, true);
    if (withSound) sound.stream.Add(sound.headers[0]), sound.stream.Write(file, true);
  }
  if (withSound) sound.stream.Add(sound.headers[1]), sound.stream.Add(sound.headers[2]), sound.stream.Write(file, true);
  pictures.Write(file, true);
  for (int i = 0; i < frameCount; ++i) {
    EncodeFrame(encoder, 16 + i * 3, i == frameCount - 1, pictures);
    pictures.Write(file, i % 5 == 4 || i == frameCount - 1);
    if (withSound && i == frameCount / 2) sound.WriteAll(file);
  }
  th_comment_clear(&comment);
  th_encode_free(encoder);
  th_info_clear(&info);
}
