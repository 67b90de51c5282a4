#include "ai/BaseAdvisor.h"
#include "race/RaceFixture.h"
#include "race/diplomacy/Incidents.h"
#include "race/diplomacy/Relations.h"
#include "race/money/RaceMoney.h"
#include "race/news/TurnMessages.h"

using namespace quorvex_helpers;

class Diplomacy : public RaceTest {
 protected:
  void SetBoth(Relation relation) {
    Player().RelationsChange(computer, relation);
    Computer().RelationsChange(player, relation);
  }
  void Apply(DiplomaticOption option, int target = 0) { Player().ApplyProposal(option, computer, 1, target); }
  bool Has(Agreement agreement) { return Player().HasAgreement(computer, agreement); }
};

TEST_F(Diplomacy, ANewRelationStartsWithoutGrudges) {
  SetBoth(Relation::Neutral);
  Player().SetTolerance(computer, -150);
  EXPECT_EQ(Player().tolerance[computer], -100);
  Player().RelationsChange(computer, Relation::Neutral);
  EXPECT_EQ(Player().tolerance[computer], -100);
  Player().RelationsChange(computer, Relation::Hostile);
  EXPECT_EQ(Player().tolerance[computer], 0);
  EXPECT_TRUE(AreHostile(player, computer));
  EXPECT_FALSE(AreHostile(computer, player));  // each side has its own
  EXPECT_EQ(Player().contactCount, 1);
  Player().RelationsChange(computer, Relation::Unknown);
  EXPECT_EQ(Player().contactCount, 0);
}

TEST_F(Diplomacy, TheCouncilFreezesRelationsButNotForgetting) {
  SetBoth(Relation::AtWar);
  gameState.councilWinnerRace = computer;
  Player().RelationsChange(computer, Relation::Neutral);
  EXPECT_TRUE(Player().IsAtWarWith(computer));
  Player().RelationsChange(computer, Relation::Unknown);
  EXPECT_FALSE(Player().IsAtWarWith(computer));
  EXPECT_FALSE(Player().CheckIfWarIsAGoodIdea(computer));
}

TEST_F(Diplomacy, IncidentsActAtOnceOrOverSeveralTurns) {
  SetBoth(Relation::Neutral);
  Player().ApplyRelationIncident(computer, GetAttackIncident(ShipType::Station));
  EXPECT_EQ(Player().tolerance[computer], -20);
  Player().ApplyRelationIncident(computer, GetOptionIncident(DiplomaticOption::TradeTreaty));  // 3 points over 8 turns
  for (int turn = 0; turn < 8; ++turn) Player().toleranceModifiers.ApplyTurn();
  EXPECT_EQ(Player().tolerance[computer], -17);
}

TEST_F(Diplomacy, AnAllianceBringsHelpAndItsEndLeavesTrade) {
  Apply(DiplomaticOption::FreeTrade);
  EXPECT_TRUE(Has(Agreement::TradeRoutes) && Has(Agreement::FreeTrade));
  Apply(DiplomaticOption::Alliance);
  EXPECT_TRUE(AreAllied(player, computer));
  EXPECT_TRUE(Player().SuppliesRace(computer));
  EXPECT_TRUE(Has(Agreement::IntelligenceSharing));
  Apply(DiplomaticOption::CancelAlliance);
  EXPECT_EQ(Player().GetRelation(computer), Relation::Neutral);
  EXPECT_TRUE(Has(Agreement::TradeRoutes));
  EXPECT_FALSE(Has(Agreement::FreeTrade) || Has(Agreement::Alliance) || Has(Agreement::IntelligenceSharing));
  Apply(DiplomaticOption::FreeTrade);
  Apply(DiplomaticOption::CancelTradeTreaty);
  EXPECT_FALSE(Has(Agreement::TradeRoutes) || Has(Agreement::FreeTrade)) << "nobody trades freely without trading";
}

