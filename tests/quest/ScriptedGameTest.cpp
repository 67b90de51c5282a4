// Scripts in a game without a window: their dialogues, and what they may do at awkward moments.
#include <gmock/gmock.h>

#include "fleet/combat/CombatAction.h"
#include "fleet/combat/WeaponShot.h"
#include "fleet/task_forces/OrderCompletion.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Connections.h"
#include "foundation/Events.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Reports.h"
#include "quest/actions/ActionListener.h"
#include "quest/actions/Notices.h"
#include "support/GameFixture.h"
#include "support/SavedGame.h"
#include "support/Scripts.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

const std::string pirate = "CreateIndependentShip independentId='0' shipType='0' shipDesignId='2' ";
const std::string countUp = "Sum storeAs='n' value1='$n$' value2='1'";

std::string GoTo(const std::string& stage) {
  return "SetQuestStage questGroup='Test' questId='Script' stageId='" + stage + "'";
}
std::string Stage(const std::string& id, const std::string& setup, const std::string& rest = "") {
  return "<Stage id='" + id + "'><Setup>" + Actions(setup) + "</Setup>" + rest + "</Stage>";
}
std::string Option(int textId, const std::string& script) {
  return "<Option textId='" + ToString(textId) + "'>" + Actions(script) + "</Option>";
}
std::string Dialogue(const std::string& id, const std::string& options) {
  return "<Dialogue file='test.xml' dialogueId='" + id + "'>" + options + "</Dialogue>";
}
const std::string letters =
    "<Item id='a'><Text>A</Text></Item><Item id='b'><Text>B</Text></Item>"
    "<Item id='c'><Text>C</Text><Image>/etc/picture.png</Image></Item>";

class ScriptedGame : public GameFixture {
 protected:
  ScriptedGame() {
    StartNewGalaxy({.races = 3});
    TakeQuestLog();
    connections_.Add(GetDoorSignals().questDialogueWanted, [this](const QuestPrompt& prompt) {
      shown.push_back(prompt.text + prompt.image + ":" + prompt.buttons[0] + "," + prompt.buttons[1]);
    });
  }

  std::string Global(const std::string& name) { return game->questManager->GetGlobal(name); }
  std::vector<u32> Group(const std::string& name) {
    std::vector<u32> ships;
    game->questManager->GetShipsOfGroup(name, ships);
    return ships;
  }
  u32 FindOwnShip() {
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      if (objectTable[id - 1].owner == game->playerRaceId && IsShipClass(objectTable[id - 1].shipType)) return id;
    }
    return 0;
  }

  std::vector<std::string> shown;

 private:
  Connections connections_;
};

TEST_F(ScriptedGame, DialoguesWaitForEachOtherButAnAnswerOpensItsOwnAtOnce) {
  const std::string show = "ShowDialogue questGroup='Test' questId='Script' ";
  StartScript(
      Stage("start", show + "stageId='first'", Dialogue("b", Option(2, "CloseModal; SetGlobal key='last' value='b'"))) +
          Stage("first", "", Dialogue("a", Option(0, "") + Option(1, "CompleteJournalEntry;" + GoTo("next")))) +
          Stage("next", "", Dialogue("c", Option(6, "CloseModal") + Option(13, ""))),
      letters);
  game->questManager->Update();
  EXPECT_THAT(shown, ElementsAre("A:YES,NO"));

  game->actionListener->AnswerDialogue(2);
  game->actionListener->AnswerDialogue(1);
  game->questManager->Update();
  EXPECT_THAT(shown, ElementsAre("A:YES,NO", "C:NEXT,"));
  EXPECT_THAT(TakeQuestLog(),
              AllOf(HasSubstr("'entry'"), HasSubstr("Refused image"), HasSubstr("Invalid textId '13'")));

  game->actionListener->AnswerDialogue(0);
  game->questManager->Update();
  game->actionListener->AnswerDialogue(0);
  EXPECT_EQ(shown.back(), "B:OK,");
  EXPECT_EQ(Global("last"), "b");
}

