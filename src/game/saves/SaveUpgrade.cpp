// What older versions left behind in their saves and is put right when one is loaded.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "fleet/combat/Fighters.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/DesignUpdate.h"
#include "fleet/designs/Designs.h"
#include "fleet/invasion/Footholds.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/planets/ColonyTransfer.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/NewTaskForce.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "game/saves/SaveGame.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/building/ColonyBuilding.h"
#include "race/diplomacy/Agreements.h"
#include "race/diplomacy/Relations.h"
#include "race/research/TechFigures.h"

using namespace quorvex_helpers;

namespace {

void LogRepair(const std::string& line) {
  WriteLog(logs::critical, line, true);
}

template <typename Step>
void ForEachPlanet(Step step) {
  for (u32 id = 1; id <= pAsh->planetCount; ++id) step(planetTable[id - 1], id);
}

template <typename Step>
void ForEachLiveObject(Step step) {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (OBJ_DEF* object = FindLiveObject(id)) step(*object, id);
  }
}

f32 OutpostStructure() {
  return f32(governmentBuildings[outpostLevel].structure);
}

// --- Planets

void RaiseSettlements() {
  ForEachPlanet([](PLANET_DEF& planet, u32) {
    if (planet.owner < 0) return;
    u32& level = planet.facilityLevel[Facility::Settlement];
    level = std::min<u32>(level + 1, capitalLevel);
    if (level == outpostLevel) planet.facilityIntegrity[Facility::Settlement] = OutpostStructure();
  });
}

void RememberClimates() {
  ForEachPlanet([](PLANET_DEF& planet, u32) { planet.generatedClimate = planet.climate; });
}

void DropEmptySites() {
  ForEachPlanet([](PLANET_DEF& planet, u32 id) {
    if (planet.specialId == Find::None && !IsSpecialPlanetType(id)) planet.specialCategory = Site::None;
  });
}

void DismissGovernors() {
  ForEachPlanet([](PLANET_DEF& planet, u32) { planet.automation = ColonyPlan::None; });
}

void RepairOutposts() {
  ForEachPlanet([](PLANET_DEF& planet, u32) {
    if (planet.facilityLevel[Facility::Settlement] != outpostLevel) return;
    planet.facilityBuildState = {};
    planet.facilityIntegrity[Facility::Settlement] = OutpostStructure();
  });
}

void StrengthenHighestFacilities() {
  ForEachPlanet([](PLANET_DEF& planet, u32) {
    for (const Facility kind : allFacilities) {
      if (kind != Facility::Settlement && planet.facilityLevel[kind] == highestFacilityLevel)
        planet.facilityIntegrity[kind] *= 2;
    }
  });
}

// Soldiers whose alliance with the owner had ended stayed there, and would now fight for the colony.
void RecallFormerGuests() {
  ForEachPlanet([](const PLANET_DEF& planet, u32 id) {
    if (planet.owner >= 0) ReviewTroopsOn(id, planet.owner);
  });
}

// --- Designs and objects

// A race of one's own without the usual engines had lost those of all its designs, and no screen puts one in.
void RenewDesignsWithoutEngine() {
  ForEachRace([](const CRace& race) {
    for (const std::size_t index : DesignsOf(race.raceId)) {
      SHIP_DESIGN& design = shipDesigns[index];
      if (design.core[CoreSlot::Engine]) continue;
      design = shipDesignDefaults[index];
      ModernizeDesign(race.raceId, design, race.IsPlayer());
      PriceDesign(design, race.raceId, GetDesignClass(index));
    }
  });
}

void RecomputeScanners() {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    OBJ_DEF& ship = objectTable[id - 1];
    ship.scanRange = pAsh->GetShipSensorRange(id, int(ship.owner));
    ship.initiative = u32(GetTechMiscStat(TechnologyIn(ship.coreComponent, CoreSlot::Engine), int(ship.owner),
                                          TechStat::Initiative, ship.shipType, int(ship.coreLevel[CoreSlot::Engine])));
  }
}

void MarkColonizers() {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    OBJ_DEF& ship = objectTable[id - 1];
    if (std::ranges::count(ship.specialKind, Special::ColonyPods) > 0) ship.role = ShipRole::Colonizer;
  }
}

