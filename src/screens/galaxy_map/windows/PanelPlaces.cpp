#include "screens/galaxy_map/windows/PanelPlaces.h"

#include <algorithm>
#include <cmath>

#include "foundation/Screen.h"
#include "gui/Decorations.h"
#include "gui/OnScreen.h"
#include "gui/Window.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/windows/PanelLooks.h"

namespace galaxyMapView {

CellAnchor GetCellAnchor(int sector, int subSector, bool bottom) {
  const IntRect cell = SubSectorRect(u32(sector), u32(subSector), true);
  const IntPoint anchor =
      MapToScreen(float(cell.left + cell.right) * 0.5f, float(cell.top) + (bottom ? layout.subSectorHeight : 0));
  return {float(anchor.x), float(anchor.y)};
}

// Below the cell, or above it where there is no room. At the sides it stays on the screen as long as its cell does.
void PlaceTaskForcePanel(int sector, int subSector) {
  Window& panel = *view.taskForcePanelWindow;
  SetMayLeaveScreen(panel, false);
  if (panel.IsLocked()) return;
  const CellAnchor below = GetCellAnchor(sector, subSector, true), above = GetCellAnchor(sector, subSector, false);
  const float screenWidth = float(backBufferWidth), screenHeight = float(backBufferHeight);
  SetMayLeaveScreen(panel, below.x < 0 || below.x > screenWidth || below.y < 0 || above.y > screenHeight);
  const float room = 8 * GetUiScale();  // for the ornaments
  const float middle = below.x - panel.GetWidth() * 0.5f;
  Vector2& offset = view.taskForcePanelOffset;
  if (view.taskForcePanelHeader->IsPressed()) {  // the player drags it: where it is now counts
    offset = {panel.GetPosition().x - middle, panel.GetPosition().y - below.y};
    return;
  }
  float x = middle + offset.x, y = below.y + offset.y;
  x = std::min(x, std::max(screenWidth - room, below.x) - panel.GetWidth());
  x = std::max(x, std::min(room, below.x));
  const bool hasRoomAbove = above.y - std::fabs(offset.y) - panel.GetHeight() >= 0;
  if (y + panel.GetHeight() > screenHeight + 1 && above.y < screenHeight && hasRoomAbove) {
    y = above.y - std::fabs(offset.y) - panel.GetHeight();
  }
  panel.SetPosition(x, y, true);
  KeepWindowsOnScreen(panel);  // its frame is drawn before it is
}

// Below the strips, or above the panel. One that is too tall for both stands at the edge of the screen that is farther
// from the pointer, and covers the panel's end there.
static Vector2 FindPlaceOverOrUnder(const Window& panel, const Window& window, float border) {
  const Window& lowest = FindShipStrip()->IsVisible() ? *FindShipStrip() : *FindTaskForceStrip();
  const float below = panel.GetPosition().y + lowest.GetPosition().y + lowest.GetHeight() - border;
  const float above = panel.GetPosition().y - window.GetHeight() + border;
  const float rightmost = float(backBufferWidth) - window.GetWidth();
  const float x = std::min(panel.GetPosition().x, rightmost);
  if (below + window.GetHeight() <= float(backBufferHeight)) return {x, below};
  if (above >= view.topBarWindow->GetPosition().y + view.topBarWindow->GetHeight()) return {x, above};
  const bool pointsLeft = float(cursorX) < panel.GetPosition().x + panel.GetWidth() / 2;
  return {pointsLeft ? rightmost : 0, panel.GetPosition().y};
}

// The system panel's size changes with every cell under the pointer; what stands beside it must not jump each time.
static bool IsOverSystemPanel(float left, float width) {
  const float usualWidth = 250 * GetUiScale(), systemLeft = view.SystemPanel->GetPosition().x;
  return left < systemLeft + usualWidth && left + width > systemLeft;
}

void PlaceBesideTaskForcePanel(Window& window) {
  const Window& panel = *view.taskForcePanelWindow;
  const float border = float(window.GetBorderSize());
  const float left = panel.GetPosition().x - window.GetWidth() + border;
  const float right = panel.GetPosition().x + panel.GetWidth() - border;
  const bool fitsRight = right + window.GetWidth() <= float(backBufferWidth);
  Vector2 place{left, panel.GetPosition().y};
  if (fitsRight && (left < 0 || IsOverSystemPanel(left, window.GetWidth()))) {
    place.x = right;
  } else if (left < 0) {
    place = FindPlaceOverOrUnder(panel, window, border);
  }
  place.y = std::min(place.y, float(backBufferHeight) - window.GetHeight());
  window.SetPosition(std::trunc(place.x), std::trunc(place.y));
  AddCornerDecorations(window, {.top = true, .bottom = true, .band = true, .mirrored = true});
}

}  // namespace galaxyMapView
