// The steps of one weapon slot's shot, as the running combat action goes through them.
#pragma once

#include <vector>

#include "data/Records.h"
#include "foundation/Ids.h"
#include "galaxy/ActionTarget.h"

struct Shot {
  u32 shipId;
  int slot;                       // 0..7
  ActionTarget target;            // an object that stands for a planet is its planet
  std::vector<SubSector> places;  // where its messages can be seen
  bool animate;

  WeaponNumber Number() const { return NumberOfSlot(slot); }
  OBJ_DEF& Ship() const;
};

enum class FireResult { fired, launched, impossible, waits };  // waits: until a cloak has dropped

// Whether that weapon, or any, could fire at the target now.
bool CanFire(u32 shipId, WeaponNumber weapon, ActionTarget target);
bool CanFireAt(u32 shipId, ActionTarget target);
FireResult FireWeapon(const Shot& shot);
bool MeetsShield(const Shot& shot);  // for its picture

void SpendShot(const Shot& shot);

// Opening fire: relations, first contact, the target fights back, history and messages.
void ApplyOpeningFire(const Shot& shot);
// Whether one of them has attacked the other in this turn.
bool HaveRacesClashedThisTurn(int raceA, int raceB);

// Of the target. False when a script that hears of it has destroyed one of the two ships.
bool FireShieldWeakness(const Shot& shot);
bool IsEssential(u32 shipId);  // no section of it falls below 1

// --- The hit on an object (ObjectDamage.cpp)

// False when the shot has to wait until the target's cloak has dropped.
bool DamageObject(const Shot& shot);

// --- What gets through to its hull and systems (SystemDamage.cpp)

void DamageSections(const Shot& shot, u32 damage, WeaponEffect effect);

// --- The hit on a planet (PlanetDamage.cpp)

void DamagePlanet(const Shot& shot);
void DestroyColony(const Shot& shot);
