#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

// Pictures in memory and in files. Reads TGA, PNG, BMP and DDS, whatever the extension says.
namespace platform {

// Rows from the top down without gaps, 4 bytes a pixel: red, green, blue, alpha (not multiplied in).
struct Image {
  int width = 0, height = 0;
  std::vector<std::uint8_t> pixels;

  bool IsEmpty() const { return pixels.empty(); }
};

// An empty picture when the file is missing or is none that can be read.
Image ReadImage(std::string_view path);
Image ReadImageFromMemory(std::string_view bytes);

// Lends the pixels as the decoder has them; large pictures take long to copy. False when there are none.
using PixelUser = std::function<void(int width, int height, const std::uint8_t* pixels)>;
bool DecodeImage(std::string_view bytes, const PixelUser& use);

// Only the size, from the file's head. False when it can't be read.
bool ReadImageSize(std::string_view path, int& width, int& height);

// Writes PNG, or BMP when the path ends in ".bmp" (BMP leaves alpha out). False when it could not be written; an old
// file is then still whole.
bool WriteImage(std::string_view path, const Image& image);

// The picture in another size, smoothly.
Image ResizeImage(const Image& image, int width, int height);

}  // namespace platform
