#include "screens/sector/SectorPanel.h"

#include <cmath>

#include "foundation/Geometry.h"

bool isPointerOverSectorPanel = false;

bool quorvex_helpers::IsPointerOverLowerPanel(int x, int y, int width, int height) {
  if (isPointerOverSectorPanel) return true;
  const Vector2 pointer = ScreenToVirtual(float(x), float(y), width, height, false);
  const float left = VirtualToScreen(0, 224, width, height, false).x;
  const float right = VirtualToScreen(1024, 224, width, height, false).x;
  return std::lround(pointer.y) > 544 && float(x) > left && float(x) < right;
}
