// The course of a transmission, without a window: calls, pages, picks and words.
#include <random>
#include <set>

#include "ai/talks/DialogueReplies.h"
#include "ai/talks/Exchange.h"
#include "ai/talks/TalkSupport.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/Places.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Contact.h"
#include "race/diplomacy/Relations.h"
#include "race/news/TurnMessages.h"
#include "screens/diplomacy/talk/TalkScreen.h"
#include "support/GameFixture.h"
#include "support/Relations.h"

using namespace talks;

namespace {

using O = DiplomaticOption;
using Texts = std::vector<std::string>;

class Talk : public GameFixture {
 protected:
  Talk() { Begin(1); }

  void Begin(u32 seed) {
    StartNewGalaxy({.seed = seed, .starsIdx = 2});
    SetTechLevel(Player().raceId, Tech::UniversalTranslator, 1);
  }
  CRace& Race(int id) { return *game->races[id]; }

  static Texts Show(TalkPage page) {
    diplomacyContext.page = page;
    Texts texts;
    for (const TalkRow& row : GetRows()) texts.push_back(row.text);
    return texts;
  }
  void SeeAllShips() {
    for (u32 id = 1; id <= gameState.objectCount; ++id) FindObject(id)->visibility.unsettled[Player().raceId] = 1;
  }
  void Call(Relation relation) {
    Acquaint(Player(), Race(1), relation);
    Open(1, false);
    diplomacyContext.RepulsiveContactFlag = false;
  }
};

}  // namespace

TEST_F(Talk, ListsWhatTheRelationAndTheCouncilAllow) {
  Call(Relation::AtWar);
  EXPECT_EQ(Show(TalkPage::Treaties), (Texts{"Armistice treaty", "Peace treaty", "Cancel"}));
  EXPECT_EQ(Show(TalkPage::Declarations), (Texts{"Beg for mercy", "Surrender", "Cancel"}));
  gameState.councilWinnerRace = 2;
  EXPECT_FALSE(IsOptionGroupAvailable(OptionGroup::Treaty));
  gameState.councilWinnerRace = -1;

  Call(Relation::Neutral);
  SetTechLevel(1, {ResearchField::Electronics, 3}, 1);
  SetTechLevel(Player().raceId, {ResearchField::Electronics, 3}, techNotAvailable);
  EXPECT_EQ(Show(TalkPage::Demands), (Texts{"A tribute...", "Give us a tech...", "Cancel"})) << "they have met nobody";
  Acquaint(Race(1), Race(2), Relation::Neutral);
  EXPECT_EQ(Show(TalkPage::WarOn), (Texts{quorvex_helpers::GetRacePluralName(2), "Cancel"}));
  EXPECT_EQ(Show(TalkPage::Demands), (Texts{"Declare war on...", "A tribute...", "Give us a tech...", "Cancel"}));
  Player().ApplyProposal(O::DemandTribute, 1, 1, 5);
  EXPECT_FALSE(IsOptionGroupAvailable(OptionGroup::CancelTreaty)) << "what they pay is theirs to end";
  Player().ApplyProposal(O::DemandTribute, 1, 1, -5);
  EXPECT_EQ(Show(TalkPage::Cancellations), (Texts{"Tribute pact", "Cancel"}));
  diplomacyContext.RepulsiveContactFlag = true;
  EXPECT_EQ(Show(TalkPage::Main), (Texts{"Cancel a treaty...", "Make a declaration...", "End Communication."}));
}

TEST_F(Talk, EveryGroupThatIsOfferedHasMoreThanAWayBack) {
  for (const Relation relation : CodesFromTo<Relation::Alliance, Relation::HolyWar>()) {
    Call(relation);
    for (const OptionGroup group : CodesFromTo<OptionGroup::Treaty, OptionGroup::Threat>()) {
      EXPECT_EQ(IsOptionGroupAvailable(group), Show(GetGroupPage(group)).size() > 1)
          << ToNumber(relation) << " " << ToNumber(group);
    }
  }
}

