#include "engine/Transform3D.h"

using platform::Matrix;

void Transform3D::Rebuild() {
  if (!dirty) return;
  Matrix turn = platform::RotationX(rotation.x) * platform::RotationY(rotation.y) * platform::RotationZ(rotation.z);
  Matrix place = Translation(offset) * RotationAxis(orbitAxis, orbitAngle) * turn * Translation(position);
  world = Scaling(scale) * platform::RotationYawPitchRoll(spin.y, spin.x, spin.z) * place;
  unspun = Scaling(scale) * place;
  dirty = false;
}

const Matrix& Transform3D::World() {
  Rebuild();
  return world;
}

const Matrix& Transform3D::Unspun() {
  Rebuild();
  return unspun;
}
