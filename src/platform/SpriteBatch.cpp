#include "platform/SpriteBatch.h"

#include <algorithm>
#include <cstddef>
#include <cstdio>
#include <cstring>

namespace platform {
namespace {

constexpr std::size_t QuadsPerCall = 16384;

const char* const VertexShader = R"(#version 330 core
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 texCoord;
layout(location = 2) in vec4 vertexColour;
layout(location = 6) in vec4 limits;
layout(location = 7) in vec2 extras;
uniform mat4 wvp;
out vec2 uv;
out vec4 colour;
flat out vec4 range;
flat out int slot;
flat out float unmultiplied;
void main() {
  uv = texCoord;
  range = limits;
  slot = int(extras.x + 0.5);
  // Colours go to the surface multiplied by alpha, so that one draw call can hold both: what covers, and what is added and
  // covers nothing. What replaces the surface stays unmultiplied.
  int mode = int(extras.y + 0.5);
  unmultiplied = float(mode == 2);
  colour = vec4(vertexColour.rgb * max(vertexColour.a, unmultiplied), mode == 1 ? 0.0 : vertexColour.a);
  vec4 place = wvp * vec4(position, 0.0, 1.0);
  gl_Position = vec4(place.x, -place.y, 0.0, 1.0);
}
)";

const char* const FragmentHead = R"(#version 330 core
in vec2 uv;
in vec4 colour;
flat in vec4 range;
flat in int slot;
flat in float unmultiplied;
out vec4 result;
)";

const char* const OneTexture = R"(uniform sampler2D picture;
void main() {
  vec4 texel = texture(picture, clamp(uv, range.xy, range.zw));
  result = vec4(texel.rgb * max(texel.a, unmultiplied), texel.a) * colour;
}
)";

// Samplers can't be picked by a varying number, and the choice of level needs the slopes from outside the branches.
std::string ManyTextures() {
  std::string source =
      "uniform sampler2D pictures[8];\nvoid main() {\n  vec2 at = clamp(uv, range.xy, range.zw);\n"
      "  vec2 across = dFdx(uv), down = dFdy(uv);\n  vec4 texel;\n";
  for (int i = 0; i < SpriteTextures; ++i) {
    const std::string number = std::to_string(i);
    source += (i ? "  else " : "  ") + (i < SpriteTextures - 1 ? "if (slot == " + number + ") " : std::string());
    source += "texel = textureGrad(pictures[" + number + "], at, across, down);\n";
  }
  return source + "  result = vec4(texel.rgb * max(texel.a, unmultiplied), texel.a) * colour;\n}\n";
}

GLuint MakeProgram(const std::string& fragment) {
  std::string messages;
  const GLuint program = LinkProgram(VertexShader, FragmentHead + fragment, messages);
  if (!program) fprintf(stderr, "The sprite shader could not be built: %s\n", messages.c_str());
  glUseProgram(program);
  return program;
}

void DescribePart(GLuint part, int count, GLenum type, bool normalised, std::size_t offset) {
  glEnableVertexAttribArray(part);
  glVertexAttribPointer(part, count, type, normalised, sizeof(SpriteVertex), reinterpret_cast<const void*>(offset));
}

}  // namespace

SpritePipeline::SpritePipeline() : capacity_(QuadsPerCall * 4) {
  programs_[0] = MakeProgram(OneTexture);
  programs_[1] = MakeProgram(ManyTextures());
  for (int i = 0; i < SpriteTextures; ++i)
    glUniform1i(glGetUniformLocation(programs_[1], ("pictures[" + std::to_string(i) + "]").c_str()), i);
  for (int i = 0; i < 2; ++i) matrixPlaces_[i] = glGetUniformLocation(programs_[i], "wvp");

  glGenVertexArrays(1, &vertexArray_);
  glBindVertexArray(vertexArray_);
  glGenBuffers(1, &vertexBuffer_);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(capacity_ * 4 * sizeof(SpriteVertex)), nullptr, GL_STREAM_DRAW);
  DescribePart(Position, 2, GL_FLOAT, false, offsetof(SpriteVertex, x));
  DescribePart(TexCoord, 2, GL_FLOAT, false, offsetof(SpriteVertex, u));
  DescribePart(VertexColour, 4, GL_UNSIGNED_BYTE, true, offsetof(SpriteVertex, colour));
  DescribePart(Limits, 4, GL_UNSIGNED_SHORT, true, offsetof(SpriteVertex, limits));
  DescribePart(Extras, 2, GL_UNSIGNED_BYTE, false, offsetof(SpriteVertex, slot));

  std::vector<std::uint16_t> indices;
  indices.reserve(QuadsPerCall * 6);
  for (std::size_t quad = 0; quad < QuadsPerCall; ++quad)
    for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(std::uint16_t(quad * 4 + corner));
  glGenBuffers(1, &indexBuffer_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
}

void SpritePipeline::UseProgram(bool manyTextures) {
  glUseProgram(programs_[manyTextures]);
  glUniformMatrix4fv(matrixPlaces_[manyTextures], 1, GL_FALSE, GetPixelMatrix().m[0]);
}

void SpritePipeline::Upload(const SpriteVertex* vertices, std::size_t quadCount) {
  glBindVertexArray(vertexArray_);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
  constexpr std::size_t quadSize = 4 * sizeof(SpriteVertex);
  // The device may still read what was drawn before, so each upload takes fresh room, and a new buffer when that is
  // used up.
  if (used_ + quadCount > capacity_) {
    capacity_ = std::max(capacity_, quadCount);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(capacity_ * quadSize), nullptr, GL_STREAM_DRAW);
    used_ = 0;
  }
  const auto offset = GLintptr(used_ * quadSize), size = GLsizeiptr(quadCount * quadSize);
  void* target = glMapBufferRange(GL_ARRAY_BUFFER, offset, size,
                                  GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_RANGE_BIT | GL_MAP_UNSYNCHRONIZED_BIT);
  if (target) std::memcpy(target, vertices, std::size_t(size));
  glUnmapBuffer(GL_ARRAY_BUFFER);
  base_ = used_;
  used_ += quadCount;
}

void SpritePipeline::Draw(std::size_t firstQuad, std::size_t quadCount) {
  while (quadCount > 0) {
    const std::size_t count = std::min(quadCount, QuadsPerCall);
    glDrawElementsBaseVertex(GL_TRIANGLES, GLsizei(count * 6), GL_UNSIGNED_SHORT, nullptr,
                             GLint((base_ + firstQuad) * 4));
    ++GetGl()->drawCalls;
    firstQuad += count;
    quadCount -= count;
  }
}

SpritePipeline& GetSpritePipeline() {
  static std::unique_ptr<SpritePipeline> pipeline;
  static unsigned context = 0;
  if (!pipeline || context != GetContextNumber()) {
    pipeline = std::make_unique<SpritePipeline>();
    context = GetContextNumber();
  }
  return *pipeline;
}

}  // namespace platform
