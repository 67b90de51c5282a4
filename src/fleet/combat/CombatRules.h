// The rules of a single shot: who is in reach of which weapon, which side is struck, whether it hits and what it does.
// They read records and change none.
#pragma once

#include "data/Records.h"
#include "foundation/Random.h"

bool CanHarmPlanets(u32 shipId);       // one of its weapons suits a planet with defences
bool IsObjectDestroyed(u32 objectId);  // one of its sections is gone; a planet's object never is

enum class HullSide { Front, Right, Rear, Left };
// Records list the left side before the rear.
constexpr int GetShieldFacing(HullSide side) {
  return side == HullSide::Rear ? 3 : side == HullSide::Left ? 2 : int(side);
}
// Each side has two.
constexpr int GetFirstSection(HullSide side) {
  return 2 * GetShieldFacing(side);
}

// The side of the target that looks at the attacker.
HullSide GetStruckShieldSide(u32 attacker, u32 target, TargetKind targetKind);
bool RollShieldPiercing(u32 attacker, WeaponNumber weaponNumber);
// Whether one of them has attacked the other in this turn.
bool HaveRacesClashedThisTurn(int raceA, int raceB);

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
