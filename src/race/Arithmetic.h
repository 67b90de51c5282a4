// Conversions for money, population and work: sums are formed wide and then limited to what a record can hold.
#pragma once

#include <algorithm>
#include <cmath>
#include <limits>

#include "foundation/Ids.h"

constexpr i32 maxMoney = 999999999;
constexpr i32 lowestTreasury = -99999;  // who falls below it is ruined

constexpr i32 ClampToInt(i64 value) {
  return i32(std::clamp<i64>(value, std::numeric_limits<i32>::min(), std::numeric_limits<i32>::max()));
}

// Toward zero; what is no number gives 0.
inline i32 TruncateToInt(double value) {
  if (std::isnan(value)) return 0;
  return i32(std::clamp<double>(value, std::numeric_limits<i32>::min(), std::numeric_limits<i32>::max()));
}

constexpr i32 AddMoney(i32 money, i64 amount) {
  return i32(std::clamp<i64>(money + amount, std::numeric_limits<i32>::min(), maxMoney));
}

// A part of a budget or a price in percent, in 64 bits.
constexpr i32 PercentOf(i64 amount, i64 percent) {
  return ClampToInt(amount * percent / 100);
}
