// The task force that the rounds follow: which objects concern it, what the player hears of his fights elsewhere, and
// which of his task forces come before and after it.
#include <algorithm>
#include <set>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/objects/Visibility.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Log.h"
#include "foundation/MessageLink.h"
#include "galaxy/CommandLines.h"
#include "galaxy/Door.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/ObjectGrid.h"
#include "galaxy/ObjectsNearCell.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "galaxy/SpatialIndex.h"
#include "race/CRace.h"
#include "race/colonies/PlanetThreats.h"
#include "race/diplomacy/Relations.h"

namespace {

constexpr double focusRadius = 200;

double Distance(const OBJ_DEF& a, const OBJ_DEF& b) {
  return MapDistance(PositionOf(a), PositionOf(b));
}

bool IsPresent(const OBJ_DEF* object) {
  return object && !IsInHyperspace(*object);
}

bool IsUnarmed(const OBJ_DEF& object) {
  return std::ranges::all_of(object.weaponComponent, [](WeaponTech weapon) { return weapon == WeaponTech::None; });
}

// Whether the test accepts a ship of the task force that is there.
template <class Test>
bool AnyPresentShip(u32 taskForceId, Test test) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  return taskForce && HasShipThat(*taskForce, [&](const OBJ_DEF& ship) { return !IsInHyperspace(ship) && test(ship); });
}

// The player's objects around a foreign one or the other way round, by id. Mostly there are none.
std::vector<u32> FindOthersNear(const CAsh& game, const OBJ_DEF& object, double radius) {
  const f32 reach = f32(radius) + 64;  // at the galaxy's edge objects are filed a little further in than they stand
  std::vector<u32> others;
  const bool isPlayers = object.owner == game.playerRaceId;
  const auto add = [&](u32 id) {
    if ((objectTable[id - 1].owner == game.playerRaceId) != isPlayers) others.push_back(id);
  };
  const ObjectGrid& grid = isPlayers ? GetObjectGrid() : GetPlayersObjectGrid();
  std::ranges::for_each(grid.Query(f32(object.positionX) - reach, f32(object.positionY) - reach, 2 * reach, 2 * reach),
                        add);
  std::ranges::for_each(GetMisfiledObjects(), add);
  std::ranges::sort(others);
  return others;
}

// Finds the contact between the player and others in which this object is nearest to somebody, and follows it.
bool ChooseFocus(const CAsh& game, const OBJ_DEF& object, double& radius) {
  const bool isPlayers = object.owner == game.playerRaceId;
  u32 found = 0;
  for (const u32 id : FindOthersNear(game, object, radius)) {
    const OBJ_DEF* other = FindLiveObject(id);
    if (!IsPresent(other)) continue;
    if (!isPlayers && (other->shipType == ShipType::Shipyard || other->shipType == ShipType::Stargate)) continue;
    const double distance = Distance(object, *other);
    const OBJ_DEF& foreign = isPlayers ? *other : object;
    const OBJ_DEF& observer = isPlayers ? object : *other;
    if (distance >= radius || !IsSeenBy(foreign, game.playerRaceId, observer)) continue;
    radius = distance;
    found = isPlayers ? object.taskForceId : other->taskForceId;
  }
  if (found) gameState.focusTaskForce = found;
  return found != 0;
}

// Whether it keeps the player busy.
bool FightsOn(const TASKFORCE_DEF& taskForce) {
  return IsInstancedCombatOn() ? tactical.tacticalManualMode || taskForce.engaged
                               : std::ranges::any_of(ShipsOf(taskForce), IsCommanded);
}

// The task force whose fight the rounds stay with: the one that they follow, or another where they stopped. 0 none.
u32 FindPresentFight() {
  const u32 focus = gameState.focusTaskForce;
  if (const TASKFORCE_DEF* taskForce = FindTaskForce(focus); taskForce && FightsOn(*taskForce)) return focus;
  const OBJ_DEF* before = IsInstancedCombatOn() ? nullptr : FindObject(tactical.shipBeforeChoice);
  if (!before) return 0;
  // It may be lost, while others fight on there.
  for (const u32 id : PeekObjectsNearCell(int(before->sector), int(before->subSector), 0.5f)) {
    if (IsCommanded(id)) return FindObject(id)->taskForceId;
  }
  return 0;
}

