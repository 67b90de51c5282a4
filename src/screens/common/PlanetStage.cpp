#include "screens/common/PlanetStage.h"

#include <algorithm>
#include <numbers>

#include "app/CAsh.h"
#include "engine/CelestialBody.h"
#include "engine/DirDraw.h"
#include "engine/PlanetPictures.h"
#include "engine/Projection.h"
#include "engine/RenderBatch.h"
#include "engine/RenderTarget.h"
#include "engine/SharedTextures.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "galaxy/SolarSystem.h"
#include "platform/Clock.h"
#include "platform/Device.h"

namespace {

constexpr Vector3 planetDepth{0, 0, 20};

constexpr float Radians(float degrees) {
  return degrees * std::numbers::pi_v<float> / 180;
}

std::shared_ptr<CelestialBody> MakeBody(CAsh& game, u32 kind) {
  const auto body = std::make_shared<CelestialBody>(nullptr, game.sphereRenderer, game.quadRenderer);
  quorvex_helpers::GetPlanetTexture(kind, *body);
  return body;
}

void DrawNebula(CAsh& game) {
  constexpr float width = 1920, height = 1200;
  const Vector2 cover{std::max(1.0f, float(backBufferWidth) / width), std::max(1.0f, float(backBufferHeight) / height)};
  RenderBatch ground(backBufferWidth, backBufferHeight, nullptr);
  ground.AddSprite(0, 0, game.dirDraw->GetSurface(sharedTextures.nebulaBackgroundTexture),
                   {.source = IntRect{0, 0, 1920, 1200}, .scale = cover, .colour = {1, 1, 1, 0.8f}});
  ground.Render(0);
}

u32 GetSurface(const PLANET_DEF& planet) {
  constexpr u32 firstSolarWorld = 9;
  return IsSolarWorld(planet) ? firstSolarWorld + planet.orbit - 1 : ToNumber(planet.climate);
}

// A moon's tilt; or how far it goes round in a second.
float ChooseMoonAngle() {
  return -Radians(float(RandomInt(5, 20, looksTwister)));
}

std::shared_ptr<CelestialBody> MakeMoon(CAsh& game, const PLANET_DEF& planet, u32 index,
                                        const std::shared_ptr<CelestialBody>& parent) {
  constexpr u32 surfaces[] = {6, 3, 8, 4, 15, 16, 18};
  constexpr Vector3 axes[] = {{0, 1, 0}, {-1, 1, 0}, {1, 1, 0}};
  const u32 kind = planet.moonKind[index], axis = planet.moonSize[index];
  const auto moon = MakeBody(game, kind < std::size(surfaces) ? surfaces[kind] : 0);
  moon->spinSpeed = Radians(2);
  moon->body.transform.scale = {0.1f, 0.1f, 0.1f};
  moon->Setup({0, 0, -(1.3f + 0.2f * float(index))}, axes[axis < std::size(axes) ? axis : 0], 0.1f, parent);
  return moon;
}

}  // namespace

std::shared_ptr<CelestialBody> MakePlanetBody(CAsh& game, u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const auto body = MakeBody(game, GetSurface(planet));
  if (planet.ringKind != 0 && planet.ringKind < std::size(sharedTextures.ringTextures)) {
    body->ringTexture = game.dirDraw->GetSurface(sharedTextures.ringTextures[planet.ringKind]);
    body->ringSpeed = Radians(-1.5f);
    body->ringScaleRatio = {4.5f, 4.5f, 4.5f};
  }
  Transform3D& place = body->body.transform;
  place.scale = {4, 4, 4};
  place.position = planetDepth;
  place.dirty = true;
  return body;
}

std::vector<std::shared_ptr<CelestialBody>> MakeMoonBodies(CAsh& game, const PLANET_DEF& planet,
                                                           const std::shared_ptr<CelestialBody>& parent) {
  std::vector<std::shared_ptr<CelestialBody>> moons;
  for (u32 i = 0; i < std::min(planet.moonCount, 3u); ++i) {
    moons.push_back(MakeMoon(game, planet, i, parent));
    moons.back()->body.transform.rotation.x = ChooseMoonAngle();
  }
  return moons;
}

void PlanetStage::Build(CAsh& game, u32 planetId) {
  picture_ = nullptr;
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const Looks looks{planetId, GetSurface(planet), planet.ringKind, planet.moonCount};
  if (looks_ == looks && planet_) return;
  looks_ = looks;
  planet_ = MakePlanetBody(game, planetId);
  planet_->spinSpeed = Radians(-0.5f);
  planet_->body.transform.scale = {pose_.builtScale, pose_.builtScale, pose_.builtScale};
  moons_ = MakeMoonBodies(game, planet, planet_);
  for (const auto& moon : moons_) {
    moon->body.transform.rotation.x = 0;
    moon->orbitSpeed = ChooseMoonAngle();
  }
}

void PlanetStage::DrawBodies() {
  Transform3D& place = planet_->body.transform;
  place.scale = {pose_.scale, pose_.scale, pose_.scale};
  place.rotation = {Radians(pose_.pitch), 0, FindPlanet(looks_.planetId)->axialTilt};
  UnprojectScreenPoint(float(backBufferWidth) * pose_.place.x / virtualWidth,
                       float(backBufferHeight) * pose_.place.y / virtualHeight, place.position, planetDepth);
  place.position.y = pose_.height.value_or(place.position.y);
  place.dirty = true;

  const bool tested = platform::IsDepthTested(), written = platform::IsDepthWritten();
  platform::SetDepth(true, true);
  for (const auto& moon : moons_) {
    moon->Update(sincePicture_);
    moon->Render(pose_.light, 1);
  }
  planet_->Update(sincePicture_);
  planet_->Render(pose_.light, 1);
  platform::SetDepth(tested, written);
}

void PlanetStage::MakePicture(CAsh& game, std::initializer_list<RenderBatch*> foreground) {
  if (!game.sceneSurface || !game.sceneSurface->BeginScene()) return;
  platform::Clear({0, 0, 0, 1});
  DrawNebula(game);
  DrawBodies();
  for (RenderBatch* batch : foreground) batch->Render(0);
  game.sceneSurface->EndScene();
  picture_ = game.RenderBloom(*game.sceneSurface);
}

void PlanetStage::Draw(CAsh& game, std::initializer_list<RenderBatch*> foreground) {
  // On a slow machine the planet turns in steps, so that the panels still follow the pointer.
  constexpr double leastPause = 3;
  sincePicture_ += frameSeconds;
  if (planet_ && (!picture_ || sincePicture_ >= leastPause * pictureCost_)) {
    const i64 start = platform::GetPerformanceCounter();
    MakePicture(game, foreground);
    pictureCost_ = double(platform::GetPerformanceCounter() - start) / double(platform::GetPerformanceFrequency());
    sincePicture_ = 0;
  }
  for (RenderBatch* batch : foreground) batch->Clear();
  platform::Clear({0, 0, 0, 1});
  if (!picture_) return;
  RenderBatch screen(backBufferWidth, backBufferHeight, nullptr);
  screen.AddSprite(0, 0, picture_, {});
  screen.Render(0);
}
