// The one way in which objects enter play: ships, orbitals, the objects that stand for planets, missiles, squadrons and
// probes, each made from a design and its owner's technology.
#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFigures.h"
#include "fleet/ships/ShipPlacement.h"
#include "fleet/task_forces/NewTaskForce.h"
#include "foundation/Guid.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/research/TechFigures.h"

using quorvex_helpers::GetTechMiscStat;

namespace {

struct NewShip {  // what CreateShip is asked for
  const SHIP_DESIGN& design;
  u32 colonyId;
  int sector, subSector, slot;
  u32 level;  // 0: the owner's technology
  DesignBranch designSlot;
  u32 sourceShipId, targetId;
  TargetKind targetKind;
  const GUID* guid;
};

bool IsPossible(const NewShip& request) {
  const ShipType type = request.design.shipType;
  if (!IsShipType(type) || request.design.raceId >= u32(maxOwners)) return false;
  if (request.colonyId == 0 && IsStationary(type)) {
    WriteLog(logs::errors,
             "Error - CreateShip() was called to create a shipType that requires a colonyId without specifying it!",
             true);
    return false;
  }
  const bool hasPlace = request.sector > 0 && request.subSector > 0 && request.slot > 0;
  if (request.colonyId == 0 && !request.sourceShipId && !hasPlace) {
    WriteLog(logs::errors, "Error - CreateShip() was called to create a ship without a valid position", true);
    return false;
  }
  if (request.colonyId && !FindPlanet(request.colonyId)) return false;
  if (!request.sourceShipId) return true;
  if (type == ShipType::Missile)
    return CanLaunchMissile(request.sourceShipId, ShipType::Missile, request.targetId, request.targetKind);
  return type == ShipType::Squadron && CanLaunchFighter(request.sourceShipId, ShipType::Squadron);
}

// A free record, 0 when there is none.
u32 TakeRecord() {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (objectTable[id - 1].order == ShipAction::Free) return id;
  }
  return gameState.objectCount < u32(maxObjects) ? ++gameState.objectCount : 0;
}

// Fills one new record, from what it is to where it stands.
class ShipMaker {
 public:
  ShipMaker(const NewShip& request, u32 id)
      : request_(request), id_(id), ship_(objectTable[id - 1]), race_(GetTechRace(request.design.raceId)) {
    const int player = GetPlayerId();
    const float known = quorvex_helpers::GetDesignTechLevel(
        shipDesigns[ShipDesignIndex(player, ShipType::Cruiser, DesignBranch::Invasion)], player);
    defaultLevel_ = u32(std::clamp(RoundNearestInt(known), 0, 10));
  }

  void Make() {
    FillIdentity();
    if (ship_.shipType != ShipType::Planet) FillWeapons();
    FillCore();
    FillSpecials();
    FillHull();
    FillFigures();
    FillPicture();
    LinkToPlanet();
    Place();
  }

 private:
  u32 LevelOf(Technology technology) const {
    if (request_.level) return request_.level;
    const i32 known = GetTechRecord(technology).level[race_];
    return known > 0 ? u32(known) : defaultLevel_;
  }

  i32 CoreStat(CoreSlot position, TechStat stat) const {
    return GetTechMiscStat(TechnologyIn(ship_.coreComponent, position), race_, stat, ship_.shipType,
                           int(ship_.coreLevel[position]));
  }

  void FillIdentity() {
    const SHIP_DESIGN& design = request_.design;
    ship_ = {};
    ship_.guid = request_.guid ? *request_.guid : NewGuid();
    CopyText(ship_.name, ReadText(design.name));
    ship_.designSlot = request_.designSlot;
    ship_.owner = ship_.artRace = design.raceId;
    ship_.shipType = design.shipType;
    ship_.role = design.role;
    ship_.pictureIndex = design.raceId == pAsh->playerRaceId ? design.imageIndex : 0;
    CopyGenericMark(design, ship_);
    ship_.parentId = request_.sourceShipId;
    const OBJ_DEF* source = FindObject(request_.sourceShipId);
    if (source) ship_.parentGuid = source->guid;
    if (source && ship_.shipType == ShipType::Squadron) ship_.fighters = std::min(source->fighters, fightersPerBay);
  }

