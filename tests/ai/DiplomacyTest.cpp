#include <gmock/gmock.h>

#include <algorithm>
#include <set>

#include "ai/BaseAdvisor.h"
#include "ai/Diplomacy.h"
#include "ai/DiplomacyOptionTable.h"
#include "ai/TurnEnd.h"
#include "data/Technologies.h"
#include "game/TurnMessages.h"
#include "race/Relations.h"
#include "support/GameFixture.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

// Three computer players in a galaxy where nobody has met.
class ComputerDiplomacy : public GameFixture {
 protected:
  static constexpr int own = 0, other = 1, third = 2;

  ComputerDiplomacy() {
    StartNewGalaxy({.races = 4});
    for (CRace* race : game->races) {
      if (race) race->toleranceModifiers.Clear();
    }
  }

  CRace& Race(int id) { return *game->races[id]; }
  void SetBoth(int a, int b, int relation) {
    Race(a).RelationsChange(b, relation);
    Race(b).RelationsChange(a, relation);
  }
  void SetLevel(int race, int field, int tech, i32 level) { technologyTables[field][tech].level[race] = level; }

  std::set<int> ListOptions(bool canCommunicate = true) {
    std::vector<AiDialogOption> options;
    BuildDialogOptionList(own, other, canCommunicate, options);
    std::set<int> types;
    for (const AiDialogOption& option : options) types.insert(option.optionType);
    return types;
  }

  std::vector<EControversies> ListControversies() {
    ControversyList list;
    BuildControversies(own, other, list);
    std::vector<EControversies> codes;
    for (const auto& controversy : list) codes.push_back(controversy.code);
    return codes;
  }

  std::vector<UrgentMatters> ListMatters() {
    UrgentMatterList list;
    BuildUrgentMatters(own, list);
    std::vector<UrgentMatters> codes;
    for (const auto& matter : list) codes.push_back(matter.code);
    return codes;
  }

  bool IsValid(int type, const char* key = nullptr, u32 value = 0) {
    AiDialogOption option;
    FindOptionByType(type, option);
    if (key) option.Set(key, value);
    return ValidateDialogOption(own, other, option);
  }

  // The answer of the other race to a proposal of the own one.
  void Answer(u32 line, int optionType = 0, int race = -1) {
    game->Diplomacy({line, 0, race, 5, 0, optionType, {0, 1}, {0, 0}}, own, other);
  }
  float ToleranceToCome(int race, int toward) {
    return Race(race).toleranceModifiers.GetPerTurnChange(static_cast<u32>(toward));
  }
};

TEST_F(ComputerDiplomacy, TreatiesAreOfferedUntilInForceAndThenCancelled) {
  SetBoth(own, other, RelationNeutral);
  EXPECT_THAT(ListOptions(), Contains(1));
  EXPECT_THAT(ListOptions(), Not(Contains(2)));
  Answer(26);
  EXPECT_THAT(ListOptions(), Not(Contains(1)));
  EXPECT_THAT(ListOptions(), Contains(2));
  EXPECT_THAT(ListOptions(false), ElementsAre(33));  // war needs no words
}

TEST_F(ComputerDiplomacy, OnlyThePayerEndsTribute) {
  SetBoth(own, other, RelationNeutral);
  Answer(251);
  EXPECT_TRUE(Race(other).PaysTributeTo(own));
  EXPECT_EQ(Race(own).GetAgreementTerms(other, AgreementTribute), 5);
  EXPECT_THAT(ListOptions(), Not(Contains(41)));
  Race(own).agreements[other].terms[AgreementTribute] = -5;
  EXPECT_THAT(ListOptions(), Contains(41));
}

TEST_F(ComputerDiplomacy, UrgentMattersAreDebtAndManyWars) {
  Race(own).treasury = -49;
  EXPECT_THAT(ListMatters(), IsEmpty());
  Race(own).treasury = -50;
  EXPECT_THAT(ListMatters(), ElementsAre(UrgentMatters::LowTreasury));
  for (const int enemy : {other, third, static_cast<int>(game->playerRaceId)}) SetBoth(own, enemy, RelationAtWar);
  EXPECT_THAT(ListMatters(), ElementsAre(UrgentMatters::LowTreasury));  // three wars can be borne
}

TEST_F(ComputerDiplomacy, FriendsOfOurEnemyAreToldSo) {
  SetBoth(own, other, RelationNeutral);
  EXPECT_THAT(ListControversies(), IsEmpty());
  SetBoth(own, third, RelationAtWar);
  EXPECT_THAT(ListControversies(), ElementsAre(EControversies::EnemyNotFought, EControversies::EnemyNotEmbargoed));
  SetBoth(other, third, RelationAlliance);
  EXPECT_THAT(ListControversies(), ElementsAre(EControversies::EnemyNotEmbargoed, EControversies::AlliedToOurEnemy,
                                               EControversies::HelpsOurEnemy));
  SetBoth(other, third, RelationAtWar);
  EXPECT_THAT(ListControversies(), IsEmpty());
  SetBoth(own, third, RelationAlliance);
  EXPECT_THAT(ListControversies(), ElementsAre(EControversies::WarOnOurAlly));
}

TEST_F(ComputerDiplomacy, NothingIsAskedTwiceInTenTurns) {
  SetBoth(own, other, RelationNeutral);
  gameState.turn = 2200;
  Race(own).dialogHistory[other] = {{1, 2191, 1}, {5, 2199, 0}};
  EXPECT_FALSE(IsValid(1));
  EXPECT_TRUE(IsValid(5));  // the other one had asked
  gameState.turn = 2201;
  EXPECT_TRUE(IsValid(1));
}

