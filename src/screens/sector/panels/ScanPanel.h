// The translucent box that tells what the scanners make of a star, a planet or a ship.
#pragma once

#include <string>

#include "foundation/Geometry.h"
#include "screens/sector/panels/PanelPainter.h"

class ScanFrame {
 public:
  static constexpr int usualWidth = 355, usualHeight = 210, layer = 80, textLayer = 100;
  static constexpr u32 green = sector_panels::Rgb(96, 192, 96);

  // Draws the empty box with an owner's emblem. The height is that of the content.
  ScanFrame(int left, int width, int height, int owner);

  // From the box's left edge and from the top of its content.
  void Write(const std::string& text, int x, int y, sector_panels::Pen pen) const;

  static IntPoint GetMargin();

  IntRect rect;
};

// --- ShipScan.cpp
void DrawShipScan(u32 objectId, int left);
