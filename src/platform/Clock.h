#pragma once

#include <cstdint>

// The only place that asks the machine for the time. All but the calendar only runs forward.
namespace platform {

// A fine counter and how many counts it makes a second.
std::int64_t GetPerformanceCounter();
std::int64_t GetPerformanceFrequency();

// Milliseconds; wraps after about 49.7 days, so compare unsigned differences.
std::uint32_t GetTickCount();

std::int64_t GetCalendarTime();  // seconds since 1970

void Sleep(unsigned milliseconds);

// From then on time only passes where somebody sleeps, which takes none, and in AdvanceClock: for tests that play the
// same on every machine. It stands at noon of the given day after 1 January 2020. Sounds and films keep to it too.
void StopClock(int day = 0);
bool IsClockStopped();
void AdvanceClock(unsigned milliseconds);
// For what otherwise runs by itself, the sound output: it is told how far the stopped clock moves. Null for none.
void SetClockFollower(void (*follow)(unsigned milliseconds));

}  // namespace platform
