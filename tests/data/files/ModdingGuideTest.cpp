// docs/modding.md and its example stay true of the game.
#include <regex>
#include <set>

#include "app/CAsh.h"
#include "data/DataFixture.h"
#include "data/Technologies.h"
#include "data/files/LoadableTables.h"
#include "data/texts/TextTables.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Connections.h"
#include "foundation/GameSettings.h"
#include "foundation/Random.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "quest/EventNames.h"
#include "quest/QuestManager.h"
#include "quest/actions/ActionListener.h"
#include "quest/actions/Notices.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"

namespace {

namespace fs = std::filesystem;
using Names = std::set<std::string>;

Names FindAll(const std::string& text, const std::regex& pattern) {
  return {std::sregex_token_iterator(text.begin(), text.end(), pattern, 1), {}};
}

Names ToNames(const std::vector<std::string>& list) {
  return {list.begin(), list.end()};
}

class ModdingGuide : public DataTest {
 protected:
  ~ModdingGuide() override {
    game_.reset();
    pAsh = nullptr;
  }

  // The first column of the tables below a heading.
  Names ListedUnder(const std::string& heading) const {
    const std::size_t begin = page_.find("\n## " + heading + "\n");
    if (begin == std::string::npos) return {};
    return FindAll(page_.substr(begin, page_.find("\n## ", begin + 1) - begin), std::regex(R"(\n\| `(\w+)` \|)"));
  }

  // Each event is named where it is fired.
  Names FindFiredEvents() const {
    const std::regex name(R"re("(On[A-Z]\w*)")re");
    Names events;
    for (const auto& file : fs::recursive_directory_iterator(project_ / "src")) {
      if (file.path().extension() != ".cpp") continue;
      for (const std::string& line : Split(Read(file.path()), '\n')) {
        if (line.find("\"On") != std::string::npos && line.find("CallStackMarker") == std::string::npos)
          events.merge(FindAll(line, name));
      }
    }
    return events;
  }

  // As a player would: copied below "mods" and switched on.
  void StartWithExample() {
    for (const char* own : {"DefaultQuorvex.ini", "map_sfx.ini", "gamedata", "lang", "races"})
      fs::create_symlink(contentFolder_ / own, own);
    fs::create_directory("mods");
    fs::copy(project_ / "docs/example_mod", "mods/example_mod", fs::copy_options::recursive);
    ModManager& mods = ModManager::Instance();
    mods.LoadModList();
    ASSERT_EQ(mods.mods.size(), 1u);
    EXPECT_EQ(mods.mods[0].name, "The Tip Jar");
    mods.active = mods.mods[0].enabled = true;
    ASSERT_TRUE(mods.SaveModsXml());
    mods.LoadModList();

    game_ = std::make_unique<CAsh>(false);
    pAsh = game_.get();
    LoadAllQuestData(*pAsh->questManager);
    pAsh->InitGameState();
    pAsh->InitNewGame();
    for (int race = 0; race < raceSlots; ++race) pAsh->raceEnabled[race] = race == 0 || race == int(pAsh->playerRaceId);
    SeedGameRand(1);
    gameTwister.seed(1);
    pAsh->StartNewGame();
  }

  const fs::path project_ = contentFolder_.parent_path();
  const std::string page_ = Read(project_ / "docs/modding.md");
  std::unique_ptr<CAsh> game_;
};

TEST_F(ModdingGuide, ListsExactlyWhatScriptsCanUse) {
  EXPECT_EQ(ListedUnder("Actions"), ToNames(action_listener::ListActionNames()));
  EXPECT_EQ(ListedUnder("Requests"), ToNames(action_listener::ListRequestTypes()));
  EXPECT_EQ(ListedUnder("Events"), FindFiredEvents());
  EXPECT_EQ(ListedUnder("Events"), Names(std::begin(questEvents), std::end(questEvents)));
}

TEST_F(ModdingGuide, NamesEveryTable) {
  const Names words = FindAll(page_, std::regex(R"((\w+))"));
  ForEachLoadableTable([&](const LoadableTable& table) {
    EXPECT_TRUE(words.contains(table.tag.substr(0, table.tag.find('/')))) << table.tag;
  });
}

TEST_F(ModdingGuide, TheExampleTakesEffect) {
  ASSERT_NO_FATAL_FAILURE(StartWithExample());
  EXPECT_EQ(listHulls[ShipType::Scout].hullSpace, 77u);
  EXPECT_STREQ(difficultyLevels[0], "A Stroll");
  EXPECT_STREQ(difficultyLevels[1], "Easy");
  EXPECT_STREQ(difficultyLevels[2], "Fair");
  EXPECT_EQ(pAsh->soundSettings->GetString("NewTurn"), "sfx/dipOpenTransmission.wav");

  std::vector<std::string> shown;
  Connections connections;
  connections.Add(GetDoorSignals().questDialogueWanted,
                  [&](const QuestPrompt& prompt) { shown.push_back(prompt.title); });
  std::string report;  // as it is when the turn ends
  connections.Add(GetDoorSignals().presentationsDue, [&] {
    for (const TurnMessage& line : TurnMessages[MessageCategory::Generic]) report += line.text;
  });
  while (gameState.turn < 2153) {
    EXPECT_TRUE(shown.empty());
    pAsh->StartTurn();
    PlayTacticalRounds();
    FireRaceEvent("OnGalaxyMapView");
  }
  ASSERT_EQ(shown, std::vector<std::string>{"The Tip Jar"});
  EXPECT_NE(report.find("Something has come for the Humans."), std::string::npos) << report;
  const CRace& player = *pAsh->races[pAsh->playerRaceId];
  const i64 before = player.treasury;
  pAsh->actionListener->AnswerDialogue(0);
  EXPECT_EQ(player.treasury, before + 500);
  EXPECT_EQ(pAsh->questManager->GetQuestStage("TipJar", "MainInit"), "end");
  EXPECT_EQ(Log("localization.txt"), "");
  EXPECT_EQ(Log("questLog.txt").find("(action"), std::string::npos);
}

}  // namespace
