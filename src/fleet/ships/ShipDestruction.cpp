// The end of an object. It is taken out of everything that may still name it; its record stays, marked free, until a
// new object takes it.
#include <algorithm>

#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/ObjectFields.h"
#include "fleet/combat/Fighters.h"
#include "fleet/invasion/Troops.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/planets/Colony.h"
#include "fleet/planets/ColonyTransfer.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Log.h"
#include "foundation/MessageLink.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/TurnMessages.h"

namespace {

class Destruction {
 public:
  Destruction(CAsh& game, u32 shipId, u32 causedBy, bool silent)
      : game_(game), id_(shipId), object_(*FindObject(shipId)), guid_(object_.guid), silent_(silent) {
    if (const OBJ_DEF* causer = FindObject(causedBy)) causingRace_ = int(causer->owner);
  }

  bool Run() {
    const ShipType shipType = object_.shipType;
    const u32 owner = object_.owner;
    ForgetAsTarget();
    LinkToPlaceOf(id_);
    OnObjectDestroyed(id_);
    InitObjectSignals().shipDestroying.Emit(id_);
    CountMissions();
    if (IsOrbital(shipType)) RemoveOrbital();
    if (shipType == ShipType::Planet) RemoveColony();
    LeaveSubSector();
    FreeRecord();
    ReleaseSquadrons(object_);
    LeaveCarrier();
    ReleaseAttackers();
    RelocateRefits(id_, int(owner));
    InitObjectSignals().shipDestroyed.Emit(id_);
    const bool wasLast = LeaveTaskForce(shipType, owner);
    FireDestroyed(shipType, int(owner));
    return wasLast;
  }

 private:
  // Race plans aim at objects, and aid agreements at the objects of planets.
  void ForgetAsTarget() {
    for (CRace* race : game_.races) {
      if (!race || !race->tactician) continue;
      race->tactician->RemoveTarget(id_);
      race->tactician->RemoveThreat(id_);
    }
    if (object_.planetId) DropAidAround(object_.planetId);
  }

  // The race's count of missions must leave this one out, while the task force still stands.
  void CountMissions() {
    TASKFORCE_DEF* taskForce = FindTaskForce(object_.taskForceId);
    CRace* race = taskForce ? FindRace(int(object_.owner)) : nullptr;
    if (!race) return;
    const TaskForceType type = taskForce->tfType;
    if ((type == TaskForceType::Colonizer && object_.role == ShipRole::Colonizer) ||
        (type == TaskForceType::Explorer && object_.role == ShipRole::Scout)) {
      taskForce->tfType = TaskForceType::Ships;
      type == TaskForceType::Colonizer ? race->CountColonyShipMissions() : race->CountScoutMissions();
      taskForce->tfType = type;
    } else if (type == TaskForceType::Patrol && taskForce->shipCount <= 1) {
      const PLANET_DEF* home = FindPlanet(taskForce->orbitPlanet);
      if (STAR_DEF* star = home ? FindStar(home->starId) : nullptr) star->pickets[object_.owner] = 0;
    }
  }

  void RemoveOrbital() {
    const TASKFORCE_DEF* taskForce = FindTaskForce(object_.taskForceId);
    const u32 planetId = taskForce ? taskForce->orbitPlanet : 0;
    PLANET_DEF* planet = FindPlanet(planetId);
    if (!planet) return;
    struct Kind {
      ShipType shipType;
      Orbital orbital;
      u32 PLANET_DEF::*object;
      const RecordTable<BuildingLevelRecord>& names;
    };
    const Kind kinds[] = {{ShipType::Station, Orbital::Starbase, &PLANET_DEF::stationObjectId, stationBuildings},
                          {ShipType::Shipyard, Orbital::Shipyards, &PLANET_DEF::shipyardObjectId, shipyardBuildings},
                          {ShipType::Stargate, Orbital::Stargate, &PLANET_DEF::stargateObjectId, stargateBuildings}};
    const Kind& kind = *std::ranges::find(kinds, object_.shipType, &Kind::shipType);
    if (!silent_ && object_.owner == game_.playerRaceId) {
      AddTurnMessage(MessageCategory::Colony, MakePlanetLink(Screen::Planet, planetId), TurnMessageId::OrbitalDestroyed,
                     ReadText(kind.names[planet->orbitalLevel[kind.orbital]].name),
                     quorvex_helpers::GetPlanetName(planetId));
    }
    planet->orbitalLevel[kind.orbital] = 0;
    planet->*kind.object = 0;
    planet->orbitalBuildState[kind.orbital] = BuildState::Idle;
    planet->orbitalBuildProgress[kind.orbital] = 0;
    if (object_.shipType != ShipType::Shipyard) return;
    std::ranges::fill(planet->shipQueueProgress, 0.0f);
    planet->shipQueueActive[ShipType::Mothership] = 0;  // they need the yards
  }

