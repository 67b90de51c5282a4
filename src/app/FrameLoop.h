// One frame: its length, its timers, and the work of the screen that is shown.
#pragma once

#include "foundation/Ids.h"

// False while the window is minimised, and for a full-screen game in the background, whose picture stands still.
bool IsGameSeen();
// Waits until 10 ms have passed since the last frame: 33 while another window has the keyboard, and 100 while nobody
// sees the game.
void AwaitFrame();
// Set by a frame that showed nothing, because the rounds fly by: the next one doesn't wait.
inline bool nextFrameAtOnce = false;

// Awaits the frame and tells how long the last one was.
void OnFrameMove();
void OnFrameRender();
void UpdateFrame(int tier);

// The shape of the pointer that screens and controls ask for.
void UpdateCursor(bool force);
void LoadCursors();

// What the frame loop keeps: timers of fixed periods that fire for one frame.
struct FrameTimers {
  static constexpr int count = 7;
  static constexpr u32 periods[count] = {1, 30, 50, 100, 200, 1200, 0};  // milliseconds

  void Advance(u32 tick);

  u32 timers[count] = {};  // the tick at which each fired last
  bool timerFired[count] = {};
};
