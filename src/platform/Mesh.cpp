#include "platform/Mesh.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <map>
#include <tuple>

#include "platform/EffectFile.h"
#include "platform/GlDevice.h"
#include "platform/ShaderEffect.h"

namespace platform {
namespace {

void DescribePart(GLuint part, int count, std::size_t offset) {
  glEnableVertexAttribArray(part);
  glVertexAttribPointer(part, count, GL_FLOAT, GL_FALSE, sizeof(MeshVertex), reinterpret_cast<const void*>(offset));
}

// A picture in a colour, with or without a lamp.
const char* const PlainEffect = R"(
@shared
uniform mat4 world;
uniform vec4 paint;
uniform bool isLit;
uniform bool hidesWhatIsBehind;
uniform vec3 lampPlace;
uniform vec3 lampColour;
uniform float lampAttenuation;
@technique Plain
@pass Main
@vertex
out vec3 place;
out vec3 facing;
void main() {
  uv = texCoord;
  colour = vec4(1.0);
  place = (world * vec4(position, 1.0)).xyz;
  facing = mat3(world) * normal;
  Place(wvp * vec4(position, 1.0));
}
@fragment
in vec3 place;
in vec3 facing;
void main() {
  vec3 light = vec3(1.0);
  if (isLit) {
    vec3 way = lampPlace - place;
    float distance = max(length(way), 0.0001);
    float strength = min(1.0, 1.0 / max(lampAttenuation * distance, 0.0001));
    light = lampColour * strength * max(dot(normalize(facing), way / distance), 0.0);
  }
  result = texture(DiffuseMap, uv) * paint * vec4(light, 1.0);
  if (hidesWhatIsBehind && result.a < 8.0 / 255.0) discard;  // nearly clear
}
)";

ShaderEffect* GetPlainEffect() {
  static std::shared_ptr<ShaderEffect> effect;
  static unsigned context = 0;
  if (!effect || context != GetContextNumber()) {
    std::string messages;
    effect = ShaderEffect::FromText(PlainEffect, messages);
    context = GetContextNumber();
  }
  return effect.get();
}

}  // namespace

void ComputeNormalsAndTangents(std::vector<MeshVertex>& vertices, const std::vector<std::uint16_t>& indices) {
  std::map<std::tuple<long, long, long>, Vector3> normals;
  const auto place = [](const Vector3& p) {
    return std::tuple(std::lround(p.x * 1e5f), std::lround(p.y * 1e5f), std::lround(p.z * 1e5f));
  };
  for (MeshVertex& vertex : vertices) vertex.tangent = vertex.binormal = {};
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
    const std::uint16_t corners[3] = {indices[i], indices[i + 1], indices[i + 2]};
    if (std::max({corners[0], corners[1], corners[2]}) >= vertices.size()) continue;
    const MeshVertex &a = vertices[corners[0]], &b = vertices[corners[1]], &c = vertices[corners[2]];
    const Vector3 ab = b.position - a.position, ac = c.position - a.position;
    const Vector3 normal = Cross(ab, ac);  // as long as the triangle is large
    const float du1 = b.u - a.u, dv1 = b.v - a.v, du2 = c.u - a.u, dv2 = c.v - a.v;
    const float area = du1 * dv2 - du2 * dv1;
    const Vector3 alongU = area != 0 ? (ab * dv2 - ac * dv1) * (1 / area) : Vector3();
    const Vector3 alongV = area != 0 ? (ac * du1 - ab * du2) * (1 / area) : Vector3();
    for (const std::uint16_t corner : corners) {
      MeshVertex& vertex = vertices[corner];
      Vector3& sum = normals[place(vertex.position)];
      sum = sum + normal;
      vertex.tangent = vertex.tangent + alongU;
      vertex.binormal = vertex.binormal + alongV;
    }
  }
  for (MeshVertex& vertex : vertices) {
    vertex.normal = Normalise(normals[place(vertex.position)]);
    vertex.tangent = Normalise(vertex.tangent - vertex.normal * Dot(vertex.tangent, vertex.normal));
    vertex.binormal = Normalise(vertex.binormal - vertex.normal * Dot(vertex.binormal, vertex.normal));
  }
}

