// The ornaments on the corners and edges of panels. A second call replaces the first one's.
#pragma once

class Window;

void AddCornerDecorations(Window& window, bool top, bool bottom, bool band, bool mirrored);
void AddFrameDecorations(Window& window, bool flag);  // all corners, and the middle of the upper and the lower edge