TEST_F(Diplomacy, WarEndsEveryAgreement) {
  Apply(DiplomaticOption::TradeTreaty);
  Apply(DiplomaticOption::OfferMonetaryAid, -10);
  EXPECT_TRUE(Player().GivesMonetaryAidTo(computer));
  Apply(DiplomaticOption::DeclareWar);
  EXPECT_TRUE(Player().IsAtWarWith(computer));
  EXPECT_FALSE(Has(Agreement::TradeRoutes) || Has(Agreement::MonetaryAid));
  EXPECT_TRUE(Has(Agreement::DeclareWar));
}

TEST_F(Diplomacy, AidRunsOutAfterTenTurns) {
  Apply(DiplomaticOption::RequestMonetaryAid, 10);
  for (int turn = 1; turn < 10; ++turn) Player().ExpireMonetaryAid(computer);
  EXPECT_TRUE(Has(Agreement::MonetaryAid));
  Player().ExpireMonetaryAid(computer);
  EXPECT_FALSE(Has(Agreement::MonetaryAid));
}

TEST_F(Diplomacy, WhatIsAgreedForATimeEndsByItself) {
  Planet(freePlanet).owner = 7;  // a third race's colony
  using O = DiplomaticOption;
  using A = Agreement;
  const struct {
    O option;
    A agreement;
    u32 target;
    int years;
  } terms[] = {{O::Armistice, A::Armistice, 0, 10},
               {O::BegForMercy, A::Armistice, 0, 10},
               {O::AttackColony, A::AttackAid, freePlanet, 20},
               {O::DefendColony, A::DefenseAid, otherColony, 20},
               {O::BlockadeColony, A::Blockade, freePlanet, 20},
               {O::RemoveShips, A::RemoveShips, 1, 10},
               {O::StopTrespassing, A::StopTrespassing, 0, 5},
               {O::StopAttacksOnShips, A::StopAttacksOnShips, 0, 10},
               {O::StopAttacksOnColonies, A::StopAttacksOnColonies, 0, 10},
               {O::StopEspionage, A::StopEspionage, 0, 10},
               {O::StopSabotage, A::StopSabotage, 0, 10},
               {O::StopBioWeapons, A::StopBioWeapons, 0, 20},
               {O::StopHostilities, A::StopHostilities, 0, 10},
               {O::StopExpansion, A::StopExpansion, 0, 10}};
  for (const auto& [option, agreement, target, years] : terms) {
    Apply(O::TradeTreaty);
    Apply(option, int(target));
    for (int left = years; left > 0; --left) {
      EXPECT_EQ(Player().GetAgreementTurnsLeft(computer, agreement), left) << ToNumber(option);
      EXPECT_TRUE(TurnMessages[MessageCategory::Diplomacy].empty());
      Player().ProcessColonyTurn();
    }
    EXPECT_EQ(TurnMessages[MessageCategory::Diplomacy].size(), agreement == A::Armistice ? 1u : 0u) << "now they shoot";
    TurnMessages.clear();
    EXPECT_FALSE(Has(agreement)) << ToNumber(option);
    EXPECT_TRUE(Has(A::TradeRoutes)) << "which has no term";
  }
}

TEST_F(Diplomacy, DemandsAboutOneRaceReplaceEachOther) {
  Apply(DiplomaticOption::DeclareWarOn, 7);
  Apply(DiplomaticOption::MakePeaceWith, 7);
  EXPECT_EQ(Player().GetMakePeaceTarget(computer), 7);
  EXPECT_EQ(Player().GetDeclareWarTarget(computer), -1);
}

TEST_F(Diplomacy, TheIntentionOfWarEndsWithTheAgreementToAttack) {
  ASSERT_TRUE(Computer().advisor);
  Planet(freePlanet).owner = 7;  // a third race's colony
  Computer().ApplyProposal(DiplomaticOption::AttackColony, player, 1, freePlanet);
  EXPECT_TRUE(Computer().IsOnWarFooting());
  EXPECT_EQ(Computer().GetAttackAidTarget(player), freePlanet);
  for (int turn = 0; turn < 20; ++turn) Computer().ProcessColonyTurn();
  EXPECT_EQ(Computer().GetAttackAidTarget(player), 0u);
  EXPECT_FALSE(Computer().IsOnWarFooting());
}

