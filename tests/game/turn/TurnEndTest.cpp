// The steps of a turn's end that decide about the council, new ships and the end of a race or of the game.
#include <algorithm>
#include <utility>

#include "data/Technologies.h"
#include "fleet/FleetFixture.h"
#include "fleet/ships/CommandPoints.h"
#include "foundation/Events.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "race/colonies/PlanetThreats.h"
#include "race/news/News.h"
#include "race/news/TurnMessages.h"

namespace {

struct EventLog : ParameterizedEventListener {
  explicit EventLog(const char* name) { eventName = name; }
  bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager&) override {
    std::string line;
    for (const char* key : {"race", "causedBy", "type"}) {
      const std::string* value = parameters->Find(key);
      if (value) line += std::string(key) + "=" + *value + " ";
    }
    lines.push_back(line);
    return false;
  }
  std::vector<std::string> lines;
};

struct Assassin : ParameterizedEventListener {
  explicit Assassin(int victim) : victim(victim) { eventName = "OnBuildingUpgrade"; }
  bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager&) override {
    if (*parameters->Find("owner") == ToString(victim)) pAsh->DefeatRace(victim);
    return false;
  }
  int victim;
};

class TurnEnd : public FleetFixture {
 protected:
  void EndYear() {
    ++gameState.turn;
    game->EndTurn();
  }

  std::shared_ptr<EventLog> Listen(const char* name) {
    auto log = std::make_shared<EventLog>(name);
    game->eventManager->Register(log);
    return log;
  }

  void LetPlayerLead(int race) {
    game->playerRaceId = u32(race);
    for (const u32 id : GetRaceList()) game->races[id]->playerRaceId = race;
  }

  static int CountMessages(MessageCategory category, const std::string& part) {
    return int(std::ranges::count_if(TurnMessages[category], [&](const TurnMessage& message) {
      return message.text.find(part) != std::string::npos;
    }));
  }
};

TEST_F(TurnEnd, TheCouncilMeetsOnceThePlayerKnowsEveryRace) {
  SetRelation(int(game->playerRaceId), computerRaces[0], Relation::Unknown);
  EndYear();
  EXPECT_EQ(gameState.councilSessionTurn, 0u);
  for (const int race : computerRaces) SetRelation(int(game->playerRaceId), race, Relation::Neutral);
  EndYear();
  EXPECT_EQ(gameState.councilSessionTurn, 2251u);
  gameState.turn = 2259;
  EndYear();
  EXPECT_EQ(gameState.councilSessionTurn, 2280u) << "twenty years after the year that finds the session past";
  game->preferences->SetBool("Preference_QuestsEnabled", true);
  EndYear();
  EXPECT_EQ(gameState.councilSessionTurn, 0u) << "the story has its own council";
}

TEST_F(TurnEnd, AShipBeyondTheCommandPointsIsReportedWithAWarning) {
  const u32 capital = Player().GetCapitalPlanet();
  const auto build = [&] {
    planetTable[capital - 1].shipQueueCount[ShipType::Cruiser] = 1;
    EndYear();
  };
  build();
  EXPECT_EQ(CountMessages(MessageCategory::Military, "has been built at"), 1);
  EXPECT_EQ(CountMessages(MessageCategory::Military, "Negative Command Points"), 0);
  while (game->commandPointCollector->GetCommandPointsAvailable(int(game->playerRaceId)) >= 0)
    MakeShip(int(game->playerRaceId), ShipType::Cruiser, InEmptyCell(300, 300));
  build();
  EXPECT_EQ(CountMessages(MessageCategory::Military,
                          "({font colour='FF0000'}Negative Command Points{font colour='default'})"),
            1);
}

TEST_F(TurnEnd, ThePlayersDesignsCostWhatTheTablesSay) {
  const auto player = int(game->playerRaceId);
  SHIP_DESIGN &cruiser = shipDesigns[ShipDesignIndex(player, ShipType::Cruiser, DesignBranch::Offence)],
              &station = stationDesigns[player];
  const u32 cruiserPrice = std::exchange(cruiser.cost, 1), stationPrice = std::exchange(station.cost, 1);
  EXPECT_GT(stationPrice, 0u) << "also in a new game";
  EndYear();
  EXPECT_EQ(cruiser.cost, cruiserPrice);
  EXPECT_EQ(station.cost, stationPrice);
}

