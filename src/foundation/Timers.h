// Animation steps, countdowns and easing.
#pragma once

#include "foundation/Signal.h"

// Speed of the tactical rounds: as it is, ten times, a hundred times.
enum class TacticalMode { Normal, Fast, SkipToEnd };
extern TacticalMode tacticalMode;

// Counts animation steps of "periodMs" from the frames' time and gives the step after "current", at most the limit.
// Without an accumulator of its own the caller shares one.
int AdvanceByElapsedTime(double* accumulator, int limit, int current, double periodMs);

// The steps that have passed, without a limit.
int AdvanceByElapsedTime(double* accumulator, double periodMs);

// Counts down from its duration and tells once when it has run out. A negative step runs it backwards, for reversed
// fades.
class CountdownTimer {
 public:
  // Without "repeat" a slot of "expired" may destroy the timer.
  void Update(float dt);

  // 0 at the start to 1 at the end.
  float GetProgress() const;

  float remaining = 0, duration = 0;
  bool repeat = false;
  Signal<void()> expired;

 private:
  bool IsRunning() const;
};

// 0 at 0, 1 at 1, slow at both ends.
float CosineEase(float t);