  void FillWeapons() {
    const SHIP_DESIGN& design = request_.design;
    for (int slot = 0; slot < weaponSlots; ++slot) {
      const WeaponTech weapon = design.weaponTechs[slot];
      if (weapon == WeaponTech::None) continue;
      ship_.weaponComponent[slot] = weapon;
      ship_.weaponShots[slot] = ship_.weaponShotsPerLoad[slot] =
          ship_.shipType == ShipType::Squadron ? u8(ship_.fighters) : design.emplacements[slot];
      ship_.weaponReloads[slot] = ship_.weaponReloadsMax[slot] = design.ammo[slot];
      ship_.weaponMount[slot] = design.mounts[slot];
      ship_.weaponLevel[slot] = LevelOf(TechnologyOf(weapon));
      ship_.weaponRange[slot] = u32(quorvex_helpers::GetWeaponRange(weapon, design.mounts[slot]));
    }
  }

  void FillCore() {
    for (const CoreSlot position : allCoreSlots) {
      ship_.coreComponent[position] = request_.design.core[position];
      ship_.coreLevel[position] = LevelOf(TechnologyIn(ship_.coreComponent, position));
    }
  }

  void FillSpecials() {
    for (int slot = 0; slot < specialSlots; ++slot) {
      const Special special = ship_.specialKind[slot] = request_.design.specials[slot];
      ship_.specialLevel[slot] = LevelOf(TechnologyOf(special));
      if (special == Special::ColonyPods) ship_.role = ShipRole::Colonizer;
      if (special == Special::TroopPods) ship_.soldiers += troopsPerPod;
      if (special == Special::Shields)
        ship_.shieldFacingMax = u32(GetComponentCapacity(ship_.shipType, ship_.specialLevel[slot]));
      if (special == Special::FighterBays) ship_.fighters += fightersPerBay;
    }
    std::ranges::fill(ship_.shieldFacing, ship_.shieldFacingMax);
  }

  void FillHull() {
    const HullRecord& hull = listHulls[ship_.shipType];
    ship_.crew = hull.crew;
    if (ship_.shipType == ShipType::Planet) return;
    ship_.sectionStructureMax = 2 * hull.size;
    std::ranges::fill(ship_.sectionStructure, ship_.sectionStructureMax);
    ship_.armourPercent = u32(CoreStat(CoreSlot::Armor, TechStat::Absorption));
    ship_.selfRepairPercent = u32(CoreStat(CoreSlot::Armor, TechStat::SelfRepair));
  }

  void FillFigures() {
    const i32 initiative = CoreStat(CoreSlot::Engine, TechStat::Initiative);
    ship_.initiative = initiative ? u32(initiative) : listHulls[ship_.shipType].initiative;
    NoteInitiative(ship_);
    ship_.movementPointsMax = ship_.movementPoints =
        pAsh->GetShipMovementPoints(ship_.coreComponent[CoreSlot::Engine], ship_.coreLevel[CoreSlot::Engine], race_,
                                    ship_.shipType, ComponentState::Working, true, 100, false);
    const bool travels = IsShipClass(ship_.shipType) || ship_.shipType >= ShipType::Squadron;
    SetJumpsNext(ship_, travels && HasAbility(int(ship_.owner), Ability::Transient));
    ship_.powerCapacity = ship_.power = pAsh->GetShipPowerAvailable(id_, race_);
    ship_.scanRange = pAsh->GetShipSensorRange(id_, race_);
    const u32 bonus = ship_.shipType == ShipType::Station ? 2 : ship_.shipType == ShipType::Planet ? 5 : 0;
    ship_.scanStrength = u32(GetTechMiscStat(Tech::Scanners, race_, TechStat::SensorStrength, ShipType::Scout,
                                             int(ship_.coreLevel[CoreSlot::Sensors]))) +
                         bonus;
    ship_.experience = HasAbility(int(ship_.owner), Ability::Warrior) ? Experience::Elite : Experience::Veteran;
    ship_.actionTarget = request_.targetId;
    ship_.actionTargetKind = request_.targetKind;
  }