TEST_F(ScriptedGame, AScriptThatCallsItselfCostsOneLineAYear) {
  const std::string again = "Test id='again'";
  const std::string listeners = Listener("OnResult", countUp + ";" + again + ";" + again, "id='again'") +
                                Listener("OnOfficeView", again) +
                                Dialogue("a", Option(2, "SetGlobal key='n' value='0'"));
  // Another quest hears of it first, and isn't to blame.
  const std::string witness =
      "</Quest><Quest id='Witness'>" +
      Stage("start", "",
            Listener("OnResult", "SetGlobal key='seen' value='$n$' bake='true'", "id='again' eventLayer='1'"));
  StartScript(Stage("start", "SetGlobal key='n' value='0'", listeners) + witness, letters);
  game->questManager->StartQuest("Test", "Witness");
  for (int year = 1; year <= 3; ++year, ++gameState.turn) {
    for (int time = 0; time < 1000; ++time) FireRaceEvent("OnOfficeView");
    const std::string log = TakeQuestLog();
    EXPECT_THAT(log, HasSubstr("without end (action '"));
    EXPECT_EQ(std::ranges::count(log, '\n'), 1);
    EXPECT_EQ(Global("n"), ToString(63 * year));  // one at each depth from 2 to 64
    EXPECT_EQ(Global("seen"), ToString(63 * year - 1));
  }
  --gameState.turn;
  game->actionListener->AnswerDialogue(0);
  EXPECT_EQ(Global("n"), "0") << "a window that can't be closed would be the end of the game";
}

TEST_F(ScriptedGame, NoScriptMakesATurnEndlessOrFillsTheMemory) {
  std::string items = "1";
  for (int item = 2; item <= 60; ++item) items += "," + ToString(item);
  const auto forEach = [&](const std::string& id) { return "ForEach do='" + id + "' in='" + items + "'"; };
  const std::string loops = Listener("OnOfficeView", forEach("a")) + Listener("OnIteration", forEach("b"), "id='a'") +
                            Listener("OnIteration", forEach("c"), "id='b'") +
                            Listener("OnIteration", forEach("d"), "id='c'") +
                            Listener("OnIteration", countUp, "id='d'");
  const std::string doubling = Listener("OnColonyView", forEach("double")) +
                               Listener("OnIteration", "SetGlobal key='t' value='$t$$t$' bake='true'", "id='double'");
  StartScript(Stage("start", "SetGlobal key='n' value='0'; SetGlobal key='t' value='long'", loops + doubling), letters);
  FireRaceEvent("OnColonyView");
  EXPECT_EQ(Global("t").size(), 65536u);
  EXPECT_THAT(TakeQuestLog(), HasSubstr("The value of 't' is too long"));
  FireRaceEvent("OnOfficeView");
  EXPECT_GT(StringToInt(Global("n")), 90000);
  EXPECT_LT(StringToInt(Global("n")), 100000);
  EXPECT_THAT(TakeQuestLog(), HasSubstr("without end"));
}

TEST_F(ScriptedGame, ADelayedSetupActionIsDelayedAtEveryEntry) {
  StartScript(Stage("start", "SetGlobal key='n' value='0'") + Stage("wait", countUp + " delayed='true'") +
              Stage("away", ""));
  for (const char* before : {"0", "1"}) {
    game->questManager->SetQuestStage("Test", "Script", "wait");
    EXPECT_EQ(Global("n"), before);
    game->questManager->Update();
    game->questManager->SetQuestStage("Test", "Script", "away");
  }
  EXPECT_EQ(Global("n"), "2");
}

TEST_F(ScriptedGame, AListenerThatItsStageSwitchesOffStaysOffAfterALoad) {
  StartScript(Stage("start",
                    "SetGlobal key='n' value='0'; SetGlobal key='which' value='off';" + countUp +
                        "; InvalidateListener event='OnTechView' listenerId='$which$' value='true'",
                    Listener("OnTechView", countUp, "listenerId='off'")));
  RestoreGame(StoreGame("", false));
  FireRaceEvent("OnTechView");
  EXPECT_EQ(Global("n"), "1");
  EXPECT_EQ(TakeQuestLog(), "");
}

