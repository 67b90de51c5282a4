#include "app/CAsh.h"

#include "ai/Battlefield.h"
#include "engine/AnimationSet.h"
#include "fleet/CombatDirector.h"
#include "fleet/CombatInstance.h"
#include "fleet/CommandPoints.h"
#include "foundation/Events.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "game/Door.h"
#include "game/NebulaRegions.h"
#include "quest/QuestManager.h"
#include "quest/actions/ActionListener.h"
#include "race/CRace.h"

CAsh* pAsh = nullptr;

namespace {

std::unique_ptr<GameSettings> LoadSettings(const std::string& path, const std::string& defaults) {
  auto settings = std::make_unique<GameSettings>();
  settings->Load(path, defaults, false);
  return settings;
}

}  // namespace

// All that the rules need. Who opens a window adds the rest.
CAsh::CAsh(bool)
    : preferences(LoadSettings(CombinePath(GetUserDataFolder(), "Quorvex.ini"), "DefaultQuorvex.ini")),
      soundSettings(LoadSettings("map_sfx.ini", "")),
      fontSettings(LoadSettings("Fonts/fonts.ini", "")),
      door(MakePlainDoor()),
      eventManager(std::make_shared<EventManager>()),
      questManager(std::make_shared<QuestManager>(eventManager)),
      actionListener(std::make_shared<QuorvexActionListener>()),
      battlefield(std::make_shared<CBattlefield>()),
      combatInstance(std::make_unique<CombatInstance>()),
      combatDirector(std::make_unique<CombatDirector>()),
      commandPointCollector(std::make_unique<CommandPointCollector>()) {
  eventManager->Register(actionListener);
  nebulaLayouts = MakeNebulaLayouts();
  CreateEngine();
}

CAsh::~CAsh() {
  for (CRace* race : races) delete race;
}
