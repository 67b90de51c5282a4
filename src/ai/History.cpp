// What a race makes of the history of the last turns, and of what others do near its colonies.
#include <array>
#include <cmath>
#include <limits>
#include <set>

#include "app/CAsh.h"
#include "fleet/objects/Visibility.h"
#include "fleet/ships/Strength.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/ObjectsNearCell.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/forces/RaceObjects.h"

namespace {

// The last completed turn; null before there is one.
const TurnHistoryRecord* FindPreviousRecord(int race) {
  if (!IsRaceSlot(race) || turnHistory[race].size() < 2) return nullptr;
  return &turnHistory[race][turnHistory[race].size() - 2];
}

std::set<u32> GetColonySystems(const CRace& race) {
  std::set<u32> systems;
  for (const u32 id : ColoniesOf(race)) {
    if (const PLANET_DEF* planet = FindPlanet(id)) systems.insert(planet->starId);
  }
  return systems;
}

using CellRows = std::array<u64, cellRows>;  // a bit for each column

// Up to two sub-sectors away: farther than GetShipsNearPlanet looks without a radius.
CellRows FindCellsNearColoniesOf(const CRace& race) {
  CellRows rows = {};
  for (const u32 system : GetColonySystems(race)) {
    const GalaxyCell cell = CellOfStar(system);
    const i32 row = i32(CellRow(cell));
    for (i32 y = std::max(0, row - 2); y <= std::min(cellRows - 1, row + 2); ++y)
      rows[y] |= u64{0b11111} << CellColumn(cell) >> 2;
  }
  return rows;
}

}  // namespace

u32 CRace::GetCouncilVotes() const {
  const TurnHistoryRecord* record = FindPreviousRecord(raceId);
  return record ? record->technologyScore + record->fleetStrength + record->planetValue : 0;
}

bool CRace::HasHistoryFlagA(int race) const {
  const TurnHistoryRecord* record = FindPreviousRecord(race);
  return record && record->shipsAttacked[raceId] != 0;
}

bool CRace::HasHistoryFlagB(int race) const {
  const TurnHistoryRecord* record = FindPreviousRecord(race);
  return record && record->coloniesAttacked[raceId] != 0;
}

bool CRace::HasHistoryGrowth(int race) const {
  const TurnHistoryRecord* record = FindPreviousRecord(race);
  if (!record) return false;
  const std::size_t count = turnHistory[race].size();
  const TurnHistoryRecord& earlier = turnHistory[race][count > 10 ? count - 11 : 0];
  return record->systemsOwned > earlier.systemsOwned + 2;
}

bool CRace::FindShipsNearColonies(int race, std::vector<u32>* ships) const {
  if (ships) ships->clear();
  for (const u32 system : GetColonySystems(*this)) {
    const GalaxyCell cell = CellOfStar(system);
    for (const u32 id : PeekObjectsNearCell(int(cell.sector), int(cell.subSector), 1.5f)) {
      const OBJ_DEF* object = FindLiveObject(id);
      if (!object || int(object->owner) != race || !IsSeenBy(*object, raceId)) continue;
      if (!ships) return true;
      ships->push_back(id);
    }
  }
  return ships && !ships->empty();
}

f32 CRace::GetSeenStrength(int race) const {
  f32 sum = 0;
  for (const u32 id : FindObjectsOf(race)) {
    const OBJ_DEF& object = *FindObject(id);
    const bool known = IsSeenBy(object, raceId) && GetPresenceAt(raceId, int(object.sector), int(object.subSector));
    if (known) sum += quorvex_helpers::GetObjectStrength(id);
  }
  return sum;
}

bool CRace::HasCrowdedColony(int race) const {
  // Most colonies lie elsewhere and need no search.
  const CellRows nearTheirs = FindCellsNearColoniesOf(*raceRegistry[race]);
  int count = 0;
  std::vector<u32> near;
  for (const u32 colonyId : ColoniesOf(*this)) {
    const PLANET_DEF* colony = FindPlanet(colonyId);
    const GalaxyCell cell = CellOfStar(colony ? colony->starId : 0);
    if (!(nearTheirs[CellRow(cell)] >> CellColumn(cell) & 1)) continue;
    GetShipsNearPlanet(near, colonyId, 0);
    for (const u32 id : near) {
      const OBJ_DEF* object = FindObject(id);
      const PLANET_DEF* planet = object->shipType == ShipType::Planet ? FindPlanet(object->planetId) : nullptr;
      if (planet && planet->owner == race && ++count >= 2) return true;
    }
  }
  return false;
}

f32 CRace::GetNearestColonySystemDistance(u32 starId) const {
  f32 nearest = std::numeric_limits<f32>::max();
  const GalaxyPoint from = CellCentre(CellOfStar(starId));
  for (const u32 system : GetColonySystems(*this)) {
    if (system == starId) continue;
    const GalaxyPoint to = CellCentre(CellOfStar(system));
    nearest = std::min(nearest, f32(std::hypot(to.x - from.x, to.y - from.y)));
  }
  return nearest;
}

f32 CRace::GetTotalColonySystemSpacing() const {
  f32 sum = 0;
  for (const u32 system : GetColonySystems(*this)) sum += GetNearestColonySystemDistance(system);
  return sum;
}