TEST_F(Talk, OpensTheSmallMapOnlyForAPlaceToPick) {
  const int own = Player().raceId;
  const auto offers = [](TalkPage page, const char* row) {
    diplomacyContext.page = page;
    return FindRow(row).has_value();
  };
  const auto expectRows = [&](bool offered) {
    Call(Relation::Neutral);
    EXPECT_EQ(offers(TalkPage::Demands, "Surrender system"), offered);
    EXPECT_EQ(offers(TalkPage::Demands, "Remove ships"), offered);
    EXPECT_EQ(offers(TalkPage::Offers, "Offer a system"), offered);
    diplomacyContext.proposal = O::TradeTreaty;
    EXPECT_EQ(offers(TalkPage::PartnersProposal, "Ask for a system"), offered);
    Call(Relation::Alliance);
    EXPECT_EQ(offers(TalkPage::Requests, "Attack colony"), offered);
    EXPECT_EQ(offers(TalkPage::Requests, "Blockade colony"), offered);
    EXPECT_TRUE(offers(TalkPage::Requests, "Defend colony"));
  };
  const u32 theirs = FindPlanet(FoundColony(1))->starId, thirds = FindPlanet(FoundColony(2))->starId;
  const auto setKnown = [&](bool known) {
    for (const u32 star : {theirs, thirds}) Player().systems[star - 1].known = known;
  };
  Acquaint(Race(1), Race(2), Relation::Neutral);
  setKnown(false);
  expectRows(false);
  setKnown(true);
  FoundColony(own);
  SeeAllShips();
  expectRows(true);
  Acquaint(Race(1), Race(2), Relation::Unknown);
  Call(Relation::Alliance);
  EXPECT_FALSE(offers(TalkPage::Requests, "Attack colony")) << "they haven't met the owner";
}

TEST_F(Talk, NamesOnlyEmbargoesThatCanBeLifted) {
  Call(Relation::Neutral);
  Acquaint(Race(1), Race(2), Relation::AtWar);
  EXPECT_EQ(Show(TalkPage::LiftEmbargoOn), Texts{"Cancel"});
  Race(1).ApplyProposal(O::ImposeEmbargo, 3, 1, 3);
  EXPECT_EQ(Show(TalkPage::LiftEmbargoOn), (Texts{quorvex_helpers::GetRacePluralName(3), "Cancel"}));
}

TEST_F(Talk, PagesThroughTechnologiesByEight) {
  Call(Relation::Neutral);
  for (const Technology tech : Player().ListofAvailableTechs(1)) SetTechLevel(1, tech, 0);
  EXPECT_EQ(Show(TalkPage::TechWanted), Texts{"Cancel"});
  Show(TalkPage::Demands);
  EXPECT_FALSE(FindRow("Give us a tech")) << "they have none";
  for (int tech = 1; tech <= 9; ++tech) {
    SetTechLevel(1, {ResearchField::Electronics, tech}, 1);
    SetTechLevel(Player().raceId, {ResearchField::Electronics, tech}, techNotAvailable);
    Show(TalkPage::TechWanted);
    EXPECT_EQ(FindRow("Next").has_value(), tech == 9);
  }
  Show(TalkPage::Demands);
  EXPECT_TRUE(FindRow("Give us a tech"));
  Show(TalkPage::TechWanted);
  Choose(FindRow("Next"));
  EXPECT_EQ(Show(TalkPage::TechWanted),
            (Texts{GetDealTechName({ResearchField::Electronics, 9}), "Previous 10", "Cancel"}));
}

TEST_F(Talk, TakesOnlyCallsThatStillMakeSense) {
  const int player = Player().raceId;
  for (const int race : {1, 2, 3}) {
    Acquaint(Player(), Race(race), Relation::Neutral);
    Race(race).wantsPlayerDialog[player] = 1;
  }
  Race(1).pendingPlayerDialog = O::Peace;
  Race(2).pendingPlayerDialog = O::DemandSystem;
  Race(2).proposalSystem[player] = i32(FindPlanet(Player().GetCapitalPlanet())->starId);
  Race(3).pendingPlayerDialog = O::TradeTreaty;
  EXPECT_EQ(TakePendingCall(), 3);
  EXPECT_EQ(Race(1).wantsPlayerDialog[player] + Race(2).wantsPlayerDialog[player], 0u);
  EXPECT_EQ(TakePendingCall(), std::nullopt);
  for (const int race : {-1, player, 11, 4000}) EXPECT_FALSE(CanTalkTo(race));
}

