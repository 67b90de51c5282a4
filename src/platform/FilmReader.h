#pragma once

#include <ogg/ogg.h>
#include <theora/theoradec.h>

#include <cstdint>
#include <cstdio>
#include <memory>
#include <string>
#include <vector>

namespace platform {

// Reads the pictures of an Ogg Theora file one after the other and finds any of them. One thread at a time.
class FilmReader {
 public:
  // Null when the file can't be read or holds no film.
  static std::unique_ptr<FilmReader> Open(const std::string& path);
  ~FilmReader();
  FilmReader(const FilmReader&) = delete;
  FilmReader& operator=(const FilmReader&) = delete;

  int GetWidth() const { return int(info_.pic_width); }
  int GetHeight() const { return int(info_.pic_height); }
  double GetFrameRate() const { return double(info_.fps_numerator) / info_.fps_denominator; }
  std::int64_t GetFrameCount() const { return frameCount_; }

  // Decodes the next frame and gives its number; -1 at the end.
  std::int64_t ReadFrame();
  // The picture of the last frame read: rows from the top down, red, green, blue, 255.
  void GetPicture(std::vector<std::uint8_t>& pixels) const;
  // The next frame read is this one.
  void Seek(std::int64_t frame);

 private:
  struct Page {
    long begin;            // its place in the file; -1 when there is none
    std::int64_t granule;  // what its last whole packet tells of time
  };

  FilmReader() = default;
  bool ReadHeaders();
  bool ReadPage(ogg_page& page);  // the next one of the film's stream
  bool ReadPacket(ogg_packet& packet);
  void MoveTo(long place);
  Page FindPage(long from, long before);    // the first one from there on in which a packet ends
  Page FindPageBefore(std::int64_t frame);  // one that ends before the frame, as near as need be
  std::int64_t ToFrame(std::int64_t granule) const { return th_granule_frame(decoder_, granule); }
  void CountFrames();

  FILE* file_ = nullptr;
  long fileSize_ = 0, dataBegin_ = 0, syncPlace_ = 0;
  ogg_sync_state sync_{};
  ogg_stream_state stream_{};
  bool hasStream_ = false;
  th_info info_{};
  th_dec_ctx* decoder_ = nullptr;
  std::int64_t frameCount_ = 0, nextFrame_ = 0;
};

}  // namespace platform
