// Where races know other races to be, and the founding of colonies.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "fleet/combat/PlanetDefences.h"
#include "fleet/planets/Colony.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "race/CRace.h"

namespace {

void Mark(CAsh& game, int observer, const STAR_DEF& star, int race, bool present) {
  const int cell = GetCellIndex(star.sector, star.subSector);
  if (IsRaceSlot(observer) && game.races[observer] && cell >= 0) game.races[observer]->presence[cell][race] = present;
}

// Every race with an object in the system sees what happens there.
void MarkForWitnesses(CAsh& game, const STAR_DEF& star, int race, bool present) {
  const int cell = GetCellIndex(star.sector, star.subSector);
  if (cell < 0) return;
  bool witnesses[raceSlots] = {};
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF& object = objectTable[id - 1];
    if (object.subSector != star.subSector || object.sector != star.sector) continue;
    if (FindLiveObject(id) && object.owner < raceSlots) witnesses[object.owner] = true;
  }
  for (int observer = 0; observer < raceSlots; ++observer) {
    if (witnesses[observer]) Mark(game, observer, star, race, present);
  }
}

void SetColonyFigures(PLANET_DEF& planet, u32 planetId, const CRace& race) {
  const RACE& details = race.Details();
  planet.owner = planet.populationRace = race.raceId;
  planet.morale = u32(race.GetMoraleBase(race.raceId));
  planet.colonyTally = 0;
  planet.facilityLevel[Facility::Settlement] = outpostLevel;
  planet.facilityIntegrity[Facility::Settlement] = f32(governmentBuildings[outpostLevel].structure);
  planet.workforcePercent = u32(race.GetWorkforcePercent(planetId));
  planet.farmerPercent = details.farmers;
  planet.workerPercent = details.workers;
  planet.scientistPercent = details.scientists;
  MarkSurveyed(planet, race.raceId);
}

}  // namespace

void CAsh::SetSystemPresenceFlags(u32 starId, int race, int observer) {
  const STAR_DEF* star = FindStar(starId);
  if (!star || !IsRaceSlot(race)) return;
  MarkForWitnesses(*this, *star, race, true);
  Mark(*this, observer, *star, race, true);
}

void CAsh::ClearSystemPresenceFlags(u32 starId, int race) {
  const STAR_DEF* star = FindStar(starId);
  if (!star || !IsRaceSlot(race)) return;
  const auto owned = std::ranges::count_if(PlanetsOf(*star), [race](u32 planetId) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    return planet && planet->owner == race;
  });
  if (owned <= 1) MarkForWitnesses(*this, *star, race, false);
  Mark(*this, race, *star, race, false);
}

bool CAsh::ColonizePlanet(u32 planetId, int race) {
  PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner != -1 || !IsRaceSlot(race) || !races[race]) return false;
  quorvex_helpers::ResetColony(race, planetId, true);
  SetColonyFigures(*planet, planetId, *races[race]);
  quorvex_helpers::ClearPlanetOrbitFlags(planetId);
  races[race]->AddColony(planetId);

  const GalaxyCell cell = CellOfStar(planet->starId);
  CreateShip(colonyDesigns[race], planetId, int(cell.sector), int(cell.subSector), 0, 0, DesignBranch::Invasion, 0, 0,
             TargetKind::None, nullptr);
  for (const Defence kind : armedDefences) {
    if (planet->defenceLevel[kind]) quorvex_helpers::RefitPlanetDefences(planetId, race, kind);
  }
  SetSystemPresenceFlags(planet->starId, race);
  return true;
}
