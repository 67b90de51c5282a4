#include "fleet/combat/CombatDirector.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <functional>
#include <optional>
#include <set>

#include "app/CAsh.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/selection/ShipDataSource.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/selection/ShipGroups.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/Missions.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Connections.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/Door.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/colonies/PlanetThreats.h"
#include "race/diplomacy/Relations.h"

namespace {

constexpr u32 engageRound = 1;
constexpr const char* instancedCombatKey = "Preference_InstancedCombat";

// In which order the races look for opponents: the player last, and before him who has met only race 0 here.
std::vector<int> SortRaces(std::vector<int> races, const SubSector& place) {
  const auto rank = [&place](int race) {
    if (race == GetPlayerId()) return 3;
    if (race >= raceSlots || !pAsh->races[race]) return 2;
    return pAsh->races[race]->GetPresenceAt(-1, int(place.sector), int(place.subSector)) == 0 ? 1 : 0;
  };
  std::ranges::stable_sort(races, {}, rank);
  return races;
}

bool HaveOneOwner(const std::vector<u32>& ships) {
  const auto ownersDiffer = [](u32 a, u32 b) { return FindObject(a)->owner != FindObject(b)->owner; };
  return std::ranges::adjacent_find(ships, ownersDiffer) == ships.end();
}

// The attackers have neither weapons to fire nor soldiers to land on a colony, or flee from another combat.
bool IsAttackPointless(const CombatantGroup& group) {
  const std::vector<u32> attackers = quorvex_helpers::ObjectIdsToShipIds(group.attackers);
  const auto flees = ship_filters::HasTaskforceOrderIn({Order::ReturnHome});
  const std::vector<u32> ships = ShipDataSource(attackers).WhereNot(flees).Execute();
  const std::vector<u32> defenders = quorvex_helpers::ObjectIdsToShipIds(group.defenders);
  const auto has = [](const std::vector<u32>& ids, const ShipFilter& filter) {
    return !ShipDataSource(ids).Where(filter).Execute().empty();
  };
  const bool canLand =
      has(ships, ship_filters::HasTroops()) && has(defenders, ship_filters::IsOfType(ShipType::Planet));
  return SumStrength(ships) <= 0 && !canLand;
}

std::vector<u32> FindBombers(const std::vector<u32>& ships) {
  return ShipDataSource(ships).Where(ship_filters::HasTaskforceOrderIn({Order::DestroyColony})).Execute();
}

std::vector<u32> GetPlayersAttackers(const CombatantGroup& group) {
  const auto own = group.attackers.find(GetPlayerId());
  return own == group.attackers.end() ? std::vector<u32>{} : own->second;
}

bool IsToBeDestroyed(const CombatantGroup& group) {
  return ship_filters::IsTargetedByAny(FindBombers(GetPlayersAttackers(group)))(group.defenderShip);
}

// Whether the player has sent soldiers to land on the colony. When it holds out for the year their order ends, and only
// their aim is left.
bool IsToBeInvaded(const CombatantGroup& group) {
  const OBJ_DEF* colony = FindObject(group.defenderShip);
  if (!colony || !colony->planetId) return false;
  return std::ranges::any_of(GetPlayersAttackers(group), [colony](u32 ship) {
    const TASKFORCE_DEF* taskForce = FindTaskForce(TaskForceOf(ship));
    return taskForce && FindObject(ship)->soldiers && IsAimedAt(*taskForce, colony->planetId) &&
           (taskForce->order == Order::None || taskForce->order == Order::InvadePlanet);
  });
}

void AddOnce(std::vector<u32>& ships, u32 ship) {
  if (std::ranges::find(ships, ship) == ships.end()) ships.push_back(ship);
}

}  // namespace

class CombatDirector::Impl {
 public:
  Impl();

 private:
  bool IsInstancedCombatOn();
  bool MayLook();
  void Forget();
  void GoOnFrom(const SubSector& place);
  void RunEngageOrders();
  void ScanGalaxy(const SubSector& start);

