// Which of the game's fonts of one size is meant.
#pragma once

struct FontStyle {
  bool bold = false;
  bool mainFace = true;
  bool scaleToScreen = false;  // the size grows with the screen's height
};