struct Mesh::Impl {
  GLuint vertexArray = 0, buffers[2] = {};
  std::size_t vertexCount = 0;
  GLsizei indexCount = 0;
  unsigned context = 0;

  bool IsUsable() const { return indexCount > 0 && GetGl() && context == GetContextNumber(); }
};

Mesh::Mesh(const std::vector<MeshVertex>& vertices, const std::vector<std::uint16_t>& indices)
    : impl_(std::make_unique<Impl>()) {
  const bool isSound = !indices.empty() && *std::max_element(indices.begin(), indices.end()) < vertices.size();
  if (!GetGl() || !isSound) return;
  impl_->context = GetContextNumber();
  impl_->vertexCount = vertices.size();
  impl_->indexCount = GLsizei(indices.size());
  glGenVertexArrays(1, &impl_->vertexArray);
  glGenBuffers(2, impl_->buffers);
  glBindVertexArray(impl_->vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, impl_->buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(MeshVertex)), vertices.data(), GL_DYNAMIC_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, impl_->buffers[1]);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
  DescribePart(Position, 3, offsetof(MeshVertex, position));
  DescribePart(Normal, 3, offsetof(MeshVertex, normal));
  DescribePart(TexCoord, 2, offsetof(MeshVertex, u));
  DescribePart(Tangent, 3, offsetof(MeshVertex, tangent));
  DescribePart(Binormal, 3, offsetof(MeshVertex, binormal));
}

Mesh::~Mesh() {
  if (!impl_->IsUsable()) return;
  glDeleteVertexArrays(1, &impl_->vertexArray);
  glDeleteBuffers(2, impl_->buffers);
}

void Mesh::Update(const std::vector<MeshVertex>& vertices) {
  if (!impl_->IsUsable() || vertices.size() != impl_->vertexCount) return;
  glBindBuffer(GL_ARRAY_BUFFER, impl_->buffers[0]);
  glBufferSubData(GL_ARRAY_BUFFER, 0, GLsizeiptr(vertices.size() * sizeof(MeshVertex)), vertices.data());
}

void Mesh::Draw() const {
  if (!impl_->IsUsable() || !GetGl()->currentEffect) return;
  ApplyEffectParameters(*GetGl()->currentEffect);
  glBindVertexArray(impl_->vertexArray);
  glVertexAttrib4f(VertexColour, 1, 1, 1, 1);
  glDrawElements(GL_TRIANGLES, impl_->indexCount, GL_UNSIGNED_SHORT, nullptr);
  ++GetGl()->drawCalls;
}

void DrawMesh(const Mesh& mesh, const Texture* texture, const Colour& colour, const Matrix& world, const Matrix& view,
              const Matrix& projection, const PointLight* light) {
  if (!GetGl()) return;
  ShaderEffect* effect = GetPlainEffect();
  if (!effect) return;
  effect->SetMatrix("wvp", world * view * projection);
  effect->SetMatrix("world", world);
  effect->SetFloats("paint", &colour.red, 4);
  effect->SetBool("isLit", light != nullptr);
  effect->SetBool("hidesWhatIsBehind", IsDepthWritten());
  if (light) {
    effect->SetFloats("lampPlace", &light->position.x, 3);
    effect->SetFloats("lampColour", &light->colour.red, 3);
    effect->SetFloat("lampAttenuation", light->attenuation);
  }
  effect->BeginPass(0);
  SetEffectPicture(*effect, texture && texture->GetStorage() ? texture->GetStorage() : GetGl()->white, GetGl()->blend);
  mesh.Draw();
  effect->EndPass();
}

}  // namespace platform
