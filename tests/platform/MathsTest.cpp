#include "platform/Maths.h"

#include <gtest/gtest.h>

using namespace platform;

namespace {

constexpr float QuarterTurn = 1.5707964f;

void ExpectNear(const Vector3& got, const Vector3& expected, const char* what) {
  EXPECT_LT(Length(got - expected), 1e-5f) << what << ": " << got.x << ", " << got.y << ", " << got.z;
}

}  // namespace

TEST(Maths, TurnsAndMovesRowVectors) {
  ExpectNear(TransformPoint({1, 0, 0}, RotationZ(QuarterTurn)), {0, 1, 0}, "z");
  ExpectNear(TransformPoint({0, 1, 0}, RotationX(QuarterTurn)), {0, 0, 1}, "x");
  ExpectNear(TransformPoint({0, 0, 1}, RotationY(QuarterTurn)), {1, 0, 0}, "y");
  ExpectNear(TransformPoint({1, 0, 0}, Scaling({2, 1, 1}) * Translation({1, 2, 3})), {3, 2, 3}, "scaled, then moved");
  ExpectNear(TransformPoint({1, 0, 0}, RotationYawPitchRoll(QuarterTurn, 0, QuarterTurn)), {0, 1, 0},
             "roll before yaw");
  const Matrix matrix = RotationAxis({1, 2, 3}, 1) * Translation({4, 5, 6});
  ExpectNear(TransformPoint(TransformPoint({7, 8, 9}, matrix), Inverse(matrix)), {7, 8, 9}, "there and back");
  EXPECT_EQ(Inverse(Scaling({0, 1, 1})), Matrix());
}

TEST(Maths, LooksIntoALeftHandedSpace) {
  const Matrix view = LookAt({0, 0, -5}, {0, 0, 0}, {0, 1, 0});
  ExpectNear(TransformPoint({1, 2, 0}, view), {1, 2, 5}, "x stays right");
  const Matrix projection = Perspective(QuarterTurn, 2, 1, 10);
  ExpectNear(TransformPoint({2, 1, 1}, projection), {1, 1, 0}, "near corner");
  ExpectNear(TransformPoint({0, 0, 10}, projection), {0, 0, 1}, "far");
  ExpectNear(TransformPoint({0, 0, 0.5f}, Orthographic(0, 100, 50, 0, 0, 1)), {-1, 1, 0.5f}, "top left");
}