  bool ProcessSectorForConflicts(const SubSector& where, bool engageOrdersOnly);
  bool CheckRace(int race, const SubSector& where, const std::vector<u32>& ships, bool engaged);
  void AddPlanetGroup(const Engagement& engagement, int other, const SubSector& where, u32 planetObject);
  bool CheckPlanets(int race, int other, Engagement& engagement, const SubSector& where);
  bool CheckShips(int race, int other, const Engagement& engagement, const SubSector& where);
  bool Settle(int race);
  bool DecideCombat(const CombatantGroup& group);
  bool IsWorthFighting(const CombatantGroup& group) const;
  bool StartCombat(const CombatantGroup& group);
  bool AskPlayer();
  void SortPendingGroups();

  void SnapshotCombatants(const std::vector<u32>& ships);
  void OnShipDestroyed(u32 shipId) { snapshots.erase(shipId); }
  void RestoreShipAfterCombat(u32 shipId);
  void RestoreAll();

  bool enabled = true;                   // no combats while a game is being set up
  std::optional<SubSector> resumePoint;  // the last place that the unfinished scan has checked
  bool instancedCombat = false, instancedCombatStale = true;
  SubSector currentSubSector;
  std::set<SubSector> checkedSubSectors;
  std::set<int> handledRaces;  // whose turn has come in the current sub-sector
  std::map<int, std::set<int>> declinedPairs;
  std::vector<CombatantGroup> pendingGroups;
  std::map<u32, OBJ_DEF> snapshots;  // ships as they entered a combat
  Connections connections_;          // the last member, so that it goes first
};

CombatDirector::CombatDirector() : impl_(std::make_unique<Impl>()) {}
CombatDirector::~CombatDirector() = default;

bool CombatDirector::IsCombatPromptActive(bool countFadingOut) {
  return GetDoor().IsCombatPromptShown(countFadingOut);
}

// --- What it hears and answers

CombatDirector::Impl::Impl() {
  AppSignals& app = InitAppSignals();
  ViewSignals& view = InitViewSignals();
  connections_.Add(app.roundStarted, [this](unsigned round) {
    if (!MayLook()) return;
    if (round == engageRound) RunEngageOrders();
    if (round == scanRound) ScanGalaxy(resumePoint.value_or(SubSector(1, 1)));
  });
  connections_.Add(app.turnStarted, [this](unsigned) { Forget(); });
  connections_.Add(app.newGame, [this] { Forget(); });
  connections_.Add(app.turnEnded, [this](unsigned) {
    RestoreAll();
    resumePoint.reset();
    declinedPairs.clear();
  });
  connections_.Add(app.settingChanged, [this](const std::string& key) {
    if (ToUpperCopy(key) == ToUpperCopy(instancedCombatKey)) instancedCombatStale = true;
  });
  connections_.Add(InitObjectSignals().shipDestroyed, [this](unsigned ship) { OnShipDestroyed(ship); });

  connections_.Add(view.combatStarted,
                   [this](const auto& attackers, const auto& defenders, const SubSector&, unsigned, unsigned) {
                     resumePoint.reset();
                     SnapshotCombatants(attackers);
                     SnapshotCombatants(defenders);
                   });
  connections_.Add(view.combatClosed, [this](const SubSector& place) { GoOnFrom(place); });
  connections_.Add(view.combatDropped, [this](const CombatantGroup& group) { GoOnFrom(SubSector(group.location)); });
  connections_.Add(view.combatDeclined, [this](int a, int b) { declinedPairs[a].insert(b); });
  connections_.Add(view.gameReady, [this](bool ready) { enabled = ready; });

  connections_.Add(view.instancedCombatQuery, [this] { return IsInstancedCombatOn(); });
  connections_.Add(view.pendingGroupsQuery, [this] { return &pendingGroups; });
  connections_.Add(view.combatSubSectorQuery, [this] { return currentSubSector; });
  connections_.Add(view.combatProgressQuery, [this] { return unsigned(checkedSubSectors.size()); });
  connections_.Add(view.scanPendingQuery, [this] { return resumePoint.has_value(); });
}

bool CombatDirector::Impl::IsInstancedCombatOn() {
  if (instancedCombatStale && pAsh) {
    instancedCombat = pAsh->preferences->GetBool(instancedCombatKey);
    instancedCombatStale = false;
  }
  return instancedCombat;
}

