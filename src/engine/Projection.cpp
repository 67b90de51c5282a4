#include "engine/Projection.h"

#include "foundation/Screen.h"
#include "platform/Device.h"

namespace {

platform::Matrix SceneMatrix() {
  using platform::GetTransform, platform::TransformKind;
  return GetTransform(TransformKind::World) * GetTransform(TransformKind::View) *
         GetTransform(TransformKind::Projection);
}

}  // namespace

Vector3 ProjectThroughViewport(const Viewport& viewport, const platform::Matrix& world, const platform::Matrix& view,
                               const platform::Matrix& projection, const Vector3& point) {
  const Vector3 clip = TransformPoint(point, world * view * projection);
  return {(clip.x + 1) * 0.5f * float(viewport.width) + float(viewport.x),
          (1 - clip.y) * 0.5f * float(viewport.height) + float(viewport.y),
          (viewport.maxZ - viewport.minZ) * clip.z + viewport.minZ};
}

Vector3 ProjectWorldToScreen(const Vector3& point) {
  using platform::GetTransform, platform::TransformKind;
  const Viewport screen{0, 0, unsigned(backBufferWidth), unsigned(backBufferHeight)};
  return ProjectThroughViewport(screen, GetTransform(TransformKind::World), GetTransform(TransformKind::View),
                                GetTransform(TransformKind::Projection), point);
}

void UnprojectScreenPoint(float x, float y, Vector3& out, const Vector3& reference) {
  Vector3 clip = {2 * x / float(backBufferWidth) - 1, 1 - 2 * y / float(backBufferHeight),
                  ProjectWorldToScreen(reference).z};
  out = TransformPoint(clip, Inverse(SceneMatrix()));
  out.z = reference.z;
}
