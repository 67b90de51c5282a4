#include "screens/research_design/DesignSlots.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "race/CRace.h"
#include "screens/research_design/DesignScreen.h"
#include "screens/setup/SetupScreen.h"

const IntRect designSlotRects[designPositions] = {
    {215, 216, 320, 257}, {215, 177, 320, 215}, {321, 177, 417, 215}, {418, 177, 513, 215}, {514, 177, 610, 215},
    {611, 177, 706, 215}, {707, 177, 812, 215}, {707, 216, 812, 257}, {215, 533, 320, 574}, {215, 575, 320, 614},
    {321, 575, 417, 614}, {418, 575, 513, 614}, {514, 575, 610, 614}, {611, 575, 706, 614}, {707, 575, 812, 614},
    {707, 533, 812, 574}, {368, 222, 473, 265}, {554, 222, 659, 265}, {672, 335, 777, 379}, {672, 399, 777, 443},
    {250, 335, 355, 379}, {250, 399, 355, 443}, {368, 520, 473, 563}, {554, 520, 659, 563}};

const SpecialOption specialOptionTable[18] = {{1, true},  {2, true},   {3, true},  {33, true}, {41, true}, {42, true},
                                              {43, true}, {44, false}, {45, true}, {4, true},  {5, true},  {32, true},
                                              {8, true},  {15, true},  {14, true}, {17, true}, {19, true}, {20, true}};
const CoreOption coreOptionTable[14] = {{enginePosition, 1},    {enginePosition, 6},     {enginePosition, 7},
                                        {enginePosition, 8},    {enginePosition, 9},     {generatorPosition, 3},
                                        {generatorPosition, 4}, {generatorPosition, 10}, {generatorPosition, 11},
                                        {armourPosition, 1},    {armourPosition, 7},     {armourPosition, 8},
                                        {armourPosition, 6},    {armourPosition, 9}};
const u32 weaponOptionTable[18] = {1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 12, 16, 17, 18, 21, 22, 23, 42};

namespace {

constexpr u32 shields = 8, cloak = 14, stealth = 15, bioEnergyArmour = 9, eremaiDevice = 42;
constexpr u32 fittedOnce[] = {2, shields, 17, 19, 20, 41, 42, 43, 44, 45};
constexpr u32 mostEmplacements = 19, mostAmmo = 18, heaviestMount = 2;

SHIP_DESIGN& Edited() {
  return designScreen.editedDesign;
}

template <class Option, std::size_t count, class Known>
void FillOptions(std::vector<int>& list, const Option (&table)[count], Known isKnown) {
  list.clear();
  for (std::size_t row = 0; row < count; ++row)
    if (isKnown(table[row])) list.push_back(static_cast<int>(row));
}

// Leaves the selected position out.
bool IsFittedElsewhere(u32 special) {
  for (int position = 0; position < firstCorePosition; ++position)
    if (position != designScreen.selectedSlot && Edited().specials[position] == special) return true;
  return false;
}

bool HasShields() {
  return std::ranges::find(Edited().specials, shields) != std::end(Edited().specials);
}

// What the design already has rules out the component.
bool IsRuledOut(u32 special) {
  if (special == shields && Edited().core[armourPosition - firstCorePosition] == bioEnergyArmour) return true;
  if (special == cloak || special == stealth) return IsFittedElsewhere(cloak) || IsFittedElsewhere(stealth);
  return std::ranges::find(fittedOnce, special) != std::end(fittedOnce) && IsFittedElsewhere(special);
}

bool FitsHull(const SpecialOption& option) {
  return listAllMisc[option.special].size <= designScreen.shipDesignClass &&
         (option.onStations || !designScreen.IsStation());
}

bool Step(bool allowed, auto& figure, int by) {
  if (!allowed) return false;
  figure = static_cast<std::decay_t<decltype(figure)>>(static_cast<int>(figure) + by);
  designScreen.designChanged = true;
  return true;
}

bool PressSlotControl(int weapon, SlotControl control) {
  SHIP_DESIGN& design = Edited();
  const u32 tech = design.weaponTechs[weapon];
  if (!tech) return false;
  u8& count = design.emplacements[weapon];
  if (control == SlotControl::More) return Step(count < mostEmplacements, count, 1);
  if (control == SlotControl::Fewer) return Step(count >= 2, count, -1);
  const bool up = control == SlotControl::MountUp;
  u32& figure = IsBeam(tech) ? design.mounts[weapon] : design.ammo[weapon];
  const u32 most = IsBeam(tech) ? heaviestMount : mostAmmo;
  const bool allowed = !(IsBeam(tech) && tech == eremaiDevice) && (up ? figure < most : figure > 0);
  return Step(allowed, figure, up ? 1 : -1);
}

bool SelectPosition(CAsh& game, int position) {
  const SlotKind kind = GetSlotKind(position);
  if (position == designScreen.selectedSlot && kind != SlotKind::Core) {
    RemoveSelectedComponent(game);
    return false;
  }
  if (position == enginePosition && !Edited().core[enginePosition - firstCorePosition]) return false;
  designScreen.selectedSlot = position;
  if (kind != SlotKind::Weapon) designScreen.showCorePanel = kind == SlotKind::Core;
  return true;
}

}  // namespace

IntRect GetSlotControl(int weapon, SlotControl control) {
  const IntRect& slot = designSlotRects[firstWeaponPosition + weapon];
  const bool left = control == SlotControl::More || control == SlotControl::Fewer;
  const bool upper = control == SlotControl::More || control == SlotControl::MountUp;
  const int x = left ? slot.left - 30 : slot.right + 1;
  return {x, upper ? slot.top : slot.top + 21, x + 29, upper ? slot.top + 20 : slot.bottom};
}

// --- The lists

