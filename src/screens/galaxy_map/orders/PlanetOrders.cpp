#include "screens/galaxy_map/orders/PlanetOrders.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/invasion/Troops.h"
#include "fleet/planets/Colony.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/colonies/PlanetThreats.h"
#include "race/diplomacy/Relations.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"

namespace galaxyMapView {

namespace {

struct Click {
  u32 taskForceId, planetId;
  CRace* race;  // of the task force
  const PLANET_DEF& planet;
};

bool Reject(MapMessage message, const std::string& name) {
  RejectCommand(FormatString(galaxyMapMessages[message], name));
  return false;
}

bool Reject(MapMessage message, const Click& click) {
  return Reject(message, quorvex_helpers::GetPlanetName(click.planetId));
}

CRace* GetOwner(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  return taskForce ? FindRace(int(taskForce->owner)) : nullptr;
}

// Refused as a whole while a ship takes no orders: the task force keeps what it was doing, and the choice stands.
bool Give(u32 taskForceId, u32 target, Order order, u32 extra = 0) {
  if (!SetTaskForceOrder(taskForceId, target, GetOwner(taskForceId), order, extra)) {
    RejectCommand(lockedShipMessage);
    return false;
  }
  ResetSelection();
  return true;
}

bool Give(const Click& click, Order order, TargetKind targetKind = TargetKind::None) {
  return Give(click.taskForceId, click.planetId, order, ToNumber(targetKind));
}

bool Survey(const Click& click) {
  if (click.race->CanSeePlanetDetails(click.planetId)) {
    return Reject(click.planet.climate == Climate::GasGiant ? MapMessage::GasGiantSurvey : MapMessage::AlreadySurveyed,
                  click);
  }
  return Give(click, Order::SurveyPlanet);
}

bool Invade(const Click& click) {
  const int owner = click.planet.owner, race = click.race->raceId;
  if (owner < 0) return Reject(MapMessage::NobodyToInvade, click);
  if (quorvex_helpers::AreAllied(race, owner)) return Reject(MapMessage::OccupiedByAlly, click);
  if (quorvex_helpers::HasArmistice(race, owner)) return Reject(MapMessage::UnderArmistice, click);
  if (quorvex_helpers::IsPlanetDefended(click.planetId, true)) return Reject(MapMessage::Defended, click);
  const bool lands = std::ranges::any_of(GetShips(click.taskForceId), [&](u32 shipId) {
    return FindObject(shipId)->soldiers > 0 && IsAtPlanet(shipId, click.planetId);
  });
  if (!lands) {
    if (!Give(click, Order::InvadePlanet, TargetKind::Planet)) return false;
  } else {
    if (HasLockedShip(click.taskForceId)) return Give(click, Order::InvadePlanet);
    SetTaskForceOrder(click.taskForceId, 0, click.race, Order::Stop, 0);  // whatever it was to do before
    quorvex_helpers::LandTroopsAtPlanet(race, click.planetId);
    CallOffAttacks(race, {&click.planetId, 1});  // as when they are sent there
    if (TaskForceHandle(click.taskForceId).HasTroopsAboard())
      SetTaskForceOrder(click.taskForceId, click.planetId, click.race, Order::InvadePlanet, TargetKind::Planet);
    ResetSelection();
  }
  view.orderFeedbackAttributes.Set("invadePlanetId", u32(click.planetId));
  view.orderFeedbackAttributes.Set("invadePlanetTroopsLanded", bool(lands));
  return true;
}

bool Unload(const Click& click) {
  const int owner = click.planet.owner, race = click.race->raceId;
  if (MayUnloadTroops(race, click.planetId)) return Give(click, Order::UnloadTroops);
  if (owner < 0) return Reject(MapMessage::CannotUnload, click);
  return Reject(quorvex_helpers::HasArmistice(race, owner) ? MapMessage::UnderArmistice : MapMessage::Defended, click);
}

// --- Bombarding

bool SendToBombard(u32 taskForceId, u32 planetId) {
  return Give(taskForceId, GetPlanetObjectId(planetId), Order::DestroyColony, ToNumber(TargetKind::Object));
}

// Only a race that is no enemy makes the player think twice.
bool AsksBeforeBombarding(Relation relation) {
  return relation >= Relation::Alliance && relation <= Relation::Neutral;
}

bool Bombard(const Click& click) {
  const int owner = click.planet.owner, player = GetPlayerId();
  if (owner < 0) return Reject(MapMessage::NothingToBombard, click);
  if (owner == player) return Reject(MapMessage::BombardingOwnColony, click);
  if (quorvex_helpers::HasArmistice(player, owner)) return Reject(MapMessage::UnderArmistice, click);
  const Relation relation = quorvex_helpers::GetRelationStatus(owner, player);
  if (!AsksBeforeBombarding(relation) || !pAsh->modalDialogue) return SendToBombard(click.taskForceId, click.planetId);
  BombardPlanetModalCallBack::instance.bombard = [getTaskForce = FollowTaskForce(click.taskForceId),
                                                  planetId = click.planetId] {
    if (SendToBombard(getTaskForce(), planetId)) AcceptCommand(OrderKind::DestroyColony);
  };
  pAsh->modalDialogue->Ask(
      {.title = galaxyMapMessages[MapMessage::BombardTitle],
       .text = FormatString(galaxyMapMessages[MapMessage::BombardQuestion], raceRelationNamesForSentence[relation],
                            quorvex_helpers::GetRacePluralName(owner)),
       .buttons = ModalDialogue::YesOrNo(),
       .callback = &BombardPlanetModalCallBack::instance});
  return false;
}

// True: given, and to be confirmed.
bool GiveOrder(OrderKind kind, const Click& click) {
  switch (kind) {
    case OrderKind::SurveyPlanet:
    case OrderKind::SurveySystem:
      return Survey(click);
    case OrderKind::Dig:
      return click.planet.climate == Climate::GasGiant ? Reject(MapMessage::GasGiantDig, click)
                                                       : Give(click, Order::Dig);
    case OrderKind::Colonize:
      if (FindColonyObstacle(*click.race, click.planetId) != ColonyObstacle::None)
        return Reject(MapMessage::CannotColonize, click);
      return Give(click, Order::Colonize);
    case OrderKind::Invade:
      return Invade(click);
    case OrderKind::Orbit:
      return Give(click, Order::Orbit);
    case OrderKind::LoadTroops:
      if (click.planet.troops[pAsh->playerRaceId] == 0) return Reject(MapMessage::NoTroopsToLoad, click);
      return Give(click, Order::LoadTroops);
    case OrderKind::UnloadTroops:
      return Unload(click);
    case OrderKind::DestroyColony:
      return Bombard(click);
    default:
      return false;
  }
}

void OrderSurvey(const SubSector& cell) {
  if (const u32 system = quorvex_helpers::GetSystemInSubSector(cell.sector, cell.subSector)) {
    OrderToStar(system);
  } else {
    RejectCommand(galaxyMapMessages[MapMessage::EmptySector]);
  }
}

}  // namespace

bool IsPlanetOrder(OrderKind orderKind) {
  return (orderKind >= OrderKind::SurveyPlanet && orderKind <= OrderKind::DestroyColony &&
          orderKind != OrderKind::RedeployTroops) ||
         orderKind == OrderKind::SurveySystem;
}

void OrderToPlanet(u32 planetId) {
  const u32 taskForceId = view.selectedTaskForce;
  const PLANET_DEF* planet = FindPlanet(planetId);
  CRace* race = GetOwner(taskForceId);
  if (!planet || !race) return;
  const OrderKind kind = view.pendingOrder;
  if (GiveOrder(kind, {taskForceId, planetId, race, *planet})) AcceptCommand(kind);
}

void OrderToStar(u32 systemId) {
  const u32 taskForceId = view.selectedTaskForce;
  CRace* race = GetOwner(taskForceId);
  if (!race) return;
  if (race->IsSystemExplored(systemId)) {
    Reject(MapMessage::AlreadySurveyed, quorvex_helpers::GetSystemName(systemId));
  } else if (Give(taskForceId, systemId, Order::SurveyStar)) {
    AcceptCommand(OrderKind::SurveySystem);
  }
}

void OrderToCell(const SubSector& cell) {
  const u32 taskForceId = view.selectedTaskForce;
  if (LeavesSupplyRange(taskForceId, cell)) {
    CheckSupplyUnderPointer(cell);  // says why
  } else if (view.pendingOrder == OrderKind::Patrol) {
    if (Give(taskForceId, cell.sector, Order::Patrol, cell.subSector)) AcceptCommand(OrderKind::Patrol);
  } else if (view.pendingOrder == OrderKind::SurveySystem) {
    OrderSurvey(cell);
  } else {
    AcceptMove(cell);
  }
}

bool AcceptMove(const SubSector& target) {
  const bool stays = target == pAsh->GetCurrentSubSector();
  const bool given = stays ? Give(view.selectedTaskForce, 0, Order::Stop)
                           : Give(view.selectedTaskForce, target.sector, Order::MoveToSector, target.subSector);
  if (!given) return false;
  guiContext.PlaySound("gmMoveAccepted");
  MarkListsStale();
  AutoSelectIdleTaskForce();
  return true;
}

BombardPlanetModalCallBack BombardPlanetModalCallBack::instance;

void BombardPlanetModalCallBack::operator()(ModalDialogue& dialogue, int, int button) {
  if (const std::function<void()> order = button == 0 ? bombard : nullptr) order();
  dialogue.Show(false, dialogueFade);
}

}  // namespace galaxyMapView
