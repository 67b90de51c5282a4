#include "foundation/Numbers.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <locale>
#include <sstream>
#include <stdexcept>

#include "foundation/Text.h"

char numericSuffix[20][30] = {"",   "k",  "m",  "b",  "t", "u",   "ku",  "mu", "bu", "tu",
                              "mc", "bc", "tc", "qc", "",  "sec", "min", "hr", "d",  ""};

namespace {

// The last entry of the suffix's own group: larger units than that there are none.
std::size_t GetLastSuffix(std::size_t entry) {
  return entry < 5 ? 4 : entry < 10 ? 9 : entry < 14 ? 13 : entry;
}

// The player's own, or the classic one when the system lacks it.
const std::locale& GetUserLocale() {
  static const std::locale locale = [] {
    try {
      return std::locale("");
    } catch (const std::runtime_error&) {
      return std::locale::classic();
    }
  }();
  return locale;
}

}  // namespace

int RoundNearestInt(double value) {
  if (std::isnan(value)) return 0;
  value = std::clamp<double>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
  const int whole = int(value);  // cut toward zero
  const double rest = value - whole;
  return rest >= 0.5 ? whole + 1 : rest < -0.5 ? whole - 1 : whole;
}

unsigned RoundNearest(float value) {
  return unsigned(std::max(RoundNearestInt(value), 0));
}

bool FloatsNearlyEqual(float a, float b, float epsilon) {
  return std::fabs(a - b) <= epsilon;
}

int Sign(float value) {
  return (value > 0) - (value < 0);
}

std::string SignPrefix(double value) {
  return value < 0 ? "-" : "+";
}

std::string quorvex_helpers::FormatNumber(int unit, double value) {
  std::string suffix;
  if (unit > 0 && unit <= int(std::size(numericSuffix))) {
    std::size_t entry = std::size_t(unit - 1);
    for (const std::size_t last = GetLastSuffix(entry); std::fabs(value) > 999.9999 && entry < last; ++entry)
      value /= 1000;
    value = std::floor(value * 100 + 0.5) / 100;
    suffix = ReadText(numericSuffix[entry]);
  }
  std::ostringstream whole, text;
  whole.imbue(std::locale::classic());
  whole << std::fixed;
  whole.precision(0);
  whole << std::trunc(value) + 0.0;  // no "-0"
  text.imbue(GetUserLocale());
  text.precision(std::streamsize(whole.str().size()) + 2);
  text << value;
  std::string figure = text.str();
  // An old locale's separator is a single byte, such as Latin-1's no-break space, which isn't UTF-8.
  std::ranges::replace_if(
      figure, [](char c) { return static_cast<unsigned char>(c) > 127; }, ' ');
  return TrimmedString(figure + suffix);
}

std::string quorvex_helpers::FormatDuration(double seconds) {
  if (seconds < 60) return FormatNumber(16, seconds);
  if (seconds < 3600) return FormatNumber(17, seconds / 60);
  if (seconds < 86400) return FormatNumber(18, seconds / 3600);
  return FormatNumber(19, seconds / 86400);
}
