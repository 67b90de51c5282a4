#include "screens/galaxy_map/renderer/LaneDrawing.h"

#include <cmath>

#include "engine/RenderBatch.h"
#include "foundation/Random.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/renderer/MapDrawing.h"

using namespace galaxyMapView;

bool AdvanceLaneDots(const LaneDirection& direction, int line, float seconds, RenderBatch* batch) {
  constexpr Colour green = {0, 1, 100 / 255.0f, 1};
  constexpr float secondsPerPoint = 0.1f;
  constexpr int layer = 1, chance = 10;
  bool added = false;
  direction.spawnTimer += seconds;
  if (direction.rate > 0 && 1 / direction.rate <= direction.spawnTimer) {
    direction.spawnTimer = 0;
    added = RandomInt(0, 100, looksTwister) < chance;
    if (added) direction.dots.push_back({0, line});
  }
  const Vector2 from = direction.from, way = direction.to - from;
  const float travelTime = secondsPerPoint * std::hypot(way.x, way.y);
  std::erase_if(direction.dots, [&](LaneDot& dot) {
    if (dot.line != line) return false;
    const float progress = travelTime > 0 ? dot.age / travelTime : 1;
    dot.age += seconds;
    if (1 - progress < epsilon) return true;
    if (batch) DrawDot(*batch, from + way * progress, green, layer);
    return false;
  });
  return added;
}

void DrawSystemLanes(const MapFrame& frame, u32 systemId, const Vector2& system, const Vector2& capital) {
  const auto found = systemLanes.find(systemId);
  if (found == systemLanes.end()) return;
  ListPairState& lane = found->second;
  const bool isMajor = !lane.local && !lane.minor;
  const bool shown =
      (view.showLocalTrade && lane.local) || (view.showMinorTrade && lane.minor) || (view.showMajorTrade && isMajor);
  RenderBatch* batch = shown ? &frame.batch : nullptr;
  constexpr int layer = 0;
  const float gap = 3 / camera.zoom, turned = std::atan2(capital.y - system.y, capital.x - system.x);
  for (int line = 0; line < lane.laneCount; ++line) {
    const float aside = float(line - lane.laneCount / 2) * gap;
    const Vector2 shift = {-aside * std::sin(turned), aside * std::cos(turned)};
    const Vector2 from = system + shift, to = capital + shift;
    if (batch) DrawMapLine(*batch, from, to, 1.25f, lane.colour, layer);
    AdvanceLaneDots({lane.spawnTimerOut, lane.rateOut, lane.dotsOut, from, to}, line, frame.seconds, batch);
    AdvanceLaneDots({lane.spawnTimerIn, lane.rateIn, lane.dotsIn, to, from}, line, frame.seconds, batch);
  }
}