TEST_F(Talk, NobodyAsksThePlayerToEmbargoWhomHeFights) {
  const int player = Player().raceId;
  Acquaint(Player(), Race(3), Relation::Neutral);
  Race(3).pendingPlayerDialog = O::EmbargoRace;
  Race(3).proposalRace[player] = 2;
  for (const Relation relation : {Relation::Neutral, Relation::AtWar}) {
    Acquaint(Player(), Race(2), relation);
    Race(3).wantsPlayerDialog[player] = 1;
    EXPECT_EQ(TakePendingCall().has_value(), relation == Relation::Neutral) << "his yes would end the war";
  }
}

TEST_F(Talk, ACallerIsHeardEvenWhenRelationsAreFrozen) {
  gameState.councilWinnerRace = 2;
  Open(3, true);
  ASSERT_EQ(Player().GetRelation(3), Relation::Unknown);
  EXPECT_FALSE(CanCloseTransmission());
  Choose(0);
  EXPECT_TRUE(CanCloseTransmission());
}

TEST_F(Talk, TheFirstCallMakesContactWithAndWithoutWords) {
  const int own = Player().raceId;
  const struct {
    int race;
    bool translated, atWar;  // others may have talked them into it
  } meetings[] = {{1, false, false}, {2, true, false}, {3, false, true}, {5, true, true}};
  for (const auto& [race, translated, atWar] : meetings) {
    for (const int id : {own, race}) SetTechLevel(id, Tech::UniversalTranslator, translated);
    SetRelation(own, race, atWar ? Relation::AtWar : Relation::Unknown);
    MakeFirstContact(own, race);
    ASSERT_EQ(TakePendingCall(), race);
    Open(race, true);
    Choose(0);
    EXPECT_EQ(diplomacyContext.page, translated ? TalkPage::FirstContact : TalkPage::Closing);
    TurnMessages[MessageCategory::Diplomacy].clear();
    EXPECT_EQ(Choose(0), TalkStep::Close);
    EXPECT_FALSE(Player().firstContactPending[race]) << "or he would call again";
    EXPECT_EQ(Player().GetRelation(race), atWar ? Relation::AtWar : Relation::Neutral);
    EXPECT_EQ(Race(race).GetRelation(own), Player().GetRelation(race));
    EXPECT_EQ(TurnMessages[MessageCategory::Diplomacy].size(), atWar ? 2u : 1u) << "the player hears of the war";
  }
}

TEST_F(Talk, WhomThePlayerCallsFirstIsSeenAfterTheYear) {
  ASSERT_EQ(Player().GetRelation(1), Relation::NoContact);
  Open(1, false);
  Choose(0);
  EXPECT_EQ(Player().GetRelation(1), Relation::Neutral);
  EXPECT_EQ(gameState.encounterVideoState[1], FilmState::Due);
}

TEST_F(Talk, AStrangerIsMetLikeANeutralRace) {
  const auto greet = [&](Relation relation) {
    Call(relation);
    diplomacyContext.PendingAiDialogOption = O::FriendlyGreeting;
    return GetGreetingChance().value_or(0);
  };
  const float neutral = greet(Relation::Neutral);
  EXPECT_GT(neutral, 0);
  EXPECT_EQ(greet(Relation::NoContact), neutral);
}

TEST_F(Talk, WhoIsOutOfPatienceLetsThePlayerGo) {
  Call(Relation::Neutral);
  Race(1).outOfPatience[Player().raceId] = 1;
  diplomacyContext.page = TalkPage::Main;
  EXPECT_EQ(Choose(FindRow("End")), TalkStep::Close);
  diplomacyContext.page = TalkPage::Main;
  EXPECT_EQ(Choose(FindRow("Propose")), TalkStep::GoOn);
  EXPECT_EQ(diplomacyContext.page, TalkPage::Closing);
}

TEST_F(Talk, ThePlayersOwnSurrenderEndsTheGameWhenTheTalkIsOver) {
  Call(Relation::AtWar);
  diplomacyContext.page = TalkPage::Declarations;
  ASSERT_EQ(Choose(FindRow("Surrender")), TalkStep::AskOwnSurrender);
  AnswerOwnSurrender(false);
  EXPECT_FALSE(SettleSurrender());
  const u32 capital = Player().GetCapitalPlanet();
  AnswerOwnSurrender(true);
  EXPECT_EQ(diplomacyContext.page, TalkPage::Closing);
  EXPECT_FALSE(gameState.gameOver);
  EXPECT_TRUE(SettleSurrender());
  EXPECT_TRUE(gameState.gameOver);
  EXPECT_EQ(FindPlanet(capital)->owner, 1);
}

