#include <gmock/gmock.h>

#include <map>
#include <set>

#include "ai/BaseAdvisor.h"
#include "ai/CandidateOptions.h"
#include "ai/DealOutcome.h"
#include "ai/DiplomacyOptionTable.h"
#include "ai/Grievances.h"
#include "ai/OpenOptions.h"
#include "ai/SituationPlan.h"
#include "ai/ValidateOption.h"
#include "ai/talks/Exchange.h"
#include "ai/talks/TalkSupport.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "galaxy/Races.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Contact.h"
#include "race/diplomacy/Relations.h"
#include "race/news/TurnMessages.h"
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
  void SetBoth(int a, int b, Relation relation) {
    Race(a).RelationsChange(b, relation);
    Race(b).RelationsChange(a, relation);
  }
  void SetLevel(int race, ResearchField field, int tech, i32 level) {
    technologyTables[field][tech].level[race] = level;
  }

  std::set<DiplomaticOption> ListOptions(bool canCommunicate = true) {
    std::vector<AiDialogOption> options;
    BuildDialogOptionList(own, other, canCommunicate, options);
    std::set<DiplomaticOption> types;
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

  bool IsValid(DiplomaticOption type, const char* key = nullptr, u32 value = 0) {
    AiDialogOption option;
    FindOptionByType(type, option);
    if (key) option.Set(key, value);
    return ValidateDialogOption(own, other, option);
  }

  // The answer of the other race to a proposal of the own one.
  void Answer(Reply line, DiplomaticOption optionType = DiplomaticOption::None, int race = -1) {
    game->Diplomacy({line, 0, race, 5, 0, optionType, Tech::NuclearEngines, {0, 0}}, own, other);
  }
  // How often the other race says so when the own one asks in year after year.
  int CountAnswers(Reply line, DiplomaticOption proposal, int value = 0) {
    int count = 0;
    for (int year = 0; year < 300; ++year) {
      Race(other).dialogAnswers[own] = {};
      Race(other).SetPatience(own, 10);
      count +=
          line == FirstWording(Race(other).RespondToProposal(own, proposal, DiplomaticOption::WaryGreeting, value, 0));
    }
    return count;
  }
  float ToleranceToCome(int race, int toward) { return Race(race).toleranceModifiers.GetPerTurnChange(u32(toward)); }
};

TEST_F(ComputerDiplomacy, TreatiesAreOfferedUntilInForceAndThenCancelled) {
  SetBoth(own, other, Relation::Neutral);
  EXPECT_THAT(ListOptions(), Contains(DiplomaticOption::TradeTreaty));
  EXPECT_THAT(ListOptions(), Not(Contains(DiplomaticOption::CancelTradeTreaty)));
  Answer(Reply::TradeTreatyAccepted);
  EXPECT_THAT(ListOptions(), Not(Contains(DiplomaticOption::TradeTreaty)));
  EXPECT_THAT(ListOptions(), Contains(DiplomaticOption::CancelTradeTreaty));
  EXPECT_THAT(ListOptions(false), ElementsAre(DiplomaticOption::DeclareWar));  // war needs no words
}

TEST_F(ComputerDiplomacy, OnlyThePayerEndsTribute) {
  SetBoth(own, other, Relation::Neutral);
  Answer(Reply::PaysTribute);
  EXPECT_TRUE(Race(other).PaysTributeTo(own));
  EXPECT_EQ(Race(own).GetAgreementTerms(other, Agreement::Tribute), 5);
  EXPECT_THAT(ListOptions(), Not(Contains(DiplomaticOption::CancelTribute)));
  Race(own).agreements[other].terms[Agreement::Tribute] = -5;
  EXPECT_THAT(ListOptions(), Contains(DiplomaticOption::CancelTribute));
}

TEST_F(ComputerDiplomacy, UrgentMattersAreDebtAndManyWars) {
  StartNewGalaxy({.races = 5});
  Race(own).treasury = -49;
  EXPECT_THAT(ListMatters(), IsEmpty());
  Race(own).treasury = -50;
  EXPECT_THAT(ListMatters(), ElementsAre(UrgentMatters::LowTreasury));
  for (const int enemy : {other, third, int(game->playerRaceId)}) SetBoth(own, enemy, Relation::AtWar);
  EXPECT_THAT(ListMatters(), ElementsAre(UrgentMatters::LowTreasury));  // three wars can be borne
  SetBoth(own, 3, Relation::AtWar);
  EXPECT_THAT(ListMatters(), ElementsAre(UrgentMatters::LowTreasury, UrgentMatters::TooManyWars));
}

TEST_F(ComputerDiplomacy, FriendsOfOurEnemyAreToldSo) {
  SetBoth(own, other, Relation::Neutral);
  EXPECT_THAT(ListControversies(), IsEmpty());
  SetBoth(own, third, Relation::AtWar);
  EXPECT_THAT(ListControversies(), IsEmpty()) << "the other one has never met him";
  SetBoth(other, third, Relation::Neutral);
  EXPECT_THAT(ListControversies(), ElementsAre(EControversies::EnemyNotFought, EControversies::EnemyNotEmbargoed));
  SetBoth(other, third, Relation::Alliance);
  EXPECT_THAT(ListControversies(), ElementsAre(EControversies::EnemyNotEmbargoed, EControversies::AlliedToOurEnemy,
                                               EControversies::HelpsOurEnemy));
  SetBoth(other, third, Relation::AtWar);
  EXPECT_THAT(ListControversies(), IsEmpty());
  SetBoth(own, third, Relation::Alliance);
  EXPECT_THAT(ListControversies(), ElementsAre(EControversies::WarOnOurAlly));
}

