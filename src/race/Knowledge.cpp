// What a race knows of the galaxy, and who is where.
#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/ObjectsNearCell.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "race/research/TechFigures.h"

namespace {

bool IsSystem(u32 systemId) {
  return systemId >= 1 && systemId <= pAsh->starCount && systemId <= 300;
}

}  // namespace

i32 CRace::GetPresenceAt(int race, int sector, int subSector) const {
  const int cell = GetCellIndex(u32(sector), u32(subSector));
  if (race >= raceSlots || cell < 0) return race < 0 ? race : 0;
  if (race >= 0) return presence[cell][race] != 0;
  i32 found = race;
  int count = 0;
  for (int other = 0; other < raceSlots; ++other) {
    if (!presence[cell][other]) continue;
    found = other;
    ++count;
  }
  return count > 1 ? -2 : found;
}

bool CRace::IsPresentHostile(int sector, int subSector) const {
  const i32 race = GetPresenceAt(-1, sector, subSector);
  return race >= 0 && relation[race] >= Relation::Hostile;
}

u32 CRace::IsSystemExplored(u32 systemId) const {
  return IsSystem(systemId) ? systems[systemId - 1].explored : 1;
}

void CRace::MarkSystemExplored(u32 systemId) {
  if (!IsSystem(systemId)) return;
  systems[systemId - 1].known = systems[systemId - 1].explored = 1;
  const u32 linked = FindStar(systemId) ? FindStar(systemId)->linkedStar : 0;
  if (IsSystem(linked)) systems[linked - 1].known = systems[linked - 1].explored = 1;
}

bool CRace::HasExploredAllSystems() const {
  return std::all_of(systems, systems + std::min<u32>(systemCount, 300),
                     [](const SystemKnowledge& system) { return system.explored != 0; });
}

bool CRace::CanSeePlanetDetails(u32 planetId) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return !planet || planet->climate == Climate::GasGiant || IsSurveyed(*planet, raceId) ||
         IsSystemExplored(planet->starId);
}

void CRace::ClearLookupMap() {
  engageSectors.clear();
}

bool CRace::IsInCommunicationRange(int cellPercent, int x, int y, bool includeMoving) const {
  i32 range = quorvex_helpers::GetTechMiscStat(Tech::InterstellarCom, raceId, TechStat::ComRangeInUnits);
  if (cellPercent < 100) {
    const double factor =
        (quorvex_helpers::GetTechMiscStat(Tech::InterstellarCom, raceId, TechStat::ComInAnomalies) + 100) *
        cellPercent / 10000.0;
    if (factor < 1) range = i32(range * factor);
  }
  const GalaxyCell cell = CellOfPoint(x, y);
  for (const u32 id : ColoniesOf(*this)) {
    const PLANET_DEF* planet = FindPlanet(id);
    if (!planet) continue;
    if (CellOfStar(planet->starId) == cell) return true;
    const OBJ_DEF* object = FindLiveObject(planet->planetObjectId);
    if (object && i32(MapDistance({x, y}, PositionOf(*object))) <= range) return true;
  }
  if (!cell.IsValid()) return false;
  return std::ranges::any_of(PeekObjectsNearCell(int(cell.sector), int(cell.subSector), 0.5f), [&](u32 id) {
    const OBJ_DEF* object = FindLiveObject(id);
    return object && int(object->owner) == raceId && (includeMoving || !IsMovingToOtherSector(*object));
  });
}

u32 CRace::FindUnsurveyedPlanet(u32 systemId) {
  const STAR_DEF* star = FindStar(systemId);
  if (!star || !IsSystem(systemId) || IsSystemExplored(systemId)) return 0;
  for (const u32 id : PlanetsOf(*star)) {
    const PLANET_DEF* planet = FindPlanet(id);
    if (planet && planet->climate != Climate::GasGiant && !IsSurveyed(*planet, raceId)) return id;
  }
  if (star->planetCount > 0) systems[systemId - 1].explored = 1;
  return 0;
}

bool CRace::HasUnclaimedUnexploredSystem() const {
  return std::any_of(systems, systems + std::min<u32>(systemCount, 300), [](const SystemKnowledge& system) {
    return !system.explored && (system.explorationOrderTurn == 0 || gameState.turn - system.explorationOrderTurn > 10);
  });
}