TEST_F(ScriptedGame, QuestsHearAnEventInTheSameOrderAfterALoad) {
  const auto signs = [](const std::string& stage, const std::string& name) {
    return Stage(stage, countUp, Listener("OnTechView", "SetGlobal key='last' value='" + name + "'"));
  };
  StartScript(signs("start", "Script") + "</Quest><Quest id='Earlier'>" + signs("late", "Earlier"));
  game->questManager->SetQuestStage("Test", "Earlier", "late");
  RestoreGame(StoreGame("", false));
  FireRaceEvent("OnTechView");
  EXPECT_EQ(Global("last"), "Earlier");
}

TEST_F(ScriptedGame, ANewGameHasNoReportsOfTheLastOne) {
  GetModifierRegistry().AddTechResearchCostOverride("relic", humanRace, 1, ResearchField::Armor, 5);
  StartNewGalaxy({.races = 3});
  EXPECT_GT(Player().GetResearchCost(1, ResearchField::Armor), 5u);
}

TEST_F(ScriptedGame, AShipMadeAtATaskForcesEndHasATaskForce) {
  const u32 before = gameState.taskForceCount;
  StartScript(Stage("start", pirate + "group='old'; DestroyShips group='old'",
                    Listener("OnTFDestroyed", pirate + "group='new'")));
  ASSERT_EQ(Group("new").size(), 1u);
  const TASKFORCE_DEF* taskForce = FindTaskForce(FindObject(Group("new")[0])->taskForceId);
  ASSERT_TRUE(taskForce);
  EXPECT_EQ(taskForce->ships[0], Group("new")[0]);
  EXPECT_EQ(gameState.taskForceCount, before + 1);
}

TEST_F(ScriptedGame, AShipThatIsGivenAwayTwiceAtOnceBelongsToTheSecond) {
  StartScript(Stage("start", pirate + "group='g'", Listener("OnTFDestroyed", "SetShipOwner group='g' race='0'")));
  const u32 ship = Group("g").at(0);
  quorvex_helpers::ChangeShipOwner(ship, 1);  // the end of its old task force is heard of meanwhile
  EXPECT_EQ(FindObject(ship)->owner, 0u);
  EXPECT_EQ(FindTaskForce(FindObject(ship)->taskForceId)->owner, 0u);
  EXPECT_NO_THROW(CheckTaskForceLinks());
}

TEST_F(ScriptedGame, AShotEndsWithAShipThatAScriptDestroysAtIt) {
  for (const bool isShooter : {false, true}) {
    StartScript(Stage("start", pirate + "group='old'",
                      Listener("OnShieldWeaknessCreated", "DestroyShips group='old';" + pirate + "group='new'")));
    const u32 own = FindOwnShip(), destroyed = Group("old").at(0);
    const u32 shooter = isShooter ? destroyed : own, target = isShooter ? own : destroyed;
    OBJ_DEF& ship = *FindObject(target);
    ship.specialKind[0] = Special::Shields;
    ship.specialStatus[0] = ComponentState::Working;
    std::ranges::fill(ship.shieldFacing, 1u);
    FindObject(shooter)->weaponComponent[0] = WeaponTech::LaserCannon;
    tactical.selectedObject = shooter;
    combatAction = {};
    combatAction.actionMode = ActionMode::Attack;
    combatAction.weaponFireSlot = 0;
    combatAction.weaponFireStep = FireStep::Damage;
    combatAction.shotDamage = 100000;
    combatAction.actionTargetId = target;
    combatAction.actionTargetKind = TargetKind::Object;
    game->SectorSelections(false, true);
    ASSERT_EQ(Group("new"), std::vector{destroyed}) << "it has taken the record";
    EXPECT_THAT(ship.sectionStructure, testing::Each(ship.sectionStructureMax));
    EXPECT_LT(combatAction.weaponFireSlot, 0);
    const OBJ_DEF& newcomer = *FindObject(destroyed);
    EXPECT_EQ(newcomer.power, newcomer.powerCapacity) << "it has fired nothing";
    game->DestroyShip(destroyed, 0, true);
  }
}

TEST_F(ScriptedGame, ARefusedShipLeavesNothingInItsGroup) {
  const u32 count = std::exchange(gameState.taskForceCount, u32(maxTaskForces));
  StartScript(Stage("start", pirate + "group='g'"));
  gameState.taskForceCount = count;
  EXPECT_TRUE(Group("g").empty());
}