void FillDesignOptions(int race) {
  const CRace& owner = *pAsh->races[race];
  const auto knows = [&](u32 field, u32 tech) {
    return owner.GetTechLevel(static_cast<int>(field), static_cast<int>(tech)) > 0;
  };
  FillOptions(designScreen.specialOptions, specialOptionTable, [&](const SpecialOption& option) {
    const SpecialRecord& record = listAllMisc[option.special];
    return knows(record.field, record.tech);
  });
  FillOptions(designScreen.coreOptions, coreOptionTable,
              [&](const CoreOption& option) { return knows(option.position == armourPosition ? 1 : 0, option.tech); });
  FillOptions(designScreen.weaponOptions, weaponOptionTable, [&](u32 tech) { return knows(5, tech); });
  designScreen.specialScroll = 0;
}

const OptionListPlace& GetOptionListPlace(OptionList list) {
  static constexpr OptionListPlace places[] = {
      {{24, 222, 201, 596}, 224, 18, 34}, {{830, 222, 1005, 526}, 225, 15, 837}, {{830, 292, 1005, 596}, 293, 14, 837}};
  return places[static_cast<int>(list)];
}

const std::vector<int>& GetOptions(OptionList list) {
  const std::vector<int>* lists[] = {&designScreen.weaponOptions, &designScreen.specialOptions,
                                     &designScreen.coreOptions};
  return *lists[static_cast<int>(list)];
}

bool IsListShown(OptionList list) {
  return list == OptionList::Weapons || (list == OptionList::Core) == designScreen.showCorePanel;
}

IntRect GetOptionRow(OptionList list, int row) {
  const OptionListPlace& place = GetOptionListPlace(list);
  const int top = place.top + 20 * row;
  return {place.zone.left, row == 0 ? place.zone.top : top, place.zone.right, top + 19};
}

std::optional<int> FindOption(OptionList list, const SetupPointer& pointer) {
  const std::vector<int>& options = GetOptions(list);
  const int scroll = list == OptionList::Specials ? designScreen.specialScroll : 0;
  for (int row = 0; IsListShown(list) && row < GetOptionListPlace(list).rows; ++row) {
    const auto option = static_cast<std::size_t>(row + scroll);
    if (option < options.size() && pointer.IsWithin(GetOptionRow(list, row))) return options[option];
  }
  return {};
}

// --- The rules

bool IsBeam(u32 weaponTech) {
  return GetWeaponRecord(weaponTech).type == beams;
}

bool CanTakeSpecial(const SpecialOption& option) {
  return GetSlotKind(designScreen.selectedSlot) == SlotKind::Special && FitsHull(option) && !IsRuledOut(option.special);
}

bool CanTakeCore(const CoreOption& option) {
  return option.position == designScreen.selectedSlot &&
         !(option.position == armourPosition && option.tech == bioEnergyArmour && HasShields());
}

bool CanTakeWeapon(u32 weaponTech) {
  return GetSlotKind(designScreen.selectedSlot) == SlotKind::Weapon &&
         GetWeaponRecord(weaponTech).size <= designScreen.shipDesignClass;
}

// --- Changes

bool ChooseSpecial(const SpecialOption& option) {
  if (GetSlotKind(designScreen.selectedSlot) != SlotKind::Special || !FitsHull(option)) return false;
  u32& special = Edited().specials[designScreen.selectedSlot];
  const bool accepted = CanTakeSpecial(option);
  designScreen.designChanged |= accepted || special != 0;
  special = accepted ? option.special : 0;  // what is ruled out leaves the position empty
  return accepted;
}

bool ChooseCoreComponent(const CoreOption& option) {
  if (!CanTakeCore(option)) return false;
  Edited().core[option.position - firstCorePosition] = option.tech;
  return true;
}

bool ChooseWeapon(u32 weaponTech) {
  if (!CanTakeWeapon(weaponTech)) return false;
  constexpr u32 light = 0, regular = 1, scout = 0;
  const int slot = designScreen.selectedSlot - firstWeaponPosition;
  const bool small = IsBeam(weaponTech) && weaponTech != eremaiDevice && designScreen.shipDesignClass == scout;
  SHIP_DESIGN& design = Edited();
  design.weaponTechs[slot] = weaponTech;
  design.emplacements[slot] = 1;
  design.ammo[slot] = 0;
  design.mounts[slot] = small ? light : regular;
  return true;
}

bool RemoveSelectedComponent(CAsh& game) {
  const int position = designScreen.selectedSlot;
  const SlotKind kind = GetSlotKind(position);
  if (kind != SlotKind::Special && kind != SlotKind::Weapon) return false;
  game.PlayInterfaceSound("uiSelectionClick");
  SHIP_DESIGN& design = Edited();
  const int slot = position % 8;
  u32& component = kind == SlotKind::Special ? design.specials[slot] : design.weaponTechs[slot];
  if (!component) return false;
  component = 0;
  if (kind == SlotKind::Weapon) {
    design.emplacements[slot] = 0;
    design.mounts[slot] = design.ammo[slot] = 0;
  }
  return designScreen.designChanged = true;
}

bool ShipDesignSlotClick(CAsh& game, const SetupPointer& pointer) {
  for (int weapon = 0; weapon < 8; ++weapon) {
    for (const SlotControl control :
         {SlotControl::More, SlotControl::Fewer, SlotControl::MountUp, SlotControl::MountDown}) {
      if (!pointer.IsWithin(GetSlotControl(weapon, control))) continue;
      designScreen.selectedSlot = -1;
      return PressSlotControl(weapon, control);
    }
  }
  for (int position = 0; position < designPositions; ++position)
    if (pointer.IsWithin(designSlotRects[position])) return SelectPosition(game, position);
  return false;
}
