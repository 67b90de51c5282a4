#include <gtest/gtest.h>

#include <sstream>

#include "data/files/ResourceArchive.h"
#include "foundation/Events.h"
#include "foundation/Files.h"
#include "foundation/Markup.h"
#include "foundation/Text.h"
#include "quest/QuestData.h"
#include "quest/QuestEventListener.h"
#include "quest/QuestItems.h"
#include "quest/QuestManager.h"

namespace {

constexpr GameVersion currentVersion = programVersion;

// A short story: a survey finds a signal, the player hunts its source, the quest ends.
const char* story = R"(<QuestGroup id="Story">
  <Quest id="MainInit">
    <Stage id="start">
      <Setup>
        <Action name="AddJournalSummary" entry="Signal" value="A signal was heard."/>
        <Action name="SetJournalGoal" entry="Signal" goal="Find it" clue="Listen"/>
        <Action name="SetQuestStage" questGroup="Story" questId="Hunt" stageId="start" delayed="true"/>
      </Setup>
      <Listener event="onTurn" race="!$ENEMY$">
        <Action name="AddJournalSummary" entry="Signal" value="#race"/>
        <Action name="NoSuchAction"/>
      </Listener>
      <Listener event="OnFound" listenerId="found" eventLayer="5">
        <Action name="CompleteJournalEntry"/>
        <Action name="CompleteJournalEntry" entry="Signal"/>
        <Action name="SetQuestStage" questGroup="Story" questId="MainInit" stageId="home"/>
      </Listener>
    </Stage>
    <Stage id="home">
      <Setup><Action name="Reward"/></Setup>
      <Listener event="OnTurn"><Action name="SetQuestStage" questGroup="Story" questId="MainInit" stageId="end"/></Listener>
      <Dialogue file="story.xml" dialogueId="7"><Option textId="2"><Action name="Thanks"/></Option></Dialogue>
    </Stage>
  </Quest>
  <Quest id="Hunt"><Stage id="start"/><Stage id=""/></Quest>
</QuestGroup>)";

const char* dialogues = R"(<Dialogues>
  <Item id="7"><Title>Home</Title><Image>misc/home.tga</Image><Text>Well done.</Text></Item>
</Dialogues>)";

// Notes every action's name, and of the journal's events only that they came.
class Recorder : public QuestEventListener {
 public:
  bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager&) override {
    const std::string* name = eventName == "OnAction" ? parameters->Find("name") : nullptr;
    heard += (name ? *name : eventName) + " ";
    return true;
  }
  std::string Take() { return std::exchange(heard, {}); }
  std::string heard;
};

class QuestTest : public ::testing::Test {
 protected:
  QuestTest() { Restart(); }

  void Restart() {
    manager = std::make_unique<QuestManager>(events);
    actions->eventName = "OnAction";
    events->Register(actions);
  }

  void Load(const std::vector<std::pair<std::string, std::string>>& files) {
    ResourceArchive archive;
    for (const auto& [name, text] : files) {
      std::vector<char> data(text.begin(), text.end());
      ASSERT_TRUE(archive.AddEntry(name, data));
    }
    const std::string path = testing::TempDir() + "quest_test.har";
    ASSERT_TRUE(archive.Save(path));
    manager->LoadQuestData(path);
  }
  void LoadStory() { Load({{"Story.XML", story}, {"Dialogue\\story.xml", dialogues}}); }

  void Fire(const std::string& event, const std::vector<std::pair<std::string, std::string>>& values = {}) {
    std::shared_ptr<ParameterList> parameters;
    MakeParameterList(parameters);
    for (const auto& [name, value] : values) parameters->SetRaw(name, value);
    FireQuestEvent(*events, event, parameters);
  }
  void Frame() {
    manager->Update();
    events->Update();
  }
  std::string Stage(const std::string& quest = "MainInit") { return manager->GetQuestStage("Story", quest); }
  std::string Summaries() {
    std::string text;
    for (const std::string& line : manager->GetJournalEntry("Signal").summaries) text += line + "|";
    return text;
  }

  std::shared_ptr<EventManager> events = std::make_shared<EventManager>();
  std::shared_ptr<Recorder> actions = std::make_shared<Recorder>();
  std::unique_ptr<QuestManager> manager;
};

