#include "screens/galaxy_map/orders/Scrapping.h"

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/SteamAchievementManager.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/ModalDialogue.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/Selection.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/EngageSector.h"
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
  const bool wasSelected = taskForceId == view.selectedTaskForce;
  ScrapShips(GetShips(taskForceId), *taskForce);
  if (wasSelected) ResetSelection();
  view.hoveredTaskForce = 0;
  view.hoveredShip = 0;
  MarkListsStale();
  view.taskForcePanelDirty = true;
  RefreshSystemPanel();
  UpdateEngageSectorButton(int(pAsh->currentSector), int(pAsh->currentSubSector));
  UpdateTreasuryTooltip();
  UpdateTreasury();
}

void ScrapFleetPrompt(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  if (!taskForce || !pAsh->modalDialogue || !IsOwnTaskForce(taskForceId)) return;
  auto& answer = ModalDialogue::GenericCallback::Instance();
  answer.function = [getTaskForce = FollowTaskForce(taskForceId)](ModalDialogue& dialogue, int, int button) {
    if (button == 0) ScrapTaskForce(getTaskForce());
    dialogue.Show(false, dialogueFade);
  };
  pAsh->modalDialogue->Ask({.title = confirmFleetScrap[ConfirmationText::Title],
                            .text = FormatString(confirmFleetScrap[ConfirmationText::Question],
                                                 ReadText(taskForce->name), ReadText(taskForce->identifier)),
                            .buttons = ModalDialogue::YesOrNo(),
                            .callback = &answer,
                            .id = int(taskForceId)});
  if (guiContext.hideDetailWindows) guiContext.hideDetailWindows();
}

}  // namespace galaxyMapView