void LowerInitiatives() {
  ForEachLiveObject([](OBJ_DEF& ship, u32) {
    if (ship.initiative == lastPhase) ship.initiative = lastPhase - 1;
  });
  for (RecordTable<SHIP_DESIGN>* designs : {&colonyDesigns, &stationDesigns, &missileDesigns}) {
    for (u32 race = 0; race < u32(raceSlots); ++race) (*designs)[race].initiative = lastPhase - 1;
  }
}

void DisarmTransports() {
  ForEachLiveObject([](OBJ_DEF& ship, u32) {
    const bool computer = ship.owner < u32(raceSlots) && ship.owner != pAsh->playerRaceId;
    if (computer && ship.shipType == ShipType::Transport && ship.designSlot <= DesignBranch::Exploration)
      std::fill_n(ship.weaponComponent, weaponSlots, WeaponTech::None);
  });
}

void LandFighters() {
  ForEachLiveObject([](const OBJ_DEF& object, u32 id) {
    if (object.shipType != ShipType::Squadron) return;
    LandSquadron(id);
    if (FindLiveObject(id)) pAsh->DestroyShip(id, 0, true);  // it has no carrier
  });
}

// A ship that changed hands took its refit along, but not the place where it was to be done.
void EndLostRefits() {
  ForEachLiveObject([](const OBJ_DEF&, u32 id) {
    ObjDef_Extension& extension = GetObjectExtension(id);
    if (!extension.GetRefitAtOrbital()) extension.CancelRefit();
  });
}

// One with Colony Pods had set out for its own dock, where it stands, and was never refitted again.
void StopStarbases() {
  ForEachLiveObject([](OBJ_DEF& object, u32) {
    if (object.shipType == ShipType::Station && object.order == ShipAction::Move) object.order = ShipAction::Idle;
  });
}

// --- Task forces

bool Lists(u32 taskForceId, u32 shipId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  return taskForce && std::ranges::count(ShipsOf(*taskForce), shipId) > 0;
}

u32 CountListings(u32 shipId) {
  u32 count = 0;
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) count += Lists(id, shipId);
  return count;
}

// Where an object belongs that no task force knows: its planet, its carrier's, its race's capital.
u32 GetHomeOf(const OBJ_DEF& object) {
  if (object.planetId) return object.planetId;
  const OBJ_DEF* carrier = FindObject(object.parentId);
  const TASKFORCE_DEF* taskForce = carrier ? FindTaskForce(carrier->taskForceId) : nullptr;
  if (taskForce) return taskForce->orbitPlanet;
  const CRace* owner = FindRace(int(object.owner));
  return owner ? owner->GetCapitalPlanet() : 0;
}

bool IsOrphan(const OBJ_DEF& squadron, u32 id) {
  const OBJ_DEF* carrier = FindObject(squadron.parentId);
  if (!carrier) return false;
  if (!IsEqualGuid(carrier->guid, squadron.parentGuid)) return true;
  for (int slot = 0; slot < 8; ++slot) {
    if (carrier->squadronIds[slot] == id && IsEqualGuid(carrier->squadronGuids[slot], squadron.guid)) return false;
  }
  return true;
}

void CheckSquadron(u32 id) {
  const OBJ_DEF& squadron = *FindObject(id);
  if (squadron.shipType != ShipType::Squadron) return;
  if (IsOrphan(squadron, id)) {
    LogRepair("Load Game: Found a fighterShip orphan, removing it");
    pAsh->DestroyShip(id, 0, true);
  } else if (squadron.fighters == 0 || squadron.fighters > 5) {
    LogRepair(FormatString("Load Game: Found a fighter squadron with %1% number of fighters, correcting it",
                           ToString(squadron.fighters)));
    pAsh->DestroyShip(id, 0, true);
  }
}

