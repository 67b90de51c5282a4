// Where on a ship's picture its thrusters burn. A picture of the same size marks each nozzle with two texels.
#pragma once

#include <string>
#include <vector>

#include "data/Records.h"
#include "foundation/Geometry.h"

struct ThrusterPoint {
  float angle = 0;   // of the exhaust: radians, 0 up, clockwise
  i32 x = 0, y = 0;  // texels from the frame's corner
  bool useMainPool = false;
};
using ThrusterPoints = std::vector<ThrusterPoint>;

// The file that marks them; empty when the object's picture has none.
std::string GetThrusterZonePath(int artRace, ShipType shipType, u32 objectId);

// Empty for a file that can't be read.
ThrusterPoints ScanThrusterZoneImage(const std::string& path, const IntRect& cell);

// Both read a file once for each cell, and their answer stays valid for the rest of the run.
const ThrusterPoints& GetThrusterPoints(const std::string& path, const IntRect& cell);
const ThrusterPoints& GetThrusterZones(u32 objectId, const IntRect& cell);
