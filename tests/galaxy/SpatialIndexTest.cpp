#include "galaxy/SpatialIndex.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <random>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

using Rect = ObjectIndex::Rect;
constexpr Rect plane = {0, 0, 1000, 500};

std::vector<unsigned> Ask(const ObjectIndex& index, Rect area) {
  std::vector<unsigned> found;
  index.Query(area.x0, area.y0, area.x1 - area.x0, area.y1 - area.y0, found);
  std::sort(found.begin(), found.end());
  return found;
}

std::vector<unsigned> Scan(const std::vector<Rect>& rects, Rect area) {
  std::vector<unsigned> found;
  for (unsigned id = 0; id < rects.size(); ++id) {
    const Rect& r = rects[id];
    if (r.x0 >= 0 && r.x0 < area.x1 && area.x0 < r.x1 && r.y0 < area.y1 && area.y0 < r.y1) found.push_back(id);
  }
  return found;
}

TEST(SpatialIndex, AnswersLikeAScanOfAllRectangles) {
  ObjectIndex index(plane);
  std::mt19937 draw(7);
  std::vector<Rect> rects(2000);
  for (unsigned id = 0; id < rects.size(); ++id) {
    const f32 x = f32(draw() % 980), y = f32(draw() % 480), size = f32(draw() % 20);
    rects[id] = {x, y, x + size, y + size};
    index.Insert(x, y, size, size, id);
    if (id % 3 == 0) index.Remove(id / 2);  // some leave again
    if (id % 3 == 0) rects[id / 2] = {-9, -9, -9, -9};
  }
  for (int round = 0; round < 200; ++round) {
    const f32 x = f32(draw() % 900), y = f32(draw() % 400);
    const Rect area = {x, y, x + f32(draw() % 300), y + f32(draw() % 300)};
    ASSERT_EQ(Ask(index, area), Scan(rects, area));
  }
}

// Crowds gather and part again, so that nodes split and join.
TEST(SpatialIndex, FollowsThingsThatMove) {
  ObjectIndex index(plane);
  std::mt19937 draw(11);
  std::vector<Rect> rects(300, {-9, -9, -9, -9});
  for (int move = 0; move < 20000; ++move) {
    const unsigned id = draw() % rects.size(), crowd = unsigned(move) / 1500;
    const bool steps = rects[id].x0 >= 0 && draw() % 2;
    const f32 x = steps ? std::min(rects[id].x0 + 1, 990.f) : f32(crowd * 67 % 900 + draw() % 40);
    const f32 y = steps ? rects[id].y0 : f32(crowd * 151 % 400 + draw() % 40);
    rects[id] = {x, y, x + 3, y + 3};
    ASSERT_TRUE(index.Move(x, y, 3, 3, id));
    if (move % 20) continue;
    const Rect area = {x - f32(draw() % 200), y - f32(draw() % 200), x + f32(draw() % 20), y + f32(draw() % 20)};
    ASSERT_EQ(Ask(index, area), Scan(rects, area));
  }
  EXPECT_EQ(index.Size(), rects.size());
}

TEST(SpatialIndex, ManyThingsAtOnePlaceDoNotSplitForEver) {
  ObjectIndex index(plane);
  for (unsigned id = 1; id <= 100; ++id) index.Insert(333, 77, 0, 0, id);
  EXPECT_EQ(Ask(index, {332, 76, 334, 78}).size(), 100u);
}

TEST(SpatialIndex, WhatSticksOutIsMovedInside) {
  ObjectIndex index(plane);
  EXPECT_FALSE(index.Insert(1000, 500, 5, 5, 1));
  EXPECT_FALSE(index.Insert(-3, 10, 5, 5, 2));
  EXPECT_TRUE(index.Insert(995, 495, 5, 5, 3));
  EXPECT_THAT(Ask(index, {990, 490, 1000, 500}), ElementsAre(1, 3));
  EXPECT_THAT(Ask(index, {0, 0, 5, 20}), ElementsAre(2));
}

TEST(SpatialIndex, TouchingIsNoOverlapAndClearForgetsAll) {
  ObjectIndex index(plane);
  index.Insert(10, 10, 10, 10, 1);
  EXPECT_THAT(Ask(index, {20, 10, 30, 20}), IsEmpty());
  EXPECT_THAT(Ask(index, {19, 10, 30, 20}), ElementsAre(1));
  index.Clear();
  EXPECT_EQ(index.Size(), 0u);
  EXPECT_THAT(Ask(index, {0, 0, 100, 100}), IsEmpty());
}

}  // namespace