TEST_F(QuestTest, AStoryRunsThroughItsStages) {
  LoadStory();
  manager->Reset();
  manager->StartMainQuests();
  EXPECT_EQ(Stage(), "start");
  EXPECT_EQ(Summaries(), "A signal was heard.|");
  EXPECT_EQ(manager->GetJournalEntry("Signal").goals.at(0).clue, "Listen");
  EXPECT_EQ(Stage("Hunt"), "end") << "put off until the next frame";
  Frame();
  EXPECT_EQ(Stage("Hunt"), "start");
  EXPECT_EQ(manager->CountActiveQuests("Story"), 2);

  manager->SetGlobal("$ENEMY$", "3");
  Fire("OnTurn", {{"race", "3"}});
  Fire("OnTurn", {{"race", "4"}});
  Fire("OnTurn");
  EXPECT_EQ(Summaries(), "A signal was heard.|4|");

  actions->Take();
  Fire("ONFOUND");
  EXPECT_EQ(Stage(), "home");
  EXPECT_FALSE(manager->GetJournalEntry("Signal").active);
  EXPECT_EQ(actions->Take(), "CompleteJournalEntry Reward ShowDialogue SetQuestStage ")
      << "a failed action doesn't keep the next from running";
  const auto dialogue = manager->FindStageDialogue("Story", "MainInit", "home");
  ASSERT_TRUE(dialogue);
  EXPECT_EQ(dialogue->text, "Well done.");
  EXPECT_EQ(dialogue->options.at(0)->actions.at(0)->name, "Thanks");

  Fire("OnFound");
  EXPECT_EQ(actions->Take(), "") << "a stage that was left hears nothing more, in the same frame too";
  Fire("OnTurn");
  EXPECT_EQ(Stage(), "end");
}

TEST_F(QuestTest, ASavedStoryGoesOnWithoutRepeatingItself) {
  LoadStory();
  manager->Reset();
  manager->StartMainQuests();
  Frame();
  Fire("OnFound");
  manager->MarkJournalEntryViewed("Signal");
  manager->LockQuestStage("Story", "Hunt", true);
  manager->SetGlobal("$SOME_NAME$", "value");
  manager->SetShipGroup("{ship}", "raiders");
  manager->AddQuestItem("planetary", "12", {"relic", "old"});
  manager->AddQuestItem("planetary", "12", {"relic", "new"});
  std::stringstream save;
  manager->SaveState(save);

  actions = std::make_shared<Recorder>();
  events = std::make_shared<EventManager>();
  Restart();
  LoadStory();
  manager->LoadState(save, currentVersion);
  EXPECT_TRUE(save.good());
  EXPECT_EQ(actions->Take(), "");
  EXPECT_EQ(Stage() + Stage("Hunt"), "homestart");
  manager->SetQuestStage("Story", "Hunt", "end");
  EXPECT_EQ(Stage("Hunt"), "start") << "still locked";
  EXPECT_EQ(manager->GetGlobal("SOMENAME"), "value");
  EXPECT_EQ(manager->GetShipGroup("{ship}"), "raiders");
  EXPECT_EQ(manager->FindQuestItemType("planetary")->at("12").at(0).description, "old");
  EXPECT_EQ(manager->FindQuestItemType("planetary")->at("12").size(), 1u);
  EXPECT_FALSE(manager->HasUnviewedJournalEntries());
  Fire("OnTurn");
  EXPECT_EQ(Stage(), "end");
}

TEST_F(QuestTest, ADamagedSaveChangesNothing) {
  LoadStory();
  manager->Reset();
  manager->StartMainQuests();
  std::ostringstream out;
  manager->SaveState(out);
  manager->SetGlobal("kept", "1");
  const std::string whole = out.str();
  for (std::size_t size = 0; size < whole.size(); size += 3) {
    std::istringstream in(whole.substr(0, size));
    manager->LoadState(in, currentVersion);
    ASSERT_TRUE(in.fail()) << size;
    ASSERT_EQ(manager->GetGlobal("kept"), "1") << size;
  }
  std::istringstream huge(std::string(8, '\x7f'));
  manager->LoadState(huge, currentVersion);
  EXPECT_TRUE(huge.fail());
}

