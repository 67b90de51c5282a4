#include "foundation/Guid.h"

#include <cstring>
#include <optional>
#include <random>

namespace {
constexpr std::string_view guidForm = "{XXXXXXXX-XXXX-XXXX-XXXX-XXXXXXXXXXXX}";

std::optional<std::mt19937> seeded;
}  // namespace

void SeedGuids(std::string_view text) {
  std::seed_seq seed(text.begin(), text.end());
  seeded.emplace(seed);
}

GUID NewGuid() {
  thread_local std::random_device system;  // opening it costs far more than asking it
  u32 words[4];
  for (u32& word : words) word = seeded ? u32((*seeded)()) : system();
  GUID guid;
  static_assert(sizeof guid == sizeof words);
  std::memcpy(&guid, words, sizeof guid);
  guid.c = u16((guid.c & 0x0fff) | 0x4000);   // version 4
  guid.d[0] = u8((guid.d[0] & 0x3f) | 0x80);  // its variant
  return guid;
}

bool IsEqualGuid(const GUID& a, const GUID& b) {
  return std::memcmp(&a, &b, sizeof a) == 0;
}

std::string GuidToString(const GUID& guid) {
  // As two numbers of sixteen digits each.
  u64 parts[2] = {u64{guid.a} << 32 | u64{guid.b} << 16 | guid.c, 0};
  for (const u8 byte : guid.d) parts[1] = parts[1] << 8 | byte;
  std::string text(guidForm);
  int digit = 0;
  for (char& c : text) {
    if (c != 'X') continue;
    c = "0123456789ABCDEF"[parts[digit / 16] >> (60 - digit % 16 * 4) & 15];
    ++digit;
  }
  return text;
}

bool StringToGuid(std::string_view text, GUID& guid) {
  if (text.size() != guidForm.size()) return false;
  u8 digits[32];
  int count = 0;
  for (std::size_t i = 0; i < guidForm.size(); ++i) {
    const char c = text[i];
    if (guidForm[i] != 'X') {
      if (c != guidForm[i]) return false;
    } else if (c >= '0' && c <= '9') {
      digits[count++] = u8(c - '0');
    } else if ((c | 32) >= 'a' && (c | 32) <= 'f') {
      digits[count++] = u8((c | 32) - 'a' + 10);
    } else {
      return false;
    }
  }
  const auto number = [&digits](int first, int length) {
    u32 value = 0;
    for (int i = first; i < first + length; ++i) value = value << 4 | digits[i];
    return value;
  };
  guid.a = number(0, 8);
  guid.b = u16(number(8, 4));
  guid.c = u16(number(12, 4));
  for (int i = 0; i < 8; ++i) guid.d[i] = u8(number(16 + 2 * i, 2));
  return true;
}
