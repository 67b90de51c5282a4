#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "platform/Device.h"

namespace platform {

class Texture;

struct MeshVertex {
  Vector3 position, normal;
  float u = 0, v = 0;
  Vector3 tangent, binormal;  // along u and along v

  friend bool operator==(const MeshVertex&, const MeshVertex&) = default;
};
static_assert(sizeof(MeshVertex) == 56);

// Fills in normals, tangents and binormals from positions, texture coordinates and triangles. Vertices in the same
// place share a normal, so that a seam in the texture doesn't show in the light.
void ComputeNormalsAndTangents(std::vector<MeshVertex>& vertices, const std::vector<std::uint16_t>& indices);

// Triangles on the graphics device, three indices each; clockwise ones, as seen on the screen, face the viewer. Meshes
// survive a reset of the device.
class Mesh {
 public:
  // Indices beyond the vertices are refused: the mesh is then empty and draws nothing.
  Mesh(const std::vector<MeshVertex>& vertices, const std::vector<std::uint16_t>& indices);
  ~Mesh();
  Mesh(const Mesh&) = delete;
  Mesh& operator=(const Mesh&) = delete;

  // New vertices for the same triangles, in the same number.
  void Update(const std::vector<MeshVertex>& vertices);

  // Between BeginPass and EndPass of an effect. Outside it draws nothing.
  void Draw() const;

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

// A lamp at a place; its light falls off with 1 / (attenuation x distance), at most to its colour's full strength.
struct PointLight {
  Vector3 position = {};
  Colour colour = {};
  float attenuation = 0.02f;
};

// Draws a mesh without an effect file: the texture (white without one) times the colour, lit when there is a lamp.
void DrawMesh(const Mesh& mesh, const Texture* texture, const Colour& colour, const Matrix& world, const Matrix& view,
              const Matrix& projection, const PointLight* light = nullptr);

}  // namespace platform
