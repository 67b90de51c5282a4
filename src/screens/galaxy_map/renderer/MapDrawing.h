// The steps in which the map is drawn, each in a file of its own. All places are map points, and all layers those of
// the overlay: 0 and 1 trade lanes, 2 territory, 3 to 5 ranges, 6 selectors, 7 stars, 8 and 9 task forces, 10 and more
// names, signs and figures.
#pragma once

#include "data/codes/StarType.h"
#include "foundation/Colour.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "foundation/Timers.h"

class CFontRender;
class CRace;
class RenderBatch;
struct STAR_DEF;

struct MapFrame {
  RenderBatch& batch;
  float seconds;  // since the last one
  double clock;   // seconds; only its differences count
  float uiScale;  // height / 768
};

// --- MapRenderer.cpp
// How far a cell's markings have opened, for half a second each way. They live as long as the process.
struct HighlightTimerPair {
  HighlightTimerPair();
  CountdownTimer taskForces, system;
};
HighlightTimerPair& GetHighlightTimers(u32 sector, u32 subSector);

// A small round dot, and a line of some pixels' thickness; neither grows with the zoom.
void DrawDot(RenderBatch& batch, const Vector2& place, const Colour& colour, int layer);
void DrawMapLine(RenderBatch& batch, const Vector2& from, const Vector2& to, float thickness, const Colour& colour,
                 int layer);

constexpr const char* interfaceSheet = "screens/interface/interface_components.tga";

// --- Stars.cpp
void DrawStar(const MapFrame& frame, int sectorIndex, int slot, const Vector2& centre, StarType starType);

// --- SystemLabels.cpp
struct SystemLabel {
  const CRace& player;
  u32 systemId;
  const STAR_DEF& star;
  Vector2 corner;  // of the cell, top left
  bool displayed;
  CFontRender* font;
};
void DrawSystemLabel(const MapFrame& frame, const SystemLabel& label);

// --- LaneDrawing.cpp
void DrawSystemLanes(const MapFrame& frame, u32 systemId, const Vector2& system, const Vector2& capital);

// --- TaskForceMarkers.cpp
void DrawTaskForces(const MapFrame& frame);

// --- TurnProgress.cpp
void UpdateTurnProgress();
