// Whole games, told in the texts beside this file. They show what a changed rule does to a game, and that none has
// changed by mistake.
#include "Chronicle.h"

#include <algorithm>
#include <cstdlib>

#include "fleet/rounds/TacticalRound.h"
#include "foundation/Files.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "game/Council.h"
#include "race/RaceNames.h"
#include "support/GameFixture.h"

namespace {

// The first lines that differ, as they were and as they are.
std::string FindDifference(const std::string& before, const std::string& after) {
  const std::vector<std::string> old = Split(before, '\n'), now = Split(after, '\n');
  const auto [oldEnd, nowEnd] = std::ranges::mismatch(old, now);
  std::string difference = "from line " + ToString(nowEnd - now.begin() + 1) + " on\n";
  const auto list = [&](const char* mark, auto from, auto end) {
    for (int i = 0; i < 5 && from != end; ++i) difference += mark + *from++ + "\n";
  };
  list("- ", oldEnd, old.end());
  list("+ ", nowEnd, now.end());
  return difference;
}

class ChronicleTest : public GameFixture {
 protected:
  // All races are led by the computer, the player's too.
  void Compare(const std::string& name, const GalaxyOptions& options, int years) {
    StartNewGalaxy(options);
    ForEachRace([](CRace& race) { race.playerRaceId = -1; });
    Chronicle chronicle(ToString(options.races) + " races and " + ToString(years) +
                        " years; written by tools/chronicle");
    for (int year = 1; year <= years && !gameState.gameOver && !gameState.gameWon; ++year) {
      game->StartTurn();
      PlayTacticalRounds();
      chronicle.TellYear();
      if (galacticAllianceView::IsCouncilDue()) HoldCouncil(chronicle);
      if (year % 25 == 0) chronicle.TellStandings();
    }
    if (gameState.gameOver)
      chronicle.TellEvent("The game is lost for " + quorvex_helpers::GetRacePluralName(GetPlayerId()));
    if (gameState.gameWon) chronicle.TellEvent("The game is won");
    CompareWithFile(name, chronicle.GetText());
  }

 private:
  static void HoldCouncil(Chronicle& chronicle) {
    galacticAllianceView::CouncilSession session;
    session.PlayUnseen();
    for (const auto& candidate : session.GetCandidates()) {
      if (!candidate.seated) continue;
      chronicle.TellEvent(ToString(int(galacticAllianceView::GetVoteShare(candidate.tally))) +
                          "% of the council's votes are for " + quorvex_helpers::GetRacePluralName(candidate.race));
    }
    session.Close();
  }

  static void CompareWithFile(const std::string& name, const std::string& text) {
    const std::string file = "tests/game/chronicle/" + name + ".txt", path = "../" + file;
    if (std::getenv("QUORVEX_WRITE_CHRONICLE")) {
      ASSERT_TRUE(ReplaceFile(path, text)) << path;
      return;
    }
    std::string known;
    ASSERT_TRUE(ReadWholeFile(path, known)) << path;
    EXPECT_TRUE(known == text) << "The game is another than in " << file << " " << FindDifference(known, text)
                               << "If a rule was changed on purpose, run tools/chronicle: it writes the games "
                                  "anew, and git diff shows what the change does to them.";
  }
};

TEST_F(ChronicleTest, FourRaces) {
  Compare("FourRaces", {.races = 4, .seed = 17, .scenario = 1}, 200);
}

TEST_F(ChronicleTest, SixRaces) {
  Compare("SixRaces", {.races = 6, .seed = 8, .starsIdx = 0}, 150);
}

TEST_F(ChronicleTest, AllRaces) {
  Compare("AllRaces", {.seed = 2, .scenario = 1}, 100);
}

}  // namespace