TEST_F(ComputerDiplomacy, NothingIsAskedTwiceInTenTurns) {
  SetBoth(own, other, Relation::Neutral);
  gameState.turn = 2200;
  Race(own).dialogHistory[other] = {{DiplomaticOption::TradeTreaty, 2191, 1}, {DiplomaticOption::FreeTravel, 2199, 0}};
  EXPECT_FALSE(IsValid(DiplomaticOption::TradeTreaty));
  EXPECT_TRUE(IsValid(DiplomaticOption::FreeTravel));  // the other one had asked
  gameState.turn = 2201;
  EXPECT_TRUE(IsValid(DiplomaticOption::TradeTreaty));
}

TEST_F(ComputerDiplomacy, AProposalNeedsItsParticulars) {
  SetBoth(own, other, Relation::Neutral);
  SetBoth(other, third, Relation::Neutral);
  EXPECT_FALSE(IsValid(DiplomaticOption::DeclareWarOn));
  EXPECT_TRUE(IsValid(DiplomaticOption::DeclareWarOn, "ConcerningRaceId", third));
  EXPECT_EQ(Race(own).proposalRace[other], third);
  EXPECT_FALSE(IsValid(DiplomaticOption::RemoveShips));   // Remove ships from... is never asked
  EXPECT_FALSE(IsValid(DiplomaticOption::DemandSystem));  // the other race has its capital only
  gameState.councilWinnerRace = third;
  EXPECT_FALSE(IsValid(DiplomaticOption::DeclareWarOn, "ConcerningRaceId", third));
  EXPECT_FALSE(IsValid(DiplomaticOption::Alliance));
}

TEST_F(ComputerDiplomacy, EveryWishNamesTheRaceThatItConcerns) {
  const int friendOfOther = int(game->playerRaceId);
  SetBoth(own, other, Relation::Neutral);
  SetBoth(other, third, Relation::Neutral);
  SetBoth(other, friendOfOther, Relation::Alliance);
  for (const int enemy : {third, friendOfOther}) SetBoth(own, enemy, Relation::AtWar);
  Race(own).advisor = nullptr;
  std::vector<AiDialogOption> options;
  BuildDialogOptionList(own, other, true, options);
  DialogCandidates candidates;
  BuildCandidateOptions(own, other, 0, {}, options, candidates, false);
  std::map<DiplomaticOption, u32> named;
  for (const auto& [weight, option] : candidates) {
    if (const u32* race = option.Get<u32>("ConcerningRaceId")) named[option.optionType] = *race;
  }
  EXPECT_EQ(named[DiplomaticOption::DeclareWarOn], u32(third));
  EXPECT_EQ(named[DiplomaticOption::BreakAllianceWith], u32(friendOfOther));
  EXPECT_EQ(named[DiplomaticOption::StopHelping], u32(friendOfOther));
}

TEST_F(ComputerDiplomacy, OnlyWhoGivesAidIsToldToStopIt) {
  SetBoth(own, other, Relation::Neutral);
  SetBoth(other, third, Relation::Alliance);
  EXPECT_FALSE(IsValid(DiplomaticOption::StopHelping, "ConcerningRaceId", third));
  EXPECT_TRUE(IsValid(DiplomaticOption::BreakAllianceWith, "ConcerningRaceId", third));
  Race(other).ApplyProposal(DiplomaticOption::OfferMonetaryAid, third, 1, -10);
  EXPECT_TRUE(IsValid(DiplomaticOption::StopHelping, "ConcerningRaceId", third));
}

TEST_F(ComputerDiplomacy, WhoHasMadePeaceKeepsItForAWhile) {
  SetBoth(own, other, Relation::Neutral);
  const struct {
    u32 yearsAgo;
    bool attacked, mayFight;
  } cases[] = {{1, false, false}, {9, false, false}, {10, false, true}, {2, true, false}, {3, true, true}};
  for (const bool granted : {false, true}) {
    for (const auto& row : cases) {
      Race(own).ApplyProposal(DiplomaticOption::Peace, other, 1, 0);
      Race(own).dialogHistory[other] = {{DiplomaticOption::Peace, gameState.turn - row.yearsAgo, !granted}};
      Race(other).dialogHistory[own] = {{DiplomaticOption::Peace, gameState.turn - row.yearsAgo, granted}};
      turnHistory[other].assign(2, {});
      turnHistory[other][0].coloniesAttacked[own] = row.attacked;
      for (const DiplomaticOption war : {DiplomaticOption::DeclareWar, DiplomaticOption::CancelPeace})
        EXPECT_EQ(IsValid(war), row.mayFight) << row.yearsAgo << row.attacked << granted;
    }
  }
}

TEST_F(ComputerDiplomacy, WhoHasGrantedMercyKeepsTheArmistice) {
  SetBoth(own, other, Relation::AtWar);
  Race(own).ApplyProposal(DiplomaticOption::BegForMercy, other, 1, 0);
  Race(other).ApplyProposal(DiplomaticOption::BegForMercy, own, 1, 1);
  constexpr DiplomaticOption breaches[] = {DiplomaticOption::DeclareWar, DiplomaticOption::ImposeEmbargo};
  for (const DiplomaticOption breach : breaches) EXPECT_FALSE(IsValid(breach)) << ToNumber(breach);
  Race(own).ClearAgreement(other, Agreement::Armistice);
  for (const DiplomaticOption breach : breaches) EXPECT_TRUE(IsValid(breach)) << ToNumber(breach);
}

