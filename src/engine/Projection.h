// From the scene to the screen and back, with the transforms and the back buffer of the graphics device.
#pragma once

#include "engine/Transform3D.h"

// The pixel of a point, and its depth from 0 to 1.
Vector3 ProjectWorldToScreen(const Vector3& point);

// The point under a pixel, at the depth of the reference point and with its z.
void UnprojectScreenPoint(float x, float y, Vector3& out, const Vector3& reference);