  void FillPicture() {
    struct Picture {
      u32 size, frames;
    };
    static constexpr ByShipType<Picture> pictures = {{{32, 1},
                                                      {64, 1},
                                                      {96, 1},
                                                      {160, 1},
                                                      {192, 1},
                                                      {192, 1},
                                                      {192, 22},
                                                      {0, 0},
                                                      {64, 5},
                                                      {0, 0},
                                                      {80, 1},
                                                      {96, 16}}};
    ship_.width = ship_.height = pictures[ship_.shipType].size;
    ship_.spriteFrames = pictures[ship_.shipType].frames;
    if (ship_.owner == humanRace && ship_.shipType == ShipType::Station) ship_.spriteFrames = 32;
    if (ship_.owner == humanRace && ship_.shipType == ShipType::Shipyard) ship_.spriteFrames = 16;
    if (ship_.shipType == ShipType::Planet) {
      ship_.width = ship_.height = u32(PlanetImageMetrics(FindPlanet(request_.colonyId)->size).width);
    }
    ship_.alpha = 255;
    ship_.spriteScale = f32(RandomInt(-5, 5));
    ship_.spriteB = RandomInt(0, 100) > 50 ? 30 : 40;
  }

  void LinkToPlanet() {
    PLANET_DEF* planet = FindPlanet(request_.colonyId);
    if (ship_.shipType == ShipType::Station) planet->stationObjectId = id_;
    if (ship_.shipType == ShipType::Shipyard) planet->shipyardObjectId = id_;
    if (ship_.shipType == ShipType::Stargate) planet->stargateObjectId = id_;
    if (ship_.shipType != ShipType::Planet) return;
    ship_.planetId = request_.colonyId;
    planet->planetObjectId = id_;
    planet->planetObjectFlag = WorldStatus::World;
  }

  void Place() {
    const bool launched =
        !request_.colonyId && request_.sourceShipId && (request_.sector < 1 || request_.subSector < 1);
    if (launched) {
      PlaceBesideSource(*FindObject(request_.sourceShipId));
    } else {
      PlaceInSystem();
    }
    ship_.targetSector = ship_.sector;
    ship_.targetSubSector = ship_.subSector;
    if (ship_.owner < raceSlots) ship_.visibility.unsettled[ship_.owner] = fullySeen;
  }

  // The record is complete: from here on the galaxy knows where it is.
  void PutAt(GalaxyPoint point) {
    point = KeepInGalaxy(ship_, point);
    GetObjectExtension(id_).OnPositionChanged(point.x, point.y);
    ship_.positionX = point.x;
    ship_.positionY = point.y;
  }

  void PlaceBesideSource(const OBJ_DEF& source) {
    ship_.sector = source.sector;
    ship_.subSector = source.subSector;
    const auto half = [](u32 outer, u32 inner) { return (i32(outer) - i32(inner)) / 2 / viewPixelsPerUnit; };
    PutAt({source.positionX + half(source.width, ship_.width), source.positionY + half(source.height, ship_.height)});
    const LaunchPoint point =
        ship_.shipType == ShipType::Squadron
            ? GetFighterLaunchPoint(id_, request_.sourceShipId)
            : GetMissileLaunchPoint(id_, request_.sourceShipId, request_.targetId, request_.targetKind);
    const GalaxyPoint goal = KeepInGalaxy(ship_, {i32(point.x), i32(point.y)});
    ship_.moveStartX = ship_.moveTargetX = goal.x;
    ship_.moveStartY = ship_.moveTargetY = goal.y;
    ship_.moveMode = ship_.moveModeAtStart = point.kind;
    ship_.facing = source.facing;
  }

  void PlaceInSystem() {
    GalaxyCell cell{u32(std::clamp(request_.sector, 1, 6)), u32(std::clamp(request_.subSector, 1, 100))};
    u32 seed, orbit = 4;
    const PLANET_DEF* planet = FindPlanet(request_.colonyId);
    if (planet) {
      cell = CellOfStar(planet->starId);
      seed = planet->starId;
      orbit = planet->orbit;
    } else {
      const u32 star = quorvex_helpers::GetSystemInSubSector(cell.sector, cell.subSector);
      const bool hasSlot = request_.slot >= 1 && request_.slot <= 9;
      seed = hasSlot && star ? star : cell.sector * cell.subSector;
      if (hasSlot) orbit = u32(request_.slot);
    }
    ship_.sector = cell.sector;
    ship_.subSector = cell.subSector;
    const GalaxyPoint origin = CellOrigin(cell), offset = GetOrbitOffset(seed, orbit);
    const GalaxyPoint point{origin.x + offset.x, origin.y + offset.y};
    if (planet && IsStationary(ship_.shipType)) {
      PutAt(OrbitalPlace(point, *planet));
    } else {
      const LaunchPoint free = PlaceShipInSubSector(id_, int(cell.sector), int(cell.subSector), point.x, point.y);
      PutAt({i32(free.x), i32(free.y)});
      ship_.moveMode = free.kind;
    }
    ship_.moveStartX = ship_.moveTargetX = ship_.positionX;
    ship_.moveStartY = ship_.moveTargetY = ship_.positionY;
    ship_.moveModeAtStart = ship_.moveMode;
  }

