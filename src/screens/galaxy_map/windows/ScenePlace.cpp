#include "screens/galaxy_map/windows/ScenePlace.h"

#include "engine/Projection.h"
#include "platform/Device.h"

namespace galaxyMapView {

Vector3 FindScenePlace(float x, float y) {
  using platform::TransformKind;
  constexpr Vector3 depth{0, 0, 40};
  // The map's own camera must not move what belongs to a panel.
  const platform::Matrix camera = platform::GetTransform(TransformKind::View);
  platform::SetTransform(TransformKind::View, {});
  Vector3 place;
  UnprojectScreenPoint(x, y, place, depth);
  platform::SetTransform(TransformKind::View, camera);
  return place;
}

}  // namespace galaxyMapView
