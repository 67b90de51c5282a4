// Who holds which part of the galaxy: coloured cells, and a ring of dots around them. The rings of neighbouring cells
// run into one another, whoever holds them.
#pragma once

#include <vector>

#include "foundation/Colour.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"

struct MapFrame;

constexpr int contestedOwner = -2;  // of a cell in which several races are known

// The owner is the slot of the only race known there, or -1 for none.
struct TerritoryCircle {
  float x, y, radius;
  int owner;
  bool operator==(const TerritoryCircle&) const = default;
};

Colour GetTerritoryColour(int owner);
void AddTerritoryCircle(std::vector<TerritoryCircle>& circles, int owner, const IntRect& cell);
// In ascending order, without the circle itself. Touching counts.
std::vector<std::size_t> FindOverlappingCircles(const std::vector<TerritoryCircle>& circles, std::size_t index);
// On a circle's edge counts as outside.
bool IsOutsideCircles(const Vector2& point, const std::vector<TerritoryCircle>& circles,
                      const std::vector<std::size_t>& which);

class Territory {
 public:
  void Begin() { circles_.clear(); }
  void DrawTerritoryCell(const MapFrame& frame, int owner, u32 sector, u32 subSector);
  void DrawTerritoryBorders(const MapFrame& frame);

 private:
  struct Dot {
    Vector2 place;
    int owner;
  };

  void FindDots();

  std::vector<TerritoryCircle> circles_, known_;  // of this frame, and those of the dots
  std::vector<Dot> dots_;
};
