#include "engine/CelestialBody.h"

#include <cmath>
#include <numbers>

#include "app/CAsh.h"
#include "engine/Effect.h"
#include "engine/MeshRenderers.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "platform/Device.h"
#include "platform/ShaderEffect.h"

using platform::Matrix;

namespace {

Vector3 Times(const Vector3& a, const Vector3& b) {
  return {a.x * b.x, a.y * b.y, a.z * b.z};
}

Vector3 Ratio(const Vector3& a, const Vector3& b) {
  auto part = [](float x, float y) { return y != 0 ? x / y : 0; };
  return {part(a.x, b.x), part(a.y, b.y), part(a.z, b.z)};
}

}  // namespace

CelestialBody::CelestialBody(TexturePtr colorMap, std::shared_ptr<SphereRenderer> sphere,
                             std::shared_ptr<QuadRenderer> quad, TexturePtr ringTexture, float ringSpeed,
                             const Vector3& ringScale)
    : ringTexture(std::move(ringTexture)),
      ringSpeed(ringSpeed),
      ringScaleRatio(ringScale),
      ColorMap(std::move(colorMap)),
      sphereRenderer(sphere ? std::move(sphere) : std::make_shared<SphereRenderer>()),
      quadRenderer(quad ? std::move(quad) : std::make_shared<QuadRenderer>()) {}

void CelestialBody::Setup(const Vector3& offset, const Vector3& orbitAxis, float speed,
                          std::shared_ptr<CelestialBody> newParent) {
  Transform3D& place = body.transform;
  parent = std::move(newParent);
  place.offset = offset;
  place.orbitAxis = orbitAxis;
  place.orbitAngle = float(RandomFloat(0, 2 * std::numbers::pi, looksTwister));
  place.dirty = true;
  orbitSpeed = speed;
  Vector3 parentScale = parent ? parent->body.transform.scale : Vector3{1, 1, 1};
  relativeScale = Ratio(place.scale, parentScale);
  relativeOffset = Ratio(offset, parentScale);
}

void CelestialBody::Update(double elapsed) {
  const float seconds = float(elapsed);
  Transform3D& place = body.transform;
  place.spin.y += spinSpeed * seconds;
  totalTime += elapsed;
  if (parent) {
    const Transform3D& centre = parent->body.transform;
    place.orbitAngle += orbitSpeed * seconds;
    place.scale = Times(relativeScale, centre.scale);
    place.offset = Times(relativeOffset, centre.scale);
    place.position = centre.position;
  }
  place.dirty = true;
  if (ringTexture) UpdateRing(seconds);

  double wave = totalTime * 0.002, pulse = totalTime * 2.5;
  waterOffset = {float(std::cos(wave)), float(std::sin(wave))};
  float direction = float(Sign(spinSpeed)) * seconds;
  cloud1Offset = {cloud1Offset.x + cloud1Speed.x * direction, cloud1Offset.y + cloud1Speed.y * seconds};
  cloud2Offset = {cloud2Offset.x + cloud2Speed.x * direction, cloud2Offset.y + cloud2Speed.y * seconds};
  auto glow = [&](double shift) { return float(1 + std::cos(pulse + shift)); };
  glowIntensity = {glow(2), glow(5), glow(6)};
}

void CelestialBody::UpdateRing(float seconds) {
  constexpr float tilt = 1.3962634f;  // 80 degrees
  const Transform3D& place = body.transform;
  ring.transform.position = place.position;
  ring.transform.spin = {0, 0, ring.transform.spin.z - ringSpeed * seconds};
  ring.transform.rotation = {place.rotation.x + tilt, place.rotation.y, place.rotation.z};
  ring.transform.scale = Times(ringScaleRatio, place.scale);
  ring.transform.dirty = true;
}

void CelestialBody::SetParameters(Effect& effect, const Vector3& light, float opacity) {
  using platform::GetTransform, platform::TransformKind;
  const Matrix viewProjection = GetTransform(TransformKind::View) * GetTransform(TransformKind::Projection);
  effect.SetMatrix("world", body.transform.World());
  effect.SetMatrix("wvp", body.transform.World() * viewProjection);
  effect.SetMatrix("antiRotationMat", body.transform.Unspun());
  effect.SetMatrix("antiRotationWvpMat", body.transform.Unspun() * viewProjection);

  const std::pair<const char*, const TexturePtr&> maps[] = {
      {"ColorMap", ColorMap},   {"BumpMap", BumpMap},     {"NightMap", NightMap ? NightMap : ColorMap},
      {"CloudMap", CloudMap},   {"CloudMap2", CloudMap2}, {"ReflectionMap", ReflectionMap},
      {"AtmosMap", AtmosMap},   {"GlowMap", GlowMap},     {"WaterNormalMap", WaterNormalMap},
      {"DetailMap", DetailMap},
  };
  for (const auto& [name, texture] : maps) effect.SetTexture(name, texture);

  effect.SetFloatArray("Cloud1Offset", &cloud1Offset.x, 2);
  effect.SetFloatArray("Cloud2Offset", &cloud2Offset.x, 2);
  effect.SetFloatArray("WaterOffset", &waterOffset.x, 2);
  effect.SetFloatArray("GlowIntensity", &glowIntensity.x, 3);
  Vector3 direction = light - body.transform.position;
  effect.SetFloatArray("LightDirection", &direction.x, 3);
  effect.SetFloat("time", float(totalTime));
  effect.SetFloat("GlobalOpacity", opacity);
  effect.SetBool("hasDetailMap", DetailMap != nullptr);
  effect.SetBool("hasWaterMap", WaterNormalMap != nullptr);
}

bool CelestialBody::IsPassDrawn(const std::string& pass) const {
  const std::pair<const char*, bool> conditions[] = {
      {"Clouds", CloudMap && CloudMap2 && !colouredClouds},
      {"OuterAtmoshpere", AtmosMap != nullptr},
      {"ColouredClouds", colouredClouds},
      {"Colors", NightMap != nullptr},
      {"ColorsNoNight", NightMap == nullptr},
      {"Waves", WaterNormalMap != nullptr},
  };
  for (const auto& [name, isDrawn] : conditions) {
    if (pass == name) return isDrawn;
  }
  return true;
}

void CelestialBody::RenderPasses(Effect& effect, const char* technique) const {
  platform::ShaderEffect& compiled = *effect.GetCompiled();
  effect.SetTechnique(technique);
  for (int pass = 0; pass < compiled.GetPassCount(); ++pass) {
    if (!IsPassDrawn(compiled.GetPassName(pass)) || !compiled.BeginPass(pass)) continue;
    sphereRenderer->Render();
    compiled.EndPass();
  }
}

void CelestialBody::RenderRing(float opacity) {
  const Colour& colour = ring.colour;
  quadRenderer->Render(ringTexture, {colour.r, colour.g, colour.b, colour.a * opacity}, ring.transform.World());
}

bool CelestialBody::Render(const Vector3& light, float opacity) {
  if (!visible || (parent && !parent->visible)) return true;
  Effect& effect = *pAsh->GetEffect("vfx/PlanetShader.fx");
  if (!effect.IsLoaded()) return false;
  SetParameters(effect, light, opacity);
  if (!ringTexture && !parent && AtmosMap) RenderPasses(effect, "UpperAtmo");
  RenderPasses(effect, "PlanetShader");
  if (ringTexture) RenderRing(opacity);
  return true;
}
