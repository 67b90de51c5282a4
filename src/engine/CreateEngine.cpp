#include <algorithm>

#include "app/CAsh.h"
#include "engine/DirDraw.h"
#include "engine/MeshRenderers.h"
#include "engine/ParallaxLayer.h"
#include "engine/RenderTarget.h"
#include "engine/SoundDevice.h"
#include "engine/SoundManager.h"
#include "engine/TextureCake.h"
#include "engine/TextureManager.h"
#include "engine/VideoManager.h"
#include "foundation/Screen.h"

void CAsh::CreateEngine() {
  const int width = backBufferWidth, height = backBufferHeight;
  dirDraw = std::make_shared<CDirDraw>();
  textureManager = std::make_shared<TextureManager>(dirDraw.get());
  renderTargetPool = std::make_shared<RenderTargetPool>(width, height);
  sphereRenderer = std::make_shared<SphereRenderer>();
  quadRenderer = std::make_shared<QuadRenderer>();
  for (auto* batch : {&backgroundBatch, &renderBatch, &effectsBatch, &diplomacyBatch, &sectorBatch}) {
    *batch = std::make_shared<RenderBatch>(width, height, textureManager);
  }
  for (std::shared_ptr<TextureCake>& cake : sectorTextureCakes) cake = std::make_shared<TextureCake>();

  auto layer = [&](int count, int size, float speed, bool clouds) {
    return std::make_shared<ParallaxLayer>(u32(std::max(count, 1)), width, height, size, size, speed, clouds);
  };
  constexpr int cloudSize = 1024, asteroidSize = 512;
  pSectorCloud1 = layer(width / cloudSize, cloudSize, 0.8f, true);
  pSectorCloud2 = layer(width / cloudSize, cloudSize, 0.9f, true);
  pAsteroids1 = layer(width / asteroidSize, asteroidSize, 0.25f, false);
  pAsteroids2 = layer(1, asteroidSize, 0.5f, false);
  pAsteroids3 = layer(1, asteroidSize, 1, false);

  soundDevice = std::make_shared<SoundDevice>();
  videoManager = std::make_shared<VideoManager>();
  soundManager = std::make_shared<SoundManager>(*this);
}
