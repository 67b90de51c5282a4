// The positions of a design on the screen, the lists of what may go into them, and what clicks on both do. Positions:
// 0 to 7 special components, 8 to 15 core components, 16 to 23 weapons.
#pragma once

#include <optional>
#include <vector>

#include "data/Records.h"
#include "fleet/designs/DesignEditing.h"
#include "foundation/Geometry.h"

class CAsh;
struct ScreenPointer;

constexpr int designPositions = 24, firstCorePosition = 8, firstWeaponPosition = 16;
constexpr int PositionOf(CoreSlot slot) {
  return firstCorePosition + ToNumber(slot);
}
constexpr CoreSlot CoreSlotAt(int position) {
  return allCoreSlots[position - firstCorePosition];
}

enum class SlotKind { None, Special, Core, Weapon };
constexpr SlotKind GetSlotKind(int position) {
  return position < 0                     ? SlotKind::None
         : position < firstCorePosition   ? SlotKind::Special
         : position < firstWeaponPosition ? SlotKind::Core
                                          : SlotKind::Weapon;
}

extern const IntRect designSlotRects[designPositions];  // edges included

// The buttons beside a weapon: at its left for more or fewer of it, at its right for its mount or its ammunition.
enum class SlotControl { More, Fewer, MountUp, MountDown };
IntRect GetSlotControl(int weapon, SlotControl control);

// --- What the lists offer

void FillDesignOptions(int race);

enum class OptionList { Weapons, Specials, Core };
struct OptionListPlace {
  IntRect zone;  // edges included
  int top, rows, textX;
};
const OptionListPlace& GetOptionListPlace(OptionList list);
IntRect GetOptionRow(OptionList list, int row);
// The option under a point, as its row in the option table. Nothing outside the filled rows.
std::optional<int> FindOption(OptionList list, const ScreenPointer& pointer);
const std::vector<int>& GetOptions(OptionList list);
bool IsListShown(OptionList list);

// --- Whether the selected position could take it

bool CanTakeSpecial(const SpecialOption& option);
bool CanTakeCore(const CoreOption& option);
bool CanTakeWeapon(WeaponTech weapon);

// --- Changes. Each answers whether something was done.

bool ChooseSpecial(const SpecialOption& option);
bool ChooseCoreComponent(const CoreOption& option);
bool ChooseWeapon(WeaponTech weapon);
bool RemoveSelectedComponent(CAsh& game);
bool ShipDesignSlotClick(CAsh& game, const ScreenPointer& pointer);
