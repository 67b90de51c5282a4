#include "foundation/Time.h"

#include "platform/Clock.h"

std::int64_t GetMilliseconds() {
  return platform::GetPerformanceCounter() / (platform::GetPerformanceFrequency() / 1000);
}

std::int64_t GetCalendarTime() {
  return platform::GetCalendarTime();
}

std::uint32_t GetSeedFromClock() {
  return platform::IsClockStopped() ? 1 : std::uint32_t(GetCalendarTime());
}
