#include "platform/ShaderEffect.h"

#include <algorithm>
#include <array>
#include <map>

#include "platform/EffectFile.h"
#include "platform/GlDevice.h"
#include "platform/Paths.h"

namespace platform {
namespace {

struct Parameter {
  std::array<float, 16> values{};
  std::shared_ptr<TextureStorage> texture;
  unsigned version = 1;  // grows with each change
};

// One uniform of a compiled pass.
struct Uniform {
  GLint place;
  GLenum type;
  int unit;  // of a sampler
  Parameter* parameter;
  unsigned sentVersion = 0;
};

struct Program {
  GLuint id = 0;
  std::vector<Uniform> uniforms;
};

void Send(const Uniform& uniform) {
  const float* values = uniform.parameter->values.data();
  const GLint flag = values[0] != 0;
  switch (uniform.type) {
    case GL_FLOAT:
      return glUniform1f(uniform.place, values[0]);
    case GL_FLOAT_VEC2:
      return glUniform2fv(uniform.place, 1, values);
    case GL_FLOAT_VEC3:
      return glUniform3fv(uniform.place, 1, values);
    case GL_FLOAT_VEC4:
      return glUniform4fv(uniform.place, 1, values);
    case GL_FLOAT_MAT4:
      return glUniformMatrix4fv(uniform.place, 1, GL_FALSE, values);
    case GL_BOOL:
      return glUniform1i(uniform.place, flag);
    case GL_INT:
      return glUniform1i(uniform.place, GLint(values[0]));
    default:
      return;
  }
}

}  // namespace

struct ShaderEffect::Impl {
  std::vector<EffectTechnique> techniques;
  std::vector<std::vector<Program>> programs;  // for each technique's passes
  std::map<std::string, Parameter, std::less<>> parameters;
  std::size_t technique = 0;
  Program* current = nullptr;  // between BeginPass and EndPass
  const EffectPass* currentPass = nullptr;
  unsigned context = 0;

