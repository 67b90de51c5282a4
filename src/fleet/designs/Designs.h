// Ship designs: their tables, prices, space, power and upkeep, and how an object differs from one. A design has eight
// weapon slots, eight core slots and eight special components.
#pragma once

#include <string>

#include "data/Records.h"

constexpr int shipDesignCount = raceSlots * 16;
inline int ShipDesignIndex(int race, ShipType shipClass, DesignBranch branch) {
  return (race * 4 + int(shipClass)) * 4 + int(branch);
}
inline ShipType GetDesignClass(std::size_t designIndex) {
  return allShipClasses[designIndex / allDesignBranches.size() % allShipClasses.size()];
}

// The weapons that designs are built with, whatever else can be researched.
inline constexpr WeaponTech standardWeapons[] = {
    WeaponTech::LaserCannon,     WeaponTech::NeutronStreamer,     WeaponTech::IonCannon,
    WeaponTech::CrystalCannon,   WeaponTech::PhotonDisruptor,     WeaponTech::NeutrinoCannon,
    WeaponTech::PlasmaCannon,    WeaponTech::ParticleCannon,      WeaponTech::PulseCannon,
    WeaponTech::ProtonTorpedoes, WeaponTech::AntimatterTorpedoes, WeaponTech::NuclearMissiles,
    WeaponTech::NeutronMissiles, WeaponTech::PulsarMissiles,      WeaponTech::FusionBomb,
    WeaponTech::NeutronBomb,     WeaponTech::QuasarBomb,          WeaponTech::EremaiDevice};

constexpr float spaceSavedPerLevel = 0.05f;

u32 CalculateDesignCost(const SHIP_DESIGN& design, int race, ShipType hullClass, bool excludeHull);
u32 CalculateDesignIndustry(ShipType hullClass, const SHIP_DESIGN& design);
u32 CalculateDesignSpace(const SHIP_DESIGN& design);  // of its weapons and special components

// The race whose technology an owner uses: its own, for owners without one the player's.
int GetTechRace(u32 owner);

// The known weapon of a type that does most damage and fits the hull, if there is one.
WeaponTech FindBestKnownWeapon(int race, WeaponType weaponType, ShipType shipType);
float GetMeanWeaponDamage(WeaponTech weapon, int race, u32 level = 0);  // of one shot; level 0: the race's own

namespace quorvex_helpers {

SHIP_DESIGN GetObjectDesign(u32 objectId);
SHIP_DESIGN DiffDesigns(const SHIP_DESIGN& from, const SHIP_DESIGN& to);
SHIP_DESIGN BuildRefitDifferenceDesign(u32 shipId, const SHIP_DESIGN& design);
void AddDesignParts(const SHIP_DESIGN& parts, SHIP_DESIGN& design);
void RemoveDesignParts(const SHIP_DESIGN& parts, SHIP_DESIGN& design);
u32 CountDesignParts(const SHIP_DESIGN& design);
u32& MapDesignCoreComponent(SHIP_DESIGN& design, CoreSlot slot);
void ResetSlotTable();

bool IsDesignArmed(const SHIP_DESIGN& design);
i32 GetDesignAvailableSpace(const SHIP_DESIGN& design);
i32 GetDesignPowerUsage(bool leaveOutCloak, const SHIP_DESIGN& design);
u32 GetCoreComponentValues(u32 objectId);  // power that its core components draw
std::string GetCoreComponentName(CoreSlot slot, u32 component);
float GetDesignTechLevel(const SHIP_DESIGN& design, int race);
u32 GetDesignRefitCost(u32 shipId, const SHIP_DESIGN& design);
u32 GetDesignRefitTime(u32 shipId, const SHIP_DESIGN& design, u32 siteObject);
u32 GetScrapValue(const SHIP_DESIGN& design, int race);
i32 GetDesignUpkeep(const SHIP_DESIGN& design, int race);
i32 GetDesignUpkeep(u32 objectId, int race);
u32 GetDesignSupplyTurns(const SHIP_DESIGN& design);
i32 GetWeaponMountValue(WeaponTech weapon, Mount mount);  // range in galaxy units
std::string GetWeaponName(WeaponTech weapon, bool generic);
u32 GetTurnStepCost(u32 engine, ShipType shipType, bool engaged);

// Brings a design up to date with what the race knows.
void BuildTechTree(int race, SHIP_DESIGN& design, bool isPlayer);

}  // namespace quorvex_helpers
