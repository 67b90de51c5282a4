#include "screens/galaxy_map/renderer/Backdrop.h"

#include <algorithm>
#include <numbers>

#include "app/CAsh.h"
#include "engine/Effect.h"
#include "engine/TextureManager.h"
#include "foundation/Random.h"
#include "platform/Texture.h"
#include "screens/galaxy_map/MapCamera.h"

namespace {

constexpr int artWidth = 1920, artHeight = 1200;
constexpr Colour white = {1, 1, 1, 1};

const char* GetGalaxyPicture() {
  constexpr const char* pictures[] = {"screens\\galaxyMap\\GalaxyBG_v1.png", "screens\\galaxyMap\\GalaxyBG_v2.png",
                                      "screens\\galaxyMap\\GalaxyBG_v3.png"};
  return pictures[std::min<std::size_t>(pAsh->galaxyLayout, std::size(pictures) - 1)];
}

void BuildGlowEffectParameters(Effect& effect, float opacity) {
  effect.SetTexture("GlowMap", pAsh->textureManager->GetTexturePtr("screens/galaxyMap/GalaxyBG_GlowMap.PNG"));
  effect.SetFloat("gTime", float(pAsh->gameTime));
  effect.SetFloat("gOpacity", 2 / (2 * galaxyMapView::camera.zoom + 1) * opacity);
}

}  // namespace

void Backdrop::BuildStaticLayer(RenderBatch& batch) {
  TextureManager& textures = *pAsh->textureManager;
  near_.sprites.clear();
  RenderBatch::SpriteData* ground =
      batch.AddRotatedSprite(textures.GetTexturePtr("screens/galaxyMap/galaxybg.tga"),
                             {.source = IntRect{0, 0, artWidth, artHeight}, .screenRelative = true});
  const Vector2 middle = {float(batch.width) / 2, float(batch.height) / 2};
  if (ground) near_.sprites.push_back({ground, middle});
  AddStarTiles(batch, "screens/galaxyMap/Starmap1.tga", mid_);
  AddStarTiles(batch, "screens/galaxyMap/Starmap2.tga", far_);
  glowSprite = batch.AddRotatedSprite(
      textures.GetTexturePtr(GetGalaxyPicture()),
      {.scale = Vector2{0.7f, 0.7f}, .layer = 1, .screenRelative = true, .effectName = "vfx/GalaxyShader.fx"});
  galaxyMapView::UpdateCameraBounds();
}

// Every second tile is turned, so that nobody sees the pattern.
void Backdrop::AddStarTiles(RenderBatch& batch, const char* file, ParallaxLayer& layer) {
  layer.sprites.clear();
  const TexturePtr texture = pAsh->textureManager->GetTexturePtr(file);
  if (!texture || texture->GetWidth() <= 0 || texture->GetHeight() <= 0) return;
  constexpr float scale = 0.5f, quarter = std::numbers::pi_v<float> / 2;
  const float u = float(batch.height) / 768;
  constexpr float smallestStep = 16;  // a mod's picture may be a single texel
  const float stepX = std::max(float(texture->GetWidth()) * scale * u, smallestStep);
  const float stepY = std::max(float(texture->GetHeight()) * scale * u, smallestStep);
  for (float x = -artWidth * u / 2; x <= artWidth * u + stepX; x += stepX) {
    for (float y = -artHeight * u / 2; y <= artHeight * u + stepY; y += stepY) {
      lastTurn_ = lastTurn_ ? 0 : RandomInt(1, 4, looksTwister);
      RenderBatch::SpriteData* tile = batch.AddSprite(x, y, texture,
                                                      {.scale = Vector2{scale, scale},
                                                       .rotation = float(lastTurn_) * quarter,
                                                       .colour = white,
                                                       .centred = true,
                                                       .screenRelative = true});
      if (tile) layer.sprites.push_back({tile, {x, y}});
    }
  }
}

void Backdrop::ApplyParallax() {
  const Vector2 camera = galaxyMapView::camera.position;
  for (const ParallaxLayer* layer : {&far_, &mid_, &near_}) {
    for (const ParallaxSprite& each : layer->sprites) {
      each.sprite->position = Vector2{each.base.x - layer->share * camera.x, each.base.y + layer->share * camera.y};
    }
  }
}

void Backdrop::SetGlow(float opacity) {
  if (!glowSprite) return;
  glowSprite->setEffectParameters = [opacity](Effect& effect) { BuildGlowEffectParameters(effect, opacity); };
}
