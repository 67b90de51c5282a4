// One effect file as the drawing code uses it: its parameters are set by name, a technique is chosen, and its passes
// are drawn. Effects of the same file share one compiled program, parameters included; the file is compiled again once
// nobody holds it.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/Texture.h"
#include "foundation/Colour.h"
#include "platform/Maths.h"

namespace platform {
class ShaderEffect;
}

class Effect {
 public:
  // What the effect held before is given up first. False, and an empty effect, when the file cannot be read or
  // compiled. What the compiler says goes to the log.
  bool Load(const std::string& file);

  bool IsLoaded() const { return compiled != nullptr; }
  platform::ShaderEffect* GetCompiled() const { return compiled.get(); }

  // A name that the file doesn't declare changes nothing.
  void SetFloat(std::string_view name, float value);
  void SetFloatArray(std::string_view name, const float* values, int count);
  void SetColour(std::string_view name, const Colour& colour);
  void SetBool(std::string_view name, bool value);
  void SetMatrix(std::string_view name, const platform::Matrix& matrix);
  void SetTexture(std::string_view name, const TexturePtr& texture);
  void SetTechnique(std::string_view name);

 private:
  std::shared_ptr<platform::ShaderEffect> compiled;
  std::string fileName;
};
