// Rounding, comparing, and numbers as the player reads them.
#pragma once

#include <cstddef>
#include <string>
#include <vector>

inline constexpr float FloatEpsilon = 1.1920929e-7f;

// The nearer whole number, the upper one on a tie, limited to the range of int.
int RoundNearestInt(double value);

// The same for amounts; negative values give 0. Not for positions.
unsigned RoundNearest(float value);

bool FloatsNearlyEqual(float a, float b, float epsilon);
int Sign(float value);
std::string SignPrefix(double value);

template <class T, class Predicate>
std::size_t EraseIf(std::vector<T>& list, Predicate predicate) {
  return std::erase_if(list, predicate);
}

// The units' short names, in the player's language: 0 to 4 counts, 5 to 9 pollution, 10 to 13 money, 15 to 18 time.
extern char numericSuffix[20][30];

namespace quorvex_helpers {

// A number with its unit, shortened by thousands, in the user's locale. Unit 0: as it is, 1 counts, 6 pollution, 11
// money, 16 to 19 seconds, minutes, hours, days.
std::string FormatNumber(int unit, double value);
constexpr int moneyUnit = 11;
std::string FormatDuration(double seconds);

}  // namespace quorvex_helpers
