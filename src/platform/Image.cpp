#include "platform/Image.h"

#include <stb_image.h>
#include <stb_image_resize.h>
#include <stb_image_write.h>

#include <cstdio>
#include <memory>
#include <string>

#include "platform/DdsFile.h"
#include "platform/Paths.h"

namespace platform {
namespace {

bool EndsInBmp(std::string_view path) {
  if (path.size() < 4) return false;
  std::string end(path.substr(path.size() - 4));
  for (char& c : end) c |= 32;  // letters to lower case; "." has the bit already
  return end == ".bmp";
}

void Append(void* target, void* bytes, int size) {
  static_cast<std::string*>(target)->append(static_cast<const char*>(bytes), size);
}

}  // namespace

bool DecodeImage(std::string_view bytes, const PixelUser& use) {
  if (IsDds(bytes)) {
    const Image image = ReadDds(bytes);
    if (!image.IsEmpty()) use(image.width, image.height, image.pixels.data());
    return !image.IsEmpty();
  }
  int width = 0, height = 0, channels = 0;
  const std::unique_ptr<stbi_uc, void (*)(void*)> pixels(
      stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(bytes.data()), int(bytes.size()), &width, &height,
                            &channels, 4),
      stbi_image_free);
  if (pixels) use(width, height, pixels.get());
  return pixels != nullptr;
}

Image ReadImageFromMemory(std::string_view bytes) {
  Image image;
  DecodeImage(bytes, [&image](int width, int height, const std::uint8_t* pixels) {
    image = {width, height, {pixels, pixels + std::size_t(width) * height * 4}};
  });
  return image;
}

Image ReadImage(std::string_view path) {
  std::string bytes;
  return ReadWholeFile(path, bytes) ? ReadImageFromMemory(bytes) : Image();
}

bool ReadImageSize(std::string_view path, int& width, int& height) {
  const std::unique_ptr<FILE, int (*)(FILE*)> file(OpenForReading(path), fclose);
  if (!file) return false;
  char head[128];
  const std::string_view bytes(head, fread(head, 1, sizeof head, file.get()));
  if (IsDds(bytes)) return ReadDdsSize(bytes, width, height);
  rewind(file.get());
  int channels = 0;
  return stbi_info_from_file(file.get(), &width, &height, &channels) != 0;
}

bool WriteImage(std::string_view path, const Image& image) {
  if (image.IsEmpty()) return false;
  std::string bytes;
  const int written =
      EndsInBmp(path)
          ? stbi_write_bmp_to_func(Append, &bytes, image.width, image.height, 4, image.pixels.data())
          : stbi_write_png_to_func(Append, &bytes, image.width, image.height, 4, image.pixels.data(), image.width * 4);
  return written != 0 && ReplaceFile(path, bytes);
}

Image ResizeImage(const Image& image, int width, int height) {
  if (image.IsEmpty() || width < 1 || height < 1) return {};
  Image result{width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4)};
  const int alphaChannel = 3;
  stbir_resize_uint8_srgb_edgemode(image.pixels.data(), image.width, image.height, 0, result.pixels.data(), width,
                                   height, 0, 4, alphaChannel, 0, STBIR_EDGE_CLAMP);
  return result;
}

}  // namespace platform
