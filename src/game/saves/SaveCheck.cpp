// Ids, kinds and counts in a save become indexes of other tables. All of them are tested once, right after reading.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/Technologies.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "game/saves/SaveGame.h"
#include "race/CRace.h"

namespace {

void Require(bool good, const std::string& what) {
  if (!good) throw SaveGameError(FormatString("The save is damaged: %1% makes no sense.", what));
}

void Require(bool good, const char* what, u32 id) {
  if (!good) Require(false, std::string(what) + " " + ToString(id));
}

// 0 is none.
bool IsId(u32 id, u32 count) {
  return id <= count;
}

template <typename T, std::size_t count>
bool EndsText(const T (&text)[count]) {
  return std::find(text, text + count, 0) != text + count;
}

bool IsRaceOrNone(i32 race) {
  return race >= -1 && race < raceSlots && (race == -1 || pAsh->races[race]);
}

bool IsSound(const STAR_DEF& star) {
  const auto isPlanet = [](u32 id) { return IsId(id, pAsh->planetCount); };
  return EndsText(star.name) && IsStarType(star.starType) && GetCellIndex(star.sector, star.subSector) >= 0 &&
         star.planetCount <= 9 && std::all_of(star.planetIds, star.planetIds + 9, isPlanet) &&
         std::none_of(star.planetIds, star.planetIds + star.planetCount, [](u32 id) { return id == 0; }) &&
         star.homeRace >= -2 && star.homeRace < raceSlots && IsId(star.linkedStar, pAsh->starCount);
}

bool HasSoundLevels(const PLANET_DEF& planet) {
  for (const Facility kind : allFacilities) {
    if (planet.facilityLevel[kind] >= GetBuildingTable(BuildingOf(kind)).size()) return false;
  }
  return planet.orbitalLevel[Orbital::Starbase] <= 2 && planet.orbitalLevel[Orbital::Shipyards] <= 1 &&
         planet.orbitalLevel[Orbital::Stargate] <= 1 &&
         std::ranges::all_of(planet.defenceLevel, [](u8 level) { return level <= 1; });
}

bool HasSoundObjects(const PLANET_DEF& planet) {
  const u32 objects[] = {planet.planetObjectId, planet.stationObjectId, planet.shipyardObjectId,
                         planet.stargateObjectId};
  return std::all_of(std::begin(objects), std::end(objects), [](u32 id) { return IsId(id, gameState.objectCount); }) &&
         planet.attackerCount <= std::size(planet.attackers);
}

bool HasSoundNature(const PLANET_DEF& planet) {
  return planet.size >= 1 && planet.size <= 4 && IsClimate(planet.climate) && IsClimate(planet.generatedClimate) &&
         planet.ringKind <= 3 && planet.moonCount <= 3 && planet.mineralRichness <= 3 &&
         planet.environmentPolicy <= EcologyPolicy::LastUnoffered && planet.automation <= ColonyPlan::Generic &&
         planet.specialCategory <= Site::RaidersBooty && planet.specialId <= Find::LastTechnology &&
         planet.deposit <= Deposit::Monuments && planet.planetObjectFlag <= WorldStatus::LostHomeworld;
}

bool IsSound(const PLANET_DEF& planet) {
  const auto isDesign = [](u32 design) { return design < 4; };
  const auto isCount = [](u32 count) { return count <= 100; };
  return EndsText(planet.name) && planet.starId >= 1 && IsId(planet.starId, pAsh->starCount) && planet.orbit >= 1 &&
         planet.orbit <= 9 && IsRaceOrNone(planet.owner) && planet.populationRace >= -1 &&
         planet.populationRace < raceSlots && HasSoundNature(planet) && HasSoundLevels(planet) &&
         HasSoundObjects(planet) && std::ranges::all_of(planet.shipQueueDesign, isDesign) &&
         std::ranges::all_of(planet.shipQueueActive, isCount) && std::ranges::all_of(planet.shipQueueCount, isCount);
}

bool HasSoundParts(const OBJ_DEF& ship) {
  const auto below = [](const auto& values, std::size_t count) {
    return std::all_of(std::begin(values), std::end(values), [&](auto value) { return u32(value) < count; });
  };
  return below(ship.weaponComponent, technologyCounts[ResearchField::Weapons] + 1) &&
         below(ship.weaponMount, allMounts.size()) && below(ship.coreComponent, 43) &&
         below(ship.specialKind, listAllMisc.size());
}

// From a scout's to that of the largest planet. Mines have none.
bool HasSoundSize(const OBJ_DEF& object) {
  const u32 least = object.shipType == ShipType::Mine ? 0 : 32, most = u32(PlanetImageMetrics(4).width);
  return object.width >= least && object.width <= most && object.height >= least && object.height <= most;
}

bool IsSound(const OBJ_DEF& ship) {
  if (ship.order == ShipAction::Free) return true;
  const bool inPlay = ship.owner < u32(maxOwners) && (ship.owner >= u32(raceSlots) || pAsh->races[ship.owner]);
  return EndsText(ship.name) && inPlay && IsShipType(ship.shipType) && ship.pictureIndex < 4 &&
         ship.artRace < u32(maxOwners) && ship.experience <= Experience::Legendary && ship.facing < 16 &&
         GetCellIndex(ship.sector, ship.subSector) >= 0 && ship.positionX >= 0 && ship.positionX < galaxyWidth &&
         ship.positionY >= 0 && ship.positionY < galaxyHeight && HasSoundParts(ship) && HasSoundSize(ship) &&
         IsId(ship.planetId, pAsh->planetCount) && IsId(ship.parentId, gameState.objectCount) &&
         IsId(ship.taskForceId, gameState.taskForceCount);
}

bool IsSound(const TASKFORCE_DEF& taskForce) {
  const auto isShip = [](u32 id) { return id >= 1 && id <= gameState.objectCount; };
  return EndsText(taskForce.identifier) && EndsText(taskForce.name) && taskForce.owner < u32(maxOwners) &&
         (taskForce.owner >= u32(raceSlots) || pAsh->races[taskForce.owner]) &&
         taskForce.shipCount <= maxShipsPerTaskForce && taskForce.order <= allOrders.back() &&
         std::ranges::all_of(ShipsOf(taskForce), isShip) && IsId(taskForce.orbitPlanet, pAsh->planetCount);
}

bool IsSound(const CRace& race) {
  const auto isPlanet = [](u32 id) { return id >= 1 && IsId(id, pAsh->planetCount); };
  const auto isRace = [](u32 id) { return id < u32(raceSlots); };
  const auto isQueue = [](const ShipBuildQueue& queue) { return queue.count <= std::size(queue.slots); };
  return race.colonyCount <= pAsh->planetCount && std::ranges::all_of(ColoniesOf(race), isPlanet) &&
         race.contactCount <= raceSlots &&
         std::all_of(race.contactList, race.contactList + race.contactCount, isRace) &&
         std::all_of(race.relation, race.relation + raceSlots, IsRelation) &&
         IsId(race.capitalPlanet, pAsh->planetCount) && race.systemCount <= u32(maxStars) &&
         (race.focusedField == ResearchField::None || IsResearchField(race.focusedField)) &&
         std::ranges::all_of(race.buildQueues, isQueue);
}

// A colony and the object that stands for it name each other. One that was founded when the table of objects was full
// has none.
bool HasItsObject(u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  if (planet.owner < 0 || !planet.planetObjectId) return true;
  const OBJ_DEF* object = FindPlanetObject(planetId);
  return object && object->planetId == planetId;
}

template <typename T>
void CheckTable(const T* table, u32 count, const char* what) {
  for (u32 id = 1; id <= count; ++id) Require(IsSound(table[id - 1]), what, id);
}

}  // namespace