TEST_F(QuestTest, GroupsLocksAndListenersCanBeSwitchedOff) {
  LoadStory();
  manager->Reset();
  const auto act = [this](std::string name, std::vector<std::pair<std::string, std::string>> values) {
    values.emplace_back("name", name);
    Fire("OnAction", values);
  };
  act("SetQuestGroupEnabled", {{"questGroup", "Story"}, {"enabled", "False"}});
  manager->StartMainQuests();
  EXPECT_EQ(Stage(), "end");
  act("SetQuestGroupEnabled", {{"questGroup", "Story"}, {"enabled", "true"}});
  manager->StartMainQuests();
  act("InvalidateListener", {{"listenerId", "found"}, {"event", "OnFound"}, {"value", "true"}});
  Fire("OnFound");
  EXPECT_EQ(Stage(), "start");
  act("InvalidateListener", {{"listenerId", "found"}, {"event", "OnFound"}, {"value", "false"}});
  act("LockQuestStage", {{"questGroup", "Story"}, {"questId", "MainInit"}, {"enabled", "true"}});
  Fire("OnFound");
  EXPECT_EQ(Stage(), "start");
  EXPECT_THROW(manager->SetQuestStage("Story", "Nothing", "start"), std::runtime_error);
  EXPECT_THROW(manager->SetQuestStage("Nothing", "Nothing", "start"), std::runtime_error);
}

TEST_F(QuestTest, AStageThatBeginsAgainHearsWithAllItsListeners) {
  LoadStory();
  for (const bool inOneFrame : {true, false}) {
    manager->Reset();
    manager->StartMainQuests();
    Fire("OnAction",
         {{"name", "InvalidateListener"}, {"listenerId", "found"}, {"event", "OnFound"}, {"value", "true"}});
    manager->SetQuestStage("Story", "MainInit", "end");
    if (!inOneFrame) Frame();
    manager->SetQuestStage("Story", "MainInit", "start");
    Frame();
    Fire("OnFound");
    EXPECT_EQ(Stage(), "home") << inOneFrame;
  }
}

