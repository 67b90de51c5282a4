// Operations of the fleets that aren't built yet: each does nothing and answers neutrally.
#include "fleet/CombatQueries.h"
#include "app/CAsh.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/OrderSteps.h"
#include "fleet/ShipNames.h"
#include "fleet/TacticalRound.h"

#include "fleet/TaskForces.h"
#include "fleet/Troops.h"

void CAsh::RunTacticalRound() {}
void CAsh::BeginTacticalRound() {}
void CAsh::ResolveTacticalRoundsUnseen() {}
bool CAsh::ExecuteShipTurn(u32, bool) {
  return false;
}
bool CAsh::IsShipInFocus(u32) {
  return false;
}
bool CAsh::IsFocusInContact(u32) {
  return false;
}
void CAsh::UpdateTaskforceReports(u32) {}
void CAsh::UpdateTaskForceCycle(u32) {}
bool CAsh::FocusSectorCamera(u32, u32, int) {
  return false;
}
bool CAsh::IsShipInView(u32) {
  return false;
}
void CAsh::FocusFirstVisibleShipInSubSector() {}
void CAsh::SetShipPosition(u32, i32, i32) {}
void CAsh::FireArriveAtSector(u32) {}
u32 CAsh::GetCellCommunicationPercent(u32, u32) {
  return 0;
}
u32 CAsh::GetCellMovementPercent(u32, u32) {
  return 0;
}
u32 CAsh::GetCellSensorPercent(u32, u32) {
  return 0;
}
void CAsh::SetSystemPresenceFlags(u32, int, int) {}
void CAsh::ClearSystemPresenceFlags(u32, int) {}
bool CAsh::ColonizePlanet(u32, int) {
  return false;
}
float CAsh::ComputeTravelTime(u32, u32, i32, i32, std::optional<i32>, std::optional<i32>, int*, int*) {
  return 0;
}
float CAsh::GetTaskforceTravelTime(u32, i32, i32, std::optional<i32>, std::optional<i32>, int*, int*) {
  return 0;
}
u32 CAsh::GetTaskforceETA(u32, u32, u32, u32, u32, int*, int*) {
  return 0;
}
int CAsh::GetHyperspaceRoute(u32, u32) {
  return 0;
}
bool CAsh::HyperspaceArrival(u32) {
  return false;
}
bool CAsh::HyperspaceReturn(u32) {
  return false;
}
int CAsh::SetMoveDestination(u32, u32, u32) {
  return 0;
}
int CAsh::PlaceOrbitalMove(u32) {
  return 0;
}
u32 CAsh::GetTurnCostToward(u32, i32, i32) {
  return 0;
}
u32 CAsh::GetTurnStepsCost(u32, u32) {
  return 0;
}
u32 CAsh::GetAffordableTurnSteps(u32, u32, u32) {
  return 0;
}
GalaxyPoint CAsh::FindFreeCellBeside(GalaxyPoint, GalaxyPoint, u32) {
  return {};
}
bool CAsh::StepShipMove(u32, bool) {
  return false;
}
bool CAsh::ExecuteMoveOrder(u32) {
  return false;
}
bool CAsh::BeginShipMoveAnimation(u32, u32, i32, i32) {
  return false;
}
bool CAsh::TurnShipToward(u32, i32, i32, bool) {
  return false;
}
u32 CAsh::AnimateJump(u32) {
  return 0;
}
u32 CAsh::AnimateMovement(u32) {
  return 0;
}
ActionTarget CAsh::ChooseCombatTarget(u32, u32, u32) {
  return {};
}
int CAsh::EngageTarget(u32, u32) {
  return 0;
}
int CAsh::CheckTaskforceEngagement(u32) {
  return 0;
}
bool CAsh::CanAnyWeaponEngage(u32, u32) {
  return false;
}
i32 CAsh::GetWeaponTargetDistance(u32, int, u32, u32) {
  return -1;
}
bool CAsh::CanWeaponEngageTarget(u32, int, u32, u32) {
  return false;
}
bool CAsh::IsWithinSurveyRange(u32, u32, u32) {
  return false;
}
bool CAsh::HasPowerForEngines(u32) {
  return false;
}
bool CAsh::ToggleShipSystemPower(u32, u32, u32, bool) {
  return false;
}
void CAsh::ClearHostileTargets(int, int) {}
bool CAsh::CheckBoardingRange(u32, u32, bool) {
  return false;
}
bool CAsh::BoardShip(u32, u32, bool) {
  return false;
}
void CAsh::ResolveBoardingFight(u32) {}
bool CAsh::DestroyShip(u32, u32, bool) {
  return false;
}
void CAsh::ReverseEngineerShip(int, u32) {}
void CAsh::CaptureKnowledge(int, int, u32) {}
void CAsh::MoveObjectWithMouse(i32, i32, bool) {}
bool CAsh::IsMoveCellUnderCursor(i32, i32) {
  return false;
}
bool CAsh::IsTargetUnderCursor(i32, i32) {
  return false;
}
u32 CAsh::GetSwitchableShipUnderCursor(i32, i32) {
  return 0;
}
u32 CAsh::GetMoveCostToCursor(i32, i32, u32, u32) {
  return 0;
}
bool CAsh::CanReachCursorCell(u32, i32, i32) {
  return false;
}
bool CAsh::IsNewsBroadcastDue() {
  return false;
}

int UpdateTaskforceAction(u32) {
  return 0;
}
std::vector<u32> SplitTaskforce(u32 taskForceId) {
  return {taskForceId};
}
std::string GetShipSpecialName(u32) {
  return {};
}

namespace quorvex_helpers {
void DeleteTaskforce(u32) {}
void ChangeShipOwner(u32, int) {}
bool MoveShipToTaskForce(u32, u32) {
  return false;
}
void DisengageTaskForce(u32, bool) {}
u32 GetTaskForceMinSpeed(u32) {
  return 0;
}
u32 GetTaskForceStrength(u32, bool) {
  return 0;
}
u32 CountTaskForceShipsAtObject(u32) {
  return 0;
}
std::set<u32> GetTaskForcesAtPlanet(u32) {
  return {};
}
std::optional<u32> FindNearestObjectToTaskForce(u32, const std::function<bool(u32)>&) {
  return {};
}
void FireTaskForceInOrbitEvent(u32, u32) {}
std::string GetTaskForceName(u32) {
  return {};
}
std::string DescribeTaskForce(const TASKFORCE_DEF&) {
  return {};
}
std::string GetTaskForceTargetText(const TASKFORCE_DEF&, u32) {
  return {};
}
u32 SumAlliedPlanetFigure(u32, int) {
  return 0;
}
u32 SumAlliedPlanetTroopsLanded(u32, int) {
  return 0;
}
u32 GetAttackingGroundForces(int, u32) {
  return 0;
}
u32 LandTroops(u32, u32) {
  return 0;
}
bool LandTroopsAtPlanet(int, u32, u32&) {
  return false;
}
}  // namespace quorvex_helpers
u32 FindFriendlyStargatePlanet(u32, int) {
  return 0;
}
u32 FindLinkedStar(u32, int) {
  return 0;
}

bool IsCombatRunning() {
  return false;
}
