// Ship designs: their tables, their parts, and how an object differs from one. A design has eight weapon slots, eight
// core slots and eight special components.
#pragma once

#include <ranges>
#include <string>

#include "data/Records.h"

// The weapons that designs are built with, whatever else can be researched.
inline constexpr WeaponTech standardWeapons[] = {
    WeaponTech::LaserCannon,     WeaponTech::NeutronStreamer,     WeaponTech::IonCannon,
    WeaponTech::CrystalCannon,   WeaponTech::PhotonDisruptor,     WeaponTech::NeutrinoCannon,
    WeaponTech::PlasmaCannon,    WeaponTech::ParticleCannon,      WeaponTech::PulseCannon,
    WeaponTech::ProtonTorpedoes, WeaponTech::AntimatterTorpedoes, WeaponTech::NuclearMissiles,
    WeaponTech::NeutronMissiles, WeaponTech::PulsarMissiles,      WeaponTech::FusionBomb,
    WeaponTech::NeutronBomb,     WeaponTech::QuasarBomb,          WeaponTech::EremaiDevice};

constexpr float spaceSavedPerLevel = 0.05f;

// The places of a race's ship designs in shipDesigns and its defaults.
inline auto DesignsOf(int race) {
  constexpr std::size_t count = allShipClasses.size() * allDesignBranches.size();
  return std::views::iota(std::size_t(race) * count, std::size_t(race + 1) * count);
}

// The race whose technology an owner uses: its own, for owners without one the player's.
int GetTechRace(u32 owner);

namespace quorvex_helpers {

SHIP_DESIGN GetObjectDesign(u32 objectId);
bool IsSameWeapon(const SHIP_DESIGN& a, const SHIP_DESIGN& b, int slot);  // with its mount, number and ammunition
SHIP_DESIGN DiffDesigns(const SHIP_DESIGN& from, const SHIP_DESIGN& to);
SHIP_DESIGN BuildRefitDifferenceDesign(u32 shipId, const SHIP_DESIGN& design);
void AddDesignParts(const SHIP_DESIGN& parts, SHIP_DESIGN& design);
void RemoveDesignParts(const SHIP_DESIGN& parts, SHIP_DESIGN& design);
u32 CountDesignParts(const SHIP_DESIGN& design);
u32& MapDesignCoreComponent(SHIP_DESIGN& design, CoreSlot slot);
void ResetSlotTable();

bool IsDesignArmed(const SHIP_DESIGN& design);
std::string GetCoreComponentName(CoreSlot slot, u32 component);
i32 GetWeaponRange(WeaponTech weapon, Mount mount);  // in galaxy units
std::string GetWeaponName(WeaponTech weapon, bool generic);
u32 GetTurnStepCost(u32 engine, ShipType shipType, bool engaged);

}  // namespace quorvex_helpers
