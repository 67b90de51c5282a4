#include "fleet/OrderCompletion.h"

#include "app/CAsh.h"
#include "fleet/Strength.h"
#include "fleet/TaskForceHandle.h"
#include "fleet/TaskForces.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/PlanetQueries.h"
#include "game/TurnMessages.h"
#include "quest/QuestManager.h"
#include "race/CRace.h"
#include "race/RaceEvents.h"
#include "race/RaceNames.h"
#include "race/TaskForceOrders.h"

namespace {

constexpr int galaxyMap = 18;

class Completion {
 public:
  explicit Completion(u32 taskForceId)
      : id_(taskForceId), taskForce_(*FindTaskForce(taskForceId)), race_(pAsh->races[taskForce_.owner]) {}

  void Run() {
    switch (taskForce_.order) {
      case 2:
        EndOrder();
        Report(91, MakeShipLink(galaxyMap, taskForce_.ships[0]));
        break;
      case 4:
        EndExploration();
        break;
      case 5:
        EndAtPlanet("OnPlanetColonized");
        break;
      case 24:
        EndAtPlanet("OnPlanetDig");
        break;
      case 26:
        EndAtPlanet("OnPlanetExplored");
        break;
      case 7:
        EndOrder();
        taskForce_.lastDockTurn = gameState.turn;
        break;
      case 8:
        EndOrder();
        GetTaskForceExtension(id_).troopTransferTurn = gameState.turn;
        break;
      case 11:
        ContinuePatrol();
        break;
      case 15:
        PrepareLanding();
        EndOrder();
        break;
      case 18:
        if (!IsPlayers()) Restart(21);
        break;
      case 28:
        ArriveInOrbit();
        break;
      case 31:
        if (StopTaskForceShips(id_)) Restart(31);
        break;
      default:
        EndOrder();
    }
  }

 private:
  bool IsPlayers() const { return taskForce_.owner == pAsh->playerRaceId; }

  void EndOrder() { SetTaskForceOrder(id_, 0, race_, 3, 0); }

  void Restart(u32 order) {
    taskForce_.order = order;
    taskForce_.orderStep = 0;
  }

  void Report(int message, std::shared_ptr<MessageLink> link) {
    if (!IsPlayers()) return;
    AddTurnMessage("Military", std::move(link), message, ReadText(taskForce_.identifier), ReadText(taskForce_.name));
  }

  // Names a place between the task force's two names.
  void ReportPlace(int message, const std::string& place, std::shared_ptr<MessageLink> link) {
    if (!IsPlayers()) return;
    AddTurnMessage("Military", std::move(link), message, ReadText(taskForce_.identifier), place,
                   ReadText(taskForce_.name));
  }

  void EndExploration() {
    u32 starId = taskForce_.targetId;
    if (taskForce_.targetKind == 1 && race_ && FindStar(starId) && !race_->IsSystemExplored(starId)) return Restart(4);
    if (const PLANET_DEF* planet = taskForce_.targetKind == 2 ? FindPlanet(taskForce_.targetId) : nullptr) {
      starId = planet->starId;
      if (const u32 next = race_ ? race_->FindUnsurveyedPlanet(starId) : 0) {
        taskForce_.targetId = next;
        return Restart(4);
      }
    }
    EndOrder();
    ReportPlace(41, quorvex_helpers::GetSystemName(starId), MakeShipLink(galaxyMap, taskForce_.ships[0]));
    Report(42, MakeShipLink(galaxyMap, taskForce_.ships[0]));
  }

  void EndAtPlanet(const char* event) {
    const u32 planetId = taskForce_.targetId;
    const bool colonising = taskForce_.order == 5;
    EndOrder();
    Report(42, MakeShipLink(galaxyMap, taskForce_.ships[0]));
    const PLANET_DEF* planet = FindPlanet(planetId);
    if (!planet || (colonising && planet->owner != i32(taskForce_.owner))) return;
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

  // A computer player's soldiers land at the end of the turn; the player is asked.
  void PrepareLanding() {
    PLANET_DEF* planet = IsPlayers() ? nullptr : FindPlanet(taskForce_.targetId);
    if (planet)
      planet->pendingTroops[taskForce_.owner] +=
          CountGroundTroops(nullptr, TaskForceHandle(id_).GetShipIds(), false, {});
  }

  void ContinuePatrol() {
    if (!IsPlayers() && taskForce_.lastDockTurn + 10 < gameState.turn) return EndOrder();
    taskForce_.targetOrbit = GameRand() % 9 + 1;
    Restart(11);
  }

  void ArriveInOrbit() {
    const u32 planetId = taskForce_.targetId;
    if (const OBJ_DEF* lead = FindObject(taskForce_.ships[0])) {
      ReportPlace(45, quorvex_helpers::GetPlanetName(planetId),
                  MakeSectorLink(galaxyMap, lead->sector, lead->subSector));
    }
    EndOrder();
    quorvex_helpers::FireTaskForceInOrbitEvent(id_, planetId);
  }

  u32 id_;
  TASKFORCE_DEF& taskForce_;
  CRace* race_;
};

}  // namespace

void CompleteOrder(u32 taskForceId) {
  Completion(taskForceId).Run();
}
