// What may go into a design and how it is changed. Slots of special components and of weapons count 0 to 7. Each
// change answers whether something was done.
#pragma once

#include <optional>

#include "data/Records.h"

struct SpecialOption {
  Special special;
  bool onStations;
};
struct CoreOption {
  CoreSlot slot;
  Technology technology;
};
// What designs are offered, beside the standard weapons.
extern const SpecialOption specialOptionTable[18];
extern const CoreOption coreOptionTable[14];

bool HasSpecial(const SHIP_DESIGN& design, Special special);
bool IsBeam(WeaponTech weapon);
bool IsHullLargeEnough(ShipType hull, u32 componentSize);

bool FitsHull(ShipType hull, const SpecialOption& option);
bool FitsHull(ShipType hull, WeaponTech weapon);
// What the design has in its other slots and this part can't stand beside.
std::optional<Technology> FindRival(const SHIP_DESIGN& design, int slot, Special special);
std::optional<Technology> FindRival(const SHIP_DESIGN& design, const CoreOption& option);
// By a rival, or because another slot has what is fitted only once.
bool IsRuledOut(const SHIP_DESIGN& design, int slot, Special special);
// A design has to have room and power for what it carries.
bool HasRoomAndPower(const SHIP_DESIGN& design);

void FitWeapon(SHIP_DESIGN& design, ShipType hull, int slot, WeaponTech weapon);  // one, on its usual mount
void EmptyWeaponSlot(SHIP_DESIGN& design, int slot);
void EmptySpecialSlot(SHIP_DESIGN& design, int slot);
bool StepEmplacements(SHIP_DESIGN& design, int slot, bool up);
bool StepMountOrAmmo(SHIP_DESIGN& design, int slot, bool up);  // a beam's mount, another weapon's ammunition
void StripDesign(SHIP_DESIGN& design);                         // its core components, name and picture stay
void PriceDesign(SHIP_DESIGN& design, int race, ShipType hull);
