#include "fleet/CombatRules.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/GalaxyGrid.h"
#include "foundation/Random.h"
#include "game/GameState.h"
#include "race/TechFigures.h"

namespace {

constexpr u32 cloak = 14, shieldPiercing = 9;

struct ViewPoint {
  double x, y;
};

ViewPoint ViewCentre(const OBJ_DEF& object) {
  return {double(object.positionX) * viewPixelsPerUnit + object.width / 2,
          double(object.positionY) * viewPixelsPerUnit + object.height / 2};
}

bool IsPlanetTarget(u32 targetId, int targetKind) {
  const OBJ_DEF* target = targetKind == 3 ? FindObject(targetId) : nullptr;
  return targetKind == 1 || targetKind == 2 || (target && target->planetId);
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
double GetWeaponDirection(const OBJ_DEF& ship, int weaponNumber) {
  static constexpr int turned[4] = {0, 90, 270, 180};
  return 270 + 22.5 * ship.facing + turned[(weaponNumber - 1) / 2];
}

// What a working cloak would set free when it drops for the shot.
u32 GetCloakPower(const OBJ_DEF& object) {
  for (int slot = 0; slot < 8; ++slot) {
    if (object.specialKind[slot] != cloak || object.specialSwitchedOff[slot]) continue;
    const SpecialRecord& record = listAllMisc[cloak];
    if (record.field > 6) return 0;
    return GetTechPower(int(record.field), int(record.tech), listHulls[object.shipType].power);
  }
  return 0;
}

bool IsValidWeapon(int weaponNumber) {
  return weaponNumber >= 1 && weaponNumber <= 8;
}

}  // namespace

const WeaponRecord& GetWeaponRecord(u32 weaponTech) {
  return listWeapons[technologyTables[5][weaponTech].componentIndex];
}

bool IsObjectDestroyed(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  return object && !object->planetId &&
         std::ranges::any_of(object->sectionStructure, [](u32 structure) { return i32(structure) <= 0; });
}

u32 GetStruckShieldSide(u32 attacker, u32 target, int targetKind) {
  const OBJ_DEF* from = FindObject(attacker);
  const OBJ_DEF* struck = targetKind == 3 ? FindObject(target) : nullptr;
  if (!from || !struck) return 0;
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
  const bool isOrbital = struck->shipType >= 4 && struck->shipType <= 6;
  const u32 turned = isOrbital || (heading >= 2 && heading <= 6) ? 3
                     : heading >= 7 && heading <= 9              ? 2
                     : heading >= 10 && heading <= 14            ? 1
                                                                 : 0;
  return (side + turned) % 4;
}

bool RollShieldPiercing(u32 attacker, int weaponNumber, Twister& twister) {
  const OBJ_DEF* ship = FindObject(attacker);
  if (!ship || !IsValidWeapon(weaponNumber)) return false;
  const WeaponRecord& weapon = GetWeaponRecord(ship->weaponComponent[weaponNumber - 1]);
  return ship->weaponLevel[weaponNumber - 1] >= 5 && weapon.special == shieldPiercing &&
         RandomInt(0, 100, twister) < int(weapon.stat1);
}

bool CAsh::IsTargetInWeaponArc(u32 shipId, int weaponNumber, u32 targetId, int targetKind) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !IsValidWeapon(weaponNumber)) return false;
  if (ship->planetId) return true;
  const u32 tech = ship->weaponComponent[weaponNumber - 1];
  const WeaponRecord& weapon = GetWeaponRecord(tech);
  const bool isLightBeam = tech && weapon.type == beams && ship->weaponMount[weaponNumber - 1] == 0;
  const int arc = isLightBeam ? 360 : tech ? int(weapon.arc) : 0;
  if (arc >= 360 || IsPlanetTarget(targetId, targetKind)) return true;
  const OBJ_DEF* target = FindObject(targetId);
  if (!target) return false;
  const int bearing = GetBearing(ViewCentre(*ship), ViewCentre(*target));
  double difference = std::fmod(bearing - GetWeaponDirection(*ship, weaponNumber) + 180, 360);
  if (difference < 0) difference += 360;
  return std::abs(difference - 180) <= arc / 2;
}

bool CAsh::ShipHasUsableWeapon(u32 objectId, int weaponNumber, bool includeSwitchedOff) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object || weaponNumber < 0 || weaponNumber > 8) return false;
  const u64 power = u64(object->power) + GetCloakPower(*object);
  const u32 percent = listHulls[object->shipType].power;
  const auto isUsable = [&](int slot) {
    const u32 weapon = object->weaponComponent[slot], shots = object->weaponShots[slot];
    if (!weapon || !shots || object->weaponState[slot]) return false;
    if (object->weaponSelected[slot] && !includeSwitchedOff) return false;
    return power >= GetTechPower(5, int(weapon), percent, int(object->weaponMount[slot]), false, shots);
  };
  if (weaponNumber) return isUsable(weaponNumber - 1);
  for (int slot = 0; slot < 8; ++slot) {
    if (isUsable(slot)) return true;
  }
  return false;
}

bool CAsh::WeaponAllowsTargetKind(u32 shipId, int weaponNumber, int targetKind, u32 targetId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !IsValidWeapon(weaponNumber)) return false;
  return GetWeaponRecord(ship->weaponComponent[weaponNumber - 1]).type != bombs || IsPlanetTarget(targetId, targetKind);
}
