#include <algorithm>

#include "platform/GlDevice.h"
#include "platform/Image.h"
#include "platform/Texture.h"

namespace platform {
namespace {

void Blit(GLuint from, GLuint to, const int (&source)[4], const int (&target)[4], GLenum filter) {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  glBlitFramebuffer(source[0], source[1], source[2], source[3], target[0], target[1], target[2], target[3],
                    GL_COLOR_BUFFER_BIT, filter);
}

GLuint MakeRenderbuffer(GLenum format, int samples, int width, int height) {
  GLuint buffer = 0;
  glGenRenderbuffers(1, &buffer);
  glBindRenderbuffer(GL_RENDERBUFFER, buffer);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
  return buffer;
}

void CopySurface(Surface& from, Surface& to) {
  from.Resolve();
  const bool sameSize = from.width == to.width && from.height == to.height;
  // Into the texture, and into the buffers that further drawing goes to.
  Blit(from.readBuffer, to.readBuffer, {0, 0, from.width, from.height}, {0, 0, to.width, to.height},
       sameSize ? GL_NEAREST : GL_LINEAR);
  if (to.drawBuffer != to.readBuffer)
    Blit(to.readBuffer, to.drawBuffer, {0, 0, to.width, to.height}, {0, 0, to.width, to.height}, GL_NEAREST);
  to.isResolved = true;
  GetGl()->BindCurrent();
}

}  // namespace

Surface::Surface(int width, int height, const RenderTargetOptions& options)
    : width(width), height(height), isOpaque(!options.alpha), context_(GetContextNumber()) {
  texture = std::make_shared<TextureStorage>(width, height, TextureStorage::Mips::Never);
  // Effects that look around a pixel must not see the other side of the picture.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  if (isOpaque) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_ONE);
  glGenFramebuffers(1, &readBuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, readBuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture->id, 0);
  drawBuffer = readBuffer;

  GLint mostSamples = 0;
  glGetIntegerv(GL_MAX_SAMPLES, &mostSamples);
  const int samples = std::min(options.samples, mostSamples);
  if (samples > 1) {
    glGenFramebuffers(1, &drawBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, drawBuffer);
    colourBuffer_ = MakeRenderbuffer(GL_RGBA8, samples, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colourBuffer_);
  }
  if (options.depth) {
    depthBuffer_ = MakeRenderbuffer(GL_DEPTH_COMPONENT24, samples > 1 ? samples : 0, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depthBuffer_);
  }
  status = glCheckFramebufferStatus(GL_FRAMEBUFFER);
  for (const GLuint buffer : {readBuffer, drawBuffer}) {
    glBindFramebuffer(GL_FRAMEBUFFER, buffer);
    glDepthMask(GL_TRUE);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  }
  glDepthMask(GetGl()->depthWrite);
}

Surface::~Surface() {
  if (!GetGl() || context_ != GetContextNumber()) return;
  std::erase(GetGl()->targets, this);
  if (drawBuffer != readBuffer) glDeleteFramebuffers(1, &drawBuffer);
  glDeleteFramebuffers(1, &readBuffer);
  glDeleteRenderbuffers(1, &colourBuffer_);  // 0 is ignored
  glDeleteRenderbuffers(1, &depthBuffer_);
  if (GetGl()->backBuffer) GetGl()->BindCurrent();
}

void Surface::Resolve() {
  if (isResolved || drawBuffer == readBuffer) return;
  Blit(drawBuffer, readBuffer, {0, 0, width, height}, {0, 0, width, height}, GL_NEAREST);
  isResolved = true;
}

Image Surface::Read() {
  Resolve();
  Image image{width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 4)};
  glBindFramebuffer(GL_READ_FRAMEBUFFER, readBuffer);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
  if (isOpaque)
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
  GetGl()->BindCurrent();
  return image;
}

struct RenderTarget::Impl {
  std::unique_ptr<Surface> surface;  // null without a device
  std::shared_ptr<Texture> texture;
};

RenderTarget::RenderTarget(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
RenderTarget::~RenderTarget() = default;

std::shared_ptr<RenderTarget> RenderTarget::Create(int width, int height, const RenderTargetOptions& options,
                                                   int* error) {
  if (error) *error = 0;
  GLint largest = 16384;
  if (GetGl()) glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
  if (width < 1 || height < 1 || width > largest || height > largest) {
    if (error) *error = GL_INVALID_VALUE;
    return nullptr;
  }
  auto impl = std::make_unique<Impl>();
  if (GetGl()) {
    impl->surface = std::make_unique<Surface>(width, height, options);
    GetGl()->BindCurrent();
    if (impl->surface->status != GL_FRAMEBUFFER_COMPLETE) {
      if (error) *error = int(impl->surface->status);
      return nullptr;
    }
  }
  impl->texture = std::make_shared<Texture>(impl->surface ? impl->surface->texture : nullptr, width, height);
  return std::shared_ptr<RenderTarget>(new RenderTarget(std::move(impl)));
}

int RenderTarget::GetWidth() const {
  return impl_->texture->GetWidth();
}
int RenderTarget::GetHeight() const {
  return impl_->texture->GetHeight();
}
const std::shared_ptr<Texture>& RenderTarget::GetTexture() const {
  return impl_->texture;
}

bool RenderTarget::Begin() {
  Surface* surface = impl_->surface.get();
  if (!GetGl() || !surface || surface->texture->context != GetContextNumber()) return false;
  GetGl()->targets.push_back(surface);
  GetGl()->BindCurrent();
  return true;
}

void RenderTarget::End() {
  if (!GetGl() || GetGl()->targets.empty() || GetGl()->targets.back() != impl_->surface.get()) return;
  impl_->surface->Resolve();
  GetGl()->targets.pop_back();
  GetGl()->BindCurrent();
}

void RenderTarget::CopyFrom(const RenderTarget& source) {
  if (GetGl() && impl_->surface && source.impl_->surface) CopySurface(*source.impl_->surface, *impl_->surface);
}

Image RenderTarget::ReadPixels() const {
  return GetGl() && impl_->surface ? impl_->surface->Read() : Image();
}

}  // namespace platform
