#include "platform/Texture.h"

#include <future>
#include <string>
#include <unordered_map>
#include <utility>

#include "platform/GlDevice.h"
#include "platform/Image.h"
#include "platform/Paths.h"
#include "platform/VideoMemory.h"

namespace platform {
namespace {

void SetParameters(GLenum minification) {
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GLint(minification));
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
}

// Takes all errors that the device has noted; it keeps at most one of each kind.
bool RanOutOfMemory() {
  bool ranOut = false;
  for (int kinds = 0; kinds < 8; ++kinds) {
    const GLenum error = glGetError();
    if (error == GL_NO_ERROR) break;
    ranOut |= error == GL_OUT_OF_MEMORY;
  }
  return ranOut;
}

}  // namespace

TextureStorage::TextureStorage(int width, int height, Mips mips)
    : width(width), height(height), mips(mips), context(GetContextNumber()) {
  glGenTextures(1, &id);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, id);
  SetParameters(GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 0);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
}

TextureStorage::~TextureStorage() {
  if (GetGl() && context == GetContextNumber()) GetGl()->oldTextures.push_back(id);
}

void TextureStorage::Write(int left, int top, int partWidth, int partHeight, const std::uint8_t* pixels) {
  if (!GetGl() || context != GetContextNumber()) return;
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, id);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexSubImage2D(GL_TEXTURE_2D, 0, left, top, partWidth, partHeight, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  if (mips == Mips::Ready) mips = Mips::Wanted;
}

void TextureStorage::Bind(int unit) {
  glActiveTexture(GL_TEXTURE0 + unit);
  glBindTexture(GL_TEXTURE_2D, context == GetContextNumber() ? id : 0);
  if (mips != Mips::Wanted) return;
  // Many pictures are only ever shown in their own size; the others get their smaller versions here.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 1000);
  glGenerateMipmap(GL_TEXTURE_2D);
  SetParameters(GetGl()->isSoftware ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR);
  mips = Mips::Ready;
}

Texture::Texture(std::shared_ptr<TextureStorage> storage, int width, int height)
    : storage_(std::move(storage)), width_(width), height_(height) {}

Texture::~Texture() = default;

static std::shared_ptr<Texture> MakeTexture(int width, int height, const std::uint8_t* pixels) {
  std::shared_ptr<TextureStorage> storage;
  if (GetGl()) {
    GLint largest = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
    if (width > largest || height > largest) return nullptr;
    storage = std::make_shared<TextureStorage>(width, height, TextureStorage::Mips::Possible);
    storage->Write(0, 0, width, height, pixels);
    if (RanOutOfMemory()) throw OutOfVideoMemory();
  }
  return std::make_shared<Texture>(std::move(storage), width, height);
}

std::shared_ptr<Texture> Texture::FromImage(const Image& image) {
  return image.IsEmpty() ? nullptr : MakeTexture(image.width, image.height, image.pixels.data());
}

static std::unordered_map<std::string, std::future<Image>> decodedAhead;

void Texture::DecodeAhead(std::string_view path) {
  if (GetGl()) decodedAhead.emplace(path, std::async([path = std::string(path)] { return ReadImage(path); }));
}

std::shared_ptr<Texture> Texture::Load(std::string_view path) {
  if (auto ahead = decodedAhead.extract(std::string(path))) return FromImage(ahead.mapped().get());
  if (GetGl()) {
    std::string bytes;
    std::shared_ptr<Texture> texture;
    if (ReadWholeFile(path, bytes))
      DecodeImage(bytes, [&texture](int width, int height, const std::uint8_t* pixels) {
        texture = MakeTexture(width, height, pixels);
      });
    return texture;
  }
  int width = 0, height = 0;
  return ReadImageSize(path, width, height) ? std::make_shared<Texture>(nullptr, width, height) : nullptr;
}

std::shared_ptr<Texture> Texture::CreateDynamic(int width, int height) {
  if (width < 1 || height < 1) return nullptr;
  std::shared_ptr<TextureStorage> storage;
  if (GetGl()) {
    storage = std::make_shared<TextureStorage>(width, height, TextureStorage::Mips::Never);
    std::vector<std::uint8_t> black(std::size_t(width) * height * 4);
    for (std::size_t i = 3; i < black.size(); i += 4) black[i] = 255;
    storage->Write(0, 0, width, height, black.data());
  }
  return std::make_shared<Texture>(std::move(storage), width, height);
}

void Texture::Write(const std::uint8_t* pixels) {
  if (storage_) storage_->Write(0, 0, width_, height_, pixels);
}

}  // namespace platform