bool CombatDirector::Impl::MayLook() {
  return enabled && IsInstancedCombatOn() && !IsCombatRunning();
}

void CombatDirector::Impl::Forget() {
  resumePoint.reset();
  currentSubSector = {};
  checkedSubSectors.clear();
  handledRaces.clear();
  declinedPairs.clear();
  pendingGroups.clear();
  snapshots.clear();
}

void CombatDirector::Impl::GoOnFrom(const SubSector& place) {
  const SubSector start = place;  // the place may lie in a list that the search changes
  if (!MayLook()) return;
  if (tactical.tacticalRound == engageRound) RunEngageOrders();
  if (tactical.tacticalRound == scanRound) ScanGalaxy(start);
}

// --- The two passes

void CombatDirector::Impl::RunEngageOrders() {
  handledRaces.clear();
  for (const u32 id : GetRaceList()) {
    CRace* race = pAsh->races[id];
    const std::set<SubSector> places = race->engageSectors;
    for (const SubSector& place : places) {
      if (!ProcessSectorForConflicts(place, true)) continue;
      race->engageSectors.erase(place);
      return;
    }
  }
  RestoreAll();
}

// At most 50 places at once, so that the screen goes on.
void CombatDirector::Impl::ScanGalaxy(const SubSector& start) {
  int budget = 50;
  for (u32 sector = start.sector; sector <= 6; ++sector) {
    for (u32 subSector = sector == start.sector ? start.subSector : 1; subSector <= 100; ++subSector) {
      const SubSector place(sector, subSector);
      if (resumePoint && *resumePoint == place) {
        resumePoint.reset();
        continue;
      }
      if (ProcessSectorForConflicts(place, false)) return;
      checkedSubSectors.insert(place);
      if (--budget > 0) continue;
      resumePoint = place;
      return;
    }
  }
  checkedSubSectors.clear();
  resumePoint.reset();
}

// --- One sub-sector. True when a combat has begun or the player is asked.

bool CombatDirector::Impl::ProcessSectorForConflicts(const SubSector& where, bool engageOrdersOnly) {
  const CallStackMarker marker("CombatDirector::Impl::ProcessSectorForConflicts", "CombatDirector");
  using namespace ship_filters;
  if (where != currentSubSector) {
    handledRaces.clear();
    declinedPairs.clear();
  }
  currentSubSector = where;
  const std::vector<u32> near = ShipsInSubSector(int(where.sector), int(where.subSector), 0.5f);
  if (HaveOneOwner(near)) return false;  // as in most places
  const std::vector<u32> members = quorvex_helpers::ExpandToTaskForceShips(near);
  const std::vector<u32> ships =
      ShipDataSource(members).Where(IsValidShip()).Where(IsNotDestroyed()).WhereNot(IsLocked()).Execute();
  const std::vector<int> races = quorvex_helpers::GetShipOwnerRaces(ships);
  if (races.size() < 2) {
    handledRaces.insert(races.begin(), races.end());
    return false;
  }
  for (const int race : SortRaces(races, where)) {
    if (race >= raceSlots || !pAsh->raceEnabled[race] || !pAsh->races[race] || handledRaces.contains(race)) continue;
    const bool engaged = pAsh->races[race]->engageSectors.contains(where);
    if (engageOrdersOnly && !engaged) continue;
    pendingGroups.clear();
    handledRaces.insert(race);
    if (CheckRace(race, where, ships, engaged)) return true;
  }
  return false;
}

bool CombatDirector::Impl::CheckRace(int race, const SubSector& where, const std::vector<u32>& ships, bool engaged) {
  for (auto& [other, engagement] : quorvex_helpers::FindEngagements(ships, race, !engaged)) {
    const bool begun = engagement.planetTargets.empty() ? CheckShips(race, other, engagement, where)
                                                        : CheckPlanets(race, other, engagement, where);
    if (begun) return true;
  }
  if (race != GetPlayerId()) return false;
  if (!engaged) std::erase_if(pendingGroups, IsAttackPointless);
  return !pendingGroups.empty() && AskPlayer();
}