TEST_F(ComputerDiplomacy, WhoWantsWarButMustKeepThePeaceSpeaksOfOtherThings) {
  SetBoth(own, other, Relation::Neutral);
  Race(own).advisor->OfferAdvice(other, planActions::GoToWar(50));
  std::vector<AiDialogOption> options;
  BuildDialogOptionList(own, other, true, options);
  for (const bool bound : {false, true}) {
    if (bound) Race(own).dialogHistory[other] = {{DiplomaticOption::Peace, gameState.turn - 1, 1}};
    DialogCandidates candidates;
    BuildCandidateOptions(own, other, 0, {}, options, candidates, false);
    const bool onlyWar = candidates.size() == 1 && candidates[0].second.optionType == DiplomaticOption::DeclareWar;
    EXPECT_EQ(onlyWar, !bound);
    EXPECT_FALSE(candidates.empty());
  }
}

TEST_F(ComputerDiplomacy, OnlyWhatCannotBeResearchedYetIsDemanded) {
  SetBoth(own, other, Relation::Neutral);
  const Technology wanted{ResearchField::Armor, 5};
  for (const ResearchField field : allTechnologyFields) {
    for (int tech = 1; tech <= int(technologyCounts[field]); ++tech) {
      SetLevel(own, field, tech, techOpen);
      SetLevel(other, field, tech, 1);
    }
  }
  EXPECT_FALSE(IsValid(DiplomaticOption::DemandTech));
  SetLevel(own, wanted.field, wanted.tech, techNeedsBreakthrough);
  for (int i = 0; i < 20; ++i) {
    ASSERT_TRUE(IsValid(DiplomaticOption::DemandTech));
    EXPECT_EQ(Race(own).GetProposalTechPair(other), wanted);
  }
}

TEST_F(ComputerDiplomacy, OnlyAWeakerRaceGivesATributeOrASystemThatItCanSpare) {
  SetBoth(own, other, Relation::Neutral);
  u32 spare = FoundColony(other);
  const u32 second = FoundColony(other);
  const auto isolation = [&](u32 planet) {
    return Race(other).GetNearestColonySystemDistance(FindPlanet(planet)->starId);
  };
  if (isolation(second) < isolation(spare)) spare = second;
  const int spareSystem = int(FindPlanet(spare)->starId),
            home = int(FindPlanet(Race(other).GetCapitalPlanet())->starId);
  for (const int votes : {100, 200, 300}) {
    for (const int race : {own, other}) turnHistory[race].assign(2, {});
    turnHistory[own][0].planetValue = 200;
    turnHistory[other][0].planetValue = votes;
    const bool weaker = votes < 200;
    EXPECT_EQ(CountAnswers(Reply::PaysTribute, DiplomaticOption::DemandTribute) > 0, weaker) << votes;
    EXPECT_EQ(CountAnswers(Reply::GivesSystem, DiplomaticOption::DemandSystem, spareSystem) > 0, weaker) << votes;
    EXPECT_EQ(CountAnswers(Reply::GivesSystem, DiplomaticOption::DemandSystem, home), 0) << votes;
  }
}

TEST_F(ComputerDiplomacy, AWeakerRaceRefusesComputerRacesASystemThatMattersToIt) {
  SetBoth(own, other, Relation::Neutral);
  PLANET_DEF& rich = *FindPlanet(FoundColony(other));
  rich.mineralRichness = 100;
  Race(own).systems[rich.starId - 1].known = 1;
  for (const int race : {own, other}) {
    turnHistory[race].assign(2, {});
    SetTechLevel(race, Tech::UniversalTranslator, 1);
    SetTechLevel(race, Tech::InterstellarCom, 50);
  }
  turnHistory[own][0].planetValue = 200;
  turnHistory[other][0].planetValue = 100;
  int demands = 0;
  for (int year = 0; year < 1000; ++year) {
    for (const int race : {own, other}) Race(race).dialogHistory[own + other - race].clear();
    Race(other).dialogAnswers[own] = {};
    Race(other).SetPatience(own, 10);
    Race(own).HoldAiDialogue(other);
    demands +=
        std::ranges::count(Race(own).dialogHistory[other], DiplomaticOption::DemandSystem, &DialogueRecord::optionType);
  }
  EXPECT_GT(demands, 10);
  EXPECT_EQ(rich.owner, other);
}

TEST_F(ComputerDiplomacy, AWarStopsOnlyForWhoPrefersPeace) {
  SetBoth(own, other, Relation::AtWar);
  const struct {
    int tolerance, leader;
    bool mercy;
  } cases[] = {{-50, -1, false}, {0, -1, false}, {5, -1, true}, {-50, third, true}};
  for (const auto& row : cases) {
    Race(other).tolerance[own] = row.tolerance;
    gameState.councilWinnerRace = row.leader;
    EXPECT_EQ(CountAnswers(Reply::MercyGranted, DiplomaticOption::BegForMercy) > 0, row.mercy) << row.tolerance;
    if (row.leader >= 0) continue;  // then there are no treaties about war and peace
    EXPECT_EQ(CountAnswers(Reply::ArmisticeAccepted, DiplomaticOption::Armistice) > 0, row.mercy) << row.tolerance;
  }
}

TEST_F(ComputerDiplomacy, WhoHasAskedThePlayerForATreatyGrantsItInTheSameYear) {
  Race(other).playerRaceId = own;
  SetBoth(own, other, Relation::AtWar);
  Race(other).tolerance[own] = -50;
  const struct {
    DiplomaticOption asked;
    u32 yearsAgo;
    bool armistice, peace;
  } cases[] = {{DiplomaticOption::Armistice, 0, true, false},
               {DiplomaticOption::Peace, 0, true, true},
               {DiplomaticOption::Peace, 1, false, false}};
  for (const auto& row : cases) {
    Race(other).dialogHistory[own] = {{row.asked, gameState.turn - row.yearsAgo, 1}};
    EXPECT_EQ(CountAnswers(Reply::ArmisticeAccepted, DiplomaticOption::Armistice), row.armistice ? 300 : 0);
    EXPECT_EQ(CountAnswers(Reply::PeaceAccepted, DiplomaticOption::Peace), row.peace ? 300 : 0);
  }
}

