#include "foundation/Text.h"

#include <locale.h>
#include <time.h>
#include <wctype.h>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cstring>
#include <limits>

#include "foundation/Time.h"

namespace {

constexpr char32_t replacementCharacter = 0xFFFD;

// Letters and blanks are the same whatever the user's locale.
locale_t GetCharacterLocale() {
  static const locale_t locale = [] {
    const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return unicode ? unicode : newlocale(LC_ALL_MASK, "C", nullptr);
  }();
  return locale;
}

bool IsBlank(wchar_t c) {
  return iswspace_l(wint_t(c), GetCharacterLocale()) != 0;
}

bool IsAscii(std::string_view text) {
  return std::all_of(text.begin(), text.end(), [](char c) { return static_cast<unsigned char>(c) < 0x80; });
}

bool IsContinuation(char c) {
  return (static_cast<unsigned char>(c) & 0xC0) == 0x80;
}

bool IsSurrogate(char32_t c) {
  return c >= 0xD800 && c < 0xE000;
}

// Takes the character at "at" and moves on; one byte further when the bytes there are no valid character.
char32_t TakeCharacter(std::string_view text, std::size_t& at) {
  const auto lead = static_cast<unsigned char>(text[at++]);
  if (lead < 0x80) return lead;
  const std::size_t more = lead >= 0xF0 && lead < 0xF8   ? 3
                           : lead >= 0xE0 && lead < 0xF0 ? 2
                                                         : lead >= 0xC0 && lead < 0xE0;
  if (more == 0 || at + more > text.size()) return replacementCharacter;
  char32_t character = lead & (0x3F >> more);
  for (std::size_t i = 0; i < more; ++i) {
    if (!IsContinuation(text[at + i])) return replacementCharacter;
    character = character << 6 | (static_cast<unsigned char>(text[at + i]) & 0x3F);
  }
  constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
  if (character < smallest[more] || character > 0x10FFFF) return replacementCharacter;
  at += more;
  return IsSurrogate(character) ? replacementCharacter : character;
}

void AppendCharacter(std::string& text, char32_t c) {
  if (c > 0x10FFFF || IsSurrogate(c)) c = replacementCharacter;
  const auto append = [&text](char32_t byte) { text += char(byte); };
  if (c < 0x80) {
    append(c);
  } else if (c < 0x800) {
    append(0xC0 | c >> 6), append(0x80 | (c & 0x3F));
  } else if (c < 0x10000) {
    append(0xE0 | c >> 12), append(0x80 | (c >> 6 & 0x3F)), append(0x80 | (c & 0x3F));
  } else {
    append(0xF0 | c >> 18), append(0x80 | (c >> 12 & 0x3F)), append(0x80 | (c >> 6 & 0x3F)), append(0x80 | (c & 0x3F));
  }
}

template <class Byte, class Wide>
std::string& ChangeCase(std::string& text, Byte changeByte, Wide changeWide) {
  if (IsAscii(text)) {
    for (char& c : text) c = changeByte(c);
    return text;
  }
  std::wstring wide = Utf8ToWide(text);
  for (wchar_t& c : wide) c = wchar_t(changeWide(wint_t(c), GetCharacterLocale()));
  return text = WideToUtf8(wide);
}

// --- Numbers

// The number's first character; white space and a "+" are skipped.
const char* FindNumber(std::string_view text) {
  const char* at = text.data();
  const char* const end = at + text.size();
  while (at != end && (*at == ' ' || (*at >= '\t' && *at <= '\r'))) ++at;
  if (at != end && *at == '+' && at + 1 != end && at[1] != '-') ++at;
  return at;
}

// A whole number, limited to 64 bits.
bool ReadWhole(std::string_view text, i64& value) {
  const char* const first = FindNumber(text);
  const auto result = std::from_chars(first, text.data() + text.size(), value);
  if (result.ec == std::errc::invalid_argument) return false;
  if (result.ec == std::errc::result_out_of_range) {
    value = *first == '-' ? std::numeric_limits<i64>::min() : std::numeric_limits<i64>::max();
  }
  return true;
}

// Whether a decimal number that no float type can hold is too small, not too large.
bool IsTiny(std::string_view number) {
  const std::size_t exponent = number.find_first_of("eE");
  return exponent != std::string_view::npos ? number.substr(exponent + 1).starts_with('-')
                                            : number.find_first_not_of("-0") == number.find('.');
}

}  // namespace

std::string FormatTexts(std::string_view format, std::initializer_list<std::string_view> texts) {
  std::string result;
  for (std::size_t at = 0; at < format.size(); ++at) {
    std::size_t number = 0, end = at + 1;
    while (format[at] == '%' && end < format.size() && format[end] >= '0' && format[end] <= '9') {
      number = std::min<std::size_t>(number * 10 + std::size_t(format[end++] - '0'), 1000000);
    }
    if (number >= 1 && number <= texts.size() && end < format.size() && format[end] == '%') {
      result.append(texts.begin()[number - 1]);
      at = end;
    } else {
      result += format[at];
    }
  }
  return result;
}

