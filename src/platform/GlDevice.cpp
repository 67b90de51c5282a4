#include "platform/GlDevice.h"

#include <algorithm>

#include "platform/Image.h"

namespace platform {
namespace {

std::unique_ptr<GlDevice> device;
unsigned contextNumber = 0;

}  // namespace

GlDevice* GetGl() {
  return device.get();
}
unsigned GetContextNumber() {
  return contextNumber;
}

void GlDevice::BindCurrent() {
  Surface& surface = Current();
  glBindFramebuffer(GL_FRAMEBUFFER, surface.drawBuffer);
  glViewport(0, 0, surface.width, surface.height);
  surface.isResolved = false;
}

void GlDevice::ApplyState() {
  ApplyDepth(depthTest, depthWrite);
  ApplyCulling(culling);
  ApplyBlend(blend);
}

void StartGl(int width, int height, int samples) {
  ++contextNumber;
  device = std::make_unique<GlDevice>();
  const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  device->isSoftware = renderer.starts_with("llvmpipe") || renderer.starts_with("softpipe");
  const auto makeColumn = [](std::initializer_list<std::uint8_t> alphas) {
    std::vector<std::uint8_t> texels;
    for (const std::uint8_t alpha : alphas) texels.insert(texels.end(), {255, 255, 255, alpha});
    const int height = int(alphas.size());
    auto texture = std::make_shared<TextureStorage>(1, height, TextureStorage::Mips::Never);
    texture->Write(0, 0, 1, height, texels.data());
    return texture;
  };
  device->white = makeColumn({255});
  device->brush = makeColumn({0, 255, 0, 255, 255});
  const std::uint8_t nothing[4] = {};
  device->none = std::make_shared<TextureStorage>(1, 1, TextureStorage::Mips::Never);
  device->none->Write(0, 0, 1, 1, nothing);
  if (device->isSoftware) samples = 0;  // smooth edges would cost most of the time
  device->backBuffer =
      std::make_unique<Surface>(width, height, RenderTargetOptions{.alpha = false, .depth = true, .samples = samples});
  device->BindCurrent();
  device->ApplyState();
}

void ShowBackBuffer(int windowWidth, int windowHeight) {
  Surface& picture = *device->backBuffer;
  picture.Resolve();
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  // As large as it fits without changing its shape.
  const float scale = std::min(float(windowWidth) / picture.width, float(windowHeight) / picture.height);
  const int width = int(picture.width * scale + 0.5f), height = int(picture.height * scale + 0.5f);
  const int left = (windowWidth - width) / 2, bottom = (windowHeight - height) / 2;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, picture.readBuffer);
  glBlitFramebuffer(0, 0, picture.width, picture.height, left, bottom + height, left + width, bottom,
                    GL_COLOR_BUFFER_BIT, width == picture.width ? GL_NEAREST : GL_LINEAR);
}

void EndGlFrame() {
  if (!device->oldTextures.empty()) glDeleteTextures(GLsizei(device->oldTextures.size()), device->oldTextures.data());
  device->oldTextures.clear();
  device->lastFrameDrawCalls = device->drawCalls;
  device->drawCalls = 0;
  device->BindCurrent();
}

void EndGl() {
  if (!device) return;
  device->backBuffer.reset();
  device.reset();
}

void ApplyBlend(Blend blend) {
  if (blend == Blend::None) return glDisable(GL_BLEND);
  glEnable(GL_BLEND);
  // The surface's own alpha tells how much of it is covered.
  if (blend == Blend::Alpha)
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  else
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
}

void ApplyCulling(Culling culling) {
  if (culling == Culling::None) return glDisable(GL_CULL_FACE);
  glEnable(GL_CULL_FACE);
  // Surfaces are upside down for OpenGL, so what is clockwise on the screen is its counter-clockwise front.
  glCullFace(culling == Culling::CounterClockwise ? GL_BACK : GL_FRONT);
}

void ApplyDepth(bool test, bool write) {
  if (test || write)
    glEnable(GL_DEPTH_TEST);
  else
    glDisable(GL_DEPTH_TEST);
  glDepthFunc(test ? GL_LEQUAL : GL_ALWAYS);
  glDepthMask(write);
}

Matrix GetPixelMatrix() {
  const Surface& surface = device->Current();
  return Orthographic(0, float(surface.width), float(surface.height), 0, 0, 1);
}

GLuint LinkProgram(const std::string& vertex, const std::string& fragment, std::string& messages) {
  const GLuint program = glCreateProgram();
  const auto attach = [&](GLenum kind, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    char log[4096];
    GLsizei length = 0;
    glGetShaderInfoLog(shader, sizeof log, &length, log);
    messages.append(log, std::size_t(length));
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (isCompiled) glAttachShader(program, shader);
    glDeleteShader(shader);  // goes with the program
    return isCompiled != 0;
  };
  if (attach(GL_VERTEX_SHADER, vertex) & attach(GL_FRAGMENT_SHADER, fragment)) {
    glLinkProgram(program);
    GLint isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (isLinked) return program;
    char log[4096];
    GLsizei length = 0;
    glGetProgramInfoLog(program, sizeof log, &length, log);
    messages.append(log, std::size_t(length));
  }
  glDeleteProgram(program);
  return 0;
}

// Device.h

bool HasDevice() {
  return device != nullptr;
}
int GetBackBufferWidth() {
  return device ? device->backBuffer->width : 0;
}
int GetBackBufferHeight() {
  return device ? device->backBuffer->height : 0;
}

void Clear(const Colour& colour, bool withDepth) {
  if (!device) return;
  glClearColor(colour.red, colour.green, colour.blue, colour.alpha);
  glDepthMask(GL_TRUE);
  glClear(GL_COLOR_BUFFER_BIT | (withDepth ? GL_DEPTH_BUFFER_BIT : 0));
  glDepthMask(device->depthWrite);
}

void SetDepth(bool test, bool write) {
  if (!device) return;
  device->depthTest = test;
  device->depthWrite = write;
  ApplyDepth(test, write);
}

bool IsDepthTested() {
  return device && device->depthTest;
}
bool IsDepthWritten() {
  return device && device->depthWrite;
}

void SetCulling(Culling culling) {
  if (!device) return;
  device->culling = culling;
  ApplyCulling(culling);
}

void SetBlend(Blend blend) {
  if (!device) return;
  device->blend = blend;
  ApplyBlend(blend);
}

void SetTransform(TransformKind kind, const Matrix& matrix) {
  if (device) device->transforms[int(kind)] = matrix;
}

const Matrix& GetTransform(TransformKind kind) {
  static const Matrix identity;
  return device ? device->transforms[int(kind)] : identity;
}

Image CaptureBackBuffer() {
  return device ? device->backBuffer->Read() : Image();
}

int GetDrawCallCount() {
  return device ? device->lastFrameDrawCalls : 0;
}

}  // namespace platform
