#include "fleet/task_forces/OrderCompletion.h"

#include "app/CAsh.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/task_forces/Docking.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/OrderSteps.h"
#include "fleet/task_forces/PlanetActions.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/TurnMessages.h"

namespace {

class Completion {
 public:
  explicit Completion(u32 taskForceId)
      : id_(taskForceId), taskForce_(*FindTaskForce(taskForceId)), race_(pAsh->races[taskForce_.owner]) {}

  void Run() {
    switch (taskForce_.order) {
      case Order::MoveToSector:
        EndOrder();
        Report(TurnMessageId::ArrivedAtDestination, MakeShipLink(Screen::GalaxyMap, taskForce_.ships[0]));
        break;
      case Order::SurveyStar:
        EndExploration();
        break;
      case Order::Colonize:
        EndAtPlanet("OnPlanetColonized");
        break;
      case Order::Dig:
        EndAtPlanet("OnPlanetDig");
        break;
      case Order::SurveyPlanet:
        EndAtPlanet("OnPlanetExplored");
        break;
      case Order::Dock:
        EndOrder();
        taskForce_.lastDockTurn = gameState.turn;
        break;
      case Order::Refit:
        EndOrder();
        GetTaskForceExtension(id_).troopTransferTurn = gameState.turn;
        break;
      case Order::Patrol:
        ContinuePatrol();
        break;
      case Order::InvadePlanet:
        AwaitLanding(id_);
        break;
      case Order::DestroyColony:
        if (!IsPlayers()) Restart(Order::ReturnHome);
        break;
      case Order::Orbit:
        ArriveInOrbit();
        break;
      case Order::DefendTarget:
        if (StopTaskForceShips(id_)) Restart(Order::DefendTarget);
        break;
      default:
        EndOrder();
    }
  }

 private:
  bool IsPlayers() const { return taskForce_.owner == pAsh->playerRaceId; }

  void EndOrder() { SetTaskForceOrder(id_, 0, race_, Order::Stop, 0); }

  void Restart(Order order) {
    taskForce_.order = order;
    taskForce_.orderStep = 0;
  }

  void Report(TurnMessageId message, std::shared_ptr<MessageLink> link) {
    if (!IsPlayers()) return;
    AddTurnMessage(MessageCategory::Military, std::move(link), message, ReadText(taskForce_.identifier),
                   ReadText(taskForce_.name));
  }

  // Names a place between the task force's two names.
  void ReportPlace(TurnMessageId message, const std::string& place, std::shared_ptr<MessageLink> link) {
    if (!IsPlayers()) return;
    AddTurnMessage(MessageCategory::Military, std::move(link), message, ReadText(taskForce_.identifier), place,
                   ReadText(taskForce_.name));
  }

  void EndExploration() {
    u32 starId = taskForce_.targetId;
    if (taskForce_.targetKind == TargetKind::Star && race_ && FindStar(starId) && !race_->IsSystemExplored(starId))
      return Restart(Order::SurveyStar);
    if (const PLANET_DEF* planet =
            taskForce_.targetKind == TargetKind::Planet ? FindPlanet(taskForce_.targetId) : nullptr) {
      starId = planet->starId;
      if (const u32 next = race_ ? race_->FindUnsurveyedPlanet(starId) : 0) {
        taskForce_.targetId = next;
        return Restart(Order::SurveyStar);
      }
    }
    EndOrder();
    ReportPlace(TurnMessageId::SystemSurveyed, quorvex_helpers::GetSystemName(starId),
                MakeShipLink(Screen::GalaxyMap, taskForce_.ships[0]));
    ReportAwaitingOrders(id_);
  }

