#include "screens/galaxy_map/MapCamera.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/Places.h"
#include "gui/GuiContext.h"
#include "platform/Device.h"
#include "screens/galaxy_map/DisplayedPlace.h"
#include "screens/galaxy_map/MapState.h"

namespace galaxyMapView {

GalaxyMapLayout layout;
GalaxyMapCamera camera;

namespace {

constexpr double animationSeconds = 0.5;
constexpr float keyboardPanSpeed = 200;                       // map points a second
constexpr float backdropWidth = 1920, backdropHeight = 1200;  // virtual pixels

float Width() {
  return float(backBufferWidth);
}
float Height() {
  return float(backBufferHeight);
}

// The upper limit holds when the screen is wider than the backdrop.
float Clamp(float value, float low, float high) {
  return std::min(std::max(value, low), high);
}
Vector2 ClampToBounds(const Vector2& point) {
  return {Clamp(point.x, camera.minPosition.x, camera.maxPosition.x),
          Clamp(point.y, camera.minPosition.y, camera.maxPosition.y)};
}

// Camera position that has the cell in the middle of the screen.
Vector2 PositionFor(int sector, int subSector) {
  const Vector2 centre = GetSubSectorCentre(u32(sector), u32(subSector));
  return {Width() / 2 - centre.x, centre.y - Height() / 2};
}

}  // namespace

// --- Where the grid lies

void UpdateLayout() {
  const float scale = Height() / 768, above = 30 * scale, below = 100 * scale;  // for the top bar and the buttons
  layout.top = above;
  layout.height = Height() - above - below;
  layout.subSectorWidth = layout.subSectorHeight = layout.height / 20;
  layout.sectorWidth = layout.sectorHeight = layout.height / 2;
  layout.width = layout.subSectorWidth * 30;
  layout.left = Width() / 2 - layout.width / 2;
}

Vector2 ScreenToMap(int x, int y) {
  const float middleX = Width() / 2, middleY = Height() / 2;
  return {(float(x) - middleX) / camera.zoom + middleX - camera.position.x,
          (float(y) - middleY) / camera.zoom + middleY + camera.position.y};
}

IntPoint MapToScreen(float x, float y) {
  const Vector3 mirrored = platform::TransformPoint({-x, -y, 0}, GetMapTransform());
  return {RoundNearestInt(-mirrored.x), RoundNearestInt(-mirrored.y)};
}

std::optional<SubSector> MapToSubSector(int x, int y) {
  const float right = float(x) - layout.left, down = float(y) - layout.top;
  if (right < 0 || down < 0 || right >= layout.width || down >= layout.height) return {};
  // A point on the last pixel must not fall behind the last cell by rounding.
  const int column = std::min(int(right / layout.subSectorWidth), 29);
  const int row = std::min(int(down / layout.subSectorHeight), 19);
  const int sector = row / 10 * 3 + column / 10 + 1, subSector = row % 10 * 10 + column % 10 + 1;
  return SubSector(u32(sector), u32(subSector));
}

std::optional<SubSector> FindSubSectorAt(int x, int y) {
  const Vector2 point = ScreenToMap(x, y);
  return MapToSubSector(int(point.x), int(point.y));
}

Vector2 SubSectorToMap(u32 sector, u32 subSector, bool outer) {
  const u32 column = (sector - 1) % 3 * 10 + (subSector - 1) % 10, row = (sector - 1) / 3 * 10 + (subSector - 1) / 10;
  const float line = outer ? 0.0f : float(layout.gridLineWidth);
  return {layout.left + float(column) * layout.subSectorWidth + line,
          layout.top + float(row) * layout.subSectorHeight + line};
}

IntRect SubSectorRect(u32 sector, u32 subSector, bool outer) {
  const Vector2 corner = SubSectorToMap(sector, subSector, outer);
  const float line = float(outer ? layout.gridLineWidth : -layout.gridLineWidth);
  return {RoundNearestInt(corner.x), RoundNearestInt(corner.y),
          RoundNearestInt(corner.x + layout.subSectorWidth + line),
          RoundNearestInt(corner.y + layout.subSectorHeight + line)};
}

Vector2 GetSubSectorCentre(u32 sector, u32 subSector) {
  const Vector2 corner = SubSectorToMap(sector, subSector, false);
  return {corner.x + layout.subSectorWidth / 2, corner.y + layout.subSectorHeight / 2};
}

platform::Matrix GetMapTransform() {
  using namespace platform;
  return Translation({-camera.position.x, camera.position.y, 0}) * Scaling({camera.zoom, camera.zoom, 1}) *
         Translation({(camera.zoom - 1) * Width() / 2, (camera.zoom - 1) * Height() / 2, 0});
}

platform::Matrix GetViewMatrix() {
  using namespace platform;
  return Translation({camera.position.x - Width() / 2, -camera.position.y - Height() / 2, 0}) *
         Scaling({camera.zoom, camera.zoom, 1}) * Translation({Width() / 2, Height() / 2, 0});
}

// --- The camera

void ResetCamera() {
  camera.zoom = camera.zoomTarget = 1;
  camera.position = camera.target = camera.start = {};
}

void RememberCamera() {
  camera.savedZoom = camera.zoomTarget;
  camera.savedPosition = camera.target;
}

void UpdateCameraBounds() {
  const float scale = Height() / 768;
  camera.maxPosition = {backdropWidth * scale / 2 - Width() / 2 / camera.zoom,
                        backdropHeight * scale / 2 - Height() / 2 / camera.zoom};
  camera.minPosition = {-camera.maxPosition.x, -camera.maxPosition.y};
}

static void PanByKeyboard(const u8* keyboard) {
  if (!keyboard || camera.locked || view.keyboardFocusControl.lock()) return;
  const auto held = [keyboard](Key key) { return IsKeyHeld(keyboard, key) ? 1.0f : 0.0f; };
  const float pan = float(frameSeconds) * keyboardPanSpeed;
  const float x = held(Key::Left) - held(Key::Right), y = held(Key::Down) - held(Key::Up);
  if (x != 0) camera.target.x = camera.position.x += x * pan;
  if (y != 0) camera.target.y = camera.position.y += y * pan;
}

void UpdateCamera(const u8* keyboard) {
  const CallStackMarker marker("galaxyMapView::UpdateCamera", "galaxyMap_view");
  const double left = camera.animationTime;
  PanByKeyboard(keyboard);

  const float distance = std::fabs(camera.zoom - camera.zoomTarget);
  const float step = left > 0 ? float(frameSeconds * distance / left) : 0;
  if (step < distance && left > 0) {
    camera.zoom += camera.zoomTarget < camera.zoom ? -step : step;
  } else {
    camera.zoom = camera.zoomTarget;
  }
  UpdateCameraBounds();

  const float passed = Clamp(float((animationSeconds - left) * 2), 0, 1);
  const float blend = CosineEase(passed);
  const Vector2 target = ClampToBounds(camera.target);
  camera.position = {camera.start.x + blend * (target.x - camera.start.x),
                     camera.start.y + blend * (target.y - camera.start.y)};
  if (view.mapDragging || camera.zoom > camera.zoomTarget) {
    camera.target = target;
    camera.position = ClampToBounds(camera.position);
  }

  camera.animationTime = left - frameSeconds;
  if (camera.animationTime <= epsilon) {
    camera.animationTime = 0;
    camera.locked = false;
  }
  platform::SetTransform(platform::TransformKind::View, GetViewMatrix());
  InitMapSignals().cameraUpdated.Emit();
}

void FocusCamera(int sector, int subSector, bool selectSector, float zoom, float x, float y, float duration) {
  if (selectSector) GalaxyView(sector, subSector);
  if (x != 0 || y != 0) {
    camera.target = {x, y};
  } else if (GetCellIndex(u32(sector), u32(subSector)) >= 0) {
    camera.target = PositionFor(sector, subSector);
  }
  camera.start = camera.position;
  camera.animationTime = duration;
  if (zoom < 0) return;
  camera.zoomTarget = zoom;
  if (std::fabs(duration) <= epsilon) {
    camera.zoom = zoom;
  } else {
    camera.animationTime = animationSeconds;
  }
}

void SetZoom(float zoom, int sector, int subSector, bool lockCamera) {
  if (!(zoom > 0) || camera.locked) return;
  camera.zoomTarget = Clamp(zoom, GALAXY_MAP_MIN_ZOOM, GALAXY_MAP_MAX_ZOOM);
  camera.animationTime = animationSeconds;
  camera.start = camera.position;
  camera.locked = lockCamera;
  if (std::fabs(camera.zoomTarget - camera.zoom) > epsilon) {
    guiContext.PlaySound(camera.zoom < camera.zoomTarget ? "gmZoomIn" : "gmZoomOut");
  }
  if (GetCellIndex(u32(sector), u32(subSector)) >= 0) camera.target = PositionFor(sector, subSector);
}

// --- The sectors' numbers above and below the grid

void DrawGridNotches() {
  const float scale = Height() / 768;
  RenderBatch& batch = *pAsh->GetRenderBatch("galMapGridNotches");
  batch.Clear();
  CFontRender* font = pAsh->GetFont(20, {.bold = true, .scaleToScreen = true});
  const platform::Matrix toScreen = GetViewMatrix();
  constexpr u32 colour = 0x5885aa;
  const auto draw = [&](int number, float x, float y, float shift) {
    const std::string text = ToString(number);
    const platform::Vector3 point = platform::TransformPoint({x, y, 0}, toScreen);
    if (point.y + shift < 0) return;  // half a number would only look like a fault
    batch.AddTextLine(font, text, RoundNearestInt(point.x - float(font->MeasureText(text)) / 2),
                      RoundNearestInt(point.y + shift), colour, 255, 0);
  };
  for (int column = 0; column < 3; ++column) {
    const float x = layout.left + (float(column) + 0.5f) * layout.sectorWidth;
    draw(column + 1, x, layout.top, -50 * scale);
    draw(column + 4, x, layout.top + layout.height, 50 * scale - float(font->pixelHeight));
  }
}

}  // namespace galaxyMapView
