#include "engine/AnimationSet.h"

#include <gtest/gtest.h>

namespace {

AnimationSet Started(int loops, bool files) {
  AnimationSet set;
  set.loops = loops;
  set.Init(4, 300, 10, files ? "Stars\\bHole\\bHole0007.tga" : "sheet.tga", files, {0, 50, 100, 100});
  return set;
}

TEST(AnimationSet, PlaysItsRoundsAndHoldsTheLastFrame) {
  struct {
    int loops;
    float seconds;
    u32 frame;
    bool finished;
  } cases[] = {{0, 0.25f, 2, false}, {0, 0.35f, 3, false},  {0, 0.45f, 3, true},     {2, 1.05f, 2, false},
               {2, 1.35f, 3, true},  {-1, 0.45f, 0, false}, {-1, 400.25f, 2, false}, {0, 1e9f, 3, true}};
  for (const auto& c : cases) {
    AnimationSet set = Started(c.loops, false);
    set.Update(c.seconds);
    EXPECT_EQ(set.currentFrame, c.frame) << c.loops << " " << c.seconds;
    EXPECT_EQ(set.finished, c.finished) << c.loops << " " << c.seconds;
  }
}

TEST(AnimationSet, CutsItsCellFromTheSheet) {
  AnimationSet set = Started(-1, false);
  EXPECT_EQ(set.GetFrameRect(), (IntRect{0, 50, 100, 100}));
  set.Update(0.35f);
  EXPECT_EQ(set.GetFrameRect(), (IntRect{0, 100, 100, 150}));
  set.Init(4, 300, 10, "", false, {0, 0, 0, 0});
  EXPECT_EQ(set.GetFrameRect(), IntRect{});
}

TEST(AnimationSet, NamesTheFilesOfASequence) {
  AnimationSet set = Started(-1, true);
  std::string name;
  IntRect rect;
  EXPECT_TRUE(set.TakeFrame(name, rect));
  EXPECT_EQ(name, "Stars\\bHole\\bHole0007.tga");
  EXPECT_FALSE(set.TakeFrame(name, rect));
  EXPECT_TRUE(set.Update(0.35f));
  EXPECT_EQ(set.fileName, "Stars\\bHole\\bHole0010.tga");
  set.Update(0.1f);
  EXPECT_EQ(set.fileName, "Stars\\bHole\\bHole0007.tga");
}

TEST(AnimationSet, StandsStillBeforeItsStartAndWithoutARate) {
  AnimationSet set;
  EXPECT_FALSE(set.Update(1));
  set.Init(4, 300, 0, "", false, {0, 0, 100, 50});
  set.Update(1000);
  EXPECT_EQ(set.currentFrame, 0u);
}

}  // namespace
