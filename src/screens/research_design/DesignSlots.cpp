#include "screens/research_design/DesignSlots.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/designs/Designs.h"
#include "race/CRace.h"
#include "screens/common/ScreenPointer.h"
#include "screens/research_design/DesignScreen.h"

const IntRect designSlotRects[designPositions] = {
    {215, 216, 320, 257}, {215, 177, 320, 215}, {321, 177, 417, 215}, {418, 177, 513, 215}, {514, 177, 610, 215},
    {611, 177, 706, 215}, {707, 177, 812, 215}, {707, 216, 812, 257}, {215, 533, 320, 574}, {215, 575, 320, 614},
    {321, 575, 417, 614}, {418, 575, 513, 614}, {514, 575, 610, 614}, {611, 575, 706, 614}, {707, 575, 812, 614},
    {707, 533, 812, 574}, {368, 222, 473, 265}, {554, 222, 659, 265}, {672, 335, 777, 379}, {672, 399, 777, 443},
    {250, 335, 355, 379}, {250, 399, 355, 443}, {368, 520, 473, 563}, {554, 520, 659, 563}};

namespace {

template <class Option, std::size_t count, class Known>
void FillOptions(std::vector<int>& list, const Option (&table)[count], Known isKnown) {
  list.clear();
  for (std::size_t row = 0; row < count; ++row)
    if (isKnown(table[row])) list.push_back(int(row));
}

bool PressSlotControl(int weapon, SlotControl control) {
  const bool counts = control == SlotControl::More || control == SlotControl::Fewer;
  const bool changed = counts ? StepEmplacements(EditedDesign(), weapon, control == SlotControl::More)
                              : StepMountOrAmmo(EditedDesign(), weapon, control == SlotControl::MountUp);
  designScreen.designChanged |= changed;
  return changed;
}

bool SelectPosition(CAsh& game, int position) {
  const SlotKind kind = GetSlotKind(position);
  if (position == designScreen.selectedSlot && kind != SlotKind::Core) {
    RemoveSelectedComponent(game);
    return false;
  }
  if (position == PositionOf(CoreSlot::Engine) && !EditedDesign().core[CoreSlot::Engine]) return false;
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
  const auto knows = [&](Technology technology) { return owner.GetTechLevel(technology) > 0; };
  FillOptions(designScreen.specialOptions, specialOptionTable,
              [&](const SpecialOption& option) { return knows(TechnologyOf(option.special)); });
  FillOptions(designScreen.coreOptions, coreOptionTable,
              [&](const CoreOption& option) { return knows(option.technology); });
  FillOptions(designScreen.weaponOptions, standardWeapons,
              [&](WeaponTech weapon) { return knows(TechnologyOf(weapon)); });
  designScreen.specialScroll = 0;
}

const OptionListPlace& GetOptionListPlace(OptionList list) {
  static constexpr OptionListPlace places[] = {
      {{24, 222, 201, 596}, 224, 18, 34}, {{830, 222, 1005, 526}, 225, 15, 837}, {{830, 292, 1005, 596}, 293, 14, 837}};
  return places[int(list)];
}

const std::vector<int>& GetOptions(OptionList list) {
  const std::vector<int>* lists[] = {&designScreen.weaponOptions, &designScreen.specialOptions,
                                     &designScreen.coreOptions};
  return *lists[int(list)];
}

bool IsListShown(OptionList list) {
  return list == OptionList::Weapons || (list == OptionList::Core) == designScreen.showCorePanel;
}

IntRect GetOptionRow(OptionList list, int row) {
  const OptionListPlace& place = GetOptionListPlace(list);
  const int top = place.top + 20 * row;
  return {place.zone.left, row == 0 ? place.zone.top : top, place.zone.right, top + 19};
}

std::optional<int> FindOption(OptionList list, const ScreenPointer& pointer) {
  const std::vector<int>& options = GetOptions(list);
  const int scroll = list == OptionList::Specials ? designScreen.specialScroll : 0;
  for (int row = 0; IsListShown(list) && row < GetOptionListPlace(list).rows; ++row) {
    const auto option = std::size_t(row + scroll);
    if (option < options.size() && pointer.IsWithin(GetOptionRow(list, row))) return options[option];
  }
  return {};
}

// --- What the selected position could take

bool CanTakeSpecial(const SpecialOption& option) {
  return GetSlotKind(designScreen.selectedSlot) == SlotKind::Special &&
         FitsHull(designScreen.shipDesignClass, option) &&
         !IsRuledOut(EditedDesign(), designScreen.selectedSlot, option.special);
}

bool CanTakeCore(const CoreOption& option) {
  return PositionOf(option.slot) == designScreen.selectedSlot && !FindRival(EditedDesign(), option);
}

bool CanTakeWeapon(WeaponTech weapon) {
  return GetSlotKind(designScreen.selectedSlot) == SlotKind::Weapon && FitsHull(designScreen.shipDesignClass, weapon);
}

// --- Changes

bool ChooseSpecial(const SpecialOption& option) {
  if (GetSlotKind(designScreen.selectedSlot) != SlotKind::Special || !FitsHull(designScreen.shipDesignClass, option))
    return false;
  Special& special = EditedDesign().specials[designScreen.selectedSlot];
  const bool accepted = CanTakeSpecial(option);
  designScreen.designChanged |= accepted || special != Special::None;
  special = accepted ? option.special : Special::None;  // what is ruled out leaves the position empty
  return accepted;
}

bool ChooseCoreComponent(const CoreOption& option) {
  if (!CanTakeCore(option)) return false;
  EditedDesign().core[option.slot] = u32(option.technology.tech);
  return true;
}

bool ChooseWeapon(WeaponTech weapon) {
  if (!CanTakeWeapon(weapon)) return false;
  FitWeapon(EditedDesign(), designScreen.shipDesignClass, designScreen.selectedSlot - firstWeaponPosition, weapon);
  return true;
}

bool RemoveSelectedComponent(CAsh& game) {
  const int position = designScreen.selectedSlot;
  const SlotKind kind = GetSlotKind(position);
  if (kind != SlotKind::Special && kind != SlotKind::Weapon) return false;
  game.PlayInterfaceSound("uiSelectionClick");
  SHIP_DESIGN& design = EditedDesign();
  if (kind == SlotKind::Special) {
    if (design.specials[position] == Special::None) return false;
    EmptySpecialSlot(design, position);
  } else {
    const int slot = position - firstWeaponPosition;
    if (design.weaponTechs[slot] == WeaponTech::None) return false;
    EmptyWeaponSlot(design, slot);
  }
  return designScreen.designChanged = true;
}

bool ShipDesignSlotClick(CAsh& game, const ScreenPointer& pointer) {
  for (int weapon = 0; weapon < weaponSlots; ++weapon) {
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
