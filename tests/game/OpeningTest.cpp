// The first years of a game with the shipped templates.
#include <algorithm>

#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "fleet/designs/Designs.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "support/GameFixture.h"

namespace {

using Opening = GameFixture;

void ExpectGrownHomes(const std::string& when) {
  ForEachRace([&](const CRace& race) {
    const PLANET_DEF& home = *FindPlanet(race.GetCapitalPlanet());
    EXPECT_GE(home.population, raceDefinitions[race.raceId].startingPopulation) << race.raceId << ", " << when;
  });
}

TEST_F(Opening, NoHomeWorldShrinksInItsFirstYear) {
  for (RACE& race : raceDefinitions) race.farmingAptitude = race.morale = 25;  // as a race of the player's own may have
  game->StartNewGame();
  ExpectGrownHomes("poor farming and morale");
  for (const u32 seed : {1, 2, 3}) {
    StartNewGalaxy({.seed = seed, .scenario = seed % 2});
    ExpectGrownHomes("seed " + ToString(seed));
  }
}

TEST_F(Opening, RelationsFromTheStartAreKnownAndNoNews) {
  game->preferences->SetString("Preference_DUDNewsFrequency", "2");
  const int own = int(game->playerRaceId);
  const auto getRelation = [](int race) { return race % 2 ? Relation::Alliance : Relation::AtWar; };
  for (int race = 0; race < raceSlots; ++race) {
    if (race == own) continue;
    raceDefinitions[race].startingRelations[own] = raceDefinitions[own].startingRelations[race] = getRelation(race);
  }
  game->StartNewGame();
  EXPECT_TRUE(game->newsQueue.empty());
  for (int race = 0; race < raceSlots; ++race) {
    if (race == own) continue;
    EXPECT_EQ(Player().relationMemory[race].knownRelations[u32(own)], getRelation(race)) << race;
    for (const Agreement treaty : {Agreement::Alliance, Agreement::IntelligenceSharing}) {
      EXPECT_EQ(Player().HasAgreement(race, treaty), getRelation(race) == Relation::Alliance) << race;
    }
  }
}

TEST_F(Opening, ComputerRacesSendOutTheColonyShipThatTheyBeginWith) {
  StartNewGalaxy({.scenario = 1});
  std::vector<OBJ_DEF*> waiting;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    OBJ_DEF* ship = FindLiveObject(id);
    if (!ship || ship->shipType != ShipType::Transport) continue;
    EXPECT_EQ(DesignBranch(quorvex_helpers::GetObjectDesign(id).slot), DesignBranch::Exploration);
    if (ship->owner != game->playerRaceId && !IsOldRace(int(ship->owner))) waiting.push_back(ship);
  }
  ASSERT_EQ(waiting.size(), 7u);
  for (int turn = 0; turn < 30 && !waiting.empty(); ++turn) {
    PlayTurns(1);
    std::erase_if(waiting, [](const OBJ_DEF* ship) {
      return ship->order == ShipAction::Free || FindTaskForce(ship->taskForceId)->tfType == TaskForceType::Colonizer;
    });
  }
  EXPECT_LE(waiting.size(), 2u);  // not every race finds a world to its taste
}

}  // namespace