  ~Impl();
  bool Compile(std::string& messages);
  Program ReadProgram(GLuint id);
  void Apply();  // sends what has changed and binds the textures
  void Set(std::string_view name, const float* values, int count);
};

ShaderEffect::Impl::~Impl() {
  if (!GetGl() || context != GetContextNumber()) return;
  for (const auto& passes : programs)
    for (const Program& program : passes) glDeleteProgram(program.id);
}

// The uniforms that the compiler has kept, each tied to the parameter of its name.
Program ShaderEffect::Impl::ReadProgram(GLuint id) {
  Program program{id, {}};
  glUseProgram(id);
  GLint count = 0;
  glGetProgramiv(id, GL_ACTIVE_UNIFORMS, &count);
  int unit = 0;
  for (GLint i = 0; i < count; ++i) {
    char name[128];
    GLint size = 0;
    GLenum type = 0;
    glGetActiveUniform(id, GLuint(i), sizeof name, nullptr, &size, &type, name);
    const GLint place = glGetUniformLocation(id, name);
    if (place < 0) continue;
    const auto [found, isNew] = parameters.try_emplace(name);
    if (type == GL_SAMPLER_2D) {
      glUniform1i(place, unit++);
    } else if (isNew && type != GL_FLOAT_MAT4) {
      // The file's own starting value.
      if (type == GL_BOOL || type == GL_INT) {
        GLint value = 0;
        glGetUniformiv(id, place, &value);
        found->second.values[0] = float(value);
      } else {
        glGetUniformfv(id, place, found->second.values.data());
      }
    }
    program.uniforms.push_back({place, type, type == GL_SAMPLER_2D ? unit - 1 : -1, &found->second});
  }
  return program;
}

bool ShaderEffect::Impl::Compile(std::string& messages) {
  context = GetContextNumber();
  for (const EffectTechnique& technique : techniques) {
    programs.emplace_back();
    for (const EffectPass& pass : technique.passes) {
      std::string said;
      const GLuint id = LinkProgram(pass.vertex, pass.fragment, said);
      if (!said.empty()) messages += technique.name + ", " + pass.name + ": " + said + "\n";
      if (!id) return false;
      programs.back().push_back(ReadProgram(id));
    }
  }
  return true;
}

void ShaderEffect::Impl::Apply() {
  for (Uniform& uniform : current->uniforms) {
    if (uniform.unit >= 0) {
      const std::shared_ptr<TextureStorage>& texture = uniform.parameter->texture;
      (texture ? texture : GetGl()->none)->Bind(uniform.unit);
    } else if (uniform.sentVersion != uniform.parameter->version) {
      Send(uniform);
      uniform.sentVersion = uniform.parameter->version;
    }
  }
}

void ShaderEffect::Impl::Set(std::string_view name, const float* values, int count) {
  const auto found = parameters.find(name);
  if (found == parameters.end()) return;
  Parameter& parameter = found->second;
  if (std::equal(values, values + count, parameter.values.begin())) return;
  std::copy_n(values, count, parameter.values.begin());
  ++parameter.version;
}

ShaderEffect::ShaderEffect(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
ShaderEffect::~ShaderEffect() = default;

std::shared_ptr<ShaderEffect> ShaderEffect::Load(std::string_view path, std::string* messages) {
  std::string unread, text;
  std::string& said = messages ? *messages : unread;
  said.clear();
  if (!ReadWholeFile(path, text)) {
    said = "The file can't be read";
    return nullptr;
  }
  return FromText(text, said);
}

std::shared_ptr<ShaderEffect> ShaderEffect::FromText(std::string_view text, std::string& messages) {
  auto impl = std::make_unique<Impl>();
  impl->techniques = ReadEffect(text, messages);
  if (impl->techniques.empty() || (GetGl() && !impl->Compile(messages))) return nullptr;
  return std::make_shared<ShaderEffect>(std::move(impl));
}

void ShaderEffect::SetMatrix(std::string_view name, const Matrix& value) {
  impl_->Set(name, value.m[0], 16);
}
void ShaderEffect::SetFloat(std::string_view name, float value) {
  impl_->Set(name, &value, 1);
}
void ShaderEffect::SetFloats(std::string_view name, const float* values, int count) {
  impl_->Set(name, values, std::clamp(count, 0, 4));
}
void ShaderEffect::SetBool(std::string_view name, bool value) {
  SetFloat(name, value);
}

void ShaderEffect::SetTexture(std::string_view name, const Texture* texture) {
  const auto found = impl_->parameters.find(name);
  if (found == impl_->parameters.end()) return;
  found->second.texture = texture ? texture->GetStorage() : nullptr;
  if (found->second.texture) found->second.texture->WantMips();
}

void SetEffectPicture(ShaderEffect& effect, const std::shared_ptr<TextureStorage>& texture, Blend blend) {
  ShaderEffect::Impl& impl = effect.GetImpl();
  if (const auto found = impl.parameters.find("DiffuseMap"); found != impl.parameters.end())
    found->second.texture = texture;
  ApplyBlend(impl.currentPass->blend.value_or(blend));
  impl.Apply();
}

bool ShaderEffect::SelectTechnique(std::string_view name) {
  const auto& techniques = impl_->techniques;
  const auto found = std::find_if(techniques.begin(), techniques.end(), [&](const auto& t) { return t.name == name; });
  if (found == techniques.end()) return false;
  impl_->technique = std::size_t(found - techniques.begin());
  return true;
}

const std::string& ShaderEffect::GetTechnique() const {
  return impl_->techniques[impl_->technique].name;
}

int ShaderEffect::GetPassCount() const {
  return int(impl_->techniques[impl_->technique].passes.size());
}

const std::string& ShaderEffect::GetPassName(int pass) const {
  static const std::string none;
  return pass >= 0 && pass < GetPassCount() ? impl_->techniques[impl_->technique].passes[pass].name : none;
}

bool ShaderEffect::BeginPass(int pass) {
  if (!GetGl() || impl_->context != GetContextNumber() || pass < 0 || pass >= GetPassCount()) return false;
  const EffectPass& states = impl_->techniques[impl_->technique].passes[pass];
  impl_->current = &impl_->programs[impl_->technique][pass];
  impl_->currentPass = &states;
  glUseProgram(impl_->current->id);
  const GlDevice& device = *GetGl();
  ApplyDepth(states.depthTest.value_or(device.depthTest), states.depthWrite.value_or(device.depthWrite));
  ApplyCulling(states.culling.value_or(device.culling));
  ApplyBlend(states.blend.value_or(device.blend));
  GetGl()->currentEffect = this;
  return true;
}

void ShaderEffect::EndPass() {
  if (!impl_->current) return;
  impl_->current = nullptr;
  if (!GetGl()) return;
  GetGl()->currentEffect = nullptr;
  GetGl()->ApplyState();
}

void ApplyEffectParameters(ShaderEffect& effect) {
  effect.GetImpl().Apply();
}

}  // namespace platform
