// A game without a window that runs the game's own quests. It fires what the screens would fire, presses the dialogues'
// buttons and wins fights by destroying the group. Whatever a script logs fails the test.
#pragma once

#include <gmock/gmock.h>

#include <set>

#include "foundation/Connections.h"
#include "foundation/Events.h"
#include "galaxy/Door.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/Places.h"
#include "galaxy/Reports.h"
#include "game/saves/SaveGame.h"
#include "quest/actions/ActionListener.h"
#include "quest/actions/Notices.h"
#include "support/GameFixture.h"
#include "support/Scripts.h"

struct QuestSwitches {
  bool tutorial = false, missions = false, events = false;
  u32 race = 4;
  GalaxyOptions galaxy{.races = 3};
  u32 planetsPerSystem = 9;
};

class ShippedQuests : public GameFixture {
 protected:
  ShippedQuests() {
    TakeQuestLog();
    game->questManager->LoadQuestData("lang/en/gameData/Quests.har");
    connections_.Add(GetDoorSignals().questDialogueWanted, [this](const QuestPrompt& prompt) {
      shown.push_back(prompt.title);
      EXPECT_EQ(prompt.text.find('$'), std::string::npos);
    });
    connections_.Add(GetDoorSignals().achievementEarned, [this](const std::string& name) { earned.insert(name); });
  }
  void TearDown() override { EXPECT_EQ(TakeQuestLog(), ""); }

  void Begin(const QuestSwitches& switches) {
    GetDoorSignals().dialogueDismissed.Emit();
    shown.clear();
    earned.clear();
    game->preferences->SetBool("Preference_TutorialsEnabled", switches.tutorial);
    game->preferences->SetBool("Preference_QuestsEnabled", switches.missions || switches.tutorial);
    game->InitGameState();
    game->InitNewGame();
    game->playerRaceId = switches.race;
    int left = switches.galaxy.races - 1;
    for (const u32 race : {6, 10, 9, 0, 1, 2, 3, 4, 5, 7, 8})
      game->raceEnabled[race] = race == switches.race || left-- > 0;
    game->qtyStarsIdx = switches.galaxy.starsIdx;
    game->maxPlanetsPerSystem = switches.planetsPerSystem;
    SeedDraws(switches.galaxy.seed);
    game->StartNewGame();
    Set("GALAXY_SIZE", "small");
    Set("RACECHOSEN", ToString(switches.race));
    Set("RANDOMEVENTSENABLED", BoolToString(switches.events));
    Fire("OnBeforeNewGameStart", {{"tutorialEnabled", switches.tutorial ? "TRUE" : "FALSE"}});
    Fire("OnNewGameStart", {{"questsEnabled", switches.missions || switches.tutorial ? "TRUE" : "FALSE"}});
  }

  void Frame() {
    game->eventManager->Update();
    game->questManager->Update();
  }
  void Fire(const char* event, const std::map<std::string, std::string>& values = {}) {
    auto parameters = std::make_shared<ParameterList>();
    for (const auto& [name, value] : values) parameters->SetRaw(name, value);
    FireQuestEvent(*game->eventManager, event, parameters);
    Frame();
  }
  void Year() {
    PlayTurns(1);
    Fire("OnGalaxyMapView");
  }
  // A year that only the scripts notice, so that nobody conquers the idle player in the centuries of a story.
  void QuietYear() {
    GetModifierRegistry().PurgeNonPersistent(false);
    Fire("OnBeforeTurn");
    Fire("OnTurnEnding_PostProcessed");
    Fire("OnGalaxyMapView");
  }

  static bool IsAsked() { return GetDoor().IsDialogueWindowTaken(); }
  void Answer(int button) {
    ASSERT_TRUE(IsAsked());
    game->actionListener->AnswerDialogue(button);
    Frame();
  }

  std::vector<u32> Group(const std::string& name) {
    std::vector<u32> ships;
    game->questManager->GetShipsOfGroup(name, ships);
    return ships;
  }
  void Defeat(const std::string& group) {
    ASSERT_THAT(Group(group), testing::Not(testing::IsEmpty())) << group;
    for (const u32 id : Group(group)) {
      EXPECT_LT(FindObject(id)->attitude[game->playerRaceId], group == "renegades" || group == "elderTyrant" ? 1 : 0);
      game->DestroyShip(id, 0, true);
    }
    Frame();
  }
  int CountQuestShips() {
    int count = 0;
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      const OBJ_DEF* ship = FindLiveObject(id);
      count += ship && !game->questManager->GetShipGroup(GuidToString(ship->guid)).empty();
    }
    return count;
  }

  std::string Get(const std::string& name) { return game->questManager->GetGlobal(name); }
  void Set(const std::string& name, const std::string& value) { game->questManager->SetGlobal(name, value); }
  std::string StageOf(const std::string& group, const std::string& quest) {
    return game->questManager->GetQuestStage(group, quest);
  }

  std::vector<std::string> shown;  // the titles
  std::multiset<std::string> earned;

 private:
  Connections connections_;
};
