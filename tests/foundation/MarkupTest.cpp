#include "foundation/Markup.h"

#include <gtest/gtest.h>

#include "foundation/Colour.h"
#include "foundation/Text.h"

namespace {

using namespace quorvex_helpers;
using Lines = std::vector<std::string>;

// One pixel a character.
int CountBytes(const std::string& text) {
  return int(text.size());
}

TEST(Markup, TakesOnlyCompleteFontTags) {
  std::vector<MarkupRun> runs;
  EXPECT_EQ(ApplyMarkup("a{font colour='FFCC33'}b{FONT Colour=\"default\"}c{font colour='80112233'}", &runs), "abc");
  ASSERT_EQ(runs.size(), 3u);
  EXPECT_EQ(runs[0].start, 1u);
  EXPECT_EQ(runs[0].colour, 0x33CCFFu);
  EXPECT_TRUE(runs[1].isDefault);
  EXPECT_EQ(runs[2].colour, 0x332211u);
  for (const char* plain : {"{", "{font}", "{font colour='xyz'}", "{font colour='FFCC33'", "{font colour=''}"}) {
    EXPECT_EQ(ApplyMarkup(plain), plain);
  }
  EXPECT_EQ(ToHexString(ColourToArgb(1, 0, 0, 1)), "ffff0000");
  EXPECT_EQ(ToControlColour(1, 0.5f, -3), 0x0080FFu);
}

TEST(Markup, TabMarkersReachTheNextColumn) {
  EXPECT_EQ(ExpandTabMarkers("a|b||é|c"), "a   b       é   c");
  EXPECT_EQ(ExpandTabMarkers("|x", 3), " x");
  EXPECT_EQ(ExpandTabMarkers(std::wstring_view(L"ab|c")), L"ab  c");
}

TEST(Markup, VariablesWithoutAValueStay) {
  scriptVariableValue = [](const std::string& name) {
    return name == "A" ? "$B$" : name == "B" ? "b" : name == "LOOP" ? "$LOOP$x" : "";
  };
  EXPECT_EQ(ReplaceScriptVariables("1 $A$ $C$ $B$ $"), "1 $B$ $C$ b $");
  EXPECT_EQ(ReplaceScriptVariables("$A$", true), "b");
  EXPECT_EQ(ReplaceScriptVariables("$LOOP$", true), "$LOOP$xxxxxxxxxx");
  scriptVariableValue = nullptr;
  EXPECT_EQ(ReplaceScriptVariables("$A$"), "$A$");
}

TEST(Wrapping, KeepsWordsWhole) {
  EXPECT_EQ(WrapTextToLines("aa bb  ccccccc d", 5), (Lines{"aa bb", "ccccccc", "d"}));
  EXPECT_TRUE(WrapTextToLines("", 5).empty());
  // 10 pixels a character without fonts.
  EXPECT_EQ(MeasureWrappedText("aaaa bbbb", 20, 50, 15, false), 8);
  EXPECT_EQ(MeasureWrappedText("aaaaaaaaaa", 20, 50, 15, false), 20);
}

TEST(Layout, BreaksAtBlanksAndCarriesTheColour) {
  const std::string red = "{font colour='FF0000'}", own = "{font colour='default'}";
  EXPECT_EQ(LayoutMarkupText("  aa bb cc", CountBytes, 5), (Lines{"aa bb", "cc"}));
  EXPECT_EQ(LayoutMarkupText("abcdefg h", CountBytes, 3), (Lines{"abc", "def", "g h"}));
  EXPECT_EQ(LayoutMarkupText("a``b`", CountBytes, 3), (Lines{"a", "", "b"}));
  EXPECT_EQ(LayoutMarkupText("a " + red + "bb cc`d" + own + " e`f", CountBytes, 4),
            (Lines{"a " + red + "bb", red + "cc", red + "d" + own + " e", "f"}));
  EXPECT_EQ(LayoutMarkupText(
                "é", [](const std::string&) { return 99; }, 1),
            Lines{"é"});
  EXPECT_EQ(LayoutMarkupText("a|b c", CountBytes, 5), (Lines{"a|b", "c"}));
  EXPECT_TRUE(LayoutMarkupText("a", nullptr, 5).empty());
}

TEST(FitTextToWidth, MarksTheCut) {
  backBufferWidth = 1024, backBufferHeight = 768;
  const auto fit = [](const std::string& text, int characters, CutMode cutMode = CutMode::WithDot) {
    return FitTextToWidth(text, 15, {}, cutMode, {0, 0, float(characters * 10), 10});
  };
  EXPECT_EQ(fit("Battleship", 10), "Battleship");
  EXPECT_EQ(fit("Battleship", 6), "Battl.");
  EXPECT_EQ(fit("Great Battleship", 8, CutMode::AtBlank), "Great");
  EXPECT_EQ(fit("Great Battleship", 5), "Great");
  EXPECT_EQ(fit("Great Battleship", 7), "Great");
  EXPECT_EQ(fit("Ship (large one)", 9), "Ship (la.)");
  EXPECT_EQ(fit("Ship (large one)", 3), "Sh.");
  EXPECT_EQ(fit("Ship", 0), "");
}

}  // namespace
