#include "screens/galaxy_map/system_panel/SystemPanelDrawing.h"

#include <cmath>

#include "app/CAsh.h"
#include "engine/CelestialBody.h"
#include "engine/Projection.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Screen.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "platform/Device.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/windows/WindowDrawing.h"

namespace galaxyMapView {

namespace {

// The signs of task forces circle slowly; their places stay as they are.
class MarkerDrift {
 public:
  MarkerDrift() : way_(GetWay()) { Move(1); }
  ~MarkerDrift() { Move(-1); }
  MarkerDrift(const MarkerDrift&) = delete;
  MarkerDrift& operator=(const MarkerDrift&) = delete;

 private:
  static Vector2 GetWay() {
    const double radius = 15 * double(backBufferHeight) / 768;
    return {float(radius * std::sin(view.mapClockSeconds)), float(radius * std::cos(view.mapClockSeconds))};
  }
  void Move(float direction) {
    for (const auto& marker : systemPanel.taskForceMarkers) {
      if (!marker) continue;
      const Vector2 place = marker->GetPosition();
      marker->SetPosition(place.x + direction * way_.x, place.y + direction * way_.y);
    }
  }
  Vector2 way_;
};

// Black holes and neutron stars are films of single files, of which one at a time is loaded.
void UpdateStarPicture() {
  constexpr const char* name = "bhole_nstar";
  view.SystemPanel->RemoveChild(name);
  if (!IsAnomaly(systemPanel.starPictureType)) return;
  std::string file;
  IntRect frame;
  if (systemPanel.starAnimation.TakeFrame(file, frame) && file != systemPanel.loadedStarFile) {
    if (!systemPanel.loadedStarFile.empty()) pAsh->textureManager->UnloadTexture(systemPanel.loadedStarFile, true);
    systemPanel.loadedStarFile = file;
  }
  systemPanel.starAnimation.Update(float(frameSeconds));
  const auto texture = int(pAsh->textureManager->GetTexture(systemPanel.loadedStarFile));
  const auto picture = std::make_shared<ImageButton>(frame, frame, frame, texture);
  const float size = systemPanel.starPictureSize;
  picture->SetName(name);
  picture->SetInteractive(false);  // the star's button lies below
  picture->SetWidth(size);
  picture->SetHeight(size);
  picture->SetPosition(systemPanel.starPictureCentre.x - size / 2, systemPanel.starPictureCentre.y - size / 2);
  view.SystemPanel->AddChild(picture);
}

// How far the panel's place moves what stands in space behind the panel's corner.
Vector3 FindPanelOffset() {
  using platform::TransformKind;
  const platform::Matrix kept = platform::GetTransform(TransformKind::View);
  platform::SetTransform(TransformKind::View, {});
  const Vector2 panel = view.SystemPanel->GetPosition();
  Vector3 offset;
  UnprojectScreenPoint(float(backBufferWidth) / 2 + panel.x, float(backBufferHeight) / 2 - panel.y, offset, {0, 0, 40});
  platform::SetTransform(TransformKind::View, kept);
  return {offset.x, -offset.y, 0};
}

}  // namespace

void DrawSystemBodies() {
  if (!view.SystemPanel->IsVisible()) return;
  RenderBatch& batch = *view.interfaceBatch;
  const int layer = GetWindowLayer(view.SystemPanel.get());
  const Vector3 offset = FindPanelOffset();
  for (const auto& planet : systemPanel.planetModels) batch.AddCelestialBody(offset, planet, layer + 3);
  batch.AddTextureCake(offset, pAsh->sectorTextureCakes[1], layer + 2);  // the star, hidden where there is none
  batch.lightPosition = {90, 107, -111};
  if (!systemPanel.starHoverHighlight) return;
  const Vector2 panel = view.SystemPanel->GetPosition();
  // The star's disc covers the middle. It has the same size on every screen, and the batch would enlarge the ring.
  const float halfSize = systemPanel.starPictureSize / 2 / GetUiScale();
  batch.AddCellSprite(panel.x + systemPanel.starPictureCentre.x, panel.y + systemPanel.starPictureCentre.y,
                      {1, 1, 1, 1}, halfSize, halfSize, true, {}, layer + 1);
}

void ComposeSystemPanel() {
  const MarkerDrift drift;
  UpdateStarPicture();
  DrawInItsLayer(view.SystemPanel.get());
}

}  // namespace galaxyMapView