TEST_F(Diplomacy, PatienceFollowsTheRelation) {
  SetBoth(Relation::Alliance);
  Player().SetPatience(computer, 100);
  EXPECT_EQ(Player().patience[computer], 6);
  Player().RelationsChange(computer, Relation::AtWar);
  EXPECT_TRUE(Player().ConsumePatience(computer));
  EXPECT_EQ(Player().patience[computer], 2);
  Player().SetPatience(computer, -3);
  EXPECT_TRUE(Player().outOfPatience[computer]);
  EXPECT_FALSE(Player().ConsumePatience(computer));
}

TEST_F(Diplomacy, AnswersAreRememberedUntilTheNextTurn) {
  SetBoth(Relation::Neutral);
  Computer().dialogAnswers[player][DiplomaticOption::TradeTreaty] = Reply::TradeTreatyAccepted;
  EXPECT_EQ(
      Computer().RespondToProposal(player, DiplomaticOption::TradeTreaty, DiplomaticOption::FriendlyGreeting, 0, 0),
      Reply::TradeTreatyAccepted);
  EXPECT_EQ(Computer().RespondToProposal(player, DiplomaticOption::OpenCommunications,
                                         DiplomaticOption::FriendlyGreeting, 0, 0),
            Reply::ConnectionEstablished);
  EXPECT_EQ(Computer().RespondToProposal(player, DiplomaticOption::FirstContactWaits,
                                         DiplomaticOption::FriendlyGreeting, 0, 0),
            Reply::None);
  Computer().ProcessColonyTurn();
  EXPECT_EQ(Computer().dialogAnswers[player][DiplomaticOption::TradeTreaty], Reply::None);
}

TEST_F(Diplomacy, SharesOfIncomeGoFromPayerToReceiver) {
  Player().ApplyProposal(DiplomaticOption::DemandTribute, computer, 1, -10);
  Computer().ApplyProposal(DiplomaticOption::DemandTribute, player, 1, 10);
  // At least that of an income of 100
  for (const auto& [people, income, share] : {std::tuple{20000000u, 649, 64}, {200000u, 95, 10}}) {
    Planet(colony).population = people;
    ASSERT_EQ(Player().GetTotalIncome(), income);
    EXPECT_EQ(GetTributeExpenses(player), share);
    EXPECT_EQ(GetTributeIncome(computer), share);
    EXPECT_EQ(GetTributeIncome(player), 0);
  }
}

TEST_F(Diplomacy, NobodyGivesTheSystemOfItsCapitalOrItsLastOne) {
  Planet(otherColony).owner = -1;
  EXPECT_FALSE(Computer().CheckForAnyAvailableSystems(0, player));  // with the capital lost, too
  Computer().dialogAnswers[player][DiplomaticOption::Peace] = Reply::WantsSystem;
  Computer().counterOfferTerms[DiplomaticOption::Peace][0] = 1;
  EXPECT_NE(Computer().RespondToProposal(player, DiplomaticOption::Peace, DiplomaticOption::WaryGreeting, 0, 0),
            Reply::WantsSystem)
      << "the others were given away after it had been asked for";
  game->starCount = 2;
  STAR_DEF& second = gameState.stars[1] = gameState.stars[0];
  second.planetIds[0] = freePlanet;
  second.planetCount = 1;
  Planet(freePlanet).starId = 2;
  Planet(freePlanet).owner = player;
  Player().AddColony(freePlanet);
  EXPECT_TRUE(Computer().CheckForAnyAvailableSystems(1, player));
  Build(colony, Facility::Settlement, 3);
  EXPECT_FALSE(Computer().CheckForAnyAvailableSystems(1, player));
  EXPECT_EQ(Computer().PickSweetenedDealSystem(player), 2u);
}