TEST_F(ComputerDiplomacy, WhoIsEmbargoedAsksForItsEnd) {
  SetBoth(own, other, Relation::Hostile);
  EXPECT_THAT(ListOptions(), Not(Contains(DiplomaticOption::LiftEmbargo)));
  for (const int embargoed : {own, other}) {
    Race(own).ApplyProposal(DiplomaticOption::ImposeEmbargo, other, 1, embargoed);
    EXPECT_EQ(ListOptions().count(DiplomaticOption::LiftEmbargo), embargoed == own ? 1u : 0u);
  }
}

TEST_F(ComputerDiplomacy, AnEmbargoEndsWithTheHostility) {
  for (const DiplomaticOption treaty :
       {DiplomaticOption::Peace, DiplomaticOption::NonAggression, DiplomaticOption::Alliance}) {
    for (const int embargoed : {own, other, third}) {
      Race(own).ApplyProposal(DiplomaticOption::EmbargoRace, other, 1, embargoed);
      Race(own).ApplyProposal(treaty, other, 1, 0);
      EXPECT_EQ(Race(own).HasAgreement(other, Agreement::Embargo), embargoed == third) << embargoed;
    }
  }
}

TEST_F(ComputerDiplomacy, NobodyHasToJoinAnEmbargoThatHasEnded) {
  using O = DiplomaticOption;
  const auto agree = [&](int a, int b, O option, int value, int terms) {
    Race(a).ApplyProposal(option, b, value, terms);
    Race(b).ApplyProposal(option, a, value, terms);
  };
  const std::function<void()> ends[] = {[&] { agree(own, third, O::LiftEmbargo, 0, -1); },
                                        [&] { SetBoth(own, third, Relation::Neutral); },
                                        [&] {
                                          agree(own, third, O::DeclareWar, 1, 0);
                                          EXPECT_TRUE(Race(own).HasAgreement(other, Agreement::Embargo));
                                          agree(own, third, O::Peace, 1, 0);
                                        },
                                        [&] { agree(own, third, O::ImposeEmbargo, 1, own); }};
  for (const auto& end : ends) {
    for (const int race : {own, other}) agree(race, third, O::ImposeEmbargo, 1, third);
    agree(own, other, O::EmbargoRace, 1, third);
    end();
    EXPECT_FALSE(Race(own).IsEmbargoedBy(third, false)) << &end - ends;
    EXPECT_FALSE(Race(own).HasAgreement(other, Agreement::Embargo)) << &end - ends;
    EXPECT_FALSE(Race(other).HasAgreement(own, Agreement::Embargo)) << &end - ends;
    EXPECT_TRUE(Race(other).IsEmbargoedBy(third, false)) << "that is his own affair";
  }
}

TEST_F(ComputerDiplomacy, NobodyEndsATreatyOrAWarWithAnEmbargoForOthers) {
  using O = DiplomaticOption;
  SetBoth(own, other, Relation::Neutral);
  for (const O option : {O::TradeTreaty, O::Armistice, O::Peace, O::NonAggression, O::Alliance, O::DeclareWar}) {
    SetBoth(other, third, Relation::Neutral);
    for (const Agreement type : allAgreements) Race(other).ClearAgreement(third, type);
    for (const int race : {other, third}) Race(race).ApplyProposal(option, other + third - race, 1, 0);
    EXPECT_EQ(CountAnswers(Reply::EmbargoAgreed, O::EmbargoRace, third) > 0, option == O::TradeTreaty) << int(option);
  }
}

TEST_F(ComputerDiplomacy, NobodyTurnsAgainstARaceThatItHasNeverMet) {
  SetBoth(own, other, Relation::Alliance);
  for (const bool met : {false, true}) {
    if (met) SetBoth(other, third, Relation::Neutral);
    EXPECT_EQ(CountAnswers(Reply::EmbargoAgreed, DiplomaticOption::EmbargoRace, third) > 0, met);
    EXPECT_EQ(CountAnswers(Reply::DeclaresWar, DiplomaticOption::DeclareWarOn, third) > 0, met);
    for (const DiplomaticOption wish : {DiplomaticOption::EmbargoRace, DiplomaticOption::DeclareWarOn})
      EXPECT_EQ(IsValid(wish, "ConcerningRaceId", third), met);
    for (const DiplomaticOption wish : {DiplomaticOption::AttackColony, DiplomaticOption::BlockadeColony})
      EXPECT_EQ(IsValid(wish, "ConcerningRaceColonyId", Race(third).GetCapitalPlanet()), met);
  }
}

TEST_F(ComputerDiplomacy, WhoGrantsPeaceKeepsItUnderAFriendlierTreaty) {
  Race(other).dialogHistory[own] = {{DiplomaticOption::Peace, gameState.turn, 1}};
  for (const DiplomaticOption treaty :
       {DiplomaticOption::Peace, DiplomaticOption::NonAggression, DiplomaticOption::Alliance}) {
    Race(own).ApplyProposal(treaty, other, 1, 0);
    EXPECT_FALSE(IsValid(DiplomaticOption::DeclareWar)) << ToNumber(treaty);
  }
}

