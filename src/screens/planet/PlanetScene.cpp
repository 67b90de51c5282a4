#include "screens/planet/PlanetScene.h"

#include <algorithm>
#include <memory>
#include <numbers>
#include <vector>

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
#include "game/GameState.h"
#include "platform/Clock.h"
#include "platform/Device.h"
#include "screens/planet/PlanetPictures.h"
#include "screens/planet/PlanetScreen.h"

namespace {

// What the planet's looks depend on. Terraforming and another game change them.
struct PlanetLooks {
  u32 planetId = 0, surface = 0, ringKind = 0, moonCount = 0;
  bool operator==(const PlanetLooks&) const = default;
};

struct PlanetScene {
  PlanetLooks looks;
  std::shared_ptr<CelestialBody> planet;
  std::vector<std::shared_ptr<CelestialBody>> moons = {};
  TexturePtr picture = nullptr;              // the last one
  double sincePicture = 0, pictureCost = 0;  // seconds
};
PlanetScene scene;

constexpr float Radians(float degrees) {
  return degrees * std::numbers::pi_v<float> / 180;
}

std::shared_ptr<CelestialBody> MakeBody(CAsh& game, u32 kind) {
  const auto body = std::make_shared<CelestialBody>(nullptr, game.sphereRenderer, game.quadRenderer);
  quorvex_helpers::GetPlanetTexture(kind, *body);
  return body;
}

PlanetLooks GetLooks(u32 planetId) {
  constexpr u32 firstSolarWorld = 9;
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const u32 surface = IsSolarWorld(planet) ? firstSolarWorld + planet.orbit - 1 : ToNumber(planet.climate);
  return {planetId, surface, planet.ringKind, planet.moonCount};
}

std::shared_ptr<CelestialBody> MakePlanet(CAsh& game, const PLANET_DEF& planet, u32 surface) {
  const auto body = MakeBody(game, surface);
  if (planet.ringKind != 0 && planet.ringKind < std::size(sharedTextures.ringTextures)) {
    body->ringTexture = game.dirDraw->GetSurface(sharedTextures.ringTextures[planet.ringKind]);
    body->ringSpeed = Radians(1.5f);
    body->ringScaleRatio = {4.5f, 4.5f, 4.5f};
  }
  Transform3D& place = body->body.transform;
  place.scale = {4, 4, 4};
  place.position = {0, 0, 20};
  place.dirty = true;
  return body;
}

std::shared_ptr<CelestialBody> MakeMoon(CAsh& game, const PLANET_DEF& planet, u32 index,
                                        const std::shared_ptr<CelestialBody>& parent) {
  constexpr u32 surfaces[] = {6, 3, 8, 4, 15, 16, 18};
  constexpr Vector3 axes[] = {{0, 1, 0}, {-1, 1, 0}, {1, 1, 0}};
  const u32 kind = planet.moonKind[index], axis = planet.moonSize[index];
  const auto moon = MakeBody(game, kind < std::size(surfaces) ? surfaces[kind] : 0);
  moon->spinSpeed = Radians(2);
  moon->body.transform.scale = {0.1f, 0.1f, 0.1f};
  moon->Setup({0, 0, -(1.3f + 0.2f * static_cast<float>(index))}, axes[axis < std::size(axes) ? axis : 0], 0.1f,
              parent);
  moon->body.transform.rotation.x = -Radians(static_cast<float>(RandomInt(5, 20, looksTwister)));
  return moon;
}

void PlacePlanet(const PLANET_DEF& planet) {
  Transform3D& place = scene.planet->body.transform;
  place.rotation = {Radians(-20), 0, planet.axialTilt};
  UnprojectScreenPoint(static_cast<float>(backBufferWidth) * 68.26667f / 1024,
                       static_cast<float>(backBufferHeight) * 512 / 768, place.position, {0, 0, 20});
  place.dirty = true;
  scene.planet->spinSpeed = Radians(-0.5f);
}

void DrawBodies(double seconds) {
  constexpr Vector3 light{90, 107, -111};
  const bool tested = platform::IsDepthTested(), written = platform::IsDepthWritten();
  platform::SetDepth(true, true);
  for (const auto& moon : scene.moons) {
    moon->Update(seconds);
    moon->Render(light, 1);
  }
  scene.planet->Update(seconds);
  scene.planet->Render(light, 1);
  platform::SetDepth(tested, written);
}

void BuildGround(CAsh& game) {
  game.backgroundBatch->Clear();
  constexpr float width = 1920, height = 1200;
  const Vector2 cover{std::max(1.0f, static_cast<float>(backBufferWidth) / width),
                      std::max(1.0f, static_cast<float>(backBufferHeight) / height)};
  game.backgroundBatch->AddSprite(0, 0, game.dirDraw->GetSurface(sharedTextures.nebulaBackgroundTexture),
                                  {.source = IntRect{0, 0, 1920, 1200}, .scale = cover, .colour = {1, 1, 1, 0.8f}});
}

}  // namespace

std::shared_ptr<CelestialBody> MakePlanetBody(CAsh& game, u32 planetId) {
  return MakePlanet(game, *FindPlanet(planetId), GetLooks(planetId).surface);
}

std::vector<std::shared_ptr<CelestialBody>> MakeMoonBodies(CAsh& game, const PLANET_DEF& planet,
                                                           const std::shared_ptr<CelestialBody>& parent) {
  std::vector<std::shared_ptr<CelestialBody>> moons;
  for (u32 i = 0; i < std::min(planet.moonCount, 3u); ++i) moons.push_back(MakeMoon(game, planet, i, parent));
  return moons;
}

void BuildPlanetScene(CAsh& game) {
  BuildGround(game);
  scene.picture = nullptr;
  const u32 planetId = planetScreen.planetViewPlanetId;
  const PlanetLooks looks = GetLooks(planetId);
  if (scene.looks == looks && scene.planet) return;
  const PLANET_DEF& planet = *FindPlanet(planetId);
  scene = {looks, MakePlanet(game, planet, looks.surface)};
  scene.moons = MakeMoonBodies(game, planet, scene.planet);
}

static void MakePicture(CAsh& game) {
  if (!game.sceneSurface || !game.sceneSurface->BeginScene()) return;
  platform::Clear({0, 0, 0, 1});
  game.backgroundBatch->Render(0);
  PlacePlanet(*FindPlanet(planetScreen.planetViewPlanetId));
  DrawBodies(scene.sincePicture);
  game.sceneSurface->EndScene();
  scene.picture = game.RenderBloom(*game.sceneSurface);
}

void DrawPlanetScene(CAsh& game) {
  if (!scene.planet) return;
  // On a slow machine the planet turns in steps, so that the panels still follow the pointer.
  constexpr double leastPause = 3;
  scene.sincePicture += frameSeconds;
  if (!scene.picture || scene.sincePicture >= leastPause * scene.pictureCost) {
    const i64 start = platform::GetPerformanceCounter();
    MakePicture(game);
    scene.pictureCost = static_cast<double>(platform::GetPerformanceCounter() - start) /
                        static_cast<double>(platform::GetPerformanceFrequency());
    scene.sincePicture = 0;
  }
  platform::Clear({0, 0, 0, 1});
  if (!scene.picture) return;
  RenderBatch screen(backBufferWidth, backBufferHeight, nullptr);
  screen.AddSprite(0, 0, scene.picture, {});
  screen.Render(0);
}
