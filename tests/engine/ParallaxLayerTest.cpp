#include "engine/ParallaxLayer.h"

#include <gtest/gtest.h>

namespace {

TEST(ParallaxLayer, WrapsItsItemsRoundTheField) {
  struct {
    bool clouds;
    float speed, motion;
    int from, to, variant;
  } cases[] = {{false, 0.25f, 10, 100, 98, 3},  // cut toward zero
               {true, 1, 1030, 0, 890, 3},     {true, 1, -30, 1900, 10, 3},
               {false, 1, -30, 1900, -502, 0},  // the next picture
               {false, 1, 600, 0, 1832, 2},    {true, 1, 0, 5, 5, 3}};
  for (const auto& c : cases) {
    int size = c.clouds ? 1024 : 512;
    ParallaxLayer layer(1, 1920, 1080, size, size, c.speed, c.clouds);
    layer.positions[0] = {c.from, 7};
    layer.variants[0] = 3;
    layer.Scroll(c.motion, 0);
    EXPECT_EQ(layer.positions[0].x, c.to) << c.motion;
    EXPECT_EQ(layer.positions[0].y, 7);
    EXPECT_EQ(layer.variants[0], c.variant) << c.motion;
  }
}

}  // namespace
