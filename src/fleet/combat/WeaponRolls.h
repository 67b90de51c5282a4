// Whether a volley hits and what it does; and the losses of a round on the ground.
#pragma once

#include "data/Records.h"

bool RollShieldPiercing(u32 attacker, WeaponNumber weaponNumber);

int EstimateVolleyDamage(WeaponTech weapon, TargetKind targetKind, int level, int count);
// Hits counts the shots that hit, of missiles and torpedoes each by itself.
bool RollVolleyHits(u32 firing, WeaponTech weapon, Mount mount, int level, WeaponNumber weaponNumber, u32 targetId,
                    TargetKind targetKind, int& hits);
int RollVolleyDamage(u32 firing, WeaponTech weapon, WeaponNumber weaponNumber, Mount mount, int level, u32 targetId,
                     TargetKind targetKind, int hits);

struct GroundLosses {
  u32 first, second;
};

// One round between two forces of soldiers. Each loses at least one, so that every battle ends.
GroundLosses RollGroundCombatRound(u32 firstTroops, u32 secondTroops, u32 firstStrength, u32 secondStrength,
                                   bool quick);
extern float groundCombatScale;  // grows with the size of the battle; set at its start
extern bool quickGroundCombat;   // a click ends the battle quickly
