#include "screens/galaxy_map/orders/MapDialogues.h"

#include "app/CAsh.h"
#include "game/GameState.h"
#include "gui/FadeTimes.h"
#include "screens/galaxy_map/orders/Scrapping.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"

namespace galaxyMapView {

ScrapFleetCb ScrapFleetCb::instance;
BombardPlanetModalCallBack BombardPlanetModalCallBack::instance;

void ScrapFleetCb::operator()(ModalDialogue& dialogue, int taskForceId, int button) {
  // The id may have gone to another task force since the question was asked.
  const TASKFORCE_DEF* taskForce = FindTaskForce(u32(taskForceId));
  if (button == 0 && taskForce && taskForce->owner == pAsh->playerRaceId) ScrapTaskForce(u32(taskForceId));
  dialogue.Show(false, dialogueFade);
}

void BombardPlanetModalCallBack::operator()(ModalDialogue& dialogue, int, int button) {
  if (const std::function<void()> order = button == 0 ? bombard : nullptr) order();
  dialogue.Show(false, dialogueFade);
}

}  // namespace galaxyMapView
