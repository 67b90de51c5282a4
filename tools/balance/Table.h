// What games and duels without a window begin with.
#pragma once

#include <memory>

#include "app/CAsh.h"
#include "foundation/GameSettings.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"

// The game object at a new player's set-up. Only the tutorial is off: it holds the computer races still while it runs.
class Table {
 public:
  Table() : game(std::make_unique<CAsh>(false)) {
    pAsh = game.get();
    game->preferences->SetBool(tutorialsKey, false);
    game->InitGameState();
    game->InitNewGame();
  }
  ~Table() {
    game.reset();
    pAsh = nullptr;
  }

  static void Seed(u32 seed) {
    SeedGameRand(seed);
    gameTwister.seed(seed);
  }

  void Start(u32 seed) {
    Seed(seed);
    gameState.gameVariation = seed % 8;
    game->StartNewGame();
  }

  CRace& Player() const { return *game->races[game->playerRaceId]; }

  std::unique_ptr<CAsh> game;
};
