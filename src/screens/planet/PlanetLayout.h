// Where things stand on the planet screen, in the virtual 1024 x 768 space. Drawing and clicks read the same places.
#pragma once

#include "data/codes/Building.h"
#include "data/codes/ShipType.h"
#include "foundation/Geometry.h"

// --- The head of the screen

constexpr IntRect nextColonyButtonRect{656, 10, 682, 33}, coloniesButtonRect{623, 10, 649, 33};
constexpr IntRect returnButtonRect{760, 700, 905, 768}, designButtonRect{620, 700, 759, 768};
constexpr IntRect systemStripRect{31, 33, 677, 113};
constexpr IntPoint systemTitlePoint{18, 16}, planetTitlePoint{30, 120};

struct StripCell {
  int left, top;
  int GetRight() const { return left + 64; }
};
constexpr StripCell GetStripCell(int orbitIndex) {
  return {34 + 72 * orbitIndex, 35};
}

// --- The six civilian buildings, the orbitals and the defences

struct BuildingColumnLayout {
  IntRect slot;         // a click here orders the next level
  IntRect description;  // the pointer here brings what the building does
  IntRect lower;        // and here what the next level brings
  IntRect motion;       // and here, edges included, the picture moves
  IntRect cross, rush;
  IntPoint title, firstFigure, status, name, cost, turns, crossPoint, rushPoint;
  int figureColumn;             // from a figure's label to the figure
  int costColumn, turnsColumn;  // likewise
};
BuildingColumnLayout GetBuildingLayout(Building kind);

// --- Ship construction, by ship type

struct ShipQueueLayout {
  IntRect row, minus, plus, rush;
  int nameY, figureY;
};
constexpr ByShipClass<ShipQueueLayout> shipQueueRows = {
    {{{762, 88, 889, 128}, {706, 95, 721, 135}, {738, 95, 753, 135}, {982, 105, 1010, 127}, 101, 116},
     {{762, 129, 889, 168}, {706, 136, 721, 175}, {738, 136, 753, 175}, {982, 145, 1010, 168}, 142, 157},
     {{762, 169, 889, 208}, {706, 176, 721, 215}, {738, 176, 753, 215}, {982, 186, 1010, 208}, 182, 197},
     {{762, 209, 889, 253}, {706, 216, 721, 253}, {738, 216, 753, 253}, {982, 226, 1010, 248}, 222, 237}}};

// --- A planet that is only looked at

constexpr IntPoint surveyPoint = planetTitlePoint, planetReportPoint{432, 370}, archaeologyReportPoint{432, 570};
constexpr IntRect videoReportLinkRect{420, 295, 840, 335}, specialsReportRect{0, 360, 350, 760};
constexpr IntPoint starNameBoxPoint{330, 220};

// Strictly between the edges.
constexpr bool IsInside(const IntRect& rect, int x, int y) {
  return x > rect.left && x < rect.right && y > rect.top && y < rect.bottom;
}
constexpr bool IsWithin(const IntRect& rect, int x, int y) {  // edges included
  return x >= rect.left && x <= rect.right && y >= rect.top && y <= rect.bottom;
}
