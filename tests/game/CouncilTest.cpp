#include <gmock/gmock.h>

#include <set>

#include "data/races/RaceTables.h"
#include "game/Council.h"
#include "game/CouncilSetup.h"
#include "screens/diplomacy/council/CouncilScreen.h"
#include "support/GameFixture.h"

using namespace galacticAllianceView;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

namespace {

// Everybody dislikes everybody, so a race abstains unless a test gives it a friend.
class Council : public GameFixture {
 protected:
  static constexpr int first = 0, second = 1, voter = 2, player = 4;

  void Convene(std::vector<u32> votes, int races = 5) {
    StartNewGalaxy({.races = races});
    gameState.councilSessionTurn = gameState.turn;
    SetAllRelations(Relation::Hostile);
    for (u32 i = 0; i < game->raceCount; ++i) {
      SetVotes(int(game->raceIdList[i]), votes[i]);
      Race(int(game->raceIdList[i])).toleranceModifiers.Clear();
    }
    game->newsQueue.clear();
    session.emplace();
    ReadOn();
  }
  // The lines up to the next thing that the player has to decide.
  std::vector<std::string> ReadOn() {
    std::vector<std::string> lines;
    for (int frame = 0; frame < 100; ++frame) {
      session->Step();
      if (session->ShowNextLine()) lines.push_back(session->GetLine());
    }
    return lines;
  }
  CRace& Race(int id) { return *game->races[id]; }
  float ToleranceToCome(int race, int toward) { return Race(race).toleranceModifiers.GetPerTurnChange(u32(toward)); }
  int Nominee(int slot) { return session->GetCandidates()[slot].race; }

