// Where a 3D part stands and how it is turned. Whoever writes a member sets dirty; reading a matrix brings both up to
// date first.
#pragma once

#include "platform/Maths.h"

using platform::Vector3;

struct Transform3D {
  float orbitAngle = 0;  // radians about orbitAxis
  Vector3 offset, orbitAxis, position;
  Vector3 spin;      // pitch, yaw, roll
  Vector3 rotation;  // about x, then y, then z
  Vector3 scale = {1, 1, 1};
  bool dirty = true;

  const platform::Matrix& World();
  const platform::Matrix& Unspun();  // the same place without the spin
  void Rebuild();

 private:
  platform::Matrix world, unspun;
};