TEST_F(ComputerDiplomacy, PeaceThatAThirdRaceHasAskedForBindsBoth) {
  DiplomacyDeal deal{};
  deal.race = third;
  deal.optionType = DiplomaticOption::MakePeaceWith;
  talks::ActOnThirdRace(deal, Race(own));  // the player did
  EXPECT_TRUE(MustKeepPeace(Race(own), third) && MustKeepPeace(Race(third), own));
  SetBoth(other, third, Relation::AtWar);
  Answer(Reply::MakesPeace, DiplomaticOption::MakePeaceWith, third);
  EXPECT_TRUE(MustKeepPeace(Race(other), third) && MustKeepPeace(Race(third), other));
}

TEST_F(ComputerDiplomacy, NobodyIsTalkedOutOfThePeaceThatHeHasAskedFor) {
  SetBoth(own, other, Relation::Alliance);
  SetBoth(other, third, Relation::Neutral);
  for (const u32 yearsAgo : {1, 10}) {
    Race(other).dialogHistory[third] = {{DiplomaticOption::Peace, gameState.turn - yearsAgo, 1}};
    EXPECT_EQ(CountAnswers(Reply::DeclaresWar, DiplomaticOption::DeclareWarOn, third) > 0, yearsAgo == 10);
  }
}

TEST_F(ComputerDiplomacy, NobodyAsksForPeaceOrGrantsItInTheYearInWhichTheWarBegins) {
  for (const DiplomaticOption war : {DiplomaticOption::DeclareWar, DiplomaticOption::CancelPeace}) {
    for (const int race : {own, other}) Race(race).ApplyProposal(war, own + other - race, 1, 0);
    for (const bool nextYear : {false, true}) {
      SCOPED_TRACE(testing::Message() << "option " << ToNumber(war) << (nextYear ? ", a year later" : ""));
      if (nextYear) {
        for (const int race : {own, other}) Race(race).ProcessColonyTurn();
      }
      Race(other).tolerance[own] = 5;
      EXPECT_EQ(IsValid(DiplomaticOption::Armistice), nextYear);
      EXPECT_EQ(IsValid(DiplomaticOption::Peace), nextYear);
      EXPECT_TRUE(IsValid(DiplomaticOption::BegForMercy));
      EXPECT_EQ(CountAnswers(Reply::ArmisticeAccepted, DiplomaticOption::Armistice) > 0, nextYear);
      EXPECT_EQ(CountAnswers(Reply::PeaceAccepted, DiplomaticOption::Peace) > 0, nextYear);
      EXPECT_GT(CountAnswers(Reply::MercyGranted, DiplomaticOption::BegForMercy), 0);
    }
  }
}

TEST_F(ComputerDiplomacy, WhoEndsAPeaceIsNotGrantedItAgainInThatYear) {
  constexpr std::pair<DiplomaticOption, Reply> treaties[] = {{DiplomaticOption::Armistice, Reply::ArmisticeAccepted},
                                                             {DiplomaticOption::Peace, Reply::PeaceAccepted}};
  for (const auto& [treaty, granted] : treaties) Race(other).dialogAnswers[own][treaty] = granted;
  Race(other).ApplyProposal(DiplomaticOption::CancelPeace, own, 1, 0);
  for (const auto& [treaty, granted] : treaties) {
    const Reply answer = Race(other).RespondToProposal(own, treaty, DiplomaticOption::WaryGreeting, 0, 0);
    EXPECT_NE(FirstWording(answer), granted);
  }
}

TEST_F(ComputerDiplomacy, NobodyIsTalkedOutOfAWarInTheYearInWhichItBegins) {
  SetBoth(own, other, Relation::Alliance);
  for (const int race : {other, third})
    Race(race).ApplyProposal(DiplomaticOption::DeclareWar, other + third - race, 1, 0);
  for (const bool nextYear : {false, true}) {
    if (nextYear) Race(other).ProcessColonyTurn();
    Race(other).tolerance[third] = 5;
    EXPECT_EQ(CountAnswers(Reply::MakesPeace, DiplomaticOption::MakePeaceWith, third) > 0, nextYear);
  }
}

TEST_F(ComputerDiplomacy, WhoHasAskedThePlayerForPeaceGrantsItUnlessHeDeclaresWarOnceMore) {
  Race(other).playerRaceId = own;
  SetBoth(own, other, Relation::AtWar);
  Race(other).dialogHistory[own] = {{DiplomaticOption::Peace, gameState.turn, 1}};
  EXPECT_EQ(CountAnswers(Reply::PeaceAccepted, DiplomaticOption::Peace), 300);
  Race(other).ApplyProposal(DiplomaticOption::DeclareWar, own, 1, 0);
  EXPECT_EQ(CountAnswers(Reply::PeaceAccepted, DiplomaticOption::Peace), 0);
}

TEST_F(ComputerDiplomacy, ARefusalCoolsBothSides) {
  SetBoth(own, other, Relation::Neutral);
  Answer(Wording(Reply::Refusal, 2));
  EXPECT_FLOAT_EQ(ToleranceToCome(own, other), -0.5f / 8);
  EXPECT_FLOAT_EQ(ToleranceToCome(other, own), -0.5f / 8);
}

TEST_F(ComputerDiplomacy, AnAllianceIsWelcomedAtOnce) {
  SetBoth(own, other, Relation::Friendly);
  Answer(Wording(Reply::AllianceAccepted, 4));
  EXPECT_TRUE(quorvex_helpers::AreAllied(own, other) && quorvex_helpers::AreAllied(other, own));
  EXPECT_EQ(Race(other).tolerance[own], 10);
}