  std::optional<CouncilSession> session;
};

TEST_F(Council, TheStrongestComputerRacesAreNominatedAndTiesAreDrawn) {
  Convene({10, 30, 20, 5, 900});
  EXPECT_EQ(Nominee(1), second);
  EXPECT_EQ(Nominee(0), voter);
  for (const int race : {first, second, voter}) SetVotes(race, 30);
  std::set<std::pair<int, int>> pairs;
  for (int i = 0; i < 200; ++i) {
    session.emplace();
    pairs.emplace(Nominee(0), Nominee(1));
  }
  EXPECT_THAT(pairs, ElementsAre(Pair(0, 1), Pair(0, 2), Pair(1, 0), Pair(1, 2), Pair(2, 0), Pair(2, 1)));
}

TEST_F(Council, ASlotWithoutANomineeStaysEmptyAndUnnamed) {
  Convene({10, 10}, 2);
  session.emplace();
  EXPECT_EQ(Nominee(0), nobody);
  EXPECT_THAT(ReadOn().front(), testing::Not(HasSubstr(" and ")));
  session->Abstain();
  ReadOn();
  EXPECT_TRUE(session->IsSessionComplete());
}

TEST_F(Council, RelationsAndPhilosophyWeighTheVote) {
  Convene({40, 30, 10, 10, 10});
  raceDefinitions[voter].philosophy = raceDefinitions[second].philosophy = Philosophy::Trader;
  raceDefinitions[first].philosophy = Philosophy::Warrior;
  SetRelation(voter, first, Relation::Alliance);
  SetRelation(voter, second, Relation::Friendly);
  EXPECT_THAT(session->BuildVoteOutlook(voter), ElementsAre(Pair(60, second), Pair(10000, first), Pair(5, abstention)));
  SetRelation(voter, first, Relation::AtWar);
  SetRelation(voter, second, Relation::Neutral);
  EXPECT_THAT(session->BuildVoteOutlook(voter), ElementsAre(Pair(20, second), Pair(5, abstention)));
  EXPECT_THAT(BuildRaceTooltip(*session, voter), testing::EndsWith("`|Abstain: 33.33%"));  // counted twice
  const auto expectProjected = [&](const char* forSecond, const char* forFirst) {
    EXPECT_THAT(BuildCandidateTooltip(*session, 0, true), testing::EndsWith(forSecond));
    EXPECT_THAT(BuildCandidateTooltip(*session, 1, true), testing::EndsWith(forFirst));
  };
  expectProjected("``Projected Votes: 40 (40%)", "``Projected Votes: 40 (40%)");
  raceDefinitions[first].philosophy = Philosophy::Trader;
  SetRelation(voter, first, Relation::Neutral);
  expectProjected("``Projected Votes: 30 (30%)", "``Projected Votes: 40 (40%)");  // torn between the two
}

TEST_F(Council, SixtyPercentOfAllVotesElect) {
  struct Case {
    u32 playersVotes, rest;
    int leader;
  };
  // The large ones don't fit 32 bits when they are multiplied by 100.
  for (const auto& [votes, rest, leader] : {Case{100'000'000, 100'000'000, first}, {99'999'999, 100'000'001, -1}}) {
    Convene({500'000'000, 300'000'000, rest, 0, votes});
    session->VoteFor(first);
    ReadOn();
    EXPECT_EQ(gameState.councilWinnerRace, leader);
    EXPECT_EQ(gameState.gameWon, leader >= 0);
    EXPECT_EQ(gameState.endingKind, leader >= 0 ? EndingKind::AlienWin : EndingKind::None);
  }
}

TEST_F(Council, AnAbstentionCountsOnceAndTheCouncilMeetsAgain) {
  Convene({40, 30, 10, 10, 10});
  session->Abstain();
  session->Abstain();  // a second click in the same frame
  EXPECT_FLOAT_EQ(ToleranceToCome(player, first), -2.0f / 5);
  EXPECT_FLOAT_EQ(ToleranceToCome(second, player), -2.0f / 5);
  EXPECT_THAT(ReadOn(), ElementsAre(HasSubstr("must abstain"), HasSubstr("must abstain"),
                                    "The Council requires 60% agreement to select a leader; This requirement has not "
                                    "been met, and so we shall reconvene in the year 2171."));
  EXPECT_TRUE(session->IsSessionComplete());
  EXPECT_EQ(gameState.councilSessionTurn, 2171u);
  session->Close();
  EXPECT_EQ(GetCouncilVote(voter), nobody);
}

TEST_F(Council, AVotePleasesOneNomineeAndAnnoysTheOther) {
  Convene({40, 30, 10, 10, 10});
  session->VoteFor(second);
  EXPECT_FLOAT_EQ(ToleranceToCome(second, player), 1);
  EXPECT_FLOAT_EQ(ToleranceToCome(player, first), -1);
  EXPECT_EQ(session->GetCandidates()[0].tally, 40u);
}

TEST_F(Council, ThePlayerWinsByHisOwnVotesWithNobodyLeftToAsk) {
  Convene({5, 5, 90}, 3);
  session->VoteFor(player);
  EXPECT_EQ(gameState.councilWinnerRace, player);
  EXPECT_EQ(gameState.endingKind, EndingKind::HumanWin);
  EXPECT_TRUE(game->newsQueue.empty());  // no news of each war and alliance
  ReadOn();
  EXPECT_EQ(session->GetCandidates()[playerSlot].tally, 90u);
}

TEST_F(Council, AnElectionSplitsTheGalaxyWhateverThePlayerAnswers) {
  for (const bool accepted : {true, false}) {
    Convene({50, 20, 15, 10, 5});
    SetRelation(voter, first, Relation::Alliance);
    session->VoteFor(second);
    ReadOn();
    ASSERT_TRUE(session->IsLeaderQuestionDue());
    EXPECT_FALSE(session->IsSessionComplete() || gameState.gameWon);
    session->AnswerLeaderQuestion(accepted);
    EXPECT_TRUE(session->IsSessionComplete());
    EXPECT_EQ(gameState.gameWon, accepted);
    EXPECT_EQ(gameState.endingKind, accepted ? EndingKind::AlienWin : EndingKind::None);
    const auto supports = [&](int race) { return race == first || race == voter || (accepted && race == player); };
    for (int a = 0; a <= player; ++a) {
      for (int b = 0; b <= player; ++b)
        EXPECT_EQ(Race(a).GetRelation(b), supports(a) == supports(b) ? Relation::Alliance : Relation::AtWar) << a << b;
    }
    gameState.councilSessionTurn = gameState.turn;
    EXPECT_FALSE(IsCouncilDue());
  }
}

}  // namespace