// Its own task force keeps it, or the first of the others when that one doesn't know it.
void KeepOneListing(OBJ_DEF& object, u32 id) {
  LogRepair("Load Game: ShipId is found in multiple Taskforces, keeping it in one");
  u32 kept = object.taskForceId;
  for (u32 other = 1; !Lists(kept, id); ++other) kept = other;
  for (u32 other = 1; other <= gameState.taskForceCount; ++other) {
    if (other == kept || !Lists(other, id)) continue;
    object.taskForceId = other;
    RemoveShipFromTaskForce(id);
  }
  object.taskForceId = kept;
}

void CheckListing(OBJ_DEF& object, u32 id) {
  const u32 listings = CountListings(id);
  if (listings > 1) KeepOneListing(object, id);
  if (listings > 0) return;
  LogRepair("Load Game: ShipId does not exist in any Taskforce, adding to a new one");
  object.taskForceId = CreateTaskforce(id, GetHomeOf(object));
}

// From the last id down: deleting one gives its id to the last.
void RemoveEmptyTaskForces() {
  for (u32 id = gameState.taskForceCount; id > 0; --id) {
    if (taskForceTable[id - 1].shipCount != 0) continue;
    LogRepair("Load Game: Found Taskforce with 0 ships - removing it from list");
    DeleteTaskforce(id);
  }
}

// The list of the task force counts.
void LinkShipsToTaskForces() {
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    for (const u32 shipId : ShipsOf(taskForceTable[id - 1])) {
      OBJ_DEF* ship = FindObject(shipId);
      if (!ship || ship->taskForceId == id) continue;
      LogRepair("Load Game: Correcting mismatch found between taskforceList and shipsList link");
      ship->taskForceId = id;
    }
  }
}

void CheckFleets() {
  if (RepairPlayerRelations(GetPlayer())) {
    LogRepair("Load Game: Corrected relations out of sync between player and AI races!");
  }
  ForEachLiveObject([](OBJ_DEF& object, u32 id) {
    CheckListing(object, id);
    const u32 capacity = GetFighterCapacity(id);
    if (capacity > 0 && object.fighters > capacity) {
      object.fighters = capacity;
      LogRepair("Load Game: Found a carrier with too many fighters, correcting it");
    }
    CheckSquadron(id);
    if (const u32 listings = CountListings(id); FindLiveObject(id) && listings != 1) {
      LogRepair(FormatString("Load Game: ShipId exists %1% times in taskforceList", ToString(listings)));
    }
  });
  RemoveEmptyTaskForces();
  LinkShipsToTaskForces();
}

void CheckLostObjects() {
  ForEachLiveObject([](OBJ_DEF& object, u32 id) {
    const u32 listings = CountListings(id);
    if (listings > 1) KeepOneListing(object, id);
    if (listings > 0) return;
    if (FindPlanet(object.planetId)) {
      LogRepair("Load Game: planet ShipId does not exist in any Taskforce, adding to new taskforce");
      object.taskForceId = CreateTaskforce(id, object.planetId);
      return;
    }
    LogRepair(FormatString("Load Game: ShipId does not exist in any Taskforce, removing %1%", ToString(id)));
    const bool hasHome = FindObject(object.parentId) || (object.owner < u32(raceSlots) && pAsh->races[object.owner]);
    if (!hasHome) return;
    object.taskForceId = CreateTaskforce(id, GetHomeOf(object));
    pAsh->DestroyShip(id, 0, true);
  });
  RemoveEmptyTaskForces();
}

// --- Races

void CalmLezgoons() {
  if (!pAsh->IsClassicScenario() || !pAsh->races[lezgoonRace]) return;
  raceDefinitions[lezgoonRace].morale = 50;
  pAsh->races[lezgoonRace]->UpdateAllColonyMorale();
}

void ListForgottenRaces() {
  for (u32 race = 0; race < u32(raceSlots); ++race) {
    u32* end = pAsh->raceIdList + pAsh->raceCount;
    if (!pAsh->races[race] || pAsh->races[race]->DefeatCheck() || std::find(pAsh->raceIdList, end, race) != end)
      continue;
    pAsh->raceIdList[pAsh->raceCount++] = race;
    LogRepair(FormatString("Re-Added %1% to numRaces.", GetRaceName(int(race))));
  }
}

