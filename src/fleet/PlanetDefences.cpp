#include "fleet/PlanetDefences.h"

#include <algorithm>

#include "data/Technologies.h"
#include "fleet/Designs.h"
#include "game/GameState.h"

namespace {

constexpr u32 beam = 2, projectile = 3, planetHull = 7;

u32 GetWeaponType(u32 weapon) {
  return listWeapons[technologyTables[5][weapon].componentIndex].type;
}

u32 GetCurrentWeapon(int race, u32 type) {
  const u32 best = FindBestKnownWeapon(race, type, planetHull);
  return best ? best : type == beam ? 1 : 16;
}

OBJ_DEF* FindPlanetObject(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? FindLiveObject(planet->planetObjectId) : nullptr;
}

void FitWeapon(OBJ_DEF& object, int slot, int race, u32 type) {
  constexpr u32 shots = 10, reloads = 10, mount = 1;
  const u32 weapon = GetCurrentWeapon(race, type);
  object.weaponComponent[slot] = weapon;
  object.weaponLevel[slot] =
      race >= 0 && race < raceSlots ? u32(std::max(1, technologyTables[5][weapon].level[race])) : 1;
  object.weaponShots[slot] = object.weaponShotsPerLoad[slot] = shots;
  object.weaponReloads[slot] = object.weaponReloadsMax[slot] = type == beam ? 0 : reloads;
  object.weaponMount[slot] = mount;
  object.weaponState[slot] = 0;
  object.weaponRange[slot] = u32(quorvex_helpers::GetWeaponMountValue(weapon, mount));
}

}  // namespace

namespace quorvex_helpers {

void RefitPlanetDefences(u32 planetId, int race, int defenceKind) {
  OBJ_DEF* object = FindPlanetObject(planetId);
  if (!object || defenceKind < 0 || defenceKind > 1) return;
  const u32 type = defenceKind == 0 ? projectile : beam;
  int slot = object->weaponComponent[0] ? 1 : 0;
  for (int i = 0; i < 8; ++i) {
    if (object->weaponComponent[i] && GetWeaponType(object->weaponComponent[i]) == type) slot = i;
  }
  FitWeapon(*object, slot, race, type);
  constexpr u32 structure = 1000;
  object->sectionStructureMax = structure;
  std::ranges::fill(object->sectionStructure, structure);
}

void UpgradePlanetDefences(u32 planetId, int race) {
  OBJ_DEF* object = FindPlanetObject(planetId);
  if (!object) return;
  for (int slot = 0; slot < 8; ++slot) {
    const u32 weapon = object->weaponComponent[slot];
    if (weapon) FitWeapon(*object, slot, race, GetWeaponType(weapon));
  }
}

bool ArePlanetDefencesOutdated(u32 planetId, int race) {
  const OBJ_DEF* object = FindPlanetObject(planetId);
  if (!object) return false;
  if (race < 0) race = int(object->owner);
  return std::ranges::any_of(object->weaponComponent, [race](u32 weapon) {
    return weapon && GetCurrentWeapon(race, GetWeaponType(weapon)) != weapon;
  });
}

}  // namespace quorvex_helpers
