#include <gmock/gmock.h>

#include "galaxy/GalaxyGrid.h"

TEST(GalaxyGrid, SixteenHeadingsGoClockwise) {
  struct {
    i32 dx, dy;
    u32 heading;
  } const cases[] = {{-10, 0, 0},  {-10, -4, 1}, {-10, -10, 2}, {-4, -10, 3}, {0, -10, 4},  {4, -10, 5},
                     {10, -10, 6}, {10, -4, 7},  {10, 0, 8},    {10, 4, 9},   {10, 10, 10}, {4, 10, 11},
                     {0, 10, 12},  {-4, 10, 13}, {-10, 10, 14}, {-10, 4, 15}};
  for (const auto& test : cases) {
    EXPECT_EQ(HeadingToward({100, 100}, {100 + test.dx, 100 + test.dy}), test.heading) << test.dx << "," << test.dy;
  }
  EXPECT_EQ(HeadingToward({5, 5}, {5, 5}), std::nullopt);
}

TEST(GalaxyGrid, EveryCellIsFoundAgainFromItsCorners) {
  for (u32 sector = 1; sector <= 6; ++sector) {
    for (u32 subSector = 1; subSector <= 100; ++subSector) {
      const GalaxyCell cell{sector, subSector};
      const GalaxyPoint origin = CellOrigin(cell);
      EXPECT_EQ(CellOfPoint(origin.x, origin.y), cell);
      EXPECT_EQ(CellOfPoint(origin.x + subSectorWidth - 1, origin.y + subSectorHeight - 1), cell);
    }
  }
  EXPECT_FALSE(CellOfPoint(galaxyWidth, 0).IsValid());
  EXPECT_FALSE(CellOfPoint(0, -1).IsValid());
}

TEST(GalaxyGrid, TheMapIsAsHighAsItIsWide) {
  EXPECT_DOUBLE_EQ(MapDistance({0, 0}, {10, 0}), 10);
  EXPECT_NEAR(MapDistance({0, 0}, {0, 10}), 18.82, 0.01);
  EXPECT_EQ(PlainDistance({0, 0}, {30, 40}), 50);
  EXPECT_EQ(StraightWay({0, 0}, {100, 0}).PointAt(8), (GalaxyPoint{8, 0}));
}
