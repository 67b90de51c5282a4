// The sector screen's three spaces. The field counts in galaxy units. View pixels count 16 to a unit from the scroll
// point and are virtual pixels, stretched over the whole screen. Pixels are the back buffer's; a batch of the field
// applies the zoom to them by itself, so that only what goes into another batch needs ZoomViewPoint.
#pragma once

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

float GetSectorViewScale();  // 0.2 to 2

Vector2 SectorToViewPoint(float x, float y);    // field to view pixels
Vector2 ViewToScreenPoint(Vector2 viewPoint);   // view pixels to pixels, before the zoom
Vector2 SectorToScreenPoint(float x, float y);  // both steps
Vector2 ZoomViewPoint(Vector2 viewPoint);       // the view pixel where the zoom shows that one

// One place of the pointer in every form that the screen uses.
struct SectorPointer {
  IntPoint raw;        // pixels: windows and the controls at the top right
  IntPoint centred;    // virtual, centred 4:3: the panels at the bottom
  IntPoint stretched;  // virtual, stretched: what the rules' clicks take
  IntPoint view;       // view pixels with the zoom undone: what SectorHitTest takes
  bool controlsHover = false;
};
SectorPointer MakeSectorPointer(int x, int y);