TEST_F(Talk, OnlyColoniesOfAThirdRaceAreTargets) {
  Call(Relation::Alliance);
  Acquaint(Race(1), Race(2), Relation::Neutral);
  const u32 colony = FoundColony(2), own = FoundColony(Player().raceId);
  const STAR_DEF& star = *FindStar(FindPlanet(colony)->starId);
  diplomacyContext.page = TalkPage::Requests;
  Choose(FindRow("Blockade"));
  EXPECT_FALSE(DiplomacyMapSystemFilter(FindPlanet(own)->starId));
  PickCell(star.sector, star.subSector);
  for (u32 orbit = 0; orbit < 9; ++orbit) {
    if (star.planetIds[orbit] != colony) PickPlanet(orbit);
  }
  ASSERT_EQ(diplomacyContext.page, TalkPage::Colony);
  EXPECT_TRUE(IsSystemPicked());
  PickPlanet(FindPlanet(colony)->orbit - 1);
  EXPECT_EQ(diplomacyContext.page, TalkPage::Main);
}

TEST_F(Talk, SpeaksInWholeCharactersAndKnownLines) {
  EXPECT_EQ(GarbleUntranslatedText("abc? ä."), "defB ç.");
  Call(Relation::Neutral);
  for (const SpeechKind kind : {SpeechKind::Greeting, SpeechKind::Proposal, SpeechKind::Answer}) {
    for (const int line : {-1, 0, 5000}) {
      diplomacyContext.speechKind = kind, diplomacyContext.speechLineId = line;
      EXPECT_EQ(GetSpeechText(), "");
    }
  }
  // The lines of each option are about that option.
  EXPECT_LE(PickReplyVariant(O::TradeTreaty, 0), 5);
  EXPECT_GT(PickReplyVariant(O::TradeTreaty, 0), 0);
  EXPECT_EQ((PickReplyVariant(O::DeclareWar, 0) - 1) / 5, 46);
  EXPECT_EQ((PickReplyVariant(O::LiftBlockadeOn, 0) - 1) / 5, 57);

  using enum VideoMood;
  const std::pair<int, VideoMood> moods[] = {{0, Unmoved}, {5, Talk},   {6, Angry},   {8, Talk},    {9, Angry},
                                             {15, Angry},  {50, Talk},  {76, Angry},  {221, Angry}, {310, Talk},
                                             {345, Angry}, {346, Talk}, {415, Angry}, {430, Talk},  {500, Unmoved}};
  for (const auto& [line, mood] : moods) {
    diplomacyContext.speechLineId = line;
    EXPECT_EQ(GetPartnerMood(), mood) << line;
  }
}

TEST_F(Talk, RuzoruvsPauseWithThreeDots) {
  Call(Relation::Neutral);
  diplomacyContext.partnerRaceId = ruzoruvRace;
  diplomacyContext.speechKind = SpeechKind::Answer;
  for (const auto& [line, text] : {std::pair{5, "Ruzoruv connection established..."},
                                   {290, "We accept... It will make us think a little better of you..."}}) {
    diplomacyContext.speechLineId = line;
    EXPECT_EQ(GetSpeechText(), text);
  }
  u32 cell = 1;
  while (quorvex_helpers::GetSystemInSubSector(3, cell)) ++cell;
  Race(ruzoruvRace).proposalLocation[Player().raceId][0] = 3;
  Race(ruzoruvRace).proposalLocation[Player().raceId][1] = cell;
  diplomacyContext.speechKind = SpeechKind::Proposal;
  diplomacyContext.speechLineId = 171;
  EXPECT_EQ(GetSpeechText(),
            "Your ships at Sector 3, " + std::to_string(cell) + " have no business there... Withdraw them...");
}

