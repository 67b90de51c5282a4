// Which object a ship attacks, and how task forces come to fight one and stop again.
#include <algorithm>
#include <optional>
#include <span>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "fleet/combat/Boarding.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/Arms.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/ObjectGrid.h"
#include "galaxy/RoughDistance.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"

namespace {

struct Candidate {
  u32 id;
  i32 distance;  // at least 1
  double worth;  // what it has fired at us, by distance
};

bool IsManned(const OBJ_DEF& object) {
  return object.crew > 0 || !NeedsCrew(object.shipType);
}

bool IsUnarmedPlanet(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  return object && object->shipType == ShipType::Planet && !quorvex_helpers::HasUsableWeapons(objectId);
}

bool IsHostile(u32 shipId, const OBJ_DEF& ship, u32 otherId, const OBJ_DEF& other) {
  if (AreCombatOpponents(int(ship.owner), int(other.owner))) return true;
  if (quorvex_helpers::GetRelationStatus(ship.owner, other.owner, shipId, otherId) < Relation::Hostile) return false;
  const CRace* race = ship.owner < raceSlots && other.owner < raceSlots ? pAsh->races[ship.owner] : nullptr;
  return !race || !race->HasAgreement(other.owner, Agreement::Armistice);
}

i32 AttackReach(const OBJ_DEF& ship) {
  return std::min(i32(ship.scanRange), IsCombatRunning() && IsInstancedCombatOn() ? 1215 : 200);
}

NearObjects FindAround(const OBJ_DEF& ship, i32 reach) {
  const f32 size = f32(2 * reach + 1);
  return GetObjectGrid().Query(f32(ship.positionX - reach), f32(ship.positionY - reach), size, size);
}

// Most ships have nobody near them; the index tells that without a look at everybody.
bool IsAnyoneNear(const OBJ_DEF& ship, i32 reach) {
  return std::ranges::any_of(FindAround(ship, reach), [&](u32 id) {
    const OBJ_DEF* other = FindLiveObject(id);
    return other && other->owner != ship.owner;
  });
}

bool IsToDestroy(const OBJ_DEF& ship, u32 colony) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  return taskForce && taskForce->order == Order::DestroyColony && (IsCombatRunning() || taskForce->targetId == colony);
}

std::optional<Candidate> MakeCandidate(u32 shipId, const OBJ_DEF& ship, i32 reach, u32 id, u32 currentTarget) {
  const OBJ_DEF* other = FindLiveObject(id);
  if (!other || IsInHyperspace(*other) || other->owner == ship.owner || !IsManned(*other)) return {};
  if (IsSurelyFarther(PositionOf(ship), PositionOf(*other), reach)) return {};
  const double distance = std::max(1.0, MapDistance(PositionOf(ship), PositionOf(*other)));
  if (distance > reach || ship.owner >= maxOwners || !IsSeenBy(*other, ship.owner, ship)) return {};
  const i32 provocation = other->provocation[ship.owner];
  const bool headsForUs = other->shipType == ShipType::Missile && other->actionTargetKind == TargetKind::Object &&
                          other->actionTarget == shipId;
  if (!IsHostile(shipId, ship, id, *other) && !provocation && id != currentTarget && !headsForUs) return {};
  if (IsUnarmedPlanet(id) && !IsToDestroy(ship, id)) return {};
  return Candidate{id, i32(distance), provocation / distance};
}

std::vector<Candidate> FindCandidates(u32 shipId, const OBJ_DEF& ship, u32 currentTarget) {
  std::vector<Candidate> candidates;
  const i32 reach = AttackReach(ship);
  if (!IsCombatRunning() && !IsAnyoneNear(ship, reach)) return candidates;  // a combat has few members
  for (const u32 id : tactical.tacticalShipOrder) {
    if (const auto candidate = MakeCandidate(shipId, ship, reach, id, currentTarget)) candidates.push_back(*candidate);
  }
  return candidates;
}

bool IsInWeaponRange(const OBJ_DEF& ship, i32 distance) {
  for (int i = 0; i < weaponSlots; ++i) {
    if (ship.weaponComponent[i] != WeaponTech::None && i32(ship.weaponRange[i]) >= distance) return true;
  }
  return false;
}

