#include "foundation/Timers.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "foundation/Numbers.h"
#include "foundation/Screen.h"

TacticalMode tacticalMode = TacticalMode::Normal;

namespace {

double sharedAccumulator = 0;

double GetSpeed() {
  return tacticalMode == TacticalMode::Fast ? 10 : tacticalMode == TacticalMode::SkipToEnd ? 100 : 1;
}

}  // namespace

int AdvanceByElapsedTime(double* accumulator, int limit, int current, double periodMs) {
  if (!(periodMs > 0)) return current;
  double& elapsed = accumulator ? *accumulator : sharedAccumulator;
  elapsed += frameSeconds * GetSpeed();
  const i64 steps = std::min<i64>(RoundNearestInt(elapsed * 1000 / periodMs), i64{limit} - current);
  if (steps > 0) elapsed -= double(steps) * periodMs / 1000;
  return int(current + steps);
}

int AdvanceByElapsedTime(double* accumulator, double periodMs) {
  return AdvanceByElapsedTime(accumulator, std::numeric_limits<int>::max(), 0, periodMs);
}

bool CountdownTimer::IsRunning() const {
  return remaining > FloatEpsilon;
}

void CountdownTimer::Update(float dt) {
  const bool ran = IsRunning();
  const float left = remaining - dt;
  remaining = left > duration ? duration : left > FloatEpsilon ? left : 0;
  const bool repeats = repeat;
  if (ran && !IsRunning()) expired.Emit();
  if (repeats && !IsRunning()) remaining = duration;
}

float CountdownTimer::GetProgress() const {
  return duration > FloatEpsilon ? 1 - remaining / duration : 1;
}

float CosineEase(float t) {
  return 0.5f + 0.5f * std::cos((t - 1) * std::numbers::pi_v<float>);
}
