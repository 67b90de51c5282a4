#include "screens/galaxy_map/orders/Scrapping.h"

#include "app/CAsh.h"
#include "engine/SteamAchievementManager.h"
#include "game/GameState.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/EngageSector.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"
#include "screens/galaxy_map/windows/TopBar.h"

namespace galaxyMapView {

static void ScrapShips(const std::vector<u32>& ships, const TASKFORCE_DEF& taskForce) {
  const bool isPlayers = taskForce.owner == pAsh->playerRaceId;  // the record ends with its last ship
  for (const u32 shipId : ships) {
    const OBJ_DEF* ship = FindLiveObject(shipId);
    if (!ship) continue;
    if (isPlayers) SteamAchievementManager::Instance().IncrementStat("stat_overallShipsScrapped");
    pAsh->ReverseEngineerShip(int(ship->owner), shipId);
    pAsh->DestroyShip(shipId, 0, true);
  }
}

void ScrapTaskForce(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce) return;
  const bool wasSelected = taskForceId == GetSelectedTaskForceId();
  ScrapShips(GetShips(taskForceId), *taskForce);
  if (wasSelected) ResetSelection();
  SetHoveredTaskForceId(0);
  view.hoveredShip = -1;
  MarkListsStale();
  view.taskForcePanelDirty = true;
  RefreshSystemPanel();
  UpdateEngageSectorButton(int(pAsh->currentSector), int(pAsh->currentSubSector));
  UpdateTreasuryTooltip();
  UpdateTreasury();
}

}  // namespace galaxyMapView