  void RemoveColony() {
    const u32 planetId = object_.planetId;
    PLANET_DEF* planet = FindPlanet(planetId);
    if (!planet) return;
    ReportColony(planetId);
    // Soldiers of others go back aboard; the garrison falls with its colony.
    ForEachRace([&](const CRace& race) {
      if (u32(race.raceId) != object_.owner) quorvex_helpers::WithdrawTroops(race.raceId, planetId);
    });
    planet->facilityLevel[Facility::Settlement] = 0;
    planet->facilityIntegrity[Facility::Settlement] = f32(governmentBuildings[0].structure);
    planet->facilityBuildState[Facility::Settlement] = BuildState::Idle;
    planet->facilityBuildProgress[Facility::Settlement] = 0;
    planet->owner = -1;
    planet->planetObjectId = 0;
    planet->planetObjectFlag = WorldStatus::LostWorld;
    quorvex_helpers::RemoveAllTroops(planetId);
    CRace* race = FindRace(int(object_.owner));
    if (race) race->RemoveColony(planetId, LossReason::Destroyed, causingRace_.value_or(int(object_.owner)));
  }

  void ReportColony(u32 planetId) {
    if (silent_) return;
    const bool lost = object_.owner == game_.playerRaceId;
    if (!lost && causingRace_ != GetPlayerId()) return;
    AddTurnMessage(lost ? MessageCategory::Colony : MessageCategory::Military,
                   MakePlanetLink(Screen::GalaxyMap, planetId),
                   lost ? TurnMessageId::ColonyDestroyed : TurnMessageId::WeDestroyedColony,
                   quorvex_helpers::GetRaceName(int(object_.owner)), quorvex_helpers::GetPlanetName(planetId));
  }

  void LeaveSubSector() {
    const int cell = GetCellIndex(object_.sector, object_.subSector);
    if (cell < 0 || object_.owner >= raceSlots) return;
    CellPresence& presence = gameState.RaceLocationCount[cell][object_.owner];
    presence.objects -= std::min(presence.objects, 1u);
    presence.shipTypes -= std::min(presence.shipTypes, ToNumber(object_.shipType));
  }

  void FreeRecord() {
    object_.order = ShipAction::Free;
    object_.planetId = object_.fighters = 0;
    std::ranges::fill(object_.sectionWeakness, 0);
    std::ranges::fill(object_.sectionWeaknessValue, 0);
  }

  void LeaveCarrier() {
    OBJ_DEF* carrier = FindObject(object_.parentId);
    if (!carrier || !IsEqualGuid(carrier->guid, object_.parentGuid)) return;
    for (int slot = 0; slot < specialSlots; ++slot) {
      if (carrier->squadronIds[slot] != id_ || !IsEqualGuid(carrier->squadronGuids[slot], guid_)) continue;
      carrier->squadronIds[slot] = 0;
      carrier->squadronGuids[slot] = {};
      object_.parentId = 0;
      object_.parentGuid = {};
    }
  }

  // Task forces may have the object as their goal while no ship of theirs aims at it yet. A new object will get its id.
  void ReleaseAttackers() {
    for (u32 id = 1; id <= gameState.taskForceCount; ++id) ReleaseTaskForce(id);
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      if (objectTable[id - 1].actionTarget != id_) continue;  // hardly anybody has this one
      OBJ_DEF* other = FindLiveObject(id);
      if (!other || other->actionTargetKind != TargetKind::Object) continue;
      ClearActionTarget(*other);
      if (!IsInHyperspace(*other)) other->order = ShipAction::Idle;
      if (other->shipType == ShipType::Missile) other->order = ShipAction::Expire;
    }
  }