TEST_F(ComputerDiplomacy, AProposalNeedsItsParticulars) {
  SetBoth(own, other, RelationNeutral);
  EXPECT_FALSE(IsValid(50));
  EXPECT_TRUE(IsValid(50, "ConcerningRaceId", third));
  EXPECT_EQ(Race(own).proposalRace[other], third);
  EXPECT_FALSE(IsValid(25));  // Remove ships from... is never asked
  EXPECT_FALSE(IsValid(24));  // the other race has its capital only
  gameState.councilWinnerRace = third;
  EXPECT_FALSE(IsValid(50, "ConcerningRaceId", third));
  EXPECT_FALSE(IsValid(17));
}

TEST_F(ComputerDiplomacy, ARefusalCoolsBothSides) {
  SetBoth(own, other, RelationNeutral);
  Answer(13);
  EXPECT_FLOAT_EQ(ToleranceToCome(own, other), -0.5f / 8);
  EXPECT_FLOAT_EQ(ToleranceToCome(other, own), -0.5f / 8);
}

TEST_F(ComputerDiplomacy, AnAllianceIsWelcomedAtOnce) {
  SetBoth(own, other, RelationFriendly);
  Answer(65);
  EXPECT_TRUE(quorvex_helpers::AreAllied(own, other) && quorvex_helpers::AreAllied(other, own));
  EXPECT_EQ(Race(other).tolerance[own], 10);
}

TEST_F(ComputerDiplomacy, DemandsAboutAThirdRaceAreFollowed) {
  SetBoth(own, other, RelationNeutral);
  SetBoth(other, third, RelationAlliance);
  Answer(236, 51, third);
  EXPECT_EQ(Race(other).GetRelation(third), RelationNeutral);
  Answer(216, 49, third);
  EXPECT_TRUE(Race(other).IsEmbargoedBy(third, false));
  Answer(421, 68, third);
  EXPECT_FALSE(Race(other).IsEmbargoedBy(third, false));
  Answer(231, 50, third);
  EXPECT_TRUE(Race(other).IsAtWarWith(third) && Race(third).IsAtWarWith(other));
  Answer(226, 19, third);
  EXPECT_EQ(Race(third).GetRelation(other), RelationNeutral);
}

TEST_F(ComputerDiplomacy, ATechnologyChangesHands) {
  SetBoth(own, other, RelationNeutral);
  SetLevel(own, 0, 1, -1);
  SetLevel(other, 0, 1, 2);
  Answer(256, 53);
  EXPECT_EQ(technologyTables[0][1].level[own], 0);  // open to research
  EXPECT_TRUE(Race(own).HasAgreement(other, AgreementGiveTech));
}

TEST_F(ComputerDiplomacy, ComputersGreetByThemselvesAndThePlayerIsAsked) {
  const int player = static_cast<int>(game->playerRaceId);
  MakeFirstContact(own, other);
  EXPECT_EQ(Race(own).GetRelation(other), RelationNeutral);
  EXPECT_EQ(Race(other).GetRelation(own), RelationNeutral);
  MakeFirstContact(player, own);
  EXPECT_EQ(Player().GetRelation(own), RelationNoContact);
  EXPECT_EQ(Race(own).wantsPlayerDialog[player], 1u);
  EXPECT_EQ(gameState.encounterVideoState[own], 1);
}

TEST_F(ComputerDiplomacy, AlliesTellWhomTheyKnow) {
  const int player = static_cast<int>(game->playerRaceId);
  for (const int race : {own, other, player}) SetLevel(race, 2, UniversalTranslatorTechIndex, 0);
  SetBoth(player, own, RelationAlliance);
  SetBoth(own, other, RelationHostile);
  TurnMessages.clear();
  ShareIntelligence(player, own);
  EXPECT_EQ(Player().GetRelation(other), RelationUnknown);  // nobody understands a word
  SetLevel(own, 2, UniversalTranslatorTechIndex, 1);
  ShareIntelligence(player, own);
  EXPECT_EQ(Player().GetRelation(other), RelationNoContact);
  EXPECT_EQ(Player().relationMemory[own].knownRelations[other], static_cast<u32>(RelationHostile));
  ShareIntelligence(player, own);
  EXPECT_EQ(TurnMessages["Diplomacy"].size(), 1u);
}

TEST_F(ComputerDiplomacy, TheEnemyOfMyEnemyIsMyFriend) {
  SetBoth(own, third, RelationNeutral);
  SetBoth(own, other, RelationHostile);
  Race(own).toleranceModifiers.Clear();
  Race(third).RelationsChange(other, RelationAtWar);
  EXPECT_FLOAT_EQ(ToleranceToCome(own, third), 0.6f);
  EXPECT_FLOAT_EQ(ToleranceToCome(third, own), 0.6f);
}

TEST_F(ComputerDiplomacy, TroubleMakesARaceSpeak) {
  SetBoth(own, other, RelationNeutral);
  std::vector<AiDialogOption> options;
  BuildDialogOptionList(own, other, true, options);
  DialogCandidates candidates;
  const auto countTalks = [&](const UrgentMatterList& matters) {
    int talks = 0;
    for (int i = 0; i < 200; ++i) {
      BuildCandidateOptions(own, other, 0, matters, {}, options, candidates, true);
      talks += !candidates.empty();
    }
    return talks;
  };
  Race(own).lastDialogTurn[other] = static_cast<i32>(gameState.turn);
  EXPECT_LT(countTalks({}), 30);  // one to five in a hundred
  Race(own).lastDialogTurn[other] -= 5;
  UrgentMatterList matters;
  matters.emplace_back(UrgentMatters::LowTreasury);
  EXPECT_EQ(countTalks(matters), 200);
  for (const auto& [weight, option] : candidates) EXPECT_GT(weight, 0) << GetOptionText(option);
}

}  // namespace
