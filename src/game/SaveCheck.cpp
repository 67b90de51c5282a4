// Ids, kinds and counts in a save become indexes of other tables. All of them are tested once, right after reading.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/DesignTables.h"
#include "data/Technologies.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/TacticalRound.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/SaveGame.h"
#include "race/CRace.h"

namespace {

constexpr u32 objectTypes = 12, climates = 9;

void Require(bool good, const char* what, u32 id) {
  if (!good)
    throw SaveGameError(FormatString("The save is damaged: %1% %2% makes no sense.", std::string(what), ToString(id)));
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
  return EndsText(star.name) && star.starType >= 1 && star.starType <= 9 &&
         GetCellIndex(star.sector, star.subSector) >= 0 && star.planetCount <= 9 &&
         std::all_of(star.planetIds, star.planetIds + 9, isPlanet) &&
         std::none_of(star.planetIds, star.planetIds + star.planetCount, [](u32 id) { return id == 0; }) &&
         star.homeRace >= -2 && star.homeRace < raceSlots && IsId(star.linkedStar, pAsh->starCount);
}

bool HasSoundLevels(const PLANET_DEF& planet) {
  for (int kind = 0; kind < 6; ++kind) {
    if (planet.facilityLevel[kind] >= GetBuildingTable(kind).size()) return false;
  }
  return planet.orbitalLevel[0] <= 2 && planet.orbitalLevel[1] <= 1 && planet.orbitalLevel[2] <= 1 &&
         std::all_of(planet.defenceLevel, planet.defenceLevel + 3, [](u8 level) { return level <= 1; });
}

bool HasSoundObjects(const PLANET_DEF& planet) {
  const u32 objects[] = {planet.planetObjectId, planet.stationObjectId, planet.shipyardObjectId,
                         planet.stargateObjectId};
  return std::all_of(std::begin(objects), std::end(objects), [](u32 id) { return IsId(id, gameState.objectCount); }) &&
         planet.attackerCount <= std::size(planet.attackers);
}

bool HasSoundNature(const PLANET_DEF& planet) {
  return planet.size >= 1 && planet.size <= 4 && planet.climate < climates && planet.generatedClimate < climates &&
         planet.ringKind <= 3 && planet.moonCount <= 3 && planet.mineralRichness <= 3 &&
         planet.environmentPolicy <= 5 && planet.automation <= 6 && planet.specialCategory <= 12 &&
         planet.specialId <= 46 && planet.deposit <= 6 && planet.planetObjectFlag <= 3;
}

bool IsSound(const PLANET_DEF& planet) {
  const auto isDesign = [](u32 design) { return design < 4; };
  const auto isCount = [](u32 count) { return count <= 100; };
  return EndsText(planet.name) && planet.starId >= 1 && IsId(planet.starId, pAsh->starCount) && planet.orbit >= 1 &&
         planet.orbit <= 9 && IsRaceOrNone(planet.owner) && planet.populationRace >= -1 &&
         planet.populationRace < raceSlots && HasSoundNature(planet) && HasSoundLevels(planet) &&
         HasSoundObjects(planet) && std::all_of(planet.shipQueueDesign, planet.shipQueueDesign + 4, isDesign) &&
         std::all_of(planet.shipQueueActive, planet.shipQueueActive + 4, isCount) &&
         std::all_of(planet.shipQueueCount, planet.shipQueueCount + 4, isCount);
}

bool HasSoundParts(const OBJ_DEF& ship) {
  const auto below = [](const auto& values, std::size_t count) {
    return std::all_of(std::begin(values), std::end(values), [&](u32 value) { return value < count; });
  };
  return below(ship.weaponComponent, listWeapons.size()) && below(ship.weaponMount, 4) &&
         below(ship.coreComponent, 43) && below(ship.specialKind, listAllMisc.size()) && below(ship.weaponLevel, 100) &&
         below(ship.coreLevel, 100) && below(ship.specialLevel, 100);
}

bool IsSound(const OBJ_DEF& ship) {
  if (ship.order == -1) return true;
  const bool inPlay = ship.owner < u32(maxOwners) && (ship.owner >= u32(raceSlots) || pAsh->races[ship.owner]);
  return EndsText(ship.name) && inPlay && ship.shipType < objectTypes && ship.pictureIndex < 4 &&
         ship.artRace < u32(maxOwners) && ship.experience <= 4 && ship.facing < 16 &&
         GetCellIndex(ship.sector, ship.subSector) >= 0 && ship.positionX >= 0 && ship.positionX < galaxyWidth &&
         ship.positionY >= 0 && ship.positionY < galaxyHeight && HasSoundParts(ship) &&
         IsId(ship.planetId, pAsh->planetCount) && IsId(ship.parentId, gameState.objectCount) &&
         IsId(ship.taskForceId, gameState.taskForceCount);
}

bool IsSound(const TASKFORCE_DEF& taskForce) {
  const auto isShip = [](u32 id) { return id >= 1 && id <= gameState.objectCount; };
  return EndsText(taskForce.identifier) && EndsText(taskForce.name) && taskForce.owner < u32(maxOwners) &&
         (taskForce.owner >= u32(raceSlots) || pAsh->races[taskForce.owner]) && taskForce.shipCount <= 10 &&
         taskForce.order <= 32 && std::all_of(taskForce.ships, taskForce.ships + taskForce.shipCount, isShip) &&
         IsId(taskForce.orbitPlanet, pAsh->planetCount);
}

bool IsSound(const CRace& race) {
  const auto isPlanet = [](u32 id) { return id >= 1 && IsId(id, pAsh->planetCount); };
  const auto isRelation = [](i32 relation) { return relation >= 0 && relation <= 7; };
  const auto isRace = [](u32 id) { return id < u32(raceSlots); };
  const auto isQueue = [](const ShipBuildQueue& queue) { return queue.count <= std::size(queue.slots); };
  return race.colonyCount <= pAsh->planetCount &&
         std::all_of(race.colonies, race.colonies + race.colonyCount, isPlanet) && race.contactCount <= raceSlots &&
         std::all_of(race.contactList, race.contactList + race.contactCount, isRace) &&
         std::all_of(race.relation, race.relation + raceSlots, isRelation) && race.Details().philosophy <= 6 &&
         IsId(race.capitalPlanet, pAsh->planetCount) && race.systemCount <= u32(maxStars) && race.focusedField >= -1 &&
         race.focusedField < i32(researchFields) && std::all_of(race.buildQueues, race.buildQueues + 4, isQueue);
}

template <typename T>
void CheckTable(const T* table, u32 count, const char* what) {
  for (u32 id = 1; id <= count; ++id) Require(IsSound(table[id - 1]), what, id);
}

void MendDesign(SHIP_DESIGN& design, u32 race, u32 shipType) {
  for (int slot = 0; slot < 8; ++slot) {
    if (design.weaponTechs[slot] >= listWeapons.size() || design.weaponTechs[slot] > 42) design.weaponTechs[slot] = 0;
    if (design.mounts[slot] > 3) design.mounts[slot] = 1;
    design.emplacements[slot] = std::min<u8>(design.emplacements[slot], 19);
    design.ammo[slot] = std::min<u32>(design.ammo[slot], 18);
    constexpr u32 coreFields[] = {2, 2, 1, 0, 0, 4, 2, 2};
    if (design.core[slot] > technologyCounts[coreFields[slot]]) design.core[slot] = 0;
    if (design.specials[slot] >= listAllMisc.size()) design.specials[slot] = 0;
  }
  if (design.imageIndex > 3) design.imageIndex = 0;
  design.name[sizeof design.name - 1] = 0;
  design.raceId = race;
  design.shipType = shipType;
}

}  // namespace

