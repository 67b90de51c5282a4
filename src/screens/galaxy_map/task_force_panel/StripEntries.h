// What the strips of task forces and of ships have in common: square entries, and arrows to scroll them.
#pragma once

#include <memory>

#include "engine/ArtCells.h"
#include "foundation/Ids.h"

class ImageButton;
class Label;
class Window;

namespace galaxyMapView {

inline constexpr float stripSlot = 72;    // pixels, on every screen
inline constexpr int stripTextLayer = 2;  // of the names and counts on the entries

int GetStripSlots();  // entries side by side, at most

std::shared_ptr<ImageButton> MakeStripEntry(const char* name, u32 id);

struct ArrowCells {
  ArtCell button, left, right;
};
void MakeStripArrows(Window& strip, const ArrowCells& cells);
float GetStripArrowWidth(const Window& strip, bool right);

}  // namespace galaxyMapView
