#include "screens/galaxy_map/orders/OrderRules.h"

#include <algorithm>
#include <optional>
#include <set>
#include <tuple>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/colonies/PlanetThreats.h"
#include "race/diplomacy/Relations.h"
#include "screens/galaxy_map/ShipChecks.h"

std::string OrderScriptKey(galaxyMapView::OrderKind orderKind) {
  using namespace galaxyMapView;
  switch (orderKind) {
    case OrderKind::SurveyPlanet:
      return "survey planet";
    case OrderKind::Dig:
      return "dig";
    case OrderKind::Colonize:
      return "colonize";
    case OrderKind::Invade:
      return "invade";
    case OrderKind::Orbit:
      return "orbit";
    case OrderKind::LoadTroops:
      return "loadTroops";
    case OrderKind::UnloadTroops:
      return "unloadTroops";
    case OrderKind::RedeployTroops:
      return "redeployTroops";
    case OrderKind::DestroyColony:
      return "bombard planet";
    case OrderKind::Patrol:
      return "patrol";
    case OrderKind::SurveySystem:
      return "survey system";
    case OrderKind::MoveTo:
      return "moveTo";
    default:
      return "";
  }
}

namespace galaxyMapView {

namespace {

// What at least one of the ships has or does.
struct Abilities {
  bool hasColonizerPod = false, hasTroopPod = false, inOrbit = false, canBombard = false;
  bool orbitsColony = false, orbitsUndefendedForeign = false, orbitsOnlySafeFriendly = false;
  bool carriesTroops = false, hasTroopRoom = false;
};

bool HasPod(const OBJ_DEF& ship, Special kind) {
  return std::ranges::find(ship.specialKind, kind) != std::end(ship.specialKind);
}

bool CanBombard(u32 shipId, const OBJ_DEF& ship) {
  const CRace* race = FindRace(int(ship.owner));
  return race && pAsh->CanWeaponEngageTarget(shipId, WeaponNumber::Any, race->GetCapitalPlanet(), TargetKind::Planet);
}

void LookAtOrbits(u32 shipId, Abilities& can) {
  const int player = GetPlayerId();
  bool allSafe = true;
  for (const u32 planetId : quorvex_helpers::FindPlanetsAtShip(shipId)) {
    const int owner = FindPlanet(planetId)->owner;
    const bool isFriendly = quorvex_helpers::AreAllied(player, owner);
    can.inOrbit = true;
    can.orbitsColony |= owner >= 0;
    can.orbitsUndefendedForeign |= !isFriendly && !quorvex_helpers::IsPlanetDefended(planetId, true);
    allSafe &= isFriendly && quorvex_helpers::FindThreatsToPlanet(planetId) == 0;
  }
  can.orbitsOnlySafeFriendly |= allSafe;
}

Abilities FindAbilities(const std::vector<u32>& ships) {
  Abilities can;
  for (const u32 shipId : ships) {
    const OBJ_DEF& ship = *FindObject(shipId);
    can.hasColonizerPod |= HasPod(ship, Special::ColonyPods);
    can.canBombard = can.canBombard || CanBombard(shipId, ship);
    LookAtOrbits(shipId, can);
    if (!HasPod(ship, Special::TroopPods)) continue;
    can.hasTroopPod = true;
    can.carriesTroops |= ship.soldiers > 0;
    can.hasTroopRoom |= ship.soldiers < GetTroopCapacity(ship);
  }
  return can;
}

// --- What is listed

bool IsAdministrative(OrderKind kind) {
  return kind >= OrderKind::Rename && kind <= OrderKind::CancelRefit;
}

bool IsListed(OrderKind kind, const Abilities& can) {
  switch (kind) {
    case OrderKind::Colonize:
      return can.hasColonizerPod;
    case OrderKind::Invade:
    case OrderKind::LoadTroops:
    case OrderKind::UnloadTroops:
    case OrderKind::RedeployTroops:
      return can.hasTroopPod;
    case OrderKind::DestroyColony:
      return can.canBombard && !IsInstancedCombatOn();
    case OrderKind::CancelRefit:
      return false;
    default:
      return true;
  }
}

// --- What speaks against it. The last reason stands.

std::optional<OrderRefusal> RefuseColonizing(const std::vector<u32>& ships) {
  bool damaged = false, needsRefit = false;
  for (const u32 shipId : ships) {
    const OBJ_DEF& ship = *FindObject(shipId);
    const auto* pod = std::ranges::find(ship.specialKind, Special::ColonyPods);
    if (pod == std::end(ship.specialKind)) continue;
    const ComponentState state = ship.specialStatus[pod - ship.specialKind];
    if (state == ComponentState::Working) return std::nullopt;
    damaged |= state == ComponentState::Damaged;
    needsRefit |= state == ComponentState::Destroyed || state == ComponentState::Used;
  }
  return needsRefit ? OrderRefusal::PodsNeedRefit : damaged ? OrderRefusal::PodsDamaged : OrderRefusal::NoColonizerPods;
}

std::optional<OrderRefusal> RefuseRedeploying(const Abilities& can) {
  if (!can.orbitsUndefendedForeign && !can.orbitsOnlySafeFriendly) return OrderRefusal::PlanetDefended;
  if (!can.hasTroopPod) return OrderRefusal::NoTroopPods;
  if (!can.inOrbit) return OrderRefusal::NotInOrbit;
  if (!can.orbitsColony) return OrderRefusal::NotColonized;
  return std::nullopt;
}

std::optional<OrderRefusal> FindRefusal(OrderKind kind, u32 taskForceId, const std::vector<u32>& ships,
                                        const Abilities& can) {
  switch (kind) {
    case OrderKind::Colonize:
      return RefuseColonizing(ships);
    case OrderKind::Invade:
    case OrderKind::UnloadTroops:
      if (!can.hasTroopPod) return OrderRefusal::NoTroopPods;
      return can.carriesTroops ? std::nullopt : std::optional(OrderRefusal::NoTroopsToUnload);
    case OrderKind::LoadTroops:
      if (!can.hasTroopPod) return OrderRefusal::NoTroopPods;
      return can.hasTroopRoom ? std::nullopt : std::optional(OrderRefusal::NoTroopRoom);
    case OrderKind::RedeployTroops:
      return RefuseRedeploying(can);
    case OrderKind::Refit:
      return quorvex_helpers::FindNearestRefitSite(taskForceId) ? std::nullopt
                                                                : std::optional(OrderRefusal::NoShipyard);
    default:
      return std::nullopt;
  }
}

}  // namespace

std::vector<OfferedOrder> ListOrders(u32 taskForceId) {
  const std::vector<u32> ships = GetShips(taskForceId);
  if (ships.empty()) return {};
  if (AnyShipBeingRefit(ships)) return {{OrderKind::CancelRefit, ""}};
  const bool isStation = FindObject(ships.front())->shipType == ShipType::Station;
  const Abilities can = FindAbilities(ships);
  std::vector<OfferedOrder> orders;
  for (const OrderKind kind : allOrderKinds) {
    if ((isStation && !IsAdministrative(kind)) || !IsListed(kind, can)) continue;
    const auto refusal = FindRefusal(kind, taskForceId, ships, can);
    orders.push_back({kind, refusal ? galaxyOrderDisabledReasons[*refusal] : ""});
  }
  return orders;
}

}  // namespace galaxyMapView