  void EndAtPlanet(const char* event) {
    const u32 planetId = taskForce_.targetId;
    const bool colonising = taskForce_.order == Order::Colonize;
    EndOrder();
    if (!FindSystemToSurvey(taskForce_)) ReportAwaitingOrders(id_);
    const PLANET_DEF* planet = FindPlanet(planetId);
    if (!planet) return;
    if (colonising && planet->owner != i32(taskForce_.owner)) {
      return quorvex_helpers::FireTaskForceInOrbitEvent(id_, planetId);
    }
    if (pAsh->questManager) pAsh->questManager->SetGlobal("$CURRENT_PLANET_ID$", ToString(planetId));
    const STAR_DEF* star = FindStar(planet->starId);
    const u32 leadId = taskForce_.ships[0];
    FireRaceEvent(event, {{"race", quorvex_helpers::RaceIdToScriptValue(taskForce_.owner)},
                          {"systemName", quorvex_helpers::GetSystemName(planet->starId)},
                          {"planetName", quorvex_helpers::GetPlanetName(planetId)},
                          {"planetId", ToString(planetId)},
                          {"sector", ToString(star ? star->sector : 0)},
                          {"subSector", ToString(star ? star->subSector : 0)},
                          {"owner", quorvex_helpers::RaceIdToScriptValue(planet->owner)}});
    // A script may have destroyed the task force, which gives its id to another.
    if (const OBJ_DEF* lead = FindLiveObject(leadId)) {
      quorvex_helpers::FireTaskForceInOrbitEvent(lead->taskForceId, planetId);
    }
  }

  void ContinuePatrol() {
    if (!IsPlayers() && taskForce_.lastDockTurn + 10 < gameState.turn) return EndOrder();
    taskForce_.targetOrbit = GameRand() % 9 + 1;
    Restart(Order::Patrol);
    if (IsPlayers() && race_ && taskForce_.lastDockTurn != gameState.turn && !IsCombatRunning()) ServePatrol();
  }

  // The player's never ends by itself. Once a year the bases that it passes give it what others dock for.
  void ServePatrol() {
    const u32 now = gameState.turn, dock = CheckIfOrderToDock(*race_, id_);
    const bool mayTakeTroops = GetTaskForceExtension(id_).troopTransferTurn < now;
    const u32 barracks = mayTakeTroops ? CheckIfOrderToResupplySoldiers(*race_, id_) : 0;
    if (dock || barracks) taskForce_.lastDockTurn = now;
    for (const u32 id : TaskForceHandle(id_).GetShipIds()) {
      OBJ_DEF* ship = FindLiveObject(id);
      if (!ship) continue;
      ship->actionTargetKind = TargetKind::Planet;
      ship->actionTarget = barracks;
      TrainTroopsAtTarget(id);
      ship->actionTarget = dock;
      RepairAtTarget(id);
      UpgradeAtTarget(id);  // calls squadrons home, which renumbers task forces, and scripts hear of it
    }
  }

  void ArriveInOrbit() {
    const u32 planetId = taskForce_.targetId;
    if (const OBJ_DEF* lead = FindObject(taskForce_.ships[0])) {
      ReportPlace(TurnMessageId::ArrivedInOrbit, quorvex_helpers::GetPlanetName(planetId),
                  MakeSectorLink(Screen::GalaxyMap, lead->sector, lead->subSector));
    }
    EndOrder();
    quorvex_helpers::FireTaskForceInOrbitEvent(id_, planetId);
  }

  u32 id_;
  TASKFORCE_DEF& taskForce_;
  CRace* race_;
};

}  // namespace

void ReportAwaitingOrders(u32 taskForceId) {
  const TASKFORCE_DEF& taskForce = *FindTaskForce(taskForceId);
  if (taskForce.owner != pAsh->playerRaceId) return;
  AddTurnMessage(MessageCategory::Military, MakeShipLink(Screen::GalaxyMap, taskForce.ships[0]),
                 TurnMessageId::AwaitsOrders, ReadText(taskForce.identifier), ReadText(taskForce.name));
}

void TakeBackAwaitingOrders(u32 taskForceId) {
  const TASKFORCE_DEF& taskForce = *FindTaskForce(taskForceId);
  if (taskForce.owner != pAsh->playerRaceId) return;
  RemoveTurnMessage(MessageCategory::Military, TurnMessageId::AwaitsOrders, ReadText(taskForce.identifier),
                    ReadText(taskForce.name));
}

void CompleteOrder(u32 taskForceId) {
  Completion(taskForceId).Run();
}
