// The number types and ids that every room uses.
#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <string>

using u8 = std::uint8_t;
using u16 = std::uint16_t;
using u32 = std::uint32_t;
using u64 = std::uint64_t;
using i32 = std::int32_t;
using i64 = std::int64_t;
using f32 = float;
using f64 = double;

struct GameVersion {
  u32 major, minor, build, revision;
  auto operator<=>(const GameVersion&) const = default;
};
