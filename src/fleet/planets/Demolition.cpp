#include "fleet/planets/Demolition.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/combat/PlanetDefences.h"
#include "fleet/invasion/Troops.h"
#include "fleet/planets/Colony.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/building/ColonyBuilding.h"

namespace {

void AbandonColony(u32 planetId, CRace& owner) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  quorvex_helpers::WithdrawAllTroops(planetId);
  quorvex_helpers::ResetColony(owner.raceId, planetId, true);
  owner.RemoveColony(planetId, LossReason::Abandoned, owner.raceId);
  pAsh->ClearSystemPresenceFlags(planet.starId, owner.raceId);
  pAsh->DestroyShip(planet.planetObjectId, 0, true);
}

void DestroyFacility(ColonyBuilding& building) {
  const Facility facility = FacilityOf(building.kind);
  f32& integrity = building.planet.facilityIntegrity[facility];
  const f32 whole = f32(building.GetRecord().structure);
  const bool isWhole = integrity >= whole;
  // Nobody has paid for the capital that a game begins with.
  if (isWhole && facility != Facility::Settlement)
    building.owner.AdjustTreasury(building.GetLevelPrice(building.GetLevel()) / 2);
  u32& level = building.planet.facilityLevel[facility];
  level = std::max(level, 1u) - 1;
  const f32 share = isWhole || level == 0 || whole <= 0 ? 1 : integrity / whole;
  integrity = f32(building.GetRecord().structure) * share;
}

void DisarmPlanet(const PLANET_DEF& planet, Defence defence) {
  OBJ_DEF* object = FindLiveObject(planet.planetObjectId);
  if (!object) return;
  WeaponTech* weapons = object->weaponComponent;
  weapons[GetDefenceSlot(*object, defence)] = WeaponTech::None;
  if (weapons[0] != WeaponTech::None || weapons[1] != WeaponTech::None) return;
  std::ranges::fill(object->sectionStructure, 0);
  std::ranges::fill(object->weaponState, ComponentState::Destroyed);
  object->sectionStructureMax = 0;
}

void DestroyOrbital(PLANET_DEF& planet, Orbital orbital) {
  const ByOrbital<u32> objects = {planet.stationObjectId, planet.shipyardObjectId, planet.stargateObjectId};
  if (objects[orbital]) pAsh->DestroyShip(objects[orbital], 0, true);
  planet.orbitalLevel[orbital] = 0;  // also when it had no object; it has been paid for
  planet.orbitalCompleted[orbital] = 0;
}

}  // namespace

bool DestroyBuildingLevel(u32 planetId, Building kind) {
  ColonyBuilding building(planetId, kind);
  const int level = building.GetLevel();
  if (level == 0) return false;
  if (building.IsCivilian()) {
    DestroyFacility(building);
    const bool abandoned =
        kind == Building::Settlement && building.planet.facilityLevel[Facility::Settlement] <= outpostLevel;
    if (abandoned) AbandonColony(planetId, building.owner);
    return abandoned;
  }
  building.owner.AdjustTreasury(building.GetPaidPrice(level) / 2);
  if (building.IsOrbital()) {
    DestroyOrbital(building.planet, OrbitalOf(kind));
  } else {
    const Defence defence = DefenceOf(kind);
    building.planet.defenceLevel[defence] = u8(level - 1);
    if (IsArmed(defence)) DisarmPlanet(building.planet, defence);
  }
  return false;
}
