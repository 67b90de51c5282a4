#include "platform/DdsFile.h"

#include <algorithm>
#include <bit>
#include <cstring>

namespace platform {
namespace {

constexpr std::size_t HeadSize = 128;
constexpr std::uint32_t MaximumSide = 16384;

std::uint32_t Word(std::string_view bytes, std::size_t at) {
  std::uint32_t value;
  std::memcpy(&value, bytes.data() + at, sizeof value);
  return value;
}

using Texel = std::uint8_t[4];

// The value of one channel, stretched to 8 bits. A channel without a mask has none.
std::uint8_t Channel(std::uint32_t texel, std::uint32_t mask, std::uint8_t missing) {
  if (mask == 0) return missing;
  const std::uint64_t maximum = mask >> std::countr_zero(mask);
  return std::uint8_t(((texel & mask) >> std::countr_zero(mask)) * 255ull / maximum);
}

void Expand565(std::uint32_t packed, Texel& out) {
  out[0] = std::uint8_t((packed >> 11 & 31) * 255 / 31);
  out[1] = std::uint8_t((packed >> 5 & 63) * 255 / 63);
  out[2] = std::uint8_t((packed & 31) * 255 / 31);
  out[3] = 255;
}

// 8 bytes: two colours and for each of 16 texels which mixture of them it has.
void DecodeColours(const std::uint8_t* block, bool mayBeClear, Texel (&texels)[16]) {
  Texel palette[4];
  const std::uint32_t first = block[0] | block[1] << 8, second = block[2] | block[3] << 8;
  Expand565(first, palette[0]);
  Expand565(second, palette[1]);
  const bool threeColours = mayBeClear && first <= second;
  for (int c = 0; c < 3; ++c) {
    const int a = palette[0][c], b = palette[1][c];
    palette[2][c] = std::uint8_t(threeColours ? (a + b) / 2 : (2 * a + b) / 3);
    palette[3][c] = std::uint8_t(threeColours ? 0 : (a + 2 * b) / 3);
  }
  palette[2][3] = 255;
  palette[3][3] = threeColours ? 0 : 255;
  for (int i = 0; i < 16; ++i) std::memcpy(texels[i], palette[block[4 + i / 4] >> i % 4 * 2 & 3], 4);
}

void DecodePlainAlpha(const std::uint8_t* block, Texel (&texels)[16]) {
  for (int i = 0; i < 16; ++i) texels[i][3] = std::uint8_t((block[i / 2] >> i % 2 * 4 & 15) * 17);
}

void DecodeMixedAlpha(const std::uint8_t* block, Texel (&texels)[16]) {
  const int a = block[0], b = block[1];
  int palette[8] = {a, b, 0, 0, 0, 0, 0, 255};
  const int steps = a > b ? 7 : 5;
  for (int i = 1; i < steps; ++i) palette[i + 1] = ((steps - i) * a + i * b) / steps;
  std::uint64_t indexes = 0;
  for (int i = 0; i < 6; ++i) indexes |= std::uint64_t{block[2 + i]} << i * 8;
  for (int i = 0; i < 16; ++i) texels[i][3] = std::uint8_t(palette[indexes >> i * 3 & 7]);
}

bool ReadCompressed(std::string_view data, std::uint32_t kind, Image& image) {
  const bool withAlpha = kind != '1';
  const std::size_t blockSize = withAlpha ? 16 : 8;
  const int columns = (image.width + 3) / 4, rows = (image.height + 3) / 4;
  if (data.size() < blockSize * columns * rows) return false;
  const auto* block = reinterpret_cast<const std::uint8_t*>(data.data());
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column, block += blockSize) {
      Texel texels[16];
      DecodeColours(block + blockSize - 8, !withAlpha, texels);
      if (kind == '3') DecodePlainAlpha(block, texels);
      if (kind == '5') DecodeMixedAlpha(block, texels);
      const int width = std::min(4, image.width - column * 4);
      for (int y = 0; y < std::min(4, image.height - row * 4); ++y)
        std::memcpy(&image.pixels[(std::size_t(row * 4 + y) * image.width + column * 4) * 4], texels[y * 4], width * 4);
    }
  }
  return true;
}

bool ReadPlain(std::string_view bytes, Image& image) {
  const std::uint32_t texelSize = Word(bytes, 88) / 8;
  if (texelSize < 1 || texelSize > 4) return false;
  const std::size_t count = std::size_t(image.width) * image.height;
  if (bytes.size() - HeadSize < count * texelSize) return false;
  const std::uint32_t red = Word(bytes, 92), green = Word(bytes, 96), blue = Word(bytes, 100);
  const std::uint32_t alpha = Word(bytes, 80) & 1 ? Word(bytes, 104) : 0;  // flag 1: the alpha channel counts
  const char* source = bytes.data() + HeadSize;
  for (std::size_t i = 0; i < count; ++i, source += texelSize) {
    std::uint32_t texel = 0;
    std::memcpy(&texel, source, texelSize);
    std::uint8_t* target = &image.pixels[i * 4];
    target[0] = Channel(texel, red, 0);
    target[1] = Channel(texel, green, 0);
    target[2] = Channel(texel, blue, 0);
    target[3] = Channel(texel, alpha, 255);
  }
  return true;
}

}  // namespace

bool IsDds(std::string_view bytes) {
  return bytes.starts_with("DDS ");
}

bool ReadDdsSize(std::string_view bytes, int& width, int& height) {
  if (!IsDds(bytes) || bytes.size() < HeadSize) return false;
  const std::uint32_t wide = Word(bytes, 16), high = Word(bytes, 12);
  if (wide < 1 || high < 1 || wide > MaximumSide || high > MaximumSide) return false;
  width = int(wide);
  height = int(high);
  return true;
}

Image ReadDds(std::string_view bytes) {
  Image image;
  if (!ReadDdsSize(bytes, image.width, image.height)) return {};
  const bool isCompressed = Word(bytes, 80) & 4;
  const std::string_view form = bytes.substr(84, 4);
  if (isCompressed && form != "DXT1" && form != "DXT3" && form != "DXT5") return {};
  // The smallest form has half a byte a texel; a file that can't hold the picture must not get its memory.
  if ((bytes.size() - HeadSize) * 2 < std::size_t(image.width) * image.height) return {};
  image.pixels.resize(std::size_t(image.width) * image.height * 4);
  const bool isRead = isCompressed ? ReadCompressed(bytes.substr(HeadSize), form[3], image) : ReadPlain(bytes, image);
  return isRead ? image : Image();
}

}  // namespace platform
