// A figure that no game reaches would overflow in the rules. It is cut back once, right after reading; a sound game
// passes unchanged.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceLimits.h"
#include "fleet/designs/Designs.h"
#include "galaxy/GameState.h"
#include "game/saves/SaveGame.h"
#include "race/CRace.h"

namespace {

constexpr i32 million = 1000000;

template <typename Values, typename T>
void Limit(Values& values, T least, T most) {
  if constexpr (std::is_arithmetic_v<Values>) {
    values = values >= least ? std::min<Values>(values, most) : least;  // what is not a number too
  } else {
    for (auto& value : values) Limit(value, least, most);
  }
}

template <typename T, typename... Fields>
void LimitAll(T least, T most, Fields&... fields) {
  (Limit(fields, least, most), ...);
}

void MendObject(OBJ_DEF& ship) {
  LimitAll(0u, u32(highestSavedLevel), ship.weaponLevel, ship.coreLevel, ship.specialLevel);
  LimitAll(0u, u32(million), ship.scanRange, ship.scanStrength);
  LimitAll(0, fullySeen, ship.visibility.unsettled);
  LimitAll(-million, million, ship.moveStartX, ship.moveStartY, ship.moveTargetX, ship.moveTargetY);
}

void MendRace(CRace& race) {
  // Wars and incidents carry tolerance beyond its scale for a while.
  LimitAll(-million, million, race.tolerance, race.previousTolerance);
}

void MendTechnologies() {
  for (const ResearchField field : allTechnologyFields) {
    for (TECHFIELD& technology : technologyTables[field]) Limit(technology.level, techNotAvailable, highestSavedLevel);
  }
}

void MendDesign(SHIP_DESIGN& design, u32 race, ShipType shipType) {
  for (int slot = 0; slot < weaponSlots; ++slot) {
    WeaponTech& weapon = design.weaponTechs[slot];
    if (ToNumber(weapon) > technologyCounts[ResearchField::Weapons]) weapon = WeaponTech::None;
    if (design.mounts[slot] > allMounts.back()) design.mounts[slot] = Mount::Regular;
    design.emplacements[slot] = std::min<u8>(design.emplacements[slot], 19);
    design.ammo[slot] = std::min<u32>(design.ammo[slot], 18);
  }
  for (const CoreSlot slot : allCoreSlots) {
    if (design.core[slot] > technologyCounts[GetCoreField(slot)]) design.core[slot] = 0;
  }
  for (Special& special : design.specials) {
    if (ToNumber(special) >= listAllMisc.size()) special = Special::None;
  }
  if (design.imageIndex > 3) design.imageIndex = 0;
  design.name[sizeof design.name - 1] = 0;
  design.raceId = race;
  design.shipType = shipType;
}

void MendDesigns() {
  struct Table {
    RecordTable<SHIP_DESIGN>& designs;
    ShipType shipType;
  };
  const Table tables[] = {{colonyDesigns, ShipType::Planet},      {stationDesigns, ShipType::Station},
                          {shipyardsDesigns, ShipType::Shipyard}, {stargateDesigns, ShipType::Stargate},
                          {missileDesigns, ShipType::Missile},    {fighterDesigns, ShipType::Squadron}};
  for (const Table& table : tables) {
    for (u32 race = 0; race < u32(raceSlots); ++race) MendDesign(table.designs[race], race, table.shipType);
  }
  for (int race = 0; race < raceSlots; ++race) {
    for (const std::size_t index : DesignsOf(race)) MendDesign(shipDesigns[index], u32(race), GetDesignClass(index));
  }
}

}  // namespace

void MendLoadedGame() {
  if (!FindTaskForce(gameState.focusTaskForce)) gameState.focusTaskForce = 0;
  for (u32 id = 1; id <= gameState.objectCount; ++id) MendObject(objectTable[id - 1]);
  for (CRace* race : pAsh->races) {
    if (race) MendRace(*race);
  }
  MendTechnologies();
  MendDesigns();
}