// Takes the most dangerous candidate that one of the ship's weapons may fire at.
Candidate TakeBest(CAsh& game, u32 shipId, std::vector<Candidate>& candidates) {
  const auto suits = [&](std::size_t i) { return game.CanAnyWeaponEngage(shipId, candidates[i].id); };
  std::size_t best = 0;
  bool suitsBest = suits(best);
  for (std::size_t i = 1; i < candidates.size(); ++i) {
    if ((!suitsBest || candidates[i].worth > candidates[best].worth) && suits(i)) best = i, suitsBest = true;
  }
  const Candidate taken = candidates[best];
  candidates[best] = candidates.back();
  candidates.pop_back();
  return taken;
}

ActionTarget KeepMissileTarget(u32 targetId, TargetKind kind) {
  if (kind == TargetKind::Star || kind == TargetKind::Planet) return {targetId, kind};
  const OBJ_DEF* target = kind == TargetKind::Object ? FindLiveObject(targetId) : nullptr;
  return target && !IsInHyperspace(*target) ? ActionTarget{targetId, TargetKind::Object} : ActionTarget{};
}

// Shots that this round has used up come again, unless they were the last.
bool HasAmmunition(const OBJ_DEF& ship, WeaponNumber weapon) {
  const int slot = SlotOf(weapon);
  const WeaponTech tech = ship.weaponComponent[slot];
  return tech != WeaponTech::None && IsWorking(ship.weaponState[slot]) &&
         (ship.weaponShots[slot] || ship.weaponReloads[slot] || GetWeaponRecord(tech).type == WeaponType::Beam);
}

// Whether there is somebody near whom the ship may attack and who passes the test.
template <class Test>
bool IsNearTarget(u32 shipId, const OBJ_DEF& ship, Test test) {
  const i32 reach = AttackReach(ship);
  return std::ranges::any_of(FindAround(ship, reach), [&](u32 id) {
    const OBJ_DEF* other = FindLiveObject(id);
    return other && test(*other) && MakeCandidate(shipId, ship, reach, id, 0);
  });
}

// Whether a ship has anything left to attack others with. Bombs only fall on planets. Boarders leave enough of the crew
// behind, and need a gap in the shields; shuttles also need a target that stands still.
bool CanStrike(u32 shipId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || IsInHyperspace(*ship) || !IsManned(*ship)) return false;
  const auto isColony = [](const OBJ_DEF& other) { return other.shipType == ShipType::Planet; };
  const auto isUsable = [&](WeaponNumber weapon) {
    return HasAmmunition(*ship, weapon) &&
           (GetWeaponRecord(ship->weaponComponent[SlotOf(weapon)]).type != WeaponType::Bomb ||
            IsNearTarget(shipId, *ship, isColony));
  };
  if (std::ranges::any_of(allWeaponNumbers, isUsable)) return true;
  const auto works = [&](Special special) { return GetObjectExtension(shipId).HasSpecial(special, true); };
  const bool hasFighters = ship->fighters || std::ranges::any_of(ship->squadronIds, [](u32 id) { return id != 0; });
  if (hasFighters && works(Special::FighterBays)) return true;
  const bool beams = works(Special::Transporters);
  const auto isOpen = [&](const OBJ_DEF& other) {
    return (IsShipOrProbe(other.shipType) || other.shipType == ShipType::Station) && (beams || !CanFlee(other)) &&
           std::ranges::count(other.shieldFacing, 0u);
  };
  return (beams || works(Special::AssaultShuttles)) && i32(ship->crew) > GetLeastCrew(ship->shipType) &&
         IsNearTarget(shipId, *ship, isOpen);
}

// Who is to destroy a colony without weapons first fires at the others there who strike. Once nothing that he has left
// in this round can harm them, he turns to the colony: a bomber's few guns must not hold back its bombs, for it seldom
// lives to see a Starbase beaten. An enemy without a generator soon falls silent.
void LeaveColoniesForLater(CAsh& game, u32 shipId, std::vector<Candidate>& candidates) {
  const auto isColony = [](const Candidate& candidate) { return IsUnarmedPlanet(candidate.id); };
  const auto isDanger = [&](const Candidate& candidate) {
    return CanStrike(candidate.id) && CanBeHarmed(FindObject(candidate.id)->coreState[CoreSlot::Generator]) &&
           game.CanAnyWeaponEngage(shipId, candidate.id);
  };
  if (std::ranges::any_of(candidates, isColony) && std::ranges::any_of(candidates, isDanger))
    std::erase_if(candidates, isColony);
}

