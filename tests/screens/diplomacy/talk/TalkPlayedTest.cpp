// Transmissions in the running program, with mouse and keys.
#include "ai/talks/TalkSupport.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "foundation/MessageLink.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Contact.h"
#include "screens/dialogs/TextLinks.h"
#include "screens/diplomacy/RelationsScreen.h"
#include "screens/diplomacy/talk/TalkScreen.h"
#include "support/Cutscenes.h"
#include "support/MapPlayer.h"
#include "support/TurnPlayer.h"

using namespace talkView;

namespace {

using O = DiplomaticOption;

constexpr int stranger = 1, neighbour = 7, third = 2;

class Envoy {
 public:
  Envoy(GamePlayer& player, const std::string& size) : player_(player), size_(size) {
    StartMap(player);
    SetCutscenesShown(false);
  }

  static CRace& Race(int id) { return *pAsh->races[id]; }
  static CRace& We() { return GetPlayer(); }

  void Look(const std::string& name) { ::Look(player_, name + size_); }
  static IntPoint Pixel(int x, int y) { return ToPixels(float(x), float(y)); }
  void Point(int x, int y) { player_.MoveTo(Pixel(x, y)); }
  void Click(int x, int y) { player_.Click(Pixel(x, y)); }
  void Say(const std::string& text) {
    ASSERT_EQ(currentScreenId, Screen::Diplomacy) << text;
    const std::optional<int> row = FindRow(text);
    ASSERT_TRUE(row) << text << " on page " << ToNumber(diplomacyContext.page);
    player_.Frames(60);  // he has read what it answers
    Click(400, GetOptionRow(*row).top + 9);
  }
  void ClickSystemOf(u32 planet) {
    const STAR_DEF& star = *FindStar(FindPlanet(planet)->starId);
    const IntPoint corner = GetCellCorner({star.sector, star.subSector});
    Click(corner.x + 4, corner.y + 4);
  }
  void Confirm(bool yes) { AnswerQuestion(player_, yes ? 0 : 1); }

  // The call comes as the last thing of a turn.
  void IsCalled(int race, O matter) {
    player_.Run([=] {
      if (matter == O::FirstContact) {
        MakeFirstContact(We().raceId, race);
      } else {
        Race(race).pendingPlayerDialog = matter;
        Race(race).wantsPlayerDialog[We().raceId] = 1;
      }
      SetScreen(Screen::BetweenPresentations);
      pAsh->PlayNextPresentation();
    });
    ASSERT_EQ(currentScreenId, Screen::Diplomacy);
  }

  // From the screen of relations.
  void Call(int race) {
    if (currentScreenId != Screen::Relations) player_.Tap(SDLK_F8);
    player_.Frames(10);
    for (relationsView::RaceBlock& block : relationsView::screen.raceBlocks) {
      if (block.race != race) continue;
      player_.MoveTo(GetMiddle(*block.portrait));
      ASSERT_TRUE(player_.WaitFor([&] { return block.communicateButton->GetOpacity() == 100; }, 100));
      ASSERT_TRUE(player_.Click(block.communicateButton.get()));
      break;
    }
    Say("Offer a friendly");
  }

  // The partner sticks to what he has answered earlier in the turn.
  static void WillAnswer(int race, O option, Reply answer) {
    Race(race).dialogAnswers[We().raceId][option] = answer;
    Race(race).SetPatience(We().raceId, 10);
  }

 private:
  GamePlayer& player_;
  std::string size_;
};

// In the player's home system, so that the two can hear each other.
void SettleNextDoor(int race) {
  for (const u32 id : FindStar(FindPlanet(GetPlayer().GetCapitalPlanet())->starId)->planetIds) {
    if (FindPlanet(id) && FindPlanet(id)->climate != Climate::GasGiant && pAsh->ColonizePlanet(id, race)) return;
  }
}

void Play(const std::string& test, const std::function<void(GamePlayer&, Envoy&)>& script) {
  // At the default size the letters are largest for their panels.
  std::vector<std::pair<int, int>> sizes = GetPlayedSizes();
  if (sizes.size() == 1) sizes.clear();
  sizes.push_back(GetChosenSize().value_or(std::pair{1280, 720}));
  for (const auto& [width, height] : sizes) {
    const std::string size = std::to_string(width);
    PreparePlayer(test + size, width, height);
    const int code = RunGame(test + size, [&](GamePlayer& player) {
      Envoy envoy(player, size);
      script(player, envoy);
    });
    EXPECT_EQ(code, 0);
  }
}

void ExpectLinesToFit(int race) {
  talks::Open(race, true);
  CRace& partner = talks::GetPartner();
  const int player = GetPlayer().raceId;
  DiplomacyContext& talk = diplomacyContext;
  talk.proposal = O::TradeTreaty;
  partner.proposalColony[player] = talk.selectedPlanetId = i32(partner.GetCapitalPlanet());
  partner.proposalSystem[player] = talk.selectedSystemId = 1;
  partner.proposalRace[player] = talk.thirdRace = race;
  talk.selectedTech = Tech::UniversalTranslator;
  for (const SpeechKind kind : CodesFromTo<SpeechKind::Greeting, SpeechKind::CounterOffer>()) {
    for (int line = 1; line < int(responses.Size()); ++line) {
      talk.speechKind = kind, talk.speechLineId = line;
      const std::string text = talks::GetSpeechText();
      if (text.empty()) continue;
      const std::size_t percent = text.find('%');
      EXPECT_TRUE(percent == std::string::npos || text.substr(percent, 2) == "% ") << text;
      const IntRect area = LayOutSpeech(*pAsh, text).area;
      EXPECT_TRUE(area.right <= speechArea.right && area.bottom <= speechArea.bottom) << text;
    }
  }
}

}  // namespace

