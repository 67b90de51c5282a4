// The game's own quest files: that they are packed as written, and that all they name exists.
#include "data/files/XmlDocument.h"
#include "quest/ShippedQuests.h"

namespace {

namespace fs = std::filesystem;
const fs::path sources = "../tools/quests";

std::string ReadAll(const fs::path& path) {
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

std::string Attribute(XmlElement element, const std::string& name) {
  return GetStringAttribute(element, name).value_or("");
}

void Walk(XmlElement element, const XmlElement::Visit& visit) {
  visit(element);
  element.ForEachChild("", [&](XmlElement& child) { Walk(child, visit); });
}

void WalkFolder(const fs::path& folder, const XmlElement::Visit& visit) {
  for (const auto& file : fs::directory_iterator(folder)) {
    if (!file.is_regular_file()) continue;
    const std::string text = ReadAll(file.path());
    XmlDocument document;
    document.Parse({text.begin(), text.end()});
    Walk(document.GetRootElement(), visit);
  }
}

// All files of that kind below the folder, as one text.
std::string ReadCode(const fs::path& folder, const std::string& extension) {
  std::string code;
  for (const auto& file : fs::recursive_directory_iterator(folder)) {
    if (file.path().extension() == extension) code += ReadAll(file.path());
  }
  return code;
}

TEST(QuestFiles, TheArchiveEqualsItsSources) {
  std::map<std::string, std::string> written, packed;
  for (const auto& file : fs::recursive_directory_iterator(sources)) {
    std::string name = fs::relative(file.path(), sources).string();
    if (file.is_regular_file()) written[ReplaceAll(name, "/", "\\")] = ReadAll(file.path());
  }
  ResourceArchive archive;
  archive.Load("lang/en/gameData/Quests.har");
  for (auto entry = archive.NextEntry({}); entry.name; entry = archive.NextEntry(entry)) {
    packed[*entry.name].assign(entry.data->begin(), entry.data->end());
  }
  EXPECT_TRUE(packed == written);
}

TEST(QuestFiles, NameOnlyWhatExists) {
  const std::string code = ReadCode("../src", ".cpp");
  const std::vector<std::string> actions = action_listener::ListActionNames(),
                                 requests = action_listener::ListRequestTypes();
  std::string group, quest, stage;
  std::set<std::string> stages, stagesWanted, achievements;
  std::map<std::string, std::set<std::string>> hearers;  // the stages, by the id of a result or a routine
  std::set<std::string> idsFired;
  WalkFolder(sources, [&](XmlElement& element) {
    const std::string tag = element.GetName(), id = Attribute(element, "id"), name = Attribute(element, "name");
    if (tag == "QuestGroup") group = id;
    if (tag == "Quest") quest = group + "/" + id;
    if (tag == "Stage") stages.insert({stage = quest + "/" + id, quest + "/end"});
    if (tag == "Option") {
      EXPECT_EQ(Attribute(element.GetChild("Action"), "name"), "CloseModal") << stage;
    }
    if (tag == "Listener") {
      EXPECT_NE(code.find('"' + Attribute(element, "event") + '"'), std::string::npos) << stage;
      if (!id.empty()) hearers[id].insert(stage);
    }
    if (tag != "Action") return;
    EXPECT_THAT(actions, testing::Contains(name)) << stage;
    if (name == "Request") {
      EXPECT_THAT(requests, testing::Contains(Attribute(element, "type"))) << stage;
    }
    if (name == "UnlockAchievement") achievements.insert(Attribute(element, "value"));
    if (name == "Test" || name.starts_with("Random")) idsFired.insert(id);
    if (name == "ForEach") idsFired.insert(Attribute(element, "do"));
    if (const std::string target = Attribute(element, "stageId"); !target.empty() && target[0] != '#') {
      stagesWanted.insert(Attribute(element, "questGroup") + "/" + Attribute(element, "questId") + "/" + target);
    }
    for (std::string choice : Split(Attribute(element, "choices"), ',')) {
      if (!TrimString(choice).empty() && choice[0] != '$')
        stagesWanted.insert("RandomEvents/Event/" + choice.substr(0, choice.find('{')));
    }
  });
  EXPECT_THAT(stagesWanted, testing::IsSubsetOf(stages));
  for (const std::string& id : idsFired) EXPECT_EQ(hearers[id].size(), 1u) << id;
  EXPECT_EQ(hearers.size(), idsFired.size());
  EXPECT_EQ(achievements.size(), 13u);
}

TEST(QuestFiles, TheTextsFitTheirWindow) {
  const std::string picture =
      "logos/(quest|pirates|attackDrone|crystalBeast|tyrantMonster)\\.dds|races/Race(0[0-9]|10)/mugshot\\.tga|"
      "techs/eremaiDevice\\.tga";
  WalkFolder(sources / "Dialogue", [&](XmlElement& element) {
    if (element.GetName() == "Image") {
      EXPECT_THAT(element.GetText(), testing::MatchesRegex(picture));
    }
    if (element.GetName() != "Text") return;
    EXPECT_LE(element.GetText().size(), 700u) << element.GetText();
    EXPECT_THAT(element.GetText(), testing::MatchesRegex("[ -#%-~]+")) << "plain ASCII, and no variables";
  });
}

// The rules post messages and news of the same kinds, so those of scripts are counted where they are asked for.
struct MessageCounter : ParameterizedEventListener {
  MessageCounter() { eventName = "OnAction"; }
  bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager&) override {
    const std::string* name = parameters->Find("name");
    count += name && (*name == "AddOfficeMessage" || *name == "AddNewsReport");
    return false;
  }
  int count = 0;
};

TEST_F(ShippedQuests, ComputerRacesMoveFromTheFirstTurnUnlessTheTutorialRuns) {
  for (const bool tutorial : {false, true}) {
    Begin({.tutorial = tutorial});
    const auto budgets = [this](int id) {
      const CRace& race = *game->races[id];
      return std::array{race.colonisationBudget, race.securityBudget, race.warBudget, race.developmentBudget};
    };
    const std::map<int, std::array<i32, 4>> before = {{6, budgets(6)}, {10, budgets(10)}};
    Year();
    for (const auto& [id, untouched] : before) EXPECT_EQ(budgets(id) == untouched, tutorial) << id;
  }
}

TEST_F(ShippedQuests, WithAllSwitchesOffNothingHappens) {
  const auto messages = std::make_shared<MessageCounter>();
  game->eventManager->Register(messages);
  Begin({});
  Set("RANDOMEVENTSFREQ", "100");
  EXPECT_FALSE(Player().IsTutorialRunning());
  for (int year = 0; year < 100; ++year) {
    Year();
    ASSERT_EQ(StageOf("RandomEvents", "Event"), "end");
    ASSERT_EQ(CountQuestShips(), 0);
  }
  EXPECT_EQ(Get("age"), "100");
  EXPECT_EQ(game->questManager->CountActiveQuests("Missions"), 0);
  EXPECT_TRUE(shown.empty() && earned.empty() && game->questManager->GetJournal().empty());
  EXPECT_EQ(messages->count, 0);
  EXPECT_GT(game->races[6]->colonyCount + game->races[10]->colonyCount, 2u) << "the computer races have spread";

  game->questManager->SetQuestStage("RandomEvents", "Event", "Dust");
  EXPECT_EQ(messages->count, 2) << "a script's message and news would have been heard";
}

}  // namespace