// On the galaxy map, who can't strike back goes on with his orders.
bool MayEngage(const TASKFORCE_DEF& taskForce) {
  return IsCombatRunning() || std::ranges::any_of(ShipsOf(taskForce), CanStrike);
}

// Whether its task force could harm that one: it has arms, and comes, reaches so far or sends fighters.
bool Threatens(u32 shipId, u32 otherId) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  if (!taskForce || !HasArms(*taskForce)) return false;
  if (!quorvex_helpers::IsShipBusy(shipId) ||
      (ship.fighters && GetObjectExtension(shipId).HasSpecial(Special::FighterBays, true)))
    return true;
  return std::ranges::any_of(allWeaponNumbers, [&](WeaponNumber weapon) {
    return HasAmmunition(ship, weapon) &&
           pAsh->GetWeaponTargetDistance(shipId, weapon, otherId, TargetKind::Object) >= 0;
  });
}

// An enemy who is armed and near enough to harm the ship.
bool IsDanger(u32 shipId, const OBJ_DEF& ship, u32 otherId) {
  return MakeCandidate(shipId, ship, AttackReach(ship), otherId, 0) && Threatens(otherId, shipId);
}

// Its order takes the ship's task force somewhere else, or to a place where it doesn't mean to fight.
bool HasErrand(const OBJ_DEF& ship, const TASKFORCE_DEF& taskForce) {
  using enum Order;
  const GalaxyCell own{ship.sector, ship.subSector};
  if (taskForce.order == Patrol) return own != GalaxyCell{taskForce.targetSector, taskForce.targetSubSector};
  if (taskForce.order == AttackColony || taskForce.order == DestroyColony || taskForce.order == DefendTarget) {
    const OBJ_DEF* goal = FindLiveObject(taskForce.targetId);
    return goal && own != GalaxyCell{goal->sector, goal->subSector};
  }
  constexpr Order ways[] = {MoveToSector, SurveyStar, Colonize,     Rally, Dock,       Refit,       InvadePlanet,
                            ReturnHome,   Dig,        SurveyPlanet, Orbit, LoadTroops, UnloadTroops};
  return std::ranges::find(ways, taskForce.order) != std::end(ways);
}

// On the galaxy map a fight stops both where they are. Who can't harm each other pass by: they would stand for ever. So
// would who fires at Shipyards or a Stargate on his way: they mend themselves. A Starbase whose guns are silent fires
// again next year, and keeps soldiers off.
bool HasFightWith(u32 shipId, u32 targetId) {
  const OBJ_DEF* target = FindObject(targetId);
  if (!target || IsCombatRunning() || Threatens(targetId, shipId)) return target;
  const OBJ_DEF& ship = *FindObject(shipId);
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  const bool neverFires = target->shipType == ShipType::Shipyard || target->shipType == ShipType::Stargate;
  return !(neverFires && taskForce && HasErrand(ship, *taskForce)) && Threatens(shipId, targetId);
}

}  // namespace

bool IsThreatened(u32 shipId, std::span<const u32> others) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || IsInHyperspace(*ship) || IsUnarmedPlanet(shipId)) return false;
  const auto isEngaged = [](u32 id) {
    const TASKFORCE_DEF* taskForce = FindTaskForce(FindObject(id)->taskForceId);
    return taskForce && taskForce->engaged;
  };
  // Who attacks a colony by order isn't engaged, and yet fires at the ships around it.
  const auto fights = [&, isShipEngaged = isEngaged(shipId)](u32 id) {
    return isShipEngaged || isEngaged(id) || FindObject(id)->provocation[ship->owner] != 0;
  };
  return std::ranges::any_of(others, [&](u32 id) { return fights(id) && IsDanger(shipId, *ship, id); });
}

bool IsAboutToFight(u32 shipId, std::span<const u32> others) {
  const OBJ_DEF& ship = *FindObject(shipId);
  const TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  return taskForce && IsOnGuard(*taskForce) && CanStrike(shipId) &&
         std::ranges::any_of(others, [&](u32 id) { return IsDanger(shipId, ship, id); });
}

