// The tables of a large game don't fit the processor's cache. Who knows what he is about to read can ask for all of it
// at once, and need not wait for it piece by piece. No result depends on it.
#pragma once

#include <cstddef>

template <typename T>
[[gnu::always_inline]] inline void Prefetch(const T& value) {
  constexpr std::size_t cacheLine = 64;
#pragma GCC unroll 32
  for (std::size_t at = 0; at < sizeof value; at += cacheLine) {
    __builtin_prefetch(reinterpret_cast<const char*>(&value) + at);
  }
}
