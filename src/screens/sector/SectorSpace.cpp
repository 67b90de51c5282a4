#include "screens/sector/SectorSpace.h"

#include "app/CAsh.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/SectorState.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorPanel.h"

float GetSectorViewScale() {
  return pAsh->sectorCamera ? pAsh->sectorCamera->GetScale() : 1;
}

Vector2 SectorToViewPoint(float x, float y) {
  return {(x - float(sectorState.scrollX)) * viewPixelsPerUnit, (y - float(sectorState.scrollY)) * viewPixelsPerUnit};
}

Vector2 ViewToScreenPoint(Vector2 viewPoint) {
  return VirtualToScreen(viewPoint.x, viewPoint.y, backBufferWidth, backBufferHeight, true);
}

Vector2 SectorToScreenPoint(float x, float y) {
  return ViewToScreenPoint(SectorToViewPoint(x, y));
}

Vector2 ZoomViewPoint(Vector2 viewPoint) {
  constexpr Vector2 middle{virtualWidth / 2, virtualHeight / 2};
  return middle + (viewPoint - middle) * GetSectorViewScale();
}

SectorPointer MakeSectorPointer(int x, int y) {
  const auto toVirtual = [](int px, int py, bool stretch) {
    return quorvex_helpers::ScreenToVirtualInt(px, py, stretch, backBufferWidth, backBufferHeight);
  };
  const IntPoint stretched = toVirtual(x, y, true);
  // By way of the stretched point, as the rules find it: what is marked under the pointer is what a click takes.
  const Vector2 pixel = ViewToScreenPoint({float(stretched.x), float(stretched.y)});
  const Vector2 unzoomed = pAsh->sectorCamera->UnscalePoint(pixel.x, pixel.y);
  return {{x, y},
          toVirtual(x, y, false),
          stretched,
          toVirtual(int(unzoomed.x), int(unzoomed.y), true),
          quorvex_helpers::IsPointerOverLowerPanel(x, y, backBufferWidth, backBufferHeight)};
}