TEST(PlayedTalks, ThePlayerIsCalled) {
  Play("called", [](GamePlayer& player, Envoy& envoy) {
    CRace& we = envoy.We();
    for (const int race : {we.raceId, stranger}) SetTechLevel(race, Tech::UniversalTranslator, 0);
    MakeFirstContact(we.raceId, stranger);
    ASSERT_TRUE(player.Click(galaxyMapView::view.buttonBarWindow->FindChild("Turn")));
    ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::Diplomacy; }, 300));
    envoy.Look("call");
    player.Tap(SDLK_ESCAPE);
    envoy.Click(460, 720);
    envoy.Say("Open");
    envoy.Look("garbled");
    EXPECT_EQ(diplomacyContext.page, TalkPage::Closing);
    player.Tap(SDLK_ESCAPE);
    ASSERT_EQ(currentScreenId, Screen::GalaxyMap);
    EXPECT_EQ(we.GetRelation(stranger), Relation::Neutral);

    SetTechLevel(we.raceId, Tech::UniversalTranslator, 1);
    envoy.IsCalled(neighbour, O::FirstContact);
    envoy.Say("Open");
    envoy.Look("firstContact");
    EXPECT_EQ(pAsh->musicQueue.back(), ThemeOfRace(neighbour));
    envoy.Say("End");
    EXPECT_EQ(envoy.Race(neighbour).GetRelation(we.raceId), Relation::Neutral);

    for (auto [own, other] : {std::pair{&we, third}, {&envoy.Race(third), we.raceId}}) {
      own->ApplyProposal(O::DeclareWar, other, 1, 0);  // others have talked them into it
    }
    envoy.IsCalled(third, O::FirstContact);
    envoy.Say("Open");
    envoy.Look("enemyMet");
    envoy.Say("End");
    EXPECT_TRUE(we.IsAtWarWith(third));

    // Two calls in one turn
    envoy.Race(neighbour).pendingPlayerDialog = O::DeclareWar;
    envoy.Race(neighbour).wantsPlayerDialog[we.raceId] = 1;
    envoy.IsCalled(stranger, O::TradeTreaty);
    for (const char* text : {"Open", "Continue"}) envoy.Say(text);
    const int agree = GetOptionRow(0).top;
    for (int i = 0; i < 4; ++i) {  // on and on, every 0.44 seconds
      player.Frames(7);
      player.ClickAgain();
      player.Frames(5);
      envoy.Click(400, agree + 9);
    }
    EXPECT_EQ(diplomacyContext.page, TalkPage::PartnersProposal) << "\"Agree\" stands where \"Continue\" stood";
    envoy.Look("proposal");
    player.Run([] { FollowLink(*MakeScreenLink(Screen::GalaxyMap)); });  // would lose the second call
    player.Frames(20);
    envoy.Click(400, agree - 4);  // missed, and put right at once
    envoy.Point(400, agree + 4);
    player.ClickAgain();
    for (const char* text : {"End", "Open", "Continue", "End"}) envoy.Say(text);
    EXPECT_TRUE(we.HasAgreement(stranger, Agreement::TradeRoutes));
    EXPECT_TRUE(we.IsAtWarWith(neighbour));
    SkipBroadcast(player);
    ASSERT_EQ(currentScreenId, Screen::GalaxyMap);

    player.Run([] {
      for (int race = 0; race < raceSlots; ++race) ExpectLinesToFit(race);
    });

    envoy.IsCalled(neighbour, O::DemandSurrender);
    for (const char* text : {"Open", "Continue", "Agree"}) envoy.Say(text);
    envoy.Look("surrender");
    envoy.Confirm(false);
    envoy.Say("Agree");
    envoy.Confirm(true);
    EXPECT_FALSE(gameState.gameOver);
    envoy.Say("End");
    EXPECT_TRUE(gameState.gameOver);
    EXPECT_EQ(we.colonyCount, 0u);
    EXPECT_NE(currentScreenId, Screen::Diplomacy);
  });
}

