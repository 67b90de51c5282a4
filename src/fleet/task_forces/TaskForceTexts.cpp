#include "fleet/task_forces/TaskForceTexts.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

namespace {

std::string DescribePlace(GalaxyCell cell) {
  const u32 starId = quorvex_helpers::GetSystemInSubSector(cell.sector, cell.subSector);
  const CRace* player = FindRace(GetPlayerId());
  const bool known = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars) || (player && player->IsSystemExplored(starId));
  if (starId && known) return quorvex_helpers::GetSystemName(starId);
  return GetCellName(cell.sector, cell.subSector);
}

GalaxyCell PlaceOf(const OBJ_DEF* object) {
  return object ? GalaxyCell{object->sector, object->subSector} : GalaxyCell{};
}

std::string DescribeTarget(const TASKFORCE_DEF& taskForce) {
  if (taskForce.targetKind == TargetKind::Star) return quorvex_helpers::GetSystemName(taskForce.targetId);
  if (taskForce.targetKind == TargetKind::Planet) return quorvex_helpers::GetPlanetName(taskForce.targetId);
  const OBJ_DEF* object = taskForce.targetKind == TargetKind::Object ? FindLiveObject(taskForce.targetId) : nullptr;
  if (!object) return {};
  if (object->planetId) return quorvex_helpers::GetPlanetName(object->planetId);
  return IsSeenBy(*object, pAsh->playerRaceId) ? quorvex_helpers::GetTaskForceName(taskForce.targetId)
                                               : DescribePlace(PlaceOf(object));
}

// The most turns that a ship of the task force still needs for its refit.
std::optional<u32> GetRefitTurns(const TASKFORCE_DEF& taskForce) {
  std::optional<u32> turns;
  for (const u32 id : ShipsOf(taskForce)) {
    if (!FindLiveObject(id)) continue;
    const ObjDef_Extension& extension = GetObjectExtension(id);
    if (!extension.IsRefitPending()) continue;
    const SHIP_DESIGN parts = extension.refitInstall ? *extension.refitInstall : SHIP_DESIGN{};
    const u32 site = extension.GetRefitAtOrbital().value_or(0);
    turns = std::max(turns.value_or(0), quorvex_helpers::GetInstallationTime(parts, site));
  }
  return turns;
}

std::string CountTurns(u32 turns) {
  return FormatString("%1% %2%", ToString(turns), GxyTitles[turns > 1 ? GalaxyTitle::Turns : GalaxyTitle::Turn]);
}

std::string Bracketed(const std::string& text) {
  return text.empty() ? text : FormatString(" [%1%]", text);
}

}  // namespace

std::string DescribeTravelTime(u32 turns) {
  return turns >= endlessTravel ? GxyTitles[GalaxyTitle::NotAvailable] : CountTurns(turns);
}

namespace quorvex_helpers {

std::string GetTaskForceName(u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  const TASKFORCE_DEF* taskForce = ship ? FindTaskForce(ship->taskForceId) : nullptr;
  if (!taskForce) return {};
  const std::string& given = GetTaskForceExtension(ship->taskForceId).displayName;
  if (!given.empty()) return given;
  const OBJ_DEF* lead = FindObject(taskForce->ships[0]);
  if (taskForce->owner != pAsh->playerRaceId || (lead && !IsShipClass(lead->shipType)))
    return taskforceTypesText[taskForce->tfType];
  return ReadText(taskForce->name);
}

std::string DescribeTaskForce(const TASKFORCE_DEF& taskForce) {
  if (const std::optional<u32> turns = GetRefitTurns(taskForce)) return Bracketed(CountTurns(*turns));
  static constexpr Order silentOrders[] = {Order::None,       Order::AttackTaskForce, Order::Stop,         Order::Pool,
                                           Order::PatrolDone, Order::WaitForTarget,   Order::ResumeMission};
  if (std::ranges::find(silentOrders, taskForce.order) != std::end(silentOrders)) return {};
  const GalaxyCell target{taskForce.targetSector, taskForce.targetSubSector};
  if (taskForce.order == Order::Patrol) return Bracketed(DescribePlace(target));
  if (taskForce.order != Order::MoveToSector) return Bracketed(DescribeTarget(taskForce));
  const GalaxyCell here = PlaceOf(FindObject(taskForce.ships[0]));
  if (here == target) return Bracketed(DescribePlace(target));
  return FormatString(" [%1%->%2%]", DescribePlace(here), DescribePlace(target));
}

std::string GetTaskForceTargetText(const TASKFORCE_DEF& taskForce, u32 taskForceId) {
  std::string text = DescribeTaskForce(taskForce);
  std::erase_if(text, [](char letter) { return letter == '[' || letter == ']'; });
  TrimString(text);
  const GalaxyCell here = PlaceOf(FindObject(taskForce.ships[0]));
  const GalaxyCell target{taskForce.targetSector, taskForce.targetSubSector};
  if (taskForce.order != Order::MoveToSector || here == target) return text;
  const u32 turns = pAsh->GetTaskforceETA(taskForceId, here.sector, here.subSector, target.sector, target.subSector);
  return text + Bracketed(DescribeTravelTime(turns));
}

}  // namespace quorvex_helpers
