// The lines of trade lanes and the dots that travel on them.
#pragma once

#include <vector>

#include "foundation/Geometry.h"
#include "screens/galaxy_map/renderer/TradeLanes.h"

class RenderBatch;

struct LaneDirection {
  float& spawnTimer;
  float rate;
  std::vector<LaneDot>& dots;
  Vector2 from, to;
};

// Moves the dots of one line, and now and then sends off a new one. Without a batch they move unseen. True when a dot
// was added.
bool AdvanceLaneDots(const LaneDirection& direction, int line, float seconds, RenderBatch* batch);
