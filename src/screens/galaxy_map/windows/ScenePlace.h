// Where 3D pictures stand in a panel: the frame shifts them by the panel's own place.
#pragma once

#include "engine/Transform3D.h"

namespace galaxyMapView {

// The place in the scene that a pixel shows while the camera looks straight at it.
Vector3 FindScenePlace(float x, float y);

}  // namespace galaxyMapView
