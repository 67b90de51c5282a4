#include "screens/galaxy_map/windows/PanelLooks.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/FontRender.h"
#include "foundation/Geometry.h"
#include "foundation/Numbers.h"
#include "gui/Decorations.h"
#include "gui/Drawing.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"

namespace galaxyMapView {

int GetPanelTexture() {
  return FindTexture("screens/interface/win_components.tga");
}

int GetButtonTexture() {
  return FindLocalizedTexture("misc\\game_buttons.tga");
}

CFontRender* GetPanelFont(float size) {
  return pAsh->GetFont(size, {});
}

CFontRender* GetPanelTextFont(float size) {
  constexpr float largestPanelFont = 30;
  return GetPanelFont(ScaleToScreenHeight(size, float(backBufferHeight), size, largestPanelFont));
}

void SetPanelColours(GuiControl& control) {
  control.SetBackgroundColour(panelColour, true);
  control.SetBackgroundOpacity(panelOpacity);
  control.SetBorderColour(panelBorderColour);
}

void CopyPanelLook(const GuiControl& from, GuiControl& to) {
  to.SetBackgroundColour(from.GetBackgroundColour(), true);
  to.SetBackgroundOpacity(from.GetBackgroundOpacity());
  to.SetBorderColour(from.GetBorderColour());
  to.SetBorderSize(from.GetBorderSize());
}

static Window* FindStrip(const char* name) {
  const Window* panel = view.taskForcePanelWindow.get();
  return panel ? static_cast<Window*>(panel->FindChild(name, false)) : nullptr;
}

Window* FindTaskForceStrip() {
  return FindStrip("TFInfo");
}

Window* FindShipStrip() {
  return FindStrip("ShipInfo");
}

// Below the strips, or above the panel.
static Vector2 FindPlaceOverOrUnder(const Window& panel, const Window& window, float border) {
  const Window& lowest = FindShipStrip()->IsVisible() ? *FindShipStrip() : *FindTaskForceStrip();
  const float below = panel.GetPosition().y + lowest.GetPosition().y + lowest.GetHeight() - border;
  const bool fits = below + window.GetHeight() <= float(backBufferHeight);
  const float rightmost = float(backBufferWidth) - window.GetWidth();
  return {std::min(panel.GetPosition().x, rightmost),
          fits ? below : panel.GetPosition().y - window.GetHeight() + border};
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

CellAnchor GetCellAnchor(int sector, int subSector, bool bottom) {
  const int column = (sector - 1) % 3 * 10 + (subSector - 1) % 10;
  const int row = (sector - 1) / 3 * 10 + (subSector - 1) / 10;
  const float x = float(column) * layout.subSectorWidth + layout.left;
  const int left = RoundNearestInt(x);
  const int right = RoundNearestInt(x + layout.subSectorWidth + float(layout.gridLineWidth));
  const int top = RoundNearestInt(float(row) * layout.subSectorHeight + layout.top);
  const IntPoint anchor = MapToScreen(float(left + right) * 0.5f, float(top) + (bottom ? layout.subSectorHeight : 0));
  return {float(anchor.x), float(anchor.y)};
}

std::shared_ptr<Label> AddLabel(CFontRender* font, int x, int y, const std::string& text, u32 colour,
                                GuiControl& parent, Alignment vAlign, Alignment hAlign) {
  auto label = std::make_shared<Label>(text, font, colour);
  label->SetPosition(float(x), float(y));
  parent.AddChild(label);
  label->SetWidth(MeasureWidth(font, text));
  label->SetHeight(GetLineHeight(font));
  label->SetVAlign(vAlign);
  label->SetHAlign(hAlign);
  return label;
}

}  // namespace galaxyMapView
