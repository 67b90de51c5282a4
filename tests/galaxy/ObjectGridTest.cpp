#include "galaxy/ObjectGrid.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <random>

namespace {

// Around the corners of sub-sectors and beyond those of the galaxy, while things come, move and go.
TEST(ObjectGrid, AnswersAsTheIndexDoes) {
  ClearObjectIndex();
  std::mt19937 draw(5);
  const auto around = [&](i32 cellSize, i32 cells) {
    return f32(i32(draw() % 2 ? draw() % 3 : cells - draw() % 3) * cellSize + i32(draw() % 60) - 30);
  };
  for (int step = 0; step < 20000; ++step) {
    const u32 id = draw() % 400 + 1;
    const f32 x = around(subSectorWidth, cellColumns), y = around(subSectorHeight, cellRows);
    if (step % 5 == 0) {
      UnfileObject(id);
    } else {
      FileObject(id, x, y, f32(draw() % 24));
    }
    if (step % 10) continue;
    const f32 width = f32(draw() % (step % 20 ? 30 : 3000)), height = f32(draw() % (step % 20 ? 30 : 3000));
    std::vector<u32> wanted;
    FindObjectsInArea(wanted, x, y, width, height);
    NearObjects found = GetObjectGrid().Query(x, y, width, height);
    NearObjects all = GetObjectGrid().Query(0, 0, galaxyWidth, galaxyHeight);  // leaves the first answer alone
    std::ranges::sort(found);
    ASSERT_THAT(wanted, testing::ElementsAreArray(found.begin(), found.end()));

    wanted.clear();
    for (u32 one = 1; one <= 400; ++one) {
      const auto rect = GetObjectGrid().Find(one);
      if (rect && rect->x0 >= x && rect->x0 < x + width && rect->y0 >= y && rect->y0 < y + height)
        wanted.push_back(one);
    }
    NearObjects standing = GetObjectGrid().QueryCorners(x, y, width, height);
    ASSERT_THAT(wanted, testing::UnorderedElementsAreArray(standing.begin(), standing.end()));
  }
  ClearObjectIndex();
  EXPECT_TRUE(std::ranges::empty(GetObjectGrid().Query(0, 0, galaxyWidth, galaxyHeight)));
}

TEST(MapDistance, IsExactInWholeUnits) {
  for (i32 x = 0; x < 400; ++x) {
    for (i32 y = 0; y < 400; ++y) ASSERT_EQ(i64(MapDistance({}, {x, y})), i64(std::hypot(x, y / mapAspect)));
  }
}

}  // namespace