std::string ToString(int value) {
  return std::to_string(value);
}
std::string ToString(unsigned value) {
  return std::to_string(value);
}
std::string ToString(long value) {
  return std::to_string(value);
}
std::string ToString(unsigned long value) {
  return std::to_string(value);
}
std::string ToString(long long value) {
  return std::to_string(value);
}
std::string ToString(unsigned long long value) {
  return std::to_string(value);
}
std::string ToString(char value) {
  return std::string(1, value);
}
std::string ToString(std::string_view value) {
  return std::string(value);
}

std::string ToStringTrimmed(double value, int digits) {
  digits = std::clamp(digits, 0, 100);
  char buffer[512];
  std::string text(buffer, std::to_chars(buffer, std::end(buffer), value, std::chars_format::fixed, digits).ptr);
  if (text.find('.') == std::string::npos) return text;
  text.resize(text.find_last_not_of('0') + 1);
  if (text.back() == '.') text.pop_back();
  return text;
}

std::string FloatToStringTrimmed(float value) {
  return ToStringTrimmed(value);
}

std::string ToHexString(u32 value) {
  char buffer[8];
  return std::string(buffer, std::to_chars(buffer, std::end(buffer), value, 16).ptr);
}

std::string BoolToString(bool value) {
  return value ? "true" : "false";
}

std::wstring ToWString(wchar_t value) {
  return std::wstring(1, value);
}
std::wstring ToWString(const wchar_t* value) {
  return value;
}
std::wstring ToWString(const std::wstring& value) {
  return value;
}

std::string PadLeft(std::string_view text, std::string_view pad) {
  std::string result(text);
  const auto length = [&result] { return result.size() - std::count_if(result.begin(), result.end(), IsContinuation); };
  while (!pad.empty() && length() < 2) result.insert(0, pad);
  return result;
}

std::string GetLocalDateTimeText() {
  static const locale_t classic = newlocale(LC_ALL_MASK, "C", nullptr);
  const time_t now = GetCalendarTime();
  tm local{};
  localtime_r(&now, &local);
  char text[64];
  strftime_l(text, sizeof text, "%x - %I:%M%p", &local, classic);
  return text;
}

