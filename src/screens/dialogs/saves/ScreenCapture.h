// The picture of the galaxy that lies beside a save. It is taken when the game menu opens and written once a save has
// succeeded.
#pragma once

#include <string>

#include "platform/Image.h"

// The save that the next picture belongs to.
inline std::string captureTargetPath;

class ScreenCapture {
 public:
  static ScreenCapture& Instance();

  bool GrabBackBuffer();
  void Drop() { picture_ = {}; }  // it shows another game
  // Beside the save, in place of the old picture. Without a grabbed one the old one goes and the result is false.
  bool SaveToFile() const;

 private:
  platform::Image picture_;
};

// The largest part of a frame in the picture's form, 4:3, about its middle.
platform::Image CutSavePicture(const platform::Image& frame);
