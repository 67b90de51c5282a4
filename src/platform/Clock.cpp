#include "platform/Clock.h"

#include <time.h>

#include <algorithm>
#include <atomic>
#include <cerrno>

namespace platform {

namespace {
constexpr std::int64_t firstStop = std::int64_t{1'000'000} * 1'000'000;
std::atomic<std::int64_t> stoppedAt = 0;  // 0 while the clock runs
std::int64_t calendarAtStop = 0;
void (*follower)(unsigned) = nullptr;
}  // namespace

void StopClock(int day) {
  constexpr std::int64_t firstNoon = 1'577'880'000, secondsADay = 86'400;
  stoppedAt = firstStop;
  calendarAtStop = firstNoon + day * secondsADay;
}

bool IsClockStopped() {
  return stoppedAt != 0;
}

void SetClockFollower(void (*follow)(unsigned milliseconds)) {
  follower = follow;
}

void AdvanceClock(unsigned milliseconds) {
  stoppedAt += std::int64_t{milliseconds} * 1'000'000;
  if (follower) follower(milliseconds);
}

std::int64_t GetPerformanceCounter() {
  if (const std::int64_t stopped = stoppedAt) return stopped;
  timespec now;
  clock_gettime(CLOCK_MONOTONIC, &now);
  return std::int64_t{now.tv_sec} * 1'000'000'000 + now.tv_nsec;
}

std::int64_t GetPerformanceFrequency() {
  return 1'000'000'000;
}

std::uint32_t GetTickCount() {
  return std::uint32_t(GetPerformanceCounter() / 1'000'000);
}

std::int64_t GetCalendarTime() {
  return stoppedAt ? calendarAtStop + (stoppedAt - firstStop) / GetPerformanceFrequency() : time(nullptr);
}

void Sleep(unsigned milliseconds) {
  if (stoppedAt) return AdvanceClock(std::max(1u, milliseconds));
  timespec rest{time_t(milliseconds / 1000), long(milliseconds % 1000) * 1'000'000};
  while (nanosleep(&rest, &rest) != 0 && errno == EINTR) {
  }
}

}  // namespace platform
