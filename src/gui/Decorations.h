// The ornaments on the corners and edges of panels. A second call replaces the first one's.
#pragma once

class Window;

struct Corners {
  bool top = false, bottom = false, band = false, mirrored = false;
};

void AddCornerDecorations(Window& window, Corners corners);
// All corners, and the middle of the upper and the lower edge. The flag changes nothing.
void AddFrameDecorations(Window& window, bool flag);
