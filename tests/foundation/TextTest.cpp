#include "foundation/Text.h"

#include <gtest/gtest.h>

#include <cstring>
#include <limits>

namespace {

TEST(FormatString, ReplacesEachPlaceholderInOnePass) {
  EXPECT_EQ(FormatString("%2% before %1%, again %2%", "a", "b"), "b before a, again b");
  EXPECT_EQ(FormatString("%1% (%2%%)", "a", "5"), "a (5%)");
  EXPECT_EQ(FormatString("%1% %2%", "%2%", "x"), "%2% x");
  EXPECT_EQ(FormatString("100% of %3% and %0% and %", "a"), "100% of %3% and %0% and %");
  EXPECT_EQ(FormatString("%99999999999999999999%%1%", "a"), "%99999999999999999999%a");
  EXPECT_EQ(FormatString("", "a"), "");
}

TEST(ToStringTrimmed, DropsTrailingZerosOnly) {
  struct Case {
    double value;
    int digits;
    const char* text;
  };
  const Case cases[] = {{2.0, 2, "2"}, {0.996, 2, "1"}, {0.25, 2, "0.25"},        {-0.001, 2, "-0"},   {100, 2, "100"},
                        {7.4, 0, "7"}, {10.0, 0, "10"}, {123456.0f, 2, "123456"}, {100.1f, 2, "100.1"}};
  for (const Case& c : cases) EXPECT_EQ(ToStringTrimmed(c.value, c.digits), c.text);
}

TEST(LexicalCast, ReadsWhatBeginsTheTextAndStaysInRange) {
  const std::pair<const char*, int> whole[] = {{"12abc", 12},
                                               {" \t-5", -5},
                                               {"+7", 7},
                                               {"", 0},
                                               {"x1", 0},
                                               {"+-3", 0},
                                               {"2.9", 2},
                                               {"-99999999999", std::numeric_limits<int>::min()},
                                               {"99999999999999999999", std::numeric_limits<int>::max()}};
  for (const auto& [text, value] : whole) EXPECT_EQ(LexicalCast<int>(text), value) << text;
  EXPECT_EQ(LexicalCast<unsigned>("-1"), 4294967295u);
  EXPECT_EQ(LexicalCast<unsigned>("4294967296"), 4294967295u);
  const std::pair<const char*, float> decimal[] = {{"2.5x", 2.5f},
                                                   {"-.5", -0.5f},
                                                   {"1e3", 1000},
                                                   {"inf", 0},
                                                   {"nan", 0},
                                                   {"-1e99", -std::numeric_limits<float>::max()},
                                                   {"1e99999", std::numeric_limits<float>::max()},
                                                   {"1e-99999", 0}};
  for (const auto& [text, value] : decimal) EXPECT_EQ(LexicalCast<float>(text), value) << text;
}

TEST(ParseRectText, TakesCornersOrAPositionAndASize) {
  EXPECT_EQ(ParseRectText("1,2.5,3,4"), (FLOATRECT{1, 2.5f, 3, 4}));
  EXPECT_EQ(ParseRectText("1,2"), (FLOATRECT{1, 2, 0, 0}));
  EXPECT_EQ(ParseRectText("build 10,20,100,50"), (FLOATRECT{10, 20, 110, 70}));
  EXPECT_EQ(ParseRectText("build 10,20,100"), FLOATRECT{});
  EXPECT_EQ(ParseRectText("build 10,20,100,x"), FLOATRECT{});
}

TEST(LetterCase, ChangesEveryAlphabetCharacterByCharacter) {
  EXPECT_EQ(ToUpperCopy("straße Ärger éЖж αω"), "STRAßE ÄRGER ÉЖЖ ΑΩ");
  EXPECT_EQ(ToLowerCopy("ABC ÄÉЖΩ"), "abc äéжω");
  EXPECT_TRUE(StringToBool("") && StringToBool("0") && !StringToBool(" FALSE "));
}

TEST(Utf8, ReplacesWhatIsNotValid) {
  const std::pair<std::string, std::wstring> cases[] = {{"a\xFFz", L"a\uFFFDz"},
                                                        {"\xC3", L"\uFFFD"},
                                                        {"\xC0\x80", L"\uFFFD\uFFFD"},
                                                        {"\xED\xA0\x80", L"\uFFFD"},
                                                        {"\xE2\x82x", L"\uFFFD\uFFFDx"},
                                                        {"\xF0\x9F\x9A\x80", L"\U0001F680"},
                                                        {"\xF4\x90\x80\x80", L"\uFFFD\uFFFD\uFFFD\uFFFD"}};
  for (const auto& [bytes, wide] : cases) EXPECT_EQ(Utf8ToWide(bytes), wide);
  EXPECT_EQ(WideToUtf8(L"\U0001F680é"), "\U0001F680é");
  EXPECT_EQ(WideToUtf8(std::wstring(1, wchar_t(0xD800))), "\uFFFD");
}

TEST(CopyText, CutsBetweenCharactersAndClearsTheRest) {
  char target[5];
  std::memset(target, 'x', sizeof target);
  CopyText(target, "abcé");
  EXPECT_EQ(std::string(target, 5), std::string("abc\0\0", 5));
  CopyText(target, "\x80\x80\x80\x80\x80\x80");
  EXPECT_EQ(ReadText(target), "\x80\x80\x80\x80");
  const char unterminated[3] = {'a', 'b', 'c'};
  EXPECT_EQ(ReadText(unterminated), "abc");
}

TEST(Trimming, KnowsEveryKindOfWhiteSpace) {
  EXPECT_EQ(TrimmedString(" \t\u2003 a b \u3000\n"), "a b");
  EXPECT_EQ(TrimmedString("  "), "");
}

TEST(Splitting, DropsOnlyAnEmptyLastPiece) {
  EXPECT_EQ(Split("a,,b,", ','), (std::vector<std::string>{"a", "", "b"}));
  EXPECT_TRUE(Split("", ',').empty());
  std::vector<std::string> list{"x;y"};
  SplitString(list[0], list, ';');
  EXPECT_EQ(list, (std::vector<std::string>{"x", "y"}));
}

TEST(ReplaceAll, GoesOnAfterTheInsertedText) {
  std::string text = "aXbX";
  EXPECT_EQ(ReplaceAll(text, "X", "XX"), "aXXbXX");
  EXPECT_EQ(ReplaceAll(text, "", "q"), "aXXbXX");
}

}  // namespace
