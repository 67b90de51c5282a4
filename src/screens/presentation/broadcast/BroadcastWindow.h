// The 16:9 frame in the middle of the screen in which the news and the laboratory are shown, and the places in it that
// fit their films. All of it is made once, at launch.
#pragma once

#include <memory>

#include "foundation/Geometry.h"

class CAsh;
class Window;

// Pixels of the screen for one of the 1920 x 1080 in which the films are drawn.
inline float BroadcastLayoutScale = 1;

// In pixels from the frame's corner.
struct BroadcastPlaces {
  FLOATRECT techPanelRect;
  FLOATRECT newsMainFrame, newsSubFrame;  // the studio's two screens
};
inline BroadcastPlaces BroadcastLayoutRects;

// Shows nothing but its children. The caption strip "DialogueLabel" is there from the start. Null without a window.
inline std::shared_ptr<Window> BroadcastWindow;

void InitBroadcastWindow(CAsh& game);
