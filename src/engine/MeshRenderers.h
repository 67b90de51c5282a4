// The two generated shapes that all 3D pictures are made of: a sphere of radius 1 and a unit square. A renderer keeps
// its arrays, so that it can scroll a texture over its shape. Bodies share their renderers.
#pragma once

#include <memory>
#include <vector>

#include "engine/Texture.h"
#include "foundation/Colour.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "platform/Mesh.h"

struct RendererMesh {
  void Build();

  std::unique_ptr<platform::Mesh> mesh;
  std::vector<platform::MeshVertex> vertices;
  std::vector<u16> indices;  // three for each triangle
};

class SphereRenderer {
 public:
  explicit SphereRenderer(u32 segments = 60);

  void Render() const;  // within the pass of an effect

 private:
  RendererMesh sphere;
};

// Seen from both sides, the picture the same way round in space.
class QuadRenderer {
 public:
  QuadRenderer();

  // The texture in the colour, with the view and the projection of the device.
  void Render(const TexturePtr& texture, const Colour& colour, const platform::Matrix& world) const;

  // Moves the picture over the square, in texture units.
  void ScrollTexture(const Vector2& offset);

 private:
  RendererMesh front, back;
};