TEST_F(ScriptedGame, AShipDestroyedAsItLeavesHyperspaceStaysDead) {
  const u32 id = FindOwnShip();
  OBJ_DEF& ship = *FindObject(id);
  const u32 far = game->races[0]->GetCapitalPlanet();
  game->TransferColony(0, far, humanRace);
  for (const u32 gate : {Player().GetCapitalPlanet(), far}) FindPlanet(gate)->orbitalLevel[Orbital::Stargate] = 1;
  ship.actionTargetKind = TargetKind::Planet;
  ship.actionTarget = far;
  TASKFORCE_DEF& taskForce = *FindTaskForce(ship.taskForceId);
  taskForce.order = Order::MoveToSector;
  taskForce.targetSector = taskForce.targetSubSector = 1;
  ship.order = ShipAction::LeaveHyperspace;
  StartScript(Stage("start", "",
                    Listener("OnArriveAtSector", "SetGlobal key='arrived' value='1'; DestroyShips guid='" +
                                                     GuidToString(ship.guid) + "'")));
  game->ExecuteShipTurn(id, false);
  EXPECT_EQ(Global("arrived"), "1");
  EXPECT_FALSE(FindLiveObject(id));
}

TEST_F(ScriptedGame, AColonizerThatCameTooLateIsStillInOrbit) {
  StartScript(Stage("start", "",
                    Listener("OnPlanetColonized", "SetGlobal key='colony' value='1'") +
                        Listener("OnTFInOrbit", "SetGlobal key='orbit' value='1'")));
  const u32 taskForceId = FindObject(FindOwnShip())->taskForceId;
  FindTaskForce(taskForceId)->order = Order::Colonize;
  FindTaskForce(taskForceId)->targetId = game->races[0]->GetCapitalPlanet();
  CompleteOrder(taskForceId);
  EXPECT_EQ(Global("colony") + "/" + Global("orbit"), "/1");
}

TEST_F(ScriptedGame, NoNumberOfAScriptCostsTheGame) {
  const std::string numbers =
      "value percent id level count relation techId techField sector subSector planetPosition starId building ability "
      "componentId independentId shipType shipDesignId linkType screen reportType planetType";
  for (const char* wild : {"0", "-1", "2147483647", "-2147483648", "3e38", "x"}) {
    std::string parameters = " storeAs='v' reportName='r' group='g' race='4' race1='4' race2='0' force='true'";
    for (const std::string& name : Split(numbers, ' ')) parameters += " " + name + "='" + wild + "'";
    std::string script;
    for (const std::string& planet : {ToString(Player().GetCapitalPlanet()), std::string(wild)}) {
      const std::string all = parameters + " planetId='" + planet + "';";
      for (const std::string& name : action_listener::ListActionNames()) {
        // Without a player no turns would be played.
        if (name != "EliminateRace") script += name + " type='" + wild + "'" + all;
      }
      for (const std::string& type : action_listener::ListRequestTypes()) script += "Request type='" + type + "'" + all;
    }
    StartNewGalaxy({.races = 3});
    StartScript(Stage("start", "", Listener("OnBeforeTurn", script)));
    PlayTurns(3);
    EXPECT_THAT(TakeQuestLog(), HasSubstr("of quest 'Test/Script'"));
    EXPECT_NO_THROW(RestoreGame(StoreGame("", false))) << wild;
  }
}

TEST_F(ScriptedGame, TheGameGoesOnAndLoadsWhoeverIsEliminated) {
  const auto playYears = [this](int years) {
    for (int turn = 0; turn < years; ++turn) {
      game->StartTurn();
      PlayTacticalRounds();
    }
  };
  for (const auto& [name, race] : {std::pair("0", 0), std::pair("raceChosen", humanRace)}) {
    const u32 year = gameState.turn;
    StartScript(Stage("start", std::string("EliminateRace race='") + name + "'"));
    playYears(3);
    EXPECT_EQ(gameState.turn, year + 3) << name;
    EXPECT_TRUE(game->races[race]->DefeatCheck()) << name;
    ASSERT_NO_THROW(RestoreGame(StoreGame("", false))) << name;
    playYears(2);
    EXPECT_EQ(gameState.turn, year + 5) << name;
    EXPECT_TRUE(game->races[race]->DefeatCheck()) << name;
  }
}

}  // namespace
