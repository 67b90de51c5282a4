// Where things lie on the diplomacy screen, in the virtual 1024 x 768 space. Drawing and clicks both read it.
#pragma once

#include <optional>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

namespace talkView {

constexpr IntRect closeButton{318, 704, 616, 745};
constexpr IntRect videoArea{233, 14, 631, 312};
constexpr IntRect smallMap{717, 14, 986, 193};
constexpr IntRect speechArea{240, 327, 698, 410};
constexpr int descriptionRight = 1012;

constexpr IntRect GetOptionRow(int row) {
  return {330, 450 + 20 * row, 650, 469 + 20 * row};
}
constexpr std::optional<int> FindOptionRow(int x, int y) {
  constexpr int rows = 15;
  for (int row = 0; row < rows; ++row) {
    const IntRect area = GetOptionRow(row);
    if (x >= area.left && x <= area.right && y >= area.top && y < area.bottom) return row;
  }
  return std::nullopt;
}

constexpr IntRect GetPlanetRow(int row) {
  return {717, 200 + 54 * row, 986, 254 + 54 * row};
}
constexpr std::optional<int> FindPlanetRow(int x, int y) {
  constexpr int rows = 9;
  for (int row = 0; row < rows; ++row) {
    const IntRect area = GetPlanetRow(row);
    if (x >= area.left && x <= area.right && y >= area.top && y < area.bottom) return row;
  }
  return std::nullopt;
}

// The map has three by two sectors of ten by ten cells.
constexpr int mapCellSize = 9;

struct MapCell {
  u32 sector, subSector;
};

constexpr IntPoint GetCellCorner(MapCell cell) {
  const int sector = int(cell.sector) - 1, subSector = int(cell.subSector) - 1;
  return {smallMap.left + mapCellSize * (sector % 3 * 10 + subSector % 10),
          smallMap.top + mapCellSize * (sector / 3 * 10 + subSector / 10)};
}
constexpr std::optional<MapCell> FindMapCell(int x, int y) {
  if (x < smallMap.left || x > smallMap.right || y < smallMap.top || y > smallMap.bottom) return std::nullopt;
  const auto column = u32(x - smallMap.left) / mapCellSize;
  const auto row = u32(y - smallMap.top) / mapCellSize;
  return MapCell{row / 10 * 3 + column / 10 + 1, row % 10 * 10 + column % 10 + 1};
}

}  // namespace talkView
