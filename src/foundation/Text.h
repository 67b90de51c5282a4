// Texts: the formatter, conversions from and to values, letter case, UTF-8, white space and splitting. Nothing here
// follows the user's locale, and nothing throws.
#pragma once

#include <cstddef>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

// --- The formatter

std::string FormatTexts(std::string_view format, std::initializer_list<std::string_view> texts);

// Replaces "%1%", "%2%" ... by the texts, in one pass: what is inserted is not read again. Numbers are handed over as
// texts.
template <class... Texts>
std::string FormatString(std::string_view format, const Texts&... texts) {
  return FormatTexts(format, {std::string_view(texts)...});
}

// --- Values to text

std::string ToString(int value);
std::string ToString(unsigned value);
std::string ToString(long value);
std::string ToString(unsigned long value);
std::string ToString(long long value);
std::string ToString(unsigned long long value);
std::string ToString(char value);
std::string ToString(std::string_view value);
std::string ToString(double) = delete;  // ToStringTrimmed
std::string ToString(float) = delete;

// That many decimals, then without trailing zeros: 2.0 gives 2.
std::string ToStringTrimmed(double value, int digits = 2);
std::string FloatToStringTrimmed(float value);
std::string ToHexString(u32 value);
std::string BoolToString(bool value);
std::wstring ToWString(wchar_t value);
std::wstring ToWString(const wchar_t* value);
std::wstring ToWString(const std::wstring& value);

// The pad in front until the text has at least 2 characters.
std::string PadLeft(std::string_view text, std::string_view pad);
std::string GetLocalDateTimeText();

// --- Text to values. Reading stops at the first character that cannot go on with the number; no number gives 0, a
// number outside the type's range the nearest value.

// The same, but a text that doesn't begin with a number leaves the value as it is and gives false.
bool ReadNumber(std::string_view text, int& value);
bool ReadNumber(std::string_view text, unsigned& value);
bool ReadNumber(std::string_view text, float& value);

int StringToInt(std::string_view text);
unsigned StringToUnsigned(std::string_view text);
float StringToFloat(std::string_view text);

template <class T>
T LexicalCast(std::string_view text) = delete;
template <>
inline int LexicalCast<int>(std::string_view text) {
  return StringToInt(text);
}
template <>
inline unsigned LexicalCast<unsigned>(std::string_view text) {
  return StringToUnsigned(text);
}
template <>
inline float LexicalCast<float>(std::string_view text) {
  return StringToFloat(text);
}

// False only for "false", in any letter case. Settings follow another rule.
bool StringToBool(std::string_view text);
bool IsNumeric(std::string_view text);
Vector2 ParseFloatPair(std::string_view text);
FLOATRECT ParseRectText(std::string_view text);
int ParseAptitudeLevel(std::string_view text);

// --- Letter case: one code point becomes one code point.

std::string& ToUpperUtf8(std::string& text);
std::string& ToLowerUtf8(std::string& text);
std::string ToUpperCopy(std::string_view text);
std::string ToLowerCopy(std::string_view text);
std::wstring& ToUpperWide(std::wstring& text);
std::string Capitalized(std::string_view text);  // its first letter

// --- UTF-8. What is not valid becomes U+FFFD.

std::wstring Utf8ToWide(std::string_view text);
std::string WideToUtf8(std::wstring_view text);

// The longest beginning that fits and ends between characters.
std::string CutUtf8(std::string_view text, std::size_t maximumBytes);

void CopyTextBytes(char* target, std::size_t size, std::string_view text);
std::string ReadTextBytes(const char* source, std::size_t size);

// Every write of a text into a record: cut between characters, the rest of the array zero.
template <std::size_t N>
void CopyText(char (&target)[N], std::string_view text) {
  CopyTextBytes(target, N, text);
}

// Every read of a text from a record that came from a file: it may lack its closing zero.
template <std::size_t N>
std::string ReadText(const char (&source)[N]) {
  return ReadTextBytes(source, N);
}

// --- White space and splitting

std::string& TrimString(std::string& text);
std::string TrimmedString(std::string_view text);
std::wstring& TrimLeftWide(std::wstring& text);
std::wstring& TrimTrailingWhitespace(std::wstring& text);

// Empty pieces between delimiters count, an empty last piece does not.
void SplitString(std::string_view text, std::vector<std::string>& list, char delimiter);
std::vector<std::string> Split(std::string_view text, char delimiter);

std::string& ReplaceAll(std::string& text, std::string_view what, std::string_view with);
std::string ReplaceCopy(const std::string& text, const std::string& what, const std::string& with);
std::string JoinWithLineBreaks(const std::vector<std::string>& lines);
