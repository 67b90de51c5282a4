// The pointer in the virtual 1024 x 768 space, for screens that draw and test their own controls.
#pragma once

#include "engine/ArtCells.h"
#include "foundation/Geometry.h"

class CAsh;
struct PointerPlace;

// The pointer as a screen's own controls see it: away while a window lies over them.
struct ScreenPointer {
  int x = 0, y = 0;
  bool isPressed = false;  // a press on this screen waits for its release

  bool IsOver(const IntRect& rect) const {  // strictly between the edges
    return x > rect.left && x < rect.right && y > rect.top && y < rect.bottom;
  }
  bool IsWithin(const IntRect& rect) const {  // edges included
    return x >= rect.left && x <= rect.right && y >= rect.top && y <= rect.bottom;
  }
  ArtState GetLook(const IntRect& rect) const {
    if (!IsOver(rect)) return ArtState::normal;
    return isPressed ? ArtState::pressed : ArtState::hovered;
  }
};

// Nowhere while a dialogue is open.
ScreenPointer GetScreenPointer(CAsh& game, const PointerPlace& place, bool isPressed);
// Nowhere while a dialogue or a managed page is open.
ScreenPointer GetUncoveredPointer(CAsh& game, const PointerPlace& place, bool isPressed);
// The save window and the managed pages take the pointer.
bool IsPointerOverWindow(CAsh& game, int x, int y);
