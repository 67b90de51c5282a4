#include "FuzzedGame.h"

#include <cstdlib>

#include "app/CAsh.h"
#include "fleet/TacticalRound.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Random.h"
#include "game/GameState.h"
#include "game/SaveGame.h"
#include "race/CRace.h"

// The fuzzers are linked without the engine: nothing draws or sounds.
void CAsh::CreateEngine() {}

namespace {

constexpr int raceCount = 5;

void SeedDraws() {
  SeedGameRand(3);
  gameTwister.seed(3);
}

void StartGalaxy() {
  pAsh->preferences->SetBool("Preference_QuestsEnabled", false);
  pAsh->preferences->SetBool("Preference_TutorialsEnabled", false);
  pAsh->InitGameState();
  pAsh->InitNewGame();
  for (int race = 0; race < raceSlots; ++race) pAsh->raceEnabled[race] = race < raceCount;
  pAsh->qtyStarsIdx = pAsh->galaxyScenarioIdx = gameState.gameVariation = 0;
  SeedDraws();
  pAsh->StartNewGame();
}

void SetComputerRacesAtWar() {
  for (int race = 0; race < raceCount; ++race) {
    for (int other = 0; other < raceCount; ++other) {
      if (race == other || pAsh->races[race]->IsPlayer() || pAsh->races[other]->IsPlayer()) continue;
      pAsh->races[race]->MakeContact(other);
      pAsh->races[race]->RelationsChange(other, Relation::AtWar);
    }
  }
}

}  // namespace

std::string MakeGameAtWar() {
  pAsh = new CAsh(false);
  StartGalaxy();
  PlayTurns(35);
  SetComputerRacesAtWar();
  PlayTurns(15);
  return StoreGame("", false);
}

void PlayTurns(int turns) {
  SeedDraws();
  for (; turns > 0 && !gameState.gameOver; --turns) {
    pAsh->StartTurn();
    PlayTacticalRounds();
  }
}

std::string WriteTrialFile(std::string_view name, std::string_view bytes) {
  const std::string path = CombinePath(GetUserDataFolder(), name);
  if (!ReplaceFile(path, bytes)) std::abort();
  return path;
}