TEST_F(TurnEnd, ABlockadeThatHoldsUpADefenceIsToldEachYear) {
  const u32 capital = Player().GetCapitalPlanet();
  PLANET_DEF& planet = *FindPlanet(capital);
  planet.orbitalLevel = {};
  planet.defenceLevel = {};
  SetRelation(int(game->playerRaceId), computerRaces[0], Relation::AtWar);
  MakeShip(computerRaces[0], ShipType::Cruiser, PlanetPictureCorner(capital));
  ASSERT_TRUE(quorvex_helpers::FindThreatsToPlanet(capital));
  planet.defenceBuildState[Defence::Barracks] = BuildState::Rushed;
  for (int year = 1; year <= 2; ++year) {
    EndYear();
    EXPECT_EQ(CountMessages(MessageCategory::Colony, "Barracks"), year);
  }
}

TEST_F(TurnEnd, AScriptMayEndARaceThatIsBuilding) {
  const int victim = computerRaces[0];
  PLANET_DEF& capital = *FindPlanet(game->races[victim]->GetCapitalPlanet());
  std::ranges::fill(capital.facilityBuildState, BuildState::Rushed);
  std::ranges::fill(capital.orbitalBuildState.values, BuildState::Rushed);
  std::ranges::fill(capital.defenceBuildState, BuildState::Rushed);
  capital.troops[victim] = 0;
  game->eventManager->Register(std::make_shared<Assassin>(victim));
  EndYear();
  EXPECT_EQ(capital.owner, -1);
  EXPECT_EQ(capital.troops[victim], 0u);
  EXPECT_EQ(game->raceCount, 3u);
}

TEST_F(TurnEnd, AFinishedOrbitalAppearsOnce) {
  const u32 planetId = Player().GetCapitalPlanet();
  PLANET_DEF& planet = *FindPlanet(planetId);
  planet.orbitalBuildState[Orbital::Stargate] = BuildState::Rushed;
  for (int year = 0; year < 3; ++year) EndYear();
  std::vector<u32> stargates;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (FindLiveObject(id) && Ship(id).shipType == ShipType::Stargate) stargates.push_back(id);
  }
  EXPECT_THAT(stargates, testing::ElementsAre(planet.stargateObjectId));
  EXPECT_EQ(ForceOf(planet.stargateObjectId).orbitPlanet, planetId);
}

TEST_F(TurnEnd, NothingStaysAboveALostColony) {
  const u32 planetId = game->races[computerRaces[0]]->GetCapitalPlanet();
  PLANET_DEF& planet = *FindPlanet(planetId);
  ASSERT_NE(planet.stationObjectId, 0u);
  planet.orbitalLevel[Orbital::Stargate] = 1;
  planet.orbitalCompleted[Orbital::Stargate] = 1;  // just finished
  game->DestroyShip(planet.planetObjectId, 0, true);
  EndYear();
  EXPECT_EQ(planet.stationObjectId, 0u);
  ASSERT_TRUE(game->ColonizePlanet(planetId, computerRaces[1]));
  EndYear();
  EXPECT_EQ(planet.stargateObjectId, 0u);
}

TEST_F(TurnEnd, WhoHasOnlyAlliesLeftHasWon) {
  using enum Relation;
  constexpr Relation beaten = Unknown;
  const struct {
    std::vector<Relation> others;
    bool won;
  } cases[] = {{{beaten, beaten, beaten}, true},     {{Alliance, Alliance, Alliance}, true},
               {{Alliance, beaten, Alliance}, true}, {{beaten, Alliance, Friendly}, false},
               {{AtWar, beaten, beaten}, false},     {{beaten, Neutral, Alliance}, false}};
  for (const auto& [others, won] : cases) {
    for (const bool human : {true, false}) {
      StartNewGalaxy({.races = 4, .starsIdx = 0});
      const int player = human ? humanRace : computerRaces[0];
      LetPlayerLead(player);
      auto relation = others.begin();
      for (const u32 race : GetRaceList()) {
        if (int(race) == player) continue;
        if (*relation == beaten) game->races[race]->treasury = -100000;
        SetRelation(player, int(race), *relation++);
      }
      EndYear();
      const std::string which = testing::PrintToString(others) + (human ? " human" : " other");
      EXPECT_EQ(gameState.gameWon, won) << which;
      EXPECT_EQ(gameState.endingKind, !won    ? EndingKind::None
                                      : human ? EndingKind::HumanWin
                                              : EndingKind::AlienWin)
          << which;
    }
  }
  gameState.gameWon = false;
  gameState.continueAfterVictory = true;
  for (const u32 race : GetRaceList()) SetRelation(int(game->playerRaceId), int(race), Alliance);
  EndYear();
  EXPECT_FALSE(gameState.gameWon) << "he has won before, and plays on";
}

