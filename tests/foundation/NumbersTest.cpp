#include "foundation/Numbers.h"

#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <limits>
#include <type_traits>

#include "foundation/Geometry.h"
#include "foundation/Timers.h"

namespace {

// The expected texts are those of the classic locale.
const int classicLocale = setenv("LC_ALL", "C", 1);

TEST(RoundNearestInt, TakesTheUpperNumberOnATie) {
  const std::pair<double, int> cases[] = {{2.5, 3},
                                          {-2.5, -2},
                                          {-1.5, -1},
                                          {0.5, 1},
                                          {2.4, 2},
                                          {-2.6, -3},
                                          {1e20, std::numeric_limits<int>::max()},
                                          {-1e20, std::numeric_limits<int>::min()},
                                          {std::nan(""), 0}};
  for (const auto& [value, rounded] : cases) EXPECT_EQ(RoundNearestInt(value), rounded) << value;
  EXPECT_EQ(RoundNearest(-3.0f), 0u);
  EXPECT_FALSE(FloatsNearlyEqual(std::nanf(""), 1, 10));
}

TEST(FormatNumber, ShortensWithinItsUnit) {
  ASSERT_EQ(classicLocale, 0);
  struct Case {
    int unit;
    double value;
    const char* text;
  };
  const Case cases[] = {{11, 500, "500mc"},       {11, 4000, "4bc"},   {11, -2500, "-2.5bc"},
                        {11, 5e12, "5000qc"},     {1, 2500, "2.5k"},   {1, 1234.5, "1.23k"},
                        {1, 1000000, "1m"},       {1, 999, "999"},     {6, 1500, "1.5ku"},
                        {0, 1234.567, "1234.57"}, {0, -0.25, "-0.25"}, {16, 5000, "5000sec"},
                        {99, 12, "12"},           {0, 0, "0"}};
  for (const Case& c : cases) EXPECT_EQ(quorvex_helpers::FormatNumber(c.unit, c.value), c.text);
  EXPECT_EQ(quorvex_helpers::FormatDuration(90), "1.5min");
  EXPECT_EQ(quorvex_helpers::FormatDuration(172800), "2d");
}

TEST(VirtualSpace, IsCentredOrStretched) {
  EXPECT_EQ(VirtualToScreen(0, 768, 1920, 1080, false), (Vector2{240, 1080}));
  EXPECT_EQ(VirtualToScreen(0, 768, 1920, 1080, true), (Vector2{0, 1080}));
  EXPECT_EQ(VirtualToScreen(1024, 0, 1280, 1024, false), (Vector2{1280, 0}));
  EXPECT_EQ(ScreenToVirtual(100, 540, 1920, 1080, false), (Vector2{0, 384}));
  EXPECT_EQ(ScreenToVirtual(960, 540, 1920, 1080, true), (Vector2{512, 384}));
  EXPECT_EQ(ScreenToVirtual(5, 5, 0, 100, false), Vector2{});
  EXPECT_EQ(VirtualRectToScreenF(1920, 1080, false), (FLOATRECT{240, 0, 1680, 1080}));
}

TEST(ScaleValue, GrowsALittleLessThanTheScreen) {
  struct Case {
    float size, height, scaled;
  };
  for (const Case& c : {Case{12, 1080, 15.875f}, {12, 600, 12}, {25, 2160, 30}, {40, 1080, 55.25f}, {12, 768, 12}}) {
    EXPECT_FLOAT_EQ(ScaleToScreenHeight(c.size, c.height, std::nullopt, 30), c.scaled) << c.size << " " << c.height;
  }
  EXPECT_FLOAT_EQ(ScaleToScreenHeight(10, 384, 2), 4);
}

TEST(Rectangles, AreTrimmedToAnAspectAndCutFromTheWordSheet) {
  FLOATRECT wide{0, 0, 200, 100}, high{0, 0, 100, 200}, flat{0, 5, 10, 5};
  FitRectToAspect(wide, 1, 1);
  FitRectToAspect(high, 2, 1);
  FitRectToAspect(flat, 1, 1);
  EXPECT_EQ(wide, (FLOATRECT{50, 0, 150, 100}));
  EXPECT_EQ(high, (FLOATRECT{0, 75, 100, 125}));
  EXPECT_EQ(flat, (FLOATRECT{0, 5, 10, 5}));
  EXPECT_EQ(TextStripRect({0, 156, 320, 204}, 1, 0), (IntRect{401, 156, 721, 204}));
  EXPECT_EQ(TextStripRect({0, 156, 320, 204}, 2, 50), (IntRect{801, 156, 851, 204}));
}

TEST(AdvanceByElapsedTime, CountsStepsAndKeepsTheRest) {
  double elapsed = 0;
  frameSeconds = 0.25;
  EXPECT_EQ(AdvanceByElapsedTime(&elapsed, 100), 3);
  EXPECT_NEAR(elapsed, -0.05, 1e-9);
  EXPECT_EQ(AdvanceByElapsedTime(&elapsed, 5, 4, 100), 5);
  EXPECT_EQ(AdvanceByElapsedTime(&elapsed, 5, 9, 100), 5);
  EXPECT_EQ(AdvanceByElapsedTime(&elapsed, 5, 2, 0), 2);
  frameSeconds = 0;
}

TEST(CountdownTimer, TellsOnceWhenItRunsOut) {
  CountdownTimer timer;
  int expired = 0;
  timer.expired.Connect(&expired, [&expired] { ++expired; });
  timer.remaining = timer.duration = 1;
  timer.Update(0.5f);
  EXPECT_FLOAT_EQ(timer.GetProgress(), 0.5f);
  timer.Update(-2);
  EXPECT_FLOAT_EQ(timer.remaining, 1);
  timer.Update(5);
  timer.Update(5);
  EXPECT_EQ(expired, 1);
  timer.remaining = 1;
  timer.repeat = true;
  timer.Update(3);
  EXPECT_EQ(expired, 2);
  EXPECT_FLOAT_EQ(timer.remaining, 1);

  auto closing = std::make_unique<CountdownTimer>();
  closing->remaining = closing->duration = 1;
  closing->expired.Connect(&closing, [&closing] { closing.reset(); });
  closing->Update(2);
  EXPECT_EQ(closing, nullptr);
}

}  // namespace
