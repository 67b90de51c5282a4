#pragma once

#include "platform/GlDevice.h"

// How sprites lie in the vertex buffer, and the programs and buffers that all lists share.
namespace platform {

inline constexpr int SpriteTextures = 8;  // of one draw call

struct SpriteVertex {
  float x, y, u, v;
  std::uint16_t limits[4];  // left, top, right, bottom: texture coordinates stay within these
  std::uint8_t colour[4];
  std::uint8_t slot, mode, unused[2];  // mode: the number of its Blend
};
static_assert(sizeof(SpriteVertex) == 32);

// Draws quads of 4 vertices (top left, top right, bottom right, bottom left) from memory. Bind state and program first.
class SpritePipeline {
 public:
  SpritePipeline();

  // One texture, or as many as a draw call can have.
  void UseProgram(bool manyTextures);
  // Copies the quads to the device; Draw then names them by their number in this upload.
  void Upload(const SpriteVertex* vertices, std::size_t quadCount);
  void Draw(std::size_t firstQuad, std::size_t quadCount);

 private:
  GLuint programs_[2] = {}, vertexArray_ = 0, vertexBuffer_ = 0, indexBuffer_ = 0;
  GLint matrixPlaces_[2] = {};
  std::size_t capacity_, used_ = 0, base_ = 0;  // in quads
};

// The one of the current context.
SpritePipeline& GetSpritePipeline();

}  // namespace platform
