// The rules of a single shot: who is in reach of which weapon, which side is struck, whether it hits and what it does.
// They read records and change none. Weapon numbers are 1 to 8; target kinds 1 star system, 2 planet, 3 object.
#pragma once

#include "data/Records.h"
#include "foundation/Random.h"

bool CanHarmPlanets(u32 shipId);       // one of its weapons suits a planet with defences
bool IsObjectDestroyed(u32 objectId);  // one of its sections is gone; a planet's object never is
// The target's shield facing, 0 to 3, that looks at the attacker.
u32 GetStruckShieldSide(u32 attacker, u32 target, int targetKind);
bool RollShieldPiercing(u32 attacker, int weaponNumber, Twister& twister = gameTwister);
// Whether one of them has attacked the other in this turn.
bool HaveRacesClashedThisTurn(int raceA, int raceB);

// Weapon kinds as listWeapons has them.
enum WeaponKind : u32 { noWeapon, bombs, beams, missiles, torpedoes, mines };
const struct WeaponRecord& GetWeaponRecord(u32 weaponTech);  // by technology; an empty record for none

int EstimateVolleyDamage(int weaponType, int targetKind, int level, int count);
// Hits counts the shots that hit, of missiles and torpedoes each by itself.
bool RollVolleyHits(u32 firing, int weaponType, int mount, int level, int weaponNumber, u32 targetId, int targetKind,
                    int& hits);
int RollVolleyDamage(u32 firing, int weaponType, int weaponNumber, int mount, int level, u32 targetId, int targetKind,
                     int hits);

struct GroundLosses {
  u32 first, second;
};

// One round between two forces of soldiers. Each loses at least one, so that every battle ends.
GroundLosses RollGroundCombatRound(u32 firstTroops, u32 secondTroops, u32 firstStrength, u32 secondStrength,
                                   bool quick);
extern float groundCombatScale;  // grows with the size of the battle; set at its start
extern bool quickGroundCombat;   // a click ends the battle quickly
