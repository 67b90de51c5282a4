#include "race/building/BuildingPrices.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/ObjectFields.h"
#include "data/Worlds.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/building/ColonyBuilding.h"
#include "race/colonies/ColonyQueries.h"
#include "race/money/RaceMoney.h"

namespace {

// Work on the next level of a building.
struct Project {
  i64 cost = 0;      // of the whole level, for the owner
  double share = 0;  // of its work that is still to do
  double work = 0;   // that work
};

template <Code Kind>
using CostFunction = i32 (*)(int level, Kind kind, int race);

template <Code Kind>
Project GetProject(const PLANET_DEF& planet, Kind kind, int level, f32 progress, CostFunction<Kind> cost) {
  const BuildingLevelRecord* next = FindBuildingLevel(BuildingOf(kind), level + 1);
  if (!next || next->turns <= 0) return {};
  const double work = std::max(0.0, double(next->turns) - progress);
  return {cost(level + 1, kind, planet.owner), work / next->turns, work};
}

Project GetFacilityProject(u32 planetId, Facility kind) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !IsFacility(kind)) return {};
  return GetProject(*planet, kind, int(planet->facilityLevel[kind]), planet->facilityBuildProgress[kind],
                    quorvex_helpers::GetBuildingCost);
}

Project GetOrbitalProject(u32 planetId, Orbital kind) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return {};
  return GetProject(*planet, kind, planet->orbitalLevel[kind], planet->orbitalBuildProgress[kind],
                    quorvex_helpers::GetOrbitalCost);
}

Project GetDefenceProject(u32 planetId, Defence kind) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return {};
  return GetProject(*planet, kind, planet->defenceLevel[kind], planet->defenceBuildProgress[kind],
                    quorvex_helpers::GetDefenceCost);
}

i32 Price(const Project& project, int times) {
  return TruncateToInt(double(project.cost) * times * project.share);
}

int TurnsLeft(u32 planetId, const Project& project) {
  const CRace* owner = FindColonyOwner(*FindPlanet(planetId));
  const double pace = owner ? owner->GetWorkerProductionRatio(planetId, true).ratio : 0;
  return pace > 0 ? std::max(1, TruncateToInt(std::ceil(project.work / pace))) : endlessTurns;
}

// The record's cost with the percent of the race's government; level 0 is free.
i32 GetLevelCost(Building building, int level, int race) {
  const BuildingLevelRecord* record = level > 0 ? FindBuildingLevel(building, level) : nullptr;
  return record ? ClampToInt(WithGovernmentPercent(record->cost, race, GovernmentEffect::ShipCosts)) : 0;
}

struct ShipQueue {
  double percentDone = 0;
  i64 cost = 0;
  double workLeft = 0;
  bool busy = false;
};

ShipQueue GetShipQueue(u32 planetId, ShipType queue) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !IsShipClass(queue) || planet->shipQueueActive[queue] == 0) return {};
  if (planet->owner < 0 || planet->owner >= raceSlots) return {};
  const SHIP_DESIGN& design = GetRaceDesign(planet->owner, queue, GetQueuedBranch(*planet, queue));
  const double industry = design.industry, progress = planet->shipQueueProgress[queue];
  const double percent = industry > 0 ? std::clamp(progress * 100 / industry, 0.0, 100.0) : 100;
  return {percent, design.cost, std::max(0.0, industry - progress), true};
}

}  // namespace

const BuildingLevelRecord* FindBuildingLevel(Building building, int level) {
  return level < 0 ? nullptr : GetBuildingTable(building).Find(level);
}

i32 GetPlanetMaxBuildings(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  i64 slots = 7 + std::clamp<i64>(planet->size, 1, 4);
  if (IsHomeworld(planetId)) slots += 9;
  if (planet->specialCategory == Site::Ruins || planet->specialCategory == Site::ExtinctCivilization ||
      planet->specialCategory == Site::AncientCities)
    slots += 6;
  const BuildingLevelRecord* settlement =
      FindBuildingLevel(Building::Settlement, int(planet->facilityLevel[Facility::Settlement]));
  if (settlement && settlement->structure > 0 &&
      planet->facilityIntegrity[Facility::Settlement] < settlement->structure) {
    slots = std::max<i64>(
        1, TruncateToInt(slots * planet->facilityIntegrity[Facility::Settlement] / settlement->structure));
  }
  return i32(slots);
}