TEST_F(ComputerDiplomacy, DemandsAboutAThirdRaceAreFollowed) {
  SetBoth(own, other, Relation::Neutral);
  SetBoth(other, third, Relation::Alliance);
  Answer(Reply::BreaksAlliance, DiplomaticOption::BreakAllianceWith, third);
  EXPECT_EQ(Race(other).GetRelation(third), Relation::Neutral);
  Answer(Reply::EmbargoAgreed, DiplomaticOption::EmbargoRace, third);
  EXPECT_TRUE(Race(other).IsEmbargoedBy(third, false));
  Answer(Reply::LiftsEmbargoOn, DiplomaticOption::LiftEmbargoOn, third);
  EXPECT_FALSE(Race(other).IsEmbargoedBy(third, false));
  Answer(Reply::DeclaresWar, DiplomaticOption::DeclareWarOn, third);
  EXPECT_TRUE(Race(other).IsAtWarWith(third) && Race(third).IsAtWarWith(other));
  Answer(Reply::MakesPeace, DiplomaticOption::MakePeaceWith, third);
  EXPECT_EQ(Race(third).GetRelation(other), Relation::Neutral);
}

TEST_F(ComputerDiplomacy, ThePlayerHearsWhatOthersHaveTalkedARaceInto) {
  const int player = int(game->playerRaceId);
  const struct {
    Reply line;
    DiplomaticOption demand;
    Relation before;
    const char* told;
  } cases[] = {
      {Reply::EmbargoAgreed, DiplomaticOption::EmbargoRace, Relation::Neutral,
       "have imposed a trade embargo against us"},
      {Reply::EmbargoAgreed, DiplomaticOption::EmbargoRace, Relation::Unknown, nullptr},
      {Reply::LiftsEmbargoOn, DiplomaticOption::LiftEmbargoOn, Relation::Hostile, "have agreed to lift sanctions"},
      {Reply::DeclaresWar, DiplomaticOption::DeclareWarOn, Relation::Neutral, "have declared war on us"},
      {Reply::BreaksAlliance, DiplomaticOption::BreakAllianceWith, Relation::Alliance, "has been dissolved"}};
  SetBoth(own, other, Relation::Neutral);
  for (const auto& row : cases) {
    SetBoth(other, player, row.before);
    TurnMessages.clear();
    Answer(row.line, row.demand, player);
    const std::vector<TurnMessage>& told = TurnMessages[MessageCategory::Diplomacy];
    ASSERT_EQ(told.size(), row.told ? 1u : 0u) << ToNumber(row.demand);
    for (const TurnMessage& message : told) EXPECT_THAT(message.text, testing::HasSubstr(row.told));
  }
}

TEST_F(ComputerDiplomacy, HowATreatysEndIsTakenDependsOnWhatLiesBetweenTheTwo) {
  enum Between { Nothing, SeveralTreaties, AnAlliance, AReasonForWar };
  using O = DiplomaticOption;
  const struct {
    O cancelled;
    Reply letsGo, goesFarther;
    Between needs;  // for him to go farther; nothing: he never does
  } cases[] = {
      {O::CancelTradeTreaty, Reply::TradeTreatyEnded, Reply::TradeTreatyEndsAll, SeveralTreaties},
      {O::CancelFreeTrade, Reply::FreeTradeEnded, Reply::FreeTradeEndsAll, SeveralTreaties},
      {O::CancelFreeTravel, Reply::FreeTravelEnded, Reply::FreeTravelEndsAll, SeveralTreaties},
      {O::CancelIntelligenceSharing, Reply::IntelligenceSharingEnded, Reply::IntelligenceSharingEndsAlliance, Nothing},
      {O::CancelResearchSharing, Reply::ResearchSharingEnded, Reply::ResearchSharingEndsAlliance, AnAlliance},
      {O::CancelArmistice, Reply::ArmisticeEnded, {}, Nothing},
      {O::CancelPeace, Reply::PeaceEnded, {}, Nothing},
      {O::CancelNonAggression, Reply::NonAggressionEnded, Reply::NonAggressionEndsInWar, AReasonForWar},
      {O::CancelAlliance, Reply::AllianceEnded, Reply::AllianceEndsInWar, AReasonForWar},
      {O::CancelTribute, Reply::TributeEnded, {}, Nothing},
      {O::CancelMonetaryAid, Reply::MonetaryAidEnded, {}, Nothing},
      {O::CancelSupplies, Reply::SuppliesEnded, {}, Nothing}};
  for (const Between between : {Nothing, SeveralTreaties, AnAlliance, AReasonForWar}) {
    SetBoth(own, other, between == AnAlliance ? Relation::Alliance : Relation::Neutral);
    for (const Agreement treaty : {Agreement::TradeRoutes, Agreement::FreeTravel})
      Race(other).agreements[own].value[treaty] = between == SeveralTreaties;
    Race(other).treasury = between == AReasonForWar ? 1000 : -1000;  // who is in debt fights nobody
    for (const auto& row : cases) {
      int farther = 0;
      for (int i = 0; i < 300; ++i) {
        Race(other).SetPatience(own, 10);
        const Reply answer = FirstWording(Race(other).RespondToProposal(own, row.cancelled, O::WaryGreeting, 0, 0));
        farther += answer != row.letsGo;
        ASSERT_TRUE(answer == row.letsGo || answer == row.goesFarther) << ToNumber(row.cancelled);
      }
      EXPECT_EQ(farther > 0, row.needs != Nothing && row.needs == between) << ToNumber(row.cancelled) << " " << between;
    }
  }
}

