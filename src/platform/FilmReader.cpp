#include "platform/FilmReader.h"

#include <algorithm>
#include <cstring>

#include "platform/Paths.h"

namespace platform {
namespace {

constexpr long BlockSize = 65536;

// One number for each pixel; in the film two may share one.
void SpreadColour(const std::uint8_t* plane, unsigned firstPixel, unsigned shift, std::vector<std::int16_t>& row) {
  for (std::size_t i = 0; i < row.size(); ++i) row[i] = std::int16_t(plane[(firstPixel + i) >> shift] - 128);
}

std::uint32_t ToByte(int value) {
  return std::uint32_t(std::clamp(value >> 8, 0, 255));
}

// So plain that the compiler makes vectors of it, which takes half the time: films play at the main menu all along.
void ConvertRow(const std::uint8_t* light, const std::vector<std::int16_t>& blue, const std::vector<std::int16_t>& red,
                std::uint8_t* target) {
  for (std::size_t i = 0; i < blue.size(); ++i) {
    const int base = 298 * (light[i] - 16) + 128, u = blue[i], v = red[i];
    const std::uint32_t pixel =
        ToByte(base + 409 * v) | ToByte(base - 100 * u - 208 * v) << 8 | ToByte(base + 516 * u) << 16 | 0xff000000;
    std::memcpy(target + i * 4, &pixel, sizeof pixel);
  }
}

}  // namespace

std::unique_ptr<FilmReader> FilmReader::Open(const std::string& path) {
  std::unique_ptr<FilmReader> reader(new FilmReader());
  ogg_sync_init(&reader->sync_);
  th_info_init(&reader->info_);
  reader->file_ = OpenForReading(path);
  if (!reader->file_ || fseek(reader->file_, 0, SEEK_END) != 0) return nullptr;
  reader->fileSize_ = ftell(reader->file_);
  reader->MoveTo(0);
  if (!reader->ReadHeaders()) return nullptr;
  reader->CountFrames();
  reader->Seek(0);
  return reader;
}

FilmReader::~FilmReader() {
  if (decoder_) th_decode_free(decoder_);
  if (hasStream_) ogg_stream_clear(&stream_);
  th_info_clear(&info_);
  ogg_sync_clear(&sync_);
  if (file_) fclose(file_);
}

void FilmReader::MoveTo(long place) {
  fseek(file_, place, SEEK_SET);
  ogg_sync_reset(&sync_);
  if (hasStream_) ogg_stream_reset(&stream_);
  syncPlace_ = place;
}

bool FilmReader::ReadPage(ogg_page& page) {
  while (true) {
    const long size = ogg_sync_pageseek(&sync_, &page);
    syncPlace_ += size < 0 ? -size : size;
    if (size > 0 && (!hasStream_ || ogg_page_serialno(&page) == stream_.serialno)) return true;
    if (size != 0) continue;
    char* buffer = ogg_sync_buffer(&sync_, BlockSize);
    const std::size_t count = buffer ? fread(buffer, 1, BlockSize, file_) : 0;
    if (count == 0) return false;
    ogg_sync_wrote(&sync_, long(count));
  }
}

bool FilmReader::ReadPacket(ogg_packet& packet) {
  while (true) {
    const int result = ogg_stream_packetout(&stream_, &packet);
    if (result > 0) return true;
    if (result < 0) continue;  // a gap
    ogg_page page;
    if (!ReadPage(page)) return false;
    ogg_stream_pagein(&stream_, &page);
  }
}

// Finds the stream with pictures among the file's first pages and reads its three headers.
bool FilmReader::ReadHeaders() {
  th_comment comment;
  th_comment_init(&comment);
  th_setup_info* setup = nullptr;
  ogg_page page;
  ogg_packet packet;
  while (!hasStream_ && ReadPage(page) && ogg_page_bos(&page)) {
    ogg_stream_init(&stream_, ogg_page_serialno(&page));
    ogg_stream_pagein(&stream_, &page);
    hasStream_ =
        ogg_stream_packetout(&stream_, &packet) > 0 && th_decode_headerin(&info_, &comment, &setup, &packet) > 0;
    if (!hasStream_) ogg_stream_clear(&stream_);
  }
  for (int i = 0; hasStream_ && i < 2; ++i)
    if (!ReadPacket(packet) || th_decode_headerin(&info_, &comment, &setup, &packet) <= 0) break;
  const bool isUsable = info_.fps_numerator > 0 && info_.fps_denominator > 0 && info_.pic_width > 0 &&
                        info_.pic_height > 0 && info_.pixel_fmt != TH_PF_RSVD;
  if (setup && isUsable) decoder_ = th_decode_alloc(&info_, setup);
  th_setup_free(setup);
  th_comment_clear(&comment);
  dataBegin_ = syncPlace_;  // the headers end with their page
  return decoder_ != nullptr;
}

FilmReader::Page FilmReader::FindPage(long from, long before) {
  MoveTo(from);
  ogg_page page;
  while (syncPlace_ < before && ReadPage(page)) {
    const long begin = syncPlace_ - page.header_len - page.body_len;
    if (begin >= before) break;
    if (ogg_page_granulepos(&page) >= 0) return {begin, ogg_page_granulepos(&page)};
  }
  return {-1, -1};
}

void FilmReader::CountFrames() {
  // The last page tells; look for it from the end, in larger and larger steps.
  for (long room = BlockSize; frameCount_ == 0; room *= 4) {
    const long from = std::max(dataBegin_, fileSize_ - room);
    for (Page page = FindPage(from, fileSize_); page.begin >= 0; page = FindPage(page.begin + 1, fileSize_))
      frameCount_ = ToFrame(page.granule) + 1;
    if (from == dataBegin_) break;
  }
}

FilmReader::Page FilmReader::FindPageBefore(std::int64_t frame) {
  Page best{-1, -1};
  long low = dataBegin_, high = fileSize_;
  while (high - low > BlockSize) {
    const long middle = low + (high - low) / 2;
    const Page page = FindPage(middle, high);
    if (page.begin >= 0 && ToFrame(page.granule) < frame) {
      best = page;
      low = page.begin + 1;
    } else {
      high = middle;
    }
  }
  return best;
}

void FilmReader::Seek(std::int64_t frame) {
  frame = std::clamp<std::int64_t>(frame, 0, frameCount_);
  // A frame builds on the last whole picture before it, whose number every page tells.
  Page page = FindPageBefore(frame);
  if (page.begin >= 0) {
    const int shift = info_.keyframe_granule_shift;
    page = FindPageBefore(ToFrame(page.granule >> shift << shift));
  }
  ogg_packet packet;
  if (page.begin >= 0) {
    MoveTo(page.begin);
    ogg_page skipped;
    if (ReadPage(skipped)) ogg_stream_pagein(&stream_, &skipped);
    while (ogg_stream_packetout(&stream_, &packet) != 0) {
    }
    nextFrame_ = ToFrame(page.granule) + 1;
  } else {
    MoveTo(dataBegin_);
    nextFrame_ = 0;
  }
  while (nextFrame_ < frame && ReadFrame() >= 0) {
  }
}

std::int64_t FilmReader::ReadFrame() {
  ogg_packet packet;
  if (!ReadPacket(packet)) return -1;
  // Damaged frames, and those whose whole picture was skipped, leave the old picture standing.
  th_decode_packetin(decoder_, &packet, nullptr);
  return nextFrame_++;
}

void FilmReader::GetPicture(std::vector<std::uint8_t>& pixels) const {
  th_ycbcr_buffer planes;
  const std::size_t width = info_.pic_width;
  pixels.resize(width * info_.pic_height * 4);
  if (th_decode_ycbcr_out(decoder_, planes) != 0) return;
  const unsigned shiftX = info_.pixel_fmt != TH_PF_444, shiftY = info_.pixel_fmt == TH_PF_420;
  const auto getRow = [&planes](int plane, unsigned y) {
    return planes[plane].data + std::ptrdiff_t(y) * planes[plane].stride;
  };
  std::vector<std::int16_t> blue(width), red(width);
  std::uint8_t* target = pixels.data();
  for (unsigned y = info_.pic_y; y < info_.pic_y + info_.pic_height; ++y, target += width * 4) {
    SpreadColour(getRow(1, y >> shiftY), info_.pic_x, shiftX, blue);
    SpreadColour(getRow(2, y >> shiftY), info_.pic_x, shiftX, red);
    ConvertRow(getRow(0, y) + info_.pic_x, blue, red, target);
  }
}

}  // namespace platform
