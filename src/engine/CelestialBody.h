// A planet, moon or star in 3D: a sphere with layers for day, night, clouds, water, glow and air, perhaps a flat ring,
// and perhaps a parent that it goes round. The screens make bodies, fill in maps and speeds and queue them into a
// batch, which updates and draws them. A layer whose map is missing is left out.
#pragma once

#include <memory>
#include <string>

#include "engine/RenderComponent.h"
#include "engine/Texture.h"
#include "foundation/Geometry.h"

class Effect;
class QuadRenderer;
class SphereRenderer;

class CelestialBody {
 public:
  // Without renderers the body makes its own. A ring needs a texture; its speed is in radians a second.
  CelestialBody(TexturePtr colorMap, std::shared_ptr<SphereRenderer> sphere, std::shared_ptr<QuadRenderer> quad,
                TexturePtr ringTexture = nullptr, float ringSpeed = 0, const Vector3& ringScale = {1, 1, 1});

  // Puts the body into an orbit, at a random place on it. The speed is in radians a second.
  void Setup(const Vector3& offset, const Vector3& orbitAxis, float orbitSpeed, std::shared_ptr<CelestialBody> parent);
  void Update(double seconds);

  // Light is the lamp's place. False when nothing could be drawn.
  bool Render(const Vector3& light, float opacity);

  float spinSpeed = 0;  // radians a second about the own axis; its sign is also the clouds' direction
  float orbitSpeed = 0;
  double totalTime = 0;
  std::shared_ptr<CelestialBody> parent;
  Vector3 relativeScale = {1, 1, 1}, relativeOffset;  // of the parent's scale
  RenderComponent body;

  TexturePtr ringTexture;  // none: no ring
  float ringSpeed;
  Vector3 ringScaleRatio;  // of the body's scale
  RenderComponent ring;

  TexturePtr ColorMap, CloudMap, CloudMap2, WaterNormalMap, AtmosMap, NightMap, BumpMap, ReflectionMap, GlowMap,
      DetailMap;
  bool colouredClouds = false;
  bool visible = true;
  Vector2 cloud1Speed, cloud2Speed;  // texture units a second
  Vector2 waterOffset, cloud1Offset, cloud2Offset;
  Vector3 glowIntensity;

 private:
  void UpdateRing(float seconds);
  void SetParameters(Effect& effect, const Vector3& light, float opacity);
  bool IsPassDrawn(const std::string& pass) const;
  void RenderPasses(Effect& effect, const char* technique) const;
  void RenderRing(float opacity);

  std::shared_ptr<SphereRenderer> sphereRenderer;
  std::shared_ptr<QuadRenderer> quadRenderer;
};
