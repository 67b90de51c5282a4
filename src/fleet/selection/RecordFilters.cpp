#include "fleet/selection/RecordFilters.h"

#include <algorithm>
#include <cmath>

#include "fleet/selection/ShipDataSource.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/selection/ShipGroups.h"
#include "fleet/ships/Strength.h"
#include "foundation/Ids.h"
#include "galaxy/GameState.h"
#include "galaxy/ObjectsNearCell.h"
#include "galaxy/Places.h"

namespace objdef_filters {

ObjectFilter IsOfType(ShipType shipType) {
  return [shipType](const OBJ_DEF& object) { return object.shipType == shipType; };
}

ObjectFilter IsArmed() {
  return [](const OBJ_DEF& object) {
    if (!object.planetId) return false;
    for (int slot = 0; slot < weaponSlots; ++slot) {
      if (object.weaponComponent[slot] != WeaponTech::None && object.weaponState[slot] != ComponentState::Destroyed)
        return true;
    }
    return false;
  };
}

ObjectFilter OwnedByRace(int race) {
  return [race](const OBJ_DEF& object) { return int(object.owner) == race; };
}

ObjectFilter OwnedByAnyRace(std::vector<int> races) {
  return [races = std::move(races)](const OBJ_DEF& object) {
    return std::ranges::find(races, int(object.owner)) != races.end();
  };
}

ObjectFilter Or(ObjectFilter first, ObjectFilter second) {
  return [first = std::move(first), second = std::move(second)](const OBJ_DEF& object) {
    return first(object) || second(object);
  };
}

}  // namespace objdef_filters

namespace {

bool IsDefended(u32 planetId, float ratio) {
  using namespace ship_filters;
  const PLANET_DEF* planet = FindPlanet(planetId);
  const std::optional<SubSector> place = quorvex_helpers::FindSubSectorOfPlanet(planetId);
  if (!planet || !place || planet->owner < 0) return false;

  const ShipFilter isHostile = IsHostileToRace(planet->owner);
  const auto isThreat = [&](u32 id) { return int(objectTable[id - 1].owner) != planet->owner && isHostile(id); };
  if (std::ranges::none_of(PeekObjectsNearCell(int(place->sector), int(place->subSector), 0.5f), isThreat)) return true;

  const std::vector<u32> near =
      quorvex_helpers::ExpandToTaskForceShips(ShipsInSubSector(int(place->sector), int(place->subSector), 0.5f));
  const std::vector<u32> ships = ShipDataSource(near)
                                     .Where(IsValidShip())
                                     .Where(IsNotDestroyed())
                                     .Where(IsMobileShip())
                                     .WhereNot(IsLocked())
                                     .WhereNot(IsImmobile())
                                     .Execute();
  const std::vector<u32> hostile = ShipDataSource(ships).Where(IsHostileToRace(planet->owner)).Execute();
  const std::vector<u32> own = ShipDataSource(ships).Where(OwnedByRace(planet->owner)).Execute();
  const std::vector<u32> allied = ShipDataSource(ships)
                                      .Where(IsHostileToAll(hostile))
                                      .Where(OwnerHasRelation(planet->owner, Relation::Alliance))
                                      .WhereNot(OwnedByRace(planet->owner))
                                      .Execute();
  const float threat = SumStrength(hostile);
  return !(threat > 0) || SumStrength(JoinShipLists(allied, own)) / threat >= ratio;
}

}  // namespace

namespace planet_filters {

PlanetRecordFilter OwnedByRace(int race) {
  return [race](const PLANET_DEF& planet) { return planet.owner == race; };
}

PlanetFilter IsDefendedAtRatio(float ratio) {
  return [ratio](u32 planetId) { return IsDefended(planetId, ratio); };
}

u32 ToPlanetId(int id) {
  return u32(id);
}

}  // namespace planet_filters
