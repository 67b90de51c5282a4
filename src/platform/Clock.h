#pragma once

#include <cstdint>

// Time for the frame loop. All of it only runs forward.
namespace platform {

// A fine counter and how many counts it makes a second.
std::int64_t GetPerformanceCounter();
std::int64_t GetPerformanceFrequency();

// Milliseconds; wraps after about 49.7 days, so compare unsigned differences.
std::uint32_t GetTickCount();

void Sleep(unsigned milliseconds);

// From then on time only passes where somebody sleeps, which takes none, and in AdvanceClock: for tests that play the
// same on every machine.
void StopClock();
void AdvanceClock(unsigned milliseconds);

}  // namespace platform
