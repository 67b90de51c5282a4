#include "fleet/combat/WeaponReach.h"

#include <algorithm>
#include <ranges>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "race/research/TechParts.h"

namespace {

// May this weapon, on this mount, attack a planet with defences, or something as small as a missile?
bool SuitsPlanets(WeaponType type, Mount mount) {
  return mount == Mount::Regular || mount == Mount::Heavy || type == WeaponType::Bomb || IsGuided(type);
}

bool SuitsSmallCraft(WeaponType type, Mount mount) {
  return (type == WeaponType::Beam && mount <= Mount::Regular) || IsGuided(type);
}

template <class Rule>
bool AnySlotPasses(const OBJ_DEF& ship, WeaponNumber weaponNumber, Rule rule) {
  const auto passes = [&](int slot) {
    return ship.weaponComponent[slot] != WeaponTech::None && IsWorking(ship.weaponState[slot]) &&
           rule(GetWeaponRecord(ship.weaponComponent[slot]).type, ship.weaponMount[slot]);
  };
  if (weaponNumber != WeaponNumber::Any) return passes(SlotOf(weaponNumber));
  return std::ranges::any_of(std::views::iota(0, weaponSlots), passes);
}

}  // namespace

bool CanHarmPlanets(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship && AnySlotPasses(*ship, WeaponNumber::Any, SuitsPlanets);
}

i32 CAsh::GetWeaponTargetDistance(u32 shipId, WeaponNumber weaponNumber, u32 targetId, TargetKind targetKind) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !IsOneWeapon(weaponNumber)) return -1;
  const int slot = SlotOf(weaponNumber);
  if (ship->shipType != ShipType::Missile &&
      GetWeaponRecord(ship->weaponComponent[slot]).type == WeaponType::Projectile)
    return 1;

  GalaxyPoint target;
  if (targetKind == TargetKind::Object && FindObject(targetId)) {
    target = CentreOf(*FindObject(targetId));
  } else if (targetKind == TargetKind::Planet && FindPlanet(targetId)) {
    target = PlanetCentre(targetId);
  } else if (targetKind == TargetKind::Star && FindStar(targetId)) {
    target = CellCentre(CellOfStar(targetId));
  } else {
    return -1;
  }
  if (!IsWorking(ship->weaponState[slot])) return -1;
  const i32 distance = PlainDistance(CentreOf(*ship), target);
  return i32(ship->weaponRange[slot]) >= distance ? distance : -1;
}

bool CAsh::CanWeaponEngageTarget(u32 shipId, WeaponNumber weaponNumber, u32 targetId, TargetKind targetKind) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || (weaponNumber != WeaponNumber::Any && !IsOneWeapon(weaponNumber))) return false;
  if (targetKind == TargetKind::Planet) {
    const PLANET_DEF* planet = FindPlanet(targetId);
    return !planet || !planet->planetObjectId || AnySlotPasses(*ship, weaponNumber, SuitsPlanets);
  }
  const OBJ_DEF* target = targetKind == TargetKind::Object ? FindObject(targetId) : nullptr;
  if (!target) return targetKind != TargetKind::Object;
  if (target->planetId) return AnySlotPasses(*ship, weaponNumber, SuitsPlanets);
  if (target->shipType >= ShipType::Missile && target->shipType <= ShipType::Squadron)
    return AnySlotPasses(*ship, weaponNumber, SuitsSmallCraft);
  return true;
}

bool CAsh::IsWithinSurveyRange(u32 shipId, TargetKind kind, u32 targetId) {
  constexpr i32 surveyRange = 64;
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  const GalaxyPoint own = PositionOf(*ship);
  if (kind == TargetKind::Star && FindStar(targetId))
    return PlainDistance(own, CellCentre(CellOfStar(targetId))) <= surveyRange;
  const PLANET_DEF* planet = kind == TargetKind::Planet ? FindPlanet(targetId) : nullptr;
  if (!planet) return false;
  const PlanetPicture picture = PlanetImageMetrics(planet->size);
  GalaxyPoint point = PlanetPictureCorner(targetId);
  if (own.x > point.x) point.x += picture.width / viewPixelsPerUnit;
  if (own.y > point.y) point.y += picture.height / viewPixelsPerUnit;
  return PlainDistance(own, point) <= surveyRange;
}

bool CAsh::HasPowerForEngines(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  // The engines take their share of the hull's size here, of its power when the player orders a move.
  return i32(ship->power) >=
         i32(GetTechPower(TechnologyIn(ship->coreComponent, CoreSlot::Engine), listHulls[ship->shipType].size));
}