i32 GetShipWork(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const CRace* owner = planet ? FindColonyOwner(*planet) : nullptr;
  return owner ? TruncateToInt(owner->GetShipProductionRatio(planetId).ratio) : 0;
}

namespace quorvex_helpers {

i32 GetBuildingCost(int level, Facility kind, int race) {
  return IsFacility(kind) ? GetLevelCost(BuildingOf(kind), level, race) : 0;
}

i32 GetOrbitalCost(int level, Orbital kind, int race) {
  const bool starbase = kind == Orbital::Starbase && (level == 1 || level == 2) && IsRaceSlot(race);
  if (starbase && stationDesigns[race].cost != 0) return ClampToInt(stationDesigns[race].cost);
  return GetLevelCost(BuildingOf(kind), level, race);
}

i32 GetDefenceCost(int level, Defence kind, int race) {
  return GetLevelCost(BuildingOf(kind), level, race);
}

i32 GetBuildingProgress(u32 planetId, Facility kind) {
  return Price(GetFacilityProject(planetId, kind), 1);
}
i32 GetOrbitalProgress(u32 planetId, Orbital kind) {
  return Price(GetOrbitalProject(planetId, kind), 1);
}
i32 GetDefenceProgress(u32 planetId, Defence kind) {
  return Price(GetDefenceProject(planetId, kind), 1);
}

i32 GetBuildingNextLevelFigure(u32 planetId, Facility kind) {
  return Price(GetFacilityProject(planetId, kind), GetBuildingLevel(planetId, BuildingOf(kind)) + 4);
}
i32 GetOrbitalNextLevelFigure(u32 planetId, Orbital kind) {
  return Price(GetOrbitalProject(planetId, kind), 4);
}
i32 GetDefenceNextLevelFigure(u32 planetId, Defence kind) {
  return Price(GetDefenceProject(planetId, kind), 4);
}

int GetBuildingTurnsLeft(u32 planetId, Facility kind) {
  return FindPlanet(planetId) ? TurnsLeft(planetId, GetFacilityProject(planetId, kind)) : 0;
}
int GetOrbitalTurnsLeft(u32 planetId, Orbital kind) {
  return FindPlanet(planetId) ? TurnsLeft(planetId, GetOrbitalProject(planetId, kind)) : 0;
}
int GetDefenceTurnsLeft(u32 planetId, Defence kind) {
  return FindPlanet(planetId) ? TurnsLeft(planetId, GetDefenceProject(planetId, kind)) : 0;
}

int GetBuildingTurnsLeftWithQueue(u32 planetId, Facility kind) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !IsFacility(kind)) return 0;
  const BuildingLevelRecord* level = FindBuildingLevel(BuildingOf(kind), int(planet->facilityLevel[kind]));
  const CRace* owner = FindColonyOwner(*planet);
  if (!level || level->turns <= 0 || !owner) return endlessTurns;
  const double pace = owner->GetWorkerProductionRatio(planetId, true).ratio;
  const i32 repaired = TruncateToInt(level->structure * pace / level->turns);
  if (repaired <= 0) return endlessTurns;
  const double missing = level->structure - planet->facilityIntegrity[kind];
  return std::max(1, TruncateToInt(std::ceil(missing / repaired)));
}

i32 GetRepairPrice(u32 planetId, Facility kind, bool normal, bool perTurn) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !IsFacility(kind)) return 0;
  const int level = int(planet->facilityLevel[kind]);
  const BuildingLevelRecord* record = FindBuildingLevel(BuildingOf(kind), level);
  if (!record || record->structure <= 0 || record->turns <= 0) return 0;
  const double missing = std::max(0.0, 1.0 - double(planet->facilityIntegrity[kind]) / record->structure);
  const double price = GetBuildingCost(level, kind, planet->owner) * missing;
  if (!normal) return TruncateToInt(price * (level + 3));
  return TruncateToInt(perTurn ? price / GetBuildingTurnsLeftWithQueue(planetId, kind) : price);
}

