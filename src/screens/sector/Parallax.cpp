#include "screens/sector/Parallax.h"

#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "engine/ParallaxLayer.h"
#include "foundation/Random.h"
#include "foundation/Timers.h"
#include "galaxy/GalaxyGrid.h"
#include "screens/sector/SectorSpace.h"

namespace {

struct StarLayer {
  double driftMs;     // for a pixel
  int pixelsPerUnit;  // of the camera's way
  float grey;
  std::vector<IntPoint> points = {};
  double clock = 0;
};
StarLayer m_parallaxSlow{200, 4, 96.0f / 255}, m_parallaxMedium{100, 8, 144.0f / 255},
    m_parallaxFast{50, 16, 192.0f / 255};

int Wrap(int value, int size) {
  return size > 0 ? (value % size + size) % size : 0;
}

int Roll(int sides) {
  return RandomInt(0, std::max(sides, 1) - 1, looksTwister);
}

void Move(StarLayer& layer, int dx, int dy) {
  for (IntPoint& point : layer.points)
    point = {Wrap(point.x + dx, backBufferWidth), Wrap(point.y + dy, backBufferHeight)};
}

void Draw(StarLayer& layer, std::initializer_list<ParallaxLayer*> starfields) {
  for (ParallaxLayer* starfield : starfields) starfield->batch.zoom = GetSectorViewScale();
  Move(layer, AdvanceByElapsedTime(&layer.clock, layer.driftMs), 0);
  RenderBatch batch(backBufferWidth, backBufferHeight, nullptr);
  for (const IntPoint& point : layer.points) {
    batch.AddPoint(float(point.x), float(point.y), {layer.grey, layer.grey, layer.grey, 1}, {}, 0);
  }
  batch.Render(0);
}

}  // namespace

void MakeParallaxStars() {
  const int parallaxStarCount = backBufferWidth / 20 / 3;
  const int step = backBufferWidth / std::max(parallaxStarCount, 1), rows = backBufferHeight / std::max(step, 1);
  for (StarLayer* layer : {&m_parallaxSlow, &m_parallaxMedium, &m_parallaxFast}) {
    layer->points.clear();
    for (int i = 0; i < parallaxStarCount; ++i) layer->points.push_back({i * step, (Roll(rows) + 1) * step});
    const int dx = Roll(backBufferWidth);
    Move(*layer, dx, Roll(backBufferHeight));
  }
}

void SectorParallaxSlowBlit() {
  Draw(m_parallaxSlow, {pAsh->pAsteroids1.get()});
}

void SectorParallaxMediumBlit() {
  Draw(m_parallaxMedium, {pAsh->pAsteroids2.get()});
}

void SectorParallaxFastBlit() {
  Draw(m_parallaxFast, {pAsh->pAsteroids3.get(), pAsh->pSectorCloud1.get(), pAsh->pSectorCloud2.get()});
}

void OnSectorCameraMoved(i32 dScrollX, i32 dScrollY) {
  for (StarLayer* layer : {&m_parallaxSlow, &m_parallaxMedium, &m_parallaxFast}) {
    Move(*layer, -dScrollX * layer->pixelsPerUnit, -dScrollY * layer->pixelsPerUnit);
  }
  for (const auto& starfield :
       {pAsh->pSectorCloud1, pAsh->pSectorCloud2, pAsh->pAsteroids1, pAsh->pAsteroids2, pAsh->pAsteroids3}) {
    starfield->Scroll(float(dScrollX * viewPixelsPerUnit), float(dScrollY * viewPixelsPerUnit));
  }
}