// The colony fights with all that belongs to it.
void CombatDirector::Impl::AddPlanetGroup(const Engagement& engagement, int other, const SubSector& where,
                                          u32 planetObject) {
  CombatantGroup group{engagement.leadShip, planetObject, where,
                       quorvex_helpers::GroupShipsByOwner(engagement.attackingShips),
                       quorvex_helpers::GroupShipsByOwner(engagement.defendingShips)};
  std::vector<u32>& defenders = group.defenders[other];
  AddOnce(defenders, planetObject);
  if (const PLANET_DEF* planet = FindPlanet(FindObject(planetObject)->planetId)) {
    for (const u32 orbital : {planet->shipyardObjectId, planet->stargateObjectId, planet->stationObjectId}) {
      if (FindLiveObject(orbital)) AddOnce(defenders, orbital);
    }
  }
  pendingGroups.push_back(std::move(group));
}

bool CombatDirector::Impl::CheckPlanets(int race, int other, Engagement& engagement, const SubSector& where) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(TaskForceOf(engagement.leadShip));
  std::vector<u32>& targets = engagement.planetTargets;
  if (taskForce && (taskForce->order == Order::AttackColony || taskForce->order == Order::DestroyColony) &&
      std::ranges::find(targets, taskForce->targetId) != targets.end()) {
    targets = {taskForce->targetId};
  }
  // Whichever ship leads, the colonies that the race has ordered to destroy come first.
  const std::vector<u32> bombers = FindBombers(engagement.attackingShips);
  std::ranges::stable_partition(
      targets, ship_filters::IsTargetedByAny(ShipDataSource(bombers).Where(ship_filters::OwnedByRace(race)).Execute()));
  for (const u32 target : targets) {
    AddPlanetGroup(engagement, other, where, target);
    const OBJ_DEF& object = *FindObject(target);
    // A computer race lands on an open colony of the player's rather than shoot at it.
    const bool isOpenColony = object.owner == pAsh->playerRaceId &&
                              !quorvex_helpers::IsPlanetDefended(object.planetId, true) && bombers.empty();
    if (isOpenColony && race != GetPlayerId()) {
      pendingGroups.clear();
    } else if (Settle(race)) {
      return true;
    }
  }
  return false;
}

bool CombatDirector::Impl::CheckShips(int race, int other, const Engagement& engagement, const SubSector& where) {
  const auto attackers = quorvex_helpers::GroupShipsByOwner(engagement.attackingShips);
  for (const u32 probe : engagement.probeTargets) {
    pendingGroups.push_back({engagement.leadShip, probe, where, attackers, {{other, {probe}}}});
    if (Settle(race)) return true;
  }
  if (engagement.defendingShips.empty() || declinedPairs[race].contains(other) || declinedPairs[other].contains(race)) {
    return false;
  }
  pendingGroups.push_back({engagement.leadShip, engagement.defendingShips.front(), where, attackers,
                           quorvex_helpers::GroupShipsByOwner(engagement.defendingShips)});
  return Settle(race);
}

// A computer race decides about the group it has just found; the player's are collected for him.
bool CombatDirector::Impl::Settle(int race) {
  if (race == GetPlayerId()) return false;
  if (DecideCombat(pendingGroups.back())) return true;
  pendingGroups.clear();
  return false;
}

bool CombatDirector::Impl::IsWorthFighting(const CombatantGroup& group) const {
  const float own = SumStrength(quorvex_helpers::ObjectIdsToShipIds(group.attackers));
  const float enemy = SumStrength(quorvex_helpers::ObjectIdsToShipIds(group.defenders));
  const double courage = RandomFloat(0, 0.25);
  return own > 0 && own > (1 - courage) * enemy;
}

bool CombatDirector::Impl::DecideCombat(const CombatantGroup& group) {
  if (!IsWorthFighting(group)) return false;
  const int player = GetPlayerId();
  if (!group.attackers.contains(player) && !group.defenders.contains(player)) return StartCombat(group);
  return GetDoor().ShowCombatSelectionPrompt() || StartCombat(group);
}

