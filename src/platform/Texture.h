#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

// Pictures on the graphics device, and surfaces that one can draw into. Without a device they only know their size.
namespace platform {

struct Image;
struct TextureStorage;

// Left and top lie inside, right and bottom just outside.
struct TexelRect {
  int left = 0, top = 0, right = 0, bottom = 0;

  friend bool operator==(const TexelRect&, const TexelRect&) = default;
};

// --- Texture.cpp

// One picture for drawing. Callers share it by shared_ptr and may hand out plain pointers; whatever has been queued
// with a texture is still drawn when the texture itself goes. Textures survive a reset of the device.
class Texture {
 public:
  // From a file: TGA, PNG, BMP, DDS. Empty when it can't be read.
  static std::shared_ptr<Texture> Load(std::string_view path);
  static std::shared_ptr<Texture> FromImage(const Image& image);
  // Begins to decode the file on another core. The Load that follows takes what has become of it.
  static void DecodeAhead(std::string_view path);

  // A texture that gets new pixels often, such as a film's. It starts black and opaque.
  static std::shared_ptr<Texture> CreateDynamic(int width, int height);

  Texture(std::shared_ptr<TextureStorage> storage, int width, int height);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int GetWidth() const { return width_; }
  int GetHeight() const { return height_; }

  // Replaces the whole picture: rows from the top down without gaps, red, green, blue, alpha.
  void Write(const std::uint8_t* pixels);

  // What the device knows of it; null without a device. For the platform's own drawing.
  const std::shared_ptr<TextureStorage>& GetStorage() const { return storage_; }

 private:
  std::shared_ptr<TextureStorage> storage_;
  int width_, height_;
};

// --- RenderTarget.cpp

struct RenderTargetOptions {
  bool alpha = true;   // without it the surface is always opaque
  bool depth = false;  // a depth buffer of its own
  int samples = 0;     // multisampling, as far as the device can
};

// A surface that one draws into and whose texture one draws afterwards. Its top row is the texture's top row. It starts
// as transparent black. Make surfaces again after the device was lost.
class RenderTarget {
 public:
  // Empty when the device refuses; `error`, when given, then gets the device's error number.
  static std::shared_ptr<RenderTarget> Create(int width, int height, const RenderTargetOptions& options = {},
                                              int* error = nullptr);
  ~RenderTarget();
  RenderTarget(const RenderTarget&) = delete;
  RenderTarget& operator=(const RenderTarget&) = delete;

  int GetWidth() const;
  int GetHeight() const;
  const std::shared_ptr<Texture>& GetTexture() const;

  // From Begin to End everything is drawn here, with the whole surface as viewport. May be nested. False, and nothing
  // to End, when the surface can't be drawn into.
  bool Begin();
  void End();

  // Copies all of another surface over this one, stretched when the sizes differ.
  void CopyFrom(const RenderTarget& source);

  Image ReadPixels() const;

 private:
  struct Impl;
  explicit RenderTarget(std::unique_ptr<Impl> impl);
  std::unique_ptr<Impl> impl_;
};

}  // namespace platform
