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

Vector3 ProjectWorldToScreen(const Vector3& point) {
  Vector3 clip = TransformPoint(point, SceneMatrix());
  return {(clip.x + 1) * 0.5f * static_cast<float>(backBufferWidth),
          (1 - clip.y) * 0.5f * static_cast<float>(backBufferHeight), clip.z};
}

void UnprojectScreenPoint(float x, float y, Vector3& out, const Vector3& reference) {
  Vector3 clip = {2 * x / static_cast<float>(backBufferWidth) - 1, 1 - 2 * y / static_cast<float>(backBufferHeight),
                  ProjectWorldToScreen(reference).z};
  out = TransformPoint(clip, Inverse(SceneMatrix()));
  out.z = reference.z;
}
