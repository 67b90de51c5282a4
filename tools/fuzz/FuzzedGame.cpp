#include "FuzzedGame.h"

#include <cstdlib>

#include "app/CAsh.h"
#include "data/designs/DesignTables.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "game/saves/SaveGame.h"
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
  pAsh->preferences->SetBool(questsKey, false);
  pAsh->preferences->SetBool(tutorialsKey, false);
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

// Every computer race has warships and troops at the next one's capital, so that the turns after the save are full of
// fighting.
void StageBattles() {
  for (int race = 0; race < raceCount - 1; ++race) {  // the last is the player
    const u32 capital = pAsh->races[(race + 1) % (raceCount - 1)]->GetCapitalPlanet();
    if (!capital) continue;
    for (const auto& [branch, order] : {std::pair(DesignBranch::Offence, Order::AttackColony),
                                        std::pair(DesignBranch::Invasion, Order::InvadePlanet)}) {
      SHIP_DESIGN design = GetRaceDesign(race, ShipType::Cruiser, branch);
      design.specials[specialSlots - 1] = race % 2 ? Special::FighterBays : Special::AssaultShuttles;
      const u32 id = pAsh->CreateShip(design, capital, 0, 0, 0, 0, branch, 0, 0, TargetKind::None, nullptr);
      SetTaskForceOrder(FindObject(id)->taskForceId, FindPlanet(capital)->planetObjectId, pAsh->races[race], order,
                        TargetKind::Object);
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
  StageBattles();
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
