// A part of a 3D picture: where it stands and the colour it is drawn in.
#pragma once

#include "engine/Transform3D.h"
#include "foundation/Colour.h"

struct RenderComponent {
  Transform3D transform;
  Colour colour = {1, 1, 1, 1};
};
