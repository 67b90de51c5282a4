// A game object without window, sound or fonts for the tests of rules: tables loaded, no galaxy yet.
#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <optional>

#include "app/CAsh.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/GameSettings.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"

struct GalaxyOptions {
  int races = 11;  // the player's among them
  u32 seed = 1;
  u32 starsIdx = 1;  // 0..4, as in the setup
  u32 scenario = 0;
  u32 blackHoles = 0;
  bool tutorials = false;
};

class GameFixture : public testing::Test {
 protected:
  GameFixture() : game(std::make_unique<CAsh>(false)) {
    pAsh = game.get();
    SetRuleSettings(false);
    game->InitGameState();
    game->InitNewGame();
    SeedDraws(1);
  }
  ~GameFixture() override {
    game.reset();
    pAsh = nullptr;
  }

  static void SeedDraws(u32 seed) {
    SeedGameRand(seed);
    gameTwister.seed(seed);
  }

  // A new galaxy in the year 2151. The same options give the same game.
  void StartNewGalaxy(const GalaxyOptions& options = {}) {
    SetRuleSettings(options.tutorials);
    game->InitGameState();
    game->InitNewGame();
    int left = options.races - 1;
    for (int race = 0; race < raceSlots; ++race) {
      game->raceEnabled[race] = race == int(game->playerRaceId) || left-- > 0;
    }
    game->qtyStarsIdx = options.starsIdx;
    game->galaxyScenarioIdx = options.scenario;
    game->blackHoleCount = options.blackHoles;
    SeedDraws(options.seed);
    gameState.gameVariation = options.seed % 8;
    game->StartNewGame();
  }

  // Whole years, with the tactical rounds of every ship. The player gives no orders.
  void PlayTurns(int turns) {
    for (; turns > 0 && !gameState.gameOver; --turns) {
      game->StartTurn();
      PlayTacticalRounds();
      ASSERT_EQ(turnHistory[game->playerRaceId].back().turn, gameState.turn) << "the rounds never ended";
    }
  }

  // Of one race, or all. Colonies and what orbits them stay.
  void DestroyShips(std::optional<int> owner = {}) {
    for (u32 id = gameState.objectCount; id > 0; --id) {
      const OBJ_DEF* ship = FindLiveObject(id);
      if (ship && IsShipClass(ship->shipType) && int(ship->owner) == owner.value_or(int(ship->owner)))
        game->DestroyShip(id, 0, true);
    }
  }

  CRace& Player() { return *game->races[game->playerRaceId]; }

  std::unique_ptr<CAsh> game;

 private:
  void SetRuleSettings(bool tutorials) {
    game->preferences->SetBool("Preference_QuestsEnabled", false);
    game->preferences->SetBool("Preference_TutorialsEnabled", tutorials);
    game->preferences->SetBool("Preference_CommandPoints", true);
    game->preferences->SetBool("Preference_InstancedCombat", true);
  }
};
