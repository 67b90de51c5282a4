#include "app/CAsh.h"

#include "ai/Battlefield.h"
#include "data/files/ModManager.h"
#include "engine/AnimationSet.h"
#include "fleet/combat/CombatDirector.h"
#include "fleet/combat/CombatInstance.h"
#include "fleet/ships/CommandPoints.h"
#include "foundation/Events.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/LoggedSection.h"
#include "galaxy/PlainDoor.h"
#include "game/new_game/NebulaRegions.h"
#include "quest/QuestManager.h"
#include "quest/actions/ActionListener.h"
#include "race/CRace.h"

CAsh* pAsh = nullptr;

namespace {

std::unique_ptr<GameSettings> ReadSettings(const char* name, const std::string& path, const std::string& defaults) {
  const LoggedSection section(name);
  auto settings = std::make_unique<GameSettings>();
  settings->Load(path, defaults, false);
  return settings;
}

void MergeModSettings(GameSettings& sounds, GameSettings& fonts) {
  const LoggedSection section("Mod SFX and Fonts");
  ModManager::Instance().ForEachEnabledMod([&](const ModInfo& mod) {
    sounds.Load(CombinePath(mod.folder, "map_sfx.ini"), "", true);
    fonts.Load(CombinePath(mod.folder, "Fonts/fonts.ini"), "", true);
  });
}

}  // namespace

// All that the rules need. StartUp adds what a window needs; whether that fills the screen makes no difference here.
CAsh::CAsh(bool)
    : preferences(ReadSettings("GameSettings", GetSettingsPath(), "DefaultQuorvex.ini")),
      soundSettings(ReadSettings("SFX", "map_sfx.ini", "")),
      fontSettings(ReadSettings("Fonts", "Fonts/fonts.ini", "")),
      door(std::make_unique<PlainDoor>()),
      eventManager(std::make_shared<EventManager>()),
      questManager(std::make_shared<QuestManager>(eventManager)),
      actionListener(std::make_shared<QuorvexActionListener>()),
      battlefield(std::make_shared<CBattlefield>()),
      combatInstance(std::make_unique<CombatInstance>()),
      combatDirector(std::make_unique<CombatDirector>()),
      commandPointCollector(std::make_unique<CommandPointCollector>()) {
  eventManager->Register(actionListener);
  MergeModSettings(*soundSettings, *fontSettings);
  nebulaLayouts = MakeNebulaLayouts();
  CreateEngine();
}

CAsh::~CAsh() {
  for (CRace* race : races) delete race;
}
