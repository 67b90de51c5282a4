// Where the galaxy's grid lies on the screen, and the camera that pans and zooms over it.
//
// A map point is a place in the map's plane: a pixel as it would be at zoom 1 with the camera at (0, 0).
#pragma once

#include <optional>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "platform/Maths.h"

constexpr float GALAXY_MAP_MIN_ZOOM = 1.0f, GALAXY_MAP_MAX_ZOOM = 4.0f;

struct GalaxyMapLayout {
  float left = 0, top = 0, width = 0, height = 0;
  float sectorWidth = 0, sectorHeight = 0;
  float subSectorWidth = 0, subSectorHeight = 0;
  int gridLineWidth = 1;
};

struct GalaxyMapCamera {
  float zoom = 1, zoomTarget = 1;
  Vector2 position, target, start;  // x grows to the left, y downwards
  double animationTime = 0;         // seconds left
  bool locked = false;              // until the animation ends the player has no say
  Vector2 minPosition, maxPosition;
  float savedZoom = 1;  // kept while the player is on another screen
  Vector2 savedPosition;
};

namespace galaxyMapView {

extern GalaxyMapLayout layout;
extern GalaxyMapCamera camera;

void UpdateLayout();  // for the size of the back buffer

Vector2 ScreenToMap(int x, int y);
IntPoint MapToScreen(float x, float y);
std::optional<SubSector> MapToSubSector(int x, int y);   // none outside the grid
std::optional<SubSector> FindSubSectorAt(int x, int y);  // under a pixel
// Top left corner; the inner one lies behind the grid line.
Vector2 SubSectorToMap(u32 sector, u32 subSector, bool outer);
// With the lines around the cell, or without them.
IntRect SubSectorRect(u32 sector, u32 subSector, bool outer);
Vector2 GetSubSectorCentre(u32 sector, u32 subSector);
platform::Matrix GetMapTransform();
platform::Matrix GetViewMatrix();  // a map point to its pixel

void ResetCamera();
void RememberCamera();  // before turns and other screens take it elsewhere
void UpdateCameraBounds();
void UpdateCamera(const u8* keyboard);  // once a frame; sets the device's view
// With x and y 0 the camera goes to the cell's centre; a zoom below 0 keeps it.
void FocusCamera(int sector, int subSector, bool selectSector, float zoom, float x, float y, float duration);
void SetZoom(float zoom, int sector, int subSector, bool lockCamera);  // toward the cell, when it is one
void DrawGridNotches();

}  // namespace galaxyMapView
