#include "RaceFixture.h"
#include "ai/BaseAdvisor.h"
#include "race/RaceMoney.h"
#include "race/Relations.h"

using namespace quorvex_helpers;

class Diplomacy : public RaceTest {
 protected:
  void SetBoth(int relation) {
    Player().RelationsChange(computer, relation);
    Computer().RelationsChange(player, relation);
  }
  void Apply(int option, int target = 0) { Player().ApplyProposal(option, computer, 1, target); }
  bool Has(int agreement) { return Player().HasAgreement(computer, agreement); }
};

TEST_F(Diplomacy, ANewRelationStartsWithoutGrudges) {
  SetBoth(RelationNeutral);
  Player().SetTolerance(computer, -150);
  EXPECT_EQ(Player().tolerance[computer], -100);
  Player().RelationsChange(computer, RelationNeutral);
  EXPECT_EQ(Player().tolerance[computer], -100);
  Player().RelationsChange(computer, RelationHostile);
  EXPECT_EQ(Player().tolerance[computer], 0);
  EXPECT_TRUE(AreHostile(player, computer));
  EXPECT_FALSE(AreHostile(computer, player));  // each side has its own
  EXPECT_EQ(Player().contactCount, 1);
  Player().RelationsChange(computer, RelationUnknown);
  EXPECT_EQ(Player().contactCount, 0);
}

TEST_F(Diplomacy, TheCouncilFreezesRelationsButNotForgetting) {
  SetBoth(RelationAtWar);
  gameState.councilWinnerRace = computer;
  Player().RelationsChange(computer, RelationNeutral);
  EXPECT_TRUE(Player().IsAtWarWith(computer));
  Player().RelationsChange(computer, RelationUnknown);
  EXPECT_FALSE(Player().IsAtWarWith(computer));
  EXPECT_FALSE(Player().CheckIfWarIsAGoodIdea(computer));
}

TEST_F(Diplomacy, IncidentsActAtOnceOrOverSeveralTurns) {
  SetBoth(RelationNeutral);
  Player().ApplyRelationIncident(computer, 0, 5);  // a station
  EXPECT_EQ(Player().tolerance[computer], -20);
  Player().ApplyRelationIncident(computer, 1, 1);  // a trade treaty: 3 points over 8 turns
  for (int turn = 0; turn < 8; ++turn) Player().toleranceModifiers.ApplyTurn();
  EXPECT_EQ(Player().tolerance[computer], -17);
}

TEST_F(Diplomacy, AnAllianceBringsHelpAndItsEndLeavesTrade) {
  Apply(3);
  EXPECT_TRUE(Has(AgreementTradeRoutes) && Has(AgreementFreeTrade));
  Apply(17);
  EXPECT_TRUE(AreAllied(player, computer));
  EXPECT_TRUE(Player().SuppliesRace(computer));
  EXPECT_TRUE(Has(AgreementIntelligenceSharing));
  Apply(18);
  EXPECT_EQ(Player().GetRelation(computer), RelationNeutral);
  EXPECT_TRUE(Has(AgreementTradeRoutes));
  EXPECT_FALSE(Has(AgreementFreeTrade) || Has(AgreementAlliance) || Has(AgreementIntelligenceSharing));
}

TEST_F(Diplomacy, WarEndsEveryAgreement) {
  Apply(1);
  Apply(55, -10);
  EXPECT_TRUE(Player().GivesMonetaryAidTo(computer));
  Apply(33);
  EXPECT_TRUE(Player().IsAtWarWith(computer));
  EXPECT_FALSE(Has(AgreementTradeRoutes) || Has(AgreementMonetaryAid));
  EXPECT_TRUE(Has(AgreementDeclareWar));
}

TEST_F(Diplomacy, AidRunsOutAfterTenTurns) {
  Apply(42, 10);
  for (int turn = 1; turn < 10; ++turn) Player().ExpireMonetaryAid(computer);
  EXPECT_TRUE(Has(AgreementMonetaryAid));
  Player().ExpireMonetaryAid(computer);
  EXPECT_FALSE(Has(AgreementMonetaryAid));
}

TEST_F(Diplomacy, DemandsAboutOneRaceReplaceEachOther) {
  Apply(50, 7);
  Apply(19, 7);
  EXPECT_EQ(Player().GetMakePeaceTarget(computer), 7);
  EXPECT_EQ(Player().GetDeclareWarTarget(computer), -1);
}

TEST_F(Diplomacy, TheIntentionOfWarEndsWithTheAgreementToAttack) {
  ASSERT_TRUE(Computer().advisor);
  Planet(freePlanet).owner = 7;  // a third race's colony
  Computer().ApplyProposal(46, player, 1, freePlanet);
  EXPECT_TRUE(Computer().IsOnWarFooting());
  EXPECT_EQ(Computer().GetAttackAidTarget(player), freePlanet);
  for (int turn = 0; turn < 20; ++turn) Computer().ProcessColonyTurn();
  EXPECT_EQ(Computer().GetAttackAidTarget(player), 0u);
  EXPECT_FALSE(Computer().IsOnWarFooting());
}

TEST_F(Diplomacy, PatienceFollowsTheRelation) {
  SetBoth(RelationAlliance);
  Player().SetPatience(computer, 100);
  EXPECT_EQ(Player().patience[computer], 6);
  Player().RelationsChange(computer, RelationAtWar);
  EXPECT_TRUE(Player().ConsumePatience(computer));
  EXPECT_EQ(Player().patience[computer], 2);
  Player().SetPatience(computer, -3);
  EXPECT_TRUE(Player().outOfPatience[computer]);
  EXPECT_FALSE(Player().ConsumePatience(computer));
}

TEST_F(Diplomacy, AnswersAreRememberedUntilTheNextTurn) {
  SetBoth(RelationNeutral);
  Computer().dialogAnswers[player][1] = 26;
  EXPECT_EQ(Computer().RespondToProposal(player, 1, 36, 0, 0), 26);
  EXPECT_EQ(Computer().RespondToProposal(player, 35, 36, 0, 0), 5);
  EXPECT_EQ(Computer().RespondToProposal(player, 99, 36, 0, 0), 0);
  Computer().ProcessColonyTurn();
  EXPECT_EQ(Computer().dialogAnswers[player][1], 0);
}

TEST_F(Diplomacy, SharesOfIncomeGoFromPayerToReceiver) {
  Player().ApplyProposal(23, computer, 1, -10);
  Computer().ApplyProposal(23, player, 1, 10);
  const i32 share = std::max(100, Player().GetTotalIncome()) / 10;
  EXPECT_EQ(GetPercentShareExpenses(player), share);
  EXPECT_EQ(GetPercentShareIncome(computer), share);
  EXPECT_EQ(GetPercentShareIncome(player), 0);
}

TEST_F(Diplomacy, NobodyGivesTheSystemOfItsCapital) {
  Planet(otherColony).owner = -1;
  EXPECT_TRUE(Computer().CheckForAnyAvailableSystems(0, player));
  Build(colony, 4, 3);
  EXPECT_FALSE(Computer().CheckForAnyAvailableSystems(0, player));
  EXPECT_EQ(Computer().PickSweetenedDealSystem(player), 0u);
}
