#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Device.h"

// The form of effect files, apart from the device that compiles them. ShaderEffect.h describes it.
namespace platform {

class ShaderEffect;
struct TextureStorage;

struct EffectPass {
  std::string name;
  std::optional<Blend> blend;
  std::optional<bool> depthTest, depthWrite;
  std::optional<Culling> culling;
  std::string vertex, fragment;  // whole shaders, ready for the compiler
};

struct EffectTechnique {
  std::string name;
  std::vector<EffectPass> passes;
};

// --- EffectFile.cpp

// The file's techniques; none, with a message, when it has a fault.
std::vector<EffectTechnique> ReadEffect(std::string_view text, std::string& messages);

// --- ShaderEffect.cpp

// Inside a pass: sends the parameters that have changed, for what is drawn next.
void ApplyEffectParameters(ShaderEffect& effect);
// The same with another texture under "DiffuseMap", and blended like this where the pass doesn't say how.
void SetEffectPicture(ShaderEffect& effect, const std::shared_ptr<TextureStorage>& texture, Blend blend);

}  // namespace platform
