// Everything that a colony builds in a turn, and the troops it trains. Projects are paid when their first work is done.
#include <algorithm>

#include "race/building/Construction.h"

#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "fleet/combat/PlanetDefences.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/PlanetQueries.h"
#include "game/RaceEvent.h"
#include "game/turn/TurnMessages.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/building/BuildingPrices.h"
#include "race/computer/ShipBuilding.h"

using namespace quorvex_helpers;

namespace {

constexpr f32 paid = 0.01f;  // progress of a project whose price has been taken

template <class... Texts>
void TellPlayer(const CRace& race, u32 planetId, TurnMessageId messageId, const Texts&... texts) {
  if (race.IsPlayer()) AddTurnMessage("Colony", MakePlanetLink(Screen::Planet, planetId), messageId, texts...);
}

std::string LevelName(Building building, int level) {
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
void RepairFacility(CRace& race, u32 planetId, Facility kind, f32 workRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const BuildingLevelRecord& current = *FindBuildingLevel(BuildingOf(kind), int(planet.facilityLevel[kind]));
  const f32 whole = f32(current.structure);
  f32& integrity = planet.facilityIntegrity[kind];
  BuildState& state = planet.facilityBuildState[kind];
  if (state == BuildState::RushedRepair) {
    race.AdjustTreasury(-i64{UpdatePlanetConstruction(planetId, kind, false, false)});
    integrity = whole;
  } else if (state == BuildState::Repairing) {
    race.AdjustTreasury(-i64{UpdatePlanetConstruction(planetId, kind, true, true)});
    const f32 work = f32(std::max(current.turns, 1));
    integrity = work <= workRatio ? whole : std::min(whole, integrity + workRatio * whole / work);
  }
  if (integrity < whole) return;
  state = BuildState::Idle;
  TellPlayer(race, planetId, TurnMessageId::RepairsCompleted, ReadText(current.name), GetPlanetName(planetId));
}

void BuildShips(CRace& race, u32 planetId, i32 shipRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  for (const ShipType queue : allShipClasses) {
    if (planet.shipQueueActive[queue] == 0) continue;
    f32& progress = planet.shipQueueProgress[queue];
    if (planet.shipQueueRush[queue]) {
      race.AdjustTreasury(-(i64{GetQueuedShipValue(planetId, queue)} + GetQueuedShipPaid(planetId, queue)));
      progress = 0;
    } else {
      const SHIP_DESIGN& design = GetRaceDesign(race.raceId, queue, GetQueuedBranch(planet, queue));
      const f32 industry = f32(design.industry);
      progress += f32(shipRatio);
      if (progress < industry) continue;
      race.AdjustTreasury(-i64{design.cost});
      progress -= industry;
    }
    --planet.shipQueueActive[queue];
    ++planet.shipQueueCount[queue];
  }
}

void BuildOrbital(CRace& race, u32 planetId, Orbital kind, f32 workRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const Building building = BuildingOf(kind);
  BuildState& state = planet.orbitalBuildState[kind];
  f32& progress = planet.orbitalBuildProgress[kind];
  const int level = planet.orbitalLevel[kind];
  const BuildingLevelRecord* next = FindBuildingLevel(building, level + 1);
  if (!next) state = BuildState::Idle;
  if (state == BuildState::Idle) return;
  if (FindThreatsToPlanet(planetId)) {
    TellPlayer(race, planetId, TurnMessageId::BlockadePreventsWork, GetPlanetName(planetId), ReadText(next->name));
    return;
  }
  if (progress == 0) {
    race.AdjustTreasury(-i64{GetOrbitalCost(level + 1, kind, race.raceId)});
    progress = paid;
  }
  const f32 work = f32(next->turns);
  if (state == BuildState::Rushed) {
    race.AdjustTreasury(i64{GetOrbitalProgress(planetId, kind)} - GetOrbitalNextLevelFigure(planetId, kind));
    progress = work + 1;
  } else {
    progress += workRatio;
  }
  const bool finished = kind == Orbital::Stargate ? progress > work : progress >= work;
  if (!finished) return;
  planet.orbitalLevel[kind] = u8(level + 1);
  planet.orbitalCompleted[kind] = 1;
  state = BuildState::Idle;
  progress = 0;
  race.FireBuildingUpgrade(planetId, building, level + 1);
  TellPlayer(race, planetId, TurnMessageId::DefenceBuilt, LevelName(building, level + 1), GetPlanetName(planetId));
}

void BuildDefence(CRace& race, u32 planetId, Defence kind, f32 workRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  const Building building = BuildingOf(kind);
  BuildState& state = planet.defenceBuildState[kind];
  f32& progress = planet.defenceBuildProgress[kind];
  const int level = planet.defenceLevel[kind];
  const BuildingLevelRecord* next = FindBuildingLevel(building, level + 1);
  if (!next) state = BuildState::Idle;
  if (state == BuildState::Idle) return;
  if (progress == 0) {
    race.AdjustTreasury(-i64{GetDefenceCost(level + 1, kind, race.raceId)});
    progress = paid;
  }
  // A blockade delays the last stroke, for money too.
  const bool blockaded = FindThreatsToPlanet(planetId) != 0;
  const f32 work = f32(next->turns);
  if (state == BuildState::Rushed && !blockaded) {
    race.AdjustTreasury(i64{GetDefenceProgress(planetId, kind)} - GetDefenceNextLevelFigure(planetId, kind));
    progress = work + 1;
  } else {
    progress += workRatio;
  }
  if (blockaded && progress > work) {
    progress = work;
    TellPlayer(race, planetId, TurnMessageId::BlockadeDelaysWork, GetPlanetName(planetId), ReadText(next->name));
  }
  if (progress <= work) return;
  planet.defenceLevel[kind] = u8(level + 1);
  state = BuildState::Idle;
  progress = 0;
  race.FireBuildingUpgrade(planetId, building, level + 1);
  if (kind != Defence::Barracks) RefitPlanetDefences(planetId, race.raceId, kind);
  TellPlayer(race, planetId, TurnMessageId::OrbitalBuilt, LevelName(building, level + 1), GetPlanetName(planetId));
  if (kind == Defence::Barracks)
    TellPlayer(race, planetId, TurnMessageId::SoldierTrainingBegun, GetPlanetName(planetId));
}

void TrainTroops(CRace& race, u32 planetId) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (planet.defenceLevel[Defence::Barracks] == 0) return;
  const bool warriors = race.Has(Ability::Warrior);
  const u32 recruits = u32(1000 + 5 * RandomInt(0, 100)) * (warriors ? 2 : 1);
  u64 limit = 5000;
  if (planet.facilityLevel[Facility::Settlement] != outpostLevel)
    limit = std::min<u64>(u64{planet.population} * 100, warriors ? 1000000 : 500000);
  if (planet.troops[race.raceId] < limit) planet.troops[race.raceId] += recruits;
}

}  // namespace

