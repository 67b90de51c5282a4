// Everything that a colony builds in a turn, and the troops it trains. Projects are paid when their first work is done.
#include <algorithm>

#include "data/DesignTables.h"
#include "fleet/PlanetDefences.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/PlanetQueries.h"
#include "game/TurnMessages.h"
#include "race/BuildingPrices.h"
#include "race/CRace.h"
#include "race/RaceEvents.h"
#include "race/RaceNames.h"

using namespace quorvex_helpers;

namespace {

enum BuildState : u32 { idle, building, rushed, repairing, rushedRepair };

constexpr f32 paid = 0.01f;  // progress of a project whose price has been taken

template <class... Texts>
void TellPlayer(const CRace& race, u32 planetId, int messageId, const Texts&... texts) {
  if (race.IsPlayer()) AddTurnMessage("Colony", MakePlanetLink(22, planetId), messageId, texts...);
}

std::string LevelName(int building, int level) {
  const BuildingLevelRecord* record = FindBuildingLevel(building, level);
  return record ? ReadText(record->name) : std::string();
}

void FireColonyBuilt(u32 planetId, int race) {
  FireRaceEvent("OnColonyBuilt", {{"systemName", GetSystemName(FindPlanet(planetId)->starId)},
                                  {"planetName", GetPlanetName(planetId)},
                                  {"planetId", ToString(planetId)},
                                  {"race", RaceIdToScriptValue(race)}});
}

// One turn of repair, or all of it for more money. The state ends with the damage.
void RepairFacility(CRace& race, u32 planetId, int kind, f32 workRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const BuildingLevelRecord& current = *FindBuildingLevel(kind, static_cast<int>(planet.facilityLevel[kind]));
  const f32 whole = static_cast<f32>(current.structure);
  f32& integrity = planet.facilityIntegrity[kind];
  u32& state = planet.facilityBuildState[kind];
  if (state == rushedRepair) {
    race.AdjustTreasury(-i64{UpdatePlanetConstruction(planetId, kind, false, false)});
    integrity = whole;
  } else if (state == repairing) {
    race.AdjustTreasury(-i64{UpdatePlanetConstruction(planetId, kind, true, true)});
    const f32 work = static_cast<f32>(std::max(current.turns, 1));
    integrity = work <= workRatio ? whole : std::min(whole, integrity + workRatio * whole / work);
  }
  if (integrity < whole) return;
  state = idle;
  TellPlayer(race, planetId, 46, ReadText(current.name), GetPlanetName(planetId));
}

}  // namespace

void CRace::BuildColony(u32 planetId, f32 workRatio, i32 shipRatio) {
  for (int kind = 0; kind < 6; ++kind) BuildFacility(planetId, kind, workRatio);
  BuildShips(planetId, shipRatio);
  for (const int kind : {0, 2, 3}) BuildOrbital(planetId, kind, workRatio);
  for (const int kind : {2, 1, 0}) BuildDefence(planetId, kind, workRatio);
  TrainTroops(planetId);
}

void CRace::BuildFacility(u32 planetId, int kind, f32 workRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (IsBuildingUnderCapacity(planetId, kind)) return RepairFacility(*this, planetId, kind, workRatio);

  u32& state = planet.facilityBuildState[kind];
  f32& progress = planet.facilityBuildProgress[kind];
  const int level = static_cast<int>(planet.facilityLevel[kind]);
  const BuildingLevelRecord* next = FindBuildingLevel(kind, level + 1);
  if (!next || state == repairing || state == rushedRepair) state = idle;
  if (state == idle) return;

  if (progress == 0) {
    AdjustTreasury(-i64{GetBuildingCost(level + 1, kind, raceId)});
    progress = paid;
  }
  bool accident = false;
  if (state == rushed) {
    AdjustTreasury(i64{GetBuildingProgress(planetId, kind)} - GetBuildingNextLevelFigure(planetId, kind));
    accident = CheckConstructionAccident(planetId, kind);
    progress = static_cast<f32>(next->turns);
  } else {
    progress += workRatio;
  }
  if (progress < static_cast<f32>(next->turns)) return;

  if (kind == 4 && level == 1 && planet.population == 0) planet.population = 50;
  planet.facilityLevel[kind] = static_cast<u32>(level) + 1;
  planet.facilityIntegrity[kind] = static_cast<f32>(accident ? next->structure * 50 / 100 : next->structure);
  state = idle;
  progress = 0;
  FireBuildingUpgrade(planetId, kind, level + 1);
  if (accident) return;
  TellPlayer(*this, planetId, 18, ReadText(next->name), GetPlanetName(planetId));
  if (kind == 4) FireColonyBuilt(planetId, raceId);
}