  void ReleaseTaskForce(u32 taskForceId) {
    TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
    if (taskForce->engaged && taskForce->engagedTargetKind == TargetKind::Object && taskForce->engagedTargetId == id_) {
      quorvex_helpers::DisengageTaskForce(taskForceId, false);
    }
    if (taskForce->targetKind != TargetKind::Object || taskForce->targetId != id_) return;
    taskForce->targetKind = TargetKind::None;
    taskForce->targetId = 0;
    if (taskForce->owner < raceSlots) SetTaskForceOrder(taskForceId, 0, game_.races[taskForce->owner], Order::Stop, 0);
  }

  // Those who heard of the end may have deleted task forces, and even given the record to a new object.
  u32 FindOwnTaskForce() const {
    const auto lists = [this](u32 taskForceId) {
      const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
      return taskForce && std::ranges::count(ShipsOf(*taskForce), id_) > 0;
    };
    const bool reused = !IsEqualGuid(object_.guid, guid_);
    if (!reused) return lists(object_.taskForceId) ? object_.taskForceId : 0;
    for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
      if (id != object_.taskForceId && lists(id)) return id;
    }
    return 0;
  }

  bool LeaveTaskForce(ShipType shipType, u32 owner) {
    const u32 taskForceId = FindOwnTaskForce();
    TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
    if (!taskForce) return false;
    if (taskForce->shipCount == 1) {
      if (owner == game_.playerRaceId && !silent_ && shipType != ShipType::Missile && !IsStationary(shipType)) {
        ReportTaskForce(*taskForce);
      }
      quorvex_helpers::DeleteTaskforce(taskForceId);
      return true;
    }
    const u32 last = taskForce->ships[--taskForce->shipCount];
    *std::find(taskForce->ships, taskForce->ships + taskForce->shipCount, id_) = last;
    taskForce->ships[taskForce->shipCount] = 0;
    taskForce->speed = quorvex_helpers::GetTaskForceMinSpeed(taskForceId);
    TaskForceHandle(taskForceId).RebuildSupplyRangeMap();
    InitTaskforceIndex().Refile(taskForceId);
    return false;
  }

  void ReportTaskForce(const TASKFORCE_DEF& taskForce) {
    const std::string identifier = ReadText(taskForce.identifier), name = ReadText(taskForce.name);
    for (const TurnMessageId untrue : {TurnMessageId::ArrivedAtDestination, TurnMessageId::AwaitsOrders}) {
      RemoveTurnMessage(MessageCategory::Military, untrue, identifier, name);
    }
    AddTurnMessage(MessageCategory::Military,
                   MakeSectorLink(Screen::GalaxyMap, int(object_.sector), int(object_.subSector)),
                   TurnMessageId::TaskForceDestroyed, identifier, name);
  }

  void FireDestroyed(ShipType shipType, int owner) {
    const std::string guid = GuidToString(guid_);
    const std::string group = game_.questManager ? game_.questManager->GetShipGroup(guid) : std::string();
    std::optional<std::string> causedBy;
    if (causingRace_) causedBy = quorvex_helpers::RaceIdToScriptValue(*causingRace_);
    FireRaceEvent("OnShipDestroyed", {{"guid", guid},
                                      {"race", quorvex_helpers::RaceIdToScriptValue(owner)},
                                      {"type", ToString(ToNumber(shipType))},
                                      {"group", group},
                                      {"causedBy", causedBy}});
    if (game_.questManager) game_.questManager->SetShipGroup(guid, "");
  }

  CAsh& game_;
  u32 id_;
  OBJ_DEF& object_;
  GUID guid_;
  std::optional<int> causingRace_;
  bool silent_;
};

}  // namespace

bool CAsh::DestroyShip(u32 shipId, u32 causedBy, bool silent) {
  const OBJ_DEF* object = FindObject(shipId);
  if (!object) return false;
  if (object->order == ShipAction::Free) {
    WriteLog(logs::critical,
             FormatString("ShipId:%1% %2% - Msg:%3%", ToString(shipId), ReadText(object->name),
                          "Trying to destroy an already dead ship"),
             true);
    return false;
  }
  return Destruction(*this, shipId, causedBy, silent).Run();
}
