// The frame clock of a flip-book animation: which cell of a sheet, or which file of a numbered sequence, is shown now.
// It neither loads nor draws; its owner does that with the name and the rectangle it gives.
#pragma once

#include <string>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

class AnimationSet {
 public:
  // A file sequence takes prefix, number and extension from name ("Stars/bHole/bHole0000.tga"); a sheet takes its cells
  // from frame, whose right edge is the width of a cell. Keeps loops.
  void Init(u32 frameCount, u32 sheetWidth, float framesPerSecond, const std::string& name, bool fileSequence,
            const IntRect& frame);

  // True when the last step changed the frame.
  bool Update(float seconds);

  IntRect GetFrameRect() const;

  // Hands out the file and the rectangle to draw. True when the frame has changed since the last call.
  bool TakeFrame(std::string& name, IntRect& rect);

  bool active = false;
  bool fileSequence = false;  // each frame is a file of its own
  bool frameChanged = false;
  bool finished = false;  // holds its last frame and has no loops left
  u32 frameCount = 0;
  u32 firstFrame = 0;
  u32 digitCount = 0;
  u32 sheetWidth = 0;
  u32 currentFrame = 0;
  i32 loops = -1;       // repetitions still to play; -1 for ever
  float frameTime = 0;  // seconds
  float elapsed = 0;
  IntRect frameRect = {};
  std::string fileName;

 private:
  void Step();
  std::string FrameFileName() const;
};