bool CombatDirector::Impl::StartCombat(const CombatantGroup& group) {
  const CombatantGroup chosen = group;  // the combat may change the list that it lies in
  InitViewSignals().startCombat.Emit(quorvex_helpers::ObjectIdsToShipIds(chosen.attackers),
                                     quorvex_helpers::ObjectIdsToShipIds(chosen.defenders), chosen.location,
                                     chosen.attackerShip, chosen.defenderShip);
  return true;
}

// The player is first asked about the first of them: it must be no friend while there is an enemy, and no neighbour of
// the colony that he means. Who is sent to destroy one would also destroy the one that his soldiers are sent to.
void CombatDirector::Impl::SortPendingGroups() {
  const auto rank = [](const CombatantGroup& group) {
    const Relation relation =
        quorvex_helpers::GetPlayersRelationTo(quorvex_helpers::GetObjectOwner(group.defenderShip), group.defenderShip);
    // Below an alliance they have hardly met.
    return std::tuple(relation < Relation::Alliance ? Relation::Neutral : relation, IsToBeDestroyed(group),
                      IsToBeInvaded(group));
  };
  std::ranges::stable_sort(pendingGroups, std::greater{}, rank);
}

// Nobody can be asked without a window: then the player's ships fight where a computer race's would.
bool CombatDirector::Impl::AskPlayer() {
  SortPendingGroups();
  if (GetDoor().ShowCombatSelectionPrompt()) return true;
  const auto worthwhile =
      std::ranges::find_if(pendingGroups, [this](const auto& group) { return IsWorthFighting(group); });
  return worthwhile != pendingGroups.end() && StartCombat(*worthwhile);
}

// --- Ships' places before and after combats

void CombatDirector::Impl::SnapshotCombatants(const std::vector<u32>& ships) {
  for (const u32 id : ships) {
    if (const OBJ_DEF* ship = FindLiveObject(id)) snapshots.try_emplace(id, *ship);
  }
}

void CombatDirector::Impl::RestoreAll() {
  const std::map<u32, OBJ_DEF> taken = snapshots;
  for (const auto& [id, snapshot] : taken) RestoreShipAfterCombat(id);
  snapshots.clear();
}

namespace {

// A free place from where the ship is onward, in the direction in which it has moved.
GalaxyPoint FindPlaceAhead(u32 shipId, GalaxyPoint before, GalaxyPoint now) {
  const double dx = now.x - before.x, dy = now.y - before.y, distance = std::hypot(dx, dy);
  const u32 acting = std::exchange(tactical.selectedObject, shipId);
  GalaxyPoint spot = before;
  for (int step = 0; step < distance; ++step) {
    const GalaxyPoint candidate{now.x + i32(step * dx / distance), now.y + i32(step * dy / distance)};
    if (candidate.x < 0 || candidate.y < 0 || candidate.x >= galaxyWidth || candidate.y >= galaxyHeight) break;
    const bool isFree = pAsh->SectorCanPlaceObject(candidate.x, candidate.y);
    const GalaxyPoint beside =
        isFree ? candidate : pAsh->FindFreeCellBeside(now, candidate, u32(std::max(distance - step, 16.0)));
    if (!isFree && beside == candidate) continue;
    spot = beside;
    break;
  }
  tactical.selectedObject = acting;
  return spot;
}

}  // namespace

void CombatDirector::Impl::RestoreShipAfterCombat(u32 shipId) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  const auto taken = snapshots.find(shipId);
  if (!ship || taken == snapshots.end()) return;
  const OBJ_DEF& snapshot = taken->second;
  const GalaxyPoint before = PositionOf(snapshot), now = PositionOf(*ship);
  const bool moved = !(before == now);
  const GalaxyPoint spot = moved ? FindPlaceAhead(shipId, before, now) : before;
  ship->targetSector = snapshot.targetSector;
  ship->targetSubSector = snapshot.targetSubSector;
  ship->facing = snapshot.facing;
  ship->moveTargetX = snapshot.moveTargetX;
  ship->moveTargetY = snapshot.moveTargetY;
  pAsh->SetShipPosition(shipId, spot.x, spot.y);
  ship->moveStartX = moved ? ship->positionX : snapshot.moveStartX;
  ship->moveStartY = moved ? ship->positionY : snapshot.moveStartY;
  pAsh->FireArriveAtSector(shipId);
}