TEST_F(ComputerDiplomacy, OnlyAnEnemyOfItsOwnerBlockadesAColony) {
  const int colony = int(Race(third).GetCapitalPlanet());
  SetBoth(own, other, Relation::Alliance);
  const auto promises = [&] { return CountAnswers(Reply::BlockadeAgreed, DiplomaticOption::BlockadeColony, colony); };
  SetBoth(other, third, Relation::Neutral);
  EXPECT_EQ(promises(), 0);
  SetBoth(other, third, Relation::Hostile);
  EXPECT_GT(promises(), 0);
  for (const auto& [race, enemy] : {std::pair{other, third}, {third, other}})
    Race(race).ApplyProposal(DiplomaticOption::Armistice, enemy, 1, 0);
  EXPECT_EQ(promises(), 0) << "its ships would have to let everybody pass";
}

TEST_F(ComputerDiplomacy, NobodyAgreesToAttackAColonyOfAStrangerOrOfARaceToWhichItIsBoundByTreaty) {
  const int colony = int(Race(third).GetCapitalPlanet());
  SetBoth(own, other, Relation::Alliance);
  const auto promises = [&] { return CountAnswers(Reply::AttackAgreed, DiplomaticOption::AttackColony, colony); };
  for (const Agreement treaty : {Agreement::Armistice, Agreement::Peace, Agreement::NonAggression}) {
    SetBoth(other, third, Relation::Neutral);
    EXPECT_GT(promises(), 0);
    Race(other).agreements[third].value[treaty] = 1;
    EXPECT_EQ(promises(), 0) << ToNumber(treaty);
    Race(other).ClearAgreement(third, treaty);
  }
  for (const Relation relation : {Relation::Alliance, Relation::NoContact}) {
    SetBoth(other, third, relation);
    EXPECT_EQ(promises(), 0);
  }
  SetBoth(other, third, Relation::AtWar);
  EXPECT_GT(promises(), 0) << "against the common enemy";
}

TEST_F(ComputerDiplomacy, OnlyWhoHasAShipToSpareNearbyPromisesToDefendAColony) {
  DestroyShips();
  SetBoth(own, other, Relation::Alliance);
  const int colony = int(Race(own).GetCapitalPlanet());
  const auto count = [&](Reply answer) { return CountAnswers(answer, DiplomaticOption::DefendColony, colony); };
  EXPECT_EQ(count(Reply::DefenceRefused), 300);
  EXPECT_EQ(Race(other).dialogAnswers[own][DiplomaticOption::DefendColony], Reply::DefenceRefused) << "he says why";
  const u32 ship = game->CreateShip(GetRaceDesign(other, ShipType::Cruiser, DesignBranch::Offence), u32(colony), 0, 0,
                                    0, 0, DesignBranch::Offence, 0, 0, TargetKind::None, nullptr);
  EXPECT_GT(count(Reply::DefenceAgreed), 0);
  FindTaskForce(FindObject(ship)->taskForceId)->order = Order::AttackColony;
  EXPECT_EQ(count(Reply::DefenceAgreed), 0) << "it has something else to do";
}

TEST_F(ComputerDiplomacy, AnAcceptedDemandToBreakAnAllianceHasItsLine) {
  AiDialogOption option;
  FindOptionByType(DiplomaticOption::BreakAllianceWith, option);
  EXPECT_EQ(FirstWording(DiplomacyOptionTable::Get().PickRandomLine(option)), Reply::BreaksAlliance);
}

TEST_F(ComputerDiplomacy, WhoSurrendersLosesItsColoniesAndLeavesTheGame) {
  struct Case {
    Reply line;
    int loser, winner;
  };
  for (const auto& [line, loser, winner] :
       {Case{Reply::Surrenders, other, own}, {Reply::SurrenderAccepted, own, other}}) {
    StartNewGalaxy({.races = 4});
    SetBoth(own, other, Relation::AtWar);
    SetBoth(loser, third, Relation::Neutral);
    const u32 capital = Race(loser).GetCapitalPlanet();
    Answer(Wording(line, 1));
    EXPECT_EQ(FindPlanet(capital)->owner, winner);
    EXPECT_FALSE(IsRaceListed(loser));
    EXPECT_FALSE(Race(winner).IsAtWarWith(loser));

    for (int i = 0; i < 300; ++i) Race(loser).HoldAiDialogue(third);  // what was left of its turn
    EXPECT_THAT(Race(third).dialogHistory[loser], IsEmpty());
    PlayTurns(2);
    EXPECT_EQ(Race(loser).lossRecord.lossReason, LossReason::Treaty);
    EXPECT_GE(Race(loser).lossRecord.defeatTurn, 0);
  }
}

TEST_F(ComputerDiplomacy, OnlyAnUndefendedLastColonyIsUrgent) {
  DestroyShips();
  PLANET_DEF& capital = *FindPlanet(Race(own).GetCapitalPlanet());
  const u32 raider =
      game->CreateShip(GetRaceDesign(other, ShipType::Cruiser, DesignBranch::Offence), Race(other).GetCapitalPlanet(),
                       0, 0, 0, 0, DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr);
  const OBJ_DEF& planet = *FindObject(capital.planetObjectId);
  game->SetShipPosition(raider, planet.positionX, planet.positionY);
  game->FireArriveAtSector(raider);
  SetBoth(own, other, Relation::AtWar);  // after the arrival, which is their first contact
  capital.orbitalLevel[Orbital::Starbase] = capital.defenceLevel[Defence::Beams] = 0;
  capital.defenceLevel[Defence::Missiles] = 1;
  EXPECT_THAT(ListMatters(), IsEmpty());
  capital.defenceLevel[Defence::Missiles] = 0;
  EXPECT_THAT(ListMatters(), ElementsAre(UrgentMatters::LastColonyThreatened));
  FindObject(raider)->owner = raceSlots;  // an owner without a race
  raceStandings[raceSlots][own] = -1;
  EXPECT_THAT(ListMatters(), ElementsAre(UrgentMatters::LastColonyThreatened));
}