i32 GetFullStructure(u32 planetId, Facility kind) {
  if (!IsFacility(kind)) return 0;
  const BuildingLevelRecord* record = FindBuildingLevel(BuildingOf(kind), GetBuildingLevel(planetId, BuildingOf(kind)));
  return record ? record->structure : 0;
}

int GetNextBuildingLevelAvailable(u32 planetId, Facility kind) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !IsFacility(kind)) return 0;
  const int level = int(planet->facilityLevel[kind]);
  if (const CRace* owner = FindColonyOwner(*planet)) return owner->NextLevelAvailable(kind, level);
  const BuildingLevelRecord* record = FindBuildingLevel(BuildingOf(kind), level);
  return record ? record->nextLevel : 0;
}

i32 GetFreeBuildingSlots(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  i32 free = GetPlanetMaxBuildings(planetId);
  for (const Facility kind : allFacilities) {
    if (kind == Facility::Settlement) continue;
    free -= i32(planet->facilityLevel[kind]);
    if (IsUnderConstruction(planet->facilityBuildState[kind])) --free;
  }
  return free;
}

bool IsBuildingDamaged(u32 planetId, Facility kind) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || !IsFacility(kind) || planet->facilityLevel[Facility::Settlement] == 0) return false;
  if (planet->facilityLevel[Facility::Settlement] == outpostLevel && kind != Facility::Settlement) return false;
  const int level = int(planet->facilityLevel[kind]);
  const BuildingLevelRecord* record = FindBuildingLevel(BuildingOf(kind), level);
  return level > 0 && record && planet->facilityIntegrity[kind] < f32(record->structure);
}

i32 GetMaintenancePercent(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return 0;
  const int player = GetPlayerId();
  const i64 percent = IsLikeHome(*planet, player) ? 100 : PlanetTypeUpkeepPercent[planet->climate];
  return ClampToInt(std::max<i64>(0, WithGovernmentPercent(percent, player, GovernmentEffect::MaintenanceCosts)));
}

i32 GetFacilityUpkeep(u32 planetId, int levelOffset, Building building) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const BuildingLevelRecord* record =
      planet ? FindBuildingLevel(building, GetBuildingLevel(planetId, building) + levelOffset) : nullptr;
  if (!record || record->maintenance == 0) return 0;
  i64 upkeep = record->maintenance;
  if (!IsOrbital(building)) {
    if (building == Building::Settlement) upkeep += upkeep * planet->population / 1000000;
    if (!IsLikeHome(*planet, planet->owner)) upkeep = upkeep * PlanetTypeUpkeepPercent[planet->climate] / 100;
    const int owner = planet->owner;
    const i32 percent =
        IsRaceSlot(owner)
            ? GovernmentTypeModifiers[raceDefinitions[owner].governmentType][GovernmentEffect::MaintenanceCosts]
            : 0;
    return std::max(0, TruncateToInt(double(upkeep * (100 + percent)) / 500));
  }
  return std::max(0, ClampToInt(upkeep / 5));
}

i32 GetQueuedShipValue(u32 planetId, ShipType queue) {
  const ShipQueue ship = GetShipQueue(planetId, queue);
  return ship.busy ? TruncateToInt((100 - ship.percentDone) * 4 * double(ship.cost) / 100) : 0;
}

i32 GetQueuedShipPaid(u32 planetId, ShipType queue) {
  const ShipQueue ship = GetShipQueue(planetId, queue);
  return TruncateToInt(ship.percentDone * double(ship.cost) / 100);
}

int GetShipQueueTurns(u32 planetId, ShipType queue) {
  const ShipQueue ship = GetShipQueue(planetId, queue);
  if (!ship.busy) return 0;
  const double pace = GetShipWork(planetId);
  return pace > 0 ? std::max(1, TruncateToInt(std::ceil(ship.workLeft / pace))) : endlessTurns;
}

}  // namespace quorvex_helpers