TEST_F(QuestTest, AStageSwitchesOffItsOwnListenerNotThatOfTheStageBefore) {
  Load({{"a.xml", R"(<QuestGroup id="Broken"><Quest id="MainInit"><Stage id="begin"/></Quest></QuestGroup>)"},
        {"b.xml", R"(<QuestGroup id="Story"><Quest id="MainInit">
    <Stage id="start">
      <Listener event="OnTurn" listenerId="turn"/>
      <Listener event="OnFound"><A name="SetQuestStage" questGroup="Story" questId="MainInit" stageId="wait"/></Listener>
    </Stage>
    <Stage id="wait">
      <Setup><A name="InvalidateListener" event="OnTurn" listenerId="turn" value="true"/></Setup>
      <Listener event="OnTurn" listenerId="turn"><A name="TooEarly"/></Listener>
    </Stage></Quest></QuestGroup>)"}});
  manager->Reset();
  manager->StartMainQuests();
  ASSERT_EQ(Stage(), "start") << "a group that cannot begin holds up no other";
  Fire("OnFound");
  ASSERT_EQ(Stage(), "wait");
  Frame();
  actions->Take();
  Fire("OnTurn");
  EXPECT_EQ(actions->Take(), "");
}

TEST_F(QuestTest, JournalEntriesKnowDuplicatesVariablesAndGoals) {
  const auto act = [this](std::vector<std::pair<std::string, std::string>> values) { Fire("OnAction", values); };
  auto updates = std::make_shared<Recorder>();
  updates->eventName = "OnJournalUpdated";
  events->Register(updates);
  manager->SetGlobal("NAME", "$OTHER$");
  manager->SetGlobal("OTHER", "Signal");
  act({{"name", "AddJournalSummary"}, {"entry", "$NAME$"}, {"value", "near $OTHER$"}, {"bake", "true"}});
  act({{"name", "AddJournalSummary"}, {"entry", "Signal"}, {"value", "near $OTHER$"}});
  act({{"name", "AddJournalSummary"}, {"entry", "Signal"}, {"value", "near Signal"}, {"allowDuplicate", "false"}});
  EXPECT_EQ(Summaries(), "near Signal|near $OTHER$|");
  for (const char* goal : {"a", "b", "a"}) act({{"name", "SetJournalGoal"}, {"entry", "Signal"}, {"goal", goal}});
  act({{"name", "RemoveJournalGoal"}, {"entry", "Signal"}, {"goal", "a"}});
  act({{"name", "RemoveJournalGoal"}, {"entry", "Missing"}, {"goal", "a"}});
  EXPECT_EQ(manager->GetJournalEntry("Signal").goals.size(), 2u);
  EXPECT_EQ(manager->GetJournalEntry("Signal").goals.at(0).goal, "b");
  EXPECT_EQ(manager->GetJournal().size(), 1u);
  EXPECT_EQ(Split(updates->Take(), ' ').size(), 6u) << "only changes are announced";
}

TEST_F(QuestTest, TheGameShipsTheQuestThatEveryNewGameBeginsWith) {
  manager->LoadQuestData("lang/en/gameData/Quests.har");
  manager->Reset();
  manager->StartQuest("QuestInitializer", "InitQuests");
  EXPECT_EQ(manager->GetQuestStage("QuestInitializer", "InitQuests"), "start");
}

TEST_F(QuestTest, BadFilesAreLoggedAndLeftOut) {
  const std::string option = R"(<O textId="1"/>)";
  const auto withDialogue = [](const std::string& id, const std::string& file, const std::string& options) {
    return "<QuestGroup id='" + id + "'><Quest id='q'><Stage id='s'><Dialogue file='" + file + "' dialogueId='7'>" +
           options + "</Dialogue></Stage></Quest></QuestGroup>";
  };
  DeleteFileForced(GetUserDataFolder() + "/Logs/questLog.txt");
  Load({{"a.xml", withDialogue("none", "story.xml", "")},
        {"b.xml", withDialogue("four", "story.xml", option + option + option + option)},
        {"c.xml", withDialogue("outside", "../../secret.xml", option)},
        {"d.xml", withDialogue("missing", "other.xml", option)},
        {"e.xml", "<QuestGroup id='broken'><Quest"},
        {"f.xml", "<QuestGroup id='child'><Quest id='q'><Wrong id='s'/></Quest></QuestGroup>"},
        {"g.txt", "<QuestGroup id='text'><Quest id='q'/></QuestGroup>"},
        {"folder/h.xml", "<QuestGroup id='folder'><Quest id='q'/></QuestGroup>"},
        {"i.xml", withDialogue("good", "story.xml", option + option + option)},
        {"j.xml", "<QuestGroup id='good'><Quest id='r' disabledForRace='4,5'/><Other/></QuestGroup>"},
        {"k.xml",
         "<QuestGroup id='none'><Quest id='q'><Stage id='s'><Setup><Action/></Setup></Stage></Quest></QuestGroup>"},
        {"l.xml", R"(<QuestGroup id='good'><Quest id='s'><Stage id='s'><Acton name='Sum'/>
                     <Listener event='OnTurnEndet'/><Listener event='onturn'/></Stage></Quest></QuestGroup>)"},
        {"m.xml", "<QuestGroup/>"},
        {"Dialogue/story.xml", dialogues}});
  for (const char* id : {"none", "four", "outside", "missing", "broken", "child", "text", "folder"}) {
    EXPECT_EQ(manager->CountActiveQuests(id), 0) << id;
  }
  EXPECT_EQ(manager->CountActiveQuests("good"), 3);
  std::string log;
  ASSERT_TRUE(ReadWholeFile(GetUserDataFolder() + "/Logs/questLog.txt", log));
  for (const char* mistake :
       {"Refused dialogue file '../../secret.xml'", "'Wrong' node unexpected", "Unknown element 'Other'",
        "'Action' lacks its attribute 'name' in quest 'none/q'", "Unknown element 'Acton' in quest file l.xml",
        "Unknown event 'OnTurnEndet' in quest file l.xml in quest 'good/s'",
        "Missing Quest Group ID in quest file m.xml"}) {
    EXPECT_NE(log.find(mistake), std::string::npos) << mistake << log;
  }
  EXPECT_EQ(log.find("'onturn'"), std::string::npos);
  EXPECT_EQ(log.find("j.xml in quest"), std::string::npos) << "it stands beside the quest";
  EXPECT_EQ(log.find("is damaged"), std::string::npos);
  EXPECT_THROW(manager->LoadQuestData("no/such.har"), std::runtime_error);

  const std::string path = testing::TempDir() + "quest_test.har";
  std::string archive;
  ASSERT_TRUE(ReadWholeFile(path, archive));
  ASSERT_TRUE(ReplaceFile(path, archive.substr(0, archive.size() / 2)));
  EXPECT_FALSE(manager->LoadQuestData(path));
  ASSERT_TRUE(ReadWholeFile(GetUserDataFolder() + "/Logs/questLog.txt", log));
  EXPECT_NE(log.find("is damaged"), std::string::npos);
}

}  // namespace