void BuildColony(CRace& race, u32 planetId, f32 workRatio, i32 shipRatio) {
  for (const Facility kind : allFacilities) race.BuildFacility(planetId, kind, workRatio);
  BuildShips(race, planetId, shipRatio);
  for (const Orbital kind : allOrbitals) BuildOrbital(race, planetId, kind, workRatio);
  for (const Defence kind : {Defence::Barracks, Defence::Beams, Defence::Missiles})
    BuildDefence(race, planetId, kind, workRatio);
  TrainTroops(race, planetId);
}

void CRace::BuildFacility(u32 planetId, Facility kind, f32 workRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (IsBuildingUnderCapacity(planetId, kind)) return RepairFacility(*this, planetId, kind, workRatio);

  BuildState& state = planet.facilityBuildState[kind];
  f32& progress = planet.facilityBuildProgress[kind];
  const int level = int(planet.facilityLevel[kind]);
  const BuildingLevelRecord* next = FindBuildingLevel(BuildingOf(kind), level + 1);
  if (!next || IsUnderRepair(state)) state = BuildState::Idle;
  if (state == BuildState::Idle) return;

  if (progress == 0) {
    AdjustTreasury(-i64{GetBuildingCost(level + 1, kind, raceId)});
    progress = paid;
  }
  bool accident = false;
  if (state == BuildState::Rushed) {
    AdjustTreasury(i64{GetBuildingProgress(planetId, kind)} - GetBuildingNextLevelFigure(planetId, kind));
    accident = CheckConstructionAccident(planetId, kind);
    progress = f32(next->turns);
  } else {
    progress += workRatio;
  }
  if (progress < f32(next->turns)) return;

  if (kind == Facility::Settlement && level == outpostLevel && planet.population == 0) planet.population = 50;
  planet.facilityLevel[kind] = u32(level) + 1;
  planet.facilityIntegrity[kind] = f32(accident ? next->structure * 50 / 100 : next->structure);
  state = BuildState::Idle;
  progress = 0;
  FireBuildingUpgrade(planetId, BuildingOf(kind), level + 1);
  if (accident) return;
  TellPlayer(*this, planetId, TurnMessageId::FacilityBuilt, ReadText(next->name), GetPlanetName(planetId));
  if (kind == Facility::Settlement) FireColonyBuilt(planetId, raceId);
}
