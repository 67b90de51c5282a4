#include "fleet/combat/CombatRules.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "race/research/TechParts.h"

namespace {

struct ViewPoint {
  double x, y;
};

ViewPoint ViewCentre(const OBJ_DEF& object) {
  return {double(object.positionX) * viewPixelsPerUnit + object.width / 2,
          double(object.positionY) * viewPixelsPerUnit + object.height / 2};
}

bool IsPlanetTarget(u32 targetId, TargetKind targetKind) {
  const OBJ_DEF* target = targetKind == TargetKind::Object ? FindObject(targetId) : nullptr;
  return targetKind == TargetKind::Star || targetKind == TargetKind::Planet || (target && target->planetId);
}

// Whole degrees clockwise from straight up.
int GetBearing(ViewPoint from, ViewPoint to) {
  const double dx = to.x - from.x, dy = to.y - from.y, distance = std::hypot(dx, dy);
  if (distance == 0) return 0;
  const int elevation = int(std::asin(std::abs(dy) / distance) * 180 / std::numbers::pi);
  if (dx > 0 && dy <= 0) return 90 - elevation;
  if (dx >= 0 && dy > 0) return 90 + elevation;
  return dy > 0 ? 270 - elevation : 270 + elevation;
}

// Weapons 1 and 2 look ahead, 3 and 4 to the right, 5 and 6 to the left, 7 and 8 back.
double GetWeaponDirection(const OBJ_DEF& ship, WeaponNumber weaponNumber) {
  static constexpr int turned[4] = {0, 90, 270, 180};
  return 270 + 22.5 * ship.facing + turned[SlotOf(weaponNumber) / 2];
}

// What a working cloak would set free when it drops for the shot.
u32 GetCloakPower(const OBJ_DEF& object) {
  for (int slot = 0; slot < specialSlots; ++slot) {
    if (object.specialKind[slot] != Special::Cloak || object.specialSwitchedOff[slot]) continue;
    return GetTechPower(Tech::CloakingDevice, listHulls[object.shipType].power);
  }
  return 0;
}

}  // namespace

bool IsObjectDestroyed(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  return object && !object->planetId &&
         std::ranges::any_of(object->sectionStructure, [](u32 structure) { return i32(structure) <= 0; });
}

HullSide GetStruckShieldSide(u32 attacker, u32 target, TargetKind targetKind) {
  const OBJ_DEF* from = FindObject(attacker);
  const OBJ_DEF* struck = targetKind == TargetKind::Object ? FindObject(target) : nullptr;
  // A missile is over its target's middle by now, so its own place would always tell the same side.
  const OBJ_DEF* launcher =
      from && from->shipType == ShipType::Missile ? FindSameObject(from->parentId, from->parentGuid) : nullptr;
  if (launcher) from = launcher;
  if (!from || !struck) return HullSide::Front;
  const ViewPoint a = ViewCentre(*from), t = ViewCentre(*struck);
  const double halfWidth = struck->width / 2, halfHeight = struck->height / 2;
  const struct {
    u32 side;
    ViewPoint middle;
  } edges[] = {{0, {t.x - halfWidth, t.y}},
               {2, {t.x + halfWidth, t.y}},
               {1, {t.x, t.y - halfHeight}},
               {3, {t.x, t.y + halfHeight}}};
  u32 side = 0;
  double nearest = INFINITY;
  for (const auto& edge : edges) {
    const double distance = std::hypot(edge.middle.x - a.x, edge.middle.y - a.y);
    if (distance < nearest) nearest = distance, side = edge.side;
  }
  // The screen's side becomes the ship's by the way it looks; orbitals always look the same way.
  const u32 heading = struck->facing;
  const u32 turned = IsOrbital(struck->shipType) || (heading >= 2 && heading <= 6) ? 3
                     : heading >= 7 && heading <= 9                                ? 2
                     : heading >= 10 && heading <= 14                              ? 1
                                                                                   : 0;
  return HullSide((side + turned) % 4);
}

bool CAsh::IsTargetInWeaponArc(u32 shipId, WeaponNumber weaponNumber, u32 targetId, TargetKind targetKind) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !IsOneWeapon(weaponNumber)) return false;
  if (ship->planetId) return true;
  const int slot = SlotOf(weaponNumber), arc = int(GetFiringArc(ship->weaponComponent[slot], ship->weaponMount[slot]));
  if (arc >= 360 || IsPlanetTarget(targetId, targetKind)) return true;
  const OBJ_DEF* target = FindObject(targetId);
  if (!target) return false;
  const int bearing = GetBearing(ViewCentre(*ship), ViewCentre(*target));
  double difference = std::fmod(bearing - GetWeaponDirection(*ship, weaponNumber) + 180, 360);
  if (difference < 0) difference += 360;
  return std::abs(difference - 180) <= arc / 2;
}

bool CAsh::ShipHasUsableWeapon(u32 objectId, WeaponNumber weaponNumber, bool includeSwitchedOff) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object || (weaponNumber != WeaponNumber::Any && !IsOneWeapon(weaponNumber))) return false;
  const u32 percent = listHulls[object->shipType].power;
  const auto isUsable = [&](int slot) {
    const WeaponTech weapon = object->weaponComponent[slot];
    const u32 shots = object->weaponShots[slot];
    if (weapon == WeaponTech::None || !shots || !IsWorking(object->weaponState[slot])) return false;
    if (object->weaponSelected[slot] && !includeSwitchedOff) return false;
    return u64(object->power) + GetCloakPower(*object) >=
           GetTechPower(TechnologyOf(weapon), percent, object->weaponMount[slot], false, shots);
  };
  if (weaponNumber != WeaponNumber::Any) return isUsable(SlotOf(weaponNumber));
  for (int slot = 0; slot < weaponSlots; ++slot) {
    if (isUsable(slot)) return true;
  }
  return false;
}

bool CAsh::WeaponAllowsTargetKind(u32 shipId, WeaponNumber weaponNumber, TargetKind targetKind, u32 targetId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !IsOneWeapon(weaponNumber)) return false;
  return GetWeaponRecord(ship->weaponComponent[SlotOf(weaponNumber)]).type != WeaponType::Bomb ||
         IsPlanetTarget(targetId, targetKind);
}
