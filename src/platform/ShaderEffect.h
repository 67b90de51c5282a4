#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/Maths.h"

namespace platform {

class Texture;

// An effect file: GLSL (version 330) with named techniques, passes and parameters.
//
// The file is read line by line; a line that begins with "@" says what follows:
//
//   @shared                  GLSL for both stages: parameters (uniform), functions, constants
//   @technique Name          begins a technique; the first one is current after loading
//   @pass Name options...    begins a pass of it. Options: blend=alpha|additive|none, depth=none|test|write|both,
//                            cull=none|front|back. What isn't named stays as the device or the sprite has it
//   @vertex                  GLSL of the vertex stage
//   @fragment                GLSL of the fragment stage
//
// "@vertex" and "@fragment" before the first technique, or between "@technique" and its first pass, serve all passes
// below that have none of their own. Without any "@vertex" the standard one below is used. Names may hold letters,
// digits and
// "_". "//" comments may stand anywhere in GLSL and on lines of their own.
//
// What the GLSL finds declared:
//
//   both      uniform mat4 wvp; uniform sampler2D DiffuseMap;
//   vertex    in vec3 position, normal, tangent, binormal; in vec2 texCoord; in vec4 vertexColour;
//             void Place(vec4 clip): sets the result; call it once, with wvp * vec4(position, 1.0) as a rule
//             out vec2 uv; out vec4 colour
//   fragment  in vec2 uv; in vec4 colour; out vec4 result (alpha not multiplied in)
//
//   standard vertex stage    void main() { uv = texCoord; colour = vertexColour; Place(wvp * vec4(position, 1.0)); }
//
// Matrices arrive so that "matrix * vec4" in GLSL is the row vector times the matrix. Between the stages a file may
// declare more, "out vec3 name" and "in vec3 name". A sampler without a texture reads 0 in all channels. Flags are
// "uniform bool".
//
// An example:
//
//   @shared
//   uniform float gTime;
//   @technique Pulse
//   @pass Main blend=alpha
//   @fragment
//   void main() { result = texture(DiffuseMap, uv) * colour * vec4(vec3(0.5 + 0.5 * sin(gTime)), 1.0); }
class ShaderEffect {
 public:
  // Empty when the file is missing or has a fault. `messages`, when given, gets what the file's reader and the compiler
  // said, warnings too, with the file's own line numbers. Without a device the file is read but not compiled.
  static std::shared_ptr<ShaderEffect> Load(std::string_view path, std::string* messages = nullptr);
  // The same from a text.
  static std::shared_ptr<ShaderEffect> FromText(std::string_view text, std::string& messages);
  ~ShaderEffect();
  ShaderEffect(const ShaderEffect&) = delete;
  ShaderEffect& operator=(const ShaderEffect&) = delete;

  // Parameters keep their value until it is set again, through all techniques. Names that the file lacks are ignored.
  void SetMatrix(std::string_view name, const Matrix& value);
  void SetTexture(std::string_view name, const Texture* texture);
  void SetFloat(std::string_view name, float value);
  void SetFloats(std::string_view name, const float* values, int count);  // 1 to 4
  void SetBool(std::string_view name, bool value);

  // False, and the old one stays, when the file has no such technique.
  bool SelectTechnique(std::string_view name);
  const std::string& GetTechnique() const;

  // The passes of the current technique. Between BeginPass and EndPass meshes are drawn with it; parameters that are
  // set in between count from the next mesh on. False, and nothing to end, for a pass that doesn't exist.
  int GetPassCount() const;
  const std::string& GetPassName(int pass) const;
  bool BeginPass(int pass);
  void EndPass();

  struct Impl;
  explicit ShaderEffect(std::unique_ptr<Impl> impl);
  Impl& GetImpl() { return *impl_; }  // for the platform's own drawing

 private:
  std::unique_ptr<Impl> impl_;
};

}  // namespace platform
