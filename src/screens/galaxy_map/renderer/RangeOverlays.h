// Ranges over the map's cells: what the player's scanners reach, where the selected task force is in supply, and a
// pulsing outline around his communication range.
#pragma once

#include "foundation/Geometry.h"
#include "foundation/Timers.h"

struct MapFrame;

// Sides of a cell that lie on the outline of a marked area.
struct CellBorders {
  bool left, right, top, bottom;
};
CellBorders FindCellBorders(const unsigned (&marks)[600], int cell);

class RangeOverlays {
 public:
  RangeOverlays();
  void OnMapEntered();  // the two pulses run out of step
  void DrawGridOverlays(const MapFrame& frame);

 private:
  void DrawCommunicationBorders(const MapFrame& frame, int cell) const;

  CountdownTimer pulseTimerA, pulseTimerB;
};
