// The positions of a design, what may go into each, and the rules of changing them. Positions: 0 to 7 special
// components, 8 to 15 core components, 16 to 23 weapons.
#pragma once

#include <optional>
#include <vector>

#include "data/Records.h"
#include "fleet/CombatRules.h"
#include "foundation/Geometry.h"

class CAsh;
struct SetupPointer;

constexpr int designPositions = 24, firstCorePosition = 8, firstWeaponPosition = 16;
constexpr int armourPosition = 10, enginePosition = 11, generatorPosition = 12;  // those with a choice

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

struct SpecialOption {
  u32 special;  // row of listAllMisc
  bool onStations;
};
struct CoreOption {
  int position;
  u32 tech;
};
extern const SpecialOption specialOptionTable[18];
extern const CoreOption coreOptionTable[14];
extern const u32 weaponOptionTable[18];  // technologies of field 5

void FillDesignOptions(int race);

enum class OptionList { Weapons, Specials, Core };
struct OptionListPlace {
  IntRect zone;  // edges included
  int top, rows, textX;
};
const OptionListPlace& GetOptionListPlace(OptionList list);
IntRect GetOptionRow(OptionList list, int row);
// The option under a point, as its row in the option table. Nothing outside the filled rows.
std::optional<int> FindOption(OptionList list, const SetupPointer& pointer);
const std::vector<int>& GetOptions(OptionList list);
bool IsListShown(OptionList list);

// --- The rules

bool IsBeam(u32 weaponTech);
// Whether the selected position could take it.
bool CanTakeSpecial(const SpecialOption& option);
bool CanTakeCore(const CoreOption& option);
bool CanTakeWeapon(u32 weaponTech);

// --- Changes. Each answers whether something was done.

bool ChooseSpecial(const SpecialOption& option);
bool ChooseCoreComponent(const CoreOption& option);
bool ChooseWeapon(u32 weaponTech);
bool RemoveSelectedComponent(CAsh& game);
bool ShipDesignSlotClick(CAsh& game, const SetupPointer& pointer);
