#include "fleet/combat/PlanetDefences.h"

#include <algorithm>

#include "data/Technologies.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/DesignUpdate.h"
#include "fleet/designs/Designs.h"
#include "galaxy/PlanetQueries.h"

namespace {

WeaponType GetWeaponType(WeaponTech weapon) {
  return GetWeaponRecord(weapon).type;
}

WeaponTech GetCurrentWeapon(int race, WeaponType type) {
  const WeaponTech best = FindBestKnownWeapon(race, type, ShipType::Planet);
  if (best != WeaponTech::None) return best;
  return type == WeaponType::Beam ? WeaponTech::LaserCannon : WeaponTech::NuclearMissiles;
}

void FitWeapon(OBJ_DEF& object, int slot, int race, WeaponType type) {
  constexpr u32 shots = 10, reloads = 10;
  constexpr Mount mount = Mount::Regular;
  const WeaponTech weapon = GetCurrentWeapon(race, type);
  object.weaponComponent[slot] = weapon;
  object.weaponLevel[slot] = IsRaceSlot(race) ? u32(std::max(1, GetTechRecord(TechnologyOf(weapon)).level[race])) : 1;
  object.weaponShots[slot] = object.weaponShotsPerLoad[slot] = shots;
  object.weaponReloads[slot] = object.weaponReloadsMax[slot] = type == WeaponType::Beam ? 0 : reloads;
  object.weaponMount[slot] = mount;
  object.weaponState[slot] = ComponentState::Working;
  object.weaponRange[slot] = u32(quorvex_helpers::GetWeaponRange(weapon, mount));
}

}  // namespace

namespace quorvex_helpers {

void RefitPlanetDefences(u32 planetId, int race, Defence defence) {
  OBJ_DEF* object = FindPlanetObject(planetId);
  if (!object || !IsArmed(defence)) return;
  const WeaponType type = defence == Defence::Missiles ? WeaponType::Projectile : WeaponType::Beam;
  int slot = object->weaponComponent[0] != WeaponTech::None ? 1 : 0;
  for (int i = 0; i < weaponSlots; ++i) {
    if (object->weaponComponent[i] != WeaponTech::None && GetWeaponType(object->weaponComponent[i]) == type) slot = i;
  }
  FitWeapon(*object, slot, race, type);
  constexpr u32 structure = 1000;
  object->sectionStructureMax = structure;
  std::ranges::fill(object->sectionStructure, structure);
}

void UpgradePlanetDefences(u32 planetId, int race) {
  OBJ_DEF* object = FindPlanetObject(planetId);
  if (!object) return;
  for (int slot = 0; slot < weaponSlots; ++slot) {
    const WeaponTech weapon = object->weaponComponent[slot];
    if (weapon != WeaponTech::None) FitWeapon(*object, slot, race, GetWeaponType(weapon));
  }
}

bool ArePlanetDefencesOutdated(u32 planetId, int race) {
  const OBJ_DEF* object = FindPlanetObject(planetId);
  return object && AreDefencesOutdated(*object, race < 0 ? int(object->owner) : race);
}

}  // namespace quorvex_helpers

bool AreDefencesOutdated(const OBJ_DEF& object, int race) {
  return std::ranges::any_of(object.weaponComponent, [race](WeaponTech weapon) {
    return weapon != WeaponTech::None && GetCurrentWeapon(race, GetWeaponType(weapon)) != weapon;
  });
}

int GetDefenceSlot(const OBJ_DEF& object, Defence defence) {
  const WeaponTech first = object.weaponComponent[0];
  return first != WeaponTech::None && IsBeam(first) == (defence == Defence::Beams) ? 0 : 1;
}
