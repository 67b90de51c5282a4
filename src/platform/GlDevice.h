#pragma once

#include <epoxy/gl.h>

#include <memory>
#include <string>
#include <vector>

#include "platform/Device.h"
#include "platform/Texture.h"

// What the files that draw share about the OpenGL context. Only src/platform/ includes this.
//
// All drawing goes to surfaces whose first row is the top one, the back buffer too; vertex shaders turn clip space over
// for it, and the finished back buffer is turned again when it is shown. So a surface's texture is never upside down.
namespace platform {

// A texture of the context. The texture is deleted at the end of the frame in which its last holder lets go, because
// lists may still draw with it.
class ShaderEffect;

// A texture on the device. In Texture.cpp.
struct TextureStorage {
  enum class Mips { Never, Possible, Wanted, Ready };  // smaller versions for drawing it smaller

  TextureStorage(int width, int height, Mips mips);  // transparent black
  ~TextureStorage();
  TextureStorage(const TextureStorage&) = delete;
  TextureStorage& operator=(const TextureStorage&) = delete;

  void Write(int left, int top, int width, int height, const std::uint8_t* pixels);
  // To be called before a Bind that may draw it smaller than it is.
  void WantMips() { mips = mips == Mips::Possible ? Mips::Wanted : mips; }
  // Makes it the texture of a unit.
  void Bind(int unit);

  GLuint id = 0;
  int width, height;
  Mips mips;
  unsigned context;  // the number of the context that it belongs to
};

// A frame buffer with its texture. With multisampling one draws into buffers of their own, and Resolve brings the
// picture into the texture. In RenderTarget.cpp.
struct Surface {
  Surface(int width, int height, const RenderTargetOptions& options);
  ~Surface();
  Surface(const Surface&) = delete;
  Surface& operator=(const Surface&) = delete;

  void Resolve();
  Image Read();

  int width, height;
  GLenum status = GL_FRAMEBUFFER_COMPLETE;  // anything else: it can't be drawn into
  std::shared_ptr<TextureStorage> texture;
  GLuint readBuffer = 0, drawBuffer = 0;  // the same without multisampling
  bool isOpaque, isResolved = true;

 private:
  GLuint colourBuffer_ = 0, depthBuffer_ = 0;
  unsigned context_;
};

struct GlDevice {
  std::unique_ptr<Surface> backBuffer;
  std::vector<Surface*> targets;  // begun ones, the current one last
  std::shared_ptr<TextureStorage> white, none;
  // One column: clear, white, clear, white, white. From the first texel's middle to the third's it paints a smooth
  // line; four fifths down it is white.
  std::shared_ptr<TextureStorage> brush;
  std::vector<GLuint> oldTextures;

  bool depthTest = false, depthWrite = false;
  Culling culling = Culling::CounterClockwise;
  Blend blend = Blend::Alpha;
  Matrix transforms[3];
  ShaderEffect* currentEffect = nullptr;  // whose pass has begun
  bool isSoftware = false;                // the processor draws
  int drawCalls = 0, lastFrameDrawCalls = 0;

  Surface& Current() { return targets.empty() ? *backBuffer : *targets.back(); }
  void BindCurrent();
  void ApplyState();  // depth, culling and blending as they were asked for
};

// Null without a device.
GlDevice* GetGl();
// Numbers the contexts, so that what belongs to an old one is not used with the next.
unsigned GetContextNumber();

// For the window: the context is current when these are called.
void StartGl(int width, int height, int samples);
void ShowBackBuffer(int windowWidth, int windowHeight);  // before the buffers are swapped
void EndGlFrame();
void EndGl();

// Where the vertices' parts go in every shader.
enum VertexPart : GLuint { Position, TexCoord, VertexColour, Normal, Tangent, Binormal, Limits, Extras };

// Compiles and links. 0 when it fails; `messages` gets what the compiler says in any case.
GLuint LinkProgram(const std::string& vertex, const std::string& fragment, std::string& messages);

void ApplyBlend(Blend blend);
void ApplyCulling(Culling culling);
void ApplyDepth(bool test, bool write);

// Pixels of the current surface, (0, 0) its top-left corner.
Matrix GetPixelMatrix();

}  // namespace platform