bool IsHostileToFocus(const OBJ_DEF& object, int focusOwner) {
  const int owner = int(object.owner);
  if (focusOwner < maxOwners && object.provocation[focusOwner] != 0) return true;
  return quorvex_helpers::AreFighting(owner, focusOwner);
}

}  // namespace

bool IsCommanded(u32 shipId) {
  if (IsInstancedCombatOn()) return true;
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const TASKFORCE_DEF* taskForce = ship && !IsInHyperspace(*ship) ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce || taskForce->owner != pAsh->playerRaceId) return false;
  const bool isArmed = HasArms(*taskForce);
  if (!CanAct(*ship) || ship->shipType == ShipType::Missile || (ship->planetId && !isArmed)) return false;
  if (GetPlayer().engageSectors.contains(SubSector(ship->sector, ship->subSector))) return true;
  const bool hasChosen = tactical.tacticalResume == 0 || tactical.tacticalFocusLockPending;
  if (hasChosen && quorvex_helpers::IsBesideFollowedTaskForce(shipId)) return true;
  // He may have hundreds of ships there, and this is asked about each: so it goes through the others only.
  const auto isPlayers = [&](u32 id) { return FindObject(id)->owner == ship->owner; };
  NearObjects others = PeekObjectsNearCell(int(ship->sector), int(ship->subSector), 1);
  others.EndAt(std::remove_if(others.begin(), others.end(), isPlayers));
  if (IsAboutToFight(shipId, others)) return true;
  // Who waits for his commands stands still, and would never reach the fight that he is sent to.
  if (HasOrder(*taskForce) && !taskForce->engaged) return isArmed && IsThreatened(shipId, others);
  return std::ranges::any_of(PeekObjectsNearCell(int(ship->sector), int(ship->subSector), 0.5f),
                             [&](u32 id) { return isPlayers(id) && IsThreatened(id, others); });
}

void FollowFight(u32 shipId) {
  const OBJ_DEF& ship = *FindObject(shipId);
  // Where nobody watches, nobody could give the orders that the rounds would stop for.
  if (ship.owner != pAsh->playerRaceId || !GetDoor().ShowsRounds() || !IsCommanded(shipId)) return;
  u32& focus = gameState.focusTaskForce;
  const bool followsNobody = !FindTaskForce(focus);
  const u32 present = FindPresentFight();
  focus = present ? present : ship.taskForceId;
  if (focus != ship.taskForceId) return;
  if (tactical.tacticalResume != 1 || (IsInstancedCombatOn() && followsNobody)) tactical.tacticalManualMode = 1;
}

bool CAsh::IsShipInFocus(u32 shipId) {
  const OBJ_DEF* object = FindLiveObject(shipId);
  u32& focus = gameState.focusTaskForce;
  if (!FindTaskForce(focus)) focus = 0;
  if (!IsPresent(object)) return false;
  const bool isPlayers = object->owner == playerRaceId;
  if (object->planetId) {
    if (isPlayers && IsCombatRunning() && !quorvex_helpers::IsPlanetDefended(object->planetId, false)) {
      focus = object->taskForceId;
    } else if (IsUnarmed(*object)) {
      if (focus == object->taskForceId) focus = 0;
      return false;
    }
  }

  double radius = focusRadius;
  if (focus && focus == object->taskForceId && !IsFocusInContact(focus)) focus = 0;
  if (isPlayers && !IsInstancedCombatOn()) FollowFight(shipId);  // when it began, another may have been followed
  if (!focus) {
    if (isPlayers && tactical.tacticalManualMode && IsInstancedCombatOn()) {
      focus = object->taskForceId;
      return true;
    }
    if (!ChooseFocus(*this, *object, radius)) return false;
  }
  const auto isNear = [&](const OBJ_DEF& ship) { return Distance(*object, ship) <= radius; };
  const bool fightsForPlayer =
      IsInstancedCombatOn() && IsPlayerInCombat() &&
      quorvex_helpers::GetRelationStatus(int(object->owner), GetPlayerId()) == Relation::Alliance;
  if (isPlayers || fightsForPlayer) {
    if (focus == object->taskForceId) return true;
    if (tactical.tacticalManualMode && quorvex_helpers::IsBesideFollowedTaskForce(shipId)) return true;
    return AnyPresentShip(focus, isNear);
  }
  if (!IsHostileToFocus(*object, int(FindTaskForce(focus)->owner)) && !IsShipInView(shipId)) return false;
  if (!AnyPresentShip(focus, isNear)) return false;
  if (!IsSeenBy(*object, playerRaceId) && !(IsCombatRunning() && quorvex_helpers::IsBesideFollowedTaskForce(shipId))) {
    return false;
  }
  FireRaceEvent("OnTFInFocusPresenceDetected", {{"guid", GuidToString(object->guid)}});
  return true;
}

