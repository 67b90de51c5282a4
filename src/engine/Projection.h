// From the scene to the screen and back, with the transforms and the back buffer of the graphics device.
#pragma once

#include "engine/Transform3D.h"

struct Viewport {
  unsigned x = 0, y = 0, width = 0, height = 0;
  float minZ = 0, maxZ = 1;
};

// The pixel of a point and its depth. One behind the camera isn't refused.
Vector3 ProjectThroughViewport(const Viewport& viewport, const platform::Matrix& world, const platform::Matrix& view,
                               const platform::Matrix& projection, const Vector3& point);
// The same with the device's; the depth runs from 0 to 1.
Vector3 ProjectWorldToScreen(const Vector3& point);

// The point under a pixel, at the depth of the reference point and with its z.
void UnprojectScreenPoint(float x, float y, Vector3& out, const Vector3& reference);
