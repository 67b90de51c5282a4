// Who a weapon may fire at, and whether a ship is near enough to survey.
#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/CombatRules.h"
#include "fleet/GalaxyGrid.h"
#include "game/GameState.h"
#include "race/TechFigures.h"

namespace {

// May this weapon, on this mount, attack a planet with defences, or something as small as a missile?
bool SuitsPlanets(u32 type, u32 mount) {
  return mount == 1 || mount == 2 || type == bombs || type == missiles || type == torpedoes;
}

bool SuitsSmallCraft(u32 type, u32 mount) {
  return (type == beams && mount <= 1) || type == missiles || type == torpedoes;
}

template <class Rule>
bool AnySlotPasses(const OBJ_DEF& ship, int slot, Rule rule) {
  for (int i = slot ? slot - 1 : 0; i < (slot ? slot : 8); ++i) {
    if (!ship.weaponComponent[i] || ship.weaponState[i] != 0) continue;
    if (rule(GetWeaponRecord(ship.weaponComponent[i]).type, ship.weaponMount[i])) return true;
  }
  return false;
}

}  // namespace

bool CanHarmPlanets(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship && AnySlotPasses(*ship, 0, SuitsPlanets);
}

i32 CAsh::GetWeaponTargetDistance(u32 shipId, int slot, u32 targetId, u32 targetKind) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || slot < 1 || slot > 8) return -1;
  if (ship->shipType != 8 && GetWeaponRecord(ship->weaponComponent[slot - 1]).type == missiles) return 1;

  GalaxyPoint target;
  if (targetKind == 3 && FindObject(targetId)) {
    target = CentreOf(*FindObject(targetId));
  } else if (targetKind == 2 && FindPlanet(targetId)) {
    target = PlanetCentre(targetId);
  } else if (targetKind == 1 && FindStar(targetId)) {
    target = CellCentre(CellOfStar(targetId));
  } else {
    return -1;
  }
  if (ship->weaponState[slot - 1] != 0) return -1;
  const i32 distance = PlainDistance(CentreOf(*ship), target);
  return i32(ship->weaponRange[slot - 1]) >= distance ? distance : -1;
}

bool CAsh::CanWeaponEngageTarget(u32 shipId, int slot, u32 targetId, u32 targetKind) {
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || slot < 0 || slot > 8) return false;
  if (targetKind == 2) {
    const PLANET_DEF* planet = FindPlanet(targetId);
    return !planet || !planet->planetObjectId || AnySlotPasses(*ship, slot, SuitsPlanets);
  }
  const OBJ_DEF* target = targetKind == 3 ? FindObject(targetId) : nullptr;
  if (!target) return targetKind != 3;
  if (target->planetId) return AnySlotPasses(*ship, slot, SuitsPlanets);
  if (target->shipType >= 8 && target->shipType <= 10) return AnySlotPasses(*ship, slot, SuitsSmallCraft);
  return true;
}

bool CAsh::IsWithinSurveyRange(u32 shipId, u32 kind, u32 targetId) {
  constexpr i32 surveyRange = 64;
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return false;
  const GalaxyPoint own = PositionOf(*ship);
  if (kind == 1 && FindStar(targetId)) return PlainDistance(own, CellCentre(CellOfStar(targetId))) <= surveyRange;
  const PLANET_DEF* planet = kind == 2 ? FindPlanet(targetId) : nullptr;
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
  return i32(ship->power) >= i32(GetTechPower(0, ship->coreComponent[3], listHulls[ship->shipType].size));
}