bool CAsh::IsFocusInContact(u32 taskForceId) {
  if (tactical.tacticalResume == 0 || tactical.tacticalFocusLockPending || IsCombatRunning()) return true;
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  for (u32 id = 1; taskForce && id <= gameState.objectCount; ++id) {
    const OBJ_DEF* other = FindLiveObject(id);
    if (!IsPresent(other) || other->owner == playerRaceId) continue;
    const bool isNear = HasShipThat(*taskForce, [&](const OBJ_DEF& ship) {
      return Distance(ship, *other) < focusRadius && IsSeenBy(*other, playerRaceId, ship);
    });
    if (isNear) return true;
  }
  return false;
}

void CAsh::UpdateTaskforceReports(u32 taskForceId) {
  const TASKFORCE_DEF* stopped = FindTaskForce(taskForceId);
  if (!stopped || stopped->owner != playerRaceId) {
    WriteLog(logs::errors, "CAsh::UpdateTaskforceReports() was called with non-player taskforceId", true);
  }
  const OBJ_DEF* acting = FindObject(tactical.selectedObject);
  std::set<SubSector> reported{SubSector(currentSector, currentSubSector)};
  for (const u32 id : TaskForcesOf(int(playerRaceId))) {
    const TASKFORCE_DEF* taskForce = FindTaskForce(id);
    if (!taskForce->engaged || (acting && acting->taskForceId == id)) continue;
    const OBJ_DEF* lead = FindLiveObject(taskForce->ships[0]);
    if (!lead || lead->shipType == ShipType::Shipyard || lead->shipType == ShipType::Stargate ||
        lead->shipType == ShipType::Missile || lead->shipType == ShipType::Mine || !IsCommanded(taskForce->ships[0]))
      continue;
    if (!reported.insert(SubSector(lead->sector, lead->subSector)).second) continue;
    PostCommandMessage(MakeShipLink(Screen::Sector, taskForce->ships[0]), {}, CommandMessage::CombatElsewhere,
                       int(tactical.tacticalRound), CommandStyle::Emphasised,
                       GetCellNumbers(lead->sector, lead->subSector));
  }
}

void CAsh::UpdateTaskForceCycle(u32 taskForceId) {
  const auto takesPart = [this](u32 id) {
    const TASKFORCE_DEF* taskForce = FindTaskForce(id);
    const OBJ_DEF* lead = taskForce && taskForce->owner == playerRaceId ? FindLiveObject(taskForce->ships[0]) : nullptr;
    if (!lead || lead->shipType == ShipType::Shipyard || lead->shipType == ShipType::Stargate ||
        lead->shipType == ShipType::Missile)
      return false;
    return AnyPresentShip(id, [](const OBJ_DEF&) { return true; });
  };
  tactical.nextTaskForceId = tactical.previousTaskForceId = taskForceId;
  const u32 count = gameState.taskForceCount;
  for (u32 step = 1; step < count; ++step) {
    const u32 id = (taskForceId - 1 + step) % count + 1;
    if (!takesPart(id)) continue;
    if (tactical.nextTaskForceId == taskForceId) tactical.nextTaskForceId = id;
    tactical.previousTaskForceId = id;
  }
}