void CheckLoadedGame() {
  CheckTable(gameState.stars, pAsh->starCount, "star");
  CheckTable(planetTable, pAsh->planetCount, "planet");
  CheckTable(objectTable, gameState.objectCount, "object");
  CheckTable(taskForceTable, gameState.taskForceCount, "task force");
  for (u32 race = 0; race < u32(raceSlots); ++race) {
    if (pAsh->races[race]) Require(IsSound(*pAsh->races[race]), "race", race);
  }
  for (const u32 id : tactical.tacticalShipOrder) Require(FindObject(id), "the order of ship", id);
  for (const auto& column : pAsh->galaxyGrid) {
    for (const u32 star : column) Require(IsId(star, pAsh->starCount), "the place of star", star);
  }
  Require(pAsh->galaxyScenarioIdx <= 1 && pAsh->qtyStarsIdx <= 4 && pAsh->colourScheme < 12, "the galaxy's set-up", 0);
  Require(gameState.focusTaskForce <= gameState.taskForceCount && gameState.councilWinnerRace < raceSlots,
          "the state of the game", 0);
}

void MendLoadedDesigns() {
  struct Table {
    RecordTable<SHIP_DESIGN>& designs;
    u32 shipType;
  };
  const Table tables[] = {{colonyDesigns, 7},   {stationDesigns, 5}, {shipyardsDesigns, 4},
                          {stargateDesigns, 6}, {missileDesigns, 8}, {fighterDesigns, 10}};
  for (const Table& table : tables) {
    for (u32 race = 0; race < u32(raceSlots); ++race) MendDesign(table.designs[race], race, table.shipType);
  }
  for (u32 index = 0; index < u32(raceSlots) * 16; ++index) MendDesign(shipDesigns[index], index / 16, index / 4 % 4);
}