// Several could be begun at once, and then each was finished.
void KeepOneCapital() {
  ForEachRace([](const CRace& race) {
    const u32 capital = race.GetCapitalPlanet();
    bool found = race.HasCapital();
    for (const u32 id : ColoniesOf(race)) {
      PLANET_DEF& planet = *FindPlanet(id);
      if (id != capital) EndCapital(planet);
      if (!IsBecomingCapital(planet)) continue;
      if (found) ColonyBuilding(id, Building::Settlement).Cancel();
      found = true;
    }
  });
}

// What had been agreed outlived the relation or the treaty that it rests on, or had no end.
void SettleAgreements() {
  ForEachPair([](CRace& race, const CRace& other) {
    const int id = other.raceId;
    if (id == race.raceId) return;
    if (AreHostile(race.raceId, id)) ClearPeaceTreaties(race, id);
    EndEmbargoUnlessHostile(race, id);
    if (!race.HasAgreement(id, Agreement::TradeRoutes)) race.ClearAgreement(id, Agreement::FreeTrade);
    if (AreAllied(race.raceId, id) && !race.HasAgreement(id, Agreement::Alliance)) BeginAlliance(race, id);
    constexpr Agreement removal = Agreement::RemoveShips;
    const AgreementBlock& block = race.agreements[id];
    if (block.value[removal] && !block.turnsLeft[removal]) {
      race.ApplyProposal(DiplomaticOption::RemoveShips, id, block.value[removal], block.terms[removal],
                         block.detail[removal], block.detail2[removal], block.detail3[removal]);
    }
  });
}

// Promises to join an embargo had outlived it.
void DropIdlePromises() {
  ForEachPair([](CRace& race, const CRace& partner) {
    const int embargoed = race.GetEmbargoTarget(partner.raceId);
    const bool isThird = embargoed >= 0 && embargoed != race.raceId && embargoed != partner.raceId;
    if (isThird && !race.IsEmbargoedBy(embargoed, true) && !partner.IsEmbargoedBy(embargoed, true))
      race.ClearAgreement(partner.raceId, Agreement::Embargo);
  });
}

void RefreshAllVisibility() {
  ForEachLiveObject([](const OBJ_DEF& object, u32 id) {
    GetObjectExtension(id).OnPositionChanged(object.positionX, object.positionY);
  });
}

struct Upgrade {
  GameVersion fixedIn;
  void (*apply)();
};
constexpr Upgrade upgrades[] = {
    {{1, 0, 0, 84}, DropEmptySites},
    {{1, 0, 0, 84}, RecomputeScanners},
    {{1, 0, 1, 112}, RefreshAllVisibility},  // older files don't know who is near whom
    {{1, 0, 0, 92}, MarkColonizers},
    {{0, 0, 2, 35}, RaiseSettlements},
    {{0, 0, 4, 52}, RememberClimates},
    {{0, 0, 4, 67}, LowerInitiatives},
    {{1, 0, 0, 92}, CheckFleets},
    {{1, 0, 0, 88}, CalmLezgoons},
    {{1, 0, 0, 94}, ListForgottenRaces},
    {{1, 0, 1, 113}, DisarmTransports},
    {{1, 0, 1, 113}, DismissGovernors},
    {{1, 0, 2, 119}, RepairOutposts},
    {{1, 0, 2, 120}, StrengthenHighestFacilities},
    {{1, 0, 2, 124}, CheckLostObjects},
    {{1, 0, 2, 135}, SettleAgreements},
    {{1, 0, 2, 135}, DropIdlePromises},
    {{1, 0, 2, 135}, RenewDesignsWithoutEngine},
    {{1, 0, 2, 134}, RecallFormerGuests},
    {{1, 0, 2, 134}, LandFighters},
    {{1, 0, 2, 134}, EndLostRefits},
    {{1, 0, 2, 134}, KeepOneCapital},
    {{1, 0, 2, 136}, StopStarbases},
};

}  // namespace

void UpgradeLoadedGame(const GameVersion& version) {
  for (const Upgrade& upgrade : upgrades) {
    if (version < upgrade.fixedIn) upgrade.apply();
  }
  if (gameState.startVersion < GameVersion{1, 0, 1, 113}) gameState.commandPointsEnabled = false;
}