ActionTarget CAsh::ChooseCombatTarget(u32 shipId, u32 targetId, TargetKind targetKind) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship || (IsInstancedCombatOn() && !IsCombatRunning()) || IsUnarmedPlanet(shipId)) return {};
  if (ship->shipType == ShipType::Missile) return KeepMissileTarget(targetId, targetKind);

  std::vector<Candidate> candidates = FindCandidates(shipId, *ship, targetKind == TargetKind::Object ? targetId : 0);
  LeaveColoniesForLater(*this, shipId, candidates);
  if (candidates.empty()) return {0, TargetKind::Object};
  const Candidate first = TakeBest(*this, shipId, candidates);
  Candidate next = first;
  while (!IsInWeaponRange(*ship, next.distance)) {
    if (candidates.empty()) return {first.id, TargetKind::Object};  // out of reach: close in on the worst
    next = TakeBest(*this, shipId, candidates);
  }
  return {next.id, TargetKind::Object};
}

EngageResult CAsh::EngageTarget(u32 shipId, u32 targetId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const OBJ_DEF* target = FindLiveObject(targetId);
  TASKFORCE_DEF* taskForce = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce || !target || ship->shipType == ShipType::Missile || ship->owner == target->owner ||
      IsUnarmedPlanet(shipId) || !MayEngage(*taskForce))
    return EngageResult::Impossible;
  EngageResult result = EngageResult::AlreadyEngaged;
  if (!taskForce->engaged) {
    taskForce->engaged = 1;
    taskForce->engagedTargetId = targetId;
    taskForce->engagedTargetKind = TargetKind::Object;
    InitTaskforceIndex().Refile(ship->taskForceId);
    for (OBJ_DEF& member : LiveShipsOf(*taskForce)) {
      if (IsInHyperspace(member)) continue;
      member.order = ShipAction::Idle;
      member.actionTarget = targetId;
      member.actionTargetKind = TargetKind::Object;
    }
    result = EngageResult::EngagedNow;
  }
  FollowFight(target->owner == playerRaceId ? targetId : shipId);
  return result;
}

EngageResult CAsh::CheckTaskforceEngagement(u32 shipId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const TASKFORCE_DEF* taskForce = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce) return EngageResult::Impossible;
  const bool peace = IsInstancedCombatOn() && !IsCombatRunning();
  if (peace || !MayEngage(*taskForce) ||
      (ship->shipType == ShipType::Squadron && taskForce->order == Order::RecallFighters)) {
    quorvex_helpers::DisengageTaskForce(ship->taskForceId, false);
    return EngageResult::Impossible;
  }
  if (ship->shipType == ShipType::Missile) return EngageResult::Impossible;
  // Its escort fights for itself, and may be too far away to see the same enemies.
  if (!IsCombatRunning() && !CanStrike(shipId)) return EngageResult::Impossible;
  if (taskForce->engaged) {
    // Who is too far away to see an enemy doesn't end the others' fight.
    const auto fights = [this](u32 id) {
      const OBJ_DEF* member = FindLiveObject(id);
      return member && (IsCombatRunning() || CanStrike(id)) &&
             HasFightWith(id, ChooseCombatTarget(id, member->actionTarget, member->actionTargetKind).id);
    };
    if (std::ranges::none_of(ShipsOf(*taskForce), fights))
      quorvex_helpers::DisengageTaskForce(ship->taskForceId, false);
    return EngageResult::Impossible;
  }
  const u32 targetId = ChooseCombatTarget(shipId, 0, TargetKind::None).id;
  if (!HasFightWith(shipId, targetId)) return EngageResult::Impossible;
  const OBJ_DEF* target = FindObject(targetId);
  const CRace* race = ship->owner < raceSlots && target->owner < raceSlots ? races[ship->owner] : nullptr;
  if (race && race->GetEncounterReaction(shipId, targetId) != Order::AttackTarget) return EngageResult::Impossible;
  return EngageTarget(shipId, targetId);
}

bool CAsh::CanAnyWeaponEngage(u32 shipId, u32 targetId) {
  for (const WeaponNumber weapon : allWeaponNumbers) {
    if (WeaponAllowsTargetKind(shipId, weapon, TargetKind::Object, targetId) &&
        CanWeaponEngageTarget(shipId, weapon, targetId, TargetKind::Object) &&
        ShipHasUsableWeapon(shipId, weapon, false))
      return true;
  }
  return false;
}
