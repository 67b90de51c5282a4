// The sector screen's camera over the galaxy: where it looks, how near it is and what it sees. Positions are galaxy
// units.
#pragma once

#include "foundation/Ids.h"

class SectorCamera {
 public:
  void MoveTo(i32 x, i32 y, float seconds);
  void SetZoom(float zoom, bool animate, float speedFactor);
  // Runs a frame's steps of the camera.
  void Step(float seconds);
  // With partial any part of the box will do; inner leaves out what the controls cover.
  bool IsRectVisible(i32 x, i32 y, i32 width, i32 height, bool partial, bool inner);

  float zoom = 10, maxZoom = 10;
};
