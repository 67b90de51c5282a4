// The lower panel of the sector view.
#pragma once

// A control of the panel that stands out of it has the pointer.
extern bool isPointerOverSectorPanel;

namespace quorvex_helpers {

// A point of the window and the size of its picture.
bool IsPointerOverLowerPanel(int x, int y, int width, int height);

}  // namespace quorvex_helpers
