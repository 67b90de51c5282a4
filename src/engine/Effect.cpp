#include "engine/Effect.h"

#include <map>

#include "app/CAsh.h"
#include "foundation/Log.h"
#include "platform/ShaderEffect.h"

namespace {

// The compiled effects in use, by file name. It holds none of them itself.
std::map<std::string, std::weak_ptr<platform::ShaderEffect>>& LoadedEffects() {
  static std::map<std::string, std::weak_ptr<platform::ShaderEffect>> effects;
  return effects;
}

}  // namespace

bool Effect::Load(const std::string& file) {
  compiled = nullptr;
  fileName = file;
  std::weak_ptr<platform::ShaderEffect>& entry = LoadedEffects()[file];
  compiled = entry.lock();
  if (!compiled) {
    std::string messages;
    compiled = platform::ShaderEffect::Load(file, &messages);
    if (!messages.empty()) WriteLog(logs::effects, file + ": " + messages, true);
    entry = compiled;
  }
  return IsLoaded();
}

void Effect::SetFloat(std::string_view name, float value) {
  if (compiled) compiled->SetFloat(name, value);
}

void Effect::SetFloatArray(std::string_view name, const float* values, int count) {
  if (compiled) compiled->SetFloats(name, values, count);
}

void Effect::SetColour(std::string_view name, const Colour& colour) {
  SetFloatArray(name, &colour.r, 4);
}

void Effect::SetBool(std::string_view name, bool value) {
  if (compiled) compiled->SetBool(name, value);
}

void Effect::SetMatrix(std::string_view name, const platform::Matrix& matrix) {
  if (compiled) compiled->SetMatrix(name, matrix);
}

void Effect::SetTexture(std::string_view name, const TexturePtr& texture) {
  if (compiled) compiled->SetTexture(name, texture.get());
}

void Effect::SetTechnique(std::string_view name) {
  if (compiled) compiled->SelectTechnique(name);
}

std::shared_ptr<Effect>& CAsh::GetEffect(const std::string& fileName) {
  std::shared_ptr<Effect>& effect = effects[fileName];
  if (!effect) {
    effect = std::make_shared<Effect>();
    effect->Load(fileName);
  }
  return effect;
}