TEST_F(ComputerDiplomacy, ADefeatedRaceKeepsNoRankInTheCouncil) {
  const int strongest = int(game->playerRaceId);
  for (const auto& [race, votes] : {std::pair{strongest, 400}, {own, 300}, {other, 200}, {third, 100}}) {
    turnHistory[race].assign(2, {});
    turnHistory[race][0].planetValue = votes;
  }
  SetBoth(own, other, Relation::Neutral);
  SetBoth(other, third, Relation::Neutral);
  SetBoth(own, third, Relation::AtWar);  // two grievances, which a place in the upper half just outweighs
  Race(own).tolerance[other] = 5;
  EXPECT_FALSE(Race(own).WouldMakePeace(other));
  game->DefeatRace(strongest);
  EXPECT_TRUE(Race(own).WouldMakePeace(other));
}

TEST_F(ComputerDiplomacy, NobodyPlansAWarAgainstTheDefeated) {
  Race(own).advisor->AddWarIntent(third, WarReason::OwnGoal);
  SetBoth(own, other, Relation::Neutral);
  game->DefeatRace(third);
  Race(own).advisor->AssessSituation(own, other, {});
  EXPECT_FALSE(Race(own).advisor->HasWarIntents());
}

TEST_F(ComputerDiplomacy, ATechnologyChangesHands) {
  SetBoth(own, other, Relation::Neutral);
  SetLevel(own, ResearchField::Propulsion, 1, -1);
  SetLevel(other, ResearchField::Propulsion, 1, 2);
  Answer(Reply::GivesTech, DiplomaticOption::DemandTech);
  EXPECT_EQ(technologyTables[ResearchField::Propulsion][1].level[own], 0);  // open to research
  EXPECT_TRUE(Race(own).HasAgreement(other, Agreement::GiveTech));
}

TEST_F(ComputerDiplomacy, ComputersGreetByThemselvesAndThePlayerIsAsked) {
  const int player = int(game->playerRaceId);
  MakeFirstContact(own, other);
  EXPECT_EQ(Race(own).GetRelation(other), Relation::Neutral);
  EXPECT_EQ(Race(other).GetRelation(own), Relation::Neutral);
  SetBoth(third, other, Relation::AtWar);  // others have talked them into it
  MakeFirstContact(third, other);
  EXPECT_EQ(Race(third).GetRelation(other), Relation::AtWar);
  MakeFirstContact(player, own);
  EXPECT_EQ(Player().GetRelation(own), Relation::NoContact);
  EXPECT_EQ(Race(own).wantsPlayerDialog[player], 1u);
  EXPECT_EQ(gameState.encounterVideoState[own], FilmState::Due);
}

TEST_F(ComputerDiplomacy, AlliesTellWhomTheyKnow) {
  const int player = int(game->playerRaceId);
  for (const int race : {own, other, player})
    SetLevel(race, ResearchField::Electronics, UniversalTranslatorTechIndex, 0);
  SetBoth(player, own, Relation::Alliance);
  SetBoth(own, other, Relation::Hostile);
  SetBoth(player, other, Relation::Unknown);
  TurnMessages.clear();
  ShareIntelligence(player, own);
  EXPECT_EQ(Player().GetRelation(other), Relation::Unknown);  // nobody understands a word
  SetLevel(own, ResearchField::Electronics, UniversalTranslatorTechIndex, 1);
  ShareIntelligence(player, own);
  EXPECT_EQ(Player().GetRelation(other), Relation::NoContact);
  EXPECT_EQ(Player().relationMemory[own].knownRelations[other], Relation::Hostile);
  ShareIntelligence(player, own);
  ASSERT_EQ(TurnMessages[MessageCategory::Diplomacy].size(), 1u);
  EXPECT_THAT(TurnMessages[MessageCategory::Diplomacy][0].text,
              testing::HasSubstr(quorvex_helpers::GetRacePluralName(own) + " have"));
}

TEST_F(ComputerDiplomacy, TheEnemyOfMyEnemyIsMyFriend) {
  SetBoth(own, third, Relation::Neutral);
  SetBoth(own, other, Relation::Hostile);
  Race(own).toleranceModifiers.Clear();
  Race(third).RelationsChange(other, Relation::AtWar);
  EXPECT_FLOAT_EQ(ToleranceToCome(own, third), 0.6f);
  EXPECT_FLOAT_EQ(ToleranceToCome(third, own), 0.6f);
}

TEST_F(ComputerDiplomacy, TroubleMakesARaceSpeak) {
  SetBoth(own, other, Relation::Neutral);
  std::vector<AiDialogOption> options;
  BuildDialogOptionList(own, other, true, options);
  DialogCandidates candidates;
  const auto countTalks = [&](const UrgentMatterList& matters) {
    int talks = 0;
    for (int i = 0; i < 200; ++i) {
      BuildCandidateOptions(own, other, 0, matters, options, candidates, true);
      talks += !candidates.empty();
    }
    return talks;
  };
  Race(own).lastDialogTurn[other] = i32(gameState.turn);
  EXPECT_LT(countTalks({}), 30);  // one to five in a hundred
  Race(own).lastDialogTurn[other] -= 5;
  UrgentMatterList matters;
  matters.emplace_back(UrgentMatters::LowTreasury);
  EXPECT_EQ(countTalks(matters), 200);
  for (const auto& [weight, option] : candidates) EXPECT_GT(weight, 0) << GetOptionText(option);
}

}  // namespace