void CRace::BuildShips(u32 planetId, i32 shipRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  for (int queue = 0; queue < 4; ++queue) {
    if (planet.shipQueueActive[queue] == 0) continue;
    f32& progress = planet.shipQueueProgress[queue];
    if (planet.shipQueueRush[queue]) {
      AdjustTreasury(-(i64{GetQueuedShipValue(planetId, queue)} + GetQueuedShipPaid(planetId, queue)));
      progress = 0;
    } else {
      const SHIP_DESIGN& design = shipDesigns[(raceId * 4 + queue) * 4 + planet.shipQueueDesign[queue]];
      const f32 industry = static_cast<f32>(design.industry);
      progress += static_cast<f32>(shipRatio);
      if (progress < industry) continue;
      AdjustTreasury(-i64{design.cost});
      progress -= industry;
    }
    --planet.shipQueueActive[queue];
    ++planet.shipQueueCount[queue];
  }
}

void CRace::BuildOrbital(u32 planetId, int kind, f32 workRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const int building = OrbitalBuilding(kind), entry = building - 6;
  u32& state = planet.orbitalBuildState[kind];
  f32& progress = planet.orbitalBuildProgress[kind];
  const int level = planet.orbitalLevel[entry];
  const BuildingLevelRecord* next = FindBuildingLevel(building, level + 1);
  if (!next) state = idle;
  if (state == idle) return;
  if (FindThreatsToPlanet(planetId)) {
    TellPlayer(*this, planetId, 48, GetPlanetName(planetId), ReadText(next->name));
    return;
  }
  if (progress == 0) {
    AdjustTreasury(-i64{GetOrbitalCost(level + 1, kind, raceId)});
    progress = paid;
  }
  const f32 work = static_cast<f32>(next->turns);
  if (state == rushed) {
    AdjustTreasury(i64{GetOrbitalProgress(planetId, kind)} - GetOrbitalNextLevelFigure(planetId, kind));
    progress = work + 1;
  } else {
    progress += workRatio;
  }
  const bool finished = kind == 3 ? progress > work : progress >= work;
  if (!finished) return;
  planet.orbitalLevel[entry] = static_cast<u8>(level + 1);
  planet.orbitalCompleted[entry] = 1;
  state = idle;
  progress = 0;
  FireBuildingUpgrade(planetId, building, level + 1);
  TellPlayer(*this, planetId, 20, LevelName(building, level + 1), GetPlanetName(planetId));
}

void CRace::BuildDefence(u32 planetId, int kind, f32 workRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const int building = DefenceBuilding(kind);
  u32& state = planet.defenceBuildState[kind];
  f32& progress = planet.defenceBuildProgress[kind];
  const int level = planet.defenceLevel[kind];
  const BuildingLevelRecord* next = FindBuildingLevel(building, level + 1);
  if (!next) state = idle;
  if (state == idle) return;
  if (progress == 0) {
    AdjustTreasury(-i64{GetDefenceCost(level + 1, kind, raceId)});
    progress = paid;
  }
  // A blockade delays the last stroke, for money too.
  const bool blockaded = FindThreatsToPlanet(planetId) != 0;
  const f32 work = static_cast<f32>(next->turns);
  if (state == rushed && !blockaded) {
    AdjustTreasury(i64{GetDefenceProgress(planetId, kind)} - GetDefenceNextLevelFigure(planetId, kind));
    progress = work + 1;
  } else {
    progress += workRatio;
  }
  if (blockaded && progress > work) {
    progress = work;
    TellPlayer(*this, planetId, 49, GetPlanetName(planetId), ReadText(next->name));
  }
  if (progress <= work) return;
  planet.defenceLevel[kind] = static_cast<u8>(level + 1);
  state = idle;
  progress = 0;
  FireBuildingUpgrade(planetId, building, level + 1);
  if (kind != 2) RefitPlanetDefences(planetId, raceId, kind);
  TellPlayer(*this, planetId, 21, LevelName(building, level + 1), GetPlanetName(planetId));
  if (kind == 2) TellPlayer(*this, planetId, 47, GetPlanetName(planetId));
}

void CRace::TrainTroops(u32 planetId) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (planet.defenceLevel[2] == 0) return;
  const bool warriors = Has(AbilityWarrior);
  const u32 recruits = static_cast<u32>(1000 + 5 * RandomInt(0, 100)) * (warriors ? 2 : 1);
  u64 limit = 5000;
  if (planet.facilityLevel[4] != 1) limit = std::min<u64>(u64{planet.population} * 100, warriors ? 1000000 : 500000);
  if (planet.troops[raceId] < limit) planet.troops[raceId] += recruits;
}
