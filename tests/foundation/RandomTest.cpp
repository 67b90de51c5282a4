#include "foundation/Random.h"

#include <gtest/gtest.h>

#include <limits>
#include <map>
#include <numeric>

#include "foundation/Guid.h"
#include "foundation/Numbers.h"

namespace {

TEST(SimpleGenerator, GivesTheSameDrawsForTheSameSeed) {
  SeedGameRand(1);
  for (const int draw : {16838, 5758, 10113, 17515, 31051}) EXPECT_EQ(GameRand(), draw);
  std::vector<int> order(6);
  std::iota(order.begin(), order.end(), 0);
  SeedGameRand(1);
  ShuffleWithRand(order);
  // Draws modulo 2 to 6: 0, 1, 1, 0, 1.
  EXPECT_EQ(order, (std::vector<int>{4, 5, 0, 2, 1, 3}));
}

TEST(SharedGenerator, CanBeSeeded) {
  gameTwister.seed(5489);
  EXPECT_EQ(gameTwister(), 3499211612u);
  gameTwister.seed(5489);
  EXPECT_EQ(RandomInt(10, 1), 1 + int(3499211612u % 10));
  gameTwister.seed(5489);
  EXPECT_EQ(RandomInt(7, 7), 7);
  EXPECT_DOUBLE_EQ(RandomFloat(0, 1), 3499211612.0 / 4294967297.0);
  gameTwister.seed(5489);
  looksTwister.seed(1);
  RandomInt(0, 100, looksTwister);
  EXPECT_EQ(gameTwister(), 3499211612u) << "looks never change the game";
}

TEST(SharedGenerator, ReachesBothEndsOfTheWholeRange) {
  constexpr int low = std::numeric_limits<int>::min(), high = std::numeric_limits<int>::max();
  gameTwister.seed(5489);
  EXPECT_EQ(RandomInt(low, high), int(i64{low} + 3499211612));
  bool ends[2] = {};
  for (int i = 0; i < 100; ++i) {
    const int value = RandomInt(3, 4);
    ASSERT_TRUE(value == 3 || value == 4);
    ends[value - 3] = true;
  }
  EXPECT_TRUE(ends[0] && ends[1]);
}

TEST(WeightedChoice, FollowsTheWeights) {
  const WeightedList<int> list = {{2, 7}, {1, 8}, {1, 7}};
  EXPECT_DOUBLE_EQ(WeightedChancePercent(list, 7), 75);
  EXPECT_TRUE(IsTopWeighted(list, 7) && !IsTopWeighted(list, 8) && !IsTopWeighted(list, 9));
  gameTwister.seed(1);
  int sevens = 0;
  for (int i = 0; i < 4000; ++i) {
    int item = 0;
    ASSERT_TRUE(WeightedRandomPick(list, item));
    sevens += item == 7;
  }
  EXPECT_NEAR(sevens, 3000, 150);
}

TEST(WeightedChoice, DrawsNothingWithoutWeight) {
  for (const WeightedList<u8>& list : {WeightedList<u8>{}, {{0, 1}, {0, 2}}, {{1, 1}, {-1, 2}}}) {
    u8 item = 99;
    EXPECT_FALSE(WeightedRandomPick(list, item));
    EXPECT_EQ(item, 99);
    EXPECT_EQ(WeightedChancePercent(list, 1), 0);
  }
  EXPECT_DOUBLE_EQ(WeightedChancePercent(WeightedList<int>{{1, 1}, {0, 2}}, 2), FloatEpsilon);
}

TEST(RangeKey, FindsTheRangeThatHoldsAPoint) {
  std::map<RangeKey<int>, char> ranges = {{{0, 5}, 'a'}, {{5, 9}, 'b'}};
  const auto at = [&ranges](int point) {
    const auto found = ranges.find({point, point});
    return found == ranges.end() ? '-' : found->second;
  };
  EXPECT_EQ((std::string{at(0), at(4), at(5), at(8), at(9), at(-1)}), "aabb--");
}

TEST(Guid, IsReadOnlyInItsOwnForm) {
  const GUID guid = NewGuid();
  const std::string text = GuidToString(guid);
  ASSERT_EQ(text.size(), 38u);
  EXPECT_EQ(text[15], '4');
  GUID read{};
  ASSERT_TRUE(StringToGuid(text, read));
  EXPECT_TRUE(IsEqualGuid(read, guid));
  ASSERT_TRUE(StringToGuid("{01234567-89ab-CDEF-0011-223344556677}", read));
  EXPECT_EQ(GuidToString(read), "{01234567-89AB-CDEF-0011-223344556677}");
  for (const char* bad : {"", "01234567-89ab-CDEF-0011-223344556677", "{01234567-89ab-CDEF-0011-22334455667}",
                          "{0123456G-89ab-CDEF-0011-223344556677}", "{01234567-89ab-CDEF-0011_223344556677}"}) {
    EXPECT_FALSE(StringToGuid(bad, read)) << bad;
  }
  EXPECT_EQ(GuidToString(read), "{01234567-89AB-CDEF-0011-223344556677}");
}

}  // namespace
