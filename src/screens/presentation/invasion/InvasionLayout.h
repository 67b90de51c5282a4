// Where the invasion screen has its slots and buttons, in the virtual 1024 x 768 space: for drawing and for clicks.
#pragma once

#include "foundation/Geometry.h"

enum class InvasionSide { Attackers, Defenders };  // the upper and the lower half

// A side's races stand in its first row, the units of the chosen one in the second.
constexpr int firstUnitSlot = 10, slotsOfASide = 22;

constexpr IntRect GetSlotRect(InvasionSide side, int slot) {
  const bool secondRow = slot >= firstUnitSlot;
  const int left = 80 + 80 * (secondRow ? slot - firstUnitSlot : slot);
  const int top = (side == InvasionSide::Attackers ? 245 : 555) + (secondRow ? 95 : 0);
  return {left, top, left + 60, top + 80};
}

constexpr IntPoint GetSlotPosition(InvasionSide side, int slot) {
  const IntRect rect = GetSlotRect(side, slot);
  return {rect.left + 5, rect.top + 5};
}

// They stand beside the player's own side.
struct InvasionButtons {
  IntRect beginButtonRect, endButtonRect;
};
constexpr InvasionButtons GetInvasionButtons(bool playerAttacks) {
  const int top = playerAttacks ? 274 : 585;
  return {{879, top, 1024, top + 50}, {879, top + 70, 1024, top + 120}};
}