TEST_F(TurnEnd, WhoIsBeatenGetsTheEndingOfHisRace) {
  for (const bool human : {true, false}) {
    StartNewGalaxy({.races = 4, .starsIdx = 0});
    LetPlayerLead(human ? humanRace : computerRaces[0]);
    Player().treasury = -100000;
    EndYear();
    EXPECT_TRUE(gameState.gameOver);
    EXPECT_EQ(gameState.endingKind, human ? EndingKind::FinalDefeat : EndingKind::Done);
  }
}

TEST_F(TurnEnd, AidAndTributeArePaidByWhoHasPromisedThem) {
  constexpr int lastYear = 1;
  const auto getTreasuryAfter = [&](DiplomaticOption option, int terms) {
    StartNewGalaxy({.races = 4, .starsIdx = 0});
    gameState.treasuryAllocation = 0;
    const int player = int(game->playerRaceId), other = computerRaces[0];
    Player().ApplyProposal(option, other, 1, terms);
    game->races[other]->ApplyProposal(option, player, 1, -terms);
    Player().agreements[other].detail[Agreement::MonetaryAid] = lastYear;
    game->races[other]->agreements[player].detail[Agreement::MonetaryAid] = lastYear;
    EndYear();
    return Player().treasury;
  };
  const i32 usual = getTreasuryAfter(DiplomaticOption::TradeTreaty, 0);
  for (const DiplomaticOption option : {DiplomaticOption::OfferMonetaryAid, DiplomaticOption::OfferTribute}) {
    EXPECT_LT(getTreasuryAfter(option, -10), usual) << ToNumber(option);
    EXPECT_GT(getTreasuryAfter(option, 10), usual) << ToNumber(option);
  }
}

TEST_F(TurnEnd, SuppliesAidSuppliesForTenYears) {
  const int player = int(game->playerRaceId), giver = computerRaces[0];
  GetTechRecord(Tech::Logistics).level[player] = techNotAvailable;  // no supplies beyond the own planets
  const u32 ship = MakeShip(player, ShipType::Cruiser, PlanetCentre(game->races[giver]->GetCapitalPlanet()));
  SetRelation(player, giver, Relation::Neutral);
  Player().ApplyProposal(DiplomaticOption::RequestSupplies, giver, 1, 1);
  game->races[giver]->ApplyProposal(DiplomaticOption::RequestSupplies, player, 1, -1);
  int supplied = 0;
  for (int year = 0; year < 12; ++year) {
    EndYear();
    supplied += ForceOf(ship).turnsOutOfSupply == 0;
  }
  EXPECT_EQ(supplied, 10);
}

TEST_F(TurnEnd, ASurrenderIsToldOnce) {
  const auto log = Listen("OnRaceDefeat");
  const int loser = computerRaces[0], heir = computerRaces[1];
  game->TransferAllColonies(loser, heir);
  EndYear();
  EndYear();
  const auto told = std::ranges::count_if(log->lines, [](const std::string& line) {
    return line.find("causedBy=") != std::string::npos && line.find("type=1") != std::string::npos;
  });
  EXPECT_EQ(told, 1) << testing::PrintToString(log->lines);
  const auto surrenders =
      std::ranges::count(game->newsQueue, "misc/defeat_reports/Surrender.png", &NewsItem::mainDisplayPath);
  EXPECT_EQ(surrenders, 1);
}

TEST_F(TurnEnd, APlayerWithoutColoniesHasLost) {
  const auto log = Listen("OnTurnEnded");
  EndYear();
  EXPECT_EQ(log->lines.size(), 1u);
  game->TransferAllColonies(int(game->playerRaceId), computerRaces[0]);
  EndYear();
  EXPECT_TRUE(gameState.gameOver);
  EXPECT_EQ(log->lines.size(), 1u) << "a lost game has no further turn";
}

TEST_F(TurnEnd, WhoIsRuinedHasFallenButKeptHisColonies) {
  Player().treasury = -100000;
  EndYear();
  EXPECT_TRUE(gameState.gameOver);
  ASSERT_EQ(game->newsQueue.size(), 1u);
  EXPECT_THAT(game->newsQueue.front().lines, testing::ElementsAre(testing::EndsWith(" has fallen.")));
}

}  // namespace