TEST(PlayedTalks, ThePlayerCalls) {
  Play("calls", [](GamePlayer& player, Envoy& envoy) {
    CRace &we = envoy.We(), &they = envoy.Race(neighbour);
    u32 ours = 0, target = 0;
    player.Run([&] {
      SetTechLevel(we.raceId, Tech::UniversalTranslator, 1);
      SettleNextDoor(neighbour);
      ours = FoundColony(we.raceId), target = FoundColony(third);
      Acquaint(we, they, Relation::Friendly);
      Acquaint(they, envoy.Race(third), Relation::AtWar);
      for (u32 id = 1; id <= gameState.objectCount; ++id) FindObject(id)->visibility.unsettled[we.raceId] = 1;
    });
    envoy.Call(neighbour);
    envoy.WillAnswer(neighbour, O::TradeTreaty, Reply::TradeTreatyAccepted);
    envoy.Say("Propose");
    envoy.Point(400, 459);
    EXPECT_TRUE(player.WaitFor([] { return pAsh->tooltip->IsShown(); }, 30));
    envoy.Look("treaties");
    envoy.Say("Trade treaty");
    EXPECT_TRUE(they.HasAgreement(we.raceId, Agreement::TradeRoutes));

    envoy.WillAnswer(neighbour, O::Alliance, Reply::WantsSmallTribute);
    for (const char* text : {"Propose", "Alliance"}) envoy.Say(text);
    envoy.Look("counterOffer");
    envoy.Say("Agree");
    EXPECT_EQ(we.GetRelation(neighbour), Relation::Alliance);
    EXPECT_TRUE(we.PaysTributeTo(neighbour));

    they.SetPatience(we.raceId, 10);
    for (const char* text : {"Make a request", "Blockade"}) envoy.Say(text);
    envoy.ClickSystemOf(target);
    const IntRect row = GetPlanetRow(int(FindPlanet(target)->orbit) - 1);
    envoy.Point(900, row.top + 25);
    envoy.Look("colony");
    envoy.Click(900, row.top + 25);
    EXPECT_NE(they.dialogAnswers[we.raceId][O::BlockadeColony], Reply::None);

    for (const char* text : {"Make an offer", "Offer a system"}) envoy.Say(text);
    envoy.ClickSystemOf(ours);
    envoy.Look("giveSystem");
    envoy.Confirm(true);
    EXPECT_EQ(FindPlanet(ours)->owner, neighbour);
    envoy.Click(460, 720);
    they.SetPatience(we.raceId, 10);
    envoy.Call(neighbour);
    envoy.ClickSystemOf(we.GetCapitalPlanet());
    envoy.Look("main");

    for (const char* text : {"Make a demand", "Make peace"}) envoy.Say(text);
    envoy.Say(quorvex_helpers::GetRacePluralName(third));
    EXPECT_NE(they.dialogAnswers[we.raceId][O::MakePeaceWith], Reply::None);
    they.SetPatience(we.raceId, 10);
    for (const char* text : {"Make a demand", "Remove ships"}) envoy.Say(text);
    envoy.Click(100, 300);
    envoy.Look("ships");
    envoy.ClickSystemOf(they.GetCapitalPlanet());
    EXPECT_NE(they.dialogAnswers[we.raceId][O::RemoveShips], Reply::None);

    for (const char* text : {"Make a declaration", "Declare war"}) envoy.Say(text);
    EXPECT_TRUE(they.IsAtWarWith(we.raceId));
    envoy.Click(460, 720);
    ASSERT_EQ(currentScreenId, Screen::Relations);

    envoy.WillAnswer(neighbour, O::Peace, Reply::PeaceAccepted);
    envoy.Call(neighbour);
    for (const char* text : {"Propose", "Peace"}) envoy.Say(text);
    EXPECT_EQ(we.GetRelation(neighbour), Relation::Neutral);

    Acquaint(we, they, Relation::AtWar);
    envoy.WillAnswer(neighbour, O::DemandSurrender, Reply::Surrenders);
    for (const char* text : {"Make a demand", "Surrender now"}) envoy.Say(text);
    player.Run([] { FollowLink(*MakeScreenLink(Screen::GalaxyMap)); });  // would lose the surrender
    envoy.Say("End");
    EXPECT_EQ(currentScreenId, Screen::Relations);
    EXPECT_EQ(FindPlanet(ours)->owner, we.raceId);
    EXPECT_TRUE(they.DefeatCheck());

    for (const int gone : {neighbour, 26}) {
      player.Run([=] { FollowLink(*MakeRaceLink(Screen::Diplomacy, gone)); });
      EXPECT_EQ(currentScreenId, Screen::Relations);
    }
  });
}
