// Everything that a colony builds in a turn, and the troops it trains. Projects are paid when their first work is done.
#include "race/building/Construction.h"

#include <algorithm>

#include "data/ObjectFields.h"
#include "data/designs/DesignTables.h"
#include "fleet/combat/PlanetDefences.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/building/BuildingPrices.h"
#include "race/building/ColonyBuilding.h"
#include "race/colonies/PlanetThreats.h"
#include "race/news/TurnMessages.h"

using namespace quorvex_helpers;

namespace {

constexpr f32 paid = 0.01f;  // progress of a project whose price has been taken

template <class... Texts>
void TellPlayer(const CRace& race, u32 planetId, TurnMessageId messageId, const Texts&... texts) {
  if (race.IsPlayer())
    AddTurnMessage(MessageCategory::Colony, MakePlanetLink(Screen::Planet, planetId), messageId, texts...);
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
    race.AdjustTreasury(-i64{GetRepairPrice(planetId, kind, false, false)});
    integrity = whole;
  } else if (state == BuildState::Repairing) {
    race.AdjustTreasury(-i64{GetRepairPrice(planetId, kind, true, true)});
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
      planet.shipQueueRush[queue] = 0;  // the next ship isn't rushed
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

// A turn of work on the next level. The first of it takes the price; whoever rushes pays the rest for whole work at
// once.
void Work(ColonyBuilding& building, f32 workRatio, f32 whole, bool mayRush = true) {
  if (building.progress == 0) {
    const i32 price = building.GetPrice();
    building.owner.AdjustTreasury(-i64{price});
    if (building.kind == Building::Starbase) building.planet.starbasePrice = u32(price);
    building.progress = paid;
  }
  if (building.IsRushed() && mayRush) {
    building.owner.AdjustTreasury(-i64{building.GetRushPrice()});
    building.progress = whole;
  } else {
    building.progress += workRatio;
  }
}

bool IsStillOurs(const CRace& race, u32 planetId) {
  return FindPlanet(planetId)->owner == race.raceId;
}

// False when a script that hears of it has taken the colony away.
bool Finish(ColonyBuilding& building, int level) {
  building.state = BuildState::Idle;
  building.progress = 0;
  building.owner.FireBuildingUpgrade(building.planetId, building.kind, level);
  return IsStillOurs(building.owner, building.planetId);
}

void BuildOrbital(CRace& race, u32 planetId, Orbital kind, f32 workRatio) {
  ColonyBuilding building(planetId, BuildingOf(kind));
  PLANET_DEF& planet = building.planet;
  const int level = planet.orbitalLevel[kind];
  const BuildingLevelRecord* next = FindBuildingLevel(building.kind, level + 1);
  if (!next) building.state = BuildState::Idle;
  if (!building.IsBusy()) return;
  if (FindThreatsToPlanet(planetId)) {
    TellPlayer(race, planetId, TurnMessageId::BlockadePreventsWork, GetPlanetName(planetId), ReadText(next->name));
    return;
  }
  const f32 work = f32(next->turns);
  Work(building, workRatio, work + 1);
  if (kind == Orbital::Stargate ? building.progress <= work : building.progress < work) return;
  planet.orbitalLevel[kind] = u8(level + 1);
  planet.orbitalCompleted[kind] = 1;
  if (!Finish(building, level + 1)) return;
  TellPlayer(race, planetId, TurnMessageId::OrbitalBuilt, LevelName(building.kind, level + 1), GetPlanetName(planetId));
}

void BuildDefence(CRace& race, u32 planetId, Defence kind, f32 workRatio) {
  ColonyBuilding building(planetId, BuildingOf(kind));
  const int level = building.planet.defenceLevel[kind];
  const BuildingLevelRecord* next = FindBuildingLevel(building.kind, level + 1);
  if (!next) building.state = BuildState::Idle;
  if (!building.IsBusy()) return;
  // A blockade delays the last stroke, for money too.
  const bool blockaded = FindThreatsToPlanet(planetId) != 0;
  const f32 work = f32(next->turns);
  Work(building, workRatio, work + 1, !blockaded);
  if (blockaded && (building.IsRushed() || building.progress > work)) {
    building.progress = std::min(building.progress, work);
    TellPlayer(race, planetId, TurnMessageId::BlockadeDelaysWork, GetPlanetName(planetId), ReadText(next->name));
  }
  if (building.progress <= work) return;
  building.planet.defenceLevel[kind] = u8(level + 1);
  if (!Finish(building, level + 1)) return;
  if (IsArmed(kind)) RefitPlanetDefences(planetId, race.raceId, kind);
  TellPlayer(race, planetId, TurnMessageId::DefenceBuilt, LevelName(building.kind, level + 1), GetPlanetName(planetId));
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
  // Scripts hear of each finished building, and any of them may cost the race its colony.
  const auto work = [&](auto step) {
    if (IsStillOurs(race, planetId)) step();
  };
  for (const Facility kind : allFacilities) work([&] { race.BuildFacility(planetId, kind, workRatio); });
  work([&] { BuildShips(race, planetId, shipRatio); });
  for (const Orbital kind : allOrbitals) work([&] { BuildOrbital(race, planetId, kind, workRatio); });
  for (const Defence kind : {Defence::Barracks, Defence::Beams, Defence::Missiles})
    work([&] { BuildDefence(race, planetId, kind, workRatio); });
  work([&] { TrainTroops(race, planetId); });
}

void CRace::FireBuildingUpgrade(u32 planetId, Building building, int level) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  FireRaceEvent("OnBuildingUpgrade", {{"planetId", ToString(planetId)},
                                      {"owner", quorvex_helpers::RaceIdToScriptValue(planet->owner)},
                                      {"building", ToString(ToNumber(building))},
                                      {"level", ToString(level)}});
}

void CRace::BuildFacility(u32 planetId, Facility kind, f32 workRatio) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (IsBuildingDamaged(planetId, kind)) return RepairFacility(*this, planetId, kind, workRatio);

  ColonyBuilding building(planetId, BuildingOf(kind));
  const int level = int(planet.facilityLevel[kind]);
  const BuildingLevelRecord* next = FindBuildingLevel(building.kind, level + 1);
  if (!next || IsUnderRepair(building.state)) building.state = BuildState::Idle;
  if (!building.IsBusy()) return;
  Work(building, workRatio, f32(next->turns));
  const bool accident = building.IsRushed() && CheckConstructionAccident(planetId, kind);
  if (building.progress < f32(next->turns)) return;

  if (kind == Facility::Settlement && level == outpostLevel && planet.population == 0) planet.population = 50;
  planet.facilityLevel[kind] = u32(level) + 1;
  planet.facilityIntegrity[kind] = f32(accident ? next->structure * 50 / 100 : next->structure);
  if (!Finish(building, level + 1) || accident) return;
  TellPlayer(*this, planetId, TurnMessageId::FacilityBuilt, ReadText(next->name), GetPlanetName(planetId));
  if (kind == Facility::Settlement) FireColonyBuilt(planetId, raceId);
}
