#include "engine/PlanetPictures.h"

#include "app/CAsh.h"
#include "engine/CelestialBody.h"
#include "engine/TextureManager.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Text.h"

std::string quorvex_helpers::GetPlanetTexturePath(u32 kind, u32 variant, u32 quality) {
  const char* folders[] = {"planet/texture_lq/", "planet/texture/"};
  std::string file = FormatString("planet%1%_%2%.png", PadLeft(ToString(kind), "0"), ToString(variant));
  bool isHigh = quality > 1;
  std::string path = folders[isHigh] + file;
  return FileExists(path) ? path : folders[!isHigh] + file;
}

void quorvex_helpers::GetPlanetTexture(u32 kind, CelestialBody& body) {
  constexpr int highest = 3;
  int quality = highest;
  if (pAsh->preferences) pAsh->preferences->GetInt("Preference_TextureQuality", quality);
  auto load = [&](u32 variant) {
    std::string path = GetPlanetTexturePath(kind, variant, u32(quality));
    return FileExists(path) ? pAsh->textureManager->GetTexturePtr(path) : nullptr;
  };
  TexturePtr CelestialBody::*const maps[] = {
      &CelestialBody::ColorMap,      &CelestialBody::CloudMap, &CelestialBody::WaterNormalMap,
      &CelestialBody::AtmosMap,      &CelestialBody::NightMap, &CelestialBody::BumpMap,
      &CelestialBody::ReflectionMap, &CelestialBody::GlowMap,  &CelestialBody::DetailMap};
  for (u32 variant = 0; variant < std::size(maps); ++variant) body.*maps[variant] = load(variant);
  body.CloudMap2 = body.CloudMap;
  if (body.CloudMap) {
    body.cloud1Speed = {0.002f, 0};
    body.cloud2Speed = {0.003f, 0};
  }
}