bool ReadNumber(std::string_view text, int& value) {
  i64 whole = 0;
  if (!ReadWhole(text, whole)) return false;
  value = int(std::clamp<i64>(whole, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
  return true;
}

bool ReadNumber(std::string_view text, unsigned& value) {
  i64 whole = 0;
  if (!ReadWhole(text, whole)) return false;
  constexpr i64 largest = std::numeric_limits<unsigned>::max();
  value = whole > largest || whole < -largest ? std::numeric_limits<unsigned>::max() : unsigned(whole);
  return true;
}

bool ReadNumber(std::string_view text, float& value) {
  const char* const first = FindNumber(text);
  const char* const end = text.data() + text.size();
  const char* const digit = first != end && *first == '-' ? first + 1 : first;
  // The words for infinity and the like are no numbers here.
  if (digit == end || (*digit != '.' && (*digit < '0' || *digit > '9'))) return false;
  long double read = 0;
  const auto result = std::from_chars(first, end, read);
  if (result.ec == std::errc::invalid_argument) return false;
  constexpr long double largest = std::numeric_limits<float>::max();
  if (result.ec == std::errc::result_out_of_range) {
    read = IsTiny({first, result.ptr}) ? 0 : *first == '-' ? -largest : largest;
  }
  value = float(std::clamp(read, -largest, largest));
  return true;
}

int StringToInt(std::string_view text) {
  int value = 0;
  ReadNumber(text, value);
  return value;
}

unsigned StringToUnsigned(std::string_view text) {
  unsigned value = 0;
  ReadNumber(text, value);
  return value;
}

float StringToFloat(std::string_view text) {
  float value = 0;
  ReadNumber(text, value);
  return value;
}

bool StringToBool(std::string_view text) {
  return ToLowerCopy(TrimmedString(text)) != "false";
}

bool IsNumeric(std::string_view text) {
  return !text.empty() && text.find_first_not_of("0123456789+-.") == std::string_view::npos;
}

Vector2 ParseFloatPair(std::string_view text) {
  const std::size_t comma = text.find(',');
  return {StringToFloat(text.substr(0, comma)),
          comma == std::string_view::npos ? 0 : StringToFloat(text.substr(comma + 1))};
}

FLOATRECT ParseRectText(std::string_view text) {
  std::string numbers(text);
  const std::size_t keyword = numbers.find("build");
  if (keyword != std::string::npos) numbers.erase(keyword, 5);
  float values[4] = {};
  std::size_t count = 0;
  const std::vector<std::string> pieces = Split(numbers, ',');
  for (std::size_t i = 0; i < std::min<std::size_t>(pieces.size(), 4); ++i) count += ReadNumber(pieces[i], values[i]);
  if (keyword == std::string::npos) return {values[0], values[1], values[2], values[3]};
  if (pieces.size() != 4 || count != 4) return {};
  return {values[0], values[1], values[0] + values[2], values[1] + values[3]};
}

int ParseAptitudeLevel(std::string_view text) {
  const std::string level = TrimmedString(text);
  return level == "low" ? 0 : level == "medium" ? 1 : level == "high" ? 2 : 3;
}

std::string& ToUpperUtf8(std::string& text) {
  return ChangeCase(
      text, [](char c) { return c >= 'a' && c <= 'z' ? char(c - 32) : c; }, towupper_l);
}

std::string& ToLowerUtf8(std::string& text) {
  return ChangeCase(
      text, [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }, towlower_l);
}

std::string ToUpperCopy(std::string_view text) {
  std::string copy(text);
  return std::move(ToUpperUtf8(copy));
}

std::string ToLowerCopy(std::string_view text) {
  std::string copy(text);
  return std::move(ToLowerUtf8(copy));
}

std::wstring& ToUpperWide(std::wstring& text) {
  for (wchar_t& c : text) c = wchar_t(towupper_l(wint_t(c), GetCharacterLocale()));
  return text;
}

std::string Capitalized(std::string_view text) {
  const std::wstring wide = Utf8ToWide(text);
  std::wstring initial = wide.substr(0, 1);
  return WideToUtf8(ToUpperWide(initial) + wide.substr(initial.size()));
}

std::wstring Utf8ToWide(std::string_view text) {
  std::wstring wide;
  wide.reserve(text.size());
  for (std::size_t at = 0; at < text.size();) wide += wchar_t(TakeCharacter(text, at));
  return wide;
}

std::string WideToUtf8(std::wstring_view text) {
  std::string result;
  result.reserve(text.size());
  for (const wchar_t c : text) AppendCharacter(result, char32_t(c));
  return result;
}

std::string CutUtf8(std::string_view text, std::size_t maximumBytes) {
  if (text.size() <= maximumBytes) return std::string(text);
  std::size_t cut = maximumBytes;
  while (cut > 0 && maximumBytes - cut < 3 && IsContinuation(text[cut])) --cut;
  return std::string(text.substr(0, IsContinuation(text[cut]) ? maximumBytes : cut));
}

void CopyTextBytes(char* target, std::size_t size, std::string_view text) {
  const std::string cut = CutUtf8(text, size - 1);
  std::memset(target, 0, size);
  std::memcpy(target, cut.data(), cut.size());
}

std::string ReadTextBytes(const char* source, std::size_t size) {
  return std::string(source, strnlen(source, size));
}

std::string& TrimString(std::string& text) {
  return text = TrimmedString(text);
}

std::string TrimmedString(std::string_view text) {
  for (std::size_t at = 0; !text.empty() && IsBlank(wchar_t(TakeCharacter(text, at))); at = 0) text.remove_prefix(at);
  while (!text.empty()) {
    std::size_t last = text.size() - 1;
    while (last > 0 && IsContinuation(text[last])) --last;
    std::size_t end = last;
    if (!IsBlank(wchar_t(TakeCharacter(text, end))) || end != text.size()) break;
    text = text.substr(0, last);
  }
  return std::string(text);
}

std::wstring& TrimLeftWide(std::wstring& text) {
  text.erase(text.begin(), std::find_if_not(text.begin(), text.end(), IsBlank));
  return text;
}

std::wstring& TrimTrailingWhitespace(std::wstring& text) {
  text.erase(std::find_if_not(text.rbegin(), text.rend(), IsBlank).base(), text.end());
  return text;
}

void SplitString(std::string_view text, std::vector<std::string>& list, char delimiter) {
  list = Split(text, delimiter);
}

std::vector<std::string> Split(std::string_view text, char delimiter) {
  std::vector<std::string> pieces;
  for (std::size_t at = 0; at < text.size();) {
    const std::size_t end = std::min(text.find(delimiter, at), text.size());
    pieces.emplace_back(text.substr(at, end - at));
    at = end + 1;
  }
  return pieces;
}

std::string& ReplaceAll(std::string& text, std::string_view what, std::string_view with) {
  if (what.empty()) return text;
  std::string result;
  std::size_t at = 0;
  for (std::size_t found; (found = text.find(what, at)) != std::string::npos; at = found + what.size()) {
    result.append(text, at, found - at).append(with);
  }
  return text = result.append(text, at);
}

std::string ReplaceCopy(const std::string& text, const std::string& what, const std::string& with) {
  std::string copy = text;
  return ReplaceAll(copy, what, with);
}

std::string JoinWithLineBreaks(const std::vector<std::string>& lines) {
  std::string text;
  for (std::size_t i = 0; i < lines.size(); ++i) text.append(i == 0 ? "" : "`").append(lines[i]);
  return text;
}
