// Where the sector screen's controls lie, for drawing, hover and clicks alike, and the layers of its batches.
#pragma once

#include <array>
#include <optional>

#include "fleet/rounds/ActionMode.h"
#include "foundation/Geometry.h"

namespace sector_layout {

constexpr bool Contains(const IntRect& rect, IntPoint point) {  // edges count
  return point.x >= rect.left && point.x <= rect.right && point.y >= rect.top && point.y <= rect.bottom;
}
constexpr bool ContainsStrictly(const IntRect& rect, IntPoint point) {
  return point.x > rect.left && point.x < rect.right && point.y > rect.top && point.y < rect.bottom;
}

// --- The bar at the bottom: virtual pixels, centred 4:3

constexpr IntRect miniMap = {17, 560, 205, 750};
constexpr int miniMapCells = 19, miniMapCellPixels = 10;
constexpr IntPoint miniMapCellUnits = {64, 34};

constexpr IntRect listArea = {448, 552, 654, 750};
constexpr IntRect weaponsTab = {577, 714, 612, 749}, specialsTab = {614, 714, 654, 749};
constexpr int listRowCount = 11;
constexpr IntRect ListRow(int row) {
  return {453, 571 + 18 * row, 654, 588 + 18 * row};
}
// A row answers a little above the place of its text.
constexpr std::optional<int> FindListRow(int y) {
  for (int row = 0; row < listRowCount; ++row) {
    if (y > ListRow(row).top - 5 && y < ListRow(row).bottom - 5) return row;
  }
  return std::nullopt;
}

constexpr std::array<IntRect, 2> pageTabs = {{{823, 543, 919, 559}, {920, 543, 1016, 559}}};
constexpr IntRect fightersButton = {891, 560, 949, 612};  // on the second page
constexpr IntRect turnButton = {886, 620, 954, 686};
constexpr IntRect lockButton = {836, 740, 1031, 772};

enum class CommandButton { Attack, Com, Scan, Wait, Board, Retreat };
struct CommandButtonPlace {
  CommandButton button;
  IntRect rect;  // its border belongs to no button
  ActionMode activeMode;
};
constexpr std::array<CommandButtonPlace, 6> commandButtons = {{
    {CommandButton::Attack, {891, 691, 949, 739}, ActionMode::Attack},
    {CommandButton::Com, {955, 579, 1013, 631}, ActionMode::Communications},
    {CommandButton::Scan, {826, 579, 884, 631}, ActionMode::Scan},
    {CommandButton::Wait, {891, 560, 949, 612}, ActionMode::None},
    {CommandButton::Board, {955, 671, 1013, 723}, ActionMode::Board},
    {CommandButton::Retreat, {826, 671, 884, 723}, ActionMode::None},
}};

// --- The controls at the top right: pixels, from the right edge

inline int FromRight(float distance) {
  return int(float(backBufferWidth) - distance);
}
inline IntRect TopButton(float distance) {
  return {FromRight(distance), 0, FromRight(distance) + 36, 36};
}
inline IntRect RetreatAllRect() {
  return TopButton(440.385f);
}
constexpr int speedCount = 3;
inline IntRect SpeedControlRect(int speed) {
  return TopButton(374.25f - 36.75f * float(speed));
}
inline IntRect AutoModeRect() {
  return {FromRight(241.5f) + 15, 5, FromRight(241.5f) + 105, 34};
}

// --- Layers

namespace field_layer {  // of sectorBatch
constexpr int star = 0, border = 15, orbitals = 20, shipLight = 25, ships = 30, smallCraft = 35, rings = 40;
}
namespace panel_layer {  // of renderBatch
constexpr int ground = 5, marks = 20, texts = 50, glass = 55, buttons = 60, words = 70;
constexpr int sectorLists = 200, objectLists = 250, managed = 400, tooltip = -11;
}  // namespace panel_layer

}  // namespace sector_layout
