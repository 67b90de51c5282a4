#include "galaxy/Arms.h"

#include <algorithm>

#include "galaxy/GameState.h"

bool AreArms(std::span<const WeaponTech> weapons, std::span<const Special> specials) {
  const auto isWeapon = [](Special special) { return IsBoardingGear(special) || special == Special::FighterBays; };
  return std::ranges::any_of(weapons, [](WeaponTech weapon) { return weapon != WeaponTech::None; }) ||
         std::ranges::any_of(specials, isWeapon);
}

bool HasArmedDefences(const PLANET_DEF& planet) {
  return std::ranges::any_of(armedDefences, [&planet](Defence kind) { return planet.defenceLevel[kind] > 0; });
}

namespace quorvex_helpers {

bool IsObjectArmed(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  return object && AreArms(object->weaponComponent, object->specialKind);
}

}  // namespace quorvex_helpers
