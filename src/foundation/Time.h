// The time, for the rooms that don't see the platform. Nothing asks the system itself, so that a test's clock rules
// all.
#pragma once

#include <cstdint>

std::int64_t GetMilliseconds();  // only runs forward
std::int64_t GetCalendarTime();  // seconds since 1970

// Another one every second. On a test's clock always the same, however long the way to the game has taken.
std::uint32_t GetSeedFromClock();
