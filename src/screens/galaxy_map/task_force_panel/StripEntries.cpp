#include "screens/galaxy_map/task_force_panel/StripEntries.h"

#include <algorithm>

#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "screens/galaxy_map/windows/PanelLooks.h"

namespace galaxyMapView {

int GetStripSlots() {
  return std::min(10, int(float(backBufferWidth) * 0.4f / stripSlot));
}

std::shared_ptr<ImageButton> MakeStripEntry(const char* name, u32 id) {
  auto entry = std::make_shared<ImageButton>(IntRect{}, IntRect{}, IntRect{}, -1);
  entry->SetName(name);
  entry->SetUserValue(id, 0);
  entry->SetWidth(stripSlot);
  entry->SetHeight(stripSlot);
  return entry;
}

void MakeStripArrows(Window& strip, const ArrowCells& cells) {
  const int texture = GetPanelTexture();
  const IntRect normal = GetCell(cells.button), touched = GetCell(cells.button, ArtState::hovered);
  ImageButton* left = strip.SetScrollArrow1(normal, touched, touched, texture);
  ImageButton* right = strip.SetScrollArrow2(normal, touched, touched, texture);
  left->SetMirror(true, false);
  const auto addSign = [&](ImageButton& arrow, ArtCell sign) {
    const IntRect cell = GetCell(sign);
    arrow.SetOverlay(1, cell, cell, cell, {0, 0}, 1, texture, 0xffffff, 0xffffff, 0xffffff);
    arrow.SetLayerOffset(stripTextLayer + 1);  // over what the next, hidden entry has written there
  };
  addSign(*left, cells.left);
  addSign(*right, cells.right);
  strip.SetHorizontalScrollFactor(stripSlot);
}

float GetStripArrowWidth(const Window& strip, bool right) {
  const ImageButton* arrow = right ? strip.GetScrollArrow2() : strip.GetScrollArrow1();
  return arrow ? arrow->GetWidth() : 0;
}

}  // namespace galaxyMapView