  GalaxyPoint OrbitalPlace(GalaxyPoint point, const PLANET_DEF& planet) const {
    static constexpr i32 raised[4] = {3, 5, 6, 7}, stargateRaised[4] = {2, 3, 4, 6};
    const u32 size = std::clamp(planet.size, 1u, 4u) - 1;
    switch (ship_.shipType) {
      case ShipType::Shipyard:
        return {point.x + 38, point.y - raised[size]};
      case ShipType::Station:
        return {point.x + 15, point.y - raised[size]};
      case ShipType::Stargate:
        return {point.x - 10, point.y - stargateRaised[size]};
      default:
        return PlanetPictureCorner(request_.colonyId);
    }
  }

  const NewShip& request_;
  u32 id_;
  OBJ_DEF& ship_;
  int race_;
  u32 defaultLevel_;
};

u32 GetHomePlanet(const NewShip& request, int race) {
  if (request.colonyId) return request.colonyId;
  if (const OBJ_DEF* source = FindObject(request.sourceShipId)) {
    const TASKFORCE_DEF* taskForce = FindTaskForce(source->taskForceId);
    return taskForce ? taskForce->orbitPlanet : 0;
  }
  return pAsh->races[race] ? pAsh->races[race]->GetCapitalPlanet() : 0;
}

void CountPresence(const OBJ_DEF& ship) {
  const int cell = GetCellIndex(ship.sector, ship.subSector);
  if (cell < 0) return;
  CellPresence& presence = gameState.RaceLocationCount[cell][ship.owner];
  ++presence.objects;
  presence.shipTypes += ToNumber(ship.shipType);
}

void AnnounceShip(u32 id) {
  const OBJ_DEF& ship = *FindObject(id);
  if (pAsh->questManager) pAsh->questManager->SetGlobal("$CURRENT_SHIP_ID$", ToString(id));
  FireRaceEvent("OnShipBuilt", {{"shipType", ToString(ToNumber(ship.shipType))},
                                {"race", quorvex_helpers::RaceIdToScriptValue(int(ship.owner))},
                                {"name", ReadText(ship.name)},
                                {"canColonize", BoolToString(HasWorking(ship, Special::ColonyPods))}});
}

}  // namespace

u32 CAsh::CreateShip(const SHIP_DESIGN& design, u32 colonyId, int sector, int subSector, int slot, int techLevel,
                     DesignBranch designSlot, u32 sourceShipId, u32 targetId, TargetKind targetKind, const GUID* guid) {
  const SHIP_DESIGN plan = design;  // a listener may change the tables
  const u32 level = plan.shipType == ShipType::Probe ? 1 : u32(std::clamp(techLevel, 0, 10));
  const NewShip request{plan,       colonyId,     sector,   subSector,  slot, level,
                        designSlot, sourceShipId, targetId, targetKind, guid};
  if (!IsPossible(request)) return 0;
  const u32 id = gameState.taskForceCount < u32(maxTaskForces) ? TakeRecord() : 0;
  if (!id) {
    WriteLog(logs::errors, "ERROR CAsh::CreateShip(): GAME exiting due to surpassing number of ships (maxShips)", true);
    return 0;
  }
  ShipMaker(request, id).Make();
  if (std::ranges::find(tactical.tacticalShipOrder, id) == tactical.tacticalShipOrder.end()) {
    tactical.tacticalShipOrder.push_back(id);
  }
  OBJ_DEF& ship = objectTable[id - 1];
  ship.taskForceId = CreateTaskforce(id, GetHomePlanet(request, GetTechRace(plan.raceId)));
  GetObjectExtension(id).SetDesignIndex(plan.slot);
  if (plan.raceId < raceSlots) {
    CountPresence(ship);
    const GUID ownGuid = ship.guid;
    AnnounceShip(id);
    if (!FindSameObject(id, ownGuid)) return 0;  // a script has destroyed it
  }
  InitObjectSignals().shipCreated.Emit(id);
  return id;
}
