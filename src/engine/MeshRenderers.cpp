#include "engine/MeshRenderers.h"

#include <cmath>
#include <numbers>

using platform::MeshVertex;

void RendererMesh::Build() {
  platform::ComputeNormalsAndTangents(vertices, indices);
  mesh = std::make_unique<platform::Mesh>(vertices, indices);
}

SphereRenderer::SphereRenderer(u32 segments) {
  constexpr float pi = std::numbers::pi_v<float>;
  const float count = float(segments);
  const u32 row = segments + 1;
  for (u32 i = 0; i <= segments; ++i) {
    for (u32 j = 0; j <= segments; ++j) {
      float v = float(i) / count, u = float(j) / count;
      float latitude = pi * v - pi / 2, longitude = 2 * pi * u - pi;
      platform::Vector3 point = {std::cos(longitude) * std::cos(latitude), std::sin(latitude),
                                 std::sin(longitude) * std::cos(latitude)};
      sphere.vertices.push_back({point, point, u, 1 - v, {}, {}});
    }
  }
  for (u32 i = 0; i < segments; ++i) {
    for (u32 j = 0; j < segments; ++j) {
      u32 corner = row * i + j;
      for (u32 index : {corner, corner + row, corner + row + 1, corner, corner + row + 1, corner + 1}) {
        sphere.indices.push_back(u16(index));
      }
    }
  }
  sphere.Build();
}

void SphereRenderer::Render() const {
  sphere.mesh->Draw();
}

QuadRenderer::QuadRenderer() {
  // From the lower right corner on, clockwise for who looks along z. The picture's left edge is at -x.
  auto corner = [](float x, float y) {
    MeshVertex vertex;
    vertex.position = {x, y, 0};
    vertex.u = x + 0.5f;
    vertex.v = 0.5f - y;
    return vertex;
  };
  constexpr float h = 0.5f;
  front.vertices = {corner(h, -h), corner(-h, -h), corner(-h, h), corner(h, h)};
  back.vertices = {corner(-h, -h), corner(h, -h), corner(h, h), corner(-h, h)};
  for (RendererMesh* side : {&front, &back}) {
    side->indices = {0, 1, 2, 0, 2, 3};
    side->Build();
  }
}

void QuadRenderer::Render(const TexturePtr& texture, const Colour& colour, const platform::Matrix& world) const {
  using platform::GetTransform, platform::TransformKind;
  for (const RendererMesh* side : {&front, &back}) {
    platform::DrawMesh(*side->mesh, texture.get(), {colour.r, colour.g, colour.b, colour.a}, world,
                       GetTransform(TransformKind::View), GetTransform(TransformKind::Projection));
  }
}

void QuadRenderer::ScrollTexture(const Vector2& offset) {
  if (offset == Vector2{}) return;
  for (auto [side, sign] : {std::pair(&front, 1.0f), std::pair(&back, -1.0f)}) {
    for (MeshVertex& vertex : side->vertices) {
      vertex.u += offset.x * sign;
      vertex.v += offset.y * sign;
    }
    side->mesh->Update(side->vertices);
  }
}
