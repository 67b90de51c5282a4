#include "engine/CelestialBody.h"

#include <cmath>

#include "engine/EngineFixture.h"
#include "engine/Projection.h"

namespace {

using CelestialBodyTest = EngineTest;

TEST_F(CelestialBodyTest, CarriesItsMoonAlong) {
  auto planet = std::make_shared<CelestialBody>(nullptr, game.sphereRenderer, game.quadRenderer);
  auto moon = std::make_shared<CelestialBody>(nullptr, game.sphereRenderer, game.quadRenderer);
  moon->body.transform.scale = {0.1f, 0.1f, 0.1f};
  moon->Setup({0, 0, -1.3f}, {0, 1, 0}, 0.5f, planet);
  float angle = moon->body.transform.orbitAngle;

  planet->body.transform.position = {5, 1, 40};
  planet->body.transform.scale = {2, 2, 2};
  moon->Update(2);
  EXPECT_FLOAT_EQ(moon->body.transform.orbitAngle, angle + 1);
  EXPECT_FLOAT_EQ(moon->body.transform.scale.x, 0.2f);
  Vector3 away = TransformPoint({0, 0, 0}, moon->body.transform.World()) - planet->body.transform.position;
  EXPECT_NEAR(Length(away), 2.6f, 1e-4f);
  EXPECT_NEAR(away.y, 0, 1e-4f);
}

TEST_F(CelestialBodyTest, DriftsItsCloudsTheWayItSpins) {
  struct {
    float spin, u;
  } cases[] = {{0.1f, 0.02f}, {-3, -0.02f}, {0, 0}};
  for (const auto& c : cases) {
    CelestialBody body(nullptr, game.sphereRenderer, game.quadRenderer);
    body.spinSpeed = c.spin;
    body.cloud1Speed = {0.002f, 0.001f};
    body.Update(10);
    EXPECT_FLOAT_EQ(body.cloud1Offset.x, c.u);
    EXPECT_FLOAT_EQ(body.cloud1Offset.y, 0.01f);
  }
}

TEST(Projection, FindsAPointOfTheSceneUnderThePointer) {
  using namespace platform;
  SetTransform(TransformKind::Projection, Perspective(0.3927f, 4 / 3.0f, 0.1f, 1000));
  Vector3 point = {3, -2, 40}, found;
  Vector3 pixel = ProjectWorldToScreen(point);
  EXPECT_GT(pixel.x, 512);
  EXPECT_GT(pixel.y, 384);
  UnprojectScreenPoint(pixel.x, pixel.y, found, {0, 0, 40});
  EXPECT_NEAR(found.x, point.x, 0.01f);
  EXPECT_NEAR(found.y, point.y, 0.01f);
  EXPECT_EQ(found.z, 40);
  SetTransform(TransformKind::Projection, {});
}

}  // namespace