TEST_F(Talk, WritesTreatiesWithTheirTerms) {
  Call(Relation::Neutral);
  const int own = Player().raceId;
  Player().ApplyProposal(O::OfferTribute, 1, 1, -5);
  Player().agreements[1].turnsLeft[Agreement::Tribute] = 3;
  Player().ApplyProposal(O::RequestMonetaryAid, 1, 1, 10);
  const auto describe = [&](Agreement type) { return quorvex_helpers::GetTreatyDescription(type, own, 1); };
  EXPECT_EQ(describe(Agreement::Tribute), "Tribute Give 5% (3)");
  EXPECT_EQ(describe(Agreement::MonetaryAid), "Monetary Aid Receive 10% [10 turns]");
  Player().agreements[1].detail[Agreement::MonetaryAid] = 1;
  EXPECT_EQ(describe(Agreement::MonetaryAid), "Monetary Aid Receive 10% [1 turn]");
  for (const auto& [target, name] :
       {std::pair{own, std::string("[against us]")}, {2, quorvex_helpers::GetRacePluralName(2)}}) {
    Player().ApplyProposal(O::EmbargoRace, 1, 1, target);
    EXPECT_EQ(describe(Agreement::Embargo), "Embargo " + name);
  }
  Player().agreements[1].terms[Agreement::SurrenderSystem] = 1;
  EXPECT_EQ(describe(Agreement::SurrenderSystem), "Surrender System " + quorvex_helpers::GetSystemName(1));
  const Technology tech{ResearchField::Electronics, 3};
  DiplomacyDeal gift = GetPlayersDeal();
  gift.tech = tech;
  ApplyPact(GetAgreedPact(O::OfferTech), gift, Player(), Race(1));
  EXPECT_EQ(describe(Agreement::GiveTech), "Receive Tech - " + GetDealTechName(tech));
}

// Thousands of random choices with every race. After each one, the last rows have to lead out of the talk.
TEST_F(Talk, EveryPageHasAWayOut) {
  std::mt19937 dice(1);
  const auto roll = [&](std::size_t sides) { return int(dice() % sides); };
  std::set<TalkPage> seen;
  const auto pickPlace = [&] {
    for (u32 sector = 1; sector <= 6; ++sector) {
      for (u32 cell = 1; cell <= 100 && IsMapPage(diplomacyContext.page); ++cell) {
        if (PickCell(sector, cell) != TalkStep::GoOn && roll(9) == 0)
          ConfirmSystem(quorvex_helpers::GetSystemInSubSector(sector, cell), sector, cell);
        PickPlanet(u32(roll(9)));
      }
    }
  };
  for (int race = 0; race < raceSlots; ++race) {
    if (race % 4 == 0) FoundColony(race);
  }
  for (int spare = 0; spare < 3; ++spare) FoundColony(Player().raceId);  // some will be given away
  SeeAllShips();
  for (int round = 0; round < 20000; ++round) {
    const int race = roll(raceSlots);
    if (!CanTalkTo(race)) continue;
    Acquaint(Player(), Race(race), Relation(2 + roll(5)));
    const int third = race == 2 ? 3 : 2;
    Acquaint(Race(race), Race(third), Relation(2 + roll(5)));
    if (roll(2)) Player().ApplyProposal(O::TradeTreaty, race, 1, 0);
    if (roll(9) == 0) Race(race).ApplyProposal(O::EmbargoRace, third, 1, third);
    Race(race).firstContactPending[Player().raceId] = roll(20) == 0;
    Race(race).pendingPlayerDialog = O(1 + roll(diplomaticOptionCount - 1));
    Race(race).proposalRace[Player().raceId] = roll(raceSlots + 2) - 1;
    Open(race, roll(3) == 0);
    bool open = true;
    for (int step = 0; open && step < 40; ++step) {
      const std::vector<TalkRow> rows = GetRows();
      seen.insert(diplomacyContext.page);
      ASSERT_FALSE(rows.empty()) << ToNumber(diplomacyContext.page);
      ASSERT_LT(talkView::GetOptionRow(int(rows.size()) - 1).bottom, talkView::closeButton.top);
      const bool leaving = step >= 10;
      if (!leaving && IsMapPage(diplomacyContext.page) && roll(2)) pickPlace();
      const int last = diplomacyContext.page == TalkPage::PartnersProposal ? 1 : int(GetRows().size()) - 1;
      open = Choose(leaving ? last : roll(rows.size())) != TalkStep::Close;
    }
    ASSERT_FALSE(open) << "caught on page " << ToNumber(diplomacyContext.page);
    if (Player().firstContactPending[race]) continue;
    EXPECT_EQ(Player().GetRelation(race), Race(race).GetRelation(Player().raceId));
  }
  EXPECT_EQ(seen.size(), 29u) << "all pages";
}