void CheckLoadedGame() {
  CheckTable(gameState.stars, pAsh->starCount, "star");
  CheckTable(planetTable, pAsh->planetCount, "planet");
  CheckTable(objectTable, gameState.objectCount, "object");
  CheckTable(taskForceTable, gameState.taskForceCount, "task force");
  for (u32 id = 1; id <= pAsh->planetCount; ++id) Require(HasItsObject(id), "the object of planet", id);
  for (u32 race = 0; race < u32(raceSlots); ++race) {
    if (pAsh->races[race]) Require(IsSound(*pAsh->races[race]), "race", race);
  }
  for (const u32 id : tactical.tacticalShipOrder) Require(FindObject(id), "the order of ship", id);
  for (const auto& column : pAsh->galaxyGrid) {
    for (const u32 star : column) Require(IsId(star, pAsh->starCount), "the place of star", star);
  }
  Require(pAsh->galaxyScenarioIdx <= 1 && pAsh->qtyStarsIdx <= 4 && pAsh->colourScheme < 12, "the galaxy's set-up");
  Require(gameState.councilWinnerRace < raceSlots, "the state of the game");
}

void CheckTaskForceLinks() {
  std::vector<bool> listed(gameState.objectCount + 1);
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = taskForceTable[id - 1];
    for (const u32 shipId : ShipsOf(taskForce)) {
      const OBJ_DEF* ship = FindLiveObject(shipId);
      Require(ship && ship->taskForceId == id && !listed[shipId], "task force", id);
      listed[shipId] = true;
    }
  }
  for (u32 id = 1; id <= gameState.objectCount; ++id) Require(listed[id] || !FindLiveObject(id), "object", id);
}
